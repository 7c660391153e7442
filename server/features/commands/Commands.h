// The developer commands of the game's GM panel. Any feature can add its own.
#pragma once

#include <functional>
#include <istream>
#include <string>
#include <string_view>
#include <vector>

#include "protocol/ProtocolType.h"

namespace corvanth {

class Player;

class Commands {
public:
    using MadeAnew = void;

    // Reads its arguments from `words` and returns what the player is told.
    using Run = std::function<std::string(Player& player, std::istream& words)>;

    // world.state<Commands>().add("gold 1000", "增加金币", giveGold);
    // The example's first word is the command's name.
    void add(std::string example, std::string description, Run run);

    std::string run(Player& player, const std::string& line) const;
    const std::vector<pt_gm>& list() const { return _list; }

private:
    std::vector<pt_gm> _list;
    std::vector<Run> _runs;
};

}  // namespace corvanth
