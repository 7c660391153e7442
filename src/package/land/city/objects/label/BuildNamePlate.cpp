/*
 * Writes a building's name and level on a plate and sets an arrow before the text while an upgrade
 * is allowed. show does it all from the record, so it has to be called again when the name, level,
 * lock, selection or permission changes.
 */
#include "package/land/city/objects/label/BuildNamePlate.h"

#include "config/Texts.h"
#include "core/SceneDefine.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"

namespace corvanth {
namespace {

constexpr BuildPlate::Look LOOK{"com_icon_bg_3.png", 30, 20, {248, 248, 148, 255}};
constexpr float FLAG_ROOM = 28;
constexpr nx::Vec2 FLAG_FROM_TEXT{-16, 1};

// The many small buildings outside the wall tell only their level until they are tapped.
std::string nameAndLevel(const CityBuildBaseVo& record) {
    std::string text;
    if (!record.isOutWallBuildType() || record.getSelected()) text = record.getBuildName();
    // The lock goes before the level: a locked building shows no level, even if it has one.
    if (record.isLocked())
        text += " " + lang(Texts::LOCKED);
    else if (!record.getIsNoLevBuild())
        text += lang(Texts::AT_LEVEL, record.getBuildLev());
    // Without a name the lock text would begin with a blank. An empty text stays empty.
    return text.erase(0, text.find_first_not_of(' '));
}

}  // namespace

BuildNamePlate::BuildNamePlate(nx::Node& layer)
    : BuildPlate(layer, SceneDefine::CITY_BUILD_ZORDER::UI + 10, LOOK), _levupFlag("maincity_levupflag.png") {
    _levupFlag.setParent(getNode(), 2);
}

void BuildNamePlate::show(const CityBuildBaseVo& record) {
    setText(nameAndLevel(record), record.getAllowedLevup() ? FLAG_ROOM : 0);
    _levupFlag.setVisible(record.getAllowedLevup());
    // Placed after setText, because the left edge depends on the new text. A text 100 wide with 28
    // of room begins at -36, which puts the arrow at -52.
    _levupFlag.setPosition(getTextLeft() + FLAG_FROM_TEXT.x, FLAG_FROM_TEXT.y);
}

}  // namespace corvanth
