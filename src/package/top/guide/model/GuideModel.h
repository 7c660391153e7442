// The guide's entries: which are finished, how far the forced chain has come, and which one a trigger starts.
#pragma once

#include <cstdint>
#include <map>
#include <span>

#include "core/mvc/BaseModel.h"
#include "package/top/guide/model/vo/GuideVo.h"

namespace corvanth {

class GuideModel : public BaseModel {
public:
    GuideModel();

    void parseGuideServerData(std::span<const std::int32_t> finished);
    void setOneGuideFinish(int id);

    int getCurForceLineId() const { return _curForceLineId; }  // the last that is finished
    int getMaxForceLine() const { return _maxForceLineId; }
    bool isForceLineEnd() const;

    bool getGuideIsFinish(int id) const;    // true for an id without an entry
    bool getGuideIsFinished(int id) const;  // false for that, and until the server has spoken

    GuideVo* getGuideVoById(int id);
    GuideVo* getCurForceLineGuideVo();  // the next to run
    GuideVo* getStoryTaskGuideVo(int storyTask) { return findIn(_storyTaskGuideDic, storyTask); }
    GuideVo* getLinkGuideVo(int storyTask) { return findIn(_linkTypeGuideDic, storyTask); }
    GuideVo* getCurEnterCityGuideVo();

private:
    using IdsByTask = std::map<int, int>;
    GuideVo* findIn(const IdsByTask& ids, int storyTask);

    std::map<int, GuideVo> _guideDic;
    IdsByTask _storyTaskGuideDic, _linkTypeGuideDic;
    int _maxForceLineId = 0, _curForceLineId = 0;
    bool _hasParsedServerData = false;
};

}  // namespace corvanth
