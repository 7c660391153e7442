/*
 * Shows a full-screen page about the palace, with a help button and a countdown to its opening.
 * The end of the countdown is reckoned from the server's opening time and a number of days in the
 * configuration.
 */
#include "package/wars/mapmenus/view/places/ImperialPalaceTipsView.h"

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/model/GameData.h"
#include "package/common/tips/TipsController.h"
#include "package/wars/mapmenus/widgets/MapTexts.h"

namespace corvanth {
namespace {

constexpr int TEXT_OPENS_IN = 10328, TEXT_HELP = 10332;
constexpr std::int64_t DAY = 86400;

}  // namespace

void ImperialPalaceTipsView::bindAllEvents() {
    // The base class binds its own controls first.
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_help", [] { ctrl<TipsController>().openTipsHelpView(lang(Texts::EXPLANATION), lang(TEXT_HELP)); });
}

void ImperialPalaceTipsView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("imperialPalace_title_pictext.png");
    setPanelBg("jpg/panelbg/imperialPalaceBg.jpg");
}

void ImperialPalaceTipsView::active() {
    const int days = Game->Config.getSystemParam(Params::PALACE_OPENS_AFTER_DAYS);
    // With 30 days configured, the end lies 30 * 86400 = 2592000 seconds after the opening time.
    countdown("lab_countdown", gameData().getOpenTime() + DAY * days,
              {.text = [](std::int64_t left) { return lang(TEXT_OPENS_IN, TimeUtil::getBuildRemainTime(left)); }});
}

}  // namespace corvanth
