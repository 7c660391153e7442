// The tuning parameters, named once for client and server: getSystemParam(Params::ENERGY_CAP). Their values and units
// stand in assets/config/system_param.json.
#pragma once

namespace corvanth::Params {

// The city
inline constexpr int FREE_BUILD_SECONDS = 1;
// These numbers are ids, not values: 20 names the parameter and says nothing of a level. Comparing
// a level with FOOD_OPENS_AT itself would compile, since both are plain ints, but the value has to
// come from getSystemParam(FOOD_OPENS_AT). Food, wood, stone and iron run from 20 to 23, and 24 is
// already MARCH_TIME_FACTOR.
inline constexpr int FOOD_OPENS_AT = 20;
inline constexpr int WOOD_OPENS_AT = 21;
inline constexpr int STONE_OPENS_AT = 22;
inline constexpr int IRON_OPENS_AT = 23;
inline constexpr int SECOND_BUILDER_LEVEL = 158;
inline constexpr int SECOND_BUILDER_PRICE = 159;
inline constexpr int EVENT_BAR_LEVEL = 281;
inline constexpr int START_BUILDINGS = 901;
inline constexpr int START_MONEY = 902;
inline constexpr int START_ITEMS = 903;
inline constexpr int DOCK_SHIPS = 1040;

// The monarch
inline constexpr int ENERGY_CAP = 26;
inline constexpr int ENERGY_SECONDS = 29;
// A different parameter from ENERGY_CAP: 30 here, 26 there. The two may hold different values, so
// one cannot stand in for the other.
inline constexpr int MAX_ENERGY = 30;
inline constexpr int RENAME_ITEM = 99;
// The six slots run without a gap from 227 to 232, so an offset from the first reaches each: the
// bell is 227 + 5 = 232. Code that counts this way depends on the order.
inline constexpr int WEAPON_SLOT_LEVEL = 227;
inline constexpr int ARMOR_SLOT_LEVEL = 228;
inline constexpr int SEAL_SLOT_LEVEL = 229;
inline constexpr int TIGERSYMBOL_SLOT_LEVEL = 230;
inline constexpr int BRONZEDING_SLOT_LEVEL = 231;
inline constexpr int BELL_SLOT_LEVEL = 232;

// Soldiers and research
inline constexpr int PROMOTION_COST = 3;
// The groups go by subject, not by number: 3 and 4 stand here, while 2 and 5 belong to the spy
// reports below. Search the whole list before giving a new name a number.
inline constexpr int PROMOTION_TIME = 4;
inline constexpr int HERO_RESEARCH_LEVEL = 91;
inline constexpr int MILITARY_RESEARCH_LEVEL = 92;
// The four kinds run from chariots at 193 to infantry at 196.
inline constexpr int CHARIOTS_PER_FIGURE = 193;
inline constexpr int CAVALRY_PER_FIGURE = 194;
inline constexpr int ARCHERS_PER_FIGURE = 195;
inline constexpr int INFANTRY_PER_FIGURE = 196;
inline constexpr int PROTECTED_FOOD_CARTS = 1100;
inline constexpr int WALL_REPAIR_SECONDS = 1101;
inline constexpr int WALL_REPAIR_SHARE = 1102;
inline constexpr int FIRE_OUT_PRICE = 1103;
inline constexpr int DRILL_GROUND_AWARD = 1104;

// Heroes
inline constexpr int RANKS_PER_STAR = 18;
inline constexpr int FREE_DRAWS = 164;
inline constexpr int NORMAL_DRAW_TOKEN = 166;
// 165 and 168 have no name here, so the three draw tokens are 166, 167 and 169 and cannot be
// reached by counting up.
inline constexpr int ADVANCED_DRAW_TOKEN = 167;
inline constexpr int SKILL_DRAW_TOKEN = 169;
inline constexpr int FREE_SKILL_DRAWS = 187;
inline constexpr int FREE_DRAW_PAUSES = 1080;
inline constexpr int HERO_PRODUCTION = 181;
// Texts has a HERO_GATHERING too, with the number 15585. Both are plain ints, so the wrong
// namespace compiles and asks for the wrong id.
inline constexpr int HERO_GATHERING = 182;
inline constexpr int HERO_TRAINING = 183;
inline constexpr int HERO_HEALING = 184;
inline constexpr int HERO_DEFENCE = 185;
inline constexpr int HERO_COMMAND = 186;
// The run that starts at HERO_PRODUCTION ends with 186. HERO_PRODUCTION + 6 is 187, which is
// FREE_SKILL_DRAWS.
inline constexpr int HERO_RESEARCH = 189;
inline constexpr int HERO_PROTECTION = 190;

// The world
inline constexpr int SPY_REPORT_OLD_SECONDS = 2;
inline constexpr int SPY_NUMEROUS = 5;
inline constexpr int SPY_SPREAD = 9;
inline constexpr int GATHERING_PER_HOUR = 19;
inline constexpr int MARCH_TIME_FACTOR = 24;
inline constexpr int AMOUNT_PER_LOAD = 25;
inline constexpr int MOST_MARCHES = 81;
inline constexpr int PALACE_AREA_SPEED = 110;
inline constexpr int PALACE_AREA_HALF_WIDTH = 112;
inline constexpr int RALLY_TARGET_LEVEL = 118;
inline constexpr int PALACE_OPENS_AFTER_DAYS = 122;
inline constexpr int STRONGER_TARGET_LEAD = 282;
inline constexpr int FIRST_MARCHES = 1160;
inline constexpr int SCOUT_SPEED = 1161;
inline constexpr int SCOUT_FOOD = 1162;
inline constexpr int RALLY_MEMBERS = 1163;
inline constexpr int ELITE_SECONDS = 1164;

// Alliances
inline constexpr int WAREHOUSE_WEIGHTS = 82;
inline constexpr int WAREHOUSE_MARCH_SPEED = 121;
inline constexpr int GUILD_LABELS = 162;
inline constexpr int GUILD_CREATE_PRICE = 163;
inline constexpr int GUILD_CLASSES = 170;
inline constexpr int GUILD_INVITATION_PRICE = 201;
inline constexpr int REPLACE_LEADER_PRICE = 202;
inline constexpr int REPLACE_LEADER_SECONDS_LOW_CLASS = 204;
inline constexpr int REPLACE_LEADER_SECONDS_HIGH_CLASS = 205;
inline constexpr int GUILD_RENAME_PRICE = 206;
inline constexpr int TREASURE_REFRESH_PRICES = 221;
inline constexpr int TREASURE_OPEN_PRICE = 222;
inline constexpr int TREASURE_SPEEDUP_PRICE = 223;
inline constexpr int TREASURE_MEMBER_SECONDS = 237;
inline constexpr int GUILD_RECOMMEND_LEVEL = 285;
inline constexpr int HELP_OFFLINE_SECONDS = 286;
inline constexpr int GUILD_MOST_MEMBERS = 1240;
inline constexpr int DONATION_SECONDS = 1241;
inline constexpr int DONATION_LUCK = 1242;
inline constexpr int HELP_POINTS = 1243;
inline constexpr int TERRITORY_GATHERING = 1260;
inline constexpr int WANTED_SECONDS = 1300;

// Events
inline constexpr int FUND_VIP_LEVEL = 1360;
inline constexpr int FUND_PRICE = 1361;
inline constexpr int EXCHANGE_TOKEN = 1362;

// Shops
inline constexpr int MERCHANT_CHANCES = 6;
inline constexpr int MERCHANT_VISITS = 7;
inline constexpr int MERCHANT_MORNING_VISITS = 8;
// The merchant's ids break off after 8 and go on at 12; 9 is SPY_SPREAD.
inline constexpr int MERCHANT_FREE_REFRESHES = 12;
inline constexpr int MERCHANT_REFRESHES = 13;
inline constexpr int MERCHANT_PAID_REFRESH = 14;
inline constexpr int MERCHANT_STAY_SECONDS = 15;
inline constexpr int SUPER_GIFT_SECONDS = 16;
inline constexpr int SUPER_GIFT_FREE_HOURS = 17;
inline constexpr int FIRST_EXCHANGE_OFFER = 293;
inline constexpr int SECOND_EXCHANGE_OFFER = 294;

}  // namespace corvanth::Params
