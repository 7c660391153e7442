// The animations that scenes and screens place by number.
#pragma once

#include "config/Row.h"

namespace corvanth {

struct EffectRow {
    static constexpr std::string_view TABLE = "effect";
    int key = 0;
    int totalFrame = 1;
    double delay = 99999;                                // seconds a frame; 99999 is a still picture
    int dirtype = 0;                                     // 1: five sets of frames, one for each direction
    std::vector<int> dir_1, dir_2, dir_3, dir_4, dir_5;  // first and last frame
    int offsetX = 0, offsetY = 0;
    double scalex = 1, scaley = 1;
    int blend_mode = 0;  // 1 adds light
    int isloop = 0, fileNum = 0;
    std::string ext;
    Ref<EffectRow> replaceId;
};
BOOST_DESCRIBE_STRUCT(EffectRow, (),
                      (totalFrame, delay, dirtype, dir_1, dir_2, dir_3, dir_4, dir_5, offsetX, offsetY, scalex, scaley,
                       blend_mode, isloop, fileNum, ext, replaceId))

}  // namespace corvanth
