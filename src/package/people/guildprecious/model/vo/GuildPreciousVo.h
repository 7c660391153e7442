// One treasure of the alliance's hall.
#pragma once

#include <string>
#include <vector>

#include "config/Lang.h"
#include "config/defines/GuildManorDefine.h"
#include "config/rows/GuildManorRows.h"

namespace corvanth {

struct pt_guild_precious_data;

struct GuildPreciousVo {
    explicit GuildPreciousVo(const pt_guild_precious_data& data);  // throws for one that the tables lack

    Markup getPreciousName() const { return lang(awardCfg->name); }
    std::vector<AwardLine> getPreciousAwardList() const;  // a helper's in the help list, else the digger's
    int getPreciousOpenTime() const { return qualityCfg->open_time; }
    int getPreciousOpenNeedMoney() const;
    int getPreciousHelpNeedMoney() const;  // to end the help now
    bool isCanReceiveAward() const;

    int type, id;  // the group, and the treasure within it
    int quality, buildLv, state;
    std::int64_t selfReceiveTime, helpReceiveTime, vanishTime;
    std::string openerName, helperName;
    int openerHead;
    const TreasureRow* awardCfg;
    const TreasureQualityRow* qualityCfg;
};

}  // namespace corvanth
