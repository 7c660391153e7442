// The opening video, which the player may skip.
#pragma once

#include <functional>
#include <optional>

#include "core/mvc/BaseView.h"
#include "platform/device/VideoPlayer.h"

namespace corvanth {

class GuideOpenAnimationView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/openingAnimation.ui";

    void active(std::function<void()> finished);
    void deactive() override;

protected:
    void bindAllEvents() override { bindClick("lab_skip", &GuideOpenAnimationView::finish); }

private:
    void finish();

    // Empty before active and after deactive, so finish has to look before it stops it.
    std::optional<nx::VideoPlayer> _player;
    // Called once at most, though a skip and the film's end may both reach finish, which empties
    // it first.
    std::function<void()> _finished;
};

}  // namespace corvanth
