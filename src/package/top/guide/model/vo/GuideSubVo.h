// One step of a guide entry.
#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "config/defines/GuideDefine.h"

namespace corvanth {

struct GuideStep;

// Points into the config row without owning it, so the row must outlive the step. The callback is
// set only between the start and the end or stop of the step.
class GuideSubVo {
public:
    GuideSubVo(int id, int stepIndex, const GuideStep& row) : _id(id), _stepIndex(stepIndex), _cfgData(&row) {}

    int getId() const { return _id; }  // of its entry
    int getStepIndex() const { return _stepIndex; }
    int getSubType() const;
    const std::vector<double>& getParams() const;
    // Gives `otherwise` when the row has too few parameters; fractions are cut off, so 2.9 becomes
    // 2.
    int getParam(std::size_t index, int otherwise = 0) const;
    // A row without parameters means level 1.
    int getSearchLevel() const { return getParam(0, 1); }
    bool getCanBreak() const;

    bool isCollect() const { return getSubType() == GuideDefine::SubType::CollectRes; }
    bool isAttackStrongHall() const { return getSubType() == GuideDefine::SubType::AttackStrongHold; }
    bool isAttackMonster() const { return getSubType() == GuideDefine::SubType::KillMonster; }
    bool isSecondKillMonster() const { return isAttackMonster() && getSearchLevel() == 2; }
    bool isMarch() const { return isCollect() || isAttackStrongHall() || isAttackMonster(); }
    bool isOpenUI() const { return getSubType() == GuideDefine::SubType::OpenUI; }
    // Empty for other kinds of step, which differs from 0, the answer for an OpenUI step without
    // parameters.
    std::optional<int> getOpenUILinkType() const { return isOpenUI() ? std::optional(getParam(0)) : std::nullopt; }

    void startGuide(std::function<void()> completed) { _completeCallback = std::move(completed); }
    void guideFinish();  // the next step starts within this call; nothing unless this one runs
    // Drops the callback uncalled, so a late guideFinish() no longer moves the entry on.
    void stop() { _completeCallback = nullptr; }

private:
    int _id, _stepIndex;
    const GuideStep* _cfgData;
    std::function<void()> _completeCallback;
};

}  // namespace corvanth
