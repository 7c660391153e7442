// The texts that players read, by number, with their placeholders filled.
//
//     lang(4519, level)          the text with {0} filled
//     lang(29023, playerName)    a player's "<b>" shows as typed and never becomes markup
//     lang(4225, lang(4001))     a text of ours keeps its markup; so does Markup(text)
//
// An unknown id is logged as an error, and so are more or fewer values than the text has placeholders. For a text that
// a table names and that may do without some of its values there is `langLoose`.
#pragma once

#include <concepts>
#include <initializer_list>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace corvanth {

// Text whose tags are meant: ours, never a player's.
struct Markup : std::string {
    Markup() = default;
    explicit Markup(std::string text) : std::string(std::move(text)) {}
};

// Makes any text safe for rich-text labels. Doing it twice does no harm.
std::string escapeMarkup(std::string_view text);

// A value for a placeholder. Plain text is escaped, Markup is not; std::nullopt is a missing value.
class TextArg {
public:
    TextArg(std::nullopt_t) {}
    TextArg(Markup text) : _text(std::move(text)) {}
    TextArg(std::string_view text) : _text(escapeMarkup(text)) {}
    TextArg(const std::string& text) : TextArg(std::string_view(text)) {}
    TextArg(const char* text) : TextArg(std::string_view(text)) {}
    TextArg(std::integral auto number) : _text(std::to_string(number)), _isNumber(true) {}
    TextArg(double number);

    bool missing() const { return !_text; }
    bool isNumber() const { return _isNumber; }
    const std::string& text() const { return *_text; }

private:
    std::optional<std::string> _text;
    bool _isNumber = false;
};

// Fills {0}, {1} ... in one pass; a placeholder without a value stays as it is.
Markup strArgSub(std::string_view text, std::span<const TextArg> values, int mostDigits = 9);

// Fills each "%d" with the next number and each "%s" with the next text.
Markup replaceRegTag(std::string_view text, std::initializer_list<TextArg> values);

// How many values the text needs: one more than its highest placeholder.
std::size_t valuesNeeded(std::string_view text, int mostDigits = 9);

// The stored text of the running game, placeholders and all. The application defines these two.
const std::string& storedText(int id);
void reportUnfitValues(int id, std::size_t needed, std::size_t given);

enum class SpareValues { WRONG, ALLOWED };

inline Markup fillStoredText(int id, std::span<const TextArg> values, SpareValues spare, int mostDigits = 9) {
    const std::string& text = storedText(id);
    const std::size_t needed = valuesNeeded(text, mostDigits);
    std::size_t given = 0;
    while (given < values.size() && !values[given].missing()) ++given;
    const bool fit = spare == SpareValues::ALLOWED ? given >= needed : given == needed;
    if (!fit && !text.empty()) reportUnfitValues(id, needed, given);
    return strArgSub(text, values, mostDigits);
}

template <class... Args>
Markup lang(int id, const Args&... args) {
    return fillStoredText(id, std::initializer_list<TextArg>{TextArg(args)...}, SpareValues::WRONG);
}

template <class... Args>
Markup langLoose(int id, const Args&... args) {
    return fillStoredText(id, std::initializer_list<TextArg>{TextArg(args)...}, SpareValues::ALLOWED);
}

// For texts whose values come from the server, as records with a `param`. Only {0} to {9} are filled.
template <class Record>
Markup langTable(int id, const std::vector<Record>& records) {
    std::vector<TextArg> values;
    for (const Record& record : records) values.emplace_back(record.param);
    return fillStoredText(id, values, SpareValues::ALLOWED, 1);
}

}  // namespace corvanth
