/*
 * Keeps a snapshot and the steps after it as checksummed records in one file. `read` has to come
 * first: it parses the file, falls back on the one before it, and opens the file at the end of its
 * sound records. Steps are then reserved and appended, while `begin` lets a thread write a fresh
 * snapshot and `finish` adds the steps it missed and renames it into place. `_end` is where the
 * steps stop, `_length` where the file does, reserved room included.
 */
#include "server/Journal.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <boost/crc.hpp>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <system_error>
#include <utility>

namespace corvanth {
namespace {

namespace fs = std::filesystem;

constexpr std::string_view FORMAT = "Corvanth world ";  // and the version
constexpr const char *NEW = ".new", *BEFORE = ".before";
constexpr mode_t PRIVATE = 0600;

// A record is its size, that size's checksum, its body's checksum and its body. With a checksum of its own, a damaged
// size is never taken for a record that was cut off.
constexpr std::size_t RECORD_HEAD = 3 * sizeof(std::uint32_t);

// Takes the cause from errno, so nothing that may change errno can stand between the failed call
// and this one.
[[noreturn]] void fail(const std::string& path) { throw std::system_error(errno, std::generic_category(), path); }

std::uint32_t checksum(std::string_view bytes) {
    boost::crc_32_type crc;
    crc.process_bytes(bytes.data(), bytes.size());
    return crc.checksum();
}

// The numbers go in as they lie in memory, with no mark of their types. `unpack` must name the
// same types in the same order, so changing them changes the file format.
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

std::string recordHead(std::uint32_t size, std::uint32_t ofBody) { return pack(size, checksum(pack(size)), ofBody); }

std::string record(const std::string& body) {
    return recordHead(static_cast<std::uint32_t>(body.size()), checksum(body)) + body;
}

std::string record(const Step& step) {
    return record(pack(step.kind, step.time, step.player, step.number, step.told) + step.bytes);
}

// Takes the next record off `rest`. Nothing at the end, and when it is cut off or damaged.
std::optional<std::string_view> nextRecord(std::string_view& rest, bool& isDamaged) {
    // Works on a copy, so after a failure `rest` still begins at the bad record. A sound body of 5
    // bytes takes 12 + 5 = 17 bytes off it.
    std::string_view bytes = rest;
    std::uint32_t size = 0, ofSize = 0, ofBody = 0;
    // `isDamaged` stays as the caller had it. In the loop of `parse` that is false, so a piece of
    // a head at the end counts as cut off.
    if (!unpack(bytes, size, ofSize, ofBody)) return std::nullopt;
    isDamaged = ofSize != checksum(pack(size));
    if (isDamaged || bytes.size() < size) return std::nullopt;
    const std::string_view body = bytes.substr(0, size);
    isDamaged = ofBody != checksum(body);
    if (isDamaged) return std::nullopt;
    rest.remove_prefix(RECORD_HEAD + size);
    return body;
}

struct Reading {
    Journal::Contents contents;
    bool isDamaged = true;
    std::size_t end = 0;    // of the sound records
    std::string_view seam;  // the last one, and where it ends
    std::size_t seamEnd = 0;
};

Reading parse(std::string_view bytes) {
    Reading reading;
    const std::size_t lineEnd = bytes.find('\n');
    if (!bytes.starts_with(FORMAT) || lineEnd == bytes.npos) return reading;
    const int version = std::atoi(bytes.data() + FORMAT.size());
    if (version > Journal::VERSION) throw TooNew("the saved world needs a later game");

    std::string_view rest = bytes.substr(lineEnd + 1);
    Origin origin;
    auto body = nextRecord(rest, reading.isDamaged);
    reading.isDamaged = !body || !unpack(*body, origin.time, origin.seed, origin.utcOffset);
    if (reading.isDamaged) return reading;
    reading.contents.version = version;
    reading.contents.world = *body;
    reading.contents.origin = origin;
    for (;;) {
        // Set before the next record is tried, so it stays at that record's start if the record is
        // no good. `read` cuts the file there.
        reading.end = bytes.size() - rest.size();
        if (!(body = nextRecord(rest, reading.isDamaged))) return reading;
        Step step;
        reading.isDamaged = !unpack(*body, step.kind, step.time, step.player, step.number, step.told);
        if (reading.isDamaged) return reading;
        if (step.kind == Step::Kind::Seam) {
            reading.seamEnd = bytes.size() - rest.size();
            reading.seam = bytes.substr(reading.end, reading.seamEnd - reading.end);
            continue;
        }
        step.bytes = *body;
        reading.contents.steps.push_back(std::move(step));
    }
}

// Empty when there is none.
std::string readFile(const std::string& path) {
    if (!fs::exists(path)) return {};
    std::string bytes(fs::file_size(path), '\0');
    if (!std::ifstream(path, std::ios::binary).read(bytes.data(), std::ssize(bytes))) fail(path);
    return bytes;
}

bool writeOut(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        const ssize_t written = write(file, bytes.data(), bytes.size());
        if (written < 0 && errno != EINTR) return false;
        if (written > 0) bytes.remove_prefix(written);
    }
    return true;
}

// Whole, or not at all. Gives 0, or what went wrong.
int writeFile(const std::string& path, std::string_view bytes) {
    const int file = open(path.c_str(), O_CREAT | O_TRUNC | O_WRONLY | O_CLOEXEC, PRIVATE);
    // The bytes are on the disk before a rename can make this the save file. errno is read before
    // close and unlink may change it.
    const int error = file < 0 || !writeOut(file, bytes) || fdatasync(file) != 0 ? errno : 0;
    if (file >= 0) close(file);
    if (error != 0) unlink(path.c_str());
    return error;
}

std::string freeName(const std::string& path, std::string_view why) {
    for (int number = 1;; ++number)
        if (std::string name = path + "." + std::string(why) + "-" + std::to_string(number); !fs::exists(name))
            return name;
}

}  // namespace

// The lock is on a file of its own because the save file gets renamed and replaced, and a lock
// would go with the old one. A constructor that throws runs no destructor, hence the close by
// hand.
Journal::Journal(std::string path) : _path(std::move(path)) {
    fs::create_directories(fs::absolute(_path).parent_path());
    _lock = open((_path + ".lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, PRIVATE);
    if (_lock < 0) fail(_path);
    if (flock(_lock, LOCK_EX | LOCK_NB) == 0) return;
    close(_lock);
    throw InUse("another server plays " + _path);
}

Journal::~Journal() {
    const auto attempt = [](const auto& work) {
        try {
            work();
        } catch (const std::exception&) {  // the file as it is holds all that was answered
        }
    };
    // Two separate attempts: if the snapshot fails, the steps still unwritten can go to the old
    // file.
    attempt([this] { finish(true); });
    attempt([this] { flush(); });
    if (isOpen()) {
        fdatasync(_file);
        close(_file);
    }
    close(_lock);
}

Journal::Contents Journal::read() {
    std::string bytes = readFile(_path);
    Reading reading = parse(bytes);
    bool isWhole = !reading.isDamaged;
    if (!reading.contents.origin) {
        isWhole = false;
        std::string before = readFile(_path + BEFORE);
        const Reading earlier = parse(before);
        _isLost = !earlier.contents.origin && (fs::exists(_path) || fs::exists(_path + BEFORE));
        if (!earlier.contents.origin) return {.isLost = _isLost};
        // The damaged file's steps go on from the seam, where they meet those of the file before it.
        const std::size_t seam = earlier.seam.empty() ? bytes.npos : bytes.find(earlier.seam);
        // Keeps the earlier file up to the end of its last seam, then adds what follows the same
        // bytes in the damaged one. With the seam at 900 to 940 there and 500 to 540 here, the
        // result is 940 bytes of `before` and then `bytes` from 540 on.
        if (seam != bytes.npos) before.replace(earlier.seamEnd, before.npos, bytes, seam + earlier.seam.size());
        bytes = std::move(before);
        reading = parse(bytes);
    }
    Contents& contents = reading.contents;
    const bool isOld = contents.world.empty();
    if (!isWhole || isOld) {
        // The sound part is copied to a new file, so the one set aside stays as it was found. A
        // tail that was merely cut off needs no copy: ftruncate below removes it.
        errno = writeFile(_path + NEW, std::string_view(bytes).substr(0, reading.end));
        if (errno != 0) fail(_path);
        if (fs::exists(_path)) fs::rename(_path, contents.aside = freeName(_path, isOld ? "version-1" : "damaged"));
        fs::rename(_path + NEW, _path);
    }
    _file = open(_path.c_str(), O_WRONLY | O_CLOEXEC);
    _end = _length = static_cast<off_t>(reading.end);
    if (!isOpen() || ftruncate(_file, _end) != 0) fail(_path);
    return std::move(contents);
}

// All of it or nothing, in the place of what is reserved.
void Journal::put(std::string_view bytes) {
    const auto cutOff = [this] { return ftruncate(_file, _length = _end) == 0; };
    const off_t end = _end + std::ssize(bytes);
    // A longer reservation would leave its rest behind the new bytes. With `_end` 1000, `_length`
    // 1060 and 40 bytes to write, `end` is 1040 and the file is first cut to 1000; 60 bytes would
    // cover the room exactly.
    if (!isOpen() || (_length > end && !cutOff())) fail(_path);
    for (off_t at = _end; at < end;) {
        const ssize_t written = pwrite(_file, bytes.data() + (at - _end), end - at, at);
        if (written > 0) at += written;
        if (written >= 0 || errno == EINTR) continue;
        const int error = errno;
        cutOff();
        errno = error;
        fail(_path);
    }
    _length = std::max(_length, end);
}

void Journal::flush() {
    if (_unwritten.empty()) return;
    put(_unwritten);
    _end += std::ssize(_unwritten);
    _unwritten.clear();
}

// By a record that claims to go on for ever. Until the step itself takes its place, it counts as one that was cut off.
void Journal::reserve(const Step& step) {
    // The huge size has a right checksum, so `nextRecord` finds a record cut off and no damage.
    // The room is exactly as long as the step's record, so `append` can write over it without the
    // file growing.
    const std::string room = recordHead(UINT32_MAX, 0) + record(step).substr(RECORD_HEAD);
    const auto take = [&] {
        flush();
        put(room);
    };
    try {
        return take();
    } catch (const std::system_error&) {
        if (!isWriting()) throw;
    }
    try {
        finish(true);
    } catch (const std::system_error&) {  // there was no room for both, and now there is again
    }
    take();
}

void Journal::append(const Step& step) {
    const std::string bytes = record(step);
    if (isWriting()) _since += bytes;
    _unwritten += bytes;
    flush();
}

// An earlier snapshot is finished first, as there is one thread, one `_since` and one new file. If
// the seam cannot be written to the old file, this throws and no snapshot begins.
void Journal::begin(const Origin& origin, std::string world) {
    finish(true);
    const std::string seam = record(Step{.kind = Step::Kind::Seam, .time = origin.time});
    if (isOpen()) {
        _unwritten += seam;
        flush();
    }
    _isWritten = false;
    _since.clear();
    // The thread has its own copies and sets `_isWritten` last, so `append` may fill `_since`
    // meanwhile. `_error` is read only after the join.
    _writer = std::thread([this, origin, seam, world = std::move(world)] {
        _error = writeFile(_path + NEW, std::string(FORMAT) + std::to_string(VERSION) + "\n" +
                                            record(pack(origin.time, origin.seed, origin.utcOffset) + world) + seam);
        _isWritten = true;
    });
}

// If the new file cannot be written or completed, it is removed and the old one stays open and
// goes on. It has had the same steps all along, since `append` writes to both.
bool Journal::finish(bool mayWait) {
    if (!isWriting()) return true;
    if (!mayWait && !_isWritten) return false;
    _writer.join();
    errno = _error;
    const std::string fresh = _path + NEW;
    const int file = _error ? -1 : open(fresh.c_str(), O_WRONLY | O_CLOEXEC);
    const off_t size = file < 0 ? -1 : lseek(file, 0, SEEK_END);
    if (size < 0 || !writeOut(file, _since)) {
        const int error = errno;
        if (file >= 0) close(file);
        std::error_code ignored;
        fs::remove(fresh, ignored);
        errno = error;
        fail(fresh);
    }
    if (std::exchange(_isLost, false))
        for (const std::string& lost : {_path, _path + BEFORE})
            if (fs::exists(lost)) fs::rename(lost, freeName(lost, "damaged"));
    // Between the two the file before is the one that `read` finds, and it lacks nothing.
    if (fs::exists(_path)) fs::rename(_path, _path + BEFORE);
    fs::rename(fresh, _path);
    if (isOpen()) close(_file);
    _file = file;
    _end = _length = size + std::ssize(_since);
    // What waited for the old file came after `begin` had flushed it, so it is in `_since` too and
    // now stands in the new one.
    _unwritten.clear();
    return true;
}

}  // namespace corvanth
