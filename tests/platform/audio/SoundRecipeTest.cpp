/*
 * Checks the recipe reader against exact notes, name patterns and error messages, and the
 * synthesizer by measuring the samples it makes. Text goes through readSoundRecipes() to
 * synthesize(), whose WAV bytes samples() unpacks into numbers. From these, strength() judges the
 * pitch, while loudness, jumps and endings are read off directly.
 */
#include "platform/audio/SoundRecipe.h"

#include <gmock/gmock.h>

#include <cmath>
#include <cstdint>
#include <cstring>
#include <fstream>
#include <iterator>

#include "platform/audio/Synthesizer.h"

using nx::readSoundRecipes;

namespace {

// Skips a header of 44 bytes and reads the rest as 16-bit values, so the input must be at least
// that long.
std::vector<float> samples(const std::string& wav) {  // both ears in turn
    std::vector<std::int16_t> values((wav.size() - 44) / 2);
    std::memcpy(values.data(), wav.data() + 44, values.size() * 2);
    return {values.begin(), values.end()};
}

// How much of a frequency is in the left ear.
double strength(const std::vector<float>& sound, double frequency) {
    double x = 0, y = 0;
    // Steps over the right ear, so i / 2 is the number of the frame and, divided by 44100, its
    // time in seconds.
    for (std::size_t i = 0; i < sound.size(); i += 2) {
        const double angle = 2 * 3.14159265358979 * frequency * static_cast<double>(i / 2) / 44100;
        x += sound[i] * std::cos(angle);
        y += sound[i] * std::sin(angle);
    }
    // Taking the length of the cosine and sine sums together makes the result independent of the
    // phase in which the tone starts.
    return std::hypot(x, y) / static_cast<double>(sound.size());
}

}  // namespace

TEST(SoundRecipe, ReadsNotesAndFindsNames) {
    const auto recipes = readSoundRecipes(R"(
        # comment
        [*click* btn_*] step 0.5
        wood volume 0.5 pan -1: a4 - . | c4+a#5
        [*]
    )");
    ASSERT_EQ(recipes.size(), 2u);
    const auto& notes = recipes[0].parts.at(0).notes;
    // With steps of 0.5 the dash stretches a4 to a length of 1, the dot rests until 1.5, and the
    // bar takes no time. The plus then starts c4 and a#5 together, which makes three notes.
    ASSERT_EQ(notes.size(), 3u);
    EXPECT_DOUBLE_EQ(notes[0].length, 1);
    EXPECT_DOUBLE_EQ(notes[1].start, 1.5);
    EXPECT_NEAR(notes[1].frequency, 261.63, 0.01);
    EXPECT_NEAR(notes[2].frequency, 932.33, 0.01);
    EXPECT_TRUE(recipes[0].fits("ui_click_2"));
    EXPECT_TRUE(recipes[0].fits("btn_"));
    // A pattern without a leading star has to match from the first letter on.
    EXPECT_FALSE(recipes[0].fits("my_btn_1"));
    EXPECT_TRUE(recipes[1].fits(""));
    EXPECT_EQ(recipes[1].seconds(), 0);
}

TEST(SoundRecipe, NamesTheLineOfAMistake) {
    // The first entry spells out std::pair so that the braces after it take the same type. A step
    // of no length is blamed on the line that sets it, but too long a sound on the line whose
    // notes make it so.
    for (const auto& [text, message] : {std::pair{"wood: a4", "line 1: an instrument before the first name"},
                                        {"[a]\n\nwood a4", "line 3: the instrument lacks its \":\""},
                                        {"[a]\nwood: h4", "line 2: \"h4\" is no note"},
                                        {"[a]\nwood: a", "line 2: \"a\" is no note"},
                                        {"[a]\ntuba: a4", "line 2: unknown instrument \"tuba\""},
                                        {"[a] step", "line 1: \"step\" needs a number"},
                                        {"[a] speed 3", "line 1: unknown setting \"speed\""},
                                        {"[a] loop step 0\nwood: a4", "line 1: a step takes no time"},
                                        {"[a] step -1\nwood: a4", "line 1: a step takes no time"},
                                        {"[a] step 1e9\nwood: a4", "line 2: the sound takes more than ten minutes"},
                                        {"[a", "line 1: the names lack their \"]\""}}) {
        EXPECT_THAT([text = text] { readSoundRecipes(text); }, testing::ThrowsMessage<std::runtime_error>(message));
    }
}

TEST(Synthesizer, PitchedInstrumentsAreInTune) {
    for (const char* instrument : {"zheng", "pipa", "flute", "bell"}) {
        const auto recipe = readSoundRecipes("[a] step 0.5\n" + std::string(instrument) + ": a5").at(0);
        const auto sound = samples(nx::synthesize(recipe));
        EXPECT_EQ(sound.size() / 2, static_cast<std::size_t>(recipe.seconds() * 44100));
        // A tenth of a half tone is still right, three of them would be wrong.
        const double right = strength(sound, 880);
        // Three tenths of a half tone away lie about 895.4 Hz above and 864.9 Hz below.
        EXPECT_GT(right, 1.5 * strength(sound, 880 * std::exp2(0.3 / 12))) << instrument;
        EXPECT_GT(right, 1.5 * strength(sound, 880 * std::exp2(-0.3 / 12))) << instrument;
    }
}

// Every shipped recipe can be heard, spares the ears, and ends in silence or joins its own beginning.
TEST(Synthesizer, ShippedRecipesSoundWell) {
    std::ifstream in(CORVANTH_SOURCE_DIR "/assets/sound/recipes.txt");
    const auto recipes = readSoundRecipes(std::string(std::istreambuf_iterator<char>(in), {}));
    EXPECT_GT(recipes.size(), 10u);
    for (const auto& recipe : recipes) {
        if (recipe.parts.empty()) continue;
        const auto sound = samples(nx::synthesize(recipe));
        float peak = 0, jump = 0;
        // Starts at 2 because the value before it in the same ear lies two places back.
        for (std::size_t i = 2; i < sound.size(); ++i) {
            peak = std::max(peak, std::abs(sound[i]));
            jump = std::max(jump, std::abs(sound[i] - sound[i - 2]));
        }
        EXPECT_GT(peak, 32767 * 0.03) << recipe.names[0];
        EXPECT_LT(peak, 32767 * 0.8) << recipe.names[0];
        // A loop is followed by its own first sample, any other sound by silence.
        const float next = recipe.loop ? sound[0] : 0;
        // The seam of a loop may be no rougher than the largest jump inside it. Other sounds must
        // end within 40 of zero, on a scale of 32767.
        EXPECT_LE(std::abs(sound[sound.size() - 2] - next), recipe.loop ? jump : 40) << recipe.names[0];
    }
}
