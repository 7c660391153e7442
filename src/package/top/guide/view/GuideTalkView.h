// A talk of the guide: one speaker and one line at a time, and a tap anywhere for the next.
#pragma once

#include <functional>

#include "core/mvc/BaseView.h"

namespace corvanth {

struct TalkRow;

class GuideTalkView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/guideTalk.ui";

    void active(int talk, std::function<void()> finished);

protected:
    void bindAllEvents() override;
    void initUI() override;

private:
    void showNextLine();
    void showSpeaker(int npc);

    const TalkRow* _talk = nullptr;
    std::size_t _linesShown = 0;
    std::function<void()> _finished;
};

}  // namespace corvanth
