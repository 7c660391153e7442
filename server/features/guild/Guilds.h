// All alliances of the world: world.state<Guilds>().find(id).
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "server/features/guild/Guild.h"

namespace corvanth {

class Guilds {
public:
    explicit Guilds(World& world) : _world(world) {}

    Guild* find(Id64 id) const;
    Guild& asked(Id64 id) const;  // for ids in requests: refuses when there is none
    std::vector<Guild*> all() const;

    Guild& found(Player& master, Guild::Settings settings);

    // Nobody leaves or is expelled while this holds. Those who know of rallies set it.
    std::function<bool(Player&)> isInRally = [](Player&) { return false; };
    // Whether the alliance of the first has the other on its wanted list, which sets this.
    std::function<bool(Player&, const Player&)> isWantedBy = [](Player&, const Player&) { return false; };

    // With the members and all that features keep in each alliance.
    void write(SaveWriter& out) const;
    void read(SaveReader& in);
    void tidyAfterLoading();

private:
    friend Guild* findSaved(SaveReader& in, std::int64_t name, const Guild*);
    static constexpr std::int64_t FIRST_ID = 5001;

    World& _world;
    std::map<Id64, std::unique_ptr<Guild>> _guilds;  // disbanded ones too
};

}  // namespace corvanth
