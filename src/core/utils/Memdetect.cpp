/*
 * Counts requests for memory under the call stack they came from and writes a table of the source
 * places behind them. While recording is on, the global operator new, or a hook under the address
 * sanitizer, passes the size to record, which adds it to the map in statistics. Stopping turns the
 * stack addresses into lines with addr2line, merges stacks that share a place and sorts them by
 * size. Where glibc is absent there are no stacks, and the whole sum stands under Unknown.
 */
#include "core/utils/Memdetect.h"

#include <algorithm>
#include <array>
#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <map>
#include <memory>
#include <new>
#include <string_view>
#include <vector>

#include "core/utils/LogUtil.h"

#if defined(__GLIBC__)
#include <execinfo.h>
#include <link.h>
#include <unistd.h>
#endif

#if defined(__has_feature)
#if __has_feature(address_sanitizer)
#define CORVANTH_ADDRESS_SANITIZER
#include <sanitizer/allocator_interface.h>
#endif
#endif

namespace corvanth {
namespace {

struct Growth {
    std::int64_t count = 0;
    double kilobytes = 0;
    void add(const Growth& other) {
        count += other.count;
        kilobytes += other.kilobytes;
    }
};

using Calls = std::array<void*, 16>;  // the innermost first
struct Statistics {
    bool byFile = false;
    std::map<Calls, Growth> growths;
};

// Memory is asked for before and after every other object's life, so this is no part of the game object.
std::unique_ptr<Statistics> statistics = std::make_unique<Statistics>();
// Turned on only after statistics exists and off before it goes, so record may use the pointer
// unchecked. Other threads see their own false.
thread_local bool recording = false;

void record(std::size_t bytes) {
    // The map below takes memory too; with the flag still on, operator new would call record again
    // without end.
    recording = false;  // what this takes itself is nobody's
    // Zeroed, so that the unused places of a stack with fewer than 16 calls do not tell equal
    // stacks apart.
    Calls calls{};
#if defined(__GLIBC__)
    backtrace(calls.data(), static_cast<int>(calls.size()));
#endif
    statistics->growths[calls].add({1, static_cast<double>(bytes) / 1024});
    recording = true;
}

#if defined(__GLIBC__)

// Where the program's own code would lie without having been moved.
std::uintptr_t inProgram(void* call) {
    Dl_info info;
    link_map* object = nullptr;
    if (!call || !dladdr1(call, &info, reinterpret_cast<void**>(&object), RTLD_DL_LINKMAP)) return 0;
    const bool isProgram = object && object->l_name[0] == '\0';
    // The load offset is taken off because addr2line expects addresses as in the file:
    // 0x555555555200 loaded at 0x555555554000 gives 0x11ff.
    return isProgram ? reinterpret_cast<std::uintptr_t>(call) - object->l_addr - 1 : 0;  // the call, not what follows
}

// Of each address the file and line, "src/a.cpp:12", and those that it was made part of.
std::map<std::uintptr_t, std::vector<std::string>> linesOf(const std::map<Calls, Growth>& growths) {
    std::map<std::uintptr_t, std::vector<std::string>> lines;
    for (const auto& [calls, growth] : growths)
        for (void* call : calls)
            if (const std::uintptr_t at = inProgram(call)) lines[at];
    const std::unique_ptr<std::FILE, decltype(&std::fclose)> asked(std::tmpfile(), std::fclose);
    if (!asked) return lines;
    for (const auto& [at, names] : lines) std::fprintf(asked.get(), "0x%lx\n", static_cast<unsigned long>(at));
    // The child process opens the file itself and would not see what is still in this buffer.
    std::fflush(asked.get());
    std::rewind(asked.get());
    // By number, as /proc/self would mean the shell or addr2line in the child.
    const std::string self = "/proc/" + std::to_string(getpid());
    const std::string command =
        "addr2line -a -i -e " + self + "/exe < " + self + "/fd/" + std::to_string(fileno(asked.get())) + " 2>/dev/null";
    const std::unique_ptr<std::FILE, decltype(&pclose)> answer(popen(command.c_str(), "r"), pclose);
    std::vector<std::string>* names = nullptr;
    for (char text[4096]; answer && std::fgets(text, sizeof text, answer.get());) {
        // Cut at the first blank, so that an addition such as " (discriminator 3)" does not stay
        // with the line number.
        const std::string_view line(text, std::string_view(text).find_first_of(" \n"));
        if (line.starts_with("0x"))
            names = &lines[std::strtoul(text, nullptr, 16)];
        else if (names && !line.starts_with('?') && !line.ends_with('?'))
            names->emplace_back(line);
    }
    return lines;
}

#else

std::uintptr_t inProgram(void*) { return 0; }
std::map<std::uintptr_t, std::vector<std::string>> linesOf(const std::map<Calls, Growth>&) { return {}; }

#endif

// The innermost line of our own: the standard library's say nothing.
std::string placeOf(const Calls& calls, const std::map<std::uintptr_t, std::vector<std::string>>& lines, bool byFile) {
    for (void* call : calls) {
        const auto found = lines.find(inProgram(call));
        if (found == lines.end()) continue;
        // Code made inline has several lines here, the innermost first.
        for (const std::string& line : found->second) {
            if (line.starts_with("/usr/") || line.find("Memdetect.cpp") != std::string::npos) continue;
            // "src/a.cpp:12" becomes "src/a.cpp" by file and "src/a.cpp__12" by line.
            const std::size_t colon = line.rfind(':');
            const std::string file = line.substr(0, colon);
            return byFile ? file : file + "__" + line.substr(colon + 1);
        }
    }
    return "Unknown";
}

}  // namespace

void Memdetect::startRecordAlloc(bool byFile) {
    if (recording) return stopRecordAllocAndDumpStat();
    statistics = std::make_unique<Statistics>(Statistics{byFile, {}});
#if defined(CORVANTH_ADDRESS_SANITIZER)
    // Static, so that a later start does not install the hooks again.
    static const int hooked = __sanitizer_install_malloc_and_free_hooks(
        [](const volatile void*, std::size_t bytes) {
            if (recording) record(bytes);
        },
        [](const volatile void*) {});
    if (!hooked) logError("the sanitizer does not tell of memory");
#endif
    recording = true;
}

void Memdetect::stopRecordAllocAndDumpStat(const std::string& file) {
    // Off first: the report takes memory itself and would change the map while reading it.
    recording = false;
    if (!statistics) return;
    std::ofstream report(file);
    // The statistics stay, so another call with a different name can still write them.
    if (!report) return logError("can't open file:" + file);
    const auto lines = linesOf(statistics->growths);
    std::map<std::string, Growth> places;
    for (const auto& [calls, growth] : statistics->growths)
        places[placeOf(calls, lines, statistics->byFile)].add(growth);
    std::vector<std::pair<std::string, Growth>> sorted(places.begin(), places.end());
    std::ranges::sort(sorted, std::greater{}, [](const auto& place) { return place.second.kilobytes; });
    report << "fileLine, count, mem K, avg K\n" << std::fixed;
    for (const auto& [place, growth] : sorted)
        report << place << ", " << growth.count << ", " << growth.kilobytes << ", "
               << growth.kilobytes / static_cast<double>(growth.count) << "\n";
    statistics.reset();
}

}  // namespace corvanth

#if !defined(CORVANTH_ADDRESS_SANITIZER)

// As the standard library's own, which goes on giving back what this takes.
void* operator new(std::size_t bytes) {
    if (corvanth::recording) [[unlikely]]
        corvanth::record(bytes);
    while (true) {
        // malloc may answer a request for 0 bytes with null, which would look like a failure here,
        // so at least 1 is asked for.
        if (void* memory = std::malloc(std::max<std::size_t>(bytes, 1))) return memory;
        // The handler may free memory for another try, or throw to end the loop.
        const std::new_handler makeRoom = std::get_new_handler();
        if (!makeRoom) throw std::bad_alloc();
        makeRoom();
    }
}

#endif
