// The border around one square of an alliance's territory.
#pragma once

#include <vector>

#include "package/land/world/model/vo/SceneBaseVo.h"

namespace corvanth {

struct pt_map_line_info;

class AreaLineVo : public SceneBaseVo {
public:
    enum class Side { Left, Right, Down, Up };
    struct LinePoint {
        Point pixel;  // from the outline's view position
        TilePos original;
    };
    struct Line {  // all of them run the same way round
        LinePoint startPt, endPt;
        Side side;
    };

    AreaLineVo() : SceneBaseVo(SceneDefine::World_SCENE_OBJ_TYPE::AREA_LINE_TYPE) {}
    void parseServerData(const pt_map_line_info& info);

    Id64 getGuildId() const { return _guildId; }
    bool getIsSelfGuild() const;
    std::vector<Line> getLineList() const;
    bool checkIsInArea(TilePos first, int size) const;  // whether that square of tiles overlaps the territory

private:
    struct Segment {
        TilePos from, to;  // from the lower numbers to the higher
        bool operator==(const Segment&) const = default;
    };

    Id64 _guildId;
    std::vector<Segment> _segments;
};

}  // namespace corvanth
