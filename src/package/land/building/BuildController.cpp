/*
 * Turns taps on the city's buildings into requests or screens, and keeps the building model in
 * step with events. The event handlers mostly mark the model as outdated or have it check again. A
 * tap plays its sound first, then goes to the action of the head icon or to tapBuilding(), which
 * tries its cases in a fixed order and stops at the first that fits. What is left opens the
 * building's menu or, without one, a screen chosen by type. Opening a screen for a record shares
 * its ownership, except for the hospital's, which gets the land id.
 */
#include "package/land/building/BuildController.h"

#include <algorithm>

#include "config/Sounds.h"
#include "config/Texts.h"
#include "config/defines/AttributeDefine.h"
#include "config/rows/BuildingRows.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/events/CityEvents.h"
#include "core/events/GuildEvents.h"
#include "core/events/HeroEvents.h"
#include "core/events/KingEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/events/RankEvents.h"
#include "core/events/SessionEvents.h"
#include "core/managers/Audio.h"
#include "core/managers/UIManager.h"
#include "core/mvc/TipsMessage.h"
#include "package/common/global/model/KingData.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/goods/recruit/RecruitController.h"
#include "package/goods/shop/ShopController.h"
#include "package/goods/vip/VipController.h"
#include "package/land/building/view/BuildDetailView.h"
#include "package/land/building/view/BuildMoveView.h"
#include "package/land/building/view/BuildSpeedupView.h"
#include "package/land/building/view/MainCityDressView.h"
#include "package/land/building/view/TipsDockAwardView.h"
#include "package/land/building/view/TreatView.h"
#include "package/land/building/view/levup/BuildCreateView.h"
#include "package/land/building/view/levup/BuildLevUpView.h"
#include "package/land/building/view/posts/AppointedHeroView.h"
#include "package/land/building/view/production/ProductionDetailInfoView.h"
#include "package/land/building/view/production/ProductionDetailsView.h"
#include "package/land/scene/SceneController.h"

namespace corvanth {
namespace {

// Lets a screen hold the record for as long as it is open. The record must already belong to a
// shared_ptr, or shared_from_this() throws.
std::shared_ptr<CityBuildBaseVo> ref(CityBuildBaseVo& record) { return record.shared_from_this(); }

void showText(int text) { showTips(lang(text)); }

// With `jumpBack` the screen's flight to its building notes where the camera was.
template <class View, class... Args>
void openOver(bool jumpBack, const Args&... args) {
    model<BuildModel>().setBuildJumpBackFlag(jumpBack);
    Game->UI.openUI<View>(nullptr, args...);
    // Lowered at once, so the flag holds only for the screen opened here and the next one does not
    // inherit it.
    model<BuildModel>().setBuildJumpBackFlag(false);
}

}  // namespace

void BuildController::gameStartCallback() {
    BaseController::gameStartCallback();
    reqAppointInfo();
    onGuildChange();
}

void BuildController::addAllGlobalEventHandler() {
    for (const auto* event : {&Event::UPDATE_WOOD, &Event::UPDATE_FOOD, &Event::UPDATE_STONE, &Event::UPDATE_IRON})
        addGlobalEventHandler(*event, &BuildController::onResourceChange);
    // The start-up steps run again after each reconnect, so whatever is added to them has to bear
    // repeating.
    addGlobalEventHandler(Event::RECONNECTED, &BuildController::gameStartCallback);
    addGlobalEventHandler(Event::GuildJoinSuccess, &BuildController::onGuildChange);
    addGlobalEventHandler(Event::GuildQuitSuccess, &BuildController::onGuildChange);
    addGlobalEventHandler(Event::GuildHelpServerChange, &BuildController::onGuildHelpChange);
    addGlobalEventHandler(Event::bagUpdate, &BuildController::onBagUpdate);
    addGlobalEventHandler(Event::UPDATE_MAINCITY_LEVEL, &BuildController::onMainCityLevel);
    addGlobalEventHandler(Event::UPDATE_KINGCITYBODY, &BuildController::onKingCityBody);
    addGlobalEventHandler(Event::RECRUIT_DATA_UPDATE, &BuildController::onRecruitData);
    addGlobalEventHandler(Event::FREE_DRAW_READY, &BuildController::onRecruitData);
    addGlobalEventHandler(Event::UpdateKingSkillCD, &BuildController::onUpdateKingSkillCD);
    addGlobalEventHandler(Event::USE_INCREASE_ITEM, &BuildController::reqUseIncreaseInBag);
    addGlobalEventHandler(Event::OPEN_DOCK_AWARD, &BuildController::onOpenDockAward);
}

void BuildController::onGuildChange() { getModel().checkBuildCanAskHelp(); }

// Resources change often, so this only marks the upgrade hints as outdated.
void BuildController::onResourceChange() { getModel().setBuildAllowLevupDirty(); }

void BuildController::onBagUpdate(const BagUpdate& update) {
    // Only items that upgrades use matter; other changes in the bag leave the hints valid.
    const bool isForUpgrades = std::ranges::any_of(update.updateList, [](const auto& entry) {
        return std::ranges::count(BuildDefine::BUILD_LEVUP_ITEM_DIC, entry.second.tid);
    });
    if (isForUpgrades) getModel().setBuildAllowLevupDirty();
}

void BuildController::onMainCityLevel() { getModel().checkBuildCanUnlock(); }

void BuildController::onKingCityBody() {
    if (CityBuildBaseVo* home = getModel().getBuildVoByBuildType(BUILD_TYPE::King))
        home->setSpecialBuildEffId(kingData().kingCityBodyTid);
}

void BuildController::onRecruitData() {
    if (const CityBuildBaseVo* recruit = getModel().getBuildVoByBuildType(BUILD_TYPE::Recruit)) recruit->refreshView();
}

void BuildController::onOpenDockAward(const ItemGain& freight) {
    Game->UI.openUI<TipsDockAwardView>(nullptr, freight.tid, static_cast<int>(freight.num));
}

// Taps

void BuildController::playTapSound(const CityBuildBaseVo& record) const {
    const BuildingTypeRow* row = record.getTypeConfigData();
    // Empty plots and buildings without a type row stay silent. Otherwise something to collect
    // decides the sound, and a locked building or one in its free time makes none.
    if (!row || record.getBuildType() == BUILD_TYPE::Empty) return;
    if (record.getCanGet())
        Game->Audio.play(row->res_get);
    else if (!record.isLocked() && !record.getIsFreeTimeNow())
        Game->Audio.play(row->res_click);
}

bool BuildController::clickOneBuildHeadIcon(CityBuildBaseVo& record) {
    playTapSound(record);
    // The first condition that holds decides, so a free speedup goes before collecting and
    // collecting before guild help.
    if (record.getIsFreeTimeNow()) {
        reqFreeSpeedup(record.getLandId());
    } else if (record.getCanGet()) {
        // Ready buildings are collected by tapBuilding(), except welfare houses, which it would
        // pass on to the menu; they open the guild treasure here.
        if (!record.isWelfareHouseBuildType()) return tapBuilding(record);
        runOption(BUILD_OPT_TYPE::GuildTreasure, record);
    } else if (record.getCanAskHelp()) {
        fireGlobalEvent(Event::AskGuildHelp, {record.getCurAskHelpType(), record.getLandId()});
        // Cleared right after asking, so that a second tap does not ask again.
        record.resetAskHelpFlag();
    } else if (record.getCanHelpAll()) {
        fireGlobalEvent(Event::HelpWholeGuild);
    } else {
        return tapBuilding(record);
    }
    return true;
}

bool BuildController::clickOneBuild(CityBuildBaseVo& record) {
    // The sound is played here and not in tapBuilding(), because the head icon's path has already
    // played it by the time it gets there.
    playTapSound(record);
    return tapBuilding(record);
}

bool BuildController::tapBuilding(CityBuildBaseVo& record) {
    constexpr int DOCK_IS_EMPTY = 70071;
    // Fired before any case is tried, so listeners hear of taps that then lead to nothing.
    fireGlobalEvent(Event::BUILD_TAPPED, record.getLandId());
    if (const CityBuildBaseVo* moving = getModel().getMoveBuildVoOpt()) {
        // While a building is being moved, a tap names its new land. An unsuitable one is ignored
        // and the move goes on.
        if (!record.getLandCanMoveTo()) return false;
        // Sent before the move is ended, since ending it clears the moving building in the model.
        reqBuildOperation(*moving, BUILD_OPERATION::Move, record.getLandId());
        endMoveBuildOpt();
        return false;
    }
    if (Game->UI.getOpenUI<BuildLevUpView>()) return false;
    // Docks are dealt with in full here, so they do not reach the unlocking, collecting or menu
    // below.
    if (record.isDockBuildType()) {
        if (record.getCanGet())
            ctrl<TipsController>().showDockGetAwardView(record.getBuildAttrValue(BUILD_DOCK_AWARD_TID),
                                                        record.getBuildAttrValue(BUILD_DOCK_AWARD_NUM));
        else
            showText(DOCK_IS_EMPTY);
        return false;
    }
    if (record.isLocked()) {
        // Only the sound depends on the flag; the request goes out either way.
        if (record.getCanUnlockFlag()) Game->Audio.play(Sounds::UNLOCK);
        reqBuildOperation(record, BUILD_OPERATION::Unlock);
        return false;
    }
    if (record.getIsFreeTimeNow()) {
        reqFreeSpeedup(record.getLandId());
        // True is returned only here and after collecting; cases that open something or do nothing
        // return false.
        return true;
    }
    // Has to come before the general case below, which would send a collect request instead of
    // opening the free draw.
    if (record.getCanGet() && record.isRecruitBuildType()) {
        ctrl<RecruitController>().openFreeDraw();
        return false;
    }
    // A welfare house goes on to its menu even when it has something to collect.
    if (record.getCanGet() && !record.isWelfareHouseBuildType()) {
        reqBuildGet(record.getLandId());
        return true;
    }
    if (record.getBuildHasMenue())
        ctrl<SceneController>().cityBuildClick(record);
    else
        buildClickWithNoMenue(record);
    return false;
}

void BuildController::buildClickWithNoMenue(CityBuildBaseVo& record) {
    // Types that are not listed have no screen, and a tap on them ends here.
    switch (record.getBuildType()) {
        case BUILD_TYPE::Empty:
            return openCreateView(record, 0, true);
        case BUILD_TYPE::Trader:
            return ctrl<ShopController>().openShopMerchantView();
        case BUILD_TYPE::Rank:
            return fireGlobalEvent(Event::OpenKingRankView);
        case BUILD_TYPE::NobleShop:
            return ctrl<VipController>().openVipShopView();
    }
}

// Screens

void BuildController::openDetailView(CityBuildBaseVo& record, bool jumpBack) {
    openOver<BuildDetailView>(jumpBack, ref(record));
}

void BuildController::openLevupView(CityBuildBaseVo* record, bool jumpBack) {
    // Callers may pass on a lookup that found nothing, as openLevupViewNextFrame() does.
    if (!record) return;
    if (record->isMaxLev()) return showText(Texts::HIGHEST_LEVEL);
    openOver<BuildLevUpView>(jumpBack, ref(*record));
}

void BuildController::openLevupViewNextFrame(int landId) {
    // Looks the building up when the timer fires, not now, so a record that was replaced or
    // removed in between is not used.
    _nextLevupView.after(0, [this, landId] { openLevupView(getModel().getBuildVo(landId)); });
}

void BuildController::openCreateView(CityBuildBaseVo& plot, int type, bool jumpBack) {
    openOver<BuildCreateView>(jumpBack, ref(plot), type);
}

void BuildController::openSpeedupView(CityBuildBaseVo* record, int kind) {
    constexpr int NO_SPEEDUP_ITEM = 4274;
    // Without time left there is nothing to speed up, and this is passed over silently; only a
    // lack of items is told to the player.
    if (!record || record->getRemainderTime() == 0) return;
    if (getModel().getSpeedupTypeItemEnougth(kind, false, false).empty()) return showText(NO_SPEEDUP_ITEM);
    Game->UI.openUI<BuildSpeedupView>(nullptr, ref(*record), kind);
}

void BuildController::openTreatView(CityBuildBaseVo& hospital) {
    Game->UI.openUI<TreatView>(nullptr, hospital.getLandId());
}
void BuildController::openProductionDetailsView() { Game->UI.openUI<ProductionDetailsView>(); }
void BuildController::openProductionDetailInfoView(int type) {
    Game->UI.openUI<ProductionDetailInfoView>(nullptr, type);
}
void BuildController::openMainCityDressView() { Game->UI.openUI<MainCityDressView>(); }
void BuildController::openAppointedHeroView(int type) { Game->UI.openUI<AppointedHeroView>(nullptr, type); }

void BuildController::closeCreateView() { Game->UI.closeUI<BuildCreateView>(); }
void BuildController::closeLevupView() { Game->UI.closeUI<BuildLevUpView>(); }
void BuildController::closeSpeedupView() { Game->UI.closeUI<BuildSpeedupView>(); }
void BuildController::closeTreatView() { Game->UI.closeUI<TreatView>(); }
void BuildController::closeProductionDetailsView() { Game->UI.closeUI<ProductionDetailsView>(); }

void BuildController::startMoveBuildOpt(int landId) {
    getModel().setMoveBuildOpt(landId);
    // A land id of 0 only clears the move in the model, which is how endMoveBuildOpt() uses it; no
    // screen opens then.
    if (landId > 0) Game->UI.openUI<BuildMoveView>();
}

void BuildController::endMoveBuildOpt() { startMoveBuildOpt(0); }

}  // namespace corvanth
