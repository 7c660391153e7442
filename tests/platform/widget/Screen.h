// A running engine without a window, with layouts from the test itself, and a finger.
#pragma once

#include <gtest/gtest.h>

#include <map>
#include <string>

#include "platform/Engine.h"
#include "platform/io/Files.h"
#include "platform/widget/LayoutLoader.h"
#include "platform/widget/ListView.h"
#include "platform/widget/WidgetManager.h"
#include "platform/widget/Widgets.h"

namespace nx {
// Lies in the namespace of Rect because the test framework finds it by the argument's type. Failed
// comparisons then print four numbers.
inline void PrintTo(const Rect& r, std::ostream* out) {
    *out << r.x << ' ' << r.y << ' ' << r.width << ' ' << r.height;
}
}  // namespace nx

class Screen : public testing::Test {
protected:
    explicit Screen(nx::Size frame = {720, 1280}, nx::Engine::Display display = nx::Engine::Display::NONE)
        : engine({.frame = frame, .display = display}) {
        readAnew();
    }
    void readAnew() {
        manager.layouts().setReader([this](std::string_view file) {
            // Layouts of the test come first; other names are read from the engine's files.
            auto own = layouts.find(std::string(file));
            return own == layouts.end() ? engine.files().read(file) : std::optional(own->second);
        });
    }

    // The page fills the screen.
    nx::UI& open(const std::string& content) {
        static int count = 0;
        // The counter is static, so a file name is not used twice in one process and no earlier
        // page can stand in for the new one.
        const std::string file = "ui/test" + std::to_string(++count) + ".ui";
        layouts[file] = content;
        auto ui = std::static_pointer_cast<nx::UI>(manager.createChild(manager.getRootWidget(), "ui", "UI"));
        EXPECT_TRUE(ui->load(file));
        ui->adapScreenSize();
        return *ui;
    }
    template <class W = nx::Widget>
    W& get(nx::Widget& in, std::string_view name) {
        W* found = in.find<W>(name);
        // Throwing ends the test with the name, before a null pointer is used.
        if (!found) throw std::runtime_error("no widget " + std::string(name));
        return *found;
    }

    nx::Vec2 middle(const nx::Widget& widget) {
        return widget.toWorld({widget.getWidth() / 2, widget.getHeight() / 2});
    }
    void tap(const nx::Widget& widget) {
        // A second passes first, so that two taps on one place do not count as a double tap.
        manager.step(1);  // no double tap
        engine.tap(middle(widget));
    }
    void press(nx::Vec2 at, int finger = 0) { touch(nx::TouchPhase::BEGAN, at, finger); }
    void lift(nx::Vec2 at, int finger = 0) { touch(nx::TouchPhase::ENDED, at, finger); }
    // In steps of a frame each, as a real finger moves.
    void drag(nx::Vec2 from, nx::Vec2 to, int steps = 10) {
        // Sends no press and no lift. Ten steps from 0 to 100 give 10, 20 and so on up to exactly
        // 100, with a frame after each.
        for (int i = 1; i <= steps; ++i) {
            touch(nx::TouchPhase::MOVED, from + (to - from) * (static_cast<float>(i) / steps));
            engine.step(FRAME);
        }
    }
    void touch(nx::TouchPhase phase, nx::Vec2 at, int finger = 0) { engine.touch(phase, {{finger, at}}); }
    void run(float seconds) {
        // Steps are whole frames, so a time in between is rounded up.
        for (; seconds > 0; seconds -= FRAME) engine.step(FRAME);
    }

    static constexpr float FRAME = 1 / 60.f;
    // The members depend on their order: the engine is built after the map and before `manager`,
    // which refers to its widgets.
    std::map<std::string, std::string> layouts;
    nx::Engine engine;
    nx::WidgetManager& manager = engine.widgets();
};
