// What moves on a screen while nobody touches it. Its place is painted anew for every frame, which warms a phone.
// With CORVANTH_FIND_PAINTING each screen is drawn for two seconds when it first comes to rest, and fails the test for
// what it paints without being named here.
#pragma once

#include <algorithm>
#include <cstdlib>
#include <functional>
#include <memory>
#include <string_view>

#include "core/mvc/BaseView.h"
#include "platform/gfx/Picture.h"

namespace corvanth {

// Parts of the paths of widgets.
inline constexpr std::string_view RESTLESS[] = {
    "/img_chuizi",    "/img_z",     "/btn_fighting",  "/img_hero",        "/img_bg_hero",         "/img_king",
    "/wt_npc",        "bleed_ring", "picture/img_bg", "/img_select",      "WarningView/img_mask", "/wt_notice",
    "TaskToggleView", "GuideView/", "GuideTalkView/", "MainUITopTipView", "LoadingView/",         "TipsOneMessageView",
    "DisconnectView"};
inline bool mayMove(std::string_view path) {
    return std::ranges::any_of(RESTLESS, [&](std::string_view known) { return path.find(known) != path.npos; });
}

inline bool findsPainting() { return std::getenv("CORVANTH_FIND_PAINTING"); }
std::shared_ptr<nx::PictureSource> flatLand();  // for the city's ground and the world's, which take longest to paint
void findPainting(const BaseView& view, const std::function<void()>& drawFrame);

}  // namespace corvanth
