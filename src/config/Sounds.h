// The sounds that the code plays, named once: Game->Audio.play(Sounds::TAB). assets/config/audio.json says what each
// is.
#pragma once

namespace corvanth::Sounds {

// Music and the air of a place
inline constexpr int LOGIN_MUSIC = 1001;
inline constexpr int WORLD_MUSIC = 1002;
inline constexpr int CITY_MUSIC = 1003;
inline constexpr int CITY_AIR = 2223;
inline constexpr int WORLD_AIR = 2224;

// Taps and screens
inline constexpr int CLICK = 2000;
inline constexpr int SWITCH_SCENE = 2002;
inline constexpr int OPEN_BAG = 2004;
inline constexpr int TAB = 2009;  // a tab, a page or a fold is chosen
inline constexpr int SOFT_CLICK = 2010;
inline constexpr int USE_ITEM = 2012;
inline constexpr int OPEN_GUILD = 2123;
inline constexpr int OPEN_MAIL = 2111;
inline constexpr int OPEN_HEROES = 2112;
inline constexpr int OPEN = 2208;
inline constexpr int CLOSE = 2209;
inline constexpr int OPEN_CHAPTER = 2235;

// Gains and growth
inline constexpr int GAIN = 2203;
inline constexpr int MONARCH_RISES = 2212;
inline constexpr int UNLOCK = 2214;
inline constexpr int DRAW_HEROES = 2225;
inline constexpr int CLAIM = 2226;
inline constexpr int REVEAL = 2228;
inline constexpr int LEVEL_UP = 2229;
inline constexpr int RESEARCH = 2231;
inline constexpr int STUDY = 2234;

// Soldiers and the world
inline constexpr int MARCH_OUT = 2001;
inline constexpr int MARCH_HOME = 2003;
inline constexpr int ALLYS_CITY = 2006;
inline constexpr int OTHERS_CITY = 2007;
inline constexpr int OWN_CITY = 2008;
inline constexpr int TRAIN = 2109;
inline constexpr int SOLDIERS_READY = 2110;
inline constexpr int DRILL = 2211;
inline constexpr int HORSES = 2213;
inline constexpr int CITY_LANDS = 2215;
inline constexpr int NOTICE = 2216;
inline constexpr int BATTLES[] = {2217, 2218, 2219, 2220};
inline constexpr int VICTORY = 2221;
inline constexpr int DEFEAT = 2222;

}  // namespace corvanth::Sounds
