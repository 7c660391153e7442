/*
 * Passes the server's buff messages on to the model, and starts buffs from an item held or bought.
 * Both ways first go through askToReplace(): if the same buff is running, the action waits for the
 * player's consent, and otherwise it goes ahead at once.
 */
#include "package/goods/buff/BuffController.h"

#include "config/ConfigManager.h"
#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "core/mvc/TipsMessage.h"
#include "package/goods/bag/BagController.h"
#include "package/goods/buff/view/BuffView.h"
#include "package/goods/shop/ShopController.h"
#include "protocol/BuffProtocol.h"

namespace corvanth {
namespace {

constexpr int TEXT_REPLACE = 50100;

// False when there is nothing to replace, and so nothing to ask.
bool askToReplace(int item, std::function<void()> replace) {
    // The first effect parameter is taken as the buff's id, so the item must have one.
    const int buff = Game->Config.getConfig<ItemRow>(item).effect_param.at(0);
    if (!model<BuffModel>().getIsHaveSameBuffById(buff)) return false;
    openTipsMessage({.msg = lang(TEXT_REPLACE, lang(Game->Config.getConfig<BuffRow>(buff).name1)),
                     .okCallBack = std::move(replace)});
    return true;
}

void buyOne(int item) {
    const SellGoodsVo* offer = model<ShopModel>().getCoinGoods(item);
    if (!offer) return;
    // A copy, so that the limit of 1 does not change the model's own offer.
    GoodsVo one = *offer;
    one.maxBuyNum = 1;
    ctrl<ShopController>().buyGoods(
        "BuffView", one, [id = one.id](int) { ctrl<ShopController>().reqBuyAndUse(ShopDefine::SELL_SHOP, id, 1); });
}

}  // namespace

void BuffController::registerSocketHandler() {
    listen(&BuffController::onSCBuffList);
    listen(&BuffController::onSCBuffUpdate);
    listen(&BuffController::onSCBuffRemove);
}

void BuffController::openBuffView() const { Game->UI.openUI<BuffView>(); }

void BuffController::buffItemUse(const ItemVo& item, const std::function<void()>& use) const {
    // After consent one item is requested by id, and use() is not called. The id is copied because
    // the item is a reference that may be gone when the player answers.
    if (!askToReplace(item.tid, [id = item.id] { ctrl<BagController>().reqUscByID(id, 1); })) use();
}

void BuffController::buyAndUse(int tid) const {
    if (!askToReplace(tid, [tid] { buyOne(tid); })) buyOne(tid);
}

void BuffController::onSCBuffList(const SC_BUFF_LIST& msg) { getModel().updateBuffs(msg.buff_list); }
void BuffController::onSCBuffUpdate(const SC_BUFF_UPDATE& msg) { getModel().updateBuffs(msg.buff_list); }

void BuffController::onSCBuffRemove(const SC_BUFF_REMOVE& msg) {
    getModel().removeBuffs(std::vector<int>(msg.buff_list.begin(), msg.buff_list.end()));
}

}  // namespace corvanth
