#include "core/utils/StackTrace.h"

#if defined(__GLIBC__)

#include <dlfcn.h>
#include <execinfo.h>

#include <cstdlib>

#include "platform/CallNames.h"

namespace {

constexpr int MOST_CALLS = 32;
thread_local void* calls[MOST_CALLS];
thread_local int callCount = 0;

}  // namespace

// A caught exception has forgotten its way, so the way is kept on throwing. The standard library's own follows.
// It has the library's name only for the linker, since compilers disagree about how that one is declared.
[[noreturn]] void throwKeepingCalls(void* thrown, void* type, void (*destroy)(void*)) asm("__cxa_throw");
void throwKeepingCalls(void* thrown, void* type, void (*destroy)(void*)) {
    using Throw = void (*)(void*, void*, void (*)(void*));
    static const auto original = reinterpret_cast<Throw>(dlsym(RTLD_NEXT, "__cxa_throw"));
    callCount = backtrace(calls, MOST_CALLS);
    original(thrown, type, destroy);
    std::abort();  // never reached
}

std::string corvanth::lastThrowTrace() {
    std::string trace;
    for (int i = 1; i < callCount; ++i) {
        const std::string name = nx::callName(calls[i]);
        if (!name.empty()) trace += "\t" + name + "\n";
    }
    return trace;
}

#else

std::string corvanth::lastThrowTrace() { return {}; }

#endif
