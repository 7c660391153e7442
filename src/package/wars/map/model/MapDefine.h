// The mini map's filters, and the kinds of its markers.
#pragma once

namespace corvanth::MapDefine {

namespace AllianceState {
enum Filter { Total = 1, Self_City, Leader_City, Member, Alliance_Fort, Cur_Pos };
}

enum class MapSignType { Master = 1, Member, Fort, Mine, SelfCity, CurPos };

}  // namespace corvanth::MapDefine
