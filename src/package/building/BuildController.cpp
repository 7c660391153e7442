/*
 * Connects the city's buildings on screen with the server and with BuildModel. Taps and screen
 * buttons become CS_ messages, some of them only after a question or a payment; SC_ answers go
 * into the model, on to the army and science controllers, or out as global events. The model also
 * holds the building being moved, and while there is one, a tap on a building chooses its target
 * instead of opening anything. Events about resources, items and levels only mark or recheck what
 * the model knows about upgrades and unlocking.
 */
#include "package/building/BuildController.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"
#include "config/Texts.h"
#include "config/defines/AttributeDefine.h"
#include "config/rows/ArmyRows.h"
#include "config/rows/BuildingRows.h"
#include "core/GameMode.h"
#include "core/events/ArmyEvents.h"
#include "core/events/BagEvents.h"
#include "core/events/CityEvents.h"
#include "core/events/GuildEvents.h"
#include "core/events/HeroEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/managers/Audio.h"
#include "core/managers/UIManager.h"
#include "core/mvc/TipsMessage.h"
#include "core/utils/TimeUtil.h"
#include "package/army/ArmyController.h"
#include "package/bag/BagController.h"
#include "package/building/model/WorkPrice.h"
#include "package/building/view/BuildDetailView.h"
#include "package/building/view/BuildMoveView.h"
#include "package/building/view/BuildSpeedupView.h"
#include "package/building/view/MainCityDressView.h"
#include "package/building/view/TreatView.h"
#include "package/building/view/levup/BuildCreateView.h"
#include "package/building/view/levup/BuildLevUpView.h"
#include "package/building/view/posts/AppointedHeroResultView.h"
#include "package/building/view/posts/AppointedHeroView.h"
#include "package/building/view/production/ProductionDetailInfoView.h"
#include "package/building/view/production/ProductionDetailsView.h"
#include "package/global/model/GameData.h"
#include "package/global/model/KingData.h"
#include "package/gm/GMController.h"
#include "package/guild/GuildController.h"
#include "package/guildprecious/GuildPreciousController.h"
#include "package/rank/RankController.h"
#include "package/recruit/RecruitController.h"
#include "package/scene/SceneController.h"
#include "package/scene/view/MainCityUIView.h"
#include "package/science/ScienceController.h"
#include "package/shop/ShopController.h"
#include "package/tips/TipsController.h"
#include "package/vip/VipController.h"
#include "platform/Log.h"
#include "protocol/MainCityProtocol.h"

namespace corvanth {
namespace {

constexpr int SUCCESS = 1;

// Screens get shared ownership of the record. It must already belong to a shared_ptr, or
// shared_from_this throws std::bad_weak_ptr.
std::shared_ptr<CityBuildBaseVo> ref(CityBuildBaseVo& record) { return record.shared_from_this(); }

void confirm(std::string text, std::function<void()> work) {
    openTipsMessage({.msg = std::move(text), .okCallBack = std::move(work)});
}

void showText(int text) { showTips(lang(text)); }

// With `jumpBack` the screen's flight to its building notes where the camera was.
template <class View, class... Args>
void openOver(bool jumpBack, const Args&... args) {
    // The flag is up only while openUI runs, so a screen has to read it while it is being opened;
    // later it finds false.
    model<BuildModel>().setBuildJumpBackFlag(jumpBack);
    Game->UI.openUI<View>(nullptr, args...);
    model<BuildModel>().setBuildJumpBackFlag(false);
}

// What asks the player to confirm such a price comes first, unless it is for nothing.
void confirmPrice(std::int64_t price, std::function<void()> work) {
    // A price of 0 runs `work` at once, a price of 20 asks first and runs it only from the
    // question's callback.
    if (price > 0)
        confirm(lang(Texts::FINISH_NOW_FOR_COINS, price), std::move(work));
    else
        work();
}

int rentPrice() { return Game->Config.getSystemParam(Params::SECOND_BUILDER_PRICE); }

void rentBuilder() {
    // The message is sent from the payment's callback, so it is payCoins that settles whether and
    // when it goes out.
    payCoins("reqUnlockQuene", rentPrice(), [] { sendMsg(CS_UNLOCK_QUEUE_COIN{}); });
}

}  // namespace

void BuildController::gameStartCallback() {
    BaseController::gameStartCallback();
    // Appointments are requested here at the start; the answer reaches the model through
    // onSCAppointInfo.
    reqAppointInfo();
}

void BuildController::addAllGlobalEventHandler() {
    // Pointers, because a braced list of the events themselves would copy them.
    for (const auto* event : {&Event::UPDATE_WOOD, &Event::UPDATE_FOOD, &Event::UPDATE_STONE, &Event::UPDATE_IRON})
        addGlobalEventHandler(*event, &BuildController::onResourceChange);
    addGlobalEventHandler(Event::GuildHelpServerChange, &BuildController::onGuildHelpChange);
    addGlobalEventHandler(Event::bagUpdate, &BuildController::onBagUpdate);
    addGlobalEventHandler(Event::UPDATE_MAINCITY_LEVEL, &BuildController::onMainCityLevel);
    addGlobalEventHandler(Event::UPDATE_KINGCITYBODY, &BuildController::onKingCityBody);
    addGlobalEventHandler(Event::RECRUIT_DATA_UPDATE, &BuildController::onRecruitData);
}

void BuildController::onGuildHelpChange() { getModel().guildHelpChange(model<GuildModel>().getHelpNum()); }

void BuildController::registerSocketHandler() {
    // Only the handler is given, so its parameter type is what ties it to a message. A new answer
    // needs a handler that takes its own message type.
    listen(&BuildController::onSCBuildData);
    listen(&BuildController::onSCBuildOperation);
    listen(&BuildController::onSCGetBuildAward);
    listen(&BuildController::onSCBuildQueue);
    listen(&BuildController::onSCBuildRemove);
    listen(&BuildController::onSCDeleteBuildKey);
    listen(&BuildController::onSCArmyPanel);
    listen(&BuildController::onSCArmyRecruit);
    listen(&BuildController::onSCArmyPromote);
    listen(&BuildController::onSCArmyPromotePanel);
    listen(&BuildController::onSCArmyDismissal);
    listen(&BuildController::onSCWoundList);
    listen(&BuildController::onSCScienceInfo);
    listen(&BuildController::onSCResearchScience);
    listen(&BuildController::onSCScienceTime);
    listen(&BuildController::onSCCityWallInfo);
    listen(&BuildController::onSCProduceAddInfo);
    listen(&BuildController::onSCOneKeyAdd);
    listen(&BuildController::onSCAppointInfo);
    listen(&BuildController::onSCAppointHero);
    listen(&BuildController::onSCAttrChange);
}

// Marks the upgrade hints as out of date without working them out here, so several changes in a
// row cost little.
void BuildController::onResourceChange() { getModel().setBuildAllowLevupDirty(); }

void BuildController::onBagUpdate(const BagUpdate& update) {
    // One item from BUILD_LEVUP_ITEM_DIC among the changes is enough; updates with none of them
    // leave the upgrade hints alone.
    const bool isForUpgrades = std::ranges::any_of(update.updateList, [](const auto& entry) {
        return std::ranges::count(BuildDefine::BUILD_LEVUP_ITEM_DIC, entry.second.tid);
    });
    if (isForUpgrades) getModel().setBuildAllowLevupDirty();
}

void BuildController::onMainCityLevel() { getModel().checkBuildCanUnlock(); }

// Does nothing while the king's building is not in the model. That is why onSCBuildData calls it
// again after parsing: the body may have been announced before the building was known.
void BuildController::onKingCityBody() {
    if (CityBuildBaseVo* home = getModel().getBuildVoByBuildType(BUILD_TYPE::King))
        home->setSpecialBuildEffId(kingData().kingCityBodyTid);
}

void BuildController::onRecruitData() {
    if (const CityBuildBaseVo* recruit = getModel().getBuildVoByBuildType(BUILD_TYPE::Recruit)) recruit->refreshView();
}

// Taps

void BuildController::playTapSound(const CityBuildBaseVo& record) const {
    // A collectable building plays its res_get sound, any other its res_click sound. Locked
    // buildings and those in their free time stay silent unless there is something to collect;
    // empty plots and types without a row are silent in every case.
    const BuildingTypeRow* row = record.getTypeConfigData();
    if (!row || record.getBuildType() == BUILD_TYPE::Empty) return;
    if (record.getCanGet())
        Game->Audio.play(row->res_get);
    else if (!record.isLocked() && !record.getIsFreeTimeNow())
        Game->Audio.play(row->res_click);
}

// The first state that holds decides, in the order free finish, collecting, asking for help,
// helping all. Anything else counts as a tap on the building itself. The sound is played here, so
// the calls below go to tapBuilding and not to clickOneBuild, which would play it twice.
bool BuildController::clickOneBuildHeadIcon(CityBuildBaseVo& record) {
    playTapSound(record);
    if (record.getIsFreeTimeNow()) {
        reqFreeSpeedup(record.getLandId());
    } else if (record.getCanGet()) {
        // The welfare house is kept out of this path because tapBuilding does not collect from it;
        // its icon opens the guild precious screen instead.
        if (!record.isWelfareHouseBuildType()) return tapBuilding(record);
        ctrl<GuildPreciousController>().openFromCity();
    } else if (record.getCanAskHelp()) {
        ctrl<GuildController>().reqAskHelp(record.getCurAskHelpType(), record.getLandId());
        // Cleared right after the request, without waiting for an answer.
        record.resetAskHelpFlag();
    } else if (record.getCanHelpAll()) {
        ctrl<GuildController>().reqHelpAll();
    } else {
        return tapBuilding(record);
    }
    return true;
}

bool BuildController::clickOneBuild(CityBuildBaseVo& record) {
    playTapSound(record);
    return tapBuilding(record);
}

// Returns true only when it has sent a request to finish for free or to collect; opening a screen,
// unlocking and moving give false. The order of the checks matters: moving comes before everything
// that would act on the tapped building, and the dock and recruit cases come before the general
// collecting.
bool BuildController::tapBuilding(CityBuildBaseVo& record) {
    constexpr int UNLOCK_SOUND = 2214, DOCK_IS_EMPTY = 70071;
    if (Game->Settings.BuildSetting) ctrl<GMController>().openFigureEditor(record.getLandId());
    if (const CityBuildBaseVo* moving = getModel().getMoveBuildVoOpt()) {
        // An unsuitable target leaves the move going, so the player can tap another one.
        if (!record.getLandCanMoveTo()) return false;
        // The request has to be built before the move ends, since `moving` comes from the model's
        // move state, which endMoveBuildOpt resets.
        reqBuildOperation(*moving, BUILD_OPERATION::Move, record.getLandId());
        endMoveBuildOpt();
        return false;
    }
    // Taps are ignored while the upgrade screen is open.
    if (Game->UI.getOpenUI<BuildLevUpView>()) return false;
    if (record.isDockBuildType()) {
        // The dock never gets as far as reqBuildGet: its award is shown in a screen of its own,
        // and an empty dock only gives a text.
        if (record.getCanGet())
            ctrl<TipsController>().showDockGetAwardView(record.getBuildAttrValue(BUILD_DOCK_AWARD_TID),
                                                        record.getBuildAttrValue(BUILD_DOCK_AWARD_NUM));
        else
            showText(DOCK_IS_EMPTY);
        return false;
    }
    if (record.isLocked()) {
        // Only the sound depends on getCanUnlockFlag. The request goes out either way, and the
        // answer's result tells whether it worked.
        if (record.getCanUnlockFlag()) Game->Audio.play(UNLOCK_SOUND);
        reqBuildOperation(record, BUILD_OPERATION::Unlock);
        return false;
    }
    if (record.getIsFreeTimeNow()) {
        reqFreeSpeedup(record.getLandId());
        return true;
    }
    // Has to stand before the next check, which would otherwise send a collecting request for the
    // recruit building.
    if (record.getCanGet() && record.isRecruitBuildType()) {
        ctrl<RecruitController>().openFreeDraw();
        return false;
    }
    // A welfare house with something to collect falls through to its menu.
    if (record.getCanGet() && !record.isWelfareHouseBuildType()) {
        reqBuildGet(record.getLandId());
        return true;
    }
    if (record.getBuildHasMenue())
        Game->UI.openUI<MainCityUIView>(nullptr, ref(record));
    else
        buildClickWithNoMenue(record);
    return false;
}

// Only these four types react; a building of another type without a menu ignores the tap.
void BuildController::buildClickWithNoMenue(CityBuildBaseVo& record) {
    switch (record.getBuildType()) {
        case BUILD_TYPE::Empty:
            return openCreateView(record, 0, true);
        case BUILD_TYPE::Trader:
            return ctrl<ShopController>().openShopMerchantView();
        case BUILD_TYPE::Rank:
            return ctrl<RankController>().openKingRankView();
        case BUILD_TYPE::NobleShop:
            return ctrl<VipController>().openVipShopView();
    }
}

// Screens

void BuildController::openDetailView(CityBuildBaseVo& record, bool jumpBack) {
    openOver<BuildDetailView>(jumpBack, ref(record));
}

void BuildController::openLevupView(CityBuildBaseVo* record, bool jumpBack) {
    // Null is allowed, so the result of a lookup can be passed straight in, as
    // openLevupViewNextFrame does.
    if (!record) return;
    if (record->isMaxLev()) return showText(Texts::HIGHEST_LEVEL);
    openOver<BuildLevUpView>(jumpBack, ref(*record));
}

void BuildController::openLevupViewNextFrame(int landId) {
    // Keeps the land's number and not the record, and looks it up when the timer fires; a building
    // that has gone by then gives null and no screen opens.
    _nextLevupView.after(0, [this, landId] { openLevupView(getModel().getBuildVo(landId)); });
}

void BuildController::openCreateView(CityBuildBaseVo& plot, int type, bool jumpBack) {
    openOver<BuildCreateView>(jumpBack, ref(plot), type);
}

void BuildController::openSpeedupView(CityBuildBaseVo* record, int kind) {
    constexpr int NO_SPEEDUP_ITEM = 4274;
    // With no time left there is nothing to shorten, so the screen stays closed without a message.
    if (!record || record->getRemainderTime() == 0) return;
    // Asked before opening, so the player gets a text in place of a screen with no items to use.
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
    // Land 0 stands for no move: startMoveBuildOpt(12) records land 12 and opens the move screen,
    // startMoveBuildOpt(0) resets the model and closes it. The model is set first, so the screen
    // finds the new state when it opens.
    getModel().setMoveBuildOpt(landId);
    if (landId > 0)
        Game->UI.openUI<BuildMoveView>();
    else
        Game->UI.closeUI<BuildMoveView>();
}

void BuildController::endMoveBuildOpt() { startMoveBuildOpt(0); }

// Requests

void BuildController::reqBuildOperation(const CityBuildBaseVo& record, int operation, int targetLandId) {
    // The king's home asks SURE_TO_FACE_MORE only when it is upgraded from exactly level 8: from 7
    // or from 9 the request is sent without a question.
    constexpr int SURE_TO_REMOVE = 4348, SURE_TO_FACE_MORE = 4533, LAST_QUIET_LEVEL = 8;
    constexpr int STOP_TRAINING = 4503, STOP_REMOVING = 4502, STOP_UPGRADE = 4261, STOP_CURE = 4349, STOP_STUDY = 4504;
    // The values are copied now, so what the player confirms is what was asked about, even if the
    // record changes while the question is open.
    const CS_BUILD_OPERATION request{record.getLandId(), operation, record.getBuildType(), targetLandId};
    int question = 0;
    // The first state that holds picks the question: a building in training asks STOP_TRAINING,
    // and one in none of these states falls back to STOP_UPGRADE.
    if (operation == BUILD_OPERATION::Cancel)
        question = record.isTraining()   ? STOP_TRAINING
                   : record.isRemoving() ? STOP_REMOVING
                   : record.isLevup()    ? STOP_UPGRADE
                   : record.isCuring()   ? STOP_CURE
                   : record.isStudying() ? STOP_STUDY
                                         : STOP_UPGRADE;
    else if (operation == BUILD_OPERATION::Remove)
        question = SURE_TO_REMOVE;
    else if (operation == BUILD_OPERATION::LevelUp && record.isKingHome() && record.getBuildLev() == LAST_QUIET_LEVEL)
        question = SURE_TO_FACE_MORE;
    // Zero means that no question applies, as with Move and Unlock, and the request goes out at
    // once.
    if (question)
        confirm(lang(question), [request] { sendMsg(request); });
    else
        sendMsg(request);
}

void BuildController::reqBuildGet(int landId) { sendMsg(CS_GET_BUILD_AWARD{landId}); }
void BuildController::reqFreeSpeedup(int landId) { sendMsg(CS_QUEUE_SPEED_FREE{landId}); }
void BuildController::reqItemSpeedup(int landId, int item, int count) {
    sendMsg(CS_QUEUE_SPEED_ITEM{landId, item, count});
}

void BuildController::reqCoinSpeedup(const CityBuildBaseVo& record) {
    // Price and request are taken from the record before any question, so the callbacks do not
    // need the record to live on.
    const std::int64_t price = record.getBuildCurCoinCostByState();
    const CS_QUEUE_SPEED_COIN request{record.getLandId(), record.getBuildType()};
    confirmPrice(price, [this, price, request] {
        // Runs after confirmPrice has let it through, also for a price of 0. The screen closes and
        // the message leaves only from the payment's callback.
        payCoins("coinSpeedup", price, [this, request] {
            closeSpeedupView();
            sendMsg(request);
        });
    });
}

// True means that the player owns a queue item and has been asked about it, not that the player
// agreed. Callers stop on true, so that no second offer appears on top.
bool BuildController::offerQueueItem(int question) const {
    const ItemRef item = model<BagModel>().getBagItemNumByTID(BuildDefine::QUEUE_ITEM).item;
    // The callback keeps the item's id, not the item, and uses up one of them.
    if (item) confirm(lang(question), [id = item->id] { ctrl<BagController>().reqUscByID(id, 1); });
    return item != nullptr;
}

void BuildController::reqUnlockQuene() const {
    constexpr int USE_ITEM = 4344, RENT = 4339, OK_LABEL = 4341;
    // An owned item is offered before the rent for coins, which is shown only when there is no
    // such item.
    if (offerQueueItem(USE_ITEM)) return;
    openTipsMessage({.msg = lang(RENT),
                     .okCallBack = rentBuilder,
                     .okLabel = lang(OK_LABEL),
                     .okCustomParam = priceText(MoneyType::Coin, rentPrice())});
}

void BuildController::reqMoreBuildQueueTime(const std::string& buildingName, std::int64_t levelUpSeconds) const {
    constexpr int USE_ITEM = 4526;
    const BuilderVo* second = getModel().getBuilderQueueVo(BuildDefine::SECOND_QUEUE);
    // The item is offered even when the second queue is unknown, since offerQueueItem runs first.
    // Without an item and without that queue nothing opens.
    if (offerQueueItem(USE_ITEM) || !second) return;
    ctrl<TipsController>().openTipsBuildQueueView({.freeAt = second->getEndTime(),
                                                   .buildName = buildingName,
                                                   .buildNeedTime = TimeUtil::getBuildRemainTime(levelUpSeconds),
                                                   .okCallBack = rentBuilder,
                                                   .okCustomParam = priceText(MoneyType::Coin, rentPrice())});
}

std::string BuildController::boostQuestion(const CityBuildBaseVo& record) const {
    constexpr int BOOST = 50102, BOOST_LONGER = 50101;
    if (!record.isAddRes()) return lang(BOOST, record.getBuildName());
    // Never below zero: a boost that ends at 1000 with the server at 1060 gives -60, which becomes
    // 0.
    const auto left =
        std::max<std::int64_t>(record.getBuildAttrValue(BUILD_ADD_RES_TIME) - gameData().getServerTime(), 0);
    return lang(BOOST_LONGER, record.getBuildName(), TimeUtil::getRemainTime2(left));
}

void BuildController::reqProduceIncrease(const CityBuildBaseVo& record) {
    const auto* kind = BuildDefine::findResBuild(record.getBuildType());
    // Only types listed as resource buildings have a boost item; for others the call does nothing.
    if (!kind) return;
    // The request is built here and stored in the lambda, so `send` does not refer to the record
    // or to `kind` when it runs later.
    const auto send = [request = CS_PRODUCE_INCREASE_ITEM{record.getLandId(), kind->increaseItem}] {
        sendMsg(request);
    };
    // A running boost is extended through the plain question, and a new one goes through the
    // reminder view under its own key; both show the text from boostQuestion.
    if (record.isAddRes())
        confirm(boostQuestion(record), send);
    else
        ctrl<TipsController>().openTipsRemindMessageView("reqProduceIncrease", boostQuestion(record), send);
}

void BuildController::reqProduceIncreaseByCoin(const CityBuildBaseVo& record) {
    const auto* kind = BuildDefine::findResBuild(record.getBuildType());
    // Null both for a building that makes no resource and for a boost item the shop does not sell
    // for coins; the two cases share one message.
    const SellGoodsVo* goods = kind ? model<ShopModel>().getCoinGoods(kind->increaseItem) : nullptr;
    if (!goods) return showTips(lang(Texts::NOT_OPEN));
    const std::int64_t price = model<ShopModel>().getCoinPrice(kind->increaseItem);
    // The price shown on the button is the one captured for the payment, so the two cannot differ.
    // The message follows from the payment's callback.
    const auto buy = [price, request = CS_PRODUCE_INCREASE_COIN{record.getLandId(), goods->id}] {
        payCoins("reqProduceIncrease", price, [request] { sendMsg(request); });
    };
    openTipsMessage(
        {.msg = boostQuestion(record), .okCallBack = buy, .okCustomParam = priceText(MoneyType::Coin, price)});
}

void BuildController::reqUseIncreaseInBag(int item) {
    constexpr int NO_SUCH_BUILDING = 20223;
    // Searches by the item that boosts a building, the reverse of findResBuild, which goes by the
    // building's type.
    const auto kind = std::ranges::find(BuildDefine::RES_BUILDTYPE, item, &BuildDefine::ResBuildInfo::increaseItem);
    if (kind == BuildDefine::RES_BUILDTYPE.end()) return;
    const auto records = getModel().getBuildVosByBuildType(kind->type);
    // The highest that is not boosted yet, or the highest of all.
    const auto best = std::ranges::max_element(records, {}, [](const CityBuildBaseVo* record) {
        // Pairs compare the first value first, and true is above false: an unboosted level 5 gives
        // (true, 5) and beats a boosted level 12 with (false, 12). When all are boosted the level
        // alone decides.
        return std::pair(!record->isAddRes(), record->getBuildLev());
    });
    // For an empty list max_element returns the end, which must not be dereferenced below.
    if (best == records.end()) return showText(NO_SUCH_BUILDING);
    reqProduceIncrease(**best);
}

void BuildController::reqProductionInfo(int type) { sendMsg(CS_PRODUCE_ADD_INFO{type}); }
void BuildController::reqOneKeyProduceIncrease(int type, int item) { sendMsg(CS_ONE_KEY_ADD{type, item}); }

void BuildController::reqArmyRecruit(int soldier, int count) { sendMsg(CS_ARMY_RECRUIT{soldier, count}); }
void BuildController::reqArmyCoinRecruit(int soldier, int count) { sendMsg(CS_COIN_RECRUIT{soldier, count}); }
void BuildController::reqArmyPromote(int soldier, int count) { sendMsg(CS_ARMY_PROMOTE{soldier, count}); }
void BuildController::reqArmyCoinPromote(int soldier, int count) { sendMsg(CS_COIN_PROMOTE{soldier, count}); }
void BuildController::reqArmyPromotePanel(int soldier) { sendMsg(CS_ARMY_PROMOTE_PANEL{soldier}); }
void BuildController::reqArmyDismissal(int soldier, int count, int kind) {
    sendMsg(CS_ARMY_DISMISSAL{soldier, count, kind});
}

void BuildController::reqCureWound(int kind) {
    constexpr int NO_RESOURCES = 4284;
    CS_CURE_WOUND request{kind, {}};
    // Only soldiers with a chosen number above 0 are sent. If none are chosen, the method stops
    // and the treatment screen stays open.
    for (const HurtArmyVo& wounded : getModel().getHurtList())
        if (wounded.getChooseNum() > 0) request.army_list.push_back({wounded.getArmyId(), wounded.getChooseNum(), 0});
    if (request.army_list.empty()) return;
    // Shared by both ways of paying, so the screen closes only when the request is really sent.
    const auto send = [this, request] {
        closeTreatView();
        sendMsg(request);
    };
    const BuildModel::Treatment treatment = getModel().getHospitalNeedRes();
    // Paying with coins skips the check for resources. Any other kind needs the whole cost in
    // stock: a single lacking resource shows the text and leaves the screen open for another
    // choice.
    if (kind == CURE_TYPE::Coins)
        confirmPrice(treatment.coins, [price = treatment.coins, send] { payCoins("curewound", price, send); });
    else if (findLacking(treatment.cost))
        showTips(lang(NO_RESOURCES));
    else
        send();
}

void BuildController::reqResearchScience(int science) { sendMsg(CS_RESEARCH_SCIENCE{science}); }
void BuildController::reqCoinScience(int science) { sendMsg(CS_COIN_SCIENCE{science}); }
void BuildController::reqScienceTime(int science) { sendMsg(CS_SCIENCE_TIME{science}); }
void BuildController::reqWallDefense(int post, int hero) { sendMsg(CS_WALL_DEFENSE{post, hero}); }
void BuildController::reqWallInfo() { sendMsg(CS_CITY_WALL_INFO{}); }
void BuildController::reqRecoverWall() { sendMsg(CS_RECOVER_CITY_DEFENCE{}); }
void BuildController::reqFireOut() { sendMsg(CS_STOP_BY_COIN{}); }
void BuildController::reqArmySquareAward() { sendMsg(CS_CLICK_DRILL_GROUND{}); }
void BuildController::onSCAppointInfo(const SC_APPOINT_INFO& msg) { getModel().parseAppointData(msg.appoint_list); }

void BuildController::onSCAppointHero(const SC_APPOINT_HERO& msg) {
    // A refusal leaves the model untouched. On success the changed appointments go through the
    // same parser as the full list from onSCAppointInfo.
    if (msg.res == 1) getModel().parseAppointData(msg.update_appoint_list);
}

void BuildController::onSCAttrChange(const SC_ATTR_CHANGE& msg) {
    // The result screen is opened by this message and not by the answer to the appointment, so it
    // depends on the server sending a list of changes.
    Game->UI.openUI<AppointedHeroResultView>(nullptr, msg.change_list);
}

void BuildController::reqAppointInfo() { sendMsg(CS_APPOINT_INFO{}); }
void BuildController::reqAppointHero(int type, int post, int hero) { sendMsg(CS_APPOINT_HERO{type, post, hero}); }
void BuildController::reqCancelAppointHero(int type, int post) { sendMsg(CS_CANCEL_APPOINT_HERO{type, post}); }
void BuildController::reqOneKeyAppoint(int type) { sendMsg(CS_ONE_KEY_APPOINT{type}); }

// Answers

void BuildController::onSCBuildData(const SC_BUILD_DATA& msg) {
    getModel().parseCityBuildData(msg.type, msg.build_list);
    // Needed after the parsing, since the king's building may only now be in the model.
    onKingCityBody();
}

void BuildController::onSCBuildOperation(const SC_BUILD_OPERATION& msg) {
    // On failure the upgrade screen stays open, so the player can try again or close it.
    if (msg.res != SUCCESS) return;
    closeLevupView();
    const CityBuildBaseVo* record = getModel().getBuildVo(msg.operation_id);
    // Of the successful operations, only unlocking a block of lands changes the model here, and
    // operation_id serves as the land's number.
    if (msg.operation_type == BUILD_OPERATION::Unlock && record && record->getIsLockLandsBlock())
        getModel().parseRemoveLand(msg.operation_id);
}

void BuildController::onSCGetBuildAward(const SC_GET_BUILD_AWARD& msg) {
    constexpr int JOINED_THE_ARMY = 4285;
    const CityBuildBaseVo* record = getModel().getBuildVo(msg.build_id);
    if (msg.res != SUCCESS || !record) return;
    // Resource buildings are dealt with first and return; of the rest, only army buildings
    // announce anything.
    if (const auto* kind = BuildDefine::findResBuild(record->getBuildType())) return showHarvest(*kind);
    if (!record->isArmyBuildType()) return;
    // The soldier's id is read from the record, not from the message, so the attribute has to be
    // still there when this answer arrives. An id without a row in the config shows no text.
    const auto id = static_cast<int>(record->getBuildAttrValue(BUILD_TRAIN_ARMYID));
    if (const SoldierRow* soldier = Game->Config.getConfig<SoldierRow>().find(id))
        showTips(lang(JOINED_THE_ARMY, soldier->lv, lang(soldier->name)));
}

// All buildings of the kind are harvested together.
void BuildController::showHarvest(const BuildDefine::ResBuildInfo& kind) const {
    for (const CityBuildBaseVo* building : getModel().getBuildVosByBuildType(kind.type))
        if (const auto at = ctrl<SceneController>().getBuildPositionInStage(building->getLandId()))
            ctrl<TipsController>().openGetResItemFlyMoneyBar(kind.money, *at);
}

void BuildController::onSCBuildQueue(const SC_BUILD_QUEUE& msg) { getModel().parseBuilderQueue(msg.queue_list); }
void BuildController::onSCBuildRemove(const SC_BUILD_REMOVE& msg) { getModel().parseRemoveLand(msg.landId); }
void BuildController::onSCDeleteBuildKey(const SC_DELETE_BUILD_KEY& msg) {
    getModel().parseDelBuildKey(msg.landId, msg.key);
}

void BuildController::onSCArmyPanel(const SC_ARMY_PANEL& msg) {
    nx::logEvent(nx::LogLevel::LL_INFO,
                 "-------  onSCArmyPanel " + std::to_string(msg.type) + "|" + std::to_string(msg.army_list.size()));
    // The army messages are registered here with the rest of the city's, but their effect lies in
    // ArmyController.
    ctrl<ArmyController>().parseSCArmyPanel(msg);
}
void BuildController::onSCArmyRecruit(const SC_ARMY_RECRUIT& msg) {
    ctrl<ArmyController>().parseSCArmyRecruit(msg.res);
}
void BuildController::onSCArmyPromote(const SC_ARMY_PROMOTE& msg) {
    ctrl<ArmyController>().parseSCArmyPromote(msg.res);
}
void BuildController::onSCArmyPromotePanel(const SC_ARMY_PROMOTE_PANEL& msg) {
    ctrl<ArmyController>().parseSCArmyPromotePanel(msg);
}
void BuildController::onSCArmyDismissal(const SC_ARMY_DISMISSAL& msg) {
    ctrl<ArmyController>().parseSCArmyDismissal(msg.res);
}
void BuildController::onSCWoundList(const SC_WOUND_LIST& msg) { getModel().parseHospitalHurtList(msg.army_list); }

void BuildController::onSCScienceInfo(const SC_SCIENCE_INFO& msg) {
    ctrl<ScienceController>().onSCScienceData(msg.science_list);
}
// The message's content is not used: its arrival alone sets off the science controller's reaction.
void BuildController::onSCResearchScience(const SC_RESEARCH_SCIENCE&) {
    ctrl<ScienceController>().onSCResearchScience();
}
void BuildController::onSCScienceTime(const SC_SCIENCE_TIME& msg) {
    // Nothing is stored from this answer, so a screen that is not listening when it arrives has to
    // ask again.
    fireGlobalEvent(Event::Science_Need_Time, {msg.id, msg.need_time, msg.source_reduce});
}
void BuildController::onSCCityWallInfo(const SC_CITY_WALL_INFO& msg) {
    fireGlobalEvent(Event::Update_Wall_Info, {msg.recover_time, msg.consume_coin});
}
void BuildController::onSCProduceAddInfo(const SC_PRODUCE_ADD_INFO& msg) {
    // The values are placed by position, so the order here must match what the event's listeners
    // expect: VIP, science, hero, platform, item, guild manor, other.
    fireGlobalEvent(Event::Update_Production, {{msg.vip_add, msg.science_add, msg.hero_add, msg.platform_add,
                                                msg.item_add, msg.guild_manor_add, msg.other_add}});
}
void BuildController::onSCOneKeyAdd(const SC_ONE_KEY_ADD& msg) {
    // The result is passed on without a check, so telling success from failure is left to the
    // listeners.
    fireGlobalEvent(Event::Update_OneKey_Production, {msg.res, msg.type});
}

}  // namespace corvanth
