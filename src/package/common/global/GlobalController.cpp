/*
 * Carries the player's data between the server and kingData. Requests send a message and change no
 * data here; the answers arrive in the onSC handlers, many of which pass them to kingData, and
 * that tells the screens by events. registerSocketHandler ties the handlers to their messages.
 * onSCKingEnddata marks the end of the first data: it reports to the SDK and then fires
 * GAME_START. Buying energy checks for room twice, before the view opens and before the player is
 * asked to pay.
 */
#include "package/common/global/GlobalController.h"

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/MainUIEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/events/SessionEvents.h"
#include "core/managers/UIManager.h"
#include "core/mvc/TipsMessage.h"
#include "core/sdk/Sdk.h"
#include "package/common/global/view/TipsGetPowrByCoinView.h"
#include "package/common/items/model/vo/ItemVo.h"
#include "package/common/tips/TipsController.h"
#include "protocol/KingProtocol.h"

namespace corvanth {
namespace {

// Used in both directions: reqBlackOpt sends it and onSCChangePlayerBlackList reads it back.
enum BlackListChange { ADD = 1, REMOVE = 2 };
constexpr int TEXT_ENERGY_BOUGHT = 12551;

}  // namespace

GameData& gameData() { return ctrl<GlobalController>().gameData; }
KingData& kingData() { return ctrl<GlobalController>().kingData; }

// The message type comes from the handler's parameter, so a new handler needs its line here to be
// called.
void GlobalController::registerSocketHandler() {
    listen(&GlobalController::onSCKingEnddata);
    listen(&GlobalController::onSCKingBasedata);
    listen(&GlobalController::onSCKingUpdateattrInt);
    listen(&GlobalController::onSCKingUpdateStringAttr);
    listen(&GlobalController::onSCKingUpdate64Attr);
    listen(&GlobalController::onSCBuyManualPanel);
    listen(&GlobalController::onSCBuyManual);
    listen(&GlobalController::onSCChangeName);
    listen(&GlobalController::onSCCheckName);
    listen(&GlobalController::onSCGetPlayerBlackList);
    listen(&GlobalController::onSCChangePlayerBlackList);
    listen(&GlobalController::onSCKingAddAttr);
    listen(&GlobalController::onSCGetAward);
    listen(&GlobalController::onSCGetCityDress);
    listen(&GlobalController::onSCSetCityDress);
}

// Also run by reconnect(). The answers replace the lists in kingData, so a repeated request leaves
// no doubles.
void GlobalController::gameStartCallback() {
    sendMsg(CS_GET_PLAYER_BLACK_LIST{});
    sendMsg(CS_GET_CITY_DRESS{});
}

void GlobalController::reqRequestKingAttr() const { sendMsg(CS_REQUEST_KING_ATTR{}); }
void GlobalController::reqEnergyBuyInfo() const { sendMsg(CS_BUY_MANUAL_PANEL{}); }

bool GlobalController::checkEnergyRoom() const {
    const int cap = Game->Config.getSystemParam(Params::ENERGY_CAP);
    // A purchase must fit whole: with a cap of 200, an energy of 150 passes and 151 does not.
    if (kingData.energy <= cap - ENERGY_BOUGHT) return true;
    openTipsMessage({.msg = lang(Texts::ENERGY_FULL)});
    return false;
}

void GlobalController::openBuyEnergyView() const {
    if (checkEnergyRoom()) Game->UI.openUI<TipsGetPowrByCoinView>();
}

void GlobalController::reqBuyEnergy() const {
    // The energy may have risen since the view was opened.
    if (!checkEnergyRoom()) return;
    // The price is the one last told by SC_BUY_MANUAL_PANEL, so reqEnergyBuyInfo has to be
    // answered before this.
    ctrl<TipsController>().openCoinExchangeGoldTips("coinBuyEnergy", kingData.buyEnergyPrice, [] {
        // The view closes without waiting for the answer. onSCBuyManual reports success later, and
        // the energy itself comes as an attribute.
        sendMsg(CS_BUY_MANUAL{});
        Game->UI.closeUI<TipsGetPowrByCoinView>();
    });
}

void GlobalController::useCityDressItem(const ItemVo& item, const std::function<void()>& goOn) const {
    // The item's first effect_param is the skin's id; at() throws if the list is empty. A skin
    // owned for a limited time does not stop the item.
    if (!kingData.ownsDressForGood(item.itemCfgData->effect_param.at(0))) return goOn();
    openTipsMessage({.msg = lang(Texts::DRESS_OWNED), .isShowCancel = false});
}

void GlobalController::kingRename(const std::string& name, bool changeFlag, int goods) const {
    sendMsg(CS_CHANGE_NAME{name, changeFlag ? 1 : 2, goods});
}
void GlobalController::reqCheckName(const std::string& name) const { sendMsg(CS_CHECK_NAME{name}); }
void GlobalController::reqOtherKingInfo(Id64 player) const { sendMsg(CS_GET_PLAYER_KING_INFO{player}); }
void GlobalController::reqBlackOpt(bool add, Id64 player) const {
    sendMsg(CS_CHANGE_PLAYER_BLACK_LIST{add ? ADD : REMOVE, player});
}
void GlobalController::reqModifySign(const std::string& text) const { sendMsg(CS_UPDATE_CITY_SIGN{text}); }
void GlobalController::reqSetCityDress(int dress) const { sendMsg(CS_SET_CITY_DRESS{dress}); }

void GlobalController::onSCKingEnddata(const SC_KING_ENDDATA&) {
    // The creation is reported before the entry, and the flag is then cleared so that a later
    // SC_KING_ENDDATA does not report it again.
    if (gameData.getIsCreatePlayer()) Game->Sdk.User.notifyCreateRole();
    gameData.setIsCreatePlayer(false);
    Game->Sdk.User.notifyEnterGame();
    fireGlobalEvent(Event::GAME_START, {});
}

void GlobalController::onSCKingBasedata(const SC_KING_BASEDATA& msg) {
    kingData.parseKingData(msg);
    ctrl<TipsController>().showWaiting(false);
}

void GlobalController::onSCKingUpdateattrInt(const SC_KING_UPDATEATTR_INT& msg) {
    kingData.updateDataByKey(msg.attr_list);
}
void GlobalController::onSCKingUpdateStringAttr(const SC_KING_UPDATE_STRING_ATTR& msg) {
    kingData.updateDataByKey(msg.attr_list);
}
void GlobalController::onSCKingUpdate64Attr(const SC_KING_UPDATE_64_ATTR& msg) {
    kingData.updateDataByKey(msg.attr_list);
}

void GlobalController::onSCBuyManualPanel(const SC_BUY_MANUAL_PANEL& msg) { kingData.setBuyEnergyPrice(msg.price); }

void GlobalController::onSCBuyManual(const SC_BUY_MANUAL& msg) {
    if (msg.res == SUCCESS) showTips(lang(TEXT_ENERGY_BOUGHT));
}

void GlobalController::onSCChangeName(const SC_CHANGE_NAME& msg) { kingData.changeKingName(msg.name, msg.res); }

void GlobalController::onSCCheckName(const SC_CHECK_NAME& msg) {
    fireGlobalEvent(Event::KING_CHECKNAME, {msg.name, msg.res});
}

void GlobalController::onSCGetPlayerBlackList(const SC_GET_PLAYER_BLACK_LIST& msg) {
    kingData.initBlackList(msg.player_list);
}

void GlobalController::onSCChangePlayerBlackList(const SC_CHANGE_PLAYER_BLACK_LIST& msg) {
    // A refused change leaves the list as it was, and no event is fired.
    if (msg.result != SUCCESS) return;
    if (msg.type == ADD) kingData.addBlackList(msg.player_id);
    if (msg.type == REMOVE) kingData.delBlackList(msg.player_id);
}

void GlobalController::onSCKingAddAttr(const SC_KING_ADD_ATTR& msg) {
    // Just a display: kingData is not changed here.
    ctrl<TipsController>().openTipsAttrUpView(msg.attr_list);
}

// For display: the amounts go out with the event, while kingData gets its new totals as
// attributes.
void GlobalController::onSCGetAward(const SC_GET_AWARD& msg) {
    MoneyAward award;
    for (const pt_award_data& line : msg.award_list)
        award.awardList.push_back({static_cast<MoneyType>(static_cast<int>(line.type)), line.num});
    fireGlobalEvent(Event::GET_MONEY_AWARD_SHOW, award);
}

void GlobalController::onSCGetCityDress(const SC_GET_CITY_DRESS& msg) { kingData.parseCityDress(msg.dress_list); }

}  // namespace corvanth
