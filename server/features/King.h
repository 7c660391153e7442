// What a player is and has: his attributes and his money. The client hears of every change.
//
//     King& king = player.state<King>();
//     if (!king.pay({{MoneyType::Coin, 250}})) ...
#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "config/AttributeDefine.h"
#include "config/GameDefine.h"

namespace corvanth {

class Player;

using Money = std::map<MoneyType, std::int64_t>;

class King {
public:
    explicit King(Player& player);

    std::int64_t get(int attribute) const;
    void set(int attribute, std::int64_t value);
    void add(int attribute, std::int64_t value) { set(attribute, get(attribute) + value); }

    // Wood, food, stone and iron lie partly in the storehouse, safe from robbers. Payment takes the other part first.
    std::int64_t amount(MoneyType type) const;
    void gain(MoneyType type, std::int64_t amount);
    bool pay(const Money& price);  // all of it or nothing

    void setFlagName(const std::string& name);  // the flag over his city bears its first character

    void tellAll();

private:
    Player& _player;
    std::string _flagName;
    bool _isKnown = false;  // to the client: from then on it hears of changes
    std::map<int, std::int64_t> _attributes;
};

}  // namespace corvanth
