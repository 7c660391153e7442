/*
 * Runs nx::Files over a temporary tree in which assets plays the shipped files and home the
 * writable folder. Names are looked up in home/package before assets, so writing or moving a file
 * there changes which copy a plain name yields. The lookup works from names it already knows, so
 * files put on disk behind its back have to be announced or found by a reset.
 */
#include "platform/io/Files.h"

#include <gmock/gmock.h>

#include "platform/io/Md5.h"
#include "tests/platform/LogCatcher.h"
#include "tests/platform/TemporaryFolder.h"

using testing::HasSubstr;

class FilesTest : public testing::Test {
protected:
    TemporaryFolder folder;
    std::string logo = folder.put("assets/ui/other/Logo.png", "shipped");
    std::string words = folder.put("assets/words.txt", "old");
    // Declared last because members are built in order: the shipped files have to exist before
    // Files looks for them.
    nx::Files files{folder.path() + "home", folder.path() + "assets"};
};

TEST_F(FilesTest, FindsNamesWithoutRegardToCase) {
    EXPECT_EQ(files.find("UI/other/logo.PNG"), logo);
    EXPECT_EQ(files.find("./ui//other/../other/logo.png"), logo);
    EXPECT_TRUE(files.exists("ui/other"));
    EXPECT_FALSE(files.exists("ui/other/logo"));
    EXPECT_FALSE(files.exists(""));
}

TEST_F(FilesTest, AnUpdatedFileComesBeforeTheShippedOne) {
    EXPECT_EQ(files.writablePath(), folder.path() + "home/");
    EXPECT_TRUE(files.write("package/Words.txt", "new"));
    EXPECT_EQ(files.read("words.txt"), "new");
    EXPECT_TRUE(files.move("package/Words.txt", "downloadTmp/words.txt"));
    // Leaving package uncovers the shipped copy again, so the moved file is read by its full path
    // below.
    EXPECT_EQ(files.read("words.txt"), "old");
    EXPECT_EQ(files.read(files.writablePath() + "downloadTmp/words.txt"), "new");
}

TEST_F(FilesTest, SeesFoldersThatWereMovedOrFilledByOthers) {
    folder.put("home/downloadTmp/maps/a/1.txt", "tile");
    // The content was put there directly, so the move has to make known what lies below the
    // folder, not just maps itself.
    EXPECT_TRUE(files.move("downloadTmp/maps", "package/maps"));
    EXPECT_EQ(files.read("maps/a/1.txt"), "tile");
    const std::string fresh = folder.put("home/package/ext/b.txt", "b");
    EXPECT_FALSE(files.exists("ext/b.txt"));
    files.added(fresh);
    EXPECT_TRUE(files.exists("ext/b.txt"));
    EXPECT_TRUE(files.exists("ext"));
    folder.put("home/package/ext/c.txt", "c");
    files.resetSearchPaths();
    EXPECT_TRUE(files.exists("ext/c.txt"));
}

TEST_F(FilesTest, CopiesAShippedFileOutAndEmptiesAFile) {
    EXPECT_TRUE(files.copyOut("words.txt", "package/version/words.txt"));
    EXPECT_EQ(folder.get("home/package/version/words.txt"), "old");
    EXPECT_TRUE(files.write("package/version/words.txt", ""));
    // An empty file reads as an empty string, which is distinct from the nullopt that a missing
    // file gives.
    EXPECT_EQ(files.read("version/words.txt"), "");
}

TEST_F(FilesTest, FailuresAreLoggedAndTold) {
    LogCatcher log;
    EXPECT_EQ(files.read("no/such.file"), std::nullopt);
    EXPECT_EQ(files.read("ui"), std::nullopt);
    EXPECT_FALSE(files.copyOut("no/such.file", "x"));
    EXPECT_FALSE(files.move("nothing", "x"));
    folder.put("home/plain", "file");
    EXPECT_FALSE(files.write("plain/below", "x"));
    EXPECT_FALSE(files.makeFolders("plain/below"));
    EXPECT_THAT(log.text(), HasSubstr("no/such.file"));
    EXPECT_THAT(log.text(), HasSubstr("plain/below"));
}

TEST_F(FilesTest, SumsOfTextsAndFiles) {
    EXPECT_EQ(nx::md5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(nx::md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
    const std::string large(200000, 'x');
    EXPECT_EQ(nx::fileMd5(folder.put("large", large)), nx::md5(large));
    EXPECT_EQ(nx::fileMd5(folder.put("empty", "")), nx::md5(""));
    LogCatcher log;
    // Failure gives an empty string, which cannot be mistaken for the sum of an empty file, a text
    // of 32 digits.
    EXPECT_EQ(nx::fileMd5(folder.path() + "missing"), "");
    EXPECT_EQ(nx::fileMd5(folder.path()), "");
}
