/*
 * Runs a TCP connection on a thread of its own and tells the game about it when the game asks.
 * News goes through a mailbox: the connection puts events there, and `pump` takes them a batch at
 * a time and turns them into callbacks. Frames to send go the other way, through an outbox that
 * the game fills and the socket's thread writes out. Each event carries the number of its
 * connection, so what an abandoned one still had to say is dropped. The state is shared because a
 * callback may destroy the client.
 */
#include "platform/net/SocketClient.h"

#include <algorithm>
#include <atomic>
#include <boost/asio/connect.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/write.hpp>
#include <chrono>
#include <deque>
#include <mutex>
#include <optional>
#include <thread>
#include <vector>

#include "platform/ProtectedCall.h"
#include "platform/net/Frame.h"

namespace nx {
namespace {

namespace asio = boost::asio;
using asio::ip::tcp;
using boost::system::error_code;
using Clock = std::chrono::steady_clock;

constexpr std::size_t LARGEST_PAYLOAD = 16 << 20;
constexpr std::size_t MOST_WAITING = 1 << 20;  // bytes that the game has not looked at, before reading pauses

// Fractions of a tick are cut off; with a clock that counts nanoseconds, 0.005 becomes 5,000,000
// ticks.
Clock::duration seconds(double value) {
    return std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(value));
}

enum class Kind : std::uint8_t { CONNECTED, REFUSED, LOST, DELAY, ECHO, MESSAGE };

struct Event {
    Kind kind;
    std::uint32_t connection;
    int value;  // message id, reason, delay or number
    // An offset and not a view, because the shared string may move in memory as later payloads are
    // appended.
    std::size_t begin, size;
};

// Payloads lie side by side, so that a burst of messages costs no allocation for each.
struct Batch {
    std::vector<Event> events;
    std::string payloads;
};

// The socket's thread puts and the game's thread takes, both under the lock. `hasHeard` stands
// outside it, so asking for it never waits.
class Mailbox {
public:
    std::atomic<bool> hasHeard = false;

    void put(Kind kind, std::uint32_t connection, int value = 0, std::string_view payload = {}) {
        std::lock_guard lock(_lock);
        // The offset has to be read before the payload is appended: with 10 bytes there already, a
        // payload of 4 gets begin 10 and size 4.
        _batch.events.push_back({kind, connection, value, _batch.payloads.size(), payload.size()});
        _batch.payloads.append(payload);
    }
    // Swaps the spent batch for the full one, so the lock is held briefly and the two batches take
    // turns, keeping the memory they have grown.
    void take(Batch& used) {
        used.events.clear();
        used.payloads.clear();
        std::function<void()> onRoom;
        {
            std::lock_guard lock(_lock);
            std::swap(used, _batch);
            std::swap(onRoom, _onRoom);
        }
        // Called after the lock is released, so that whatever it does cannot meet a mutex that
        // this thread still holds.
        if (onRoom) onRoom();
    }
    // Calls it later, on the game thread, and only when the answer is no.
    bool hasRoom(std::function<void()> onRoom) {
        // Asking and leaving the callback happen under one lock. Otherwise a `take` could slip in
        // between, find no callback, and leave the reader waiting although there is room.
        std::lock_guard lock(_lock);
        if (_batch.payloads.size() + _batch.events.size() * sizeof(Event) < MOST_WAITING) return true;
        _onRoom = std::move(onRoom);
        return false;
    }

private:
    std::mutex _lock;
    Batch _batch;
    std::function<void()> _onRoom;
};

// One attempt to reach the server and what comes of it. All but `send` and `close` run on the socket's thread.
class Connection : public std::enable_shared_from_this<Connection> {
public:
    Connection(asio::io_context& io, const SocketSettings& settings, std::shared_ptr<Mailbox> mailbox, std::uint32_t id)
        : _settings(settings), _mailbox(std::move(mailbox)), _id(id), _socket(io), _deadline(io), _heart(io) {}

    // Names are looked up on a thread that nobody waits for: a dead name server must not hold up the end of the game.
    void open(std::shared_ptr<asio::io_context> io, std::string host, int port) {
        asio::post(_socket.get_executor(), [self = shared_from_this(), io, host = std::move(host), port] {
            // The deadline starts before the lookup, so a single limit covers both finding the
            // name and connecting.
            self->endAfter(self->_settings.connectTimeout, LostReason::TIMEOUT);
            // The thread holds only a weak reference to the connection but shares the io context,
            // so its late answer still has somewhere to be posted after the client is gone.
            std::thread([io, host, port, waiting = std::weak_ptr(self)] {
                asio::io_context lookup;
                error_code error = asio::error::service_not_found;
                tcp::resolver::results_type found;
                // A port outside 1 to 65535 is not looked up; the error set above stands and ends
                // the attempt like a failed lookup.
                if (port > 0 && port <= 0xffff)
                    found = tcp::resolver(lookup).resolve(host, std::to_string(port), error);
                asio::post(*io, [waiting, found, error] {
                    if (auto connection = waiting.lock()) connection->reach(found, error);
                });
            }).detach();
        });
    }

    // Shuts without an event, unlike `end`: the game gave the connection up itself and is not told
    // that it was lost.
    void close() {
        asio::post(_socket.get_executor(), [self = shared_from_this()] { self->shut(); });
    }

    void send(std::uint16_t id, std::string_view payload) {
        std::lock_guard lock(_outboxLock);
        append(id, payload);
    }

    // The time is noted and the ping queued under one lock, so `_beats` has the same order as the
    // pings in the stream. `takeBeat` relies on that, since an answer carries no number of its
    // own.
    void beat(std::optional<int> echo = {}) {
        std::lock_guard lock(_outboxLock);
        _beats.push_back({Clock::now(), echo});
        append(_settings.pingID, {});
    }

private:
    struct Beat {
        Clock::time_point sent;
        std::optional<int> echo;
    };

    void append(std::uint16_t id, std::string_view payload) {
        // Only the first frame in an empty outbox asks for a flush; later ones join it or are
        // picked up when the running write ends. Nothing may be queued before `begin`: that flush
        // would turn back, and a filled outbox does not ask for another.
        if (_outbox.empty()) asio::post(_socket.get_executor(), [self = shared_from_this()] { self->flush(); });
        appendFrame(_outbox, id, payload);
    }

    void reach(const tcp::resolver::results_type& addresses, error_code error) {
        // The game may have closed the connection while the name was being looked up.
        if (_over) return;
        if (error) return end(LostReason::NETWORK_ERROR);
        asio::async_connect(_socket, addresses, [self = shared_from_this()](error_code error, const tcp::endpoint&) {
            if (self->_over) return;
            if (error) return self->end(LostReason::NETWORK_ERROR);
            self->begin();
        });
    }

    // `_connected` is set before the first beat because `flush` refuses to write without it, and
    // CONNECTED goes into the mailbox before reading starts, so it precedes every message. Setting
    // the deadline anew cancels the wait for the connect timeout.
    void begin() {
        error_code ignored;
        _socket.set_option(tcp::no_delay(true), ignored);
        _connected = true;
        _mailbox->put(Kind::CONNECTED, _id);
        _lastHeard = Clock::now();
        endAfter(_settings.heartTimeout, LostReason::TIMEOUT);
        keepBeating();
        read();
    }

    // One read runs at a time. The next starts only after the frames have been copied to the
    // mailbox, as `space` moves the bytes that their payloads point into.
    void read() {
        const auto space = _reader.space();
        _socket.async_read_some(asio::buffer(space.data(), space.size()),
                                [self = shared_from_this()](error_code error, std::size_t size) {
                                    if (self->_over) return;
                                    if (error == asio::error::eof) return self->end(LostReason::CLOSED_BY_SERVER);
                                    if (error) return self->end(LostReason::NETWORK_ERROR);
                                    self->_lastHeard = Clock::now();
                                    self->_mailbox->hasHeard = true;
                                    self->_reader.commit(size);
                                    if (self->takeMessages()) self->readOn();
                                });
    }

    // A server that says more than the game can take has to wait, or memory would fill with it.
    void readOn() {
        // The callback waits in the mailbox, which the connection itself owns a share of, so a
        // strong reference would keep both alive in a circle. It brings its own executor, since it
        // is called on the game's thread and must only post from there.
        _waitsForGame = !_mailbox->hasRoom([waiting = weak_from_this(), executor = _socket.get_executor()] {
            asio::post(executor, [waiting] {
                if (const auto self = waiting.lock(); self && !self->_over) self->readOn();
            });
        });
        if (!_waitsForGame) read();
    }

    bool takeMessages() {
        try {
            while (const auto frame = _reader.next()) {
                // Each pong answers the oldest open beat. If that beat asked for an echo, the game
                // gets the number alone; otherwise it gets the delay and then the pong as a
                // message. A pong with no open beat is just a message.
                const std::optional<Beat> beat = frame->id == _settings.pongID ? takeBeat() : std::nullopt;
                if (beat && beat->echo) {
                    _mailbox->put(Kind::ECHO, _id, *beat->echo);
                    continue;
                }
                if (beat) {
                    // Measured to the moment the bytes were read, not to now: sent at 10.000 s and
                    // heard at 10.045 s makes 45 ms.
                    const auto delay = std::chrono::duration_cast<std::chrono::milliseconds>(_lastHeard - beat->sent);
                    _mailbox->put(Kind::DELAY, _id, static_cast<int>(delay.count()));
                }
                _mailbox->put(Kind::MESSAGE, _id, frame->id, frame->payload);
            }
            return true;
        } catch (const std::length_error&) {
            // Frames before the oversized one are already in the mailbox, so the game still gets
            // them ahead of the loss.
            end(LostReason::BAD_DATA);
            return false;
        }
    }

    std::optional<Beat> takeBeat() {
        std::lock_guard lock(_outboxLock);
        if (_beats.empty()) return std::nullopt;
        const Beat oldest = _beats.front();
        _beats.pop_front();
        return oldest;
    }

    // Writes everything queued so far in one go. `_sending` must stay untouched until the write is
    // done, so new frames gather in the outbox meanwhile and the completion handler flushes again.
    void flush() {
        if (_writing || _over || !_connected) return;
        _sending.clear();
        {
            std::lock_guard lock(_outboxLock);
            std::swap(_sending, _outbox);
        }
        if (_sending.empty()) return;
        _writing = true;
        asio::async_write(_socket, asio::buffer(_sending), [self = shared_from_this()](error_code error, std::size_t) {
            self->_writing = false;
            if (error) return self->end(LostReason::NETWORK_ERROR);
            self->flush();
        });
    }

    void keepBeating() {
        beat();
        _heart.expires_after(seconds(_settings.heartInterval));
        _heart.async_wait([self = shared_from_this()](error_code error) {
            if (!error && !self->_over) self->keepBeating();
        });
    }

    // Ends the connection unless the server has been heard in the meantime, which moves the end.
    void endAfter(double limit, LostReason reason) {
        // The timer is not moved with each read; it looks at `_lastHeard` only when it fires. With
        // a limit of 30 s and a word heard at second 20, it fires at 30, finds 10 s of silence,
        // and is set to 50.
        _deadline.expires_at(_lastHeard + seconds(limit));
        _deadline.async_wait([self = shared_from_this(), limit, reason](error_code error) {
            if (error || self->_over) return;
            // While reading is paused the silence is our own doing, so it must not count against
            // the server.
            if (self->_waitsForGame) self->_lastHeard = Clock::now();
            if (Clock::now() - self->_lastHeard < seconds(limit)) return self->endAfter(limit, reason);
            self->end(reason);
        });
    }

    // The first reason wins and makes the one closing event: REFUSED if the connection never
    // stood, LOST if it did.
    void end(LostReason reason) {
        if (_over) return;
        _mailbox->put(_connected ? Kind::LOST : Kind::REFUSED, _id, static_cast<int>(reason));
        shut();
    }

    // Closing and cancelling make the pending handlers run once more with an error. They find
    // `_over` set and return, and the references they hold keep the object alive until then.
    void shut() {
        _over = true;
        error_code ignored;
        _socket.shutdown(tcp::socket::shutdown_both, ignored);
        _socket.close(ignored);
        _deadline.cancel();
        _heart.cancel();
    }

    const SocketSettings _settings;
    const std::shared_ptr<Mailbox> _mailbox;
    const std::uint32_t _id;
    tcp::socket _socket;
    asio::steady_timer _deadline, _heart;
    FrameReader _reader{LARGEST_PAYLOAD};
    Clock::time_point _lastHeard = Clock::now();
    // Used on the socket's thread alone once the connection is open, hence without a lock.
    bool _connected = false, _writing = false, _waitsForGame = false, _over = false;
    std::string _sending;
    // Guards `_outbox` and `_beats`, which both threads touch.
    std::mutex _outboxLock;
    std::string _outbox;
    std::deque<Beat> _beats;  // those without an answer yet
};

}  // namespace

// What the game knows of the connection; it lags behind the socket until `pump` has told the news.
struct SocketClient::State {
    // The work guard exists before the thread starts; without it `run` would return at once for
    // want of anything to do. `run` is entered again until `protectedCall` answers true.
    State(SocketSettings asked, SocketEvents events) : settings(patient(asked)), events(std::move(events)) {
        thread = std::thread([io = io] {
            while (!protectedCall([&] { io->run(); })) {
            }
        });
    }

    // Only ever raises a limit: with a least patience of 60, timeouts of 30 and 10 both become 60,
    // and with 0 they stay as they are.
    static SocketSettings patient(SocketSettings settings) {
        for (double* limit : {&settings.heartTimeout, &settings.connectTimeout})
            *limit = std::max(*limit, leastPatience);
        return settings;
    }

    // The order matters: the connection is shut first, then the guard is dropped, and only then
    // can `run` come to its end and the thread be joined. Open timers and reads would otherwise
    // hold it up.
    void stop() {
        giveUp();
        alive = false;
        work.reset();
        thread.join();
    }

    void giveUp() {
        if (connection) connection->close();
        connection.reset();
        // From here on, events of the old connection that still lie in the mailbox or the batch no
        // longer match and are skipped.
        ++connectionID;
        connected = false;
        if (std::exchange(asking, false)) ++refusals;
    }

    bool deliverNext() {
        if (refusals > 0) {
            // Counted down before the call, because the callback may connect again and add to the
            // count.
            --refusals;
            protectedCall(events.onConnect, false);
            return true;
        }
        for (;;) {
            // A new batch is taken only when the old one is spent. This keeps the order, and the
            // payload views handed to callbacks stay valid while they run.
            if (next == batch.events.size()) {
                next = 0;
                mailbox->take(batch);
                if (batch.events.empty()) return false;
            }
            const Event& event = batch.events[next++];
            if (event.connection != connectionID) continue;  // of a connection that the game has given up
            protectedCall([&] { deliver(event); });
            return true;
        }
    }

    // The flags change before the callback, so that it sees the new state and can call `connect`
    // again at once.
    void deliver(const Event& event) {
        switch (event.kind) {
            case Kind::CONNECTED:
            case Kind::REFUSED:
                asking = false;
                connected = event.kind == Kind::CONNECTED;
                return events.onConnect(connected);
            case Kind::LOST:
                connected = false;
                return events.onLost(static_cast<LostReason>(event.value));
            case Kind::DELAY:
                return events.onDelay(event.value);
            case Kind::ECHO:
                return events.onEcho(event.value);
            case Kind::MESSAGE:
                return events.onMessage(static_cast<std::uint16_t>(event.value),
                                        std::string_view(batch.payloads).substr(event.begin, event.size));
        }
    }

    const SocketSettings settings;
    const SocketEvents events;
    const std::shared_ptr<Mailbox> mailbox = std::make_shared<Mailbox>();
    // Shared because a name lookup may outlive this state and still post to it.
    const std::shared_ptr<asio::io_context> io = std::make_shared<asio::io_context>(1);
    asio::executor_work_guard<asio::io_context::executor_type> work = asio::make_work_guard(*io);
    std::thread thread;

    std::shared_ptr<Connection> connection;
    std::uint32_t connectionID = 0;
    std::string host;
    int port = 0;
    bool asking = false, connected = false;
    int refusals = 0;  // answers owed to connect requests that came to nothing

    Batch batch;
    std::size_t next = 0;
    Clock::duration recvLimit = seconds(0.005);
    bool alive = true, pumping = false;
};

SocketClient::SocketClient(SocketSettings settings, SocketEvents events)
    : _state(std::make_shared<State>(settings, std::move(events))) {}

SocketClient::~SocketClient() { _state->stop(); }

void SocketClient::connect(const std::string& host, int port) {
    State& state = *_state;
    // Three such calls in a row leave two refusals, so the game hears two failures and then the
    // one result of the attempt.
    if (state.asking && state.host == host && state.port == port) {
        ++state.refusals;
        return;
    }
    // Must come before the new connection is made, which takes the number that this call moves on.
    state.giveUp();
    state.asking = true;
    state.host = host;
    state.port = port;
    state.connection = std::make_shared<Connection>(*state.io, state.settings, state.mailbox, state.connectionID);
    state.connection->open(state.io, host, port);
}

void SocketClient::disconnect() { _state->giveUp(); }

bool SocketClient::isConnected() const { return _state->connected; }

bool SocketClient::isConnecting() const { return _state->asking; }

std::uint32_t SocketClient::connectionID() const { return _state->connectionID; }

// True means queued, not delivered: the socket may be lost already while the news of it still
// waits for `pump`.
bool SocketClient::send(std::uint16_t id, std::string_view payload) {
    if (_state->connected) _state->connection->send(id, payload);
    return _state->connected;
}

void SocketClient::askForEcho(int number) {
    if (_state->connected) _state->connection->beat(number);
}

// Reads and clears in one step, so a word arriving in between is not lost.
bool SocketClient::hasHeard() { return _state->mailbox->hasHeard.exchange(false); }

void SocketClient::pump() {
    const std::shared_ptr<State> state = _state;  // an event may destroy this client
    if (state->pumping) return;                   // an event that pumps must not be overtaken by the next one
    state->pumping = true;
    const auto end = Clock::now() + state->recvLimit;
    // The clock is asked after a delivery, hence at least one event per call. `alive` is asked
    // before it, so a client destroyed by an event hears no more. A limit changed by an event
    // counts from the next call.
    while (state->alive && state->deliverNext() && Clock::now() < end) {
    }
    state->pumping = false;
}

void SocketClient::enableRecvLimitTime(double limit) { _state->recvLimit = seconds(limit); }

}  // namespace nx
