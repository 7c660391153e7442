// What a player is and has: his attributes and his money. The client hears of every change.
//
//     King& king = player.state<King>();
//     king.setPower(KING_FIGHT_ARMY, power);
//
// Features pay and award through bag/Trade.h, and give bonuses through Bonuses.h.
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>

#include "config/defines/AttributeDefine.h"
#include "config/defines/GameDefine.h"
#include "server/Numbers.h"
#include "server/Saved.h"

namespace corvanth {

class Player;

using Money = std::map<MoneyType, std::int64_t>;

class King {
public:
    explicit King(Player& player);

    std::int64_t get(int attribute) const;
    void set(int attribute, std::int64_t value);
    void add(int attribute, std::int64_t value) { set(attribute, get(attribute) + value); }
    std::string text(int attribute) const { return valueIn(_texts, attribute); }
    void setText(int attribute, const std::string& text);  // such as KING_GUILD_NAME

    // One part of his power, KING_KING to KING_FIGHT_EQUIP; KING_FIGHT is their sum.
    void setPower(int part, std::int64_t power);

    // Wood, food, stone and iron lie partly in the storehouse, safe from robbers. Payment takes the other part first.
    std::int64_t amount(MoneyType type) const;
    void gain(MoneyType type, std::int64_t amount);
    void gainSafe(MoneyType resource, std::int64_t amount);
    std::int64_t unguarded(MoneyType resource) const;
    void loseUnguarded(MoneyType resource, std::int64_t amount);  // no more than there is
    std::optional<MoneyType> lacks(const Money& price) const;     // the first that he has too little of
    bool pay(const Money& price);                                 // all of it or nothing

    void setFlagName(const std::string& name);  // the flag over his city bears its first character, if it is Chinese

    void tellAll();

private:
    Money withGoldForCoins(Money price) const;

    Player& _player;
    bool _isKnown = false;  // to the client: from then on it hears of changes
    std::map<int, std::int64_t> _attributes;
    std::map<int, std::string> _texts{{KING_FLAG_NAME, "汉"}};
    SAVED(_isKnown, _attributes, _texts)
};

void checkCityLevel(Player& player, int least);  // refuses, and names that level

}  // namespace corvanth
