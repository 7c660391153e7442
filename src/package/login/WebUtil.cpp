#include "package/login/WebUtil.h"

#include "core/GameMode.h"
#include "core/utils/LogUtil.h"
#include "core/utils/Utility.h"
#include "package/global/GlobalController.h"
#include "package/login/LoginController.h"
#include "package/login/model/LoginModel.h"
#include "platform/Engine.h"
#include "platform/device/Clock.h"
#include "platform/device/Device.h"
#include "platform/io/Json.h"
#include "platform/io/Md5.h"
#include "platform/web/HttpClient.h"

namespace corvanth::WebUtil {
namespace {

constexpr int HTTP_OK = 200, STATUS_SUCCESS = 1;

std::string makeData(const Params& params) {
    std::string data;
    for (const auto& [name, value] : params)
        data += (data.empty() ? "" : "&") + utility::urlEncode(name) + "=" + utility::urlEncode(value);
    return data;
}

Params platformParams() {
    const Sdk& sdk = Game->Sdk;
    return {{"pf_id", std::to_string(sdk.pf_id)},
            {"channel_id", std::to_string(sdk.channel)},
            {"sub_channel_id", std::to_string(sdk.subChannel)}};
}

std::int64_t deviceTime() { return nx::Engine::get().clock().deviceSeconds(); }

}  // namespace

std::string makeUrlData(const Params& params, std::int64_t time, const std::string& key) {
    const std::string data = makeData(params), second = std::to_string(time);
    return makeData({{"data", data}, {"time", second}, {"sign", nx::md5(data + second + key)}});
}

void openUrlByPostJson(const std::string& url, const Params& params, Reply done) {
    if (!Game->Device.info.isPhone()) return;
    nx::HttpRequest request{.url = url, .form = makeUrlData(params, deviceTime(), Game->Settings.WEB_KEY)};
    Game->Web.send(std::move(request), [url, done = std::move(done)](const nx::HttpReply& answer) {
        if (answer.status != HTTP_OK) return logWarn("no answer from " + url);
        const boost::json::value reply = nx::parseJson(answer.text);
        const boost::json::object& object = reply.as_object();
        if (nx::jsonMember(object, "status", 0) != STATUS_SUCCESS)
            return addLogMsg("请求后台错误 url:" + url + " msg:" + nx::jsonMember<std::string>(object, "message", ""));
        if (done) done(object);
    });
}

void requestServerList(std::optional<int> group, Reply done) {
    Params params = platformParams();
    params.insert(params.end(), {{"player_info", "1"}, {"recent_login_srv", "1"}});
    if (!Game->Sdk.uid.empty()) params.emplace_back("user_name", Game->Sdk.uid);
    if (group) params.emplace_back("srv_group", std::to_string(*group));
    openUrlByPostJson(Game->Settings.MgrWebUrl + "/ApiServer/getPfSrvList/g/4", params, std::move(done));
}

void requestLoginBulletin(Reply done) {
    openUrlByPostJson(Game->Settings.GmsWebUrl + "/Api/Bulletin/getLoginBulletins/g/4", platformParams(),
                      std::move(done));
}

void uploadLoginStep(int step) {
    if (!Game->Settings.IsWebServer) return;
    const LoginModel& login = model<LoginModel>();
    const nx::DeviceInfo& device = Game->Device.info;
    Params params = platformParams();
    params.insert(params.end(), {{"devOS", std::to_string(getDevOS())},
                                 {"devVer", device.versionRelease},
                                 {"device", device.model},
                                 {"deviceId", device.deviceId},
                                 {"uuid", device.deviceId},
                                 {"srv_id", std::to_string(login.server_id)},
                                 {"account_id", login.user_name},
                                 {"player_id", login.playerId.text()},
                                 {"step", std::to_string(step)},
                                 {"deviceTime", std::to_string(deviceTime())}});
    openUrlByPostJson(Game->Settings.GmsWebUrl + "/Api/ClientServer/loginStepLogs/g/4", params);
}

void uploadError(const std::string& report) {
    const LoginModel& login = model<LoginModel>();
    const nx::DeviceInfo& device = Game->Device.info;
    const boost::json::object about{
        {"deviceId", device.deviceId}, {"model", device.model}, {"versionRelease", device.versionRelease}};
    Params params = platformParams();
    params.insert(params.end(), {{"devOS", std::to_string(getDevOS())},
                                 {"srv_id", std::to_string(login.server_id)},
                                 {"accountId", login.user_name},
                                 {"accountName", login.user_name},
                                 {"device", boost::json::serialize(about)},
                                 {"content", report},
                                 {"playerId", login.playerId.text()},
                                 {"deviceTime", std::to_string(deviceTime())}});
    if (const auto* global = findCtrl<GlobalController>()) {
        params.emplace_back("playerName", global->kingData.kingName);
        params.emplace_back("level", std::to_string(global->kingData.level));
    }
    openUrlByPostJson(Game->Settings.GmsWebUrl + "/Api/ClientServer/clientBugLogs/g/4", params);
}

int getDevOS() {
    switch (Game->Device.info.system) {
        case nx::System::Android:
            return 1;
        case nx::System::Ios:
            return 2;
        default:
            return 3;
    }
}

}  // namespace corvanth::WebUtil
