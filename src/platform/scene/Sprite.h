// A node that shows a picture.
#pragma once

#include <string_view>

#include "platform/gfx/Picture.h"
#include "platform/scene/Node.h"

namespace nx {

class Sprite : public Node {
public:
    Sprite();
    explicit Sprite(std::string_view picture);

    // Takes the picture's size at once; its pixels may come later. None shows nothing and keeps the size.
    void setPicture(PictureRef picture);
    void setPicture(std::string_view name, int priority = 2);
    const PictureRef& getPicture() const { return _picture; }

    // Shows a part of the picture, in its own units with y downwards, and takes that part's size. A repeating picture
    // (PictureCache::getRepeating) goes on beyond its edges, so a moving window scrolls it.
    void setTextureRect(Rect window);

    void setBlend(Blend blend) { _blend = blend; }
    Blend getBlend() const { return _blend; }

protected:
    void draw(const DrawContext& context) override;

    PictureRef _picture;

private:
    Rect _part{0, 0, 1, 1};  // of the picture, as fractions
    Blend _blend = Blend::NORMAL;
};

// Keeps the picture's edges and stretches its middle to the node's size; smaller than its edges, it shrinks them.
class Sprite9 : public Node {
public:
    Sprite9();
    Sprite9(std::string_view picture, Size size);

    void setPicture(PictureRef picture);  // takes its size unless it has one
    void setPicture(std::string_view name);
    const PictureRef& getPicture() const { return _picture; }
    // The stretched middle: x, y from the upper left, width, height, in the picture's units. The picture brings its
    // own.
    void setCap(Rect cap) { _cap = cap; }
    Rect getCap() const { return _cap; }

protected:
    void draw(const DrawContext& context) override;

private:
    PictureRef _picture;
    Rect _cap;
};

}  // namespace nx
