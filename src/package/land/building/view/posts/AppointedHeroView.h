// The heroes' posts in the city: who holds them, and what that brings to each building.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

struct AppointRow;

class AppointedHeroView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/appointedHero.ui";

    void active(int buildType = 0);
    void choose(int buildType, int post);  // opens the picker, as a tap on the post does

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void showPages();
    void goToOpeningType();
    void unmark();
    void fillRow(Cell row, const AppointRow& config);
    void fillPost(Cell post, const AppointRow& config, int place);
    void offerFirstPost();
    void appoint(int buildType, int post, int hero);

    int _selectBuildType = 0;
    int _markedType = 0;  // whose row blinks, until the player touches the pages
    std::weak_ptr<nx::Node> _mark;
    std::weak_ptr<nx::Widget> _markedPost;
};

}  // namespace corvanth
