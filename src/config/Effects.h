// The effects that the code shows, named once: Game->UIUtil.addEffect(&get("img_title"), Effects::FLASH).
// assets/art/effects.json says what each looks like. Those of soldiers and of what befalls a city are in WorldDefine.h.
#pragma once

namespace corvanth::Effects {

// On many screens
inline constexpr int TITLE_LIGHT = 1117;
// These are plain ints, so the compiler accepts any of them in place of another.
inline constexpr int EMBERS = 1128;
inline constexpr int TITLE = 1138;
inline constexpr int HALO = 1141;
inline constexpr int FLASH = 1142;
inline constexpr int PRIZE = 1143;
inline constexpr int AIR = 1149;
inline constexpr int STREAK = 1150;
inline constexpr int TAP_HERE = 1168;
inline constexpr int CHOSEN = 1179;
inline constexpr int STAMP = 1187;
// The groups follow the screens, not the numbers: 2501, next to this one, is BARGAIN among the
// goods. Look through the whole header before giving out a number.
inline constexpr int ITEM_RING = 2502;

// The main screen
inline constexpr int CITY_BURNS = 1083;
inline constexpr int TASK_DONE = 1209;
inline constexpr int SUPER_GIFT = 1226;
// Separate from VIP_RECHARGE, VIP_SHOP and VIP_BAR_END, which are 1105 to 1107.
inline constexpr int VIP = 1227;
inline constexpr int SHOP = 1228;
inline constexpr int FIRST_PAY = 1229;
inline constexpr int POWER_GLOW = 1230;
inline constexpr int POWER_RING = 1231;

// Heroes and the inn
inline constexpr int FOG = 1078;
inline constexpr int HERO_CAN_ADVANCE = 1108;
inline constexpr int ORANGE_HERO = 1110;
inline constexpr int HERO_CAN_LEARN = 1114;
inline constexpr int STAR_IS_READY = 1127;
// From here to HERO_LEVEL_UP the ids run from 1129 to 1135 without a gap.
inline constexpr int STARS = 1129;
inline constexpr int STEP_TITLE = 1130;
inline constexpr int STAR_TITLE = 1131;
inline constexpr int STAR_LANDS = 1132;
inline constexpr int TITLE_SHINE = 1133;
inline constexpr int STAR_COMES = 1134;
inline constexpr int HERO_LEVEL_UP = 1135;
// The four ids from here are 1145 to 1148. The next two, 1149 and 1150, are AIR and STREAK of the
// shared group, and PIP takes 1151.
inline constexpr int DRAW_KINDLES = 1145;
inline constexpr int DRAW_FLASH = 1146;
inline constexpr int DRAW_WHIRL = 1147;
inline constexpr int DRAWN_SKILLS = 1148;
inline constexpr int PIP = 1151;
inline constexpr int INN_BLUE_EMBERS = 1171;
inline constexpr int INN_SHINE = 1172;
inline constexpr int INN_GOLD_EMBERS = 1173;
inline constexpr int INN_RED_EMBERS = 1174;
inline constexpr int INN_EMBERS = 1175;
inline constexpr int HERO_ARRIVES = 1176;
inline constexpr int HERO_EMBERS = 1177;
inline constexpr int HERO_TITLE = 1178;
inline constexpr int DRAWN_TITLE = 1208;

// Goods, VIP and the monarch
inline constexpr int FULL_STORE = 1104;
inline constexpr int VIP_RECHARGE = 1105;
inline constexpr int VIP_SHOP = 1106;
inline constexpr int VIP_BAR_END = 1107;
inline constexpr int EQUIP_NOW = 1180;
inline constexpr int EQUIP_ARROW = 1181;
inline constexpr int EQUIP_ARROW_SPARKS = 1182;
inline constexpr int EQUIP_BEFORE = 1183;
inline constexpr int EQUIP_RING = 1184;
inline constexpr int EQUIP_TITLE_SPARKS = 1185;
inline constexpr int MONARCH_HALO = 1186;
// 1187, just before this, is STAMP of the shared group, so the EQUIP ids are not one unbroken run.
inline constexpr int EQUIP_FLASH = 1188;
inline constexpr int EQUIP_SPARKS = 1189;
// Follows on from POWER_RING, 1231, of the main screen.
inline constexpr int SKILL_LEARNED = 1232;
inline constexpr int BARGAIN = 2501;
inline constexpr int GIFT_SHINE = 50000;
inline constexpr int GIFT_BADGE = 50001;

// Mail, tasks and events
inline constexpr int FIRST_MEDAL = 4101;  // the next two follow
// The medals take 4101 to 4103, counted up from FIRST_MEDAL. 4102 and 4103 have no names of their
// own, so they must not be given to another effect.
inline constexpr int MAIL_STAR = 1119;
inline constexpr int MAIL_GIFT = 1120;
// Not the same as DRAW_FLASH, which is 1146.
inline constexpr int DRAW_RESULT_FLASH = 1140;
inline constexpr int TREASURE_BOX = 1190;
inline constexpr int TREASURE_TASK = 1191;
inline constexpr int PASS_DRAW = 1192;

// The city
inline constexpr int WOUNDED = 1082;
inline constexpr int SOLDIER_BACKGROUND = 1118;
// The ids of the head icon are 1121, 1123 and 1124, with SCIENCE_CHOSEN between them, so use the
// names and do not count up from this one.
inline constexpr int HEAD_ICON = 1121;
inline constexpr int SCIENCE_CHOSEN = 1122;
inline constexpr int NEW_HEAD_ICON = 1123;
inline constexpr int HEAD_ICON_TAPPED = 1124;
inline constexpr int UNLOCKED = 1169;
// Lies right after ARROW_RAIN, 2807, of the world's group.
inline constexpr int CLOUD = 2808;
// The ring and glow of the academy are 4001 and 4002, those of research 4004 and 4005. The third
// of each set differs in kind: a top here, sparks there.
inline constexpr int ACADEMY_RING = 4001;
inline constexpr int ACADEMY_GLOW = 4002;
inline constexpr int ACADEMY_TOP = 4003;
inline constexpr int RESEARCH_RING = 4004;
inline constexpr int RESEARCH_GLOW = 4005;
inline constexpr int RESEARCH_SPARKS = 4006;
inline constexpr int SCIENCE_PAGE = 4007;

// The world and its wars
inline constexpr int VICTORY_WING = 1212;
// WORLD_AT_SIGHT uses this name, as it does STRONGHOLD and CITY_FLAG, so a new number here reaches
// that list by itself. The three must stay declared above it.
inline constexpr int VICTORY = 1216;
inline constexpr int DEFEAT_WING = 1217;
// Continues 2001 to 2005, which WORLD_AT_SIGHT lists as bare numbers.
inline constexpr int STRONGHOLD = 2006;
inline constexpr int DUST = 2012;
inline constexpr int ENEMY_AT_THE_GATES = 2107;
inline constexpr int FORTRESS = 2201;
inline constexpr int SCAFFOLD = 2303;
inline constexpr int CITY_SMOKE = 2304;
inline constexpr int CITY_FLAG = 2421;
inline constexpr int STONE = 2801;
inline constexpr int IMPACT = 2802;
inline constexpr int ARROW = 2803;
inline constexpr int CLASH = 2804;
inline constexpr int BATTLE_SMOKE = 2805;
// 2806 has no name in this header, and 2808 is CLOUD.
inline constexpr int ARROW_RAIN = 2807;
inline constexpr int MONSTER = 20001;
// Like MONSTER, this is not in WORLD_AT_SIGHT.
inline constexpr int OX_CART = 35001;

// What the world shows at first sight: cities, bands, fields, the cities' flag, a stronghold, the word of a victory.
inline constexpr int WORLD_AT_SIGHT[] = {3001, 3010, 3016,  3019,  3022,      3024,       3026,
                                         3028, 3030, 60401, 60301, 60201,     60101,      2001,
                                         2002, 2003, 2004,  2005,  CITY_FLAG, STRONGHOLD, VICTORY};

}  // namespace corvanth::Effects
