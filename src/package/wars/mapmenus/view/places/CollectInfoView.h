// A field on which the player's troop gathers: how much it has, how fast it goes, and who is there.
#pragma once

#include <memory>

#include "core/mvc/BaseView.h"

namespace corvanth {

class ResourceVo;
struct GridInfo;

class CollectInfoView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/collectInfo.ui";

    void active(ResourceVo* field);
    void catchUp() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void onGridInfo(const GridInfo& info);
    void startCounting();
    void showBuff();
    void countUp(float seconds);
    void onMarchChange();
    void endCatchingUp();

    std::shared_ptr<ResourceVo> _field;
    double _useTime = 0;  // since the gathering began
    unsigned _counter = 0;
    bool _isCatchingUp = false;
};

}  // namespace corvanth
