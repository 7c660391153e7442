// A text in the scene: names over buildings, numbers that fly up.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/gfx/Font.h"
#include "platform/scene/Node.h"

namespace nx {

// Its size is that of the text, right in the call that sets it. The node's colour is the text's.
class SceneLabel : public Node {
public:
    explicit SceneLabel(std::string_view text = {}, float fontSize = 24);

    void setText(std::string_view text);
    void setText(std::int64_t number);
    const std::string& getText() const { return _text; }
    void setFontSize(float size);
    void setOutline(Color color, float width);
    void resetLook();  // no outline, white

protected:
    void draw(const DrawContext& context) override;

private:
    void arrange();

    std::string _text;
    TextStyle _style;
    TextLayout _layout;
};

}  // namespace nx
