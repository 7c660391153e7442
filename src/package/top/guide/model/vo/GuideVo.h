// One entry of the guide: what starts it, whether the player is through with it, and its steps in their order.
#pragma once

#include <functional>
#include <vector>

#include "package/top/guide/model/vo/GuideSubVo.h"

namespace corvanth {

struct GuideRow;

class GuideVo {
public:
    // What a run of the entry does. A step that has ended is told when the next one has begun.
    struct Run {
        std::function<void(const GuideSubVo&)> perform, stepEnded;
        std::function<void()> completed;
    };

    explicit GuideVo(const GuideRow& row);
    GuideVo(const GuideVo&) = delete;
    GuideVo& operator=(const GuideVo&) = delete;

    int getId() const;
    int getTriggerType() const;
    const std::vector<int>& getGuideParams() const;
    bool getIsForceLine() const { return getTriggerType() == GuideDefine::TriggerType::ForceLineType; }
    bool getIsStoryTaskGuide() const { return getTriggerType() == GuideDefine::TriggerType::Chapter; }
    bool getIsEnterCityGuide() const { return getTriggerType() == GuideDefine::TriggerType::EnterMainCity; }
    bool getIsLinkGuide() const { return getTriggerType() == GuideDefine::TriggerType::GotoLink; }
    bool getIsLastOne() const;  // of the forced chain
    bool getHasAttack() const;
    bool getCanStartEnterCityGuide() const;

    bool getHasFinish() const;  // also when the city has outgrown it
    void setFinish() { _hasFinished = true; }

    void setStartGuide(Run run);
    GuideSubVo* getCurSubVo();  // nothing unless it runs
    void doFinish();            // ends it as its last step would
    void stop();                // ends it without a word

private:
    void advance();

    const GuideRow* _cfgData;
    bool _hasFinished = false;
    std::vector<GuideSubVo> _subGuideList;
    std::size_t _curStepIndex = 0;  // from 1
    Run _run;
};

}  // namespace corvanth
