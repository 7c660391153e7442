// The families of timed buffs that rules name. A city has one buff of a family at a time.
#pragma once

namespace corvanth::BuffDefine {

enum Family : int {
    AvoidWar = 1,  // the peace shield
    AvoidSpy = 2,
    TroopLimitAugment = 9,
    CollectSpeedup = 11,
    OnFireBuffType = 13,
    SlowDownBuffType = 14  // a foe's march to this city takes `param` times as long
};

}  // namespace corvanth::BuffDefine
