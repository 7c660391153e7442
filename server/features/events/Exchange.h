// Items for items. While it runs, monsters drop what most of its offers cost.
#pragma once

#include <map>
#include <set>

#include "server/Saved.h"
#include "server/features/events/Activity.h"

namespace corvanth {

class Exchange : public Activity {
public:
    using Activity::Activity;

    void tell() const override;
    void exchange(int offer, int times);
    void setReminder(int offer, int setting);
    void onLooted(const Deed::MonsterLooted& hunt) const override;

private:
    int redCount() const override;
    int timesOf(const ActivityExchangeRow& offer) const;
    bool isWithinLimit(const ActivityExchangeRow& offer, int times) const;
    bool hasRankFor(const ActivityExchangeRow& offer) const;
    pt_exchange_item describeOffer(const ActivityExchangeRow& offer) const;

    // Exchanges done, by the offer's key. They add up over requests and are what an offer's limit
    // is measured against.
    std::map<int, int> _times;
    // Keys of the offers whose reminder is off. Only these are kept, so an offer the player never
    // touched is watched from the start.
    std::set<int> _unwatched;
    SAVED_KIND(Activity, _times, _unwatched)
};

}  // namespace corvanth
