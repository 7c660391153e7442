// Who in the world has redeemed which gift code, and who has been guessing.
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "config/defines/ActivityDefine.h"
#include "protocol/Protocol.h"
#include "server/Saved.h"

namespace corvanth {

class Player;

class GiftCodes {
public:
    ActivityDefine::CODE_STATE redeem(Player& player, std::string code);

private:
    std::map<int, std::set<Id64>> _redeemers;
    std::map<Id64, std::vector<double>> _wrongTries;  // their times
    SAVED(_redeemers, _wrongTries)
};

}  // namespace corvanth
