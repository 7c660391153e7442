/*
 * Builds and takes down the engine and game around a test, moves time on frame by frame and keeps
 * the book of logged errors. The log sink feeds addError(), claimError() strikes out what a test
 * expected, and the destructor fails the test over what is left.
 */
#include "tests/core/TestGame.h"

#include <cstdlib>
#include <optional>

#include "platform/net/SocketClient.h"
#include "platform/widget/LayoutLoader.h"

namespace corvanth {

TestGame::TestGame(FeatureRegistry features, nx::Engine::Options options) {
    // Set before the engine is built, so errors during its start count as well.
    nx::setLogSink([this](nx::LogLevel level, std::string_view text) {
        const bool lacksPicture = text.starts_with("no picture ") || text.starts_with("no animation ");
        if (level == nx::LogLevel::LL_ERROR || (picturesMustExist && lacksPicture)) addError(text);
    });
    ::setenv("CORVANTH_DATA", folder.path().c_str(), true);
    nx::SocketClient::leastPatience = 3600;
    engine = std::make_unique<nx::Engine>(options);
    engine->widgets().layouts().setReader([this](std::string_view file) {
        // Looked up at each read, so a test may add layouts after construction, and its own one
        // goes before an asset of that name.
        auto own = layouts.find(std::string(file));
        return own == layouts.end() ? engine->files().read(file) : std::optional(own->second);
    });
    game = std::make_unique<GameMode>(std::move(features));
}

TestGame::~TestGame() {
    // The game goes before the engine it runs on. The sink holds this object, so it is removed
    // last, after errors of the shutdown are in.
    game.reset();
    engine.reset();
    nx::setLogSink({});
    if (!errors.empty()) ADD_FAILURE() << "errors that the test did not claim:\n" << errors;
}

void TestGame::run(float seconds) {
    // A started frame is run whole, so any time above zero gives at least one step.
    for (; seconds > 0; seconds -= FRAME) engine->step(FRAME);
}

void TestGame::tap(const nx::Widget& widget) {
    engine->widgets().step(1);  // no double tap
    engine->tap(widget.toWorld({widget.getWidth() / 2, widget.getHeight() / 2}));
}

void TestGame::addError(std::string_view text) {
    std::string error;
    for (const char c : text) {
        // Leading breaks are dropped and later lines indented: "\na\nb" is stored as "a\n\tb\n".
        if (error.empty() && (c == '\n' || c == '\t')) continue;
        error += c;
        if (c == '\n') error += '\t';
    }
    error += '\n';
    if (errors.find(error) == errors.npos) errors += error;  // some come every frame
}

void TestGame::claimError(std::string_view words) {
    std::string others;
    for (std::size_t begin = 0, end = 0; begin < errors.size(); begin = end) {
        // Goes on past lines that begin with a tab, so an error is claimed whole. This relies on
        // the closing line break that addError() writes: without one, find() fails and the loop
        // would not move on.
        do end = errors.find('\n', end) + 1;
        while (end < errors.size() && errors[end] == '\t');
        const std::string error = errors.substr(begin, end - begin);
        if (error.find(words) == error.npos) others += error;
    }
    EXPECT_NE(others.size(), errors.size()) << "no error holds \"" << words << '"';
    errors = std::move(others);
}

}  // namespace corvanth
