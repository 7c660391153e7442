// film.mp4 is red for half a second and blue for another, 96 by 64, with a tone.
#include "platform/device/VideoPlayer.h"

#include <SDL.h>

#include <filesystem>
#include <optional>
#include <random>

#include "platform/audio/Mixer.h"
#include "platform/device/FilmQueue.h"
#include "tests/platform/LogCatcher.h"
#include "tests/platform/TemporaryFolder.h"
#include "tests/platform/gfx/Canvas.h"
#include "tests/platform/widget/Screen.h"
#include "tests/support/Patience.h"
#include "tests/support/Pictures.h"

using namespace nx;

namespace {

const std::string FILM = std::filesystem::absolute(CORVANTH_SOURCE_DIR "/tests/platform/device/film.mp4");
constexpr Color RED{255, 0, 0, 255}, BLUE{0, 0, 255, 255}, BLACK{0, 0, 0, 255};

// Plays films on an offscreen screen. Each event is added to a string as its number, so a test can
// compare the whole history at once: "03" for a film that ran to its end, "02" for one that was
// stopped.
class VideoPlayerTest : public Screen {
protected:
    VideoPlayerTest() : Screen({360, 640}, Engine::Display::OFFSCREEN) {
        // Has to come before the mixer opens, which picks the driver.
        SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
        mixer = Mixer::open();
    }

    void play(const std::string& file) {
        events.clear();
        player.emplace(place, [this](VideoPlayer::Event event) { events += std::to_string(event); });
        player->play(file);
    }
    // Until as many events have come; the file is read meanwhile.
    void until(std::size_t count) {
        // The count is the total since play(), not the number of further events.
        for (Patience patience; events.size() < count; engine.step(FRAME))
            patience.wait("event " + std::to_string(count) + " of the film");
    }
    Color seen(int x, int y) { return engine.renderer().readFrame().at(x, y); }

    std::unique_ptr<Mixer> mixer;
    UI& place = open("<UI/>");
    // Declared after the mixer, so it is destroyed before it.
    std::optional<VideoPlayer> player;
    std::string events;
};

TEST_F(VideoPlayerTest, ShowsTheFilmInTheMiddleInItsOwnShape) {
    play(FILM);
    until(1);
    EXPECT_EQ(events, "0");
    // Draws the picture without letting the film's time move on.
    engine.step(0);
    savePicture(engine, "film");
    EXPECT_TRUE(near(seen(180, 320), RED, 12)) << seen(180, 320);
    // At 360 wide, a film of 96 by 64 is 240 high and covers 200 to 440 around the middle at 320.
    // So 115 above the middle, at 205, is still film, and 125 above, at 195, is black.
    EXPECT_TRUE(near(seen(3, 320 - 115), RED, 12)) << seen(3, 320 - 115);
    EXPECT_EQ(seen(180, 320 - 125), BLACK);
    for (Patience patience; !near(seen(180, 320), BLUE, 12); engine.step(FRAME)) patience.wait("its blue half");
    EXPECT_EQ(events, "0");
    until(2);
    EXPECT_EQ(events, "03");
}

TEST_F(VideoPlayerTest, EndsOnceWhateverHappens) {
    LogCatcher log;
    const TemporaryFolder folder;
    // The last text is split after \x18, as the f behind it would otherwise be read as part of the
    // hex number. Its length is given because a zero byte would end it at once.
    for (const std::string& file : {std::string("video/none.mp4"), folder.put("text.mp4", "#EXTM3U\nhttp://127.0.0.1/"),
                                    folder.put("head.mp4", std::string("\0\0\0\x18"
                                                                       "ftypmp42",
                                                                       12))}) {
        play(file);
        until(1);
        // Neither further frames nor a stop may add a second event after the failure.
        for (int i = 0; i < 3; ++i) engine.step(FRAME);
        player->stop();
        EXPECT_EQ(events, "3") << file;
    }
    play(FILM);
    until(1);
    player->stop();
    player->stop();
    engine.step(FRAME);
    EXPECT_EQ(events, "02");

    play(FILM);  // and is gone before it begins
    player.reset();
    // A player destroyed before its first frame must not report anything afterwards.
    engine.step(FRAME);
    EXPECT_EQ(events, "");
    // The handler destroys the player that is calling it, so the player may not touch its own
    // members after reporting.
    player.emplace(place, [this](VideoPlayer::Event) { player.reset(); });
    player->play("video/none.mp4");
    engine.step(FRAME);
    EXPECT_FALSE(player);
}

TEST(FilmQueue, IsHeardWithItsPictures) {
    constexpr int RATE = 48000;
    FilmQueue film(FILM, {96, 64, RATE});
    Patience patience;
    while (film.state() == FilmQueue::State::LOADING) patience.wait("its first picture");
    const auto loudness = [&](double seconds) {
        // Two channels, filled with 77 beforehand, so silence is only measured if fill() really
        // writes zeros.
        std::vector<std::int16_t> heard(static_cast<std::size_t>(seconds * RATE) * 2, 77);
        film.fill(heard);
        int most = 0;
        for (const std::int16_t sample : heard) most = std::max(most, std::abs(sample));
        return most;
    };
    int pictures = 0;
    while (film.state() != FilmQueue::State::ENDED) {
        // Steps of 0.05 seconds are shorter than a picture lasts, so only those that bring a new
        // one are counted.
        if (film.step(0.05)) {
            ++pictures;
            while (pictures == 5 && loudness(0.05) <= 1000) patience.wait("its tone");
        }
        patience.wait("its end");
    }
    EXPECT_EQ(pictures, 10);
    // Takes out two seconds, more than the film's one, so that no queued tone is left for the last
    // check.
    loudness(2);
    EXPECT_EQ(loudness(0.1), 0);
}

TEST(Film, DamagedFilesEndToo) {
    LogCatcher log;
    const TemporaryFolder folder;
    std::ifstream in(FILM, std::ios::binary);
    const std::string whole{std::istreambuf_iterator<char>(in), {}};
    // The fixed seed damages the same bytes in the same way on each run, so a failing round can be
    // repeated.
    std::minstd_rand random(7);
    int shown = 0;
    for (int round = 0; round < 150; ++round) {
        std::string bytes = whole;
        // Each fifth round also cuts the file short, possibly to nothing, which is why the loop
        // below checks for empty bytes before taking a remainder.
        if (round % 5 == 0) bytes.resize(random() % bytes.size());
        for (int i = 0; i < 1 + round % 8; ++i)
            if (!bytes.empty()) bytes[random() % bytes.size()] = static_cast<char>(random());
        const auto film = openFilm(folder.put("film.mp4", bytes), {48, 48, 44100});
        double time = 0;
        int parts = 0;
        // A damaged file may not open at all, which is fine. The limit of 1000 ends a reader that
        // would go on forever, and the check after the loop then fails.
        for (FilmPart part; film && film->read(part) && parts < 1000; ++parts) {
            if (part.picture.empty()) continue;
            ASSERT_TRUE(part.picture.width <= 48 && part.picture.height <= 48) << round;
            // Picture times may stand still but not run backwards, whatever the damaged bytes say.
            ASSERT_TRUE(part.time >= time && part.time < 60) << round;
            time = part.time;
            ++shown;
        }
        EXPECT_LT(parts, 1000) << round;
    }
    // Makes sure that enough damaged files still yield pictures for the checks above to mean
    // something.
    EXPECT_GT(shown, 100);
}

}  // namespace
