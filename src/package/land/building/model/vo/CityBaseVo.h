// Base of what stands in the city: a place, and listeners of its own.
#pragma once

#include "core/base/EventDispatcher.h"

namespace corvanth {

struct CityBaseVo : EventDispatcher {
    struct Position {
        int x = 0, y = 0;  // city pixels
    };

    int _posX = 0, _posY = 0;

    virtual ~CityBaseVo() = default;
    CityBaseVo() = default;
    CityBaseVo(const CityBaseVo&) = default;
    CityBaseVo& operator=(const CityBaseVo&) = default;

    Position getPosition() const { return {_posX, _posY}; }
    int getPositionX() const { return _posX; }
    int getPositionY() const { return _posY; }
    void setPosition(int x, int y) { _posX = x, _posY = y; }
};

}  // namespace corvanth
