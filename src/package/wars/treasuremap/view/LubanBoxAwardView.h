// A box that a treasure map has ended in: the player takes the next map, or what lies in it.
#pragma once

#include "package/wars/treasuremap/view/TreasureItemView.h"

namespace corvanth {

class LubanBoxAwardView : public TreasureItemView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/lubanBoxAward.ui";

    void active(const ItemVo& box);
    void catchUp() override;
    void deactive() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void refresh();
    void select(int choice);

    int _choice = 0;
};

}  // namespace corvanth
