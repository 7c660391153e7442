// A player's city: his buildings, what they work on and produce, and his two builders.
//
//     const int academy = player.state<City>().highest(BUILD_TYPE::Academy);
//
// What the player may not do throws a Refusal; nothing has changed then.
#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "config/BuildingTables.h"
#include "server/World.h"
#include "server/features/King.h"

namespace corvanth {

struct AwardLine;
struct BuildingLevelRow;
struct pt_build_info;

struct Refusal {
    int text;
    std::vector<std::string> params = {};
};

class City {
public:
    explicit City(Player& player);

    int highest(int type) const;  // level; 0 without such a building
    int count(int type) const;

    // The plots are land ids.
    void build(int land, int type);
    void levelUp(int land);
    void unlock(int land);
    void move(int land, int target);
    void remove(int land);
    void cancel(int land);

    void speedUpByItem(int land, int item, int num);
    void speedUpByCoin(int land, int type);  // builds or upgrades at once what is idle
    void finishFree(int land);

    void collect(int land);
    void boost(int land, int item);
    void boostAll(int type, int item);
    int boostOf(int type) const;  // what boosts add an hour

    // For developers: every plot that opens up to this city level is built on, and every building has the level.
    void grow(int level);

    void rentBuilderForCoins();
    void rentBuilder(std::int64_t seconds);  // longer, if it is rented

    void tellAll();

private:
    struct Plot {
        int type = 0, level = 0;
        int state = 0;           // BUILD_STATE
        int start = 0, end = 0;  // of the work, in server time
        WorldClock::Entry work;
        double stored = 0, countedAt = 0;    // what a resource building holds, and when that was
        int harvested = 0;                   // just now: the client shows it rising
        int boostEnd = 0, boostPercent = 0;  // per ten thousand
        WorldClock::Entry change;            // the next one that the client must hear of
    };
    struct Builder {
        int land = 0;
        int rentEnd = 0;
        bool isRented = false;
    };

    Plot& plot(int land);
    Plot& idleBuilding(int land);
    const BuildingLevelRow& nextStep(const Plot& plot) const;
    void checkNewBuilding(const Plot& plot, int land, int type) const;
    void checkConditions(const BuildingLevelRow& step) const;
    void pay(const BuildingLevelRow& step);
    int freeBuilder(int type, int seconds) const;

    void startWork(int land, int state, int seconds);
    void finishAt(int land, int end);
    void endWork(int land);
    void finish(int land);
    void setLevel(int land, int level);

    int outputEffect(const Plot& plot, int offset) const;
    int output(const Plot& plot) const { return outputEffect(plot, 0); }  // an hour
    int capacity(const Plot& plot) const { return outputEffect(plot, 1); }
    int boosted(const Plot& plot) const;  // on top of the output
    bool isReady(const Plot& plot) const;
    void countOutput(Plot& plot) const;
    void watchOutput(int land);

    pt_build_info describe(int land, const Plot& plot) const;
    void tell(const std::set<int>& lands) const;
    void tellBuilders() const;
    int now() const { return _player.world.clock.seconds(); }

    Player& _player;
    King& _king;
    const ConfigManager& _config;
    const BuildingTables& _tables;
    std::map<int, Plot> _plots;
    std::map<int, Builder> _builders;
};

}  // namespace corvanth
