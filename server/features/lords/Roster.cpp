/*
 * The fixed table from which Lords creates its players and reads their city level and picture.
 */
#include "server/features/lords/Roster.h"

namespace corvanth {

// Saved worlds match their lords to these rows by position, so a row put in the middle would shift
// the later ones. The array is static, so the span stays valid.
std::span<const Lord> roster() {
    using enum Camp;
    // clang-format off
    static constexpr Lord LORDS[] = {
        {"曹操", Wei, 25, 1}, {"夏侯惇", Wei, 21, 6}, {"荀彧", Wei, 18, 7}, {"曹仁", Wei, 16, 5},
        {"徐晃", Wei, 13, 4}, {"乐进", Wei, 10, 8}, {"李典", Wei, 7, 3}, {"甄宓", Wei, 5, 10},
        {"刘备", Shu, 19, 2}, {"法正", Shu, 14, 7}, {"魏延", Shu, 11, 6}, {"糜竺", Shu, 8, 4}, {"廖化", Shu, 4, 8},
        {"孙权", Wu, 20, 3}, {"鲁肃", Wu, 15, 7}, {"程普", Wu, 12, 5}, {"孙尚香", Wu, 9, 9},
        {"袁绍", Hebei, 22, 4}, {"颜良", Hebei, 17, 6}, {"田丰", Hebei, 12, 2},
        {"董卓", Xiliang, 18, 5}, {"李傕", Xiliang, 9, 8}, {"郭汜", Xiliang, 9, 1},
        {"刘表", Jingzhou, 11, 2}, {"蔡瑁", Jingzhou, 6, 3},
        {"公孙瓒", None, 10, 8}, {"张鲁", None, 7, 7}, {"陶谦", None, 3, 2}, {"孔融", None, 2, 4}, {"严白虎", None, 1, 6},
    };
    // clang-format on
    return LORDS;
}

}  // namespace corvanth
