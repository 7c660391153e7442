// The two builders and the academy: idle, at work with the time left, ready to be finished for nothing, or locked.
#pragma once

#include <string>

#include "core/mvc/BaseView.h"

namespace corvanth {

class BuilderVo;
struct CityBuildBaseVo;

class MainUIBuildtoolView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/mainui_buildtool.ui";
    void active();
    void deactive() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    enum class Look { UNKNOWN, IDLE, WORKING, FREE, LOCKED };
    struct Line {
        nx::Widget* widget = nullptr;
        Look look = Look::UNKNOWN;
    };

    void refresh();  // on every change, and once a second while something counts
    void showBuilder(Line& line, const BuilderVo* builder);
    void showResearch();
    void showWork(Line& line, const CityBuildBaseVo* building);
    void showText(Line& line, const std::string& name, const std::string& state);
    void setLook(Line& line, Look look);

    void onBuilderClick(int queueId);
    void onResearchClick();
    void showRent();
    void jumpToBuild(int landId);

    Line _first, _second, _research;
    nx::Vec2 _sleepFrom{0, 0};
    unsigned _tick = 0;
    bool _isCounting = false;
};

}  // namespace corvanth
