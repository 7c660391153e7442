#include "server/Journal.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <boost/crc.hpp>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <system_error>

namespace corvanth {
namespace {

namespace fs = std::filesystem;

constexpr std::string_view FORMAT = "Corvanth world ";  // and the version
constexpr const char *NEW = ".new", *BEFORE = ".before";
constexpr mode_t PRIVATE = 0600;

// A record is its size, that size's checksum, its body's checksum and its body. With a checksum of its own, a damaged
// size is never taken for a record that was cut off.
constexpr std::size_t RECORD_HEAD = 3 * sizeof(std::uint32_t);

[[noreturn]] void fail(const std::string& path) { throw std::system_error(errno, std::generic_category(), path); }

std::uint32_t checksum(std::string_view bytes) {
    boost::crc_32_type crc;
    crc.process_bytes(bytes.data(), bytes.size());
    return crc.checksum();
}

template <class... Numbers>
std::string pack(const Numbers&... numbers) {
    std::string bytes;
    (bytes.append(reinterpret_cast<const char*>(&numbers), sizeof numbers), ...);
    return bytes;
}

template <class... Numbers>
bool unpack(std::string_view& bytes, Numbers&... numbers) {
    if (bytes.size() < (sizeof numbers + ...)) return false;
    ((std::memcpy(&numbers, bytes.data(), sizeof numbers), bytes.remove_prefix(sizeof numbers)), ...);
    return true;
}

std::string record(const std::string& body) {
    const auto size = static_cast<std::uint32_t>(body.size());
    return pack(size, checksum(pack(size)), checksum(body)) + body;
}

std::string record(const Step& step) {
    return record(pack(step.kind, step.time, step.player, step.number, step.told) + step.bytes);
}

// Takes the next record off `rest`. Nothing at the end, and when it is cut off or damaged.
std::optional<std::string_view> nextRecord(std::string_view& rest, bool& isDamaged) {
    std::string_view bytes = rest;
    std::uint32_t size = 0, ofSize = 0, ofBody = 0;
    if (!unpack(bytes, size, ofSize, ofBody)) return std::nullopt;
    isDamaged = ofSize != checksum(pack(size));
    if (isDamaged || bytes.size() < size) return std::nullopt;
    const std::string_view body = bytes.substr(0, size);
    isDamaged = ofBody != checksum(body);
    if (isDamaged) return std::nullopt;
    rest.remove_prefix(RECORD_HEAD + size);
    return body;
}

// Leaves in `rest` what is no sound record. Without an origin nothing of it is.
Journal::Contents parse(std::string_view& rest, bool& isDamaged) {
    isDamaged = true;
    const std::size_t lineEnd = rest.find('\n');
    if (!rest.starts_with(FORMAT) || lineEnd == rest.npos) return {};
    const int version = std::atoi(rest.data() + FORMAT.size());
    if (version > Journal::VERSION) throw TooNew("the saved world needs a later game");
    rest.remove_prefix(lineEnd + 1);

    Journal::Contents contents;
    Origin origin;
    auto body = nextRecord(rest, isDamaged);
    isDamaged = !body || !unpack(*body, origin.time, origin.seed, origin.utcOffset);
    if (isDamaged) return {};
    contents.world = *body;
    contents.origin = origin;
    while ((body = nextRecord(rest, isDamaged))) {
        Step step;
        isDamaged = !unpack(*body, step.kind, step.time, step.player, step.number, step.told);
        if (isDamaged) break;
        step.bytes = *body;
        contents.steps.push_back(std::move(step));
    }
    return contents;
}

// Takes off `bytes` what is written; false when some stay.
bool writeOut(int file, std::string& bytes) {
    while (!bytes.empty()) {
        const ssize_t written = write(file, bytes.data(), bytes.size());
        if (written < 0 && errno != EINTR) return false;
        if (written > 0) bytes.erase(0, written);
    }
    return true;
}

}  // namespace

Journal::Journal(std::string path) : _path(std::move(path)) {
    fs::create_directories(fs::absolute(_path).parent_path());
    _lock = open((_path + ".lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, PRIVATE);
    if (_lock < 0) fail(_path);
    if (flock(_lock, LOCK_EX | LOCK_NB) == 0) return;
    close(_lock);
    throw InUse("another server plays " + _path);
}

Journal::~Journal() {
    try {
        finish(true);
    } catch (const std::exception&) {  // the file as it is holds everything too
    }
    if (_file >= 0) {
        writeOut(_file, _unwritten);
        fdatasync(_file);
        close(_file);
    }
    close(_lock);
}

std::optional<Journal::Contents> Journal::readFile(const std::string& path) {
    if (!fs::exists(path)) return std::nullopt;
    std::string bytes(fs::file_size(path), '\0');
    if (!std::ifstream(path, std::ios::binary).read(bytes.data(), std::ssize(bytes))) fail(path);
    std::string_view rest = bytes;
    bool isDamaged = false;
    Contents contents = parse(rest, isDamaged);
    if (path == _path) {
        if (isDamaged) contents.damaged = setAside("damaged");
        if (contents.origin) openAt(bytes.size() - rest.size());
    }
    return contents;
}

// The file before it ends where this one begins, or later.
Journal::Contents Journal::read() {
    const std::optional<Contents> latest = readFile(_path);
    if (latest && latest->origin) return *latest;
    Contents contents = readFile(_path + BEFORE).value_or(Contents{});
    if (contents.origin) {
        fs::copy_file(_path + BEFORE, _path, fs::copy_options::overwrite_existing);
        contents = readFile(_path).value();
    }
    if (latest) contents.damaged = latest->damaged;
    return contents;
}

void Journal::openAt(std::size_t end) {
    if (_file >= 0) close(_file);
    _file = open(_path.c_str(), O_WRONLY | O_APPEND | O_CLOEXEC);
    if (_file < 0 || ftruncate(_file, static_cast<off_t>(end)) != 0) fail(_path);
}

std::string Journal::setAside(std::string_view why) {
    for (int number = 1;; ++number) {
        const std::string name = _path + "." + std::string(why) + "-" + std::to_string(number);
        if (fs::exists(name)) continue;
        fs::copy_file(_path, name);
        return name;
    }
}

void Journal::append(const Step& step) {
    const std::string bytes = record(step);
    if (isWriting()) _since += bytes;
    _unwritten += bytes;
    if (_file < 0 || !writeOut(_file, _unwritten)) fail(_path);
}

void Journal::begin(const Origin& origin, std::string world) {
    finish(true);
    _isWritten = false;
    _error = 0;
    _since.clear();
    _writer = std::thread([this, origin, world = std::move(world)] {
        std::string bytes = std::string(FORMAT) + std::to_string(VERSION) + "\n" +
                            record(pack(origin.time, origin.seed, origin.utcOffset) + world);
        const int file = open((_path + NEW).c_str(), O_CREAT | O_TRUNC | O_WRONLY | O_CLOEXEC, PRIVATE);
        if (file < 0 || !writeOut(file, bytes) || fdatasync(file) != 0) _error = errno;
        if (file >= 0) close(file);
        _isWritten = true;
    });
}

bool Journal::finish(bool mayWait) {
    if (!isWriting()) return true;
    if (!mayWait && !_isWritten) return false;
    _writer.join();
    errno = _error;
    const std::string fresh = _path + NEW;
    const int file = _error ? -1 : open(fresh.c_str(), O_WRONLY | O_APPEND | O_CLOEXEC);
    if (file < 0 || !writeOut(file, _since)) {
        const int error = errno;
        if (file >= 0) close(file);
        std::error_code ignored;
        fs::remove(fresh, ignored);
        errno = error;
        fail(fresh);
    }
    // Between the two the file before is the one that `read` finds, and it lacks nothing.
    if (fs::exists(_path)) fs::rename(_path, _path + BEFORE);
    fs::rename(fresh, _path);
    if (_file >= 0) close(_file);
    _file = file;
    _unwritten.clear();
    return true;
}

}  // namespace corvanth
