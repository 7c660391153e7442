// The exchange event: items for items.
#pragma once

#include "package/top/activity/model/vo/ActivityDataList.h"
#include "package/top/activity/view/ActivityTopMasterView.h"

namespace corvanth {

struct BagUpdate;

// Rows are drawn from the stored offers, so a change the player makes must be written there too.
class KingPresentView : public ActivityTopMasterView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/kingGift.ui";

    void active(const ActivityPage& page);

protected:
    void addAllGlobalEventHandler() override;
    void onActivityUpdate() override {}

private:
    void onList(const ActivityDataList& data);
    void onBagUpdate(const BagUpdate& update);
    void showOffers();
    void showOffer(Cell row, const ActivityExchangeVo& offer);
    void askCount(const ActivityExchangeVo& offer);
    // Here offer is the id of an offer, not its index in _offers.
    void setReminder(int offer, bool reminds);

    // Kept in the order received; the index is also the row number in showOffers().
    std::vector<ActivityExchangeVo> _offers;
};

}  // namespace corvanth
