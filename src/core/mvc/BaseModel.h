// Base of every feature's model: state that tells others when it changes.
//
// It forgets the player by itself: on the way back to the login it is destroyed and constructed anew, in the same place
// and with the same listeners. So all that belongs to a player stands in a model, and no model needs code to reset it.
#pragma once

#include "core/base/EventDispatcher.h"
#include "core/base/OfferedClass.h"

namespace corvanth {

class BaseModel : public EventDispatcher {
public:
    // A model of what belongs to the device, such as its settings, says true here and is left alone.
    static constexpr bool OF_THE_DEVICE = false;

    virtual ~BaseModel() = default;
};

namespace detail {
BaseModel& requireModel(const OfferedClass& type);
}

// The model of a loaded feature: model<BuildModel>().landOf(3). Throws when the feature is not loaded.
template <class Model>
Model& model() {
    return static_cast<Model&>(detail::requireModel(nameItInFeatureCpp<Model>()));
}

}  // namespace corvanth
