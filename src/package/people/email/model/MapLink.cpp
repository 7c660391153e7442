/*
 * Writes a tile as touchable rich text and reads numbers back out of strings joined by bars. The
 * reading side accepts what the writing side puts in the value: tile (120,45) becomes "120|45",
 * which tileOf turns back into the same tile.
 */
#include "package/people/email/model/MapLink.h"

#include <charconv>

#include "core/utils/Common.h"

namespace corvanth::MapLink {

Markup to(TilePos tile) {
    return replaceRegTag("<font underline=1 touch='true' value='%d|%d' color='#f8f993'>(%d,%d)</font>",
                         {tile.x, tile.y, tile.x, tile.y});
}

std::vector<int> numbersOf(std::string_view value) {
    std::vector<int> numbers;
    for (const std::string& piece : Common::split(value, "|")) {
        const char* last = piece.data() + piece.size();
        // The number is appended first and then filled in place. A piece that is not a number to
        // its last sign, such as "12a", discards the whole result.
        const auto [end, error] = std::from_chars(piece.data(), last, numbers.emplace_back());
        if (error != std::errc{} || end != last) return {};
    }
    return numbers;
}

std::optional<TilePos> tileOf(std::string_view value) {
    const std::vector<int> numbers = numbersOf(value);
    if (numbers.size() != 2) return std::nullopt;
    return TilePos{numbers[0], numbers[1]};
}

}  // namespace corvanth::MapLink
