/*
 * Shows the own monarch's portrait, experience and energy, and leads to equipment, skills, rank
 * and settings. A single refresh() redraws all figures from KingData, both on opening and after
 * any of the followed events. The title light lasts from active() to deactive(). Touching the
 * energy bar opens a tip whose text is worked out at that moment.
 */
#include "package/people/kingInfo/view/KingInfoView.h"

#include "config/ConfigManager.h"
#include "config/Numbers.h"
#include "config/Param.h"
#include "config/Params.h"
#include "config/Texts.h"
#include "config/rules/WorkCost.h"
#include "core/GameMode.h"
#include "core/events/KingEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/utils/PathUtil.h"
#include "core/utils/ScreenAdapter.h"
#include "core/utils/TimeUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/gamesetting/GameSettingController.h"
#include "package/common/global/GlobalController.h"
#include "package/common/global/Guidance.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/kingequip/KingEquipController.h"
#include "package/goods/kingskill/KingSkillController.h"
#include "package/people/kingInfo/KingInfoController.h"
#include "package/people/kingInfo/view/KingSheet.h"
#include "package/people/rank/RankController.h"

namespace corvanth {
namespace {

constexpr int TEXT_ENERGY_PACE = 12552, TEXT_ENERGY_FULL_IN = 12553, TEXT_ENERGY_USE = 12554, TEXT_ENERGY = 12555;

// The bar is capped at its maximum but the label is not: 120 of 100 fills the bar and still reads
// 120/100.
void showBar(Cell page, Cell::Name bar, Cell::Name label, std::int64_t value, std::int64_t most) {
    page.setProgress(bar, static_cast<double>(std::min(value, most)), static_cast<double>(most));
    page.setText(label, std::to_string(value) + "/" + std::to_string(most));
}

std::string describeEnergy() {
    constexpr std::int64_t WHOLE = WorkCost::WHOLE;
    const KingData& king = kingData();
    const std::int64_t plain = Game->Config.getSystemParam(Params::ENERGY_SECONDS);
    // The recovery bonus is counted in parts of WHOLE and shortens the interval by division. With
    // 300 seconds and a bonus equal to WHOLE, the result is 300 * WHOLE / (2 * WHOLE) = 150
    // seconds. Multiplying first keeps the precision that an early integer division would lose.
    const std::int64_t seconds = quotient(plain * WHOLE, WHOLE + king.getAttrValue(KING_MANUAL_RECOVER));
    std::string text = lang(TEXT_ENERGY_PACE, std::to_string(seconds) + lang(Texts::SECONDS)) + "<br/>";
    // At or above the maximum there is nothing left to wait for, so the line with the remaining
    // time is left out.
    if (king.energy < king.maxEnergy) {
        const std::int64_t left = std::abs(king.getAttrValue(KING_MANUAL_FULL_TIME) - gameData().getServerTime());
        text += lang(TEXT_ENERGY_FULL_IN, TimeUtil::getBuildRemainTime(left)) + "<br/>";
    }
    return text + lang(TEXT_ENERGY_USE);
}

}  // namespace

void KingInfoView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_detail", [] { ctrl<KingInfoController>().openKingDetailView(); });
    bindClick("btn_kingset", [this] { showPropPanel(get("img_pSettings")); });
    bindClick("btn_addpower", [] { ctrl<TipsController>().openGetEnergyView(); });
    bindClick("btn_equip", [] { ctrl<KingEquipController>().openKingEquipView(); });
    bindClick("btn_ach", [] { showTips(lang(Texts::FEATURE_NOT_OPEN)); });
    bindClick("btn_skill", [] { ctrl<KingSkillController>().openKingSkillView(); });
    bindClick("btn_rank", [] { ctrl<RankController>().openKingRankView(); });
    bindClick("btn_setting", [] { ctrl<GameSettingController>().openSetting(); });

    // With an empty action, the button does no more than close the settings panel.
    bindSetting("btn1", {});
    bindSetting("btn2", {});
    bindSetting("btn3", [] { ctrl<KingInfoController>().openKingRenameView(); });
    bindSetting("btn4", [] { ctrl<KingInfoController>().openModifySignView(); });

    bindEvent("pb_power", &nx::Widget::TouchBegan, &KingInfoView::showEnergyTip);
    // The tip stays only while the finger rests on the bar. Sliding off must close it as well as
    // lifting, or it could stay open after the touch has left the bar.
    for (const auto lifted : {&nx::Widget::TouchEnded, &nx::Widget::TouchLeaved})
        bindEvent("pb_power", lifted, [] { ctrl<TipsController>().closeItemDesTips(); });
}

void KingInfoView::bindSetting(Name button, std::function<void()> action) {
    // The panel is hidden before the action runs, so it is already gone when the next screen
    // opens. The action is moved into the click handler, which owns it from then on, and it is
    // tested first because calling an empty std::function throws.
    bindClick(button, [this, action = std::move(action)] {
        hidePropPanel();
        if (action) action();
    });
}

void KingInfoView::addAllGlobalEventHandler() {
    FullScreenViewMaster::addAllGlobalEventHandler();
    // The fold registers refresh() once for each event passed, so a new figure on this screen
    // needs its event added to the list below.
    const auto follow = [this](const auto&... events) { (addGlobalEventHandler(events, &KingInfoView::refresh), ...); };
    follow(Event::UPDATE_KINGHEAD, Event::UPDATE_FIGHT, Event::UPDATE_MAXEXP, Event::UPDATE_EXP, Event::UPDATE_LEVEL,
           Event::UPDATE_KINGNAME, Event::UPDATE_ENERGY, Event::UPDATE_KINGAVATAR, Event::UPDATE_MAINCITY_LEVEL,
           Event::UpdateKingSkillRed, Event::UPDATE_KING_EQUIP);
}

void KingInfoView::active() {
    setTitle("com_titleName_kinginfo_pictxt.png");
    setPanelBg(PathUtil::getJpgPath("kinginfo"));
    // The widgets are filled before the avatar starts to breathe and the skill button is offered
    // to the guide.
    refresh();
    startTitleLight(*this);
    Game->UIUtil.playBreathScaleAction(&get("img_king_avatar"), Game->ScreenAdapter.heightScale);
    offerToGuide(*this, "btn_skill");
}

// Takes away the light that active() put on the title.
void KingInfoView::deactive() { stopTitleLight(*this); }

void KingInfoView::refresh() {
    const KingData& king = kingData();
    showKingPortrait(*this, {king.kingName, king.head, king.avatar, king.level, king.mainCityLevel, king.fight});
    showBar(*this, "pb_exp", "lab_exp", king.exp, king.maxExp);
    showBar(*this, "pb_power", "lab_power", king.energy, king.maxEnergy);
    setBadge("btn_skill", ctrl<KingSkillController>().checkKingSkillIsShowRed());
    // The skill and equipment marks are asked for anew on every refresh, which is why the list of
    // followed events includes those of both features.
    Game->UIUtil.setExclamatoryVisible(&get("btn_equip"), ctrl<KingEquipController>().checkKingEquipIsShowRed());
}

void KingInfoView::showEnergyTip() {
    const nx::Widget& bar = get("pb_power");
    // The offset is the bar's own height, so the tip is placed relative to the bar whatever size
    // the layout gives it.
    ctrl<TipsController>().openItemDesTips(lang(TEXT_ENERGY), describeEnergy(), bar.getScreenPosition(),
                                           {0, bar.getHeight()});
}

}  // namespace corvanth
