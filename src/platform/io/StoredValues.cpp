/*
 * Keeps a small JSON object in memory and writes it back to its file when something has changed.
 * The constructor loads the file, the setters alter the copy and mark it, and flush, also called
 * by the destructor, replaces the file as a whole. Two objects on one file do not see each other's
 * changes, and the last to write wins.
 */
#include "platform/io/StoredValues.h"

#include <filesystem>
#include <fstream>
#include <iterator>

#include "platform/Log.h"
#include "platform/io/Files.h"
#include "platform/io/Json.h"

namespace nx {
namespace {

boost::json::object load(const std::string& file) {
    std::ifstream in(file, std::ios::binary);
    if (!in) return {};
    const std::string text(std::istreambuf_iterator<char>(in), {});
    try {
        // JSON that is not an object throws here too and is treated as damaged.
        return parseJson(text).as_object();
    } catch (const std::exception& error) {
        logEvent(LogLevel::LL_ERROR, file + " is damaged and starts anew: " + error.what());
        std::error_code ignored;
        // Moves the bad file aside, so that the next flush does not overwrite it.
        std::filesystem::rename(file, file + ".damaged", ignored);
        return {};
    }
}

}  // namespace

StoredValues::StoredValues(std::string file)
    : _file(std::move(file)), _values(std::make_unique<boost::json::object>(load(_file))) {}

StoredValues::~StoredValues() { flush(); }

std::string StoredValues::text(std::string_view key, std::string_view absent) const {
    return jsonMember(*_values, key, std::string(absent));
}

bool StoredValues::flag(std::string_view key, bool absent) const { return jsonMember(*_values, key, absent); }

std::int64_t StoredValues::number(std::string_view key, std::int64_t absent) const {
    return jsonMember(*_values, key, absent);
}

void StoredValues::setText(std::string_view key, std::string_view value) { set(key, boost::json::string_view(value)); }
void StoredValues::setFlag(std::string_view key, bool value) { set(key, value); }
void StoredValues::setNumber(std::string_view key, std::int64_t value) { set(key, value); }

void StoredValues::set(std::string_view key, boost::json::value value) {
    // A new key starts as null, which differs from whatever text, flag or number is set, so it is
    // stored and marked. Setting an equal value causes no write.
    auto& stored = (*_values)[key];
    if (stored == value) return;
    stored = std::move(value);
    _changed = true;
}

void StoredValues::remove(std::string_view key) { _changed |= _values->erase(key) > 0; }

bool StoredValues::flush() {
    if (!_changed) return true;
    // The mark stays after a failure, so a later flush or the destructor tries again.
    if (!writeWhole(_file, boost::json::serialize(*_values))) return false;
    _changed = false;
    return true;
}

}  // namespace nx
