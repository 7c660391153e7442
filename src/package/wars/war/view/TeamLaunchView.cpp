/*
 * The target is held by shared ownership until the player confirms, and the chosen waiting time
 * goes to the march setup as its place in the list, not as minutes.
 */
#include "package/wars/war/view/TeamLaunchView.h"

#include "config/Texts.h"
#include "core/utils/ColorUtil.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/vo/SceneBaseVo.h"

namespace corvanth {
namespace {

constexpr int WAITING_MINUTES[] = {5, 10, 30, 60};

}  // namespace

void TeamLaunchView::bindAllEvents() {
    bindClick("btn_close", &TeamLaunchView::closeUI);
    bindClick("btn_ok", [this] {
        closeUI();
        ctrl<SceneController>().marchTroopCheckState(*_target, _choice);
    });
}

void TeamLaunchView::active(SceneBaseVo* target) {
    _target = shareOf(*target);
    select(1);
}

void TeamLaunchView::select(int choice) {
    _choice = choice;
    showList("wt_times", WAITING_MINUTES, [this](Cell block, int minutes, int index) {
        const bool chosen = index + 1 == _choice;
        block.setVisible("img_select", chosen);
        block.setText("lab_time", std::to_string(minutes) + lang(Texts::MINUTES),
                      chosen ? ColorUtil::YELLOW : ColorUtil::GRAY);
        // Rows count from 0 and choices from 1: a tap on the third row, index 2, stores 3, which
        // stands for 30 minutes.
        block.bindClick([this, index] { select(index + 1); });
    });
}

}  // namespace corvanth
