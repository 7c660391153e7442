// The boundary around every callback: what it throws is reported, and the caller goes on.
#pragma once

#include <exception>
#include <functional>
#include <utility>

namespace nx {

using ErrorHandler = std::function<void(std::exception_ptr)>;

// Returns the handler that was in place; an empty one puts back the default, which writes to the log.
ErrorHandler setErrorHandler(ErrorHandler handler);
void reportError(std::exception_ptr error) noexcept;
void logException(std::exception_ptr error);

// Returns whether the call ended without an error.
template <class Function, class... Args>
bool protectedCall(Function&& function, Args&&... args) {
    try {
        std::invoke(std::forward<Function>(function), std::forward<Args>(args)...);
        return true;
    } catch (...) {
        reportError(std::current_exception());
        return false;
    }
}

}  // namespace nx
