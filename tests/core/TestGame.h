// A running game without a window: the real engine and services, the features that a test names, and its own layouts.
#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include "core/GameMode.h"
#include "platform/Engine.h"
#include "platform/Log.h"
#include "platform/io/Files.h"
#include "platform/widget/LayoutLoader.h"
#include "platform/widget/WidgetManager.h"
#include "platform/widget/Widgets.h"
#include "tests/platform/TemporaryFolder.h"

namespace corvanth {

class TestGame : public testing::Test {
protected:
    static constexpr float FRAME = 1 / 60.f;

    explicit TestGame(FeatureRegistry features = {}, nx::Engine::Options options = {}) {
        nx::setLogSink([this](nx::LogLevel level, std::string_view text) {
            if (level == nx::LogLevel::LL_ERROR) errors += std::string(text) + "\n";
        });
        ::setenv("CORVANTH_DATA", folder.path().c_str(), true);
        engine = std::make_unique<nx::Engine>(options);
        engine->widgets().layouts().setReader([this](std::string_view file) {
            auto own = layouts.find(std::string(file));
            return own == layouts.end() ? engine->files().read(file) : std::optional(own->second);
        });
        game = std::make_unique<GameMode>(GameOptions{std::move(features), {}});
    }
    ~TestGame() override {
        game.reset();
        engine.reset();
        nx::setLogSink({});
    }

    void run(float seconds) {
        for (; seconds > 0; seconds -= FRAME) engine->step(FRAME);
    }
    void tap(const nx::Widget& widget) { engine->tap(widget.toWorld({widget.getWidth() / 2, widget.getHeight() / 2})); }

    TemporaryFolder folder;
    std::map<std::string, std::string> layouts;  // by file name
    std::string errors;                          // what was logged as an error
    std::unique_ptr<nx::Engine> engine;
    std::unique_ptr<GameMode> game;
};

}  // namespace corvanth
