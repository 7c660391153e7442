/*
 * Carries account traffic between the game and the native bridge. init reads the platform's
 * settings and registers four callbacks; requests such as login go out through the bridge, and the
 * answers come back through those callbacks, which update the account in Sdk::Info and call
 * loggedIn or loggedOut. Payments and role reports are records built on describePlayer. The
 * functions role, loggedIn and loggedOut must be set before they are needed, since calling an
 * empty std::function throws.
 */
#include "core/sdk/SdkUser.h"

#include "core/sdk/PlatformBridge.h"
#include "core/sdk/Sdk.h"
#include "core/utils/LogUtil.h"
#include "platform/ProtectedCall.h"
#include "platform/io/Json.h"

namespace corvanth {
namespace {

constexpr int TEXT_GOLD = 5;

namespace json = boost::json;

// The default of -1 makes a record without a status count as a failure, because 0 means success
// here.
bool succeeded(const json::object& data) { return nx::jsonNumber(data, "status", -1) == 0; }

}  // namespace

void SdkUser::init() {
    PlatformBridge* native = _sdk.bridge();
    if (!native) return;
    _sdk.Info.setSdkInfo(native->unpack(native->getInfo()));
    // No error may travel back into native code.
    const auto guarded = [this, native](void (SdkUser::*callback)(const json::object&)) {
        // The returned function outlives this call, so it holds copies of the pointers. Both this
        // object and the bridge must still exist whenever native code calls back.
        return
            [=, this](const json::value& data) { nx::protectedCall([&] { (this->*callback)(native->unpack(data)); }); };
    };
    native->registerCallbacks(PlatformBridge::AccountCallbacks{guarded(&SdkUser::onLogin), guarded(&SdkUser::onSwitch),
                                                               guarded(&SdkUser::onPay), guarded(&SdkUser::onLogout)});
}

void SdkUser::login() {
    if (!_sdk.bridge()) return logInfo("ZEFOSDK=========login");
    _sdk.bridge()->login();
}

void SdkUser::loginRsp(const std::string& uid, const std::string& accessToken) {
    PlatformBridge* native = _sdk.bridge();
    if (!native) return logInfo("SdkUser.login");
    const json::object login{{"uid", uid}, {"token", accessToken}};
    // Android takes the login wrapped, as {"code": 0, "loginInfo": {...}}, while the other system
    // gets the uid and token at the top level.
    native->loginRsp(native->pack(_sdk.isAndroid ? json::object{{"code", 0}, {"loginInfo", login}} : login));
}

void SdkUser::switch_() {
    if (!_sdk.bridge()) return logInfo("SdkUser.switch");
    _sdk.bridge()->switchAccount();
}

void SdkUser::quit() {
    // The flag is false by default, so nothing happens unless the platform has announced a quit
    // dialog of its own.
    if (!_sdk.Info.platform.isCustomQuit) return;
    if (!_sdk.bridge()) return logInfo("SdkUser.quit");
    _sdk.bridge()->quit();
}

// Overwrites all three fields together, so that no token of an earlier account stays beside a new
// uid. An empty record therefore clears the account, which onLogout relies on.
void SdkUser::keepAccount(const json::object& data) {
    _sdk.Info.sdkUid = nx::jsonText(data, "userId");
    _sdk.Info.loginToken = nx::jsonText(data, "token");
    _sdk.Info.loginExt = nx::jsonText(data, "ext");
}

void SdkUser::onLogin(const json::object& data) {
    if (!succeeded(data)) {
        addLogMsg("SDK 登录失败，执行doBackLogin");
        return loggedOut();
    }
    keepAccount(data);
    // loggedIn needs both a uid and a token, since the web login sends both.
    if (_sdk.Info.sdkUid.empty() || _sdk.Info.loginToken.empty()) return;
    addLogMsg("SDK 登录成功，开始后台登录和请求公告 " + _sdk.Info.sdkUid + " " + nx::jsonText(data, "msg"));
    loggedIn();
}

// Replaces the stored account without calling loggedIn. WebUtil::requestLogin compares the uid and
// drops a reply that belongs to the account before the switch.
void SdkUser::onSwitch(const json::object& data) {
    if (succeeded(data)) keepAccount(data);
}

void SdkUser::onPay(const json::object& data) {
    if (succeeded(data)) logInfo("ZEFOSDK========= 支付成功");
}

void SdkUser::onLogout(const json::object& data) {
    if (!succeeded(data)) return;
    // The account is cleared first, so loggedOut already finds nobody logged in.
    keepAccount({});
    addLogMsg("SDK 账号 注销成功");
    loggedOut();
}

// The server number is text on iOS and a number elsewhere: server 12 becomes "12" or 12.
json::object SdkUser::describePlayer(const Role& role) const {
    return {{"userId", _sdk.Info.sdkUid},
            {"serverId", _sdk.isIos ? json::value(std::to_string(role.serverId)) : json::value(role.serverId)},
            {"serverName", role.serverName},
            {"playerId", role.playerId},
            {"playerName", role.playerName},
            {"playerLevel", role.playerLevel}};
}

void SdkUser::payGoods(const Order& order) {
    PlatformBridge* native = _sdk.bridge();
    if (!native) return logInfo("SdkUser.payGoods: " + order.ext);
    json::object pay = describePlayer(role());
    pay["goodsName"] = std::string(lang(TEXT_GOLD));
    pay["goodsId"] = order.item_id;
    pay["orderId"] = order.orderId;
    pay["price"] = order.amount;
    pay["notifyUrl"] = order.notifyUrl;
    pay["ext"] = order.ext;
    // The game has no values for these keys, but the record still carries them.
    for (const char* unknown : {"partyName", "vip", "balance", "currency"}) pay[unknown] = "0";
    native->payGoods(native->pack(std::move(pay)));
}

void SdkUser::notifyCreateRole() { report(&PlatformBridge::notifyCreateRole, "notifyCreateRole", "createRole", true); }
void SdkUser::notifyEnterGame() { report(&PlatformBridge::notifyEnterGame, "notifyEnterGame", "enterServer"); }
void SdkUser::notifyLevelChange() { report(&PlatformBridge::notifyLevelChange, "notifyLevelChange", "levelUp"); }

// Shared by the three notify methods, which differ in the bridge method, the scene and whether the
// character is new. Nothing is sent unless the account comes from the platform. The role is
// fetched once, so the whole record describes one moment.
void SdkUser::report(Report send, std::string_view name, std::string_view scene, bool isNew) {
    PlatformBridge* native = _sdk.bridge();
    if (!native || !_sdk.Info.platform.isSdkLogin) return;
    const Role now = role();
    json::object record = describePlayer(now);
    record["time"] = now.time;
    record["account"] = _sdk.Info.sdkUid;
    record["playerVip"] = now.playerVip;
    record["gold"] = now.gold;
    // A character just created has no guild yet and its power is "0"; in the other reports the
    // power is left blank.
    record["guildName"] = isNew ? "" : now.guildName;
    record["sceneId"] = scene;
    record["power"] = isNew ? "0" : "";
    for (const char* unknown : {"playerCreateTime", "lastLevelUpTime", "roleTime"}) record[unknown] = "";
    for (const char* unknown : {"processId", "balance"}) record[unknown] = "0";
    // Must stay before the send, which moves the record away.
    if (_sdk.isAndroid) addLogMsg("SDK打点 " + std::string(name) + " " + nx::printJson(record, "<br/>"));
    (native->*send)(native->pack(std::move(record)));
}

}  // namespace corvanth
