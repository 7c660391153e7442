// What a hero's attributes and skills bring, one by one.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class HeroPropertyView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/hero_property.ui";

    void active(int hero);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;
    virtual void refresh();
    int heroID() const { return _heroID; }

private:
    int _heroID = 0;
};

}  // namespace corvanth
