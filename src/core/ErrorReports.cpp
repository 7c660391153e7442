/*
 * Puts an error handler in place for as long as an ErrorReports lives. The handler drops what is
 * merely held back, builds the report on the thread that calls it, and publishes it on the thread
 * that made the object, directly or by a post.
 */
#include "core/ErrorReports.h"

#include <string>
#include <thread>
#include <utility>

#include "config/Lang.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/mvc/TipsMessage.h"
#include "core/net/Network.h"
#include "core/utils/DebugOverlay.h"
#include "core/utils/LogUtil.h"
#include "core/utils/StackTrace.h"
#include "platform/GameThread.h"

namespace corvanth {
namespace {

std::string messageOf(std::exception_ptr error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        return known.what();
    } catch (...) {
        return "unknown error";
    }
}

// True for what is no error.
bool isHeldBack(std::exception_ptr error) {
    constexpr int TEXT_ANSWER_TO_COME = 500064;
    try {
        std::rethrow_exception(error);
    } catch (const HeldBack& tap) {
        if (!tap.isDoubleTap) showTips(lang(Game->Network.mayPay() ? Texts::TOO_FAST : TEXT_ANSWER_TO_COME));
        return true;
    } catch (...) {
        return false;
    }
}

// The exchange empties uploadError before the call, so a further error finds no uploader, even one
// that comes up during the upload.
void publish(const std::string& report) {
    Game->LogUtil.logError(report);
    if (Game->Settings.Debug) DebugOverlay::showError(report);
    if (const auto upload = std::exchange(Game->uploadError, nullptr)) upload(report);
}

}  // namespace

ErrorReports::ErrorReports(nx::GameThread& gameThread) {
    // A posted report may run after this object is gone. The weak pointer tells it so, and it is
    // then only logged. The bool behind _alive is never read.
    _former = nx::setErrorHandler(
        [&gameThread, own = std::this_thread::get_id(), alive = std::weak_ptr(_alive)](std::exception_ptr error) {
            if (isHeldBack(error)) return;
            const std::string report = "\n\t" + messageOf(error) + "\n" + lastThrowTrace();
            if (std::this_thread::get_id() == own) return publish(report);
            // Widgets and web requests belong to the game thread.
            gameThread.post([alive, report] { alive.expired() ? logError(report) : publish(report); });
        });
}

// Handlers nest: of two such objects, the later has to go first, or a former handler comes back
// out of turn.
ErrorReports::~ErrorReports() { nx::setErrorHandler(std::move(_former)); }

}  // namespace corvanth
