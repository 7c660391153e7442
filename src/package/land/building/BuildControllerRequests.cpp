// The part of BuildController that asks the server, and the player first where something is lost or paid.
#include <algorithm>
#include <optional>
#include <tuple>

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"
#include "config/Texts.h"
#include "config/defines/ArmyDefine.h"
#include "config/defines/AttributeDefine.h"
#include "config/rules/WorkEnd.h"
#include "core/GameMode.h"
#include "core/mvc/TipsMessage.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/model/GameData.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/BagController.h"
#include "package/goods/shop/model/ShopModel.h"
#include "package/land/building/BuildController.h"
#include "package/land/building/model/WorkPrice.h"
#include "protocol/MainCityProtocol.h"

namespace corvanth {
namespace {

// There is no callback for a refusal: if the player declines, `work` is simply not run.
void confirm(std::string text, std::function<void()> work) {
    openTipsMessage({.msg = std::move(text), .okCallBack = std::move(work)});
}

// Read from the configuration at each call. The price on the button and the one given to payCoins
// come from this one place, so they cannot name different parameters.
int rentPrice() { return Game->Config.getSystemParam(Params::SECOND_BUILDER_PRICE); }

// The request carries no price, and it sits in the callback of payCoins, so it goes out only when
// payCoins runs that callback.
void rentBuilder() {
    payCoins("reqUnlockQuene", rentPrice(), [] { sendMsg(CS_UNLOCK_QUEUE_COIN{}); });
}

// The first state that fits decides. The upgrade question is the fallback and also covers a record
// in none of these states.
int cancelQuestion(const CityBuildBaseVo& record) {
    constexpr int STOP_TRAINING = 4503, STOP_REMOVING = 4502, STOP_UPGRADE = 4261, STOP_CURE = 4349, STOP_STUDY = 4504;
    if (record.isTraining()) return STOP_TRAINING;
    if (record.isRemoving()) return STOP_REMOVING;
    if (record.isCuring()) return STOP_CURE;
    return record.isStudying() ? STOP_STUDY : STOP_UPGRADE;
}

// Cancel and Remove ask for every building. LevelUp asks only for the king's home at level 8, on
// its way to 9; at level 7 or 9 the result is 0 and the request goes out at once.
int questionBefore(const CityBuildBaseVo& record, int operation) {  // text; 0 for none
    constexpr int SURE_TO_REMOVE = 4348, SURE_TO_FACE_MORE = 4533, LAST_QUIET_LEVEL = 8;
    if (operation == BUILD_OPERATION::Cancel) return cancelQuestion(record);
    if (operation == BUILD_OPERATION::Remove) return SURE_TO_REMOVE;
    const bool endsTheQuiet = record.isKingHome() && record.getBuildLev() == LAST_QUIET_LEVEL;
    return operation == BUILD_OPERATION::LevelUp && endsTheQuiet ? SURE_TO_FACE_MORE : 0;
}

// What a plot's price in coins is for; nothing for work that ends before a request arrives.
std::optional<std::tuple<int, int, bool>> stageOf(int landId) {
    const CityBuildBaseVo* plot = model<BuildModel>().getBuildVo(landId);
    // Only a plot with work can fail the test of time; an idle one has a stage as long as it
    // exists.
    if (!plot || (plot->hasWork() && plot->getRemainderTime() <= TRAVEL_SECONDS)) return {};
    // The flag for work is part of the stage, so finished work no longer matches: a building of
    // level 5 being upgraded gives (type, 5, true), and that cannot equal the stage of an idle
    // one.
    return std::tuple(plot->getBuildType(), plot->getBuildLev(), plot->hasWork());
}

}  // namespace

void BuildController::reqBuildOperation(const CityBuildBaseVo& record, int operation, int targetLandId) {
    // Everything needed is copied out of the record now, so the callback does not refer to it
    // while the question is open.
    const CS_BUILD_OPERATION request{record.getLandId(), operation, record.getBuildType(), targetLandId};
    if (const int question = questionBefore(record, operation))
        confirm(lang(question), [request] { sendMsg(request); });
    else
        sendMsg(request);
}

void BuildController::reqBuildGet(int landId) { sendMsg(CS_GET_BUILD_AWARD{landId}); }
void BuildController::reqFreeSpeedup(int landId) { sendMsg(CS_QUEUE_SPEED_FREE{landId}); }
void BuildController::reqItemSpeedup(int landId, int item, int count) {
    sendMsg(CS_QUEUE_SPEED_ITEM{landId, item, count});
}

// Hands finishNow a way to get the price and a way to send. Both check the stage again when they
// run, because the work goes on while the player decides. The record must be owned by a
// shared_ptr, or shared_from_this throws.
void BuildController::reqCoinSpeedup(const CityBuildBaseVo& record) {
    const CS_QUEUE_SPEED_COIN request{record.getLandId(), record.getBuildType()};
    // Work that ends while the player is being asked must not be paid for: the same request would buy the next level.
    const auto isStillDue = [land = record.getLandId(), asked = stageOf(record.getLandId())] {
        // Two empty optionals are equal, so without `asked` a plot that had no stage at the start
        // would pass as still due.
        return asked && stageOf(land) == asked;
    };
    // The screen closes in both cases, also when the work has ended and nothing is sent.
    const auto send = [this, request, isStillDue] {
        if (isStillDue()) sendMsg(request);
        closeSpeedupView();
    };
    // Holding the shared pointer keeps the record alive for as long as the price may be asked for.
    // Once the work is no longer due the price is 0.
    const auto price = [isStillDue, record = record.shared_from_this()] {
        return isStillDue() ? record->getBuildCurCoinCostByState() : 0;
    };
    confirmCoins(finishNow("coinSpeedup", price, send));
}

// True means that the question was put, not that the player agreed. The callback keeps just the
// item's id and uses one piece.
bool BuildController::offerQueueItem(const std::string& question) const {
    const ItemRef item = model<BagModel>().getBagItemNumByTID(BuildDefine::QUEUE_ITEM).item;
    if (item) confirm(question, [id = item->id] { ctrl<BagController>().reqUscByID(id, 1); });
    return item != nullptr;
}

// An item in the bag goes first: renting for coins is offered only to a player without one.
void BuildController::reqUnlockQuene() const {
    constexpr int USE_ITEM = 4344, RENT = 4339, OK_LABEL = 4341;
    if (offerQueueItem(lang(USE_ITEM))) return;
    openTipsMessage({.msg = lang(RENT),
                     .okCallBack = rentBuilder,
                     .okLabel = lang(OK_LABEL),
                     .okCustomParam = priceText(MoneyType::Coin, rentPrice())});
}

// Offers to free a builder for an upgrade that needs `levelUpSeconds`. A missing second queue
// counts as 0 seconds left, and so does one whose time is already negative.
void BuildController::reqMoreBuildQueueTime(const std::string& buildingName, std::int64_t levelUpSeconds) const {
    constexpr int USE_ITEM = 4526;
    const BuilderVo* second = getModel().getBuilderQueueVo(BuildDefine::SECOND_QUEUE);
    const std::int64_t left = second ? std::max<std::int64_t>(second->getRemainTime(), 0) : 0;
    const std::string needed = TimeUtil::getBuildRemainTime(levelUpSeconds);
    // The order matters: the item is offered even when there is no second queue. Only the rental
    // view needs that queue, for its end time, so without both item and queue nothing is shown.
    if (offerQueueItem(lang(USE_ITEM, TimeUtil::getBuildRemainTime(left), buildingName, needed)) || !second) return;
    ctrl<TipsController>().openTipsBuildQueueView({.freeAt = second->getEndTime(),
                                                   .buildName = buildingName,
                                                   .buildNeedTime = needed,
                                                   .okCallBack = rentBuilder,
                                                   .okCustomParam = priceText(MoneyType::Coin, rentPrice())});
}

std::string BuildController::boostQuestion(const CityBuildBaseVo& record) const {
    constexpr int BOOST = 50102, BOOST_LONGER = 50101;
    if (!record.isAddRes()) return lang(BOOST, record.getBuildName());
    // The attribute holds the moment at which the boost ends, in server time: an end of 1600 at
    // 1000 leaves 600 seconds. An end already past is shown as 0 rather than as a negative time.
    const auto left =
        std::max<std::int64_t>(record.getBuildAttrValue(BUILD_ADD_RES_TIME) - gameData().getServerTime(), 0);
    return lang(BOOST_LONGER, record.getBuildName(), TimeUtil::getRemainTime2(left));
}

// Buildings that are not in the table of resource buildings are ignored without a message. A boost
// that is still running is confirmed through the plain question; a first boost goes through the
// reminder view under its own key.
void BuildController::reqProduceIncrease(const CityBuildBaseVo& record) {
    const auto* kind = BuildDefine::findResBuild(record.getBuildType());
    if (!kind) return;
    const auto send = [request = CS_PRODUCE_INCREASE_ITEM{record.getLandId(), kind->increaseItem}] {
        sendMsg(request);
    };
    if (record.isAddRes())
        confirm(boostQuestion(record), send);
    else
        ctrl<TipsController>().openTipsRemindMessageView("reqProduceIncrease", boostQuestion(record), send);
}

// Both a building of another kind and a boost that the shop does not sell for coins end in the
// same message.
void BuildController::reqProduceIncreaseByCoin(const CityBuildBaseVo& record) {
    const auto* kind = BuildDefine::findResBuild(record.getBuildType());
    const SellGoodsVo* goods = kind ? model<ShopModel>().getCoinGoods(kind->increaseItem) : nullptr;
    if (!goods) return showTips(lang(Texts::NOT_OPEN));
    // Read once and captured, so the price on the button is the one handed to payCoins, even if
    // the shop changes meanwhile.
    const std::int64_t price = model<ShopModel>().getCoinPrice(kind->increaseItem);
    const auto buy = [price, request = CS_PRODUCE_INCREASE_COIN{record.getLandId(), goods->id}] {
        payCoins("reqProduceIncreaseByCoin", price, [request] { sendMsg(request); });
    };
    openTipsMessage(
        {.msg = boostQuestion(record), .okCallBack = buy, .okCustomParam = priceText(MoneyType::Coin, price)});
}

// Works back from the item to the kind of building that it boosts. An item that boosts none ends
// here silently, while a known item without a suitable building gives a message.
void BuildController::reqUseIncreaseInBag(int item) {
    constexpr int NO_SUCH_BUILDING = 20223;
    const auto kind = std::ranges::find(BuildDefine::RES_BUILDTYPE, item, &BuildDefine::ResBuildInfo::increaseItem);
    if (kind == BuildDefine::RES_BUILDTYPE.end()) return;
    auto records = getModel().getBuildVosByBuildType(kind->type);
    std::erase_if(records, [](const CityBuildBaseVo* record) { return !record->canBoost(); });
    // The highest that is not boosted yet, or the highest of all.
    const auto best = std::ranges::max_element(records, {}, [](const CityBuildBaseVo* record) {
        // Pairs compare by their first part, and true is greater than false: an unboosted building
        // of level 3 beats a boosted one of level 9. The level decides only among equals.
        return std::pair(!record->isAddRes(), record->getBuildLev());
    });
    if (best == records.end()) return showTips(lang(NO_SUCH_BUILDING));
    // The usual question still follows, so the item is not spent yet.
    reqProduceIncrease(**best);
}

void BuildController::reqProductionInfo(int type) { sendMsg(CS_PRODUCE_ADD_INFO{type}); }
void BuildController::reqOneKeyProduceIncrease(int type, int item) { sendMsg(CS_ONE_KEY_ADD{type, item}); }

// The soldier requests go out as they are called, those for coins too; no question is asked and no
// count is checked here.
void BuildController::reqArmyRecruit(int soldier, int count) { sendMsg(CS_ARMY_RECRUIT{soldier, count}); }
void BuildController::reqArmyCoinRecruit(int soldier, int count) { sendMsg(CS_COIN_RECRUIT{soldier, count}); }
void BuildController::reqArmyPromote(int soldier, int count) { sendMsg(CS_ARMY_PROMOTE{soldier, count}); }
void BuildController::reqArmyCoinPromote(int soldier, int count) { sendMsg(CS_COIN_PROMOTE{soldier, count}); }
void BuildController::reqArmyPromotePanel(int soldier) { sendMsg(CS_ARMY_PROMOTE_PANEL{soldier}); }
void BuildController::reqArmyDismissal(int soldier, int count, int kind) {
    sendMsg(CS_ARMY_DISMISSAL{soldier, count, kind});
}

// Builds the request from the wounded that are chosen, then takes one of two ways: coins with a
// confirmation, or resources at once if they suffice.
void BuildController::reqCureWound(int kind) {
    constexpr int NO_RESOURCES = 4284;
    CS_CURE_WOUND request{kind, {}};
    // Kinds with nothing chosen are left out: choices of 0 and 12 give one entry, of 12.
    for (const HurtArmyVo& wounded : getModel().getHurtList())
        if (wounded.getChooseNum() > 0) request.army_list.push_back({wounded.getArmyId(), wounded.getChooseNum(), 0});
    // With nobody chosen there is no message, and the screen stays open.
    if (request.army_list.empty()) return;
    const auto send = [this, request] {
        sendMsg(request);
        closeTreatView();
    };
    // The coin price is worked out from a copy of the list made now, so it stays in step with the
    // request if the choice changes while the player is asked. The other way sends only when no
    // resource is lacking.
    if (kind == CURE_TYPE::Coins)
        confirmCoins(finishNow(
            "curewound", [chosen = getModel().getHurtList()] { return getCoinPrice(treatmentCost(chosen)); }, send));
    else if (findLacking(getModel().getHospitalNeedRes().cost))
        showTips(lang(NO_RESOURCES));
    else
        send();
}

// From here on nothing is changed locally. What the server alters comes back through the onSC
// handlers, the posts for example through onSCAppointInfo and onSCAppointHero.
void BuildController::reqResearchScience(int science) { sendMsg(CS_RESEARCH_SCIENCE{science}); }
void BuildController::reqCoinScience(int science) { sendMsg(CS_COIN_SCIENCE{science}); }
void BuildController::reqScienceTime(int science) { sendMsg(CS_SCIENCE_TIME{science}); }
void BuildController::reqWallDefense(int post, int hero) { sendMsg(CS_WALL_DEFENSE{post, hero}); }
void BuildController::reqWallInfo() { sendMsg(CS_CITY_WALL_INFO{}); }
void BuildController::reqRecoverWall() { sendMsg(CS_RECOVER_CITY_DEFENCE{}); }
void BuildController::reqFireOut() { sendMsg(CS_STOP_BY_COIN{}); }
void BuildController::reqArmySquareAward() { sendMsg(CS_CLICK_DRILL_GROUND{}); }
void BuildController::reqAppointInfo() { sendMsg(CS_APPOINT_INFO{}); }
void BuildController::reqAppointHero(int type, int post, int hero) { sendMsg(CS_APPOINT_HERO{type, post, hero}); }
void BuildController::reqCancelAppointHero(int type, int post) { sendMsg(CS_CANCEL_APPOINT_HERO{type, post}); }
void BuildController::reqOneKeyAppoint(int type) { sendMsg(CS_ONE_KEY_APPOINT{type}); }

}  // namespace corvanth
