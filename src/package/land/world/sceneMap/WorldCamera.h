// Where the player looks at the world map, and the exact way between its pixels and those of the tilted picture.
#pragma once

#include <glm/mat3x3.hpp>

#include "core/utils/MathUtil.h"
#include "platform/Types.h"

namespace corvanth {

class WorldCamera {
public:
    explicit WorldCamera(nx::Size window);

    Point getCenter() const { return _center; }
    void setCenter(Point point);  // stays on the map's diamond; what is not a number is ignored
    float getScale() const { return _scale; }
    void setScale(float scale) { _scale = scale; }

    nx::Size getWindow() const { return _window; }
    nx::Vec2 getWindowCenter() const { return {_window.width / 2, _window.height / 2}; }
    nx::Vec2 getMapPosition() const;  // of the map's lower left corner, in the scene
    nx::Rect getVisibleRect() const;  // around all that shows of the map

    Point toMap(nx::Vec2 windowPoint) const;
    nx::Vec2 toWindow(Point mapPoint) const;
    bool shows(Point mapPoint, nx::Vec2 margin = {0, 0}) const;  // the margin is in pixels of the window

private:
    nx::Size _window;
    glm::dmat3 _sceneToPicture, _pictureToScene;
    Point _center;
    float _scale = 1;
};

}  // namespace corvanth
