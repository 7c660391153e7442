// The battle and spy reports that players have shared with their alliance. A copy outlives its report.
#pragma once

#include <map>
#include <set>
#include <string>
#include <variant>
#include <vector>

#include "protocol/MailProtocol.h"
#include "server/Saved.h"

namespace corvanth {

class Player;

namespace Deed {
// With the parameters of its card in the alliance's chat: mail id, ReportType, template; then for a spy report the spy,
// the target and the place; for a fight the attacker's id, tag and name, the defender's, the place, and how many allies
// each of the two had.
struct ReportShared {
    Player& player;
    std::vector<std::string> params;
};
}  // namespace Deed

class SharedReports {
public:
    // Both may refuse.
    void share(Player& player, int type, int id);
    void open(Player& player, int id) const;

private:
    struct Copy {
        std::variant<SC_FIGHT_REPORT_SHARE, SC_SPY_REPORT_SHARE> report;
        std::set<Id64> guilds;
    };
    std::map<int, Copy> _copies;  // by mail id
    SAVED(_copies)
};

}  // namespace corvanth
