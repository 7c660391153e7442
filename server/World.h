// The one world of the local server: its time and chance, its players, and what the features keep in it.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "protocol/Codec.h"
#include "protocol/Protocol.h"
#include "server/Calendar.h"
#include "server/Entering.h"
#include "server/Random.h"
#include "server/Refusal.h"
#include "server/States.h"
#include "server/Step.h"
#include "server/WorldClock.h"

namespace corvanth {

class Session;
class World;

// What no sound client sends. It costs the sender its connection.
struct BadMessage : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Lives on while nobody plays it; `state<Bag>()` is where a feature keeps what belongs to the player.
class Player : public States<Player> {
public:
    Player(World& world, Id64 id, std::string name, std::string account)
        : world(world), id(id), name(std::move(name)), account(std::move(account)) {}

    World& world;
    const Id64 id;
    std::string name;
    const std::string account;

    bool isLord() const;  // nobody plays him
    bool isOnline() const { return _session; }
    bool isPlaying() const;  // not merely online: he has asked for something in the last ten minutes
    void kick(int reason);   // as in SC_SYS_KICK; the client goes back to its login screen
    void dropLine();         // as a bad network would; the client comes back by itself

    // A player who is away misses the message and sees the new state after the next login.
    template <class M>
    void send(const M& message) {
        if (_session) tell(M::ID, bytesOf(message));
    }
    // Makes a request as his client would: this is how lords act. False when it is refused.
    template <class M>
    bool ask(const M& request) {
        return ask(M::ID, bytesOf(request));
    }
    bool ask(PacketID id, std::string_view payload);

    template <class M>
    static std::string bytesOf(const M& message) {
        std::string payload;
        encode(message, payload);
        return payload;
    }

private:
    friend Session;
    friend World;
    void tell(PacketID id, std::string_view payload);

    Session* _session = nullptr;
    double _lastAsked = 0;
};

std::int64_t savedName(const Player& player);
Player* findSaved(SaveReader& in, std::int64_t name, const Player*);

class World : public States<World> {
public:
    using Log = std::function<void(std::string_view)>;
    using Answer = std::function<void(Player&, std::string_view payload)>;

    World(const Origin& origin, Log log);

    WorldClock clock;
    Calendar calendar;
    Random random;
    Log log;

    // Ids have six digits; those of lords come after all others.
    Player& createPlayer(std::string name, std::string account = {});
    Player& createLord(std::string name);
    Player* findPlayer(Id64 id);
    Player& playerAsked(Id64 id);  // for ids in requests: refuses when there is none
    const std::map<Id64, std::unique_ptr<Player>>& players() const { return _players; }
    double lastPlayed() const { return _lastPlayed; }  // when a client last entered or asked for something

    // For what a client must be told whenever its player enters the game, after a lost connection too.
    void onEnter(Entering stage, std::function<void(Player&)> tell) { _onEnter.emplace(stage, std::move(tell)); }

    // See Deeds.h. The listener's parameter says which deed it hears. One that fails is logged, and harms nobody else.
    template <class Function>
    void listen(Function listener) {
        addListener(std::function{std::move(listener)});
    }
    template <class D>
    void announce(const D& deed) {
        announce(TypeNumbers<Listener>::of<D>(), &deed);
    }

    // What follows is for the server itself.

    void addAnswer(PacketID id, Answer answer, Answer onRefusal);
    bool answers(PacketID id) const { return _answers.contains(id); }
    void passTime(double until);  // with all that falls due on the way
    void setZone(int utcOffset);
    // All that the world holds, for `read` on a world fresh from the same features; see Saving.h. Between steps only.
    std::string write() const;
    // Gives those who were in the game.
    std::vector<Player*> read(std::string_view saved);
    // `prepare` may refuse what somebody asks for by a Refusal: nothing of it happens. `note` is told of each step when
    // it is done. Time that passes unheard is no step.
    void onStep(std::function<void(const Step&)> prepare, std::function<void(const Step&)> note) {
        _prepare = std::move(prepare);
        _note = std::move(note);
    }

private:
    friend Player;
    friend Session;
    using Listener = std::function<void(const void* deed)>;
    struct Answers {
        Answer answer, onRefusal;
    };
    static constexpr std::int64_t FIRST_PLAYER = 100001, FIRST_LORD = 900001;

    template <class D>
    void addListener(std::function<void(const D&)> listener) {
        addListener(TypeNumbers<Listener>::of<D>(),
                    [listener = std::move(listener)](const void* deed) { listener(*static_cast<const D*>(deed)); });
    }
    void addListener(std::size_t kind, Listener listener);
    void announce(std::size_t kind, const void* deed);

    void take(Step step, const std::function<void()>& work);
    bool answer(Player& player, PacketID id, std::string_view payload);
    void refuse(Player& player, PacketID id, std::string_view payload, const Refusal& refusal);
    void welcome(Player& player);
    void runDue(double until);
    void watchDay();
    Player& add(Id64 id, std::string name, std::string account);

    std::map<Id64, std::unique_ptr<Player>> _players;
    std::int64_t _nextPlayer = FIRST_PLAYER, _nextLord = FIRST_LORD;
    std::multimap<Entering, std::function<void(Player&)>> _onEnter;
    std::map<std::size_t, std::vector<Listener>> _listeners;
    std::map<PacketID, Answers> _answers;

    Random _seeds;
    int _day, _week;
    WorldClock::Entry _midnight;
    double _lastPlayed = 0;

    Step* _step = nullptr;  // that runs
    std::function<void(const Step&)> _prepare, _note;
};

// One client's connection; `state<Login>()` is where the login keeps what ends with it.
class Session : public States<Session> {
public:
    using MadeAnew = void;

    explicit Session(World& world) : world(world) {}
    virtual ~Session() { leave(); }
    Session(const Session&) = delete;

    World& world;

    template <class M>
    void send(const M& message) {
        write(M::ID, Player::bytesOf(message));
    }
    // Ends the connection when everything sent so far is out.
    virtual void close() {}

    // From here on this client plays that player. Another client that did is told and closed.
    void enter(Player& player);
    void stayWith(Player& player);  // who was in the game when the world was saved: nobody is told
    void leave();
    Player* player() const { return _player; }

protected:
    friend Player;
    virtual void write(PacketID, std::string_view /*payload*/) {}

private:
    Player* _player = nullptr;
};

}  // namespace corvanth
