// Base of what the city scene draws: buildings, scenery, people.
#pragma once

#include "core/base/EventDispatcher.h"

namespace corvanth {

class CitySceneView;

class CityBaseSo : public EventListener {
public:
    explicit CityBaseSo(CitySceneView& view) : _citySceneView(view) {}
    virtual ~CityBaseSo() = default;

    virtual void exitScene() {}
    virtual void reEnterScene() {}  // animations go on

protected:
    CitySceneView& _citySceneView;
};

}  // namespace corvanth
