// A running game without a window: the real engine and services, the features that a test names, and its own layouts.
// Whatever is logged as an error fails the test at its end, unless the test has claimed it.
#pragma once

#include <gtest/gtest.h>

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "core/FeatureRegistry.h"
#include "core/GameMode.h"
#include "platform/Engine.h"
#include "platform/Log.h"
#include "platform/io/Files.h"
#include "platform/widget/WidgetManager.h"
#include "platform/widget/Widgets.h"
#include "tests/platform/TemporaryFolder.h"

namespace corvanth {

class TestGame : public testing::Test {
protected:
    static constexpr float FRAME = 1 / 60.f;

    explicit TestGame(FeatureRegistry features = {}, nx::Engine::Options options = {});
    ~TestGame() override;

    void run(float seconds);
    void tap(const nx::Widget& widget);  // on its middle, whatever lies there; no time passes

    // The errors so far that hold these words were meant to happen. Fails when there is none.
    void claimError(std::string_view words);
    void addError(std::string_view text);

    TemporaryFolder folder;
    std::map<std::string, std::string> layouts;  // by file name
    std::string errors;                          // not claimed yet; further lines of one error begin with a tab
    bool picturesMustExist = false;              // a name that no picture or effect answers is an error
    std::unique_ptr<nx::Engine> engine;
    std::unique_ptr<GameMode> game;
};

}  // namespace corvanth
