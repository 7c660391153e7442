/*
 * Sends requests to a server inside the test and checks status, text and saved files. fetch makes
 * a plain call out of the asynchronous send: it pumps the game thread until the callback has
 * stored a reply. Status 0 means that no complete answer was had, or that it could not be saved,
 * while a 404 is a real answer of the server. The last test calls send itself, because it needs
 * replies that wait without being delivered.
 */
#include "platform/web/HttpClient.h"

#include <gmock/gmock.h>

#include "platform/GameThread.h"
#include "tests/platform/LogCatcher.h"
#include "tests/platform/PumpUntil.h"
#include "tests/platform/TemporaryFolder.h"
#include "tests/platform/web/TinyServer.h"

using namespace std::chrono_literals;
using testing::HasSubstr;

class HttpClientTest : public testing::Test {
protected:
    nx::HttpReply fetch(const nx::HttpRequest& request) {
        // The callback writes into this local variable, so fetch pumps until it has run.
        std::optional<nx::HttpReply> reply;
        web.send(request, [&](const nx::HttpReply& r) { reply = r; });
        pumpUntil(game, "an answer from " + request.url, [&] { return reply.has_value(); });
        return reply.value();
    }

    TemporaryFolder folder;
    TinyServer server;
    nx::GameThread game;
    nx::HttpClient web{game};
};

TEST_F(HttpClientTest, GetsTextsAndStatuses) {
    server.answer("/version.json?v=1", {.body = R"({"packageVersion":1})"});
    // The client has to follow the redirect by itself: the loop expects 200 and the text of the
    // first path for both.
    server.answer("/moved", {.status = 302, .header = "Location: /version.json?v=1\r\n"});
    for (const char* path : {"/version.json?v=1", "/moved"}) {
        const auto reply = fetch({.url = server.address() + path});
        EXPECT_EQ(reply.status, 200);
        EXPECT_EQ(reply.text, R"({"packageVersion":1})");
    }
    EXPECT_EQ(fetch({.url = server.address() + "/missing"}).status, 404);
}

TEST_F(HttpClientTest, PostsAFormAndAFile) {
    server.answer("/post", {.body = "ok"});
    // The form goes out as given: %3D must arrive as %3D and not be encoded once more.
    EXPECT_EQ(fetch({.url = server.address() + "/post", .form = "data=a%3D1&sign=ff"}).text, "ok");
    // An empty form is still a form, so this must be a POST and not a GET.
    EXPECT_EQ(fetch({.url = server.address() + "/post", .form = ""}).text, "ok");
    const std::string voice = folder.put("voice.ogg", "sound of drums");
    EXPECT_EQ(fetch({.url = server.address() + "/post", .upload = {{"inputfile", voice}}}).text, "ok");
    const auto requests = server.requests();
    // Stops the test here if a request is lost, since the indices below would run past the end.
    ASSERT_EQ(requests.size(), 3u);
    EXPECT_THAT(requests[0], testing::AllOf(testing::StartsWith("POST /post "), testing::EndsWith("data=a%3D1&sign=ff"),
                                            HasSubstr("application/x-www-form-urlencoded")));
    EXPECT_THAT(requests[1], testing::StartsWith("POST /post "));
    EXPECT_THAT(requests[2], testing::AllOf(HasSubstr("multipart/form-data"), HasSubstr("name=\"inputfile\""),
                                            HasSubstr("sound of drums")));
    LogCatcher log;
    EXPECT_EQ(fetch({.url = server.address() + "/post", .upload = {{"inputfile", folder.path() + "none"}}}).status, 0);
}

TEST_F(HttpClientTest, SavesOnlyCompleteAnswers) {
    server.answer("/map", {.body = "whole"});
    // The head promises 11 bytes, but only the 4 of "only" arrive before the server hangs up.
    server.answer("/cut", {.body = "only a part", .cutAt = 4});
    const std::string file = folder.path() + "new/folder/map.db";
    EXPECT_EQ(fetch({.url = server.address() + "/map", .saveTo = file}).size, 5);
    EXPECT_EQ(folder.get("new/folder/map.db"), "whole");
    // Both failures aim at the file that was just saved. Neither the 4 bytes nor the text of the
    // 404 may replace "whole".
    EXPECT_EQ(fetch({.url = server.address() + "/cut", .saveTo = file}).status, 0);
    EXPECT_EQ(fetch({.url = server.address() + "/missing", .saveTo = file}).status, 404);
    EXPECT_EQ(folder.get("new/folder/map.db"), "whole");
    EXPECT_FALSE(std::filesystem::exists(file + ".part"));
    LogCatcher log;
    // A plain file stands where the folder would have to be made, so saving fails although the
    // server answers well.
    folder.put("plain", "");
    EXPECT_EQ(fetch({.url = server.address() + "/map", .saveTo = folder.path() + "plain/map.db"}).status, 0);
    EXPECT_THAT(log.text(), HasSubstr("plain/map.db"));
}

TEST_F(HttpClientTest, NobodyWaitsForEver) {
    server.answer("/silent", {.silent = true});
    EXPECT_EQ(fetch({.url = server.address() + "/silent", .totalLimit = 1}).status, 0);
    EXPECT_EQ(fetch({.url = "http://127.0.0.1:1/"}).status, 0);
    // The file exists and can be read, so status 0 shows that the client refuses this kind of
    // address.
    EXPECT_EQ(fetch({.url = "file://" + folder.put("secret", "x")}).status, 0);
}

TEST_F(HttpClientTest, AForgottenRequestStaysSilentAndTheOthersAnswer) {
    server.answer("/a", {.body = "a"});
    server.answer("/silent", {.silent = true});
    std::string heard;
    auto hear = [&](const nx::HttpReply& reply) { heard += reply.text; };
    const auto silent = web.send({.url = server.address() + "/silent"}, hear);
    const auto first = web.send({.url = server.address() + "/a"}, hear);
    game.wait(10s);  // the answer is here, but not delivered
    // The first reply already waits in the queue, the second request is still open, and 999 was
    // not handed out here: forgetting has to cope with all three.
    web.forget(first);
    web.forget(silent);
    web.forget(999);
    // Pumps the same queue, so a forgotten reply would be heard here at the latest.
    EXPECT_EQ(fetch({.url = server.address() + "/a"}).text, "a");
    EXPECT_EQ(heard, "");

    auto other = std::make_unique<nx::HttpClient>(game);
    other->send({.url = server.address() + "/a"}, hear);
    game.wait(10s);
    // The client goes while its reply waits in the game thread; the pump that follows must not
    // call hear for it.
    other.reset();
    game.pump();
    EXPECT_EQ(heard, "");
}
