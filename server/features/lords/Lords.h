// The other lords: ordinary players whom nobody plays. Each feature gives them what they start with, and a short script
// that makes requests as a client would.
//
//     lords.onSetUp(Settling::Forces, [](Player& player, const Lord& lord) { ... lord.cityLevel ... });
//     lords.onTurn([](Player& player, const Lord&) { player.ask(CS_ARMY_RECRUIT{soldier, 100}); });
#pragma once

#include <functional>
#include <map>
#include <vector>

#include "server/World.h"
#include "server/features/lords/Roster.h"

namespace corvanth {

// He asks so many seconds later, as somebody who has to think first. A request that is refused then is forgotten.
void askLater(Player& lord, double seconds, PacketID id, std::string payload);
template <class M>
void askLater(Player& lord, double seconds, const M& request) {
    askLater(lord, seconds, M::ID, Player::bytesOf(request));
}

// Every lord is through one stage before the next begins.
enum class Settling { City, Forces, Map, Guild, Territory, Last };

class Lords {
public:
    using Script = std::function<void(Player&, const Lord&)>;
    static constexpr int ROUND = 300;  // seconds from a lord's turn to his next

    explicit Lords(World& world) : _world(world) {}

    void onSetUp(Settling stage, Script script) { _setUps.emplace(stage, std::move(script)); }
    void onTurn(Script script) { _turns.push_back(std::move(script)); }

    // Brings them into the world, once. Tests have none until they call this or set `hasLords`.
    void settle();
    const std::vector<Player*>& all() const { return _players; }  // in the order of the roster
    const Lord* find(const Player& player) const;                 // nothing for those whom somebody plays
    Player* find(std::string_view name) const;                    // nothing for a name that is not on the roster

    void wake();  // they take turns while somebody plays

private:
    void nextTurn();
    void run(const Script& script, std::size_t lord);

    World& _world;
    std::multimap<Settling, Script> _setUps;
    std::vector<Script> _turns;
    std::vector<Player*> _players;
    std::size_t _next = 0;
    bool _areAwake = false;
    SAVED(_players, _next, _areAwake)
    UNSAVED(_setUps, _turns)
};

}  // namespace corvanth
