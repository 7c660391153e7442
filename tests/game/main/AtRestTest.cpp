// Pages that nobody touches, as a real window draws them: what they paint again and again costs processor time and
// heat.
#include "platform/gfx/Picture.h"
#include "platform/gfx/Renderer.h"
#include "tests/game/PlayedGame.h"
#include "tests/game/main/RestingPages.h"

namespace corvanth {
namespace {

struct AtRest : PlayedGame {
    // No whole number of pixels to a unit, as on most screens.
    AtRest() : PlayedGame({.frame = {750, 1334}, .display = nx::Engine::Display::OFFSCREEN}) {
        enterGame();
        gm("city 12");
    }

    // Percent of the window, on average over a second.
    double paintedByAFrame() {
        constexpr int ROUNDS = 3, FRAMES = 60;  // some pictures are asked for only when others have come
        run(1);
        for (int round = 0; round < ROUNDS; ++round) {
            engine->step(FRAME);
            engine->pictures().finishLoading();
        }
        engine->step(FRAME);
        double painted = 0;
        for (int i = 0; i < FRAMES; ++i) {
            engine->step(FRAME);
            painted += engine->renderer().stats().painted;
        }
        return painted / FRAMES / (engine->frameSize().width * engine->frameSize().height) * 100;
    }
};

TEST_F(AtRest, APagePaintsOnlyWhatIsMeantToMove) {
    for (const RestingPage& page : restingPages()) {
        page.open();
        EXPECT_LE(paintedByAFrame(), page.moves) << page.name;
        game->UI.closeAllDialogOpenUI();
        run(1);
    }
}

}  // namespace
}  // namespace corvanth
