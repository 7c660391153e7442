/*
 * Shows a mine either as a building site, with its progress and workers, or as a source of ore,
 * with what is left, the speed and the player's own load. While someone gathers, the amounts are
 * reckoned forward each second from the last details. The rows below offer places for builders as
 * long as it needs building, and otherwise a single call for gatherers if nobody is there.
 */
#include "package/wars/guildbuildlook/view/GuildBuildResLookView.h"

#include <algorithm>
#include <cmath>

#include "config/Texts.h"
#include "core/utils/ColorUtil.h"

namespace corvanth {
namespace {

using namespace BUILD_INFO_TYPE;

constexpr int TEXT_LEFT = 25217, TEXT_GATHERED = 10100;
constexpr int TEXT_UNFINISHED = 25350, TEXT_SAFE_HERE = 25233, TEXT_SEND_GATHERERS = 25231, TEXT_SEND_BUILDERS = 25232;
constexpr int HOUR = 3600;

}  // namespace

void GuildBuildResLookView::refreshTopView() {
    const AllianceBaseVo& mine = building();
    const Value workers{TEXT_WORKERS, ratio(detail().getFortressTroopTotalNum(), MINE_CAPACITY)};
    setText("lab_btnName", lang(Texts::GATHER));
    // The gather button is hidden while the mine needs building, and disabled while a troop of the
    // player is already collecting.
    setVisible("btn_state", !mine.isNeedBuild());
    setWidgetEnabled("btn_state", !detail().getResBuildSelfCollecting());
    if (mine.isUnfinished()) {
        showValues({{TEXT_VALUE, ratio(MINE_VALUE, MINE_MOST)}, workers}, TEXT_UNFINISHED);
    } else if (mine.isBuilding()) {
        showValues({{TEXT_VALUE}, {TEXT_TIME_LEFT}, workers}, TEXT_BEING_BUILT);
        countWork(MINE_VALUE, MINE_MOST, MINE_END);
    } else {
        // The zeros stay for a mine where nobody gathers; otherwise countGathering replaces them,
        // so it must run afterwards.
        showValues({{TEXT_LEFT, number(MINE_AMOUNT)}, {Texts::GATHERING_SPEED, "0"}, {TEXT_GATHERED, "0"}},
                   TEXT_SAFE_HERE);
        if (mine.isCollecting()) countGathering();
    }
}

std::string GuildBuildResLookView::getSpeedText() const {
    const auto hourly = [this](Info type) {
        // Rates are held per second: 0.5 is shown as 1800 an hour.
        return lang(Texts::PER_HOUR, std::llround(detail().getBuildInfoValue(type) * HOUR));
    };
    // Without a speed of his own, the player sees no bonus either.
    if (detail().getBuildInfoValue(MINE_SPEED) <= 0) return hourly(MINE_SPEED);
    return hourly(MINE_SPEED) + ColorUtil::getGreenTxt(Markup("+" + hourly(MINE_BONUS_SPEED)));
}

// The mine empties at the speed of all who gather; the player's own load grows at his.
void GuildBuildResLookView::countGathering() {
    showValue(2, getSpeedText());
    everySecond([this](int seconds) {
        const auto value = [this](Info type) { return detail().getBuildInfoValue(type); };
        const auto show = [this](int place, double amount) {
            // Rounds up and stops at 0, so an emptied mine never shows a negative amount.
            showValue(place, std::to_string(std::llround(std::ceil(std::max(amount, 0.)))));
        };
        // With 100 gathered, a speed of 0.5 and a bonus of 0.1, the load after 10 seconds is 106.
        const double own = value(MINE_GATHERED) + seconds * (value(MINE_SPEED) + value(MINE_BONUS_SPEED));
        show(1, value(MINE_AMOUNT) - seconds * value(GATHER_RATE));
        show(3, detail().getResBuildSelfCollecting() ? own : 0);
        // The count has no end of its own; it goes on until a redraw stops the timer.
        return true;
    });
}

int GuildBuildResLookView::getAddRowText() const {
    return building().isNeedBuild() ? TEXT_SEND_BUILDERS : TEXT_SEND_GATHERERS;
}

}  // namespace corvanth
