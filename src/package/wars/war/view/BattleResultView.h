// The banner of a new report: it slides in, stays three seconds, and leads to the report. A fight with a monster that
// is in sight also gets its verdict in the middle of the screen, once the figures on the map have finished.
#pragma once

#include <optional>

#include "config/rules/TilePos.h"
#include "core/mvc/BaseView.h"
#include "platform/gfx/Picture.h"

namespace corvanth {

struct BattleBanner;

class BattleResultView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/battleResule.ui";

    void active(const BattleBanner& banner);
    void deactive() override;

protected:
    void initUI() override;

private:
    void slideIn();
    void hideBar();
    void onStayEnded(std::optional<TilePos> fight);
    void playVerdict(bool isWin);
    void onScreensChanged();
    void playWin();
    void playWinText();
    void playLoss();
    void playOnWings(int effect, float left, float right);
    nx::Widget& decoration(Name name, std::string_view picture);

    nx::PictureRef _winEffect;  // loads while the banner stands
    nx::Vec2 _loseHome;
    bool _hasBar = false, _isAside = false;
    std::optional<float> _musicVolume;  // while it is turned down
};

}  // namespace corvanth
