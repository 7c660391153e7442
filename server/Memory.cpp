#include "server/Memory.h"

#include <map>
#include <utility>

#include "protocol/Catalogue.h"
#include "server/World.h"

namespace corvanth {
namespace {

// Whichever comes first. The steps since then are what other rules may judge anew, after a crash and an update.
constexpr int STEPS_A_SNAPSHOT = 1000;  // a twentieth of a second at the next start
constexpr double SECONDS_A_SNAPSHOT = 120;

// Without it the file before goes on, and lacks nothing.
template <class Work>
void trySnapshot(World& world, const Work& work) {
    try {
        work();
    } catch (const std::exception& error) {
        world.log("no snapshot of the world: " + std::string(error.what()));
    }
}

// Takes saved steps again, with deaf sessions in place of the clients.
class Replay {
public:
    Replay(World& world, const std::vector<Player*>& online) : _world(world) {
        for (Player* player : online) _sessions.try_emplace(player->id.value, _world).first->second.stayWith(*player);
    }

    void take(const Step& step) {
        _world.passTime(step.time);
        Player* player = _world.findPlayer({step.player});
        const std::string& bytes = step.bytes;
        switch (step.kind) {
            case Step::Kind::Time:
                break;
            case Step::Kind::Zone:
                _world.setZone(step.number);
                break;
            case Step::Kind::Create:
                _world.createPlayer(bytes.substr(0, step.number), bytes.substr(step.number));
                break;
            case Step::Kind::Enter:
                if (player) _sessions.try_emplace(step.player, _world).first->second.enter(*player);
                break;
            case Step::Kind::Leave:
                _sessions.erase(step.player);
                break;
            case Step::Kind::Request:
                if (player && !isGranted(*player, step)) ++_refused[step.number];
                break;
            case Step::Kind::RefusedRequest:
                if (player) isGranted(*player, step);
                break;
            case Step::Kind::Seam:
                break;
        }
    }

    // What was not refused when it happened.
    std::string refused() const {
        std::string names;
        for (const auto& [id, times] : _refused) {
            const MessageInfo* message = findMessage(PacketID(id));
            names += (names.empty() ? "" : ", ") + std::string(message ? message->name : "a request") + " " +
                     std::to_string(times) + " times";
        }
        return names;
    }

private:
    static bool isGranted(Player& player, const Step& step) {
        try {
            return player.ask(PacketID(step.number), step.bytes);
        } catch (const BadMessage&) {  // it has another shape today
            return false;
        }
    }

    World& _world;
    std::map<int, int> _refused;                // by the id of the message
    std::map<std::int64_t, Session> _sessions;  // those who were in the game at the end leave with them
};

}  // namespace

Memory::Memory(std::string path, const Origin& ifNew)
    : _journal(std::move(path)), _saved(_journal.read()), _origin(_saved.origin.value_or(ifNew)) {}

void Memory::restore(World& world) {
    const Journal::Contents saved = std::exchange(_saved, {});
    const bool isOld = saved.origin && saved.world.empty();
    if (saved.isLost) world.log("the saved world and the one before it are damaged: a new one begins");
    if (!saved.aside.empty())
        world.log("the saved world is " +
                  std::string(isOld ? "of an older kind" : "damaged and goes on from before that") +
                  "; its file is kept as " + saved.aside);
    const std::vector<Player*> online = saved.world.empty() ? std::vector<Player*>{} : world.read(saved.world);
    {
        // What failed was logged when it first happened.
        World::Log log = std::exchange(world.log, [](std::string_view) {});
        Replay replay(world, online);
        for (const Step& step : saved.steps) replay.take(step);
        world.log = std::move(log);
        if (const std::string refused = replay.refused(); !refused.empty() && !isOld)
            world.log("what was done since the world was last saved is refused by the rules of today: " + refused);
    }
    world.onStep(
        [this, &world](const Step& step) {
            if (!canNote(world, step)) throw Refusal{REFUSED::NOT_SAVED};
        },
        [this, &world](const Step& step) { note(world, step); });
    _isRestored = true;
    if (saved.version < Journal::VERSION || !saved.steps.empty() || !online.empty()) save(world);
}

void Memory::tend(World& world) {
    const bool isDue = _steps >= STEPS_A_SNAPSHOT || (_steps > 0 && world.clock.now() - _savedAt >= SECONDS_A_SNAPSHOT);
    if (_journal.isWriting())
        trySnapshot(world, [&] { _journal.finish(false); });
    else if (isDue)
        save(world);
}

void Memory::save(World& world) {
    if (_isRestored && _journal.isOpen()) trySnapshot(world, [&] { begin(world); });
}

void Memory::begin(World& world) {
    _steps = 0;
    _savedAt = world.clock.now();
    _journal.begin({world.clock.now(), _origin.seed, world.calendar.utcOffset()}, world.write());
}

bool Memory::canNote(World& world, const Step& step) {
    return attempt(world, [&] {
        if (!_journal.isOpen()) {  // a new world's file begins with the first who plays in it
            begin(world);
            _journal.finish(true);
        }
        _journal.reserve(step);
    });
}

void Memory::note(World& world, const Step& step) {
    if (!_journal.isOpen()) return;  // the first snapshot will hold it
    ++_steps;
    attempt(world, [&] { _journal.append(step); });
}

bool Memory::attempt(World& world, const std::function<void()>& work) {
    try {
        work();
        if (std::exchange(_isFailing, false)) world.log("the world is saved again");
        return true;
    } catch (const std::exception& error) {
        if (!std::exchange(_isFailing, true)) world.log("the world cannot be saved: " + std::string(error.what()));
        return false;
    }
}

}  // namespace corvanth
