#include "server/Memory.h"

#include <algorithm>
#include <map>
#include <utility>

#include "server/World.h"

namespace corvanth {
namespace {

// Takes saved steps again, with deaf sessions in place of the clients.
class Replay {
public:
    explicit Replay(World& world) : _world(world) {}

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

bool isHeardAlike(const Step& saved, const Step& again) { return saved.kind == again.kind && saved.told == again.told; }

}  // namespace

Memory::Memory(std::string path, const Origin& ifNew)
    : _journal(std::move(path)), _saved(_journal.read()), _origin(_saved.origin.value_or(ifNew)) {}

void Memory::restore(World& world) {
    const Journal::Contents saved = std::exchange(_saved, {});
    std::vector<Step> taken;
    taken.reserve(saved.steps.size());
    world.onStep([&taken](const Step& step) { taken.push_back(step); });

    // What failed was logged when it first happened.
    World::Log log = std::exchange(world.log, [](std::string_view) {});
    Replay replay(world);
    for (const Step& step : saved.steps) try {
            replay.take(step);
        } catch (const std::exception&) {  // a request of another shape: the comparison below finds it missing
        }
    world.log = std::move(log);
    world.onStep([this, &world](const Step& step) { note(world, step); });

    // Rules count as the same while the players would have heard the same, whatever else has changed.
    const bool hasOtherRules = !std::ranges::equal(saved.steps, taken, isHeardAlike);
    if (saved.isDamaged)
        world.log("the saved world is damaged and set aside as " + _journal.setAside("damaged") +
                  (saved.origin ? "; it goes on from before the damage" : "; a new one begins"));
    else if (hasOtherRules)
        world.log("the saved world is from other rules and set aside as " + _journal.setAside("other-rules") +
                  "; it goes on with all that today's rules allow");
    if (saved.isDamaged || hasOtherRules || !saved.origin) _journal.replace(_origin, taken);
}

void Memory::note(World& world, const Step& step) {
    try {
        _journal.append(step);
        if (std::exchange(_isFailing, false)) world.log("the world is saved again");
    } catch (const std::exception& error) {
        if (!std::exchange(_isFailing, true)) world.log("the world cannot be saved: " + std::string(error.what()));
    }
}

}  // namespace corvanth
