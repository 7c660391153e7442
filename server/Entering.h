// The order in which a player hears from the features when he enters the game. Within a stage, folders go by name.
//
//     world.onEnter(Entering::Data, [](Player& player) { player.state<Shop>().tellAll(); });
#pragma once

namespace corvanth {

enum class Entering {
    Date,
    Guild,  // before the king's data, which names his alliance
    King,
    Bag,
    City,
    Equipment,
    Talents,
    Data,       // whatever else the game needs before it starts
    EndOfData,  // SC_KING_ENDDATA: the game starts, and some of its models begin afresh
    Heroes,
    Late  // whatever would be dropped before the start, or opens a screen
};

}  // namespace corvanth
