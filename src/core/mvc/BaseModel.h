// Base of every feature's model: state that tells others when it changes. It lives as long as its controller.
#pragma once

#include "core/base/EventDispatcher.h"
#include "core/managers/ModuleDefine.h"

namespace corvanth {

class BaseModel : public EventDispatcher {
public:
    virtual ~BaseModel() = default;
};

namespace detail {
BaseModel& requireModel(ModuleID id);
}

// The model of a loaded feature: model<BuildModel>().landOf(3). Throws when the feature is not loaded.
template <class Model>
Model& model() {
    return static_cast<Model&>(detail::requireModel(ModuleDefine::moduleOfModel<Model>()));
}

}  // namespace corvanth
