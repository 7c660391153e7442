// Who the other lords are.
#pragma once

#include <span>
#include <string_view>

namespace corvanth {

enum class Camp { Wei, Shu, Wu, Hebei, Xiliang, Jingzhou, None };

struct Lord {
    std::string_view name;
    Camp camp;
    int cityLevel;  // at the world's opening
    int head;       // the picture; from DEFAULT_AVATR_ID_WOMAN on a woman's
};

// By camp, each with its leader first.
std::span<const Lord> roster();

}  // namespace corvanth
