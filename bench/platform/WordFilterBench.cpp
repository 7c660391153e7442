// A screen full of chat against a long word list, next to merely counting its characters.
#include <benchmark/benchmark.h>

#include <random>

#include "platform/text/Utf8.h"
#include "platform/text/WordFilterUtil.h"

namespace {

// Makes random Chinese text and times the filter and the plain character count on it. texts()
// calls this for each line or keyword, and both benchmarks ask it for the same 100 lines.
std::string chinese(std::mt19937& random, int characters) {
    std::string text;
    for (int i = 0; i < characters; ++i) {
        // Gives U+4E00 to U+59B7, all of which take exactly three bytes in UTF-8. U+4E00 becomes
        // E4 B8 80.
        const unsigned code = 0x4E00 + random() % 3000;
        text += {static_cast<char>(0xE0 | code >> 12), static_cast<char>(0x80 | (code >> 6 & 63)),
                 static_cast<char>(0x80 | (code & 63))};
    }
    return text;
}

std::vector<std::string> texts(int count, int characters) {
    // The seed is the length, so equal arguments give equal texts in every run, while keywords and
    // lines draw from different sequences.
    std::mt19937 random(static_cast<unsigned>(characters));
    std::vector<std::string> all;
    for (int i = 0; i < count; ++i) all.push_back(chinese(random, characters));
    return all;
}

void hundredChatLines(benchmark::State& state) {
    nx::WordFilterUtil filter;
    filter.setKeywords(texts(20000, 3));
    const auto lines = texts(100, 40);
    for (auto _ : state) {
        for (const auto& line : lines) benchmark::DoNotOptimize(filter.filter(line));
    }
}
BENCHMARK(hundredChatLines)->Unit(benchmark::kMicrosecond);

void yardstickCountCharacters(benchmark::State& state) {
    const auto lines = texts(100, 40);
    for (auto _ : state) {
        for (const auto& line : lines) benchmark::DoNotOptimize(nx::countCharacters(line));
    }
}
BENCHMARK(yardstickCountCharacters)->Unit(benchmark::kMicrosecond);

}  // namespace
