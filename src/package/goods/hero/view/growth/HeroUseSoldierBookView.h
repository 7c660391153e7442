// Shows what one key would spend on a hero or a skill, before it does.
#pragma once

#include <functional>

#include "core/mvc/BaseView.h"

namespace corvanth {

struct HeroLevelItems;

class HeroUseSoldierBookView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/heroUseSoldierBook.ui";

    void active(int hero, int skill, std::function<void()> callBack);  // without a skill, for the hero's level
    void catchUp() override;
    void onClickedOkBtn();

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void onItems(const HeroLevelItems& answer);

    int _heroID = 0, _skillID = 0;
    std::function<void()> _callBack;
};

}  // namespace corvanth
