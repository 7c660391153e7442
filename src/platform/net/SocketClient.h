// The one connection to the game server. The socket lives on a thread of its own; the game hears of it in `pump`.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace nx {

enum class LostReason : std::int8_t { CLOSED_BY_SERVER = 1, TIMEOUT = 2, NETWORK_ERROR = 3, BAD_DATA = 4 };

// All of these are called on the game thread, from inside `SocketClient::pump`, in the order in which things happened.
struct SocketEvents {
    std::function<void(bool success)> onConnect;  // exactly once for each `connect`
    std::function<void(LostReason)> onLost;       // once, and never for a `disconnect` of our own
    std::function<void(int milliseconds)> onDelay;
    std::function<void(int number)> onEcho;  // of `askForEcho`
    std::function<void(std::uint16_t id, std::string_view payload)> onMessage;
};

// Times are in seconds.
struct SocketSettings {
    double heartInterval = 5;
    double heartTimeout = 30;  // without any word from the server
    double connectTimeout = 10;
    std::uint16_t pingID = 0;  // sent as the heartbeat, without a payload
    std::uint16_t pongID = 0;  // its answer, which also reaches `onMessage`
};

class SocketClient {
public:
    SocketClient(SocketSettings settings, SocketEvents events);
    ~SocketClient();

    // Asking again for the same address while an attempt runs keeps that attempt going: the earlier request is answered
    // with a failure and the attempt's result belongs to the latest one, so that a success is told once. Any other
    // connection is given up.
    void connect(const std::string& host, int port);
    void disconnect();
    bool isConnected() const;
    bool isConnecting() const;
    std::uint32_t connectionID() const;  // another one for each connection that is begun or given up

    // False, and nothing sent, without a connection.
    bool send(std::uint16_t id, std::string_view payload);
    // Sends a heartbeat behind all that has been sent. Its answer comes as `onEcho` and not as a message.
    void askForEcho(int number);

    bool hasHeard();  // since the last call: anything at all, if only a part of a long message

    // Once a frame. Delivers until the time limit is spent, but at least one event; the rest waits for the next frame.
    // Events may do anything with this object, destroying it included.
    void pump();
    void enableRecvLimitTime(double seconds);

    // Seconds that clients made from now on wait for a silent server at least. For tests, whose server stands still
    // while they compute.
    static inline double leastPatience = 0;

private:
    struct State;
    std::shared_ptr<State> _state;
};

}  // namespace nx
