/*
 * Reads the small language of recipe lines into pieces and persons. readPieces cuts a line at its
 * commas and gives each part, with a copy of the defaults, to readPiece, which tells place numbers
 * from options. readPerson splits its words at "=" in the same way but knows other keys. An
 * unknown key is an error, so a misspelt word shows up while the recipes are being read.
 */
#include "core/art/Piece.h"

#include <algorithm>
#include <stdexcept>

#include "platform/gfx/Drawing.h"
#include "platform/widget/LayoutFile.h"

namespace corvanth {
namespace {

constexpr int MOST_IN_A_PILE = 3;
constexpr std::string_view PARTS[] = {"face", "eyes", "beard", "hat", "dress", "weapon", "extra"};
constexpr std::string_view PERSON_COLORS[] = {"skin", "hair", "cloth", "trim", "metal", "cap", "cape"};

// Duller than the colours of text, since things are made of them.
constexpr std::pair<std::string_view, std::string_view> DYES[] = {
    {"red", "#b8382b"},   {"orange", "#dd8a2e"}, {"gold", "#e3b84e"},   {"green", "#3f8a55"}, {"jade", "#6fbf9a"},
    {"teal", "#2f7f86"},  {"blue", "#3f6fa8"},   {"purple", "#7d4fa8"}, {"pink", "#d9778f"},  {"brown", "#8a5a34"},
    {"white", "#ece6d6"}, {"silver", "#cfd6dc"}, {"gray", "#80858a"},   {"black", "#35303a"}, {"bronze", "#b07a3c"}};

// A name outside the table is taken as a hex colour, so "red" gives the dull #b8382b, while
// "#ff0000" passes as written.
nx::Color dye(std::string_view name) {
    for (const auto& [known, hex] : DYES)
        if (known == name) return nx::hexColor(hex);
    return nx::hexColor(name);
}

// Splits at the first "=" only: "sign=a=b" gives "sign" and "a=b". A bare word such as "flip" has
// an empty value.
std::pair<std::string_view, std::string_view> splitOption(std::string_view word) {
    const std::size_t equals = word.find('=');
    if (equals == std::string_view::npos) return {word, {}};
    return {word.substr(0, equals), word.substr(equals + 1)};
}

void readOption(Piece& piece, std::string_view word) {
    const auto [key, value] = splitOption(word);
    // Options overwrite what the defaults brought along. Amounts and opacities out of range are
    // moved to the nearest limit and not refused: "amount=9" gives 3.
    if (key == "tint" || key == "tint2")
        piece.colors[std::string(key)] = dye(value);
    else if (key == "badge")
        piece.badge = value;
    else if (key == "sign")
        piece.sign = value;
    else if (key == "mark")
        piece.mark = value;
    else if (key == "cut")
        piece.cut = cutNamed(value);
    else if (key == "amount")
        piece.amount = std::clamp(static_cast<int>(nx::layout::number(value)), 1, MOST_IN_A_PILE);
    else if (key == "turn")
        piece.turn = nx::layout::number(value);
    else if (key == "opacity")
        piece.opacity = std::clamp(nx::layout::number(value), 0.f, 1.f);
    else if (key == "flip")
        piece.flip = true;
    else if (key == "unarmed")
        piece.unarmed = true;
    else
        throw std::invalid_argument("no such option: " + std::string(word));
}

// Looks at the characters alone, which is enough to tell "-5" or "12.5" from an option;
// nx::layout::number does the reading.
bool isNumber(std::string_view word) { return word.find_first_not_of("-.0123456789") == std::string_view::npos; }

Piece readPiece(std::string_view text, Piece piece) {
    const auto words = nx::layout::words(text);
    if (words.empty()) nx::layout::wrong("the name of a drawing");
    piece.name = words[0];
    std::vector<float> place;
    for (std::size_t i = 1; i < words.size(); ++i) {
        // Recipes count in hundredths of the picture: "80 50 90" puts the middle at (.8, .5) with
        // a size of .9. Numbers and options may be mixed, as only the order of the numbers counts.
        if (isNumber(words[i]))
            place.push_back(nx::layout::number(words[i]) / 100);
        else
            readOption(piece, words[i]);
    }
    // Without numbers the piece keeps the place and size of the defaults; one or two numbers alone
    // are an error.
    if (place.empty()) return piece;
    if (place.size() != 3 || place[2] <= 0) nx::layout::wrong("x, y and a size");
    piece.at = nx::Vec2{place[0], place[1]};
    piece.size = place[2];
    return piece;
}

}  // namespace

Cut cutNamed(std::string_view name) {
    if (name == "head") return Cut::HEAD;
    if (name == "bust") return Cut::BUST;
    if (name == "card") return Cut::CARD;
    if (name == "figure") return Cut::FIGURE;
    nx::layout::wrong("head, bust, card or figure");
}

std::vector<Piece> readPieces(std::string_view line, const Piece& defaults) {
    std::vector<Piece> pieces;
    // The <= lets an empty line or a comma at the end yield one more, empty part, which readPiece
    // refuses.
    for (std::size_t start = 0; start <= line.size();) {
        const std::size_t end = std::min(line.find(',', start), line.size());
        pieces.push_back(readPiece(line.substr(start, end - start), defaults));
        start = end + 1;
    }
    return pieces;
}

Person readPerson(std::string_view line) {
    Person person;
    // These three parts have a default; others are missing unless the line names them.
    person.parts = {{"face", "oval"}, {"eyes", "calm"}, {"dress", "robe"}};
    for (std::string_view word : nx::layout::words(line)) {
        const auto [key, value] = splitOption(word);
        // The first bare word is the name, wherever it stands in the line.
        if (value.empty() && person.name.empty())
            person.name = key;
        else if (std::ranges::count(PARTS, key))
            person.parts[std::string(key)] = value;
        else if (std::ranges::count(PERSON_COLORS, key))
            person.colors[std::string(key)] = dye(value);
        else
            throw std::invalid_argument("no such part of a person: " + std::string(word));
    }
    // Done after the loop, so the order of the words does not matter. emplace leaves a cap or cape
    // alone that has a colour of its own.
    if (const auto cloth = person.colors.find("cloth"); cloth != person.colors.end())
        for (const char* follows : {"cap", "cape"}) person.colors.emplace(follows, cloth->second);
    return person;
}

}  // namespace corvanth
