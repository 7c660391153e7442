// The only road between the game and its server: typed messages go out, and come in at the method that takes them.
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>

#include "protocol/Codec.h"
#include "protocol/Protocol.h"

namespace nx {
class SocketClient;
}

namespace corvanth {

struct CS_CONNECT;
class Unanswered;

// A payment that came too soon. No error: the player hears of it, unless it was the second half of a double tap.
struct HeldBack : std::runtime_error {
    explicit HeldBack(bool byDoubleTap) : std::runtime_error("a payment came too soon"), isDoubleTap(byDoubleTap) {}
    bool isDoubleTap;
};

class Network {
public:
    static constexpr double HEART_INTERVAL_TIME = 5;  // seconds
    static constexpr double HEART_TIMEOUT = 30;
    static constexpr double FRAME_TIME_LIMIT_NORMAL = 0.02;

    Network();
    ~Network();

    // Once a frame: hands the received messages to their handlers, for as long as the frame's share of time lasts.
    void update(float seconds = 0);
    void setRecvLimitTime(double seconds);

    // sendMsg(CS_BUILD_OPERATION{land, 1, type, 0});
    // While a payment is unanswered a further one throws HeldBack: the tap ends there, and nobody goes on as if it had
    // been sent. A claim that is on its way is not sent again. RequestKind says which need not wait.
    template <class M>
    void sendMsg(const M& message) {
        std::string payload;
        encode(message, payload);
        send(M::ID, payload);
    }
    // Opens the connection. Every request is answered by one SC_CONNECT, a loss later on by one SC_DISCONNECT.
    void sendMsg(const CS_CONNECT& request);
    // Closes the connection without an SC_DISCONNECT.
    void disconnect();
    bool isConnected() const;
    bool isConnecting() const;

    // Whether nothing is on its way that changes what the player holds, or by which the game goes on.
    bool isAnswered() const;
    bool awaits(PacketID request) const;  // that is of a kind which is watched: any but FREE
    // Whether no payment waits for its answer, which may change prices and what the player holds.
    bool mayPay() const;
    void checkMayPay(std::string_view step) const;  // throws HeldBack unless
    // Throws HeldBack as a payment would. For whoever has to close or show something before he sends it.
    void checkPayment(std::string_view payment = "a payment") const;

    // listen(this, &BuildController::onSCBuildOperation); the parameter says which message. A message has one handler,
    // and the owner must live as long as the network.
    template <class Owner, class Base, class M>
    void listen(Owner* owner, void (Base::*handler)(const M&)) {
        listen<M>([owner, handler](const M& message) { (owner->*handler)(message); });
    }
    template <class M, class Take>
    void listen(Take take) {
        addHandler(M::ID, [take](std::string_view payload) {
            M message;
            decode(payload, message);
            take(message);
        });
    }
    // Reports the server messages of a module, such as "MainCityProtocol", that still have no handler once all features
    // are loaded.
    void registerCtrlSocketLister(std::string_view protocolModule);

    // Writes this message to the log with its content each time it comes or goes, in any build.
    void trace(PacketID id) { _traced.insert(id); }
    // How messages travel between the game and its socket: at once, unless a test puts a slower line between them. It
    // outlasts the game; `arrive` does nothing once the game has given up the connection.
    using Line = std::function<void(PacketID, std::string_view payload, std::function<void()> arrive)>;
    static inline Line line;
    // Sees every message that goes out, and every one that comes in before its handler does.
    std::function<void(PacketID, std::string_view payload)> observer;

    // Messages and bytes by message id, counted from the start of the game or the latest `startProfile`. What came
    // in goes to "receive.csv" in the same folder.
    void startProfile();
    void stopProfile() const;
    void outputSocketUse(const std::string& sendFile = "send.csv") const;

private:
    using Handler = std::function<void(std::string_view payload)>;
    struct Use {
        std::uint32_t count = 0;
        std::uint64_t bytes = 0;
        void add(std::string_view payload);
    };
    using Uses = std::map<PacketID, Use>;

    void addHandler(PacketID id, Handler handler);
    void send(PacketID id, std::string_view payload);
    void receive(PacketID id, std::string_view payload);
    void log(std::string_view direction, PacketID id, std::string_view payload) const;

    std::unordered_map<PacketID, Handler> _handlers;
    std::set<PacketID> _traced;
    Uses _sent, _received;
    std::unique_ptr<Unanswered> _unanswered;
    std::unique_ptr<nx::SocketClient> _socket;
};

}  // namespace corvanth
