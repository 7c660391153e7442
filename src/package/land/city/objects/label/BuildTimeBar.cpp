/*
 * Shows the progress of a building's present work: a bar with the time left, a picture for the
 * kind of work and one line below. The constructor fixes the picture and the description of the
 * work, then a one-second tick reads the times from the record and redraws. The line below changes
 * from the description to a countdown when free finishing is near. When that moment comes, the
 * caller is told once. The record is held by reference and must outlive the bar.
 */
#include "package/land/city/objects/label/BuildTimeBar.h"

#include <algorithm>
#include <utility>

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "config/defines/AttributeDefine.h"
#include "config/rows/ArmyRows.h"
#include "core/GameMode.h"
#include "core/SceneDefine.h"
#include "core/utils/Common.h"
#include "core/utils/TimeUtil.h"
#include "package/land/army/model/vo/ArmySoldierBaseVo.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/land/science/model/ScienceModel.h"

namespace corvanth {
namespace {

constexpr int TEXT_CURING = 10182, TEXT_RESEARCH = 26202;
constexpr int FREE_SHOWN_BEFORE = 1800;  // seconds
constexpr float WIDTH = 144, HEIGHT = 16, LINE_Y = -24;
constexpr nx::Color WHITE{255, 255, 255, 255}, FREE_OUTLINE{0, 6, 40, 255}, TIME_OUTLINE{0, 0, 0, 200};
constexpr BuildPlate::Look FREE_LOOK{"com_item_numbg_1.png", 24, 16, WHITE};
constexpr BuildPlate::Look TRAIN_LOOK{"com_item_numbg_1.png", 24, 17, {255, 198, 85, 255}};

// The first state that fits wins, so removal goes before the others. Work that is none of these
// gets the upgrade picture.
std::string_view flagOf(const CityBuildBaseVo& record) {
    if (record.isRemoving()) return "maincity_buildstate_remove.png";
    if (record.isTraining()) return "maincity_buildstate_train.png";
    if (record.isCuring()) return "maincity_buildstate_crue.png";
    if (record.isStudying()) return "maincity_buildstate_science.png";
    return "maincity_buildstate_levup.png";
}

std::string soldiersInTraining(const CityBuildBaseVo& barracks) {
    const auto soldier = static_cast<int>(barracks.getBuildAttrValue(BUILD_TRAIN_ARMYID));
    // An id without a row ends here with an empty text, before a soldier is made from it.
    if (!Game->Config.getConfig<SoldierRow>().find(soldier)) return {};
    std::string text = ArmySoldierBaseVo(soldier).getFullName();
    if (barracks.getBuildAttrValue(BUILD_UPGRADE_ARMYID) > 0) text += lang(Texts::PROMOTION);
    return text + " " + std::to_string(barracks.getBuildAttrValue(BUILD_TRAIN_ARMYNUM));
}

std::string woundedInTreatment(const CityBuildBaseVo& hospital) {
    const auto count = hospital.getBuildAttrValue(BUILD_CURING_NUM);
    // With nobody to treat there is no text, and refreshLine then leaves the line out.
    if (count <= 0) return {};
    return lang(TEXT_CURING) + " " + Common::getMoneyUnit(static_cast<double>(count));
}

std::string scienceInResearch(const CityBuildBaseVo& academy) {
    const auto id = static_cast<int>(academy.getBuildAttrValue(BUILD_RESEARCH_SCIENCE_ID));
    const ScienceVo* science = model<ScienceModel>().getScienceVoById(id);
    if (!science) return {};
    return lang(TEXT_RESEARCH, science->getName());
}

// Asks in the same order as flagOf, so that picture and words agree. Other work, removal among it,
// gives an empty text unless one of these states holds as well.
std::string trainInfo(const CityBuildBaseVo& record) {
    if (record.isTraining()) return soldiersInTraining(record);
    if (record.isCuring()) return woundedInTreatment(record);
    if (record.isStudying()) return scienceInResearch(record);
    return {};
}

}  // namespace

// If the rest is free from the start, the callback is dropped at once: it reports the change to
// free, not the state. The kind of work is read here only, so other work needs a new bar.
BuildTimeBar::BuildTimeBar(nx::Node& layer, const CityBuildBaseVo& record, std::function<void()> onFree)
    : _record(record),
      _trainInfo(trainInfo(record)),
      _onFree(record.getIsFreeTimeNow() ? nullptr : std::move(onFree)),
      _ground("com_tips_opacity_bg_1.png", {WIDTH + 6, HEIGHT + 4}),
      _bar("com_progress_bule.png", {0, HEIGHT}),
      _flag(flagOf(record)),
      _time(15, WHITE),
      _freeTime(*getNode(), -1, FREE_LOOK),
      _train(*getNode(), -1, TRAIN_LOOK) {
    setParent(&layer, SceneDefine::CITY_BUILD_ZORDER::UI);
    _ground.setParent(getNode(), 0);
    _bar.setParent(getNode(), 1);
    // Anchored at its left end, so that a growing width extends the bar to the right from -72.
    _bar.setAnchorPoint(0, 0.5f);
    _bar.setPosition(-WIDTH / 2, 0);
    _flag.setParent(getNode(), 2);
    _flag.setScale(0.8f);
    _flag.setPosition(-WIDTH / 2 - 10, 2);
    _time.setParent(getNode(), 3);
    _time.setPosition(0, 0);
    _time.label().setOutline(TIME_OUTLINE, 1.5f);
    _freeTime.setPosition(0, LINE_Y);
    _freeTime.label().setOutline(FREE_OUTLINE, 2);
    _train.setPosition(0, LINE_Y);
    _train.setText(_trainInfo);
    _timer.every(1, [this] { refreshTimer(); });
    // Draws the first state now; the tick alone would leave the bar blank for a second.
    refreshTimer();
}

void BuildTimeBar::refreshTimer() {
    const auto left = _record.getRemainderTime(), total = _record.getStateTotalTime();
    // With 600 seconds in all and 150 left, 0.75 is done and the bar is 108 wide. A total of 0
    // counts as nothing done and avoids a division by zero.
    const double done = total > 0 ? static_cast<double>(total - left) / static_cast<double>(total) : 0;
    _time.setText(TimeUtil::getBuildRemainTime(left));
    // The clamp keeps the bar within its ground when the time left is negative or more than the
    // total.
    _bar.setContentSize({WIDTH * static_cast<float>(std::clamp(done, 0., 1.)), HEIGHT});
    refreshLine();
    // The callback is taken out of the member before it runs, so later ticks find none. It comes
    // last, after the bar has been drawn, and nothing here touches the bar afterwards.
    if (_onFree && _record.getIsFreeTimeNow()) std::exchange(_onFree, nullptr)();
}

void BuildTimeBar::refreshLine() {
    const auto untilFree = _record.getRemainderFreeTime();
    // 1799 seconds bring up the countdown, 1800 do not yet. At 0 or below there is nothing to
    // count down to.
    const bool isFreeSoon = untilFree > 0 && untilFree < FREE_SHOWN_BEFORE;
    _freeTime.setVisible(isFreeSoon);
    // Both plates lie at the same height, so at most one of them may show.
    _train.setVisible(!isFreeSoon && !_trainInfo.empty());
    if (isFreeSoon) _freeTime.setText(lang(Texts::FREE_IN, TimeUtil::getTimeInShow(untilFree)));
}

}  // namespace corvanth
