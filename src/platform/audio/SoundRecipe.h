// Sounds written down as a few notes, for names that have no recording.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace nx {

enum class Instrument { ZHENG, PIPA, FLUTE, BELL, WOOD, DRUM, WIND, BIRD };

double ringsOn(Instrument instrument);  // seconds after the end of a note

struct SoundRecipe {
    struct Note {
        double start, length;  // seconds
        double frequency;
    };
    struct Part {
        Instrument instrument;
        float volume = 1;
        float pan = 0;  // -1 left to 1 right
        std::vector<Note> notes;
    };

    std::vector<std::string> names;  // patterns, in which "*" stands for anything
    std::vector<Part> parts;
    double step = 0.25;  // seconds
    float room = 0;      // how much the walls answer
    bool loop = false;   // what rings on after the last step sounds into the beginning
    double written = 0;  // seconds of the longest part

    double seconds() const;
    bool fits(std::string_view name) const;
};

// One recipe a paragraph: a head with names and settings, then a line for each instrument. Each word of a line is one
// step: a note, several joined by "+", "-" to hold it, "." for silence; "|" has no meaning but order.
//     [*bell* *notice*] step 0.2 room 0.3
//     bell volume 0.4: a5 d6 - .
// Throws std::runtime_error that names the line.
std::vector<SoundRecipe> readSoundRecipes(std::string_view text);

}  // namespace nx
