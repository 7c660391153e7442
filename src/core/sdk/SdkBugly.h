// Where a native crash reporter would start. The game reports its errors itself, with WebUtil::uploadError.
#pragma once

namespace corvanth {

struct SdkBugly {
    void init() {}
};

}  // namespace corvanth
