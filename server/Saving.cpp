/*
 * Encodes saved values as CBOR and decodes them again; the templates in the header build on these
 * calls. The writer collects the member names of the types it meets, and `finish` sets them before
 * the values, where the reader's constructor takes them up. `readStates` first notes where each
 * state of the world lies and then reads them; `findSought` afterwards fills in pointers whose
 * targets were not there yet.
 */
#include "server/Saving.h"

#include <algorithm>

namespace corvanth {
namespace {

using namespace saving;

constexpr unsigned SMALL =
    24;  // numbers below it stand in the first byte; 24 to 27 mean that 1, 2, 4 or 8 bytes follow

// Not a `Lost`, so `tryTo` lets it through and loading stops instead of going on without one part.
[[noreturn]] void failShort() { throw std::runtime_error("the saved world ends too early"); }

}  // namespace

std::vector<std::string_view> saving::split(std::string_view names) {
    std::vector<std::string_view> all;
    while (!names.empty()) {
        const std::size_t end = std::min(names.find(','), names.size());
        all.push_back(names.substr(0, end));
        names.remove_prefix(std::min(names.find_first_not_of(", ", end), names.size()));
    }
    return all;
}

void saving::checkMembers(std::string_view type,
                          const std::vector<std::pair<std::string_view, std::string_view>>& members,
                          std::string_view saved, std::string_view unsaved) {
    std::vector<std::string_view> named = split(saved);
    for (const std::string_view name : split(unsaved)) named.push_back(name);
    for (const auto& [kind, name] : members) {
        // References and constants are excused, but a `const char*` is not: the pointer itself can
        // change.
        const bool isGiven = kind.ends_with('&') || (kind.starts_with("const ") && !kind.ends_with('*'));
        if (!isGiven && !std::ranges::count(named, name))
            throw std::logic_error(std::string(type) + "::" + std::string(name) + " is neither SAVED nor UNSAVED");
    }
}

// Writing

void SaveWriter::head(unsigned major, std::uint64_t number) {
    char bytes[9];
    int size = 1;
    if (number < SMALL) {
        bytes[0] = static_cast<char>(major << 5 | number);
    } else {
        const int power = number <= 0xff ? 0 : number <= 0xffff ? 1 : number <= 0xffffffff ? 2 : 3;
        // 300 needs power 1: the low five bits hold 25, then 0x01 and 0x2c follow, highest byte
        // first.
        bytes[0] = static_cast<char>(major << 5 | (SMALL + power));
        for (int left = 1 << power; left--;) bytes[size++] = static_cast<char>(number >> (8 * left));
    }
    _bytes.append(bytes, size);
}

void SaveWriter::real(double value) {
    std::uint64_t bits;
    std::memcpy(&bits, &value, sizeof bits);
    _bytes += static_cast<char>(SIMPLE << 5 | REAL);
    for (int left = 8; left--;) _bytes += static_cast<char>(bits >> (8 * left));
}

std::string SaveWriter::finish() && {
    // The list of types is complete only after the last `put`, yet the reader needs it first. A
    // record's type number is a position in it.
    SaveWriter whole;
    whole.put(_used);
    return std::move(whole._bytes) + _bytes;
}

// Reading

SaveReader::SaveReader(World& world, std::string_view bytes)
    : world(world), _at(bytes.data()), _end(_at + bytes.size()) {
    // The names are views into `bytes`, which must therefore outlive the reader.
    for (std::size_t left = list(); left; --left) _types.push_back({text()});
}

std::pair<unsigned, std::uint64_t> SaveReader::head() {
    if (_at == _end) failShort();
    const auto first = static_cast<unsigned char>(*_at++);
    const unsigned major = first >> 5, small = first & 31;
    if (small < SMALL || (major == SIMPLE && small != REAL)) return {major, small};
    if (small > REAL) throw std::runtime_error("the saved world is malformed");
    const int size = 1 << (small - SMALL);
    if (_end - _at < size) failShort();
    std::uint64_t number = 0;
    for (int i = 0; i < size; ++i) number = number << 8 | static_cast<unsigned char>(*_at++);
    return {major, number};
}

std::int64_t SaveReader::number() {
    const auto [major, number] = head();
    if (major > NEGATIVE) throw Lost("it was no number");
    // -5 is stored as 4, and ~4 gives -5 again.
    return static_cast<std::int64_t>(major == NEGATIVE ? ~number : number);
}

double SaveReader::real() {
    const auto [major, bits] = head();
    if (major == WHOLE) return static_cast<double>(bits);
    if (major == NEGATIVE) return static_cast<double>(static_cast<std::int64_t>(~bits));
    if (major != SIMPLE) throw Lost("it was no number");
    double value;
    std::memcpy(&value, &bits, sizeof value);
    return value;
}

std::string_view SaveReader::text() {
    const auto [major, size] = head();
    if (major != BYTES) throw Lost("it was no text");
    if (static_cast<std::uint64_t>(_end - _at) < size) failShort();
    return {std::exchange(_at, _at + size), size};
}

std::size_t SaveReader::list() {
    const auto [major, size] = head();
    if (major != LIST) throw Lost("it was no list");
    // An item takes at least one byte, so a larger size cannot be true.
    if (static_cast<std::uint64_t>(_end - _at) < size) failShort();
    return size;
}

bool SaveReader::isNothing() {
    const bool is = _at != _end && static_cast<unsigned char>(*_at) == (SIMPLE << 5 | NOTHING);
    _at += is;
    return is;
}

void SaveReader::skip() {
    for (std::uint64_t left = 1; left; --left) {
        const auto [major, size] = head();
        // A list adds its items to what is left to pass, so nested lists need no recursion.
        if (major == LIST) left += size;
        if (major != BYTES) continue;
        if (static_cast<std::uint64_t>(_end - _at) < size) failShort();
        _at += size;
    }
}

void SaveReader::lose(std::string_view what) {
    world.log("lost from the saved world, in " + std::string(_state).append(" ").append(_member) + ": " +
              std::string(what));
}

const SaveReader::Type& SaveReader::typeFor(std::int64_t number, std::string_view names) {
    Type& type = _types.at(static_cast<std::size_t>(number));
    // Compares addresses, not text: the order was already worked out for this very list of names.
    if (type.known == names.data()) return type;
    type.known = names.data();
    type.order.clear();
    if (type.members == names) return type;
    const std::vector<std::string_view> now = split(names);
    for (const std::string_view saved : split(type.members)) {
        const auto found = std::ranges::find(now, saved);
        // Saved "a, b, c" read as "c, a" gives 1, -1, 0; -1 means that the member is skipped.
        type.order.push_back(found == now.end() ? -1 : static_cast<int>(found - now.begin()));
    }
    return type;
}

void SaveReader::readState(std::string_view name, const char* at) {
    const char* const before = std::exchange(_at, at);
    // One state can be read in the midst of another. With a list of its own, a part lost in the
    // outer state, for which `tryTo` cuts `_sought` back, does not drop what the inner one still
    // seeks.
    const auto sought = std::exchange(_sought, {});  // by whoever needs this state
    const Keeper<World>& keeper = KeptStates<World>::all().at(name);
    void* state = keeper.ask(world);
    tryTo([&] { keeper.read(state, *this); });
    _soughtByStates.insert(_soughtByStates.end(), _sought.begin(), _sought.end());
    _sought = sought;
    _at = before;
}

void SaveReader::readStates() {
    for (std::size_t left = list() / 2; left; --left) {
        const std::string_view name = text();
        if (KeptStates<World>::all().contains(name))
            _waiting[name] = _at;
        else
            lose("the state " + std::string(name) + " is gone");
        skip();
    }
    while (!_waiting.empty()) {
        // Taken out before it is read, so that `state()` called in the midst neither reads it
        // twice nor runs in circles when two states need each other.
        const auto next = _waiting.extract(_waiting.begin());
        readState(next.key(), next.mapped());
    }
}

void SaveReader::findSought() {
    for (const auto* all : {&_soughtByStates, &_sought})
        for (const auto& find : *all) find();
    // From here on `findFor` throws `Lost` for a missing target instead of putting it off.
    _isAllThere = true;
}

}  // namespace corvanth
