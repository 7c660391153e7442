// The leader of a rally chooses how long it gathers; the march setup follows.
#pragma once

#include <memory>

#include "core/mvc/BaseView.h"

namespace corvanth {

class SceneBaseVo;

class TeamLaunchView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/launchTeam.ui";

    void active(SceneBaseVo* target);

protected:
    void bindAllEvents() override;

private:
    void select(int choice);

    std::shared_ptr<SceneBaseVo> _target;
    int _choice = 0;  // from 1
};

}  // namespace corvanth
