#include "server/Memory.h"

#include <map>
#include <utility>

#include "server/World.h"

namespace corvanth {
namespace {

constexpr int STEPS_A_SNAPSHOT = 1000;  // a twentieth of a second at the next start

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
                if (player) player->ask(PacketID(step.number), bytes);
                break;
        }
    }

private:
    World& _world;
    std::map<std::int64_t, Session> _sessions;  // those who were in the game at the end leave with them
};

}  // namespace

Memory::Memory(std::string path, const Origin& ifNew)
    : _journal(std::move(path)), _saved(_journal.read()), _origin(_saved.origin.value_or(ifNew)) {}

void Memory::restore(World& world) {
    const Journal::Contents saved = std::exchange(_saved, {});
    if (!saved.damaged.empty())
        world.log("the saved world is damaged and set aside as " + saved.damaged +
                  (saved.origin ? "; it goes on from before the damage" : "; a new one begins"));
    const std::vector<Player*> online = saved.world.empty() ? std::vector<Player*>{} : world.read(saved.world);
    const bool isOld = saved.origin && saved.world.empty();
    if (isOld) world.log("the saved world is of an older kind and kept as " + _journal.setAside("version-1"));
    {
        // What failed was logged when it first happened.
        World::Log log = std::exchange(world.log, [](std::string_view) {});
        Replay replay(world, online);
        for (const Step& step : saved.steps) try {
                replay.take(step);
            } catch (const std::exception&) {  // a request of another shape
            }
        world.log = std::move(log);
        world.onStep([this, &world](const Step& step) { note(world, step); });
    }
    _isRestored = true;
    if (saved.world.empty() || !saved.steps.empty() || !online.empty()) save(world);
    if (!saved.origin) attempt(world, [this] { _journal.finish(true); });  // there is no file yet to note steps in
}

void Memory::tend(World& world) {
    if (_journal.isWriting())
        attempt(world, [this] { _journal.finish(false); });
    else if (_steps >= STEPS_A_SNAPSHOT)
        save(world);
}

void Memory::save(World& world) {
    if (!_isRestored) return;
    _steps = 0;
    attempt(world, [&] {
        _journal.begin({world.clock.now(), _origin.seed, world.calendar.utcOffset()}, world.write());
    });
}

void Memory::note(World& world, const Step& step) {
    ++_steps;
    attempt(world, [&] { _journal.append(step); });
}

void Memory::attempt(World& world, const std::function<void()>& work) {
    try {
        work();
        if (std::exchange(_isFailing, false)) world.log("the world is saved again");
    } catch (const std::exception& error) {
        if (!std::exchange(_isFailing, true)) world.log("the world cannot be saved: " + std::string(error.what()));
    }
}

}  // namespace corvanth
