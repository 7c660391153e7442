// What happens in the world, for whoever counts it: tasks, rankings, events, mail. The doer announces a deed when
// everything about it is done, and knows nothing of who listens.
//
//     world.announce(Deed::Trained{player, soldier, num});
//     world.listen([](const Deed::Trained& deed) { ... });
//
// Any struct can be a deed. One that carries a feature's own types stands in a header of that feature.
#pragma once

#include <cstdint>

namespace corvanth {

class Player;
class World;
enum class MoneyType;

namespace Deed {

// clang-format off

// The world and its visitors
struct WorldOpened { World& world; };      // once, when all features are added; the lords come after it
struct WorldRestored { World& world; };    // in its place, when the world comes from a save
struct DayChanged { World& world; };       // at local midnight, whether somebody plays or not
struct NewDay { Player& player; };         // for each player, after DayChanged
struct NewWeek { Player& player; };        // on Monday, before the day
struct PlayerCreated { Player& player; };  // lords too
struct Restored { Player& player; };       // he comes from a saved world, perhaps one of other tables
struct Entered { Player& player; };        // and has been told everything; after a lost connection too
struct Left { Player& player; };

// The monarch and what he owns
struct KingLevelled { Player& player; int level; };
struct Renamed { Player& player; };
struct PowerChanged { Player& player; int part; std::int64_t change; };  // KING_FIGHT_ARMY ...
struct BonusChanged { Player& player; int attribute; };
struct Spent { Player& player; MoneyType type; std::int64_t amount; };
struct EnergyTraded { Player& player; };  // paid, or given back
struct EnergySpent { Player& player; int amount; };  // for good: the march has arrived
struct ItemGained { Player& player; int item, num; };  // and it lies in the bag
struct ItemUsed { Player& player; int item, num; };  // from the bag, or on the page where it does its work
struct Bought { Player& player; int shop, item, num; };  // the shop is the ItemSource of what it sells
struct Recharged { Player& player; int goods, fen, gold; };
struct VipLevelled { Player& player; int level; };
struct TalentLearned { Player& player; int talent, level; };
struct EquipmentWorn { Player& player; int equipment; };
struct EquipmentUpgraded { Player& player; int equipment, level; };

// The city
struct Built { Player& player; int land, type, level; };  // a building has reached a level
struct CityChanged { Player& player; };  // some level is another, also by demolition or command
struct WorkStarted { Player& player; int land, job; };
struct WorkEnded { Player& player; int land, job; };  // finished or cancelled
struct SpedUp { Player& player; int kind, seconds; };  // by items or coins; SPEEDUP_TYPE
struct Harvested { Player& player; MoneyType type; std::int64_t amount; };
struct Trained { Player& player; int soldier, num; };  // traps too
struct Healed { Player& player; int num; };
struct Researched { Player& player; int science, level; };

// Heroes
struct Drew { Player& player; int pool, times; };
struct HeroGained { Player& player; int hero; };
struct HeroLevelled { Player& player; int hero, level, gained; };
struct HeroAdvanced { Player& player; int hero, stars; };
struct HeroPosted { Player& player; int hero, buildingType; };
struct SkillLevelled { Player& player; int skill, level; };  // 1: learned

// The land
enum class Foe { Monster, Elite, Stronghold, Field, City, Other };
struct Fought {  // once for each player on each side
    Player& player;
    Foe foe;
    int foeLevel;
    bool isAttacker, hasWon;
    std::int64_t killed, wounded, lost;  // of the foe; his own that the hospital may take; his own dead
};
struct Gathered { Player& player; MoneyType type; std::int64_t amount; };  // and brought home
struct Plundered { Player& player; MoneyType type; std::int64_t amount; };
struct Spied { Player& player; };
struct Aided { Player& player; Player& ally; };
struct Relocated { Player& player; };

// Among others
struct JoinedGuild { Player& player; std::int64_t guild; };
struct LeftGuild { Player& player; std::int64_t guild; };
struct HelpedAllies { Player& player; int times; };
struct Donated { Player& player; int times; };
struct DugTreasure { Player& player; int treasure; };
struct Chatted { Player& player; int channel; };

// clang-format on

}  // namespace Deed
}  // namespace corvanth
