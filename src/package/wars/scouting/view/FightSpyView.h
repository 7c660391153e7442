// Sends a scout, for food; a report that is still fresh is offered beside that.
#pragma once

#include <cstdint>

#include "core/mvc/BaseView.h"

namespace corvanth {

class SceneBaseVo;
struct SpyCost;

class FightSpyView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/spy_dialog.ui";

    void active(const SceneBaseVo* target);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void offerReport(int report, std::int64_t sendTime);  // for as long as it is fresh
    void onUpdateSpy(const SpyCost& mission);
    void spy();

    int _target = 0, _needFood = 0;
};

}  // namespace corvanth
