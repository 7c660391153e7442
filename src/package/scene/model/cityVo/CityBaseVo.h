// Base of what stands in the city: a place, an id, and listeners of its own.
#pragma once

#include "core/base/EventDispatcher.h"

namespace corvanth {

struct CityBaseVo : EventDispatcher {
    struct Position {
        int x = 0, y = 0;  // city pixels
    };

    int _id = 0;
    int _posX = 0, _posY = 0;

    virtual ~CityBaseVo() = default;
    CityBaseVo() = default;
    CityBaseVo(const CityBaseVo&) = default;
    CityBaseVo& operator=(const CityBaseVo&) = default;

    void initData(int x, int y) { setPosition(x, y); }
    int getId() const { return _id; }
    void setId(int id) { _id = id; }
    Position getPosition() const { return {_posX, _posY}; }
    int getPositionX() const { return _posX; }
    int getPositionY() const { return _posY; }
    void setPosition(int x, int y) { _posX = x, _posY = y; }
};

}  // namespace corvanth
