/*
 * Holds the catalogue of messages against the protocol headers themselves. One test reads each
 * module's header as text and compares the struct names in it with the listed ones, so that a
 * message missing on either side fails; the other looks messages up by number.
 */
#include "protocol/Catalogue.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

#include "protocol/Codec.h"
#include "protocol/MainCityProtocol.h"

namespace corvanth {
namespace {

std::set<std::string> messagesInHeader(const std::string& module) {
    std::ifstream file(CORVANTH_SOURCE_DIR "/src/protocol/" + module + ".h");
    std::stringstream text;
    text << file.rdbuf();
    const std::string source = text.str();
    // Matches a declaration only when it has one space before the brace and the brace on the same
    // line, so messages in the headers have to be written that way to be found.
    const std::regex declaration("struct ((CS|SC)_\\w+) \\{");
    std::set<std::string> names;
    for (std::sregex_iterator i(source.begin(), source.end(), declaration), end; i != end; ++i) names.insert((*i)[1]);
    return names;
}

TEST(CatalogueTest, ListsEveryMessageOfEveryHeader) {
    for (const ProtocolModule* module : protocolModules()) {
        std::set<std::string> listed;
        for (const MessageInfo& message : module->messages) listed.emplace(message.name);
        EXPECT_EQ(listed, messagesInHeader(std::string(module->name))) << module->name;
    }
}

TEST(CatalogueTest, FindsMessagesByNumber) {
    const MessageInfo* info = findMessage(SC_BUILD_REMOVE::ID);
    ASSERT_NE(info, nullptr);
    EXPECT_EQ(info->name, "SC_BUILD_REMOVE");
    EXPECT_TRUE(info->fromServer());
    std::string bytes;
    encode(SC_BUILD_REMOVE{7}, bytes);
    EXPECT_EQ(info->toText(bytes), "SC_BUILD_REMOVE {landId=7}");
    EXPECT_EQ(findMessage(PacketID{13000}), nullptr);
}

}  // namespace
}  // namespace corvanth
