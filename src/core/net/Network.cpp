/*
 * Carries encoded messages between the game and the socket, and hands what arrives to the one
 * handler of its id. Socket events such as a connect, a loss or a delay become messages too and
 * take the same way in, through receive. Both directions pass through travel, where a slower line
 * may hold them up. Every request that is not FREE is also kept in _unanswered and followed by a
 * heartbeat; that list decides whether a further payment may leave and whether the line is dead.
 */
#include "core/net/Network.h"

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <fstream>
#include <stdexcept>

#include "core/net/Sight.h"
#include "core/net/Unanswered.h"
#include "platform/Engine.h"
#include "platform/Log.h"
#include "platform/ProtectedCall.h"
#include "platform/net/Frame.h"
#include "platform/net/SocketClient.h"
#include "platform/widget/WidgetManager.h"
#include "protocol/Catalogue.h"
#include "protocol/ConnectProtocol.h"
#include "protocol/SysProtocol.h"

namespace corvanth {
namespace {

using nx::logEvent;
using nx::LogLevel;

constexpr double RECV_TIME_LIMIT = 0.005;
constexpr float LONGEST_FRAME = 1;  // while the game stands still, nothing that arrives is heard

#ifdef NDEBUG
constexpr bool DEBUG_BUILD = false;
#else
constexpr bool DEBUG_BUILD = true;
#endif

std::string number(PacketID id) { return std::to_string(static_cast<int>(id)); }

// SC_BUILD_OPERATION is handled by onSCBuildOperation.
std::string handlerName(std::string_view message) {
    std::string name = "onSC";
    bool wordStarts = true;
    // The first three characters, SC_, are skipped because the name already begins with onSC.
    for (const char c : message.substr(3)) {
        if (c != '_') name += wordStarts ? c : static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
        wordStarts = c == '_';
    }
    return name;
}

// Both ends belong to the range. These ids are for messages made on this side of the socket, so
// onMessage drops them when they come from outside.
bool isLocal(PacketID id) { return id >= SC_DISCONNECT::ID && id <= SC_CONNECT::ID; }

// With a line set, the payload is copied, because the view may be gone by the time it arrives. The
// connection's id is taken at departure and compared on arrival, so that nothing sent over an old
// connection turns up in a new one.
template <class Arrive>
void travel(const nx::SocketClient& socket, PacketID id, std::string_view payload, Arrive arrive) {
    if (!Network::line) return arrive(payload);
    Network::line(id, payload, [&socket, arrive, kept = std::string(payload), connection = socket.connectionID()] {
        if (connection == socket.connectionID()) arrive(kept);
    });
}

template <class M>
std::string bytesOf(const M& message) {
    std::string payload;
    encode(message, payload);
    return payload;
}

// Has to run before the list of requests is cleared, or the loss would name no payments.
std::string withLostPayments(std::string_view payload, const Unanswered& unanswered) {
    SC_DISCONNECT loss;
    decode(payload, loss);
    for (const PacketID payment : unanswered.payments()) loss.lost_payments.push_back(static_cast<int>(payment));
    return bytesOf(loss);
}

}  // namespace

Network::Network() : _unanswered(std::make_unique<Unanswered>()) {
    // Events are encoded like server messages, so that they share the log, the observer and the
    // handlers with them.
    const auto tell = [this](const auto& message) { receive(message.ID, bytesOf(message)); };
    _socket = std::make_unique<nx::SocketClient>(
        nx::SocketSettings{.heartInterval = HEART_INTERVAL_TIME,
                           .heartTimeout = HEART_TIMEOUT,
                           .pingID = static_cast<std::uint16_t>(CS_SYS_PING::ID),
                           .pongID = static_cast<std::uint16_t>(SC_SYS_PING::ID)},
        nx::SocketEvents{
            .onConnect = [tell](bool success) { tell(SC_CONNECT{success ? 0 : 1}); },
            .onLost =
                [tell](nx::LostReason reason) {
                    // The payments stay empty here; receive fills them in.
                    tell(SC_DISCONNECT{static_cast<int>(reason), {}});
                },
            .onDelay = [tell](int milliseconds) { tell(SC_DELAY{milliseconds}); },
            .onEcho =
                [this](int number) {
                    // The echo takes the line as well: if it came at once while replies were held
                    // up, requests would seem to be answered before their replies had arrived.
                    travel(*_socket, SC_SYS_PING::ID, {},
                           [this, number](std::string_view) { _unanswered->hearEcho(number); });
                },
            .onMessage =
                [this](std::uint16_t id, std::string_view payload) {
                    if (isLocal(PacketID{id}))
                        return logEvent(LogLevel::LL_WARN, "the server may not send packetId " + std::to_string(id));
                    receive(PacketID{id}, payload);
                },
        });
    setRecvLimitTime(RECV_TIME_LIMIT);
}

// Stands here because the unique_ptr members need the complete types, which the header only
// declares.
Network::~Network() = default;

bool Network::isAnswered() const { return _unanswered->isEmpty(); }
bool Network::awaits(PacketID request) const { return _unanswered->awaits(request); }

void Network::update(float seconds) {
    // A standstill of 30 seconds counts as 1, so it cannot by itself use up the silence after
    // which a line is dead.
    _unanswered->pass(std::min(seconds, LONGEST_FRAME));
    // A long message that is still coming in is a sign of life, so it has to be noted before the
    // line is judged.
    if (_socket->hasHeard()) _unanswered->hearPart();
    if (!_unanswered->isLineDead()) return _socket->pump();
    // Closing the socket ourselves reports no loss, so it is told here. When it arrives, receive
    // empties the list, without which the line would count as dead again in the next frame.
    _socket->disconnect();
    receive(SC_DISCONNECT::ID, bytesOf(SC_DISCONNECT{static_cast<int>(nx::LostReason::TIMEOUT), {}}));
}

void Network::setRecvLimitTime(double seconds) { _socket->enableRecvLimitTime(seconds); }

void Network::sendMsg(const CS_CONNECT& request) { _socket->connect(request.ip, request.port); }

void Network::disconnect() {
    _socket->disconnect();
    // No answer can come any more. Requests left in the list would hold back payments on the next
    // connection and make it look dead.
    _unanswered->clear();
}

bool Network::isConnected() const { return _socket->isConnected(); }

bool Network::isConnecting() const { return _socket->isConnecting(); }

void Network::addHandler(PacketID id, Handler handler) {
    if (!_handlers.try_emplace(id, std::move(handler)).second)
        throw std::logic_error("Repeat register packetId " + number(id));
}

// An unknown module name throws, while a missing handler is only logged, as it is again whenever
// such a message arrives.
void Network::registerCtrlSocketLister(std::string_view protocolModule) {
    const auto modules = protocolModules();
    const auto module = std::ranges::find(modules, protocolModule, &ProtocolModule::name);
    if (module == modules.end()) throw std::logic_error("no protocol module " + std::string(protocolModule));
    for (const MessageInfo& message : (*module)->messages)
        if (message.fromServer() && !_handlers.contains(message.id))
            logEvent(LogLevel::LL_WARN, handlerName(message.name) + " handler is nil! packetId " + number(message.id));
}

void Network::send(PacketID id, std::string_view payload) {
    const MessageInfo& message = *findMessage(id);
    const RequestKind kind = message.kindOf(payload);
    // All checks come before anything is sent, listed or counted, so a request that is held back
    // leaves no trace. PAYS needs its button in sight and no other payment open, REPEATS only the
    // button in sight. A claim is dropped only when the same id with the same payload is still
    // listed; one with other content goes out.
    if (kind == RequestKind::PAYS) checkPayment(message.name);
    if (kind == RequestKind::REPEATS) checkSight(message.name);
    if (kind == RequestKind::CLAIMS && _unanswered->holds(id, payload)) return;
    if (!isConnected()) return logEvent(LogLevel::LL_WARN, "no connection to send packetId " + number(id));
    travel(*_socket, id, payload,
           [this, id](std::string_view arrived) { _socket->send(static_cast<std::uint16_t>(id), arrived); });
    if (kind != RequestKind::FREE) {
        const int request = _unanswered->add(message, kind, payload);
        // The heartbeat leaves behind the request and carries its number, so its echo tells that
        // the server has got past this very request.
        travel(*_socket, CS_SYS_PING::ID, {}, [this, request](std::string_view) { _socket->askForEcho(request); });
    }
    _sent[id].add(payload);
    log("send: ", id, payload);
    if (observer) observer(id, payload);
}

// Stays false for a moment after the answer too, because an answered request is listed until SIGHT
// has passed.
bool Network::mayPay() const { return !_unanswered->payment(); }

void checkSight(std::string_view payment) {
    if (!nx::Engine::get().widgets().isClickBlind()) return;
    logEvent(LogLevel::LL_DEBUG, std::string(payment) + " is held back: its button has only just come in sight");
    throw HeldBack(false);
}

void Network::checkPayment(std::string_view payment) const {
    checkSight(payment);
    checkMayPay(payment);
}

void Network::checkMayPay(std::string_view step) const {
    if (mayPay()) return;
    logEvent(LogLevel::LL_DEBUG,
             std::string(step) + " is held back: no answer yet to " + std::string(_unanswered->payment()->name));
    // The flag is true when the open payment left within the double tap time.
    throw HeldBack(_unanswered->hasJustBegun());
}

void Network::receive(PacketID id, std::string_view payload) {
    travel(*_socket, id, payload, [this, id](std::string_view arrived) {
        // Use, log and observer get the message as it came, before any lost payments are added to
        // it.
        _received[id].add(arrived);
        log("recv: ", id, arrived);
        if (observer) observer(id, arrived);
        // Declared outside the branch because `arrived` points into it until the handler has run.
        std::string loss;
        if (id == SC_DISCONNECT::ID) {
            arrived = loss = withLostPayments(arrived, *_unanswered);
            _unanswered->clear();
        }
        // Comes before the handler, so that a handler which calls awaits() finds this message
        // already taken into account.
        nx::protectedCall([&] { _unanswered->hear(id, arrived); });
        const auto handler = _handlers.find(id);
        if (handler == _handlers.end()) return logEvent(LogLevel::LL_WARN, "packetId " + number(id) + " no handler");
        nx::protectedCall(handler->second, arrived);
    });
}

void Network::log(std::string_view direction, PacketID id, std::string_view payload) const {
    // Delays and heartbeats are left out even when they are traced.
    if (id == SC_DELAY::ID || id == SC_SYS_PING::ID) return;
    const bool traced = _traced.contains(id);
    if (!traced && !DEBUG_BUILD) return;
    const MessageInfo* message = findMessage(id);
    std::string text = std::string(direction) + number(id) + " ";
    if (message) text += message->name;
    // Only traced messages are written with their content; the others show just id and name.
    if (message && traced) nx::protectedCall([&] { text += " " + message->toText(payload); });
    logEvent(traced ? LogLevel::LL_INFO : LogLevel::LL_DEBUG, text);
}

void Network::Use::add(std::string_view payload) {
    ++count;
    bytes += nx::Frame::HEADER + payload.size();
}

void Network::startProfile() {
    _sent.clear();
    _received.clear();
}

// Counting goes on and the numbers stay; only startProfile sets them back.
void Network::stopProfile() const { outputSocketUse(); }

void Network::outputSocketUse(const std::string& sendFile) const {
    auto write = [](const std::filesystem::path& name, const Uses& uses) {
        std::ofstream file(name);
        if (!file) {
            logEvent(LogLevel::LL_ERROR, "can't open file:" + name.string());
            return false;
        }
        file << "id, count, size(byte)\n";
        for (const auto& [id, use] : uses) file << number(id) << ", " << use.count << ", " << use.bytes << "\n";
        return true;
    };
    // The second file is tried only when the first could be opened. With "logs/send.csv" it
    // becomes "logs/receive.csv".
    write(sendFile, _sent) && write(std::filesystem::path(sendFile).replace_filename("receive.csv"), _received);
}

}  // namespace corvanth
