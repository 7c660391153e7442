// One resource in the storehouse: how much of it is safe, and its packs to use or to buy.
#pragma once

#include "config/defines/GameDefine.h"
#include "core/mvc/BaseView.h"

namespace corvanth {

struct ItemRow;

class StoreHouseContentView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/storehouse.ui";
    void active(MoneyType resource);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void showAmounts();
    void showItems();
    void showItem(Cell c, const ItemRow* row);
    std::int64_t getOwnedAmount() const;  // in packs
    void useAll();
    void explain();

    MoneyType _resource = MoneyType::Wood;
};

}  // namespace corvanth
