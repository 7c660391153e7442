/*
 * Builds the whole set of services twice in one process, over the same folder and game thread. The
 * flag set in the first round must be read back in the second, so stored values have to outlive
 * the services that wrote them.
 */
#include "platform/Services.h"

#include <gtest/gtest.h>

#include "platform/GameThread.h"
#include "tests/platform/TemporaryFolder.h"

TEST(Services, StartWithTheShippedFilesAndStartAgainInTheSameProcess) {
    TemporaryFolder folder;
    nx::GameThread game;
    for (const bool restarted : {false, true}) {
        nx::Services services(game, {.writableFolder = folder.path()});
        EXPECT_EQ(services.files.writablePath(), folder.path());
        EXPECT_TRUE(services.files.exists("filterWord.txt"));
        EXPECT_EQ(services.wordFilter.filter("卖外挂").found, 1);
        EXPECT_EQ(services.storedValues.flag("isRestart"), restarted);
        services.storedValues.setFlag("isRestart", true);
        EXPECT_TRUE(services.audioPlayer.playBackgroundMusic("sound/city_bgm.ogg", true, 3));
        services.update();
    }
}
