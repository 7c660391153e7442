/*
 * Checks names by taps and reads the answers from the rows of a list. The fixture must enter the
 * game before it adds the controller, and add the controller before it opens the view that check()
 * and marked() work on.
 */
#include <gmock/gmock.h>

#include "package/top/example/ExampleController.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

struct ExampleTest : PlayedGame {
    ExampleTest() {
        enterGame();
        game->initController<ExampleController>();  // a skeleton: the game leaves it out
        ctrl<ExampleController>().openExampleView();
    }
    void check(std::string_view name) {
        type("ExampleView", "eb_name", name);
        tap("ExampleView", "btn_check");
    }
    int marked(int place) {
        return widget<nx::StatePicture>(row("ExampleView", "lv_names", place), "simg_state").getState();
    }
};

TEST_F(ExampleTest, ListsTheNamesThatWereAskedForAndWhetherTheyAreFree) {
    enum { FREE, TAKEN };
    join("赵子龙");
    check("赵子龙");
    check("常胜将军");
    // The repeated name must not add a third row.
    check("赵子龙");
    EXPECT_THAT(rowTexts("ExampleView", "lv_names"), testing::ElementsAre("赵子龙", "常胜将军"));
    EXPECT_EQ(marked(0), TAKEN);
    EXPECT_EQ(marked(1), FREE);
}

}  // namespace
}  // namespace corvanth
