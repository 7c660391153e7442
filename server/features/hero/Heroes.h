// A player's heroes: who they are, how they grow, and what they do. The client hears of every change.
//
//     Heroes& heroes = player.state<Heroes>();
//     const Heroes::Leaders leaders = heroes.checkLeaders(msg.hero_id1, msg.hero_id2);    // before anything is paid
//     heroes.sendOut(leaders);
//     troop.hero_list = heroes.describeTroop(leaders);
//     const Bonuses::List strength = heroes.troopBonuses(leaders);
//     heroes.gainExp(leaders, exp);
//     heroes.bringHome(leaders);
#pragma once

#include <map>
#include <vector>

#include "config/defines/HeroDefine.h"
#include "protocol/ProtocolType.h"
#include "server/Saved.h"
#include "server/features/king/Bonuses.h"

namespace corvanth {

class HeroTables;
struct HeroChipRow;
struct HeroRow;

// How far a hero or a skill has come.
struct Progress {
    int level = 1, exp = 0;
};

struct Hero {
    struct Skill : Progress {
        int id = 0;
        SAVED_WITH(Progress, id)
    };
    const HeroRow* row = nullptr;
    int rank = 1;
    Progress progress;
    int state = HeroDefine::STATE::NORMAL;
    std::map<int, Skill> skills;  // by slot
};

class Heroes {
public:
    explicit Heroes(Player& player);

    bool has(int id) const { return _heroes.contains(id); }
    const Hero& get(int id) const;  // refuses a hero who is not his
    const std::map<int, Hero>& all() const { return _heroes; }
    const HeroChipRow& rankOf(int id) const;
    HeroAttributes attributes(int id) const;
    Bonuses::List skillBonuses(int id, const Hero::Skill& skill) const;

    // Marches and fights. A troop has no, one or two leaders; the first leads, the second assists.
    using Leaders = std::vector<int>;
    Leaders checkLeaders(int first, int second) const;  // 0 for nobody; refuses who is not his, or away
    Leaders bestLeaders() const;                        // of those who are free
    Leaders defenders() const;                          // on the wall
    void sendOut(const Leaders& leaders);               // a defender leaves the wall
    void bringHome(const Leaders& leaders);
    void gainExp(const Leaders& leaders, int exp);  // each, as far as his star allows
    std::vector<pt_troop_hero_data> describeTroop(const Leaders& leaders) const;
    // On top of the player's own: their skills, and gathering and KING_DEFEND_DEFENCE by their attributes.
    Bonuses::List troopBonuses(const Leaders& leaders) const;
    std::int64_t command(const Leaders& leaders) const;  // more attack, defence and health for whom they lead
    void defend(int post, int id);                       // 0 empties the post

    // Gives a new hero at level 1; one whom he has comes as his fragments.
    void gain(int id, int source);
    // The callers check and pay, and tell the client with the reply that fits.
    void advance(int id);
    void setProgress(int id, Progress progress);
    void setSkill(int id, int slot, Hero::Skill skill);  // one without an id empties the slot

    std::vector<pt_hero_info> describe(const std::vector<int>& ids) const;
    void tell(const std::vector<int>& ids) const;
    void tellAll() const;
    void count();
    void tidyAfterLoading();

private:
    Hero& change(int id) { return const_cast<Hero&>(get(id)); }
    int power(int id) const;
    std::int64_t rate(int parameter, std::int64_t attribute) const;
    void setStates(const Leaders& ids, int state);

    Player& _player;
    const HeroTables& _tables;
    std::map<int, Hero> _heroes;
    SAVED(_heroes)
};

namespace Deed {
struct HeroesGrew {
    Player& player;
};  // some attribute or skill is another
struct HeroShown {
    Player& player;
    int hero;
};  // he wants his alliance to see him
}  // namespace Deed

}  // namespace corvanth
