// The kinds of loading screen, how long each stays, and the clouds that part between city and world.
#pragma once

#include <string>

namespace corvanth {

enum class LoadingType { Login = 1, EnterCity, EnterWorld, CloudChange };

namespace LoadingDefine {

// Seconds
inline constexpr float TimeBeneath = 0.5f;  // in which the guide begins below the loading screen
inline constexpr float ChangeTime = 0.05f;  // until the other scene is drawn, behind closed clouds
inline constexpr float EnterCityTime = 2, EnterWorldTime = 0.5f, CloudChangeTime = 1.6f;
inline constexpr float LockScreenTime = 0.7f;  // of the clouds: touches get through afterwards
inline constexpr float CloudFadeDelay = 1.3f;

enum class Mirror { NONE, SIDEWAYS, UPSIDE_DOWN };

struct Cloud {
    int picture;
    Mirror r;
    float bs, es;          // scale at the beginning and the end
    float bx, by, ex, ey;  // place on the design screen, likewise
};

inline std::string cloudPicture(const Cloud& cloud) {
    return "res_common/png/cloud/cloud" + std::to_string(cloud.picture) + ".png";
}

inline constexpr Cloud CloudEffect[] = {
    {4, Mirror::NONE, 1.6f, 1.6f, -20, 640, -500, 640},       {4, Mirror::NONE, 1.6f, 1.6f, 740, 640, 1200, 640},
    {4, Mirror::NONE, 0.6f, 2.3f, 180, 780, -500, 780},       {4, Mirror::NONE, 0.6f, 2.3f, 480, 780, 1200, 780},
    {4, Mirror::NONE, 1.2f, 1.6f, 80, 960, -500, 960},        {4, Mirror::NONE, 1.2f, 1.6f, 720, 960, 1200, 960},
    {6, Mirror::NONE, 1.2f, 1.2f, 360, 1340, 360, 1800},      {5, Mirror::NONE, 1.6f, 2.3f, 400, 1100, -300, 1400},
    {5, Mirror::SIDEWAYS, 1.6f, 2.3f, 320, 1100, 1000, 1400}, {5, Mirror::NONE, 0.6f, 2.3f, 360, 1000, -500, 1110},
    {5, Mirror::SIDEWAYS, 0.6f, 2.3f, 360, 1000, 1200, 1110}, {4, Mirror::NONE, 0.6f, 2.3f, 180, 500, -500, 500},
    {4, Mirror::NONE, 0.6f, 2.3f, 480, 500, 1200, 500},       {4, Mirror::NONE, 1.2f, 1.6f, 80, 420, -500, 420},
    {4, Mirror::NONE, 1.2f, 1.6f, 720, 420, 1200, 420},       {6, Mirror::NONE, 0.6f, 0.6f, 360, 100, 360, -500},
    {7, Mirror::NONE, 1.6f, 1.6f, 360, 220, -500, 0},         {7, Mirror::SIDEWAYS, 1.6f, 1.6f, 360, 220, 1200, 0},
    {7, Mirror::NONE, 0.6f, 2.3f, 320, 380, -500, 160},       {7, Mirror::SIDEWAYS, 0.6f, 2.3f, 400, 380, 1200, 160}};

}  // namespace LoadingDefine
}  // namespace corvanth
