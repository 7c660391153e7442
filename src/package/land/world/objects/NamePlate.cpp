/*
 * Lays out a level badge and coloured pieces of text around one centre point. The setters replace
 * only their own part and then call arrange, which measures everything afresh and places it. So
 * they may be called in any order and repeated freely; repeated words or levels are noticed and
 * cost no new labels.
 */
#include "package/land/world/objects/NamePlate.h"

#include <algorithm>

#include "package/land/world/sceneMap/MapLayers.h"

namespace corvanth {
namespace {

// Used as drawing order among the children: the badge covers the end of the plate, and text lies
// over both.
enum Order { PLATE, BADGE, TEXT };
constexpr float LEVEL_SIZE = 20, ROOM_ABOVE_AND_BELOW = 8;
constexpr float WEIGHT = 0.3f;  // thin strokes would fade in the tilted picture

}  // namespace

NamePlate::NamePlate(nx::Node& parent, nx::Vec2 at, Style style) : _style(style) {
    setParent(&parent, MapOrder::LABEL);
    moveTo(*this, at);
}

// Every answer of the server tells all objects again, and hardly any of them has changed.
void NamePlate::setWords(std::initializer_list<Words> pieces) {
    if (std::ranges::equal(pieces, _pieces)) return;
    // Kept whole, with empty pieces too, since the next call is compared with this list and not
    // with the labels.
    _pieces = pieces;
    _words.clear();
    for (const Words& piece : pieces) {
        if (piece.text.empty()) continue;
        LabelRo& label = _words.emplace_back(_style.fontSize, piece.color);
        label.label().setOutline(piece.color, WEIGHT);
        label.setText(piece.text);
        label.setParent(getNode(), TEXT);
    }
    arrange();
}

void NamePlate::setLevel(int level, nx::Color color) {
    if (_level && _level->label().getColor() == color && _level->label().getText() == std::to_string(level)) return;
    // An icon set earlier stays, and the number is put on top of it.
    if (!_badge) setIcon("com_icon_check_bg.png");
    _level.emplace(LEVEL_SIZE, color).setParent(getNode(), TEXT);
    _level->label().setOutline(color, WEIGHT);
    _level->label().setText(level);
    arrange();
}

void NamePlate::setIcon(std::string_view picture) {
    _badge.emplace(picture).setParent(getNode(), BADGE);
    arrange();
}

std::string NamePlate::getText() const {
    std::string text = _level ? _level->label().getText() + (_words.empty() ? "" : " ") : "";
    for (const LabelRo& piece : _words) text += piece.label().getText();
    return text;
}

// The badge sits on the plate's left end, and the two are centred together.
void NamePlate::arrange() {
    float textWidth = 0;
    for (const LabelRo& piece : _words) textWidth += piece.getContentSize().width;
    // Half of the badge sticks out beyond the plate, and that half counts towards the width that
    // is centred.
    const float overhang = _badge ? _badge->getContentSize().width / 2 : 0;
    // With a badge 40 wide, words 60 wide and padding 10, overhang is 20, width 60 + 20 + 20 = 100
    // and left (20 - 100) / 2 = -40. The badge then covers -60 to -20 and the plate -40 to 60, so
    // the whole reaches from -60 to 60.
    const float width = _words.empty() ? 0 : std::max(textWidth + 2 * _style.padding, _style.leastWidth) + overhang;
    const float left = _words.empty() ? 0 : (overhang - width) / 2;
    if (_badge) _badge->setPosition(left, 0);
    if (_level) _level->setPosition(left, 0);
    // Without words the badge and its level stand alone, centred at 0.
    if (_words.empty()) return _plate.reset();

    const nx::Size size{width, _words.front().getContentSize().height + ROOM_ABOVE_AND_BELOW};
    if (!_plate) _plate.emplace(_style.plate, size).setParent(getNode(), PLATE);
    _plate->setContentSize(size);
    _plate->setPosition(left + width / 2, 0);
    // Centres the text in the part of the plate that the badge leaves free. In the example above x
    // is -40 + (100 + 20 - 60) / 2 = -10, so the words run from -10 to 50 between the badge's end
    // at -20 and the plate's at 60.
    float x = left + (width + overhang - textWidth) / 2;
    for (LabelRo& piece : _words) {
        piece.setPosition(x + piece.getContentSize().width / 2, 0);
        x += piece.getContentSize().width;
    }
}

}  // namespace corvanth
