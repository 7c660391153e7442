// The one place through which items are used, and that tells players what they have gained.
//
//     ctrl<BagController>().useBagItem(item);
#pragma once

#include <functional>
#include <vector>

#include "core/events/SessionEvents.h"
#include "core/mvc/BaseController.h"
#include "package/goods/bag/model/BagDefine.h"
#include "package/goods/bag/model/BagModel.h"
#include "platform/Types.h"

namespace corvanth {

struct ScreenEvent;
struct SC_EXCHANGE;
struct SC_GOLD_EXCHANGE_COIN;
struct SC_OPEN_GIFT;
struct SC_PACKAGE_DATA;
struct SC_PACKAGE_UPDATE;

class BagController : public ControllerOf<BagModel> {
public:
    void openBagView(int tab = BagDefine::ALL) const;
    void closeBagView() const;
    void openBagItemDesView(BaseView* parent, const ItemRef& item, nx::Vec2 pos) const;
    void closeBagItemDesVeiw() const;
    void openExchangeCoinView() const;

    // Asks first and opens what the item leads to, each kind in its own way.
    void useBagItem(const ItemRef& item) const;
    void batchUseItem(const ItemRef& item) const;    // asks how many, where several can be used
    void UseItemCallBoss(const ItemVo& item) const;  // the player places him on the map

    void reqUscByTID(int tid, int num) const;
    void reqUscByID(int id, int num) const;
    void reqCSOptionalGift(int id, int choice, int num) const;
    enum UseSource { USE_ITEM_SOURCE_PACKAGE = 1, USE_ITEM_SOURCE_WAREHOUSE };
    void reqUscAll(UseSource source, int resource = 0) const;
    void reqExchange(int exchange, int num, const std::vector<int>& items) const;
    void reqGoldExchangeCoin(int gold) const;

    void disconnect() override { getModel().doubtItems(); }

protected:
    void addAllGlobalEventHandler() override;
    void registerSocketHandler() override;

private:
    void onSCPackageData(const SC_PACKAGE_DATA& msg);
    void onSCPackageUpdate(const SC_PACKAGE_UPDATE& msg);
    void onSCOpenGift(const SC_OPEN_GIFT& msg);
    void onSCExchange(const SC_EXCHANGE&) {}  // what it brings comes as items and money
    void onSCGoldExchangeCoin(const SC_GOLD_EXCHANGE_COIN&) {}
    void onBagUpdate(const BagUpdate& update);
    void onUIClose(const ScreenEvent& screen);
    void onOpenGetEnergy();
};

}  // namespace corvanth
