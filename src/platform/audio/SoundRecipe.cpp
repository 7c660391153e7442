/*
 * Reads a text of sound recipes into notes with times and frequencies. A line that begins with "["
 * opens a recipe with its names and settings, and each instrument line after it adds a part to the
 * latest one; all parts start together at 0. The settings must come first, since a part is laid
 * out with the step known when it is read. The first error ends the reading and gets its line
 * number on the way out.
 */
#include "platform/audio/SoundRecipe.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <sstream>
#include <stdexcept>

namespace nx {
namespace {

struct InstrumentInfo {
    std::string_view name;
    double ringsOn;
};

// In the order of the enumeration.
constexpr InstrumentInfo INSTRUMENTS[] = {{"zheng", 2.2}, {"pipa", 0.4}, {"flute", 0.25}, {"bell", 1.4},
                                          {"wood", 0.12}, {"drum", 0.5}, {"wind", 1.0},   {"bird", 0.1}};
constexpr double ROOM_RINGS = 0.8;
constexpr double SHORTEST_STEP = 0.001, LONGEST = 600;  // seconds; the latter for all steps of a line

// Compares one character at a time; a star either ends here or swallows one character and stays.
// For "a*c" and "abc", the star first tries to be nothing, fails on "b", swallows it, and then "c"
// meets "c".
bool matches(std::string_view pattern, std::string_view name) {
    if (pattern.empty()) return name.empty();
    if (pattern[0] == '*')
        return matches(pattern.substr(1), name) || (!name.empty() && matches(pattern, name.substr(1)));
    return !name.empty() && name[0] == pattern[0] && matches(pattern.substr(1), name.substr(1));
}

// "a4" is 440 Hz, "c#5" the black key above the c of the octave above.
double frequencyOf(std::string_view note) {
    // The position is the number of half tones above c, with blanks for the black keys: d is 2, f
    // is 5, a is 9.
    constexpr std::string_view KEYS = "c d ef g a b";
    const std::size_t key = note.empty() ? KEYS.npos : KEYS.find(note[0]);
    const bool sharp = note.size() == 3 && note[1] == '#';
    if (key == KEYS.npos || note.size() != (sharp ? 3 : 2) || note.back() < '0' || note.back() > '9') {
        throw std::runtime_error("\"" + std::string(note) + "\" is no note");
    }
    // Counted from a4: "c#5" is 0 + 1 - 9 + 12 = 4 half tones up, about 554 Hz.
    const double halfTones = static_cast<double>(key) + (sharp ? 1 : 0) - 9 + 12 * (note.back() - '4');
    return 440 * std::exp2(halfTones / 12);
}

float readNumber(std::istream& words, const std::string& setting) {
    float value = 0;
    if (!(words >> value)) throw std::runtime_error("\"" + setting + "\" needs a number");
    return value;
}

SoundRecipe readHead(std::string_view line) {
    SoundRecipe recipe;
    const std::size_t end = line.find(']');
    if (end == line.npos) throw std::runtime_error("the names lack their \"]\"");
    // The caller has seen the "[", so the names begin at 1.
    std::istringstream names{std::string(line.substr(1, end - 1))}, settings{std::string(line.substr(end + 1))};
    for (std::string name; names >> name;) recipe.names.push_back(name);
    for (std::string setting; settings >> setting;) {
        if (setting == "step") {
            recipe.step = readNumber(settings, setting);
            // Keeps time moving with each step, so that the length of a line can be limited.
            if (recipe.step < SHORTEST_STEP) throw std::runtime_error("a step takes no time");
        } else if (setting == "room") {
            recipe.room = readNumber(settings, setting);
        } else if (setting == "loop") {
            recipe.loop = true;
        } else {
            throw std::runtime_error("unknown setting \"" + setting + "\"");
        }
    }
    return recipe;
}

SoundRecipe::Part readInstrument(std::string_view text) {
    std::istringstream words{std::string(text)};
    std::string name;
    words >> name;
    const auto known =
        std::find_if(std::begin(INSTRUMENTS), std::end(INSTRUMENTS), [&](const auto& i) { return i.name == name; });
    if (known == std::end(INSTRUMENTS)) throw std::runtime_error("unknown instrument \"" + name + "\"");
    // The position in the table is the value of the enumeration, so both must keep the same order.
    SoundRecipe::Part part{static_cast<Instrument>(known - std::begin(INSTRUMENTS))};
    for (std::string setting; words >> setting;) {
        if (setting != "volume" && setting != "pan") throw std::runtime_error("unknown setting \"" + setting + "\"");
        (setting == "pan" ? part.pan : part.volume) = readNumber(words, setting);
    }
    return part;
}

// With a step of 0.5, "flute: c4 - . e4+g4" gives c4 at 0 for 1 second, then a rest, then e4 and
// g4 together at 1.5 for 0.5 seconds; 2 seconds are written. A "|" is for the eye and takes no
// time.
void readPart(std::string_view line, SoundRecipe& recipe) {
    const std::size_t colon = line.find(':');
    if (colon == line.npos) throw std::runtime_error("the instrument lacks its \":\"");
    SoundRecipe::Part part = readInstrument(line.substr(0, colon));
    std::istringstream steps{std::string(line.substr(colon + 1))};
    std::size_t sounding = 0;  // how many of the last notes a "-" makes longer
    double now = 0;
    for (std::string word; steps >> word;) {
        if (word == "|") continue;
        if (word == ".") {
            sounding = 0;
        } else if (word == "-") {
            // The notes of the last chord are the last in the list, so all of them grow. After a
            // rest the count is 0 and the step just passes.
            for (std::size_t i = 0; i < sounding; ++i) part.notes[part.notes.size() - 1 - i].length += recipe.step;
        } else {
            sounding = 0;
            std::istringstream chord(word);
            // An empty name between two "+" is refused by frequencyOf().
            for (std::string note; std::getline(chord, note, '+'); ++sounding) {
                part.notes.push_back({now, recipe.step, frequencyOf(note)});
            }
        }
        now += recipe.step;
    }
    if (now > LONGEST) throw std::runtime_error("the sound takes more than ten minutes");
    // The longest part sets the length of the recipe.
    recipe.written = std::max(recipe.written, now);
    recipe.parts.push_back(std::move(part));
}

}  // namespace

double ringsOn(Instrument instrument) { return INSTRUMENTS[static_cast<std::size_t>(instrument)].ringsOn; }

double SoundRecipe::seconds() const {
    // A loop lasts exactly as written, closing rests included, so that its rounds keep the beat.
    if (loop) return written;
    double end = 0;
    for (const Part& part : parts) {
        for (const Note& note : part.notes) {
            // Not just the last note counts, as an earlier one may be longer. A flute note at 1.5
            // for 0.5 seconds ends at 2.25 with its ring, or at 3.05 in a room. Rests at the end
            // add nothing.
            end = std::max(end, note.start + note.length + ringsOn(part.instrument));
        }
    }
    return end + (room > 0 ? ROOM_RINGS : 0);
}

bool SoundRecipe::fits(std::string_view name) const {
    return std::any_of(names.begin(), names.end(),
                       [name](const std::string& pattern) { return matches(pattern, name); });
}

std::vector<SoundRecipe> readSoundRecipes(std::string_view text) {
    std::vector<SoundRecipe> recipes;
    std::istringstream lines{std::string(text)};
    std::string line;
    for (int number = 1; std::getline(lines, line); ++number) {
        // A line of blanks alone finds no position and is erased whole. The "\r" is there for
        // Windows line ends.
        line.erase(0, line.find_first_not_of(" \t\r"));
        // Skipped lines still count, so the number in an error is that of the text.
        if (line.empty() || line[0] == '#') continue;
        try {
            if (line[0] == '[') {
                recipes.push_back(readHead(line));
            } else if (recipes.empty()) {
                throw std::runtime_error("an instrument before the first name");
            } else {
                readPart(line, recipes.back());
            }
        } catch (const std::runtime_error& error) {
            throw std::runtime_error("line " + std::to_string(number) + ": " + error.what());
        }
    }
    return recipes;
}

}  // namespace nx
