// The local game server: one world, spoken to over the real protocol. README.md says how a feature joins it.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>

#include "server/World.h"

namespace corvanth {

class Memory;

struct ServerSettings {
    std::uint16_t port = 0;                     // 0 takes any free one
    std::optional<double> startTime;            // with one, the world's time stands still until `advance`
    std::function<double()> deviceTime;         // seconds since 1970; the system's when empty
    std::function<double()> uptime;             // seconds that the device has been on or asleep; likewise
    int mostLogins = 100;                       // at once; further accounts are told that the server is full
    int mostMessages = 2000;                    // of one client in a second, far more than the game ever needs
    std::string loginSign;                      // what first logins are signed with; empty: as the game is shipped
    std::function<void(std::string_view)> log;  // standard error when empty
    bool hasLords = false;
    std::uint64_t seed = 1;  // of a new world
    std::string saveFile;    // without one, the world ends with the server
};

class GameServer {
public:
    static constexpr std::uint16_t PORT = 10250;  // of a server that is started by hand

    explicit GameServer(ServerSettings settings = {});
    ~GameServer();

    World& world() { return *_world; }
    std::uint16_t port() const;
    int findTrouble();  // a WorldTrouble, or 0; that the world begins anew is told once
    const ServerSettings& settings() const { return _settings; }

    // Says who answers a message. The answering function's parameters tell which message it is and whether it takes a
    // player in the game or any client. Only the first kind may change the world.
    //   void onCSOpenBag(Player& player, const CS_OPEN_BAG& msg);    server.on(onCSOpenBag);
    //   void onCSSysDate(Session& session, const CS_SYS_DATE&);      server.on(onCSSysDate);
    template <class Function>
    void on(Function answer) {
        addAnswer(std::function{std::move(answer)}, nullptr);
    }
    // With the reply that follows the text of a refusal: a message, or a function that makes one from the request.
    //   server.on(onCSExchange, SC_EXCHANGE{FAILURE});
    template <class Function, class Reply>
    void on(Function answer, Reply refused) {
        addAnswer(std::function{std::move(answer)}, std::move(refused));
    }

    // After the last feature: the world opens, and becomes what the save file says.
    void open();

    // The server works either in `poll`, on the thread that calls it, or from `start` on by itself on its own thread.
    // Then only `call` may touch the world.
    void poll();
    void start();
    void call(const std::function<void()>& work);

    // Lets the world's time run ahead, with all that falls due in it.
    void advance(double seconds);

private:
    class Connection;
    struct Sockets;
    using SessionAnswer = std::function<void(Session&, std::string_view payload)>;

    template <class M>
    void addAnswer(std::function<void(Session&, const M&)> answer, std::nullptr_t) {
        checkUnanswered(M::ID);
        _answers[M::ID] = [answer = std::move(answer)](Session& session, std::string_view payload) {
            answer(session, read<M>(payload));
        };
    }
    template <class M, class Reply>
    void addAnswer(std::function<void(Player&, const M&)> answer, Reply refused) {
        checkUnanswered(M::ID);
        World::Answer onRefusal;
        if constexpr (std::is_invocable_v<Reply, const M&>)
            onRefusal = [refused](Player& player, std::string_view payload) { player.send(refused(read<M>(payload))); };
        else if constexpr (!std::is_null_pointer_v<Reply>)
            onRefusal = [refused](Player& player, std::string_view) { player.send(refused); };
        _world->addAnswer(
            M::ID,
            [answer = std::move(answer)](Player& player, std::string_view payload) {
                answer(player, read<M>(payload));
            },
            std::move(onRefusal));
    }
    template <class M>
    static M read(std::string_view payload) {
        try {
            M message;
            decode(payload, message);
            return message;
        } catch (const CodecError& error) {
            throw BadMessage(error.what());
        }
    }

    void checkUnanswered(PacketID id) const;
    void receive(Session& session, PacketID id, std::string_view payload);
    void accept();
    void run();
    void keepTime();
    double realTime() const;
    void log(std::string_view text) const;

    ServerSettings _settings;
    double _bootedAt;   // by the device's clock when the server began
    double _ahead = 0;  // how far the world's time has run ahead of the real one
    int _clients = 0;
    int _trouble = 0;
    bool _isEnding = false;
    std::unordered_map<PacketID, SessionAnswer> _answers;
    std::unique_ptr<Memory> _memory;
    std::unique_ptr<World> _world;
    std::unique_ptr<Sockets> _sockets;
};

// Adds every folder of features/ and opens the world. The build writes it.
void addFeatures(GameServer& server);

}  // namespace corvanth
