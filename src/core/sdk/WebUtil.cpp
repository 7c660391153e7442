/*
 * Builds the game's requests to its web services and sorts the replies. The request functions
 * collect parameters from Sdk::Info and the current role, choose a service address and hand both
 * to openUrlByPostJson, which signs, sends and then calls one of the handlers in Outcomes. Voice
 * files take a separate way through openUrlWithVoice, without signature or JSON. Replies come
 * after the calling function has returned, so handlers hold copies of what they need.
 */
#include "core/sdk/WebUtil.h"

#include "config/defines/GameDefine.h"
#include "core/GameMode.h"
#include "core/sdk/Sdk.h"
#include "core/update/VersionData.h"
#include "core/utils/Common.h"
#include "core/utils/LogUtil.h"
#include "platform/Engine.h"
#include "platform/device/Clock.h"
#include "platform/io/Json.h"
#include "platform/io/Md5.h"
#include "platform/web/HttpClient.h"

namespace corvanth::WebUtil {
namespace {

using boost::json::object;
using std::to_string;
using Url::Params;

// The web services report success as 1, unlike the native records in SdkUser, where it is 0.
constexpr int STATUS_SUCCESS = 1;

// Where a request can end: success for a reply with status 1, failure for a reply with another
// status or unreadable text, silence when the HTTP request itself failed. Each may be empty.
// isLogged governs the line about the request, not those about errors.
struct Outcomes {
    Reply success = {}, failure = {};
    Done silence = {};
    bool isLogged = true;
};

const SdkInfo& info() { return Game->Sdk.Info; }
std::string getPfid() { return to_string(info().platform.pf_id); }
std::int64_t deviceTime() { return nx::Engine::get().clock().deviceSeconds(); }

std::string getPackageVersion() {
    const std::string version = runningVersion(Game->Files);
    return version.empty() ? "unknown" : version;
}

// insert leaves existing names alone, so a value the caller has already set is kept.
Params withChannels(Params params = {}) {
    params.insert({{"pf_id", getPfid()},
                   {"channel_id", to_string(info().platform.channel)},
                   {"sub_channel_id", to_string(info().platform.subChannel)}});
    return params;
}

// Before the platform's login there is no account, and no parameter for it.
Params withAccount(const std::string& name, Params params) {
    if (!info().sdkUid.empty()) params[name] = info().sdkUid;
    return params;
}

// The order of wrapping does not matter, as each helper adds different names. The role function
// must have been set by the login.
Params withPlayer(Params params) {
    const SdkUser::Role role = Game->Sdk.User.role();
    params.insert({{"srv_id", to_string(role.serverId)}, {"player_id", role.playerId}});
    return withChannels(withAccount("account_id", std::move(params)));
}

// With pf_id 7 and PfName "abc", the path "/User/Login" becomes "/User/Login/g/4/pf/7/p/abc"
// behind the service's base address.
std::string sdkAddress(std::string_view path) {
    return Game->Settings.SDKWebUrl + std::string(path) + "/g/4/pf/" + getPfid() + "/p/" + Game->Settings.PfName;
}
std::string mgrAddress(std::string_view path) { return Game->Settings.MgrWebUrl + std::string(path) + "/g/4"; }
std::string gmsAddress(std::string_view path) { return Game->Settings.GmsWebUrl + std::string(path) + "/g/4"; }

// The server that the game started itself has its own key. The added slash makes the match end
// with the whole base address; without it a server on port 80 would also match an address on port
// 8080.
const std::string& keyFor(const std::string& address) {
    const LocalAddress& own = Game->Sdk.own;
    return address.starts_with(own.webUrl() + "/") ? own.key : Game->Settings.WEB_KEY;
}

// For the login's trace, which anybody can open: without the platform's token and the phone code.
std::string describe(const std::string& address, const Params& params) {
    // Parameters a=1, sid=x and b=2 give "?a=1&b=2". The text is for reading in the log and is not
    // what gets sent.
    std::string pairs;
    for (const auto& [name, value] : params)
        if (name != "sid" && name != "code") pairs += (pairs.empty() ? "" : "&") + name + "=" + value;
    return address + "?" + pairs;
}

void openUrlByPostJson(const std::string& address, const Params& params, Outcomes on) {
    // When the web services are not in use, none of the handlers is called, so a caller must not
    // wait for one.
    if (!isInUse()) return;
    const std::string asked = describe(address, params);
    if (on.isLogged) addLogMsg("请求后台地址 " + asked);
    nx::HttpRequest request{.url = address, .form = makeUrlData(params, deviceTime(), keyFor(address))};
    // The description and the handlers move into the callback, since both are needed when the
    // answer arrives.
    Game->Web.send(std::move(request), [asked, on = std::move(on)](const nx::HttpReply& answer) {
        if (!answer.ok()) {
            // Without a silence handler a failed connection passes without even a log line.
            if (!on.silence) return;
            addLogMsg("请求后台错误 url:" + asked +
                      " status:" + (answer.status ? to_string(answer.status) : "unknown"));
            return on.silence();
        }
        // What is no JSON, such as a hotel's login page, is a failure like any other.
        boost::json::error_code ignored;
        // With an error code given, parse returns null instead of throwing. Null, like any other
        // value that is not an object, becomes an empty object below, which has no status and so
        // ends in the failure branch.
        const boost::json::value parsed = boost::json::parse(answer.text, ignored);
        const object reply = parsed.is_object() ? parsed.get_object() : object();
        if (nx::jsonNumber(reply, "status") == STATUS_SUCCESS) return on.success ? on.success(reply) : void();
        addLogMsg("请求后台错误 url:" + asked + " errorCode:" + nx::jsonText(reply, "errorcode") +
                  " msg:" + nx::jsonText(reply, "message"));
        if (on.failure) on.failure(reply);
    });
}

// Gives one handler to both kinds of failure. An empty one must not be wrapped: the lambda around
// it would count as set, and calling it would throw.
Outcomes orElse(Reply success, const Done& failed) {
    if (!failed) return {std::move(success)};
    return {.success = std::move(success), .failure = [failed](const object&) { failed(); }, .silence = failed};
}

std::string dataText(const object& reply, std::string_view name) { return nx::jsonText(dataOf(reply), name); }

// The code the player typed is not among these; requestPhoneCodeCheck adds it.
Params phoneParams() {
    return {
        {"pf_id", getPfid()}, {"version", to_string(info().device.versionCode)}, {"phone", info().device.phoneNumber}};
}

// Shared by upload and download, which differ in the request they pass in. The HTTP result alone
// decides between success and failure, and either handler may be empty. isInUse is not consulted
// here.
void openUrlWithVoice(std::string_view path, const std::string& fileName, nx::HttpRequest request, Done success,
                      Done failure) {
    constexpr std::size_t DIGITS = 10, ENDING = 4;
    // The time is the ten characters before a four-character ending: "ab1234567890.ogg" has 16
    // characters, so the part starts at 2 and gives "1234567890". A name shorter than 14 gives an
    // empty time, where the subtraction would otherwise wrap around.
    const std::string time =
        fileName.size() < DIGITS + ENDING ? "" : fileName.substr(fileName.size() - DIGITS - ENDING, DIGITS);
    request.url =
        Url::makeURL(Game->Settings.VoiceWebUrl + std::string(path), {{"fileName", fileName}, {"time", time}});
    Game->Web.send(std::move(request), [=](const nx::HttpReply& reply) {
        if (const Done& tell = reply.ok() ? success : failure) tell();
    });
}

}  // namespace

// Phones qualify whatever the setting says, and so does a bridge posing as one. Other systems need
// IsWebServer, and Windows is left out even then.
bool isInUse() { return Game->Sdk.isPhone() || (Game->Settings.IsWebServer && !Game->Sdk.isWin32); }

// The parameters are joined into one text, which becomes a single field of the outer form. The
// signature covers that text, the time and the key in this order: "a=1", 50 and "k" are hashed as
// "a=150k". The service has to build the same string, so neither the order nor the time may differ
// between the hash and the form. The key itself is not sent.
std::string makeUrlData(const Params& params, std::int64_t time, const std::string& key) {
    const std::string data = Url::makeData(params), second = to_string(time);
    return Url::makeData({{"data", data}, {"time", second}, {"sign", nx::md5(data + second + key)}});
}

// Returns a reference into the reply, or to a shared empty object when data is missing or not an
// object. It must not be used after the reply is gone.
const object& dataOf(const object& reply) {
    static const object NOTHING;
    const boost::json::value* data = reply.if_contains("data");
    return data && data->is_object() ? data->get_object() : NOTHING;
}

// Everything that is not a phone counts as 3.
int getDevOS() { return Game->Sdk.isAndroid ? 1 : Game->Sdk.isIos ? 2 : 3; }

void requestServerList(std::optional<int> group, Reply success, Done failed) {
    Params params = withChannels(withAccount("user_name", {{"player_info", "1"}, {"recent_login_srv", "1"}}));
    // Without a group the parameter is left out altogether, which differs from asking for group 0.
    if (group) params["srv_group"] = to_string(*group);
    openUrlByPostJson(mgrAddress("/ApiServer/getPfSrvList"), params, orElse(std::move(success), failed));
}

// A refusal still calls done, with an empty address, so the caller can tell it from a request that
// got no answer, which calls silence. The version joins the installed code and the system: code 5
// on Android gives "5.1".
void requestUpdate(std::function<void(const std::string& address)> done, Done silence) {
    const Params params{{"pf_id", getPfid()},
                        {"channel_id", to_string(info().platform.channel)},
                        {"version", to_string(info().device.versionCode) + "." + to_string(getDevOS())},
                        {"devOS", to_string(getDevOS())}};
    openUrlByPostJson(mgrAddress("/ApiServer/getHotUpdateInfo"), params,
                      {.success = [done](const object& reply) { done(dataText(reply, "hot_update_url")); },
                       .failure = [done](const object&) { done({}); },
                       .silence = std::move(silence)});
}

// No silence handler is passed, so a failed connection calls neither function; the same holds for
// the check below.
void requestPhoneCode(Reply success, Reply failure) {
    openUrlByPostJson(mgrAddress("/PhoneCode/sendCode"), phoneParams(), {std::move(success), std::move(failure)});
}

void requestPhoneCodeCheck(Reply success, Reply failure) {
    Params params = phoneParams();
    params["code"] = info().device.phoneCode;
    openUrlByPostJson(mgrAddress("/PhoneCode/checkCode"), params, {std::move(success), std::move(failure)});
}

// The address goes to the browser and not through the game's HTTP client, so its parameters travel
// in the link itself, without a signature.
void openPackUrl() {
    Game->Sdk.Util.openUrl(Url::makeURL(mgrAddress("/ApiServer/newPackageUploadJump"),
                                        {{"pf_id", getPfid()}, {"channel_id", to_string(info().platform.channel)}}));
}

void requestLogin(std::function<void(const std::string& accessToken)> success, Done failed) {
    const Params params = withAccount("account_id", {{"channel_id", "1"},
                                                     {"pf_id", "1"},
                                                     {"pgid", "0"},
                                                     {"sub_channel_id", "1"},
                                                     {"sid", info().loginToken},
                                                     {"devOS", to_string(getDevOS())},
                                                     {"adult", to_string(ADULT)}});
    // The uid is copied when the request is made and compared when the reply comes, so a token for
    // an earlier account is not handed on. Both handlers must be set: a reply without a token
    // calls failed directly.
    const auto onReply = [success = std::move(success), failed, account = info().sdkUid](const object& reply) {
        if (account != info().sdkUid) return;  // he has switched meanwhile
        const std::string token = dataText(reply, "access_token");
        token.empty() ? failed() : success(token);
    };
    openUrlByPostJson(sdkAddress("/User/Login"), params, orElse(onReply, failed));
}

// Payment takes two steps: the web service first creates an order, and its number and notify
// address then go to the platform through SdkUser::payGoods. Without an order number the second
// step does not happen.
void requestPayGoods(const std::string& goodsId, double yuan, int moneyType) {
    const SdkUser::Role role = Game->Sdk.User.role();
    const Params params = withPlayer({{"devOS", to_string(getDevOS())},
                                      {"player_name", role.playerName},
                                      {"level", to_string(role.playerLevel)},
                                      {"itemId", goodsId},
                                      {"money", Common::toText(yuan)},
                                      {"moneyType", to_string(moneyType)}});
    const auto pay = [=](const object& reply) {
        const std::string order = dataText(reply, "order_id");
        if (order.empty()) return logWarn("支付失败 errorcode= msg=no order");
        // Order 9 for item 3 on platform 1 gives the ext "orderId=9#itemId=3#pf_id=1".
        Game->Sdk.User.payGoods({.orderId = order,
                                 .notifyUrl = dataText(reply, "url"),
                                 .ext = "orderId=" + order + "#itemId=" + goodsId + "#pf_id=" + getPfid(),
                                 .item_id = goodsId,
                                 .amount = yuan});
    };
    const auto refused = [](const object& reply) {
        logWarn("支付失败 errorcode=" + nx::jsonText(reply, "errorcode") + " msg=" + nx::jsonText(reply, "message"));
    };
    openUrlByPostJson(sdkAddress("/Pay/order"), params, {pay, refused});
}

void requestLoginBulletin(Reply success, Reply failure) {
    openUrlByPostJson(gmsAddress("/Api/Bulletin/getLoginBulletins"), withChannels(),
                      {std::move(success), std::move(failure)});
}

void requestUpdateBulletin(Reply success, Reply failure) {
    openUrlByPostJson(gmsAddress("/Api/Bulletin/getUpdateBulletin"), withChannels(),
                      {std::move(success), std::move(failure)});
}

void requestPhoneIP() {
    // isInUse would let a phone through even with the web services switched off, so the setting is
    // checked here as well.
    if (!Game->Settings.IsWebServer) return;
    const auto keep = [](const object& reply) {
        // In this reply data is plain text and not an object, so dataOf would find nothing. The
        // old address stays when it is missing.
        Game->Sdk.Info.device.IP = nx::jsonText(reply, "data", info().device.IP);
    };
    openUrlByPostJson(gmsAddress("/IpInfo/getClientIP"), {}, {keep});
}

// Reports how far the login has come, with no handlers, since nothing waits for the result.
// Turning off isLogged keeps each step from adding a request line to the login's trace.
void uploadLoginStep(int step) {
    if (!Game->Settings.IsWebServer) return;
    const SdkInfo::Device& device = info().device;
    const Params params = withPlayer({{"version", getPackageVersion()},
                                      {"devOS", to_string(getDevOS())},
                                      {"devVer", device.versionRelease},
                                      {"device", device.model},
                                      {"deviceId", device.deviceId},
                                      {"uuid", device.deviceId},
                                      {"mobile", device.phoneNumber},
                                      {"ip", device.IP},
                                      {"step", to_string(step)},
                                      {"deviceTime", to_string(deviceTime())}});
    openUrlByPostJson(gmsAddress("/Api/ClientServer/loginStepLogs"), params, {.isLogged = false});
}

// The service names the player differently here, as playerId and not player_id, so withPlayer does
// not fit and the fields are listed by hand. The uid goes out under two names, and under neither
// before the platform's login.
void uploadError(const std::string& report) {
    const SdkUser::Role role = Game->Sdk.User.role();
    const Params params = withChannels({{"version", getPackageVersion()},
                                        {"devOS", to_string(getDevOS())},
                                        {"mobile", info().device.phoneNumber},
                                        {"srv_id", to_string(role.serverId)},
                                        {"device", info().describeDevice()},
                                        {"content", report},
                                        {"playerId", role.playerId},
                                        {"playerName", role.playerName},
                                        {"level", to_string(role.playerLevel)},
                                        {"deviceTime", to_string(deviceTime())}});
    openUrlByPostJson(gmsAddress("/Api/ClientServer/clientBugLogs"),
                      withAccount("accountId", withAccount("accountName", params)), {});
}

// The ip here is the game server's, whereas uploadLoginStep sends the device's own under the same
// name.
void uploadUserQuestion(const UserQuestion& question, Reply success, Reply failure) {
    const Params params = withPlayer({{"player_name", Game->Sdk.User.role().playerName},
                                      {"ip", Game->Sdk.User.role().serverIp},
                                      {"type", to_string(question.type)},
                                      {"node", to_string(question.node)},
                                      {"sub_node", to_string(question.sub_node)},
                                      {"title", question.title},
                                      {"content", question.content}});
    openUrlByPostJson(gmsAddress("/Api/ClientServer/userQuestion"), params, {std::move(success), std::move(failure)});
}

// The file is the local path to send, while fileName is the name on the service and also supplies
// the time.
void uploadVoice(const std::string& file, const std::string& fileName, Done success, Done failure) {
    openUrlWithVoice("/Index/upload", fileName, {.upload = {{"inputfile", file}}}, std::move(success),
                     std::move(failure));
}

// The reply's body is meant for the file saveTo, so the handlers learn only whether the request
// succeeded.
void downloadVoice(const std::string& fileName, const std::string& saveTo, Done success, Done failure) {
    openUrlWithVoice("/Index/index", fileName, {.saveTo = saveTo}, std::move(success), std::move(failure));
}

}  // namespace corvanth::WebUtil
