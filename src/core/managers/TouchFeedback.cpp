/*
 * Connects shared handlers to the widget manager's global events, so that a button needs no
 * feedback code of its own. A touch shrinks the widget, a release or a leave bounces it back, a
 * click sounds, and a missed touch shows a tip. Type names and widget parameters decide who takes
 * part.
 */
#include "core/managers/TouchFeedback.h"

#include <algorithm>
#include <cstdlib>

#include "config/Lang.h"
#include "config/Sounds.h"
#include "core/GameMode.h"
#include "core/managers/Audio.h"
#include "core/managers/UIDefine.h"
#include "core/mvc/TipsMessage.h"
#include "core/utils/LogUtil.h"
#include "platform/scene/Actions.h"
#include "platform/widget/WidgetManager.h"

namespace corvanth {
namespace {

constexpr std::string_view CLICKING[] = {"Button", "Checkbox", "RadioButton", "StateContainer"};

const std::string& soundOf(const nx::Widget& widget) { return widget.getParam("audio_id"); }

// Whatever names a sound is a button, also where that is silence.
bool clicks(const nx::Widget& widget) {
    return !soundOf(widget).empty() || std::ranges::find(CLICKING, widget.getTypeName()) != std::end(CLICKING);
}
// A picture is a button when somebody waits for its click.
bool shrinks(const nx::Widget& widget) {
    // Such a picture only moves. onClicked asks clicks(), so without an audio_id it makes no
    // sound.
    return clicks(widget) || (widget.getTypeName() == "Picturebox" && widget.Clicked.connected());
}

bool isLive(const nx::Widget& widget) { return widget.getEnabled() && widget.isTouchEnabled(); }
bool mayScale(const nx::Widget& widget) { return widget.getParam(UIDefine::UI_PARAM::ScaleDisable).empty(); }

void onTouchBegan(const nx::TouchEvent& event) {
    logInfo("touched " + event.sender.getName());
    if (shrinks(event.sender) && mayScale(event.sender)) event.sender.runAction(nx::ScaleTo(0.1f, 0.9f));
}

// Also one that was disabled while the finger lay on it, or it would stay small.
void onTouchReleased(const nx::TouchEvent& event) {
    // With scale_force a widget bounces here although it did not shrink on touch.
    const bool bounces = shrinks(event.sender) || !event.sender.getParam("scale_force").empty();
    // The scales are absolute: 0.9 goes to 1.2 and then to 1, whatever the widget's scale was
    // before. One laid out at another scale needs scale_disabled.
    if (bounces && mayScale(event.sender))
        event.sender.runAction(nx::Sequence(nx::ScaleTo(0.1f, 1.2f), nx::ScaleTo(0.1f, 1)));
}

void onClicked(nx::Widget& widget) {
    const std::string& id = soundOf(widget);
    if (!clicks(widget) || !isLive(widget) || !widget.getParam(UIDefine::UI_PARAM::AudioDisable).empty()) return;
    // atoi gives 0 for an audio_id that is no number.
    Game->Audio.play(id.empty() ? Sounds::CLICK : std::atoi(id.c_str()));
}

void onMissed() {
    constexpr int TEXT_MISSED = 500067;
    showTips(lang(TEXT_MISSED));
}

}  // namespace

TouchFeedback::TouchFeedback(nx::WidgetManager& widgets) {
    auto& events = widgets.globalEvents();
    _connections = {events.TouchBegan.connect(onTouchBegan), events.TouchEnded.connect(onTouchReleased),
                    events.TouchLeaved.connect(onTouchReleased), events.Clicked.connect(onClicked),
                    events.Missed.connect(onMissed)};
}

TouchFeedback::~TouchFeedback() {
    // The handlers are free functions without state, so a second living TouchFeedback on the same
    // manager would double sounds and bounces.
    for (nx::Connection& connection : _connections) connection.disconnect();
}

}  // namespace corvanth
