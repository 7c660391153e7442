/*
 * Runs an entry's steps in order. Each step gets a callback that advances the entry; advancing
 * starts the next step, or finishes the run after the last, and only then is the old step reported
 * as ended. The run's functions are copied or moved out before they are called, because a call may
 * stop this entry or start it again.
 */
#include "package/top/guide/model/vo/GuideVo.h"

#include <algorithm>
#include <utility>

#include "config/defines/BuildDefine.h"
#include "config/rows/GuideRows.h"
#include "package/common/global/model/KingData.h"
#include "package/land/building/model/BuildModel.h"
#include "package/top/guide/model/GuideModel.h"

namespace corvanth {
namespace {

// Conditions an entry can name for entering the city; an unknown one never holds.
bool holds(int condition) {
    constexpr int POST_LEVEL = 8;
    BuildModel& city = model<BuildModel>();
    switch (condition) {
        case GuideDefine::CityCondition::HasWounded:
            return !city.getHurtList().empty();
        case GuideDefine::CityCondition::AboveLevelFour:
            return kingData().mainCityLevel > 4;
        // Needs city level 8 or more and place 1 in the hospital both unlocked and empty.
        case GuideDefine::CityCondition::HospitalPostIsFree:
            return kingData().mainCityLevel >= POST_LEVEL && !city.getAppointPosIsLock(BUILD_TYPE::Hospital, 1) &&
                   city.getAppointPosIsEmpty(BUILD_TYPE::Hospital, 1);
        default:
            return false;
    }
}

}  // namespace

GuideVo::GuideVo(const GuideRow& row) : _cfgData(&row) {
    // The list's size before each insertion plus one numbers the steps 1, 2, 3.
    for (const GuideStep& step : row.step)
        _subGuideList.emplace_back(row.key, static_cast<int>(_subGuideList.size()) + 1, step);
}

int GuideVo::getId() const { return _cfgData->key; }
int GuideVo::getTriggerType() const { return _cfgData->triggerType; }
const std::vector<int>& GuideVo::getGuideParams() const { return _cfgData->triggerParam; }
bool GuideVo::getIsLastOne() const { return getId() == model<GuideModel>().getMaxForceLine(); }
bool GuideVo::getHasAttack() const { return std::ranges::any_of(_subGuideList, &GuideSubVo::isMarch); }

bool GuideVo::getCanStartEnterCityGuide() const {
    // The parameters are tested for being empty before front() is called on them.
    return getIsEnterCityGuide() && !getHasFinish() && !getGuideParams().empty() && holds(getGuideParams().front());
}

bool GuideVo::getHasFinish() const {
    // A limit of 0 means none; with a limit of 5 the entry counts as finished from city level 5,
    // even if never run.
    return _hasFinished || (_cfgData->lv_limit > 0 && kingData().mainCityLevel >= _cfgData->lv_limit);
}

void GuideVo::setStartGuide(Run run) {
    _run = std::move(run);
    _curStepIndex = 0;
    advance();
}

GuideSubVo* GuideVo::getCurSubVo() {
    return _curStepIndex >= 1 && _curStepIndex <= _subGuideList.size() ? &_subGuideList[_curStepIndex - 1] : nullptr;
}

void GuideVo::advance() {
    ++_curStepIndex;
    GuideSubVo* step = getCurSubVo();
    if (!step) return doFinish();
    const Run run = _run;  // which may be over when a call returns
    // The step's address stays good, as the list does not change after construction.
    step->startGuide([this, step, run] {
        advance();
        run.stepEnded(*step);
    });
    run.perform(*step);
}

void GuideVo::doFinish() {
    // Taken out before stop() clears it, so `completed` can start a new run without having it
    // wiped afterwards.
    const Run run = std::exchange(_run, {});
    stop();
    if (run.completed) run.completed();
}

void GuideVo::stop() {
    // The step is silenced before the index is reset, since index 0 has no current step.
    if (GuideSubVo* step = getCurSubVo()) step->stop();
    _curStepIndex = 0;
    _run = {};
}

}  // namespace corvanth
