/*
 * Compares the installed version file with the update server's and tells the caller whether the
 * installed one is the newest. init() has to read the local file first, for checkVersion() does
 * nothing without it or while a check is running. fetchVersion() asks again after a failed reply
 * as long as retries are left.
 */
#include "package/hotupdate/HotUpdateController.h"

#include <random>

#include "core/GameMode.h"
#include "core/utils/LogUtil.h"
#include "platform/ProtectedCall.h"
#include "platform/io/Files.h"
#include "platform/web/HttpClient.h"

namespace corvanth {

void HotUpdateController::init() {
    BaseController::init();
    if (!Game->Files.exists(VERSION_PATH)) return;
    // _version is assigned only after parse() returns, so a file it throws on leaves no version.
    nx::protectedCall([this] { _version = VersionInfo::parse(Game->Files.read(VERSION_PATH).value_or("")); });
}

void HotUpdateController::checkVersion(std::function<void(bool isNewest)> answered) {
    if (_running || !_version) return;
    _running = true;
    fetchVersion(std::move(answered));
}

void HotUpdateController::fetchVersion(std::function<void(bool)> answered) {
    constexpr int HTTP_OK = 200;
    // A new address each time, so that nothing between us and the server answers from memory.
    const std::string address = Game->Settings.UpdateUrl + "/" + std::string(VERSION_PATH) +
                                "?v=" + std::to_string(std::random_device{}() % 65536 + 1);
    addLogMsg("对比文件，热更新地址：" + address);
    Game->Web.send({.url = address}, [this, answered = std::move(answered)](const nx::HttpReply& reply) {
        if (reply.status != HTTP_OK && _retries > 0) {
            --_retries;
            return fetchVersion(answered);
        }
        // Cleared only after the last retry, so no second check starts in between.
        _running = false;
        // After the last failure the caller is not called back.
        if (reply.status != HTTP_OK) return addLogMsg("对比文件失败");
        answered(checkIsNewest(*_version, VersionInfo::parse(reply.text)));
    });
}

}  // namespace corvanth
