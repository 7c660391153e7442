// Week and month cards: bought for real money, they pay once a day. A day without a claim is not lost.
#pragma once

#include <map>

#include "server/Saved.h"
#include "server/features/events/Activity.h"

namespace corvanth {

class Cards : public Activity {
public:
    using Activity::Activity;

    void tell() const override;
    void claimDay(int card);
    void onRecharged(const Deed::Recharged& deed) override;
    void onNewDay() override { tell(); }

private:
    struct Held {
        int daysLeft = 0, lastPaidDay = 0;
    };

    int redCount() const override;
    bool paysToday(const Held& held) const;
    pt_week_month_info describeCard(const WeekCardRow& card) const;

    std::map<int, Held> _held;
    SAVED_KIND(Activity, _held)
};

}  // namespace corvanth
