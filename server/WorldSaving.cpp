// What a saved world consists of: its own members, its states, and its players with theirs.
#include "server/Deeds.h"
#include "server/Saving.h"

namespace corvanth {

// What is kept of a Player besides his states; World::read makes him anew from it.
struct SavedPlayer {
    Id64 id;
    std::string name, account;
    bool isOnline = false;
    double lastAsked = 0;
};

// The world's own members, which come first in what is saved. World::write fills them by position,
// so a field added or moved here must be added or moved there too.
struct SavedWorld {
    int utcOffset = 0, firstDay = 0, day = 0, week = 0;
    WorldClock::Entry midnight;
    Random random, seeds;
    std::int64_t nextPlayer = 0, nextLord = 0;
    double lastPlayed = 0;
    std::vector<SavedPlayer> players;
};

// A player is saved as his id; findSaved turns it back, and gives null when nobody has it.
std::int64_t savedName(const Player& player) { return player.id.value; }
Player* findSaved(SaveReader& in, std::int64_t name, const Player*) { return in.world.findPlayer({name}); }

std::string World::write() const {
    SavedWorld own{calendar._utcOffset, calendar._firstDay, _day,        _week, _midnight, random, _seeds,
                   _nextPlayer,         _nextLord,          _lastPlayed, {}};
    for (const auto& [id, player] : _players)
        own.players.push_back({id, player->name, player->account, player->isOnline(), player->_lastAsked});
    SaveWriter out;
    out.put(own);
    KeptStates<World>::write(*this, out);
    for (const auto& [id, player] : _players) KeptStates<Player>::write(*player, out);
    out.put(clock);
    return std::move(out).finish();
}

std::vector<Player*> World::read(std::string_view saved) {
    SaveReader in(*this, saved);
    SavedWorld own = in.take<SavedWorld>();
    calendar._utcOffset = own.utcOffset;
    calendar._firstDay = own.firstDay;
    std::vector<Player*> online;
    // All players are made before any state is read, so that a state can refer to a player whose
    // own states come later.
    for (SavedPlayer& player : own.players) {
        auto& made = _players[player.id] =
            std::make_unique<Player>(*this, player.id, std::move(player.name), std::move(player.account));
        made->_lastAsked = player.lastAsked;
        if (player.isOnline) online.push_back(made.get());
    }
    in.readStates();
    // The same order as in write, which filled own.players from the map and so by id.
    for (const SavedPlayer& player : own.players) KeptStates<Player>::read(*_players.at(player.id), in);

    in.findSought();

    // Last, as the states that were made on the way have asked for time and chance too.
    in.get(clock);
    random = own.random;
    _seeds = own.seeds;
    _day = own.day;
    _week = own.week;
    // Names an entry of the clock read above, so that watchDay can still cancel it.
    _midnight = own.midnight;
    _nextPlayer = own.nextPlayer;
    _nextLord = own.nextLord;
    _lastPlayed = own.lastPlayed;

    announce(Deed::WorldRestored{*this});
    KeptStates<World>::tidy(*this);
    for (const auto& [id, player] : _players) KeptStates<Player>::tidy(*player);
    for (const auto& [id, player] : _players) announce(Deed::Restored{*player});
    // They have no session yet, and count as offline until stayWith gives them one.
    return online;
}

}  // namespace corvanth
