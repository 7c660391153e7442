// Asks before a hero forgets a skill, and shows what comes back.
#pragma once

#include <functional>

#include "core/mvc/BaseView.h"

namespace corvanth {

struct ForgottenSkill;

class HeroSkillForgetView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/heroSkillForget.ui";

    void active(int hero, int skill, std::function<void()> callback);
    void catchUp() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void onReturns(const ForgottenSkill& answer);

    int _heroID = 0, _skillID = 0, _level = 0;
};

}  // namespace corvanth
