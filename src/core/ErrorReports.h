// What becomes of an error that a boundary has caught, on whichever thread: it goes to the log, developers see it, and
// the first of a run is uploaded.
#pragma once

#include <memory>

#include "platform/ProtectedCall.h"

namespace nx {
class GameThread;
}

namespace corvanth {

class ErrorReports {
public:
    explicit ErrorReports(nx::GameThread& gameThread);
    ~ErrorReports();
    ErrorReports(const ErrorReports&) = delete;
    ErrorReports& operator=(const ErrorReports&) = delete;

private:
    const std::shared_ptr<bool> _alive = std::make_shared<bool>();
    nx::ErrorHandler _former;
};

}  // namespace corvanth
