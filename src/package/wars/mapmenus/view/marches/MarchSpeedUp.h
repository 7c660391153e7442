// What the two screens share that speed a march up: its items, the order, and that they end with the march's leg.
#pragma once

#include <vector>

#include "core/mvc/BaseView.h"
#include "package/wars/mapmenus/view/marches/ItemOffer.h"
#include "protocol/Protocol.h"

namespace corvanth {

class MarchVo;
class TeamDataVo;

class MarchSpeedUp : public BaseView {
protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

    void setMarch(MarchVo& march);
    const MarchVo& getMarch();
    virtual void showItems(const std::vector<ItemOffer>& items) = 0;
    void speedUp(const ItemOffer& item);

private:
    void refreshItems();
    void onLegOver(const Id64& march);
    void onMarchesChange();
    void onRallyNews(const TeamDataVo& rally);

    std::shared_ptr<MarchVo> _march;
    int _state = 0;  // when it was opened
};

}  // namespace corvanth
