/*
 * Takes items from a click to a request, and server messages to the model and the screen.
 * useBagItem picks a route by the item's row and effect; several routes meet in batchUseItem,
 * which sends its request by id. Nothing is taken from the bag at that point: the server's package
 * messages go to BagModel, whose bagUpdate event comes back to onBagUpdate, and this shows the
 * gains by each item's source. Closing the bag screen clears the marks on new items.
 */
#include "package/goods/bag/BagController.h"

#include <algorithm>

#include "config/defines/ItemDefine.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/events/CityEvents.h"
#include "core/events/SessionEvents.h"
#include "core/events/WorldEvents.h"
#include "core/managers/UIManager.h"
#include "package/common/global/GlobalController.h"
#include "package/common/global/Homecoming.h"
#include "package/common/items/PropsController.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/ItemBenefit.h"
#include "package/goods/bag/view/BagBatchUseItemTips.h"
#include "package/goods/bag/view/BagItemDesView.h"
#include "package/goods/bag/view/BagView.h"
#include "package/goods/bag/view/ExchangeCoinView.h"
#include "package/goods/bag/view/TipsGetPowrByItemView.h"
#include "package/goods/buff/BuffController.h"
#include "package/goods/shop/ShopController.h"
#include "package/goods/vip/VipController.h"
#include "protocol/ItemProtocol.h"

namespace corvanth {
namespace {

constexpr int TEXT_GAINED = 12012;
constexpr int TEXT_TAKEN_APART = 502006;

// How a gain is shown, by what brought it. What isn't listed comes silently.
enum Announcement { FLY = 1, TOAST = 2, DETAIL = 4, AWARD = 8 };
// The result is a set of bits, so one source can ask for several displays: a shop purchase gives 1
// | 2 = 3, and onBagUpdate tests each bit by itself.
int announcementOf(int source) {
    switch (source) {
        case SOURCE_ITEM_SHOP_BUY:
        case SOURCE_ITEM_MERCHANT_BUY:
        case SOURCE_ITEM_GUILD_SHOP:
        case SOURCE_ITEM_VIP_SHOP_BUY:
            return FLY | TOAST;
        case SOURCE_ITEM_GIFT:
            return AWARD;
        case SOURCE_ITEM_DECOMPOSE:
            return DETAIL;
        case SOURCE_ITEM_SUPER_GIFT_BUY:
        case SOURCE_ITEM_SUPER_MAIL:
        case SOURCE_ITEM_VIP_BUY:
        case SOURE_ITEM_EXCHANGE:
        case SOURCE_ITEM_SPLIT_SKILL:
        case SOURCE_ITEM_TASK:
        case SOURCE_ITEM_GUILD_PRECIOUS:
            return FLY;
        case SOURCE_PLAYER_INIT:
        case SOURCE_RISING:
            return 0;
        default:
            // Both ends of the range count, so a new source numbered between them flies unless it
            // gets a case above.
            return source >= SOURCE_ITEM_ACTIVITY && source <= SOURCE_STORY_CHAPTER_AWARD ? FLY : 0;
    }
}

// Asks with the item's name where its row wants that.
void confirm(const ItemVo& item, std::function<void()> goOn) {
    // Without a question to ask, goOn runs at once, before confirm returns; otherwise it is left
    // to the message's OK. Callers must therefore put all that follows into goOn.
    if (item.itemCfgData->needqurey != 1) return goOn();
    openTipsMessage({.msg = lang(item.itemCfgData->confirm, item.getName()), .okCallBack = std::move(goOn)});
}

}  // namespace

void BagController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::bagUpdate, &BagController::onBagUpdate);
    addGlobalEventHandler(Event::UI_CLOSE, &BagController::onUIClose);
    addGlobalEventHandler(Event::OPEN_GET_ENERGY, &BagController::onOpenGetEnergy);
}

void BagController::registerSocketHandler() {
    listen(&BagController::onSCPackageData);
    listen(&BagController::onSCPackageUpdate);
    listen(&BagController::onSCOpenGift);
    listen(&BagController::onSCExchange);
    listen(&BagController::onSCGoldExchangeCoin);
}

void BagController::openBagView(int tab) const { Game->UI.openUI<BagView>(nullptr, tab); }
void BagController::closeBagView() const { Game->UI.closeUI<BagView>(); }
void BagController::openBagItemDesView(BaseView* parent, const ItemRef& item, nx::Vec2 pos) const {
    Game->UI.openUI<BagItemDesView>(parent, item, pos);
}
void BagController::closeBagItemDesVeiw() const { Game->UI.closeUI<BagItemDesView>(); }
void BagController::openExchangeCoinView() const { Game->UI.openUI<ExchangeCoinView>(); }

void BagController::onOpenGetEnergy() {
    if (getModel().getAllBagItemBySubType(ITEM_TYPE::OTHN, ITEM_SUB_TYPE::STRENGTH).empty())
        return ctrl<GlobalController>().openBuyEnergyView();
    Game->UI.openUI<TipsGetPowrByItemView>();
}

void BagController::useBagItem(const ItemRef& item) const {
    const int directUse = item->itemCfgData->is_direct_use;
    if (directUse == BagDefine::NO_BUTTON) return;
    if (directUse != BagDefine::BY_EFFECT) {
        return confirm(*item, [item] { ctrl<PropsController>().openSkipLink(item->itemCfgData->uicode, *item); });
    }
    // The order of the checks decides: buffs and city dress go to their own controllers before
    // checkBenefit is reached, and hand over batchUseItem as the step to go on with. The lambda
    // holds its own ItemRef, so the item outlives a wait for the player's answer, even if the
    // model drops it meanwhile.
    if (item->getEffect() == ITEM_USE_EFFECT_TYPE::BUFF)
        return ctrl<BuffController>().buffItemUse(*item, [this, item] { batchUseItem(item); });
    if (item->getEffect() == ITEM_USE_EFFECT_TYPE::CITY_DRESS)
        return ctrl<GlobalController>().useCityDressItem(*item, [this, item] { batchUseItem(item); });
    // checkBenefit tells the player the reason itself, so a refusal needs no further message here.
    if (!checkBenefit(item->tid)) return;
    if (item->getIsIncrease()) return fireGlobalEvent(Event::USE_INCREASE_ITEM, item->tid);
    if (item->is(ITEM_TYPE::OTHN, ITEM_SUB_TYPE::CALL_BOSS)) return UseItemCallBoss(*item);
    if (item->getEffect() == ITEM_USE_EFFECT_TYPE::MOVE_HOUSE)
        return ask<Homecoming>().beforeMove([this, item] { batchUseItem(item); });
    batchUseItem(item);
}

void BagController::UseItemCallBoss(const ItemVo& item) const {
    constexpr int BOSS_SIZE = 2;
    fireGlobalEvent(Event::PLACE_ON_MAP, {Placement::MONSTER, BOSS_SIZE, item.tid});
}

void BagController::batchUseItem(const ItemRef& item) const {
    // The box appears only if the row allows several and at least two would be of use; a stack of
    // 10 of which one reaches the highest level goes straight to a single use. Both lambdas keep
    // the id, not the item, as that is all the request needs.
    if (item->itemCfgData->useall == 1 && mostToUse(*item) > 1) {
        Game->UI.openUI<BagBatchUseItemTips>(nullptr, item, [this, id = item->id](int num) { reqUscByID(id, num); });
        return;
    }
    confirm(*item, [this, id = item->id] { reqUscByID(id, 1); });
}

void BagController::reqUscByTID(int tid, int num) const { sendMsg(CS_USC_BY_TID{tid, num}); }
void BagController::reqUscByID(int id, int num) const { sendMsg(CS_USC_BY_ID{id, num}); }
void BagController::reqCSOptionalGift(int id, int choice, int num) const { sendMsg(CS_OPTIONAL_GIFT{id, choice, num}); }
void BagController::reqUscAll(UseSource source, int resource) const { sendMsg(CS_USC_ALL{source, resource}); }
void BagController::reqExchange(int exchange, int num, const std::vector<int>& items) const {
    sendMsg(CS_EXCHANGE{exchange, num, {items.begin(), items.end()}});
}
void BagController::reqGoldExchangeCoin(int gold) const { sendMsg(CS_GOLD_EXCHANGE_COIN{gold}); }

void BagController::onSCPackageData(const SC_PACKAGE_DATA& msg) {
    getModel().initPackageData(msg.package_type, msg.item_list);
}

void BagController::onSCPackageUpdate(const SC_PACKAGE_UPDATE& msg) { getModel().packageUpdate(msg); }

void BagController::onSCOpenGift(const SC_OPEN_GIFT& msg) {
    // A gift of one is built only to read its kind and name; a tid that yields no item, or another
    // kind of item, opens nothing.
    const auto gift = createServerItemVo(pt_item_num{msg.tid, 1});
    if (!gift || !gift->is(ITEM_TYPE::RESOURCE, ITEM_SUB_TYPE::RESOURCE_GIFT)) return;
    ctrl<TipsController>().openTipsInventedItemView(gift->getName(), toItemGains(msg.item_list));
}

void BagController::onBagUpdate(const BagUpdate& update) {
    // The first load and a reload after a disconnect leave newAddItemList empty, so they aren't
    // announced as gains.
    if (update.newAddItemList.empty()) return;
    std::vector<ItemGain> flying, details, awards;
    std::string toast;
    for (const auto& [id, gain] : update.newAddItemList) {
        // The source is kept on the item, not in the gain, so the item must still be in the bag;
        // one gained and already gone is passed over.
        const ItemRef item = getModel().getBagItemVoById(id);
        if (!item) continue;
        const int how = announcementOf(item->source);
        if (how & FLY) flying.push_back({gain.tid, gain.num});
        if (how & DETAIL) details.push_back({gain.tid, gain.num});
        if (how & AWARD) awards.push_back({gain.tid, gain.num});
        // One toast per update: the first item that wants one fills it, and later ones only fly.
        if ((how & TOAST) && toast.empty())
            toast = lang(TEXT_GAINED, Markup(item->getItemIconDisplayNumStr()), item->getName(), gain.num);
    }
    const TipsController& tips = ctrl<TipsController>();
    if (!flying.empty()) tips.openGetItemFlyBagPopTips(std::move(flying));
    showTips(toast);
    if (!details.empty()) tips.openTipsInventedItemView(lang(TEXT_TAKEN_APART), std::move(details));
    if (!awards.empty()) tips.openAwardDisplayView(std::move(awards));
}

void BagController::onUIClose(const ScreenEvent& screen) {
    if (screen.is<BagView>()) getModel().clearAllBagItemIsNew();
}

}  // namespace corvanth
