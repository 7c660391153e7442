/*
 * Records allocations between start and stop and checks the table written from them, one row for
 * each source line with the largest first.
 */
#include "core/utils/Memdetect.h"

#include <gmock/gmock.h>

#include <memory>

#include "tests/platform/LogCatcher.h"
#include "tests/platform/TemporaryFolder.h"

using namespace corvanth;
using testing::HasSubstr;
using testing::StartsWith;

TEST(Memdetect, NamesTheLineThatTakesMost) {
    const TemporaryFolder folder;
    std::unique_ptr<char[]> taken[4];
    Memdetect::startRecordAlloc();
    // The statement below takes __LINE__ - 1 for this line, so nothing may come between the two.
    for (auto& block : taken) block.reset(new char[512 * 1024]);
    const int line = __LINE__ - 1;
    Memdetect::stopRecordAllocAndDumpStat(folder.path() + "lines.csv");
    const std::string report = folder.get("lines.csv");
    ASSERT_THAT(report, StartsWith("fileLine, count, mem K, avg K\n"));
    const std::size_t firstPlace = report.find('\n') + 1;
    // Four blocks of 512 K make 2048.0 K, and the entry must be found before the first row ends.
    EXPECT_LT(report.find("MemdetectTest.cpp__" + std::to_string(line) + ", 4, 2048.0"), report.find('\n', firstPlace))
        << report;
    Memdetect::stopRecordAllocAndDumpStat(folder.path() + "again.csv");
    EXPECT_EQ(folder.get("again.csv"), "");

    LogCatcher log;
    Memdetect::startRecordAlloc();
    Memdetect::stopRecordAllocAndDumpStat("/nowhere/lines.csv");
    EXPECT_THAT(log.text(), HasSubstr("can't open file:/nowhere/lines.csv"));
}
