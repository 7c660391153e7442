/*
 * Drives the game from a text file, one line at a time. playScript reads the lines and hands each
 * to Script::step, which chooses the action by the first word. Waiting goes through runUntil,
 * which steps the engine and adds to _played, the clock that the time limits are measured by. A
 * step that fails throws, and playScript adds the file, line number and text to the message. A
 * restart of the game comes up as GameRestarts instead and turns into a line number that can be
 * passed back as fromLine.
 */
#include "core/play/ScreenScript.h"

#include <algorithm>
#include <charconv>
#include <chrono>
#include <fstream>
#include <functional>
#include <iostream>
#include <optional>
#include <sstream>
#include <stdexcept>
#include <thread>

#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "core/mvc/BaseController.h"
#include "core/mvc/BaseView.h"
#include "platform/Engine.h"
#include "platform/gfx/Picture.h"
#include "platform/widget/WidgetManager.h"
#include "platform/widget/Widgets.h"
#include "protocol/SysProtocol.h"

namespace corvanth {
namespace {

using Steady = std::chrono::steady_clock;
// Bounds of the time one engine step is told: a stall of 2 seconds counts as 0.25, so _played
// falls behind the real clock then.
constexpr float FRAME = 1 / 60.f, LONGEST_FRAME = 0.25f;
constexpr float LONGEST_WAIT = 120, APPEARS_WITHIN = 30;  // the server may have little of a busy machine

// Not derived from std::exception, so a handler for those cannot take a restart for a failed step.
struct GameRestarts {};

class Script {
public:
    explicit Script(nx::Engine& engine) : _engine(engine) {}

    void step(const std::string& line) {
        // Without a space, substr(0, npos) takes the whole line as the word, and the argument is
        // empty.
        const std::size_t space = line.find(' ');
        const std::string word = line.substr(0, space);
        const std::string rest = space == line.npos ? "" : line.substr(space + 1);
        if (word == "wait") return wait(rest);
        if (word == "tap") return tap(rest);
        if (word == "type") return type(rest);
        if (word == "save") return save(rest);
        if (word == "command") return command(rest);
        if (word == "print") return void(std::cout << rest << std::endl);
        throw std::runtime_error("no such step; there are wait, tap, type, command, save and print");
    }

private:
    // In real time, since the server works in it too: where drawing is slow, there are fewer frames.
    void runUntil(const std::function<bool()>& done) {
        // There is no frame to measure yet, so the first step is told the shortest length. The
        // condition is asked before it: one that already holds costs no frame.
        float seconds = FRAME;
        while (!done()) {
            const auto began = Steady::now();
            if (!_engine.step(seconds)) {
                if (Game->isRestart()) throw GameRestarts();
                throw std::runtime_error("the game has ended");
            }
            _played += seconds;
            std::this_thread::sleep_until(began + std::chrono::duration<float>(FRAME));
            const std::chrono::duration<float> took = Steady::now() - began;
            // The time this frame took becomes the length of the next step: 0.1 seconds are passed
            // on as 0.1, anything quicker than FRAME as FRAME.
            seconds = std::clamp(took.count(), FRAME, LONGEST_FRAME);
        }
    }

    void wait(const std::string& what) {
        float seconds = 0;
        const float began = _played;
        const char* end = what.data() + what.size();
        // Only a number that fills the whole argument is a time: "2" waits two seconds, while
        // "2nd" leaves two letters unread and is taken for a screen's name.
        if (const auto read = std::from_chars(what.data(), end, seconds); read.ec == std::errc{} && read.ptr == end)
            return runUntil([&] { return _played - began >= seconds; });
        const bool open = !what.starts_with('!');
        runUntil([&] {
            // Thrown from inside the condition, which ends runUntil as well. Waits for a number of
            // seconds have no such limit.
            if (_played - began > LONGEST_WAIT) throw std::runtime_error("waited in vain");
            return Game->UI.getIsOpenUI(what.substr(open ? 0 : 1)) == open;
        });
    }

    void tap(const std::string& what) {
        nx::Vec2 at;
        // Two leading numbers make a point, and anything else is a name. A failed read may leave
        // the point half filled, but the name's branch overwrites it.
        if (std::istringstream point(what); !(point >> at.x >> at.y)) {
            const float began = _played;
            std::optional<nx::Vec2> found;
            runUntil([&] {
                if (_played - began > APPEARS_WITHIN) throw std::runtime_error("nothing that shows has that name");
                // Searched anew before each frame, so a widget that is still to appear can be
                // tapped. runUntil returns only once found holds a value.
                return (found = find(what)).has_value();
            });
            at = *found;
        }
        _engine.tap(at);
        wait("0.3");
    }

    // The middle of the widget that a player would take for it.
    std::optional<nx::Vec2> find(const std::string& name) const {
        const std::size_t slash = name.find('/');
        const nx::Widget* found = nullptr;
        int order = 0;
        for (const nx::NodeRef& node : _engine.widgets().getRootWidget().getChildren()) {
            const auto* screen = dynamic_cast<const nx::Widget*>(node.get());
            // Only a strictly lower order is passed over, so of two matching screens with equal
            // order the later child wins, as does a higher one wherever it stands.
            if (!screen || (found && screen->getOrder() < order)) continue;
            if (slash != name.npos && screen->getName() != name.substr(0, slash)) continue;
            const nx::Widget* widget = findShown(*screen, slash == name.npos ? name : name.substr(slash + 1));
            if (!widget) continue;
            found = widget;
            order = screen->getOrder();
        }
        return found ? std::optional(middle(*found)) : std::nullopt;
    }

    // Goes depth first and gives the first match. A hidden widget rules out all below it, but one
    // whose middle is off the screen is only passed over itself: its children are still searched.
    const nx::Widget* findShown(const nx::Widget& in, const std::string& name) const {
        if (!in.isVisible()) return nullptr;
        if (in.getName() == name && isOnScreen(middle(in))) return &in;
        for (const nx::NodeRef& child : in.getChildren()) {
            const auto* inner = dynamic_cast<const nx::Widget*>(child.get());
            if (const nx::Widget* found = inner ? findShown(*inner, name) : nullptr) return found;
        }
        return nullptr;
    }

    static nx::Vec2 middle(const nx::Widget& widget) {
        return widget.toWorld({widget.getWidth() / 2, widget.getHeight() / 2});
    }
    bool isOnScreen(nx::Vec2 at) const {
        const nx::Size frame = _engine.frameSize();
        // The far edges are outside: in a frame 720 wide, x = 719 is on the screen and x = 720 is
        // not.
        return at.x >= 0 && at.y >= 0 && at.x < frame.width && at.y < frame.height;
    }

    void type(const std::string& text) {
        _engine.type(text);
        wait("0.1");
    }

    void command(const std::string& text) {
        sendMsg(CS_GM_COMMAND{text});
        wait("0.5");
    }

    void save(const std::string& file) {
        // The order matters: pictures are loaded first, then some frames run with them before the
        // image is saved.
        _engine.pictures().finishLoading();
        wait("0.1");
        if (!_engine.savePicture(file)) throw std::runtime_error("nothing was drawn, or the file cannot be written");
    }

    nx::Engine& _engine;
    // Sum of the step lengths given to the engine, not of real time; waits compare it with its
    // value at their start.
    float _played = 0;
};

}  // namespace

int playScript(nx::Engine& engine, const std::string& file, int fromLine) {
    std::ifstream lines(file);
    if (!lines) throw std::runtime_error("cannot read " + file);
    Script script(engine);
    std::string line;
    // Skipped lines are counted too, so the number matches the file and still fits when it comes
    // back as fromLine.
    for (int number = 1; std::getline(lines, line); ++number) {
        if (number < fromLine || line.empty() || line.starts_with('#')) continue;
        try {
            script.step(line);
        } catch (const GameRestarts&) {
            return number;
        } catch (const std::exception& error) {
            throw std::runtime_error(file + ":" + std::to_string(number) + ": " + line + ": " + error.what());
        }
    }
    // Lines count from 1, so 0 cannot be mistaken for a line to go on from.
    return 0;
}

}  // namespace corvanth
