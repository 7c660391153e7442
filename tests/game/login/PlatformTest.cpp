// The phone's road: the platform's login, the web services, and payment.
#include <gmock/gmock.h>

#include <filesystem>

#include "config/rows/ShopRows.h"
#include "core/sdk/WebUtil.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/top/guide/GuideController.h"
#include "package/top/login/LoginController.h"
#include "package/top/login/view/RuntimeLogView.h"
#include "platform/ProtectedCall.h"
#include "platform/io/Json.h"
#include "platform/io/Md5.h"
#include "platform/web/HttpClient.h"
#include "server/Secrets.h"
#include "tests/game/login/PhoneGame.h"
#include "tests/support/Pictures.h"

namespace corvanth {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

struct Platform : PhoneGame {
    // Set before a test calls startGame(), so that the login screen goes by the web services from
    // its first frame.
    Platform() { game->Settings.IsWebServer = true; }

    int statusOf(nx::HttpRequest request) {
        // A value below zero means that no reply has come. The callback writes into this local
        // variable, so the function must not return before it has been called.
        int status = -1;
        game->Web.send(std::move(request), [&](const nx::HttpReply& reply) { status = reply.status; });
        until([&] { return status >= 0; });
        return status;
    }
    LoginModel& login() { return model<LoginModel>(); }
    std::string signAfter(const std::string& last) {
        return nx::md5(login().user_name + std::to_string(login().time) + last);
    }
};

struct Phones : Platform, testing::WithParamInterface<std::string> {};
INSTANTIATE_TEST_SUITE_P(Platform, Phones, testing::Values("android", "ios"));

TEST_P(Phones, LogInThroughThePlatformAndSwitchAccounts) {
    game->Settings.PoseAs = GetParam();
    startGame();
    untilServerShows();
    EXPECT_EQ(text("LoginView", "wt_account/lab_name"), "guest1");
    start();
    const std::string first = login().sign;
    // The chain has to begin somewhere: before the first login, the platform's token for this
    // guest stands where later the previous sign does.
    EXPECT_EQ(first, signAfter(accessToken(initialSign(server.settings()), "guest1")));
    // The debug log can be shown and passed on, so the token must not appear in it.
    EXPECT_FALSE(traced(game->Sdk.Info.loginToken));
    ASSERT_EQ(phone().reports.size(), 2u);
    EXPECT_EQ(phone().reports[0].at("sceneId"), "createRole");
    EXPECT_EQ(phone().reports[1].at("sceneId"), "enterServer");
    // The two phones differ in the form of the id: text on ios, not on android.
    EXPECT_EQ(phone().reports[1].at("serverId").is_string(), GetParam() == "ios");

    leaveGame();
    start();
    EXPECT_EQ(login().sign, signAfter(first)) << "the chain outlasts the way back to the login";
    // The player exists already, so this time one report is added and not two.
    EXPECT_EQ(phone().reports.size(), 3u);
    // Asked for anew, because the list from before the login could not yet name the player.
    WebUtil::requestServerList(
        {}, [&](const boost::json::object& reply) { login().parseServerListData(WebUtil::dataOf(reply)); });
    until([&] { return !login().getPlayerInfoList().empty(); });
    EXPECT_EQ(login().getPlayerInfoList().at(0).name, player().name);

    // The next guest signs in at the platform, and the whole road is travelled again with guest2.
    game->Sdk.User.switch_();
    untilServerShows();
    start();
    EXPECT_EQ(player().account, "guest2");
    // The report travels on its own and may arrive after the game has started, hence the wait.
    until([&] { return webFolder.get("reports.log").find(R"("step":"200")") != std::string::npos; });
}

TEST_F(Platform, ASecondCopyOfTheGameIsAnotherGuest) {
    folder.put(LOCAL_ADDRESS_FILE, R"({"playing": ["guest1"]})");
    startGame();
    untilServerShows();
    EXPECT_EQ(text("LoginView", "wt_account/lab_name"), "guest2");
}

TEST_F(Platform, AnOrderBringsItsGoodsThroughTheGameServerAndOnlyAtItsPrice) {
    startGame();
    untilServerShows();
    start();
    const PayGoodsRow& goods = *game->Config.getConfig<PayGoodsRow>().begin();
    const std::int64_t before = kingData().getMoneyByType(MoneyType::Gold);
    // Prices are kept in hundredths: 600 fen would be 6.00, and this order offers 5.99.
    WebUtil::requestPayGoods(std::to_string(goods.key), goods.fen / 100.0 - 0.01);
    // The refusal is awaited before the right order goes out, so the gold that follows can only be
    // the second one's.
    until([&] { return traced("wrong price"); });
    WebUtil::requestPayGoods(std::to_string(goods.key), goods.fen / 100.0);
    until([&] { return kingData().getMoneyByType(MoneyType::Gold) > before; });
    // The first bonus is still paid, so the refused order has not used it up.
    EXPECT_EQ(kingData().getMoneyByType(MoneyType::Gold), before + goods.gold + goods.first_bonus);
    EXPECT_EQ(statusOf({.url = web.address() + "/sdk/Pay/notify?ticket=guessed"}), 404);
}

TEST_F(Platform, TheOpeningVideoGivesTheGameBack) {
    startGame();
    untilServerShows();
    start();
    int ended = 0;
    // There is no film in the folder yet. The screen must then end by itself and still call back,
    // or the game would wait for good.
    guide().showOpenAnimation([&] { ++ended; });
    EXPECT_TRUE(shows("GuideOpenAnimationView", "lab_skip"));
    engine->step(0);
    savePicture(*engine, "GuideOpenAnimationView");  // it is over before it would come to rest
    run(0.2f);
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(isOpen("GuideOpenAnimationView"));

    std::filesystem::create_directories(folder.path() + "package/video");
    std::filesystem::copy_file(CORVANTH_SOURCE_DIR "/tests/platform/device/film.mp4",
                               folder.path() + "package/video/start.mp4");
    // The film was copied in while the game was running, so the search paths are set up again
    // before it is asked for.
    game->Files.resetSearchPaths();
    guide().showOpenAnimation([&] { ++ended; });
    until([&] { return !isOpen("GuideOpenAnimationView"); });
    EXPECT_EQ(ended, 2);
    // The third time the film is cut short. The count shows one call for each showing, whether the
    // film is missing, played out or skipped.
    guide().showOpenAnimation([&] { ++ended; });
    run(0.2f);
    tap("GuideOpenAnimationView", "lab_skip");
    run(0.2f);
    EXPECT_EQ(ended, 3);
    EXPECT_FALSE(isOpen("GuideOpenAnimationView"));
}

TEST_F(Platform, ADesktopTakesItsServersFromTheWebServicesToo) {
    // Takes back the pose that PhoneGame's constructor has set; the web services stay in use.
    game->Settings.PoseAs = "";
    startGame();
    until([&] { return shows("LoginView", "eb_accountname"); });
    EXPECT_EQ(login().getRecommondServerVo()->port, server.port());
    until([&] { return game->Sdk.Info.device.IP == "127.0.0.1"; });

    // The request is now signed with a key that the services do not share, and they answer with
    // status 10.
    game->Settings.WEB_KEY = "another key";
    int status = 0;
    WebUtil::requestUpdateBulletin({},
                                   [&](const boost::json::object& reply) { status = nx::jsonNumber(reply, "status"); });
    until([&] { return status != 0; });
    EXPECT_EQ(status, 10);
    EXPECT_TRUE(traced("errorCode:10 msg:wrong sign"));
}

TEST_F(Platform, AWebServiceThatRefusesOrIsSilentIsAskedAgain) {
    // Kept so that the faults below can be mended one at a time.
    const Config good = game->Settings;
    game->Settings.WEB_KEY = "another key";
    game->Settings.MgrWebUrl = web.address() + "/nowhere";
    game->Settings.GmsWebUrl = game->Settings.MgrWebUrl;  // no bulletins
    startGame();
    until([&] { return !question().empty(); });
    EXPECT_TRUE(traced("msg:wrong sign"));

    // The key is right again while the address is still wrong, so the next attempt gets as far as
    // the 404.
    game->Settings.WEB_KEY = good.WEB_KEY;
    confirm();
    // The trace keeps its old lines, so the new error alone is waited for, together with a fresh
    // question to the player.
    until([&] { return traced("status:404") && !question().empty(); });
    EXPECT_FALSE(shows("LoginView", "btn_start"));

    game->Settings.MgrWebUrl = good.MgrWebUrl;
    confirm();
    // untilServerShows() would wait in vain here, since the bulletins still point nowhere.
    until([&] { return shows("LoginView", "wt_server"); });
    start();
}

TEST_F(Platform, TheFifteenthTapInTheCornerShowsTheLoginsTrace) {
    startGame();
    untilServerShows();
    // Fourteen taps, after which nothing may show yet.
    for (int taps = 1; taps < 15; ++taps) tap("LoginView", "wt_showtips");
    EXPECT_FALSE(shows("LoginView", "wt_debug"));
    tap("LoginView", "wt_showtips");
    EXPECT_THAT(rowTexts("LoginView", "lv_debug"), testing::Contains(HasSubstr("请求服务器列表成功")));
    look("LoginView-trace");
    tap("LoginView", "btn_debug_close");
    EXPECT_FALSE(shows("LoginView", "wt_debug"));
    EXPECT_EQ(text("LoginView", "wt_tips"), "账号信息:guest1 版本信息：100::100");
}

TEST_F(Platform, ThePhoneCodeIsCheckedAndReachesNeitherTraceNorReport) {
    game->Settings.Debug = true;
    startGame();
    untilServerShows();
    tap("LoginView", "btn_phone");
    const auto says = [&](const char* box, const std::string& words, const char* button) {
        // Emptied first, because the wait below ends at any text and would otherwise take the
        // previous answer for the new one.
        widget<nx::RichLabel>("PhoneCheckView", "rlab_errormsg").setText("");
        type("PhoneCheckView", box, words);
        tap("PhoneCheckView", button);
        until([&] { return !text("PhoneCheckView", "rlab_errormsg").empty(); });
        return text("PhoneCheckView", "rlab_errormsg");
    };
    EXPECT_EQ(says("Editbox_phone", "123", "btn_getcode"), "获取手机验证码出错:手机不在白名单");
    EXPECT_EQ(says("Editbox_phone", "13800000000", "btn_getcode"), "获取手机验证码成功");
    EXPECT_EQ(says("Editbox_phone", "13800000000", "btn_getcode"), "获取手机验证码出错:已发送，请勿重复发送");
    EXPECT_EQ(says("Editbox_code", "1", "btn_check"), "手机验证码校验出错:验证码错误");
    // The web services leave the message in a file named after the number, and the test reads the
    // code there as the player would read it on the phone.
    const std::string code = webFolder.get("sms/13800000000");
    EXPECT_THAT(says("Editbox_code", code, "btn_check"), HasSubstr("校验成功"));
    look("PhoneCheckView-checked");

    for (const char* error : {"first fault", "second fault"}) {
        nx::protectedCall([&] { throw std::runtime_error(error); });
        // Both errors are meant to happen, so the test claims them as its own.
        claimError(error);
    }
    until([&] { return webFolder.get("reports.log").find("first fault") != std::string::npos; });
    EXPECT_FALSE(traced("second fault")) << "only a run's first error is reported";
    // In a form the code would stand between "=" and "&".
    EXPECT_FALSE(traced("=" + code + "&"));
    // In the report the trace is text within JSON, where quotes are escaped: a quoted code would
    // end in a backslash and a quote.
    EXPECT_THAT(webFolder.get("reports.log"), Not(HasSubstr('"' + code + '\\')));
}

TEST_F(Platform, VoiceFilesGoThereAndBackUnderAnyNameButNotOutOfTheirFolder) {
    startGame();
    // The length is given because the text holds a zero byte, at which the constructor would
    // otherwise stop. Line ends and dashes are there too, as they also mark the parts of an
    // upload.
    const std::string sound("Ogg\0\r\n\r\n--", 10), file = folder.put("said.ogg", sound);
    std::string outcomes;
    const auto good = [&] { outcomes += '+'; };
    const auto bad = [&] { outcomes += '-'; };
    WebUtil::uploadVoice(file, "a&b c1800000000.ogg", good, bad);
    until([&] { return outcomes.size() == 1; });
    WebUtil::downloadVoice("a&b c1800000000.ogg", folder.path() + "heard.ogg", good, bad);
    until([&] { return outcomes.size() == 2; });
    // The name would lead one folder up, so this upload must fail and add the "-".
    WebUtil::uploadVoice(file, "../1800000000.ogg", good, bad);
    until([&] { return outcomes.size() == 3; });
    EXPECT_EQ(outcomes, "++-");
    EXPECT_EQ(folder.get("heard.ogg"), sound);
    webFolder.put("updates/a", "");
    // Decoded, the path climbs out of the updates and down to the voice file uploaded above. That
    // file does exist, so the 404 means that the way to it is barred.
    EXPECT_EQ(statusOf({.url = web.address() + "/android/corvanth_9001/%2E%2E%2Fvoice/a%26b%20c1800000000.ogg"}), 404);
}

TEST_F(Platform, TheRunLogShowsItsNewestLineFirst) {
    // Overrides the fixture, so the game is entered through its own server list.
    game->Settings.IsWebServer = false;
    enterGame();
    gameData().addRuntimeLog("older");
    gameData().addRuntimeLog("newer");
    game->UI.openUI<RuntimeLogView>();
    EXPECT_THAT(rowTexts("RuntimeLogView", "lv_list"),
                ElementsAre(HasSubstr("newer"), HasSubstr("older"), HasSubstr("parseGuideServerData")));
}

TEST(WebForms, AreEncodedAndSigned) {
    // A space becomes "+", a real plus "%2B" and a line end the pair CR LF, while "-", "_", "."
    // and "~" stay as they are.
    EXPECT_EQ(Url::urlEncode("元 a+b-_.~\n"), "%E5%85%83+a%2Bb-_.~%0D%0A");
    // Small hex digits count too, CR LF turns back into one line end, and what is no whole escape,
    // such as "%zz" or "%4", is left untouched.
    EXPECT_EQ(Url::urlDecode("%e5%85%83+a%2Bb%0D%0A%zz%4"), "元 a+b\n%zz%4");
    // A name without "=" gets an empty value, and a value ends at a second "=", so "d=1=2" gives
    // "1".
    EXPECT_EQ(Url::parseURL("http://host/?a=1&b=x+y&c&d=1=2"),
              (Url::Params{{"a", "1"}, {"b", "x y"}, {"c", ""}, {"d", "1"}}));
    // The data is encoded once on its own, and once more in the body.
    EXPECT_EQ(WebUtil::makeUrlData({{"name", "元 a+b"}}, 12, "key"),
              "data=name%3D%25E5%2585%2583%2Ba%252Bb&sign=" + nx::md5("name=%E5%85%83+a%2Bb12key") + "&time=12");
}

}  // namespace
}  // namespace corvanth
