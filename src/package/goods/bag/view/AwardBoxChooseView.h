// The player picks one of the things that a gift offers, and how many of the gifts to open.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/common/items/model/vo/ItemVo.h"

namespace corvanth {

class AwardBoxChooseView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/awardbox_choose.ui";
    void active(const ItemVo& gift);

private:
    void choose(int tid);
    void showChoice(Cell c, const AwardLine& choice);
    void open();

    ItemVo _itemVo;
    int _chosenTid = 0;
};

}  // namespace corvanth
