/*
 * Errors caught at a callback boundary go to one replaceable handler, by default the log.
 */
#include "platform/ProtectedCall.h"

#include <mutex>
#include <string>

#include "platform/Log.h"

namespace nx {
namespace {

std::mutex handlerLock;
ErrorHandler current = logException;

}  // namespace

ErrorHandler setErrorHandler(ErrorHandler handler) {
    std::lock_guard lock(handlerLock);
    return std::exchange(current, handler ? std::move(handler) : logException);
}

void reportError(std::exception_ptr error) noexcept {
    try {
        ErrorHandler handler;
        {
            std::lock_guard lock(handlerLock);
            // Copied, so that the handler runs unlocked and may itself set a handler or report an
            // error without a deadlock.
            handler = current;
        }
        handler(error);
    } catch (...) {
        // A handler that fails must not take the frame with it.
    }
}

void logException(std::exception_ptr error) {
    try {
        // Rethrowing gives access to the type and text inside the pointer.
        std::rethrow_exception(error);
    } catch (const std::exception& e) {
        logEvent(LogLevel::LL_ERROR, e.what());
    } catch (...) {
        logEvent(LogLevel::LL_ERROR, "unknown error");
    }
}

}  // namespace nx
