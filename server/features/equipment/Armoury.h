// The monarch's equipment. What he wears counts among his bonuses and his power; his client hears of every change.
// Pieces come as awards: award(player, {{130101, 1}}, source).
#pragma once

#include <map>
#include <set>
#include <vector>

#include "config/rules/KingTables.h"
#include "server/Saved.h"
#include "server/features/bag/Awards.h"

namespace corvanth {

class Player;
struct pt_equip_data;

class Armoury {
public:
    static constexpr int MOST = 200;  // beyond that the least is decomposed

    struct Attribute {
        int id = 0;  // within its piece
        int key = 0, value = 0, color = 0;
    };
    struct Piece {
        int id = 0, item = 0, slot = 0, level = 1;
        const EquipRow* row = nullptr;
        bool isWorn = false, isLocked = false;
        bool hasInherited = false;
        std::vector<Attribute> drawn;
    };

    explicit Armoury(Player& player) : _player(player) {}

    const std::map<int, Piece>& all() const { return _pieces; }
    void gain(int item, int num);

    void wear(int id);
    void takeOff(int id);
    void upgrade(int id);
    void breakThrough(int id);
    void inherit(int targetId, int targetAttribute, int sourceId, int sourceAttribute);
    void toggleLock(int id);
    void lock(const std::set<int>& ids);
    void decompose(int id);
    void decomposeAll(const std::set<EquipTier>& tiers, const std::set<int>& slots);  // but the worn and the locked

    void tellAll() const;
    void countWorn();
    void tidyAfterLoading();

private:
    Piece& asked(int id);
    void drawAttributes(Piece& piece);
    std::set<int> surplus() const;
    int powerOf(const Piece& piece) const;
    Awards scrapOf(const EquipRow& row, int level) const;
    void scrap(const std::set<int>& ids);
    void changed(const std::set<int>& ids);
    pt_equip_data describe(const Piece& piece) const;

    Player& _player;
    std::map<int, Piece> _pieces;
    int _lastId = 0;
    SAVED(_pieces, _lastId)
};

}  // namespace corvanth
