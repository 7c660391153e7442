// Finds out which lines of the game take memory. Nothing in the game starts it, and until then it costs nothing: a
// developer puts the two calls around what he wonders about. Only the thread that starts it is watched.
#pragma once

#include <string>

namespace corvanth::Memdetect {

// By lines, or by whole files. While it runs already, this writes the report instead, and that is the end of it.
void startRecordAlloc(bool byFile = false);

// Largest first: the place, how often it took memory, kilobytes in all and each time. Memory given back meanwhile
// counts as well. A second report needs a second start.
void stopRecordAllocAndDumpStat(const std::string& file = "memAlloc.csv");

}  // namespace corvanth::Memdetect
