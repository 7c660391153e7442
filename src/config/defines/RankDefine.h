// The rankings by the numbers that ask for them.
#pragma once

namespace corvanth::RankDefine {

enum TYPE : int { King = 1, Guild };

enum KING_RANK_TYPE : int { KingScore = 11, KillEnemy, CityLv, KingLv, GuildScore = 21, GuildWar };

// Among the members of an alliance: tens are the category, ones the place in it.
enum GUILD_RANK_REQ_TYPE : int {
    TODAY_KILL_ENEMY = 11,
    TODAY_FIGHT_LOSS,
    TODAY_RESOURCE_GET,
    TODAY_RESOURCE_LOSS,
    TODAY_ONLINE = 21,
    ENTER_TIME,
    AVERAGE_ONLINE,
    SCIENCE_DONATE_DAY = 31,
    SCIENCE_DONATE_WEEK,
    SCIENCE_DONATE_TOTAL,
    REWARD = 41,
    GET_AWARD,
    FIGHT_BACK,
    KILL_ENEMY = 51,
    FIGHT_LOSS,
    RESOURCE_GET,
    RESOURCE_LOSS
};

}  // namespace corvanth::RankDefine
