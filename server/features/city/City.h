// A player's city: his buildings, what they work on and produce, and his two builders.
//
//     const int academy = player.state<City>().highest(BUILD_TYPE::Academy);
//
// Plots are named by their land ids. What the player may not do is refused; nothing has changed then.
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <set>
#include <vector>

#include "config/rules/BuildingTables.h"
#include "server/World.h"
#include "server/features/city/Work.h"

namespace corvanth {

struct pt_build_info;

class City {
public:
    explicit City(Player& player);

    // What stands where (City.cpp)

    int level() const { return highest(BUILD_TYPE::King); }
    int highest(int type) const;  // level; 0 without such a building
    int count(int type) const;
    std::vector<int> lands(int type) const;  // of the finished buildings of a type, the highest first
    int landOf(int type) const;              // the first of them; refuses without one
    int typeAt(int land) const { return plot(land).type; }
    int levelAt(int land) const { return plot(land).level; }
    std::int64_t effectSum(int type, int effect) const;  // of the level rows of all buildings of a type
    std::int64_t guarded(MoneyType resource) const;      // by the storehouse, with bonuses

    // BuildAttributes that stay, such as the wall's state.
    void setDetail(int land, const std::map<int, int>& detail);
    // Something waits there that is not the work of the plot: a treasure of the alliance, a free draw.
    void setAwaited(int type, bool isAwaited);

    // Timed work (CityWork.cpp; see Work.h)

    void startWork(int land, Work work);  // refuses unless a building stands there idle and the price is paid
    // Done at once, also in a busy building, for coins. They stand in for what the player lacks of its price, or of the
    // listed one where a bonus has lowered that.
    void buyWork(int land, Work work, const Money& listed = {});
    std::int64_t coinsFor(const Work& work) const;  // its time, and what is missing of its resources
    const Job* jobAt(int land) const;               // nothing on an idle plot
    int landOfJob(int job) const;                   // 0 when it has ended
    void shorten(int land, std::int64_t seconds);   // for nothing: the alliance's help
    void markHelpAsked(int land, bool isAsked = true);

    void speedUpByItem(int land, int item, int num);
    void speedUpByCoin(int land, int type);  // builds or upgrades at once what is idle
    void finishFree(int land);
    void cancel(int land);
    void collect(int land);  // work that is over, or a harvest

    // Building (CityBuilding.cpp)

    void build(int land, int type);
    void levelUp(int land);
    void remove(int land);
    void unlock(int land);
    void move(int land, int target);
    // Every plot that opens up to this city level is built on, and every building has the level.
    void grow(int level);

    void rentBuilderForCoins();
    void rentBuilder(std::int64_t seconds);  // longer, if it is rented
    void hireBuilder();                      // for good

    // Farms, lumber mills, quarries and mines (CityOutput.cpp)

    void boost(int land, int item, const Price& price);
    void ripen(int land);                        // it holds a harvest at once
    std::vector<int> unboosted(int type) const;  // plots, but those being built or pulled down
    int boostOf(int type) const;                 // what boosts add an hour
    int baseOutput(int type) const;              // an hour, without boosts and bonuses

    void onRestored();
    void countBuildings();  // into the king's power and bonuses
    void onBonusChanged(int attribute);
    void tellAll();

private:
    struct Plot {
        int type = 0, level = 0;
        int state = BUILD_STATE::Normal;
        std::map<int, int> detail;
        std::optional<Job> job;
        WorldClock::Entry jobEnd;
        int lastJobEnd = 0;
        double stored = 0, countedAt = 0;    // what a resource building holds, and when that was
        int harvested = 0;                   // just now: the client shows it rising
        int boostEnd = 0, boostPercent = 0;  // per ten thousand
        std::int64_t bonus = 0;              // the player's rate, as it has been since `countedAt`
        WorldClock::Entry change;            // the next one that the client must hear of
    };
    struct Builder {
        int land = 0;
        int rentEnd = 0;
        bool isRented = false;
    };

    const Plot& plot(int land) const;
    Plot& plot(int land) { return const_cast<Plot&>(std::as_const(*this).plot(land)); }
    Plot& idleBuilding(int land);
    void setLevel(int land, int level);
    int now() const { return _player.world.clock.seconds(); }

    Job& runningJob(int land);
    int freeSeconds(const Work& work) const;
    Price priceAtOnce(const Work& work, const Money& listed = {}) const;
    void begin(int land, int state, Work work);
    void watchJob(int land);
    void timeIsOver(int land);
    void end(int land, Errand<int> Work::*outcome);

    void checkNewBuilding(int land, int type) const;
    Work nextLevel(int type, int level);
    void startBuilding(int land, int type, int state, Work work);
    void buyLevel(int land, int type);
    int freeBuilder(int type, int seconds) const;
    bool isHiredForGood() const;  // the second builder
    int buildSeconds(const BuildingLevelRow& step) const;
    int rarestFor(int land, int cityLevel) const;
    void finishLevel(int type, int level, int land);
    void clear(int land);
    void vacate(int land);    // whatever goes on there
    void pullDown(int land);  // and bring in what it holds

    int outputEffect(const Plot& plot, int offset) const;
    int output(const Plot& plot) const { return outputEffect(plot, 0); }  // an hour
    int addedRoom(const Plot& plot) const;                                // boosts and bonuses fill its store no sooner
    int capacity(const Plot& plot) const { return outputEffect(plot, 1) + addedRoom(plot); }
    int boosted(const Plot& plot) const;  // on top of the output
    int bonusOutput(const Plot& plot) const;
    bool isReady(const Plot& plot) const;
    void countOutput(Plot& plot) const;
    int takeOut(Plot& plot) const;  // all that it holds
    void watchOutput(int land);
    void onOutputChanged(int land);
    void harvest(int land);

    pt_build_info describe(int land, const Plot& plot) const;
    void tell(const std::set<int>& lands) const;
    void tellBuilders() const;

    Player& _player;
    King& _king;
    const ConfigManager& _config;
    const BuildingTables& _tables;
    std::map<int, Plot> _plots;
    std::map<int, Builder> _builders;
    int _jobs = 0;
    std::set<int> _awaited;  // building types
    SAVED(_plots, _builders, _jobs, _awaited)
};

// The bonus for what a resource building yields: KING_OUTPUT_WOOD ...
int outputAttribute(MoneyType type);

}  // namespace corvanth
