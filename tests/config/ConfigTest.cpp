/*
 * Writes config.json into a temporary folder and checks what loadConfig makes of it: defaults
 * where the file or a name is absent, the file's values where it names them, an exception where it
 * is wrong.
 */
#include "config/Config.h"

#include <gtest/gtest.h>

#include <fstream>

#include "tests/platform/TemporaryFolder.h"

using namespace corvanth;

namespace {

struct ConfigTest : testing::Test {
    TemporaryFolder folder;
    std::string file = folder.path() + "config.json";
    // The stream is a temporary and closes at the end of the statement, so loadConfig finds the
    // text complete.
    void write(const char* text) { std::ofstream(file) << text; }
};

TEST_F(ConfigTest, TheFileReplacesOnlyWhatItNames) {
    const Config plain = loadConfig(file);  // no such file
    EXPECT_EQ(plain.width, 720);
    EXPECT_EQ(plain.SvrList.at(0).ip, "127.0.0.1");
    EXPECT_EQ(plain.WEB_KEY.size(), 12u);

    write(R"({"WEB_KEY": "k3y", "Debug": true, "curGLViewSizeIndex": "ipai",
              "SvrList": [{"name": "一区", "ip": "10.0.0.7", "port": 9}]})");
    const Config config = loadConfig(file);
    EXPECT_EQ(config.WEB_KEY, "k3y");
    EXPECT_TRUE(config.Debug);
    EXPECT_EQ(config.width, 768);
    EXPECT_EQ(config.height, 1024);
    EXPECT_EQ(config.SvrList.at(0).name, "一区");
    EXPECT_EQ(config.FPS, plain.FPS);
}

TEST_F(ConfigTest, AWrongFileSaysWhatIsWrong) {
    for (const char* wrong : {"{", R"({"Debug": 1})", R"({"Debag": true})", R"({"curGLViewSizeIndex": "fridge"})"}) {
        write(wrong);
        EXPECT_THROW(loadConfig(file), std::exception) << wrong;
    }
}

}  // namespace
