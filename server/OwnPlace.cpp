/*
 * Claims a folder for one server and keeps its address there. The constructor blocks while another
 * holds the lock, telling the caller where that one can be reached, then reads the address left
 * behind and makes a key if it has none. `write` replaces the address file.
 */
#include "server/OwnPlace.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <thread>

#include "server/Secrets.h"

namespace corvanth {
namespace {

constexpr mode_t PRIVATE = 0600;
constexpr std::chrono::milliseconds PAUSE{100};

// One that has just begun, or that only saves its world, cannot be.
bool canBeReached(const LocalAddress& address) {
    if (address.port == 0) return false;
    boost::asio::io_context io;
    boost::asio::ip::tcp::socket socket(io);
    boost::system::error_code error;
    socket.connect({boost::asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(address.port)}, error);
    return !error;
}

}  // namespace

OwnPlace::OwnPlace(const std::string& folder, const std::function<void(const LocalAddress&)>& tell)
    : _file(folder + "/address") {
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);
    _lock = open((_file + ".lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, PRIVATE);
    const auto isTaken = [this] { return flock(_lock, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK; };
    // A port is told once it answers, and again only after a different one was told. Until then it
    // is tried anew after each pause of 100 ms.
    for (int told = 0; isTaken(); std::this_thread::sleep_for(PAUSE)) {
        const LocalAddress other = readAddress(_file);
        if (other.port == told || !canBeReached(other)) continue;
        tell(other);
        told = other.port;
    }
    _before = readAddress(_file);
    if (_before.key.empty()) _before.key = makeTicket();
}

OwnPlace::~OwnPlace() {
    if (_lock >= 0) close(_lock);
}

bool OwnPlace::write(const LocalAddress& address) const {
    const std::string fresh = _file + ".new", text = printAddress(address);
    const int file = open(fresh.c_str(), O_CREAT | O_TRUNC | O_WRONLY | O_CLOEXEC, PRIVATE);
    // open sets the mode only on a file that it creates, so fchmod covers one left from before.
    // The rename waits for the full text, so a reader finds a whole address, old or new.
    const bool isWritten =
        file >= 0 && fchmod(file, PRIVATE) == 0 && ::write(file, text.data(), text.size()) == std::ssize(text);
    if (file >= 0) close(file);
    return isWritten && std::rename(fresh.c_str(), _file.c_str()) == 0;
}

}  // namespace corvanth
