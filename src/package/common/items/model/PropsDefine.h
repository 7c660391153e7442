// How items look by quality, and from which city level resource items may be used.
#pragma once

#include <algorithm>
#include <string_view>

#include "config/defines/ItemDefine.h"
#include "core/utils/ColorUtil.h"

namespace corvanth {

inline constexpr float ITEM_SIZE = 133;  // design units, both ways

enum ItemColor : int { ITEM_WHITE = 1, ITEM_GREEN, ITEM_BLUE, ITEM_PURPLE, ITEM_ORANGE, ITEM_RED };

struct QualityLook {
    nx::ColourValue text;
    std::string_view itemFrame, heroFrame;
};
inline constexpr QualityLook QUALITY_LOOKS[] = {
    {ColorUtil::WHITE, "com_itemBg_white.png", "com_itemBg_white.png"},
    {ColorUtil::GREEN, "com_itemBg_green.png", "com_heroitembg_green.png"},
    {ColorUtil::BLUE, "com_itemBg_bule.png", "com_heroitembg_blue.png"},
    {ColorUtil::PURPLE, "com_itemBg_purple.png", "com_heroitembg_purple.png"},
    {ColorUtil::ORANGE, "com_itemBg_orange.png", "com_heroitembg_orange.png"},
    {ColorUtil::RED, "com_itemBg_red.png", "com_heroitembg_red.png"},
};
constexpr const QualityLook& qualityLook(int color) {
    return QUALITY_LOOKS[std::clamp<int>(color, ITEM_WHITE, ITEM_RED) - 1];
}

// Of the four resources, by sub-type.
struct ResourceGate {
    bool isOpen = true;
    int level = 0;
};
ResourceGate getSourceUseIsOpen(int resource);
int getSourceNotOpenLevelLangID(int resource);  // takes the level; 0 for what is open from the start

}  // namespace corvanth
