/*
 * Fills the parts that several research screens have in common, each function writing into the
 * cell it is given and keeping nothing.
 */
#include "package/land/science/view/ScienceWidgets.h"

#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/UIUtil.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/land/science/ScienceController.h"

namespace corvanth {
namespace {

constexpr int TEXT_EFFECT_NOW = 26009, TEXT_EFFECT_NEXT = 26010;

}  // namespace

void showScienceCard(Cell card, const ScienceVo& science) {
    card.setImage("img_icon", science.getIconPath());
    card.setText("lab_name", science.getName());
    card.setText("lab_effect", science.getEffName());
    card.setText("lab_level", science.getLvStr());
}

void showScienceHeader(Cell header, const ScienceVo& science) {
    const int level = science.getLv();
    showScienceCard(header, science);
    // Replaces the level that showScienceCard has just written, so the card has to be filled
    // first.
    header.setText("lab_level", std::to_string(level) + "/" + ColorUtil::getOrangeTxt(science.getMaxLv()));
    // A science not yet researched is at level 0 and shows the power of level 1.
    header.setText("lab_power", lang(Texts::POWER_IS) + ColorUtil::getYellowTxt(science.getFight(std::max(level, 1))));
    header.setText("lab_now", lang(TEXT_EFFECT_NOW, science.getEffValue()));
    // At the top level there is no next effect to ask for, and the empty text hides the label.
    header.setTextOrHide("lab_next",
                         science.getIsMaxLv() ? Markup() : lang(TEXT_EFFECT_NEXT, science.getEffValue(level + 1)));
    header.bindClick("btn_tip", [id = science.getId()] { ctrl<ScienceController>().openScienceLevInfo(id); });
}

void showResearchTime(Cell panel) {
    constexpr double WHOLE = 100;
    const CityBuildBaseVo& academy = model<ScienceModel>().requireAcademy();
    panel.setText("lab_time", academy.getRemainderTimeStr());
    // The academy's progress counts up, so the bar gets the rest: 30 done leaves 70 of 100.
    // Progress beyond 100 is held at 0.
    panel.setProgress("pb_time", std::max(WHOLE - academy.getProgress(), 0.), WHOLE);
}

}  // namespace corvanth
