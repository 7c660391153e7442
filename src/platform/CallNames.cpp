/*
 * Takes the call stack with glibc's backtrace and turns its addresses into readable names; without
 * glibc both functions return empty results.
 */
#include "platform/CallNames.h"

#if defined(__GLIBC__)

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>

#include <cstdlib>
#include <memory>

std::vector<void*> nx::callsToHere() {
    constexpr int MOST = 32;
    std::vector<void*> calls(MOST);
    calls.resize(static_cast<std::size_t>(backtrace(calls.data(), MOST)));
    if (!calls.empty()) calls.erase(calls.begin());  // this one
    return calls;
}

std::string nx::callName(void* call) {
    Dl_info info;
    if (!dladdr(call, &info) || !info.dli_sname) return {};
    // The demangled name comes from malloc, so free releases it; a plain C name yields null and is
    // returned as it stands.
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(info.dli_sname, nullptr, nullptr, nullptr), std::free);
    return name ? name.get() : info.dli_sname;
}

#else

std::vector<void*> nx::callsToHere() { return {}; }
std::string nx::callName(void*) { return {}; }

#endif
