/*
 * Saves values to a JSON file, reads them with a second store, and then looks at how a blocked
 * write and a broken file are handled.
 */
#include "platform/io/StoredValues.h"

#include <gmock/gmock.h>

#include "tests/platform/LogCatcher.h"
#include "tests/platform/TemporaryFolder.h"

TEST(StoredValues, OutliveTheRunAndHaveDefaults) {
    TemporaryFolder folder;
    const std::string file = folder.path() + "home/values.json";
    {
        nx::StoredValues values(file);
        EXPECT_EQ(values.text("languageType", "cn"), "cn");
        EXPECT_TRUE(values.flag("isRestart", true));
        values.setText("account", "刘备 \"玄德\"");
        values.setFlag("isRestart", false);
        values.setNumber("count", 9007199254740993);
        values.setText("gone", "x");
        EXPECT_TRUE(values.flush());
        // This comes after the flush, so the file still holds gone; destroying the store at the
        // end of the block has to write the change.
        values.remove("gone");
    }
    nx::StoredValues values(file);
    EXPECT_EQ(values.text("account"), "刘备 \"玄德\"");
    EXPECT_FALSE(values.flag("isRestart", true));
    EXPECT_EQ(values.number("count"), 9007199254740993);
    EXPECT_EQ(values.text("gone", "absent"), "absent");
    // count holds a number, and asking for it as text gives the default instead of a conversion.
    EXPECT_EQ(values.text("count", "not a text"), "not a text");
}

TEST(StoredValues, AFailedWriteLeavesTheOldFileAndIsTriedAgain) {
    TemporaryFolder folder;
    const std::string file = folder.put("values.json", R"({"account":"old"})");
    LogCatcher log;
    nx::StoredValues values(file);
    values.setText("account", "new");
    std::filesystem::create_directory(file + ".part");  // nothing can be written there now
    EXPECT_FALSE(values.flush());
    EXPECT_EQ(folder.get("values.json"), R"({"account":"old"})");
    std::filesystem::remove(file + ".part");
    // The failed flush has to keep the change pending, or this one would have nothing to write and
    // the old text would stay.
    EXPECT_TRUE(values.flush());
    EXPECT_EQ(folder.get("values.json"), R"({"account":"new"})");
}

TEST(StoredValues, ADamagedFileIsSetAside) {
    TemporaryFolder folder;
    LogCatcher log;
    // The text breaks off inside a string, so the store starts without values and the original
    // bytes are kept under the .damaged name.
    nx::StoredValues values(folder.put("values.json", R"({"account":"li)"));
    EXPECT_EQ(values.text("account", "none"), "none");
    EXPECT_EQ(folder.get("values.json.damaged"), R"({"account":"li)");
    EXPECT_THAT(log.text(), testing::HasSubstr("damaged"));
}
