/*
 * Turns the server's list of border points into segments, and those into directed lines for
 * drawing. parseServerData reports a change only when the guild or the segments differ;
 * getLineList and checkIsInArea work from what it stored.
 */
#include "package/land/world/model/vo/AreaLineVo.h"

#include <algorithm>

#include "package/land/world/model/Relations.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {

void AreaLineVo::parseServerData(const pt_map_line_info& info) {
    constexpr std::size_t MOST_POINTS = 400;  // many times what the border of a square can have
    std::vector<Segment> segments;
    // Points come in pairs, and an odd one at the end is ignored: five points give two segments.
    for (std::size_t i = 1; i < std::min(info.point_list.size(), MOST_POINTS); i += 2) {
        const TilePos p{info.point_list[i - 1].x, info.point_list[i - 1].y};
        const TilePos q{info.point_list[i].x, info.point_list[i].y};
        // Stored from the lower end, so (4,7)-(4,2) and (4,2)-(4,7) compare as equal.
        segments.push_back(p.x + p.y < q.x + q.y ? Segment{p, q} : Segment{q, p});
    }
    // Has to be worked out before the lines below overwrite the old values.
    const bool changed = _id == 0 || _guildId != info.guild_id || _segments != segments;
    place(info.object_id, {info.x, info.y});
    _guildId = info.guild_id;
    _segments = std::move(segments);
    if (changed) dispatchEvent(SceneDefine::EVENT::AREA_LINE_CHANGE);
}

bool AreaLineVo::getIsSelfGuild() const { return Relations::isSelfGuild(_guildId); }

std::vector<AreaLineVo::Line> AreaLineVo::getLineList() const {
    const auto pointOf = [this](TilePos tile) {
        const Point top = WorldPixels::getTileTop(tile);
        return LinePoint{{top.x - _viewPos.x, top.y - _viewPos.y}, tile};
    };
    std::vector<Line> lines;
    for (const auto& [from, to] : _segments) {
        const Side side =
            from.x == to.x ? (from.x < _pos.x ? Side::Left : Side::Right) : (from.y < _pos.y ? Side::Down : Side::Up);
        // Gives a closed round: from (0,0) to (4,0), (4,4), (0,4) and back.
        const bool ascending = side == Side::Right || side == Side::Down;
        lines.push_back({pointOf(ascending ? from : to), pointOf(ascending ? to : from), side});
    }
    return lines;
}

bool AreaLineVo::checkIsInArea(TilePos first, int size) const {
    const auto overlaps = [&](int centre, int from) {
        // Squares that only touch do not overlap: centre 10 with size 4 ends at 12, where a square
        // from 12 begins.
        return centre - _size / 2 < from + size && from < centre + _size / 2;
    };
    return !_segments.empty() && overlaps(_pos.x, first.x) && overlaps(_pos.y, first.y);
}

}  // namespace corvanth
