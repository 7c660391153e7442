// All that a player has. What he has put into work, marches, skills and the alliance's storehouse is still his, so
// getting it back is no gain, and getting back more is.
#pragma once

#include <compare>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace corvanth {

class Player;

struct Thing {
    // clang-format off
    enum Kind {
        MONEY, ITEM, ENERGY, SOLDIERS, WOUNDED, SKILL, SKILL_EXP, EQUIPMENT, GUILD_POINTS,  // what he can pay with
        POWER, MONARCH_LEVEL, VIP_LEVEL, HERO_GROWTH, EQUIPMENT_LEVELS, BUFF_END, SECONDS_SAVED
    };
    // clang-format on

    Kind kind;
    int id = 0;

    bool isGoods() const { return kind < POWER; }
    std::string text() const;
    auto operator<=>(const Thing&) const = default;
};

struct Deal {
    std::map<Thing, std::int64_t> paid, gained;

    bool isForNothing() const { return paid.empty() && !gained.empty(); }
    std::string text() const;
};

class Holdings {
public:
    explicit Holdings(Player& player);

    Deal since(const Holdings& before) const;
    bool hasDebts() const;

private:
    struct Line {
        Thing thing;
        std::int64_t amount;
    };

    void add(Thing thing, std::int64_t amount) { _lines.push_back({thing, amount}); }
    void addMoney(const auto& money);
    void addItem(int item, std::int64_t num);
    void addKing();
    void addArmy();
    void addHeroes();
    void addWork();
    void addAbroad();

    Player& _player;
    std::vector<Line> _lines;  // a thing may have several
};

}  // namespace corvanth
