// What the player is told when his world is lost, or cannot be saved.
#include "core/sdk/Sdk.h"
#include "tests/game/PlayedGame.h"
#include "tests/server/FullDisk.h"

namespace corvanth {
namespace {

// It comes first among the bases of the test below, so both files lie in the folder before
// PlayedGame is handed the path, and the folder is removed only after the game has been torn down.
struct DamagedFiles {
    DamagedFiles() {
        saves.put("world", "damaged");
        saves.put("world.before", "damaged");
    }
    TemporaryFolder saves;
};

struct SavedWorldTest : DamagedFiles, PlayedGame {
    SavedWorldTest() : PlayedGame({}, {.startTime = SERVER_TIME, .saveFile = saves.path() + "world"}) {}

    std::string start() {
        tap("LoginView", "btn_start");
        until([&] { return !isOpen("DisconnectView"); });
        return question();
    }
};

TEST_F(SavedWorldTest, ALostWorldAndAFullDiskAreToldAtTheLogin) {
    startGame();
    type("LoginView", "eb_accountname", "刘备");
    tap("LoginView", "btn_start");
    EXPECT_EQ(start(), "世界存档和备份都已损坏，将从新的世界开始。损坏的文件仍保留在数据文件夹中。");
    look("TipsMessageView-lost-world");
    confirm();
    {
        // The disk counts as full while this object lives. The login is refused and the message
        // confirmed inside the braces; the tap after them finds room again and gets through.
        const FullDisk disk;
        EXPECT_EQ(start(), "磁盘已满或无法写入，世界不能保存，暂时无法进入。请先腾出磁盘空间。");
        confirm();
    }
    tap("LoginView", "btn_start");
    untilGameStart();
}

TEST_F(SavedWorldTest, AFullDiskIsToldInTheGame) {
    EXPECT_NE(server.findTrouble(), 0);  // now it has been told that its world begins anew
    enterGame();
    gm("money 6 1000");
    {
        const FullDisk disk;
        tap("MainUIMoneyBarView", "btn_addCopper");
        tap("ExchangeCoinView", "btn_exchange");
        EXPECT_EQ(lastToast(), "磁盘已满或无法写入，此操作未生效");
    }
    look("ExchangeCoinView-full-disk");
}

TEST_F(SavedWorldTest, ADataFolderWithoutRoomIsToldAtTheStart) {
    {
        const FullDisk disk;
        // The message is settled during this start: the question is read after the braces, when
        // the disk has room again.
        startGame();
    }
    EXPECT_EQ(question(),
              "数据文件夹无法写入，本机的世界和设置都不能保存。请检查磁盘空间和文件夹权限，然后重新启动游戏。");
    look("TipsMessageView-no-folder");
}

TEST_F(SavedWorldTest, AScriptHearsNothingOfAFolderThatItDoesNotNeed) {
    const FullDisk disk;
    // Without this flag, the same start on a full disk asks the question that the test above
    // reads.
    game->Sdk.isScripted = true;
    startGame();
    EXPECT_EQ(question(), "");
}

}  // namespace
}  // namespace corvanth
