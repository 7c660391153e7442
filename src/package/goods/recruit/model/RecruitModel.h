// The free draws, what the pools hold, and where the results of a draw go.
#pragma once

#include <map>
#include <span>
#include <vector>

#include "config/defines/HeroDefine.h"
#include "core/managers/OwnedTimer.h"
#include "core/mvc/BaseModel.h"
#include "package/goods/recruit/model/vo/RecruitVo.h"

namespace corvanth {

struct pt_recruit_data;

struct RecruitAward {
    // A hero or a skill, as the draw was; or so many of an item.
    struct Result {
        int id = 0, tid = 0, num = 0;
    };
    int recruit = 0;  // RecruitDefine::RECRUIT_TYPE
    std::vector<Result> dataList;

    bool isSkillDraw() const { return recruit == RecruitDefine::RECRUIT_TYPE::Skill; }
};

class RecruitModel : public BaseModel {
public:
    void parseRecruitServerData(std::span<const pt_recruit_info> records);
    void parseRecruitAwardServerData(int type, std::span<const pt_recruit_data> results);

    const RecruitVo* getRecruitVoByType(int type) const;
    int getCanRecruitType() const;  // the first kind with a free draw now; 0 for none
    bool getHaveFreeRecruit() const { return getCanRecruitType() != 0; }
    int getTicketNum(int type) const;

    // In the order in which they are shown.
    struct Pool {
        std::vector<int> prizes;  // heroes, or skills
        std::vector<int> items;
    };
    static Pool getPreviewDataByType(int type);

    bool getIsSkipAni() const { return _skip; }
    void setIsSkipAni(bool skip) { _skip = skip; }
    bool getSkillIsAni() const { return _skillIsAnimating; }
    void setSkillStartAni(bool running) { _skillIsAnimating = running; }

private:
    void watchFreeDraws();

    OwnedTimer _watch;
    std::map<int, RecruitVo> _recruitDic;
    bool _skip = false, _skillIsAnimating = false;
};

}  // namespace corvanth
