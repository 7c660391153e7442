/*
 * Runs the world as a row of steps. What comes from outside goes through World::take, which lets
 * due work run first, lets _prepare object, does the work and hands the finished step to _note;
 * whatever begins while a step runs joins it through _step. Requests go from Player::ask to the
 * answer registered for their id, and refusals return as SC_SYS_ERROR. Player and Session point at
 * each other, and stayWith and leave change both ends together.
 */
#include "server/World.h"

#include <utility>

#include "config/defines/GameDefine.h"
#include "protocol/Catalogue.h"
#include "protocol/SysProtocol.h"
#include "server/Deeds.h"
#include "server/Saving.h"
#include "server/Words.h"

namespace corvanth {
namespace {

// Chained from message to message through `before`, so the result depends on their order too.
std::uint64_t digest(std::uint64_t before, PacketID id, std::string_view payload) {  // FNV-1a
    constexpr std::uint64_t PRIME = 0x100000001b3;
    std::uint64_t sum = (before ^ static_cast<std::uint64_t>(id)) * PRIME;
    for (const unsigned char byte : payload) sum = (sum ^ byte) * PRIME;
    return sum;
}

SC_SYS_ERROR errorOf(PacketID asked, const Refusal& refusal) {
    return {static_cast<int>(asked), refusal.text, toParams(refusal.params)};
}

bool isAsked(Step::Kind kind) {  // the others happen whatever anybody says
    return kind == Step::Kind::Create || kind == Step::Kind::Enter || kind == Step::Kind::Request;
}

// Keeps one failure from stopping the caller's loop. Only what derives from std::exception is
// caught.
template <class Work>
void logFailure(World& world, std::string_view what, const Work& work) {
    try {
        work();
    } catch (const std::exception& error) {
        world.log(std::string(what) + " failed: " + error.what());
    }
}

}  // namespace

// The members are built in the order World declares them: calendar needs clock, and _day and _week
// need calendar. The inverted seed starts _seeds elsewhere than random.
World::World(const Origin& origin, Log log)
    : clock(origin.time),
      calendar(clock, origin.utcOffset),
      random(origin.seed),
      log(std::move(log)),
      _seeds(~origin.seed),
      _day(calendar.day()),
      _week(calendar.week()) {
    // Day and week are current already, so this announces nothing and only plans the first
    // midnight.
    watchDay();
}

// Steps

void World::take(Step step, const std::function<void()>& work) {
    if (_step) return work();  // it follows from the step that runs
    const bool isTime = step.kind == Step::Kind::Time;
    // What is due by now runs as a step of its own, so that it is noted ahead of this one.
    if (!isTime) passTime(clock.now());
    step.time = clock.now();
    // A Refusal thrown here leaves before _step is set, so neither the work nor _note runs.
    if (_prepare && isAsked(step.kind)) _prepare(step);
    {
        // Clears _step even when the work throws; otherwise later steps would pass for parts of
        // this one, through a dangling pointer.
        struct InStep {
            Step*& running;
            ~InStep() { running = nullptr; }
        } inStep{_step = &step};
        work();
    }
    if (isTime && !step.told) return;
    // A step of time bears the time at which it ended; the others keep that of their beginning.
    if (isTime) step.time = clock.now();
    if (_note) _note(step);
}

// Time

void World::passTime(double until) {
    take({Step::Kind::Time}, [&] { runDue(until); });
}

// When due work throws, isThere stays false and the loop calls moveTo again. The failed entry has
// left the queue by then, so it does not come up twice.
void World::runDue(double until) {
    for (bool isThere = false; !isThere;)
        logFailure(*this, "what was due", [&] {
            clock.moveTo(until);
            isThere = true;
        });
}

void World::setZone(int utcOffset) {
    if (utcOffset == calendar.utcOffset()) return;
    take({.kind = Step::Kind::Zone, .number = utcOffset}, [&] {
        calendar._utcOffset = utcOffset;
        watchDay();
    });
}

// Runs at the start, after a change of zone and at each midnight, for which it plans itself again.
// Listeners hear of the week before the day, and of the world's new day before any player's.
void World::watchDay() {
    // A zone further west brings no day a second time.
    if (calendar.week() > _week) {
        _week = calendar.week();
        for (const auto& [id, player] : _players) announce(Deed::NewWeek{*player});
    }
    if (calendar.day() > _day) {
        _day = calendar.day();
        announce(Deed::DayChanged{*this});
        for (const auto& [id, player] : _players) announce(Deed::NewDay{*player});
    }
    // After a change of zone the old midnight still waits and would run as well. When midnight
    // itself brought us here, its entry is gone and cancel does nothing.
    clock.cancel(_midnight);
    _midnight = clock.at(calendar.nextDay(), errand<&World::watchDay>(*this));
}

// Players

Player& World::add(Id64 id, std::string name, std::string account) {
    // The map owns the player before the deed is announced, so listeners can find him by his id.
    Player& player = *(_players[id] = std::make_unique<Player>(*this, id, std::move(name), std::move(account)));
    announce(Deed::PlayerCreated{player});
    return player;
}

Player& World::createPlayer(std::string name, std::string account) {
    const Id64 id{_nextPlayer};
    // `number` tells where to split the joined bytes: "Ann" and "x1" give "Annx1" and 3.
    take({Step::Kind::Create, id.value, static_cast<std::int32_t>(name.size()), name + account}, [&] {
        ++_nextPlayer;
        add(id, std::move(name), std::move(account));
    });
    return *_players.at(id);
}

// Takes no step of its own, so _note is not told of a new lord.
Player& World::createLord(std::string name) { return add({_nextLord++}, std::move(name), {}); }

Player* World::findPlayer(Id64 id) {
    const auto found = _players.find(id);
    return found == _players.end() ? nullptr : found->second.get();
}

Player& World::playerAsked(Id64 id) {
    Player* player = findPlayer(id);
    refuseUnless(player, REFUSED::NO_SUCH_PLAYER);
    return *player;
}

void World::welcome(Player& player) {
    player._lastAsked = _lastPlayed = clock.now();
    // Goes by stage, and within a stage in the order of adding.
    for (const auto& entry : _onEnter) logFailure(*this, "telling who enters", [&] { entry.second(player); });
    announce(Deed::Entered{player});
}

// Deeds

void World::addListener(std::size_t kind, Listener listener) { _listeners[kind].push_back(std::move(listener)); }

// `deed` must point to the type that `kind` was counted for, as the listener casts it back
// unchecked.
void World::announce(std::size_t kind, const void* deed) {
    const auto found = _listeners.find(kind);
    if (found == _listeners.end()) return;
    for (const Listener& listener : found->second) logFailure(*this, "a listener", [&] { listener(deed); });
}

// Requests

void World::addAnswer(PacketID id, Answer answer, Answer onRefusal) {
    _answers[id] = {std::move(answer), std::move(onRefusal)};
}

bool World::answer(Player& player, PacketID id, std::string_view payload) {
    const auto found = _answers.find(id);
    const auto name = [id] { return findMessage(id) ? std::string(findMessage(id)->name) : "a request"; };
    if (found == _answers.end()) {
        log(name() + " has no answer yet");
        return false;
    }
    try {
        found->second.answer(player, payload);
        return true;
    } catch (const BadMessage&) {
        // Caught ahead of std::exception, from which it derives, or it would end as an ordinary
        // failure. The caller has to deal with it.
        throw;
    } catch (const Refusal& refusal) {
        refuse(player, id, payload, refusal);
    } catch (const std::exception& error) {
        log(name() + " failed: " + error.what());
        refuse(player, id, payload, Refusal{REFUSED::FAILED});
    }
    return false;
}

void World::refuse(Player& player, PacketID id, std::string_view payload, const Refusal& refusal) {
    player.send(errorOf(id, refusal));
    const auto found = _answers.find(id);
    // Player::ask comes here too when _prepare refuses, so the id may have no answer at all.
    if (found != _answers.end() && found->second.onRefusal)
        logFailure(*this, "a refusal", [&] { found->second.onRefusal(player, payload); });
}

bool Player::ask(PacketID id, std::string_view payload) {
    // A request made within another step belongs to it: it draws from the luck of that step and is
    // not noted by itself.
    if (world._step) return world.answer(*this, id, payload);
    bool isDone = false;
    const auto work = [&] {
        // Each request has luck of its own, so that a saved world keeps its draws when some rule draws more often.
        Random seeds = world._seeds;
        const Random before = std::exchange(world.random, Random(seeds.next()));
        try {
            isDone = world.answer(*this, id, payload);
        } catch (const BadMessage&) {  // is no step, and leaves no trace
            world.random = before;
            throw;
        }
        // Reached after a refusal too, so a refused request uses up its seed. Only a BadMessage
        // leaves _seeds as it was, since the draw was made from a copy.
        world._seeds = seeds;
        _lastAsked = world._lastPlayed = world.clock.now();
        // _step points to the very Step that take passes to _note afterwards.
        if (!isDone) world._step->kind = Step::Kind::RefusedRequest;
    };
    try {
        world.take({Step::Kind::Request, this->id.value, static_cast<std::int32_t>(id), std::string(payload)}, work);
    } catch (const Refusal& refusal) {  // before it has begun
        world.refuse(*this, id, payload, refusal);
    }
    return isDone;
}

bool Player::isLord() const { return id.value >= World::FIRST_LORD; }

bool Player::isPlaying() const {
    constexpr int ATTENTION = 600;  // seconds
    // Entering counts as asking, since welcome sets _lastAsked.
    return isOnline() && world.clock.now() - _lastAsked <= ATTENTION;
}

void Player::tell(PacketID id, std::string_view payload) {
    // Needs a session, which `send` checks. The digest covers only what is told during a step.
    if (Step* step = world._step) step->told = digest(step->told, id, payload);
    _session->write(id, payload);
}

void Player::kick(int reason) {
    if (_session) _session->send(SC_SYS_KICK{reason});
    dropLine();
}

void Player::dropLine() {
    if (!_session) return;
    // Held here because leave() sets _session to null before close() is called.
    Session& session = *_session;
    session.leave();
    session.close();
}

void Session::enter(Player& player) {
    // Comes before the kick: if this client already plays that player, he has no session by then,
    // and the client does not throw itself out.
    leave();
    player.kick(KICKED_ELSEWHERE);
    world.take({Step::Kind::Enter, player.id.value}, [&] {
        stayWith(player);
        world.welcome(player);
    });
}

void Session::stayWith(Player& player) {
    _player = &player;
    player._session = this;
}

void Session::leave() {
    if (!_player) return;
    world.take({Step::Kind::Leave, _player->id.value}, [this] {
        Player* player = std::exchange(_player, nullptr);
        // take runs due work first, which may have ended this session's play already.
        if (!player) return;
        player->_session = nullptr;
        world.announce(Deed::Left{*player});
    });
}

}  // namespace corvanth
