// A player who pays nothing and looks in a few times a day, for as many days as one likes. He makes the requests that
// the game would make, and keeps a diary of what he is up to.
//
//     ThriftyPlayer player(server, me);
//     for (int day = 0; day < 30; ++day) player.playADay();
//     std::cout << ThriftyPlayer::HEADING << player.diary().back();
#pragma once

#include <iosfwd>
#include <set>
#include <vector>

#include "config/rows/BuildingRows.h"
#include "config/rules/MarchPower.h"
#include "server/Content.h"
#include "server/GameServer.h"
#include "server/features/army/Army.h"
#include "server/features/hero/Heroes.h"
#include "tests/server/Guest.h"

namespace corvanth {

class ThriftyPlayer {
public:
    struct Day {
        int day = 0;                                           // from 1
        int monsterLevel = 0;                                  // the highest of the day, for strongholds too
        std::int64_t monster = 0, stronghold = 0;              // the power of one of that level
        int cityLevel = 0, chapter = 0;                        // 0 after the last
        std::int64_t march = 0;                                // the power of all that he can send at once
        std::int64_t wood = 0, food = 0, stone = 0, iron = 0;  // that he holds in the evening
        std::set<Odds> odds;                                   // that he was shown
        int won = 0, lost = 0;                                 // against monsters and strongholds
    };

    static constexpr char HEADING[] =
        "day  city  chapter  level  monster  stronghold  one march       wood       food      stone       iron"
        "  won  lost  odds shown\n";

    // What he does against those who come for him: he may treat his wounded, and see to traps, the wall and its heroes.
    enum class Care { None, Wounded, Everything };

    ThriftyPlayer(GameServer& server, Guest& me);
    Care care = Care::Wounded;

    void playADay();
    const std::vector<Day>& diary() const { return _diary; }

private:
    struct Force {
        Heroes::Leaders heroes;
        Soldiers soldiers;
        std::int64_t power = 0;
    };

    template <class T>
    T& my() {
        return _me.player.state<T>();
    }
    template <class Row>
    const auto& rows() const {
        return content(_world).getConfig<Row>();
    }
    Day& today() { return _diary.back(); }

    void sitDown(int seconds);
    void tendCity();
    std::vector<CityLandRow> plots();  // that can be built on
    void collect();
    void unpack();
    void claimAwards();
    void joinIn();  // with an alliance
    void raiseHeroes();
    void build();
    void buildOnFreePlots();
    void raise(int type);   // or first what it asks for
    bool isFree(int land);  // for research and training
    void research();
    void train();
    void trainNewest(int barracks);  // or traps
    void heal();
    void keepDefences();
    void hurry();

    Force muster(std::int64_t most);
    int find(int search, int level);  // 0 when there is none
    bool march(int type, int target, const Force& force);
    void callHome();
    void waitForMarches();
    int highestHeDares(int family, int highest, const Force& force);  // 0 for none
    bool hunt();
    void raidSomebody();
    void followTreasureMaps();
    void sendOut();

    GameServer& _server;
    World& _world;
    Guest& _me;
    std::vector<Day> _diary;
    int _lacking = 0;         // the resource that stopped the last building, as a text
    int _dueForBuilders = 0;  // the plot that takes no more work until it has been raised
};

std::ostream& operator<<(std::ostream& out, const ThriftyPlayer::Day& day);

}  // namespace corvanth
