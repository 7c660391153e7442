// What the fuzzer found worth keeping, one input a line in hex, goes through the codec again.
#include <gtest/gtest.h>

#include <cstdint>
#include <fstream>
#include <string>
#include <vector>

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size);

namespace {

TEST(CodecCorpusTest, SurvivesEverythingThatWasEverTried) {
    std::ifstream file(CORVANTH_SOURCE_DIR "/tests/protocol/corpus.txt");
    int tried = 0;
    for (std::string line; std::getline(file, line); ++tried) {
        std::vector<std::uint8_t> bytes;
        for (std::size_t i = 0; i + 1 < line.size(); i += 2)
            bytes.push_back(static_cast<std::uint8_t>(std::stoi(line.substr(i, 2), nullptr, 16)));
        LLVMFuzzerTestOneInput(bytes.data(), bytes.size());  // ends the process when the codec is wrong
    }
    EXPECT_GT(tried, 100);
}

}  // namespace
