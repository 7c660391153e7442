/*
 * Presents a hero's growth as rows of before and after values. A derived screen calls present
 * first, which builds the rows and shows just the first, and later revealRows, which uncovers the
 * others on timers while a streak of light passes over the content. The closing button appears
 * with the last row, so a screen that never calls revealRows keeps it hidden unless there is only
 * one row.
 */
#include "package/goods/hero/view/growth/HeroAdvanceView.h"

#include "config/Effects.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/managers/UIEffect.h"
#include "core/utils/PathUtil.h"
#include "package/goods/hero/widgets/HeroWidgets.h"

namespace corvanth {
void HeroAdvanceView::bindAllEvents() { bindClick("btn_ok", &HeroAdvanceView::closeUI); }

void HeroAdvanceView::present(const HeroVo& hero, std::string_view title, int titleEffect,
                              std::vector<Growth> further) {
    setImage("img_colorBg", heroBackground(hero.getQuality()));
    setImage("img_hero", hero.getHead());
    setImage("img_name", hero.getHeroPictureName());
    setImage("img_title", PathUtil::getPngPath(title));
    Game->UIEffect.addEffectRo(&get("img_hero"), Effects::EMBERS, {.scale = 2});
    Game->UIEffect.addEffectRo(&get("img_title"), titleEffect, {.playOnce = true, .removeAtEnd = true});
    Game->UIEffect.addEffectRo(&get("img_title"), Effects::TITLE_SHINE);

    // The hero must still carry the values from before the advance in lastFight and
    // lastAttributes; they fill the left column.
    _rows = {{lang(Texts::POWER), hero.lastFight, hero.getFight()}};
    for (int type = HeroDefine::TYPE::CONTROL; type <= HeroDefine::TYPE::INTELLIGENT; ++type)
        _rows.push_back({heroTypeName(type), hero.lastAttributes.of(type), hero.getAttributes().of(type)});
    _rows.insert(_rows.end(), further.begin(), further.end());
    showRows(1);
}

// The streak is added without removeAtEnd, so it has to be taken off by hand when the screen goes.
void HeroAdvanceView::deactive() { Game->UIEffect.removeEffect(&get("wt_content"), Effects::STREAK); }

void HeroAdvanceView::showRows(int shown) {
    showList("wt_rows", _rows, [shown](Cell cell, const Growth& row, int index) {
        cell.setVisible("wt_row", index < shown);
        cell.setText("lab_label", row.label);
        cell.setText("lab_before", row.before);
        cell.setText("lab_after", row.after);
    });
    setVisible("btn_ok", shown == std::ssize(_rows));
}

void HeroAdvanceView::revealRows(float interval, std::vector<float> sweepHeights) {
    // Row 0 is already visible, so the delays start at one interval: six rows at 0.2 seconds
    // finish after 1 second.
    for (int row = 1; row < std::ssize(_rows); ++row) after(interval * row, [this, row] { showRows(row + 1); });
    sweep(std::move(sweepHeights));
}

void HeroAdvanceView::sweep(std::vector<float> heights) {
    // Clears the streak of the previous step; the final call, with an empty list, does only this.
    Game->UIEffect.removeEffect(&get("wt_content"), Effects::STREAK);
    if (heights.empty()) return;
    const auto next = [this, rest = std::vector(heights.begin() + 1, heights.end())] {
        // Each streak starts the next when it ends, one frame later and with one height fewer, so
        // they run one after another.
        nextFrame([this, rest] { sweep(rest); });
    };
    Game->UIEffect.addEffectRo(
        &get("wt_content"), Effects::STREAK,
        {.offsetX = 0, .offsetY = heights.front(), .playOnce = true, .ended = opening().guard(next)});
}

}  // namespace corvanth
