// A player who reads nothing, and taps wherever the guide points.
#pragma once

#include <algorithm>

#include "package/top/guide/GuideController.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {

// Adds the guide's finger to a fixture of choice. The base depends on the template parameter, so
// its members are reached through this->.
template <class Fixture = PlayedGame>
class Following : public Fixture {
protected:
    bool isLed() {
        const auto screens = {"GuideView", "GuideLinkView", "GuideTalkView", "GuideBaseRectView", "LoadingView"};
        // Between two steps no guide may be running while one of these screens is still up.
        // LoadingView counts too, or a change of scene would look like the end.
        return guide().isGuiding() || std::ranges::any_of(screens, [this](auto name) { return this->isOpen(name); });
    }

    // Where the guide waits for a tap now.
    std::optional<nx::Vec2> invitation() {
        // The order decides when several screens are open: the first widget with a visible middle
        // wins, so talk goes before the finger.
        for (const auto& [screen, widget] : {std::pair{"GuideTalkView", "img_talkbg"},
                                             {"GuideBaseRectView", "img_textContent"},
                                             {"GuideLinkView", "btn_ok"},
                                             {"GuideView", "btn_ok"}})
            if (const auto at = shownMiddle(findOnScreen(screen, widget))) return at;
        return {};
    }

    void followFinger() {
        // invitation() may be empty at first, so it is waited for before it is read.
        this->until([this] { return invitation().has_value(); });
        this->tapAt(*invitation());
        this->run(0.1f);
    }
};

}  // namespace corvanth
