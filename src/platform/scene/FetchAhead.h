// Between two frames the processor's caches forget most of a tree of nodes, and waiting for its memory is what a still
// screen costs. So what comes next is asked for while there is something else to do.
#pragma once

#include <cstddef>
#include <cstdint>

namespace nx {

inline void fetchAhead(const void* object, std::size_t bytes) {
    constexpr std::size_t LINE = 64;
    const auto start = reinterpret_cast<std::uintptr_t>(object);  // there may be none, or a smaller one
    for (std::size_t at = 0; at < bytes; at += LINE) __builtin_prefetch(reinterpret_cast<const void*>(start + at));
}

}  // namespace nx
