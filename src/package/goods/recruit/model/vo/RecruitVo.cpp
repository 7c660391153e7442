/*
 * Keeps the server's record of one kind of draw and sets it against the configured allowance and
 * the server clock; the getters need parseServerData to have run.
 */
#include "package/goods/recruit/model/vo/RecruitVo.h"

#include "config/Numbers.h"
#include "config/rules/HeroTables.h"
#include "core/GameMode.h"
#include "core/base/ServerClock.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

void RecruitVo::parseServerData(const pt_recruit_info& record) {
    _type = record.type;
    _freeNum = record.free_num;
    _freeEndTime = record.free_end_time;
}

int RecruitVo::getFreeMaxNum() const { return HeroTables::freeDrawsOf(Game->Config, _type); }
std::int64_t RecruitVo::getFreeRemainTime() const { return _freeEndTime - Game->ServerClock.now(); }

Markup RecruitVo::getRemainFreeTimeStr() const {
    constexpr int TEXT_FREE_DRAWS = 50224;
    const int most = getFreeMaxNum();
    // With 5 allowed and 2 used, 3 of 5 are left; the lower bound matters when more were used than
    // allowed.
    return lang(TEXT_FREE_DRAWS, within(most - _freeNum, 0, most), most);
}

}  // namespace corvanth
