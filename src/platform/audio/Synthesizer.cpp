/*
 * Turns the notes of a recipe into the bytes of a WAV file. Each note is computed alone as mono
 * samples by the method for its instrument, starting from a noise source of its own, and then
 * added to a left and a right side whose size is fixed beforehand by the recipe's length. The
 * echoes come after the last note, because they run over the finished mix, and the file is written
 * from the result. No state outlives a call, and the noise comes from counted seeds, so nothing
 * varies from one run to the next.
 */
#include "platform/audio/Synthesizer.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <numbers>
#include <numeric>
#include <vector>

#include "platform/audio/SoundRecipe.h"

namespace nx {
namespace {

constexpr int RATE = 44100;
constexpr double TURN = 2 * std::numbers::pi;

using Samples = std::vector<float>;

// Cuts off the fraction and takes a negative time as 0, so 0.25 seconds are 11025 samples and
// 0.002 seconds are 88.
std::size_t samplesIn(double seconds) { return static_cast<std::size_t>(std::max(0.0, seconds) * RATE); }

class Noise {
public:
    // The multiplication wraps round at 32 bits and spreads neighbouring seeds far apart, so notes
    // 1 and 2 don't start with similar noise.
    explicit Noise(std::uint32_t seed) : _state(seed * 2654435761u + 1) {}
    float next() {  // -1 to 1
        _state = _state * 1664525u + 1013904223u;
        // Read as a signed number the state covers both halves of the range, and dividing by 2 to
        // the 31st brings it to -1 to 1.
        return static_cast<float>(static_cast<std::int32_t>(_state)) * (1.0f / 2147483648.0f);
    }

private:
    std::uint32_t _state;
};

struct Tone {
    double frequency, seconds;  // with what rings on after the note
};

// Rises within the first seconds and falls to silence within the last ones.
Samples shaped(Samples sound, double rise, double fall) {
    // In a sound shorter than its ramps both are cut to its size and overlap, so their factors
    // multiply. An empty sound gives two empty ramps, and nothing is divided by 0.
    const std::size_t rising = std::min(samplesIn(rise), sound.size()),
                      falling = std::min(samplesIn(fall), sound.size());
    for (std::size_t i = 0; i < rising; ++i) sound[i] *= static_cast<float>(i) / static_cast<float>(rising);
    for (std::size_t i = 0; i < falling; ++i) {
        // Counts from the end, so the very last sample is multiplied by 0 and the sound stops
        // without a click.
        sound[sound.size() - 1 - i] *= static_cast<float>(i) / static_cast<float>(falling);
    }
    return sound;
}

// A plucked string: a burst of noise runs round a loop as long as the wave, losing its edge on the way.
Samples string(Tone note, double decay, Noise& noise) {
    // The frequency must be above 0. At 441 Hz the wave is 100 samples long and the loop gets 102
    // places, enough for the two neighbours that are read below.
    const double period = RATE / note.frequency;
    Samples loop(static_cast<std::size_t>(period) + 2);
    float smooth = 0;
    for (float& value : loop) value = smooth += 0.45f * (noise.next() - smooth);
    // The loss for one trip round the loop. There are frequency times decay trips in decay
    // seconds, and together they bring the string down to a thousandth.
    const auto loss = static_cast<float>(std::pow(0.001, 1 / (note.frequency * decay)));
    // At 441 Hz this is 99.5, so whole is 99 and part is 0.5. Rounding to whole samples instead
    // would put high notes audibly out of tune.
    const double behind = period - 0.5;  // the averaging below holds the wave up by half a sample
    const auto whole = static_cast<std::size_t>(behind);
    const auto part = static_cast<float>(behind - static_cast<double>(whole));

    Samples out(samplesIn(note.seconds));
    float last = 0, offset = 0;
    // Reading starts whole places behind writing, counted round the loop: with 102 places and 99
    // behind, at place 3. Both then move in step, so the distance stays.
    std::size_t at = 0, read = loop.size() - whole;
    for (float& sample : out) {
        // Mixes the samples written whole and whole + 1 steps ago, which gives a delay between the
        // two. The older one lies one place before read, or at the end of the loop when read is 0.
        const float value = loop[read] * (1 - part) + loop[read == 0 ? loop.size() - 1 : read - 1] * part;
        // The mean of two neighbours weakens high overtones more than low ones, so the tone grows
        // duller as it fades.
        loop[at] = loss * 0.5f * (value + last);
        last = value;
        // Follows the slow mean of the wave, which is then taken away: the noise seldom averages
        // to 0, and the loop would carry that shift along.
        offset += 0.003f * (value - offset);
        sample = 1.6f * (value - offset);
        if (++at == loop.size()) at = 0;
        if (++read == loop.size()) read = 0;
    }
    return shaped(std::move(out), 0.002, 0.2);
}

Samples flute(Tone note, Noise& noise) {
    Samples out(samplesIn(note.seconds));
    double phase = 0;
    float breath = 0;
    for (std::size_t i = 0; i < out.size(); ++i) {
        const double now = static_cast<double>(i) / RATE;
        // The vibrato grows to 0.4 percent of the pitch over the first 0.6 seconds.
        const double waver = 0.004 * std::min(1.0, now / 0.6) * std::sin(TURN * 4.8 * now);
        // The phase is summed up step by step because the pitch changes. Multiplying the time by
        // the current pitch would make the wave jump.
        phase += note.frequency * (1 + waver) / RATE;
        // Dropping whole turns is not heard, since the overtones are whole multiples of the phase.
        phase -= std::floor(phase);
        breath += 0.2f * (noise.next() - breath);
        const double tone =
            std::sin(TURN * phase) + 0.22 * std::sin(2 * TURN * phase) + 0.07 * std::sin(3 * TURN * phase);
        out[i] = 0.6f * static_cast<float>(tone) + 0.05f * breath;
    }
    return shaped(std::move(out), 0.09, 0.25);
}

struct Overtone {
    double ratio, volume;
    double decay;  // seconds to a third
};

Samples ring(Tone note, std::initializer_list<Overtone> tones) {
    Samples out(samplesIn(note.seconds));
    for (const Overtone& tone : tones) {
        // A turning pointer is much cheaper than a sine for each sample.
        const double angle = TURN * note.frequency * tone.ratio / RATE, loss = std::exp(-1 / (tone.decay * RATE));
        // One step turns the pointer by the angle and shortens it by the loss. A tone of volume
        // 0.6 and decay 0.45 is down to about 0.22 after 0.45 seconds.
        const double c = std::cos(angle) * loss, s = std::sin(angle) * loss;
        // The height y is what sounds, and it starts at 0 so that each overtone sets in smoothly.
        double x = tone.volume, y = 0;
        for (float& value : out) {
            value += static_cast<float>(y);
            // Kept aside because the next line still needs the old x.
            const double turned = x * c - y * s;
            y = x * s + y * c;
            x = turned;
        }
    }
    return shaped(std::move(out), 0.0015, 0.05);
}

Samples drum(Tone note, Noise& noise) {
    Samples out(samplesIn(note.seconds));
    double phase = 0;
    float skin = 0;
    for (std::size_t i = 0; i < out.size(); ++i) {
        const double now = static_cast<double>(i) / RATE;
        // The pitch starts at 2.2 times the note and drops quickly: after 0.03 seconds it is at
        // about 1.44 times.
        phase += note.frequency * (1 + 1.2 * std::exp(-now / 0.03)) / RATE;
        skin += 0.12f * (noise.next() - skin);
        const double body = std::sin(TURN * phase) * std::exp(-now / 0.16);
        const double hit = skin * 1.5 * std::exp(-now / 0.03);
        out[i] = static_cast<float>(body + hit);
    }
    return shaped(std::move(out), 0.002, 0.1);
}

Samples wind(Tone note, Noise& noise) {
    Samples out(samplesIn(note.seconds));
    float low = 0, lower = 0, base = 0;
    for (std::size_t i = 0; i < out.size(); ++i) {
        const double now = static_cast<double>(i) / RATE;
        // Swings between 0.2 and 1. The frequency also shifts the first sine, so winds of
        // different pitch don't swell together.
        const double gust =
            0.6 + 0.25 * std::sin(TURN * 0.13 * now + note.frequency) + 0.15 * std::sin(TURN * 0.31 * now);
        // How far the two filters below follow the noise: a stronger gust opens them wider and so
        // sounds brighter as well as louder.
        const auto open = static_cast<float>(std::min(0.5, TURN * note.frequency * gust / RATE));
        low += open * (noise.next() - low);
        lower += open * (low - lower);
        base += 0.004f * (lower - base);  // without the rumble
        out[i] = 4 * (lower - base) * static_cast<float>(gust);
    }
    return shaped(std::move(out), 1, 1);
}

// A few quick whistles, each sweeping its own way.
Samples bird(Tone note, Noise& noise) {
    Samples out(samplesIn(note.seconds));
    double phase = 0;
    // Stops when 2000 samples or fewer are left, about 0.045 seconds. A note that short stays
    // silent, and the length below can't become 0.
    for (std::size_t begin = 0; begin + 2000 < out.size();) {
        // A whistle takes 0.04 to 0.1 seconds and the gap after it 0.02 to 0.08. The order in
        // which the noise is drawn here decides the sound.
        const std::size_t length = std::min(samplesIn(0.07 + 0.03 * noise.next()), out.size() - begin);
        const double sweep = 0.25 * noise.next(), height = 1 + 0.08 * noise.next();
        for (std::size_t i = 0; i < length; ++i) {
            const double part = static_cast<double>(i) / static_cast<double>(length);
            phase += note.frequency * height * (1 + sweep * part) / RATE;
            // The squared half sine is 0 at both ends of a whistle, so no ramp is needed.
            out[begin + i] = static_cast<float>(std::sin(TURN * phase) * std::pow(std::sin(TURN / 2 * part), 2));
        }
        begin += length + samplesIn(0.05 + 0.03 * noise.next());
    }
    return out;
}

// The two plucked instruments differ only in how long the string sounds. The overtones of bell and
// wood are no whole multiples of the note, which makes them sound struck rather than sung.
Samples play(Instrument instrument, Tone note, Noise& noise) {
    switch (instrument) {
        case Instrument::ZHENG:
            return string(note, 3.2, noise);
        case Instrument::PIPA:
            return string(note, 0.7, noise);
        case Instrument::FLUTE:
            return flute(note, noise);
        case Instrument::BELL:
            return ring(note, {{1, 0.6, 0.45}, {2.76, 0.25, 0.25}, {5.4, 0.1, 0.1}});
        case Instrument::WOOD:
            return ring(note, {{1, 0.8, 0.022}, {2.7, 0.3, 0.01}});
        case Instrument::DRUM:
            return drum(note, noise);
        case Instrument::WIND:
            return wind(note, noise);
        case Instrument::BIRD:
            return bird(note, noise);
    }
    return {};
}

struct Stereo {
    Samples left, right;
};

// Four echoes of different length for each ear, blurred into one room.
void addRoom(Samples& dry, float amount, bool loop, int ear) {
    constexpr std::array<int, 4> ECHOES{1557, 1617, 1491, 1422};
    Samples wet(dry.size());
    for (int length : ECHOES) {
        // The second ear's lines are 23 samples longer, so the two sides never echo in step and
        // the room sounds wide.
        Samples line(static_cast<std::size_t>(length + ear * 23));
        std::size_t at = 0;
        float soft = 0;
        // A loop is heard twice, so that the end already sounds in the beginning.
        for (int round = loop ? 0 : 1; round < 2; ++round) {
            for (std::size_t i = 0; i < dry.size(); ++i) {
                // Read before the place is overwritten, so this is what went in one whole line
                // ago, about 0.035 seconds for 1557 samples.
                const float echo = line[at];
                soft += 0.6f * (echo - soft);
                // What returns is softened and weakened to 0.8, so the echoes grow duller and die
                // away.
                line[at] = dry[i] + 0.8f * soft;
                if (++at == line.size()) at = 0;
                if (round == 1) wet[i] += echo;
            }
        }
    }
    // Only now may dry change, as each of the four lines reads it.
    for (std::size_t i = 0; i < dry.size(); ++i) dry[i] += 0.2f * amount * wet[i];
}

void mix(Samples& into, const Samples& sound, std::size_t start, float volume, bool loop) {
    for (std::size_t i = 0; i < sound.size(); ++i) {
        std::size_t at = start + i;
        if (at >= into.size()) {
            if (!loop) break;
            // With 100 samples in a loop, a sound from 90 on puts its sample 25 at 115, which is
            // place 15. A sound longer than the loop goes round several times.
            at %= into.size();
        }
        into[at] += volume * sound[i];
    }
}

template <class T>
void put(std::string& bytes, T value) {
    // The numbers in a WAV file have their lowest byte first, and the bytes are copied as they lie
    // in memory.
    static_assert(std::endian::native == std::endian::little);
    bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
}

std::string wavFile(const Stereo& sound) {
    // A step in time takes 4 bytes, two for each side, so both sides must have the same size.
    const auto size = static_cast<std::uint32_t>(sound.left.size() * 4);
    std::string bytes = "RIFF";
    bytes.reserve(size + 44);
    // Counts what follows these first 8 bytes: the other 36 of the 44-byte head, and the samples.
    put<std::uint32_t>(bytes, size + 36);
    bytes += "WAVEfmt ";
    put<std::uint32_t>(bytes, 16);
    put<std::uint16_t>(bytes, 1);  // plain samples
    put<std::uint16_t>(bytes, 2);
    put<std::uint32_t>(bytes, RATE);
    put<std::uint32_t>(bytes, RATE * 4);
    put<std::uint16_t>(bytes, 4);
    put<std::uint16_t>(bytes, 16);
    bytes += "data";
    put<std::uint32_t>(bytes, size);
    // Loud sums are bent instead of wrapping round: 1 becomes 24371, and nothing gets beyond
    // 32000.
    const auto sample = [](float value) { return static_cast<std::int16_t>(std::tanh(value) * 32000); };
    for (std::size_t i = 0; i < sound.left.size(); ++i) {
        put(bytes, sample(sound.left[i]));
        put(bytes, sample(sound.right[i]));
    }
    return bytes;
}

}  // namespace

std::string synthesize(const SoundRecipe& recipe) {
    const std::size_t size = samplesIn(recipe.seconds());
    Stereo out{Samples(size), Samples(size)};
    std::uint32_t seed = 0;
    for (const SoundRecipe::Part& part : recipe.parts) {
        for (const SoundRecipe::Note& note : part.notes) {
            // The seed runs on across all parts, so a note put in early changes the noise of those
            // after it.
            Noise noise(++seed);
            const Samples sound =
                play(part.instrument, {note.frequency, note.length + ringsOn(part.instrument)}, noise);
            const std::size_t start = samplesIn(note.start);
            // The nearer side keeps its full volume and only the other gets quieter: a pan of 0.5
            // gives 0.5 left and 1 right.
            mix(out.left, sound, start, part.volume * std::min(1.0f, 1 - part.pan), recipe.loop);
            mix(out.right, sound, start, part.volume * std::min(1.0f, 1 + part.pan), recipe.loop);
        }
    }
    if (recipe.room > 0) {
        addRoom(out.left, recipe.room, recipe.loop, 0);
        addRoom(out.right, recipe.room, recipe.loop, 1);
    }
    return wavFile(out);
}

}  // namespace nx
