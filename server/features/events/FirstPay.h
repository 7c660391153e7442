// The gifts for the first real money. The event goes when the last of them is taken.
#pragma once

#include "server/Saved.h"
#include "server/features/events/Activity.h"

namespace corvanth {

class FirstPay : public Activity {
public:
    using Activity::Activity;

    bool isListed() const override { return nextGift(); }
    void tell() const override;
    void claim(int entry) override;
    void onRecharged(const Deed::Recharged& deed) override;

private:
    int redCount() const override { return isEarned(); }
    const FirstPayRow* nextGift() const;
    bool isEarned() const;
    void tellGift(const FirstPayRow& gift, ActivityDefine::CLAIM_STATE state) const;

    std::int64_t _fen = 0;
    int _taken = 0;
    SAVED_KIND(Activity, _fen, _taken)
};

}  // namespace corvanth
