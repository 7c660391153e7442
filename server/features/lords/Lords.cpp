/*
 * Creates the computer's lords and gives them turns one by one on the world's clock. Place i in
 * _players belongs to row i of the roster, and setting up, finding and taking turns rely on that.
 * Each turn books the next while somebody is online; otherwise the chain ends until wake is called
 * again.
 */
#include "server/features/lords/Lords.h"

#include <algorithm>

#include "server/Saving.h"

namespace corvanth {
namespace {

void ask(Player& lord, int id, const std::string& payload) { lord.ask(static_cast<PacketID>(id), payload); }

}  // namespace

void askLater(Player& lord, double seconds, PacketID id, std::string payload) {
    lord.world.clock.after(seconds, errand<ask>(lord, static_cast<int>(id), std::move(payload)));
}

void Lords::settle() {
    if (!_players.empty()) return;
    for (const Lord& lord : roster()) _players.push_back(&_world.createLord(std::string(lord.name)));
    // The multimap is sorted by stage, and scripts of one stage run in the order they were added.
    for (const auto& [stage, script] : _setUps)
        for (std::size_t lord = 0; lord < _players.size(); ++lord) run(script, lord);
    wake();
}

const Lord* Lords::find(const Player& player) const {
    const auto found = std::ranges::find(_players, &player);
    return found == _players.end() ? nullptr : &roster()[found - _players.begin()];
}

Player* Lords::find(std::string_view name) const {
    const std::size_t place = std::ranges::find(roster(), name, &Lord::name) - roster().begin();
    return place < _players.size() ? _players[place] : nullptr;  // nor is he in a world from before he came to it
}

void Lords::wake() {
    // The flag allows one pending turn at a time; a second would double the pace.
    if (_players.empty() || std::exchange(_areAwake, true)) return;
    // 30 lords share 300 seconds, so a turn comes every 10 seconds.
    _world.clock.after(static_cast<double>(ROUND) / _players.size(), errand<&Lords::nextTurn>(_world));
}

void Lords::nextTurn() {
    // Cleared first, or wake below would book nothing.
    _areAwake = false;
    if (std::ranges::none_of(_world.players(), [](const auto& player) { return player.second->isOnline(); })) return;
    wake();
    // A game that was left open, perhaps on a device that sleeps, is not played.
    if (std::ranges::none_of(_world.players(), [](const auto& player) { return player.second->isPlaying(); })) return;
    const std::size_t lord = _next++ % _players.size();
    for (const Script& script : _turns) run(script, lord);
}

void Lords::run(const Script& script, std::size_t lord) {
    try {
        script(*_players[lord], roster()[lord]);
    } catch (const std::exception& error) {
        _world.log("a script of " + _players[lord]->name + " failed: " + error.what());
    }
}

KEPT(World, Lords)

}  // namespace corvanth
