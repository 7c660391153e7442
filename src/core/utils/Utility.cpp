/*
 * Helpers for text, word lists, rounding and times, none of which keep state between calls. Text
 * is taken as UTF-8: most functions step through it by character with nx::takeCharacter or
 * StringToTable, while urlEncode and convertCNStrVertical work on bytes. format and format_t share
 * fillPlaceholders and differ in how a name finds its value. Both word filters run scanWords, one
 * to gather every hit and the other to stop at the first.
 */
#include "core/utils/Utility.h"

#include <array>
#include <cctype>
#include <charconv>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <functional>
#include <random>

#include "platform/device/Clock.h"
#include "platform/text/Utf8.h"

namespace corvanth::utility {
namespace {

// Longer words in a list are never found, as scanWords tries no longer run. It also bounds the
// work at each place in the text.
constexpr int MAX_WORD_CHARACTERS = 15;

// Without the cast, bytes of multi-byte characters could be negative, for which isalnum is
// undefined.
bool isLetterOrDigit(char c) { return std::isalnum(static_cast<unsigned char>(c)); }

// Replaces {name}, where the name is of ASCII letters and digits, by what valueOf gives. Inserted
// values are not searched for further placeholders.
std::string fillPlaceholders(std::string_view text,
                             const std::function<const std::string*(std::string_view name)>& valueOf) {
    std::string result;
    while (!text.empty()) {
        const std::size_t open = text.find('{');
        result += text.substr(0, open);
        if (open == text.npos) break;
        text.remove_prefix(open);
        std::size_t end = 1;
        while (end < text.size() && isLetterOrDigit(text[end])) ++end;
        // An empty name, or one not closed by a brace, is no placeholder.
        const bool closed = end > 1 && end < text.size() && text[end] == '}';
        const std::string* value = closed ? valueOf(text.substr(1, end - 1)) : nullptr;
        // Without a value only the brace is copied and the search goes on right behind it, so
        // {a{1} still gets its {1} filled.
        result += value ? std::string_view(*value) : text.substr(0, 1);
        text.remove_prefix(value ? end + 1 : 1);
    }
    return result;
}

// Calls `found` for each listed word; it says whether to go on.
void scanWords(std::string_view text, const WordSet& words, const std::function<bool(std::string_view word)>& found) {
    while (!text.empty()) {
        std::string_view rest = text;
        std::string_view next = text;
        // Tries the shortest run first: with "ab" and "abc" listed, "abcd" yields "ab", and the
        // search goes on at "c". Hits therefore never share characters.
        for (int length = 1; length <= MAX_WORD_CHARACTERS && !rest.empty(); ++length) {
            nx::takeCharacter(rest);
            // Where to go on if no word starts here: one character further.
            if (length == 1) next = rest;
            const std::string_view run = text.substr(0, text.size() - rest.size());
            if (!words.contains(run)) continue;
            if (!found(run)) return;
            next = rest;
            break;
        }
        text = next;
    }
}

void replaceAll(std::string& text, std::string_view what, std::string_view with) {
    // Goes on behind the inserted text, so a replacement that contains `what` is not replaced
    // again. `what` must not be empty, as an empty string is found everywhere and the loop would
    // not end.
    for (std::size_t at = text.find(what); at != text.npos; at = text.find(what, at + with.size()))
        text.replace(at, what.size(), with);
}

std::string printTime(const char* format, int a, int b, int c = 0) {
    char text[64];
    // A format with two fields ignores the third value, so short times can use this too.
    std::snprintf(text, sizeof text, format, a, b, c);
    return text;
}

}  // namespace

std::vector<std::string> splitstring(std::string_view text, std::string_view separators) {
    std::vector<std::string> fields;
    // The separators are single characters, each of which splits. Runs of them count as one, so
    // "a,,b" split at "," gives two fields and no empty one.
    for (std::size_t from = 0; (from = text.find_first_not_of(separators, from)) != text.npos;) {
        // Without a further separator the search gives npos, which becomes the end of the text.
        const std::size_t end = std::min(text.find_first_of(separators, from), text.size());
        fields.emplace_back(text.substr(from, end - from));
        from = end;
    }
    return fields;
}

std::string format(std::string_view text, std::initializer_list<std::string> values) {
    return fillPlaceholders(text, [&](std::string_view name) -> const std::string* {
        std::size_t number = 0;
        const auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), number);
        // Values count from 1, and the whole name must be a number within range. {0}, {1a} and {3}
        // with two values stay in the text as written.
        const bool known =
            error == std::errc() && end == name.data() + name.size() && number > 0 && number <= values.size();
        return known ? values.begin() + (number - 1) : nullptr;
    });
}

std::string format_t(std::string_view text, const std::map<std::string, std::string, std::less<>>& values) {
    return fillPlaceholders(text, [&](std::string_view name) {
        auto found = values.find(name);
        return found == values.end() ? nullptr : &found->second;
    });
}

std::string gen_uuid() {
    std::random_device random;
    // The pattern of a version 4 UUID: the 4 is the version, and y takes one of the four digits
    // that mark the variant.
    std::string uuid = "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx";
    for (char& c : uuid) {
        // A hexadecimal digit is never a y, so the next line can't change what was set here.
        if (c == 'x') c = "0123456789abcdef"[random() % 16];
        if (c == 'y') c = "89ab"[random() % 4];
    }
    return uuid;
}

std::string urlEncode(std::string_view text) {
    std::string result;
    for (char c : text) {
        if (isLetterOrDigit(c) || c == '.' || c == '-') {
            result += c;
        } else if (c == ' ') {
            result += '+';
        } else {
            char escaped[4];
            // Each byte is escaped by itself, so 中 becomes %E4%B8%AD. The cast keeps a negative
            // char from printing as more than two digits.
            std::snprintf(escaped, sizeof escaped, "%%%02X", static_cast<unsigned char>(c));
            result += escaped;
        }
    }
    return result;
}

std::vector<std::string_view> StringToTable(std::string_view text) {
    std::vector<std::string_view> characters;
    while (!text.empty()) {
        const std::string_view character = nx::takeCharacter(text);
        const auto first = static_cast<unsigned char>(character[0]);
        // Drops pieces whose first byte can't begin a character in UTF-8. The views point into
        // `text`, which must outlive them.
        if (first < 0x80 || (first >= 0xC2 && first <= 0xF4)) characters.push_back(character);
    }
    return characters;
}

// The number of bytes that fill a width where ASCII characters take 1 and others 2. For "a中b" and
// width 3 this is 4 bytes. A character that oversteps the width still counts; a negative width
// means no limit.
std::size_t GetUTFLenWithCount(std::string_view text, int width) {
    std::size_t bytes = 0;
    for (std::string_view character : StringToTable(text)) {
        bytes += character.size();
        if (width < 0) continue;
        width -= character.size() > 1 ? 2 : 1;
        if (width <= 0) break;
    }
    return bytes;
}

WordNum GetStringWordNum(std::string_view text) {
    WordNum count;
    for (std::string_view character : StringToTable(text)) {
        ++count.characters;
        // Only ASCII can count as a digit or letter; full-width digits are plain characters here.
        if (character.size() > 1) continue;
        count.digits += std::isdigit(static_cast<unsigned char>(character[0])) != 0;
        count.letters += std::isalpha(static_cast<unsigned char>(character[0])) != 0;
    }
    return count;
}

std::string GetMaxLenString(std::string_view text, std::size_t characters) {
    return std::string(nx::firstCharacters(text, characters));
}

std::string GetMaxLenStrWithDot(std::string_view text, std::size_t characters) {
    const std::string cut = GetMaxLenString(text, characters);
    // The cut text is a beginning of the whole, so fewer bytes mean something was left off. The
    // dots come on top of the limit.
    return cut.size() < text.size() ? cut + "..." : cut;
}

std::string convertCNStrVertical(std::string_view text) {
    // Takes each character to be three bytes long, as common Chinese ones are. Other text would be
    // split in the wrong places, and a remainder of one or two bytes is dropped.
    constexpr std::size_t BYTES = 3;
    std::string result;
    for (; text.size() >= BYTES; text.remove_prefix(BYTES)) {
        result += text.substr(0, BYTES);
        if (text.size() > BYTES) result += '\n';
    }
    return result;
}

bool findStrIsIncludeStr(std::string_view text, std::string_view characters) {
    // One shared character is enough; the order and the rest of `characters` don't matter.
    for (std::string_view character : StringToTable(characters))
        if (text.find(character) != text.npos) return true;
    return false;
}

std::string filter_spec_chars(std::string_view text) {
    std::string result;
    while (!text.empty()) {
        const std::string_view character = nx::takeCharacter(text);
        const auto first = static_cast<unsigned char>(character[0]);
        // Keeps ASCII, two-byte characters except U+0080 to U+00BF and U+0480 to U+04BF, and of
        // the three-byte ones U+4000 to U+9FFF and U+F000 to U+FFFF. Four-byte characters, most
        // emoji among them, are dropped.
        const bool kept = first < 0x80 || (character.size() == 2 && first != 0xC2 && first != 0xD2) ||
                          (character.size() == 3 && ((first >= 0xE4 && first <= 0xE9) || first == 0xEF));
        if (kept) result += character;
    }
    return result;
}

Masked filterSensitiveWords(std::string_view text, const WordSet& words) {
    std::vector<std::string_view> found;
    scanWords(text, words, [&](std::string_view word) {
        found.push_back(word);
        return true;
    });
    // The count is of hits, so a word that occurs twice counts twice. The found words are views
    // into `text`, not into this copy, and so survive the replacing.
    Masked masked{std::string(text), static_cast<int>(found.size())};
    for (std::string_view word : found) replaceAll(masked.text, word, "***");
    return masked;
}

bool hasSensitiveWords(std::string_view text, const WordSet& words) {
    bool has = false;
    scanWords(text, words, [&](std::string_view) {
        has = true;
        // One hit settles it, so the scan stops.
        return false;
    });
    return has;
}

double getRounding(double number, int decimals) {
    // A fraction of a half or more adds one: 2.5 gives 3, and 2.4 gives 2.
    if (decimals <= 0) return std::trunc(number) + (number - std::trunc(number) >= 0.5 ? 1 : 0);
    // Through text, so that 2.675 counts as what is stored: a little less.
    std::array<char, 400> text;
    std::snprintf(text.data(), text.size(), "%.*f", decimals, number);
    return std::strtod(text.data(), nullptr);
}

std::string formatStrTime(std::int64_t timestamp) {
    const std::tm date = nx::Clock::localDate(timestamp);
    char text[64];
    std::snprintf(text, sizeof text, "%d-%d-%d  %d:%d:%d", date.tm_year + 1900, date.tm_mon + 1, date.tm_mday,
                  date.tm_hour, date.tm_min, date.tm_sec);
    return text;
}

std::string formatAboutTime(double seconds) {
    // The fraction is cut, and only the largest unit is written: 7199 seconds give 1 hour.
    const auto whole = static_cast<std::int64_t>(seconds);
    if (whole >= 86400) return std::to_string(whole / 86400) + "天";
    if (whole >= 3600) return std::to_string(whole / 3600) + "小时";
    if (whole >= 60) return std::to_string(whole / 60) + "分";
    return std::to_string(whole) + "秒";
}

TimeDesc getTimedesc(double seconds) {
    // 3725.5 seconds give 1 hour, then 2 minutes from the remaining 125.5, and 5.5 seconds, which
    // keep their fraction.
    const int hours = static_cast<int>(std::floor(seconds / 3600));
    const double rest = seconds - hours * 3600.0;
    const int minutes = static_cast<int>(std::floor(rest / 60));
    return {hours, minutes, rest - minutes * 60.0};
}

std::string turnSecondToString(double seconds, bool isShort) {
    const TimeDesc time = getTimedesc(seconds);
    // Cut, not rounded, so 59.9 shows as 59 and never as 60. The short form leaves the hours out
    // altogether: 3725 seconds read 02:05.
    const int whole = static_cast<int>(time.seconds);
    return isShort ? printTime("%02d:%02d", time.minutes, whole)
                   : printTime("%02d:%02d:%02d", time.hours, time.minutes, whole);
}

std::int64_t formatTimeFromConfig(const int (&date)[3], const int (&time)[3], std::int64_t reference) {
    using namespace std::chrono;
    const sys_days day = year(date[0]) / month(date[1]) / date[2];
    // The configured time is read as UTC+8 whatever the device's zone: 1970-1-2 at 8:00:00 gives
    // 86400. Hours before 8 go negative and fall on the day before in UTC, as they should.
    const seconds moment = day.time_since_epoch() + hours(time[0] - 8) + minutes(time[1]) + seconds(time[2]);
    // With a reference of 0 this is the moment itself, otherwise the seconds from the reference to
    // it, negative once it has passed.
    return moment.count() - reference;
}

}  // namespace corvanth::utility
