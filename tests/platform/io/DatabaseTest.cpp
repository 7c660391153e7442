/*
 * Writes rows through bound parameters, reopens the file in the default mode to read them back,
 * and checks that failures end in false and a log entry instead of an exception.
 */
#include "platform/io/Database.h"

#include <gmock/gmock.h>

#include "tests/platform/LogCatcher.h"
#include "tests/platform/TemporaryFolder.h"

using nx::Database;

TEST(Database, BoundValuesComeBackAsTheyWere) {
    TemporaryFolder folder;
    const std::string file = folder.path() + "fileMap.db";
    // Pasted into the statement, the quote would close the literal and the rest would run as SQL;
    // bound, it has to come back character for character.
    const std::string hostile = "a'); DROP TABLE fileMap; --";
    {
        Database map(file, Database::Mode::CREATE);
        EXPECT_TRUE(map.run("CREATE TABLE fileMap (filename TEXT, md5 TEXT, size INTEGER)"));
        // Five billion does not fit into 32 bits, so it shows that whole numbers keep 64 bits on
        // the way in and out.
        EXPECT_TRUE(map.run("INSERT INTO fileMap VALUES (?, ?, ?)", {hostile, "", 5'000'000'000}));
        EXPECT_TRUE(map.run("INSERT INTO fileMap VALUES (?, ?, ?)", {"地图.csprite", "00ff", 7}));
    }
    Database map(file);
    std::string seen;
    EXPECT_TRUE(map.run("SELECT * FROM fileMap ORDER BY size", {}, [&](const Database::Row& row) {
        seen += std::string(row.text(0)) + "|" + std::string(row.text(1)) + "|" + std::to_string(row.number(2)) + "\n";
    }));
    EXPECT_EQ(seen, "地图.csprite|00ff|7\n" + hostile + "||5000000000\n");
    LogCatcher log;
    EXPECT_FALSE(map.run("DELETE FROM fileMap"));  // opened for reading
    EXPECT_THAT(log.text(), testing::HasSubstr("readonly"));
}

TEST(Database, MissingAndForeignFilesFailWithAWordInTheLog) {
    TemporaryFolder folder;
    LogCatcher log;
    Database missing(folder.path() + "missing.db");
    EXPECT_FALSE(missing.isOpen());
    EXPECT_FALSE(missing.run("SELECT 1"));
    Database foreign(folder.put("text.db", std::string(5000, 'x')));
    EXPECT_FALSE(foreign.run("SELECT * FROM fileMap"));
    EXPECT_THAT(log.text(), testing::AllOf(testing::HasSubstr("missing.db"), testing::HasSubstr("text.db")));
}
