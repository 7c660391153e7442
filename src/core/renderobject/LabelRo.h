// A text in a scene, from the pool.
#pragma once

#include <string_view>

#include "core/renderobject/BaseRo.h"
#include "platform/Engine.h"
#include "platform/scene/NodePool.h"
#include "platform/scene/SceneLabel.h"

namespace corvanth {

// Wraps a node from the label pool, with font size and colour set at construction. label() casts
// and dereferences the node unchecked, so neither it nor the methods built on it may be called
// after destroy.
class LabelRo : public BaseRo {
public:
    LabelRo(float fontSize, nx::Color color) : BaseRo(nx::Engine::get().nodes().allocLabel()) {
        label().setFontSize(fontSize);
        label().setColor(color);
    }
    nx::SceneLabel& label() const { return static_cast<nx::SceneLabel&>(*_ccnode); }
    void setText(std::string_view text) { label().setText(text); }
    nx::Size getContentSize() const { return _ccnode->getContentSize(); }
};

}  // namespace corvanth
