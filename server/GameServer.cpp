/*
 * Serves one world to clients on the same device: it cuts their bytes into frames, hands each
 * request to the player or to an answer of its own, and sends back what the sessions write. The
 * world belongs to one thread, either the caller of poll() or the one that start() makes; work
 * from elsewhere comes in through call(). Each turn handles the sockets, brings the world up to
 * the present and then lets Memory tend to it. open() touches the world directly, so it comes
 * before start().
 */
#include "server/GameServer.h"

#include <algorithm>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/write.hpp>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <future>
#include <limits>
#include <thread>

#include "config/defines/WorldTrouble.h"
#include "platform/net/Frame.h"
#include "protocol/Catalogue.h"
#include "protocol/ConnectProtocol.h"
#include "server/Deeds.h"
#include "server/Memory.h"
#include "server/features/lords/Lords.h"

namespace corvanth {
namespace {

namespace asio = boost::asio;
using asio::ip::tcp;
using boost::system::error_code;
using std::chrono::steady_clock;
using namespace std::chrono_literals;

// Far more than the game itself ever needs.
constexpr std::size_t LARGEST_REQUEST = 256 << 10;
// Measured on what waits in _outbox when a flush begins; a client that reads too slowly is then
// cut off.
constexpr std::size_t LARGEST_BACKLOG = 64 << 20;
constexpr int MOST_CLIENTS = 200;
constexpr auto SILENCE_LIMIT = 60s;  // the game sends a heartbeat every 5 seconds
constexpr auto FAREWELL_LIMIT = 2s;
// run() waits 60 seconds at most, so a larger gap means that the process itself stood still.
constexpr double LONGEST_PAUSE = 120;  // seconds; a server that works looks at the clock at least once a minute

double deviceTime() {
    return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

// Messages tell the time in 32 bits, which end in 2038. A clock set beyond that starts a year before.
double startingTime(const ServerSettings& settings) {
    // 2147483647 - 366 * 86400 = 2115861247, which leaves the world a year of time that still
    // fits.
    constexpr double LATEST = std::numeric_limits<std::int32_t>::max() - 366. * Calendar::DAY;
    return std::min(settings.deviceTime ? settings.deviceTime() : deviceTime(), LATEST);
}

// Goes on while the device sleeps.
double uptimeOf(const ServerSettings& settings) {
    if (settings.uptime) return settings.uptime();
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return std::chrono::duration<double>(std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec))
        .count();
}

// Asks for the offset at that moment, since summer time changes it: an hour east of Greenwich
// gives 3600.
int utcOffsetAt(double time) {
    const auto seconds = static_cast<std::time_t>(time);
    std::tm local{};
    localtime_r(&seconds, &local);
    return static_cast<int>(local.tm_gmtoff);
}

std::string nameOf(PacketID id) {
    const MessageInfo* message = findMessage(id);
    return message ? std::string(message->name) : "packetId " + std::to_string(static_cast<int>(id));
}

}  // namespace

// io stands first, so it is destroyed after the acceptor that uses it. Once the thread runs,
// stopping is read and written only there, which is why it needs no lock.
struct GameServer::Sockets {
    asio::io_context io{1};
    tcp::acceptor acceptor;
    bool stopping = false;
    std::thread thread;

    // Loopback only, so no other device can connect. With port 0 the system picks a free one,
    // which port() then tells.
    explicit Sockets(std::uint16_t port) : acceptor(io, {asio::ip::address_v4::loopback(), port}) {}
};

// No list holds the connections. Each lives through the shared_ptr in its waiting handlers and is
// destroyed, and no longer counted, when the last of them is gone.
class GameServer::Connection : public Session, public std::enable_shared_from_this<Connection> {
public:
    Connection(GameServer& server, tcp::socket socket)
        : Session(server.world()), _server(server), _socket(std::move(socket)), _patience(_socket.get_executor()) {
        ++_server._clients;
    }
    ~Connection() override { --_server._clients; }

    void read() {
        // Each read grants another 60 seconds. A closing connection gets no more, or a talkative
        // client could put off its end.
        if (!_closing) endAfter(SILENCE_LIMIT);
        const auto space = _reader.space();
        _socket.async_read_some(asio::buffer(space.data(), space.size()),
                                [self = shared_from_this()](error_code error, std::size_t size) {
                                    if (error) return self->end();
                                    // After close() the bytes are ignored, but reading goes on, to
                                    // notice when the other side hangs up.
                                    if (!self->_closing) self->take(size);
                                    if (!self->_over) self->read();
                                });
    }

    // What was written before still goes out, and what comes later is dropped. The client has two
    // seconds to take it.
    void close() override {
        if (_closing) return;
        _closing = true;
        endAfter(FAREWELL_LIMIT);
        flushSoon();
    }

protected:
    void write(PacketID id, std::string_view payload) override {
        if (_closing || _over) return;
        nx::appendFrame(_outbox, static_cast<std::uint16_t>(id), payload);
        flushSoon();
    }

private:
    void take(std::size_t size) {
        _reader.commit(size);
        try {
            // The world catches up first, so that requests meet it at the present time.
            _server.keepTime();
            // Asked again before each frame, because the request just handled may have closed or
            // ended this connection.
            while (const auto frame = _closing || _over ? std::nullopt : _reader.next()) {
                countMessage();
                _server.receive(*this, PacketID{frame->id}, frame->payload);
            }
        } catch (const std::exception& error) {
            _server.log("a client is sent away: " + std::string(error.what()));
            end();
        }
    }

    // Counts in windows of a second, each begun by the first message after the last one ran out.
    // If mostMessages is 100, the 101st in a window throws, and take() ends the connection.
    void countMessage() {
        const auto now = steady_clock::now();
        if (now - _secondBegan >= 1s) {
            _secondBegan = now;
            _messages = 0;
        }
        if (++_messages > _server._settings.mostMessages) throw BadMessage("a flood of messages");
    }

    // Not before the step that runs is done and saved.
    void flushSoon() {
        // Many writes in one step share a single flush. While the server is being destroyed
        // nothing is posted any more.
        if (_server._isEnding || std::exchange(_willFlush, true)) return;
        asio::post(_socket.get_executor(), [self = shared_from_this()] {
            self->_willFlush = false;
            self->_outbox.size() > LARGEST_BACKLOG ? self->end() : self->flush();
        });
    }

    void flush() {
        if (_writing || _over) return;
        error_code ignored;
        // Sending is shut down only when all is out, so the client reads the last words before the
        // end of the stream.
        if (_outbox.empty() && _closing) _socket.shutdown(tcp::socket::shutdown_send, ignored);
        if (_outbox.empty()) return;
        _writing = true;
        _sending.clear();
        // The buffer in flight must not change until its handler has run, so new frames gather in
        // the other. _writing keeps a second write from starting meanwhile.
        std::swap(_sending, _outbox);
        asio::async_write(_socket, asio::buffer(_sending), [self = shared_from_this()](error_code error, std::size_t) {
            self->_writing = false;
            error ? self->end() : self->flush();
        });
    }

    void endAfter(steady_clock::duration limit) {
        // A new limit cancels the wait for the old one, whose handler then gets an error and does
        // nothing.
        _patience.expires_after(limit);
        _patience.async_wait([self = shared_from_this()](error_code error) {
            // While the server itself stood still a word may have come, which has moved the end.
            if (!error && self->_patience.expiry() <= steady_clock::now()) self->end();
        });
    }

    void end() {
        // A read, a write and the timer may all report the same end; only the first one counts.
        if (std::exchange(_over, true)) return;
        leave();
        error_code ignored;
        _socket.close(ignored);
        _patience.cancel();
    }

    // Must outlive the connection, whose destructor still counts down _clients.
    GameServer& _server;
    tcp::socket _socket;
    asio::steady_timer _patience;
    nx::FrameReader _reader{LARGEST_REQUEST};
    std::string _outbox, _sending;
    bool _willFlush = false, _writing = false, _closing = false, _over = false;
    steady_clock::time_point _secondBegan;
    int _messages = 0;
};

GameServer::GameServer(ServerSettings settings)
    : _settings(std::move(settings)),
      _bootedAt(startingTime(_settings) - uptimeOf(_settings)),
      _sockets(std::make_unique<Sockets>(_settings.port)) {
    // With a startTime the clock stands still there, and only advance() moves it on.
    const double now = _settings.startTime.value_or(realTime());
    const Origin origin{now, _settings.seed, utcOffsetAt(now)};
    // Without a usable save the world is played all the same, unsaved: _memory stays empty, and
    // findTrouble() tells why.
    if (!_settings.saveFile.empty()) try {
            _memory = std::make_unique<Memory>(_settings.saveFile, origin);
        } catch (const TooNew& error) {
            log(_settings.saveFile + ": " + error.what());
            _trouble = WORLD_NEEDS_LATER_GAME;
        } catch (const std::system_error& error) {
            log("no world can be saved here: " + std::string(error.what()));
            _trouble = WORLD_HAS_NO_FOLDER;
        }
    if (_memory && _memory->hasLostWorld()) _trouble = WORLD_BEGINS_ANEW;
    _world = std::make_unique<World>(_memory ? _memory->origin() : origin, [this](auto text) { log(text); });
    // Only prepares the first accept. Nobody is let in until poll() or run() works through io.
    accept();
}

void GameServer::open() {
    const auto settle = [this] {
        if (_settings.hasLords) _world->state<Lords>().settle();
    };
    const bool isSaved = _memory && _memory->holdsWorld();
    // A new world is opened and settled before restore(), a saved one settled after it.
    if (!isSaved) {
        _world->announce(Deed::WorldOpened{*_world});
        settle();
    }
    if (!_memory) return;
    _memory->restore(*_world);
    if (isSaved) settle();
    // A world that was moved ahead must not fall back. If it stands at 1000 while the device says
    // 400, _ahead becomes 600 and keepTime() goes on from 1000.
    _ahead = std::max(_ahead, _world->clock.now() - realTime());
    if (_settings.startTime) _world->passTime(*_settings.startTime);
    keepTime();
}

GameServer::~GameServer() {
    if (_sockets->thread.joinable()) {
        // Posted, so that it also wakes a run() that is waiting. After the join nobody else
        // touches the world.
        asio::post(_sockets->io, [this] { _sockets->stopping = true; });
        _sockets->thread.join();
    }
    _isEnding = true;
    // Before the save, so that the departures are in it.
    _sockets.reset();  // who is still there leaves
    if (_memory) _memory->save(*_world);
}

int GameServer::findTrouble() {
    // A world begun anew is told once; the other troubles stay.
    if (_trouble == WORLD_BEGINS_ANEW) return std::exchange(_trouble, 0);
    if (_trouble != 0 || !_memory) return _trouble;
    return _memory->canNote(*_world, {Step::Kind::Enter}) ? 0 : WORLD_CANNOT_BE_SAVED;
}

std::uint16_t GameServer::port() const { return _sockets->acceptor.local_endpoint().port(); }

// Asks for the next client each time, also after an error. A client above the limit is dropped
// with its socket.
void GameServer::accept() {
    _sockets->acceptor.async_accept([this](error_code error, tcp::socket socket) {
        if (!error && _clients < MOST_CLIENTS) {
            error_code ignored;
            socket.set_option(tcp::no_delay(true), ignored);
            std::make_shared<Connection>(*this, std::move(socket))->read();
        }
        accept();
    });
}

void GameServer::poll() {
    _sockets->io.poll();
    keepTime();
    if (_memory) _memory->tend(*_world);
}

void GameServer::start() {
    _sockets->thread = std::thread([this] { run(); });
}

void GameServer::run() {
    while (!_sockets->stopping) {
        const auto due = _settings.startTime ? std::nullopt : _world->clock.nextDue();
        // Due times are in the world's time, so _ahead is taken off: due at 5000, 600 ahead and
        // really 4390 makes a wait of 10 seconds. What is overdue makes 0.
        const double wait = due ? std::clamp(*due - _ahead - realTime(), 0.0, 60.0) : 60;
        // Returns after one handler or when the time is up, so the world is tended after each of
        // them.
        _sockets->io.run_one_for(
            std::chrono::duration_cast<steady_clock::duration>(std::chrono::duration<double>(wait)));
        keepTime();
        if (_memory) _memory->tend(*_world);
    }
}

void GameServer::call(const std::function<void()>& work) {
    const std::thread& thread = _sockets->thread;
    // On the server's own thread, waiting for the task would never end.
    if (!thread.joinable() || thread.get_id() == std::this_thread::get_id()) return work();
    std::packaged_task<void()> task(work);
    asio::post(_sockets->io, [&task] { task(); });
    // Waits, so the reference to task stays good, and throws here what work threw there.
    task.get_future().get();
}

void GameServer::advance(double seconds) {
    call([&] {
        // Without this the next keepTime() would reckon from the old lead and miss the time that
        // was skipped.
        _ahead += seconds;
        _world->passTime(_world->clock.now() + seconds);
    });
}

// The device's clock may be set anew while the world runs, so it is asked only once.
double GameServer::realTime() const { return _bootedAt + uptimeOf(_settings); }

void GameServer::keepTime() {
    const double now = _settings.startTime ? _world->clock.now() : std::min(realTime() + _ahead, WorldClock::LATEST);
    // The device has slept, and who played on it was away.
    if (now - _world->clock.now() > LONGEST_PAUSE)
        for (const auto& [id, player] : _world->players()) player->dropLine();
    // Lines are dropped before this, so the missed time passes with those players already away.
    _world->passTime(now);
    _world->setZone(utcOffsetAt(_world->clock.now()));
}

// receive() asks the world first, so a second answer in _answers would not be reached.
void GameServer::checkUnanswered(PacketID id) const {
    if (_answers.contains(id) || _world->answers(id)) throw std::logic_error(nameOf(id) + " has an answer already");
}

void GameServer::receive(Session& session, PacketID id, std::string_view payload) {
    const MessageInfo* message = findMessage(id);
    // Thrown on to take(), which ends the connection. A request that merely has no answer, or
    // fails, is logged, and the client stays.
    if (!message || message->fromServer() || id == CS_CONNECT::ID) throw BadMessage(nameOf(id) + " is no request");
    if (_world->answers(id)) {
        if (!session.player()) return log(nameOf(id) + " failed: only for players in the game");
        session.player()->ask(id, payload);
        return;
    }
    const auto answer = _answers.find(id);
    if (answer == _answers.end()) return log(nameOf(id) + " has no answer yet");
    try {
        answer->second(session, payload);
    } catch (const BadMessage&) {
        throw;
    } catch (const Refusal&) {  // there is no room to save an entry any more: the client comes back and hears why
        session.close();
    } catch (const std::exception& error) {
        log(nameOf(id) + " failed: " + error.what());
    }
}

void GameServer::log(std::string_view text) const {
    if (_settings.log) return _settings.log(text);
    // The text need not end in a zero, so its length is passed along.
    std::fprintf(stderr, "[server] %.*s\n", static_cast<int>(text.size()), text.data());
}

}  // namespace corvanth
