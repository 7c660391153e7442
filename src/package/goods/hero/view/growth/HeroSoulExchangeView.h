// Turns souls into one hero's fragments, one for one.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class HeroSoulExchangeView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/heroSoulExchange.ui";

    void active(int hero);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void onBagUpdate();
    void fillUp(Name box, int missing);
    void showCount(Name tickedBox = {});
    void exchange();

    int _heroID = 0;
};

}  // namespace corvanth
