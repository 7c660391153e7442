// No request of the protocol goes unanswered, but for those that the game never sends.
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "protocol/Schema.h"
#include "protocol/SysProtocol.h"
#include "tests/server/Client.h"

namespace corvanth {
namespace {

// The tests look only at the names; the reasons are for the reader. An entry has to go as soon as
// its request gets an answer, since EveryRequestHasOneOrAReason compares in both directions.
const std::map<std::string_view, std::string_view> UNANSWERED{
    {"CS_CONNECT", "the game's network layer takes it as the order to connect"},
    {"CS_HIT_MONSTER", "monsters are attacked by a march"},
    {"CS_UPDATE_BULLETIN", "bulletins come from the web services"}};

std::vector<const MessageInfo*> allRequests() {
    std::vector<const MessageInfo*> requests;
    for (const ProtocolModule* module : protocolModules())
        for (const MessageInfo& message : module->messages)
            if (!message.fromServer()) requests.push_back(&message);
    return requests;
}

// Every name of a request in the code of the game, comments apart.
std::set<std::string, std::less<>> requestsInTheGame() {
    std::set<std::string, std::less<>> names;
    for (const char* folder : {CORVANTH_SOURCE_DIR "/src/core", CORVANTH_SOURCE_DIR "/src/package"})
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
            std::ifstream source(file.path());
            for (std::string line; file.is_regular_file() && std::getline(source, line);) {
                // Without a comment find gives npos, and min then keeps the whole line. Only
                // comments that begin with two slashes are cut off.
                line.resize(std::min(line.size(), line.find("//")));
                // A name at the very end of a line has no character after it; the length is then
                // computed from npos, and substr stops at the end of the line.
                for (auto at = line.find("CS_"); at != line.npos; at = line.find("CS_", at + 1))
                    names.insert(
                        line.substr(at, line.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_", at) - at));
            }
        }
    return names;
}

TEST(Answers, EveryRequestHasOneOrAReason) {
    std::string log;
    GameServer server({.startTime = 1000, .log = [&log](std::string_view text) { log += std::string(text) + "\n"; }});
    addFeatures(server);
    Client client(server);
    for (const MessageInfo* request : allRequests()) {
        // The server closes the connection on this one, and the requests after it would never
        // arrive.
        if (request->name == "CS_CONNECT") continue;
        // A head of zeros: every field is empty.
        std::string frame;
        // One byte of the head serves four fields, rounded up: five fields take (5 + 3) / 4 = 2
        // bytes, and none take no byte.
        nx::appendFrame(frame, static_cast<std::uint16_t>(request->id),
                        std::string((request->schema->fields.size() + 3) / 4, '\0'));
        client.sayBytes(frame);
    }
    client.say(CS_CHECK_VERSION{});
    // The loop has already sent this request once, so the second reply belongs to the one just
    // sent and shows that the others have been dealt with.
    for (int replies = 0; replies < 2; ++replies) client.hear<SC_CHECK_VERSION>();

    for (const MessageInfo* request : allRequests()) {
        // A request that fails because nobody has entered logs a failure instead, and so counts as
        // answered.
        const bool isUnanswered =
            request->name == "CS_CONNECT" || log.find(std::string(request->name) + " has no answer") != log.npos;
        EXPECT_EQ(isUnanswered, UNANSWERED.contains(request->name)) << request->name;
    }
}

TEST(Answers, TheGameSendsOnlyWhatIsAnswered) {
    const auto names = requestsInTheGame();
    // If the search found nothing, the loop below would pass without checking anything.
    ASSERT_TRUE(names.contains("CS_BUILD_OPERATION"));
    const std::vector<const MessageInfo*> known = allRequests();
    for (const std::string& name : names) {
        EXPECT_EQ(std::ranges::count(known, name, &MessageInfo::name), 1)
            << name << " is in no module that the server knows";
        EXPECT_TRUE(!UNANSWERED.contains(name) || name == "CS_CONNECT") << name;
    }
}

}  // namespace
}  // namespace corvanth
