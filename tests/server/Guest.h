// Somebody in the game, without a socket: he asks, and keeps all that he hears.
#pragma once

#include <stdexcept>
#include <string>
#include <vector>

#include "protocol/SysProtocol.h"
#include "server/World.h"

namespace corvanth {

class Guest : private Session {
public:
    explicit Guest(Player& player) : Session(player.world), player(player) { enter(); }
    Guest(World& world, const std::string& name) : Guest(world.createPlayer(name)) {}

    Player& player;
    std::vector<std::pair<PacketID, std::string>> messages;  // since his latest request or entering

    void enter() {
        messages.clear();
        Session::enter(player);
    }
    using Session::leave;

    // The text of the refusal; 0 when it is done.
    template <class M>
    int ask(const M& request) {
        messages.clear();
        if (player.ask(request)) return 0;
        return last<SC_SYS_ERROR>().lan_id;
    }
    std::string command(const std::string& line) {
        ask(CS_GM_COMMAND{line});
        return last<SC_GM_COMMAND>().result;
    }

    template <class M>
    std::vector<M> heard() const {
        std::vector<M> found;
        for (const auto& [id, payload] : messages)
            if (id == M::ID) decode(payload, found.emplace_back());
        return found;
    }
    template <class M>
    M last() const {
        const std::vector<M> found = heard<M>();
        if (found.empty()) throw std::runtime_error("message " + std::to_string(int(M::ID)) + " has not come");
        return found.back();
    }

private:
    void write(PacketID id, std::string_view payload) override { messages.emplace_back(id, payload); }
};

}  // namespace corvanth
