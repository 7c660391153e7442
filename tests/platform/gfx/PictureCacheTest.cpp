/*
 * Follows pictures through the cache: asked for by name, measured at once, loaded on background
 * threads and handed over on the game thread, when it is pumped or finishLoading is called. The
 * test source can hold its loads behind a gate, so that a test can arrange the queue before
 * anything moves. The fixture joins source, cache, game thread and an offscreen renderer, and
 * collects the log. Drawing a picture that has been let go asks for it again, so a test draws,
 * finishes loading and draws once more before it looks at the pixels.
 */
#include <atomic>
#include <functional>
#include <set>
#include <thread>
#include <utility>

#include "platform/GameThread.h"
#include "platform/Log.h"
#include "platform/gfx/Atlas.h"
#include "platform/gfx/FilePictures.h"
#include "platform/gfx/Picture.h"
#include "platform/gfx/PictureDensity.h"
#include "platform/gfx/PictureQueues.h"
#include "platform/gfx/Renderer.h"
#include "platform/gfx/TexturePart.h"
#include "platform/io/Files.h"
#include "tests/platform/PumpUntil.h"
#include "tests/platform/TemporaryFolder.h"
#include "tests/platform/gfx/Canvas.h"

using namespace nx;

namespace {

// Answers "tile_*" with a picture of 10 by 20 design units, and cannot load what is called "tile_broken".
class Tiles : public PictureSource {
public:
    std::optional<Info> describe(std::string_view name) override {
        if (name.substr(0, 5) != "tile_" && name.substr(0, 5) != "Tile_") return std::nullopt;
        return Info{.size = {10, 20}, .density = density};
    }
    Image load(std::string_view name, float density) override {
        // Runs on the loading threads. While hold is set they sleep here until gate is true;
        // opening it takes both the store and notify_all, or sleeping threads might not wake.
        // Loads are counted after the wait, so those still held are not in the number.
        if (hold) gate.wait(false);
        ++loads;
        // An image without pixels is how a source reports that loading failed, although describe
        // has given a size for it.
        if (name == "tile_broken") return {};
        return plain(static_cast<int>(10 * density), static_cast<int>(20 * density), {90, 0, 0, 255});
    }
    // Left at 0, the choice is the cache's: after paintFor(3) a tile comes out 30 pixels wide. A
    // test that wants large pictures sets its own.
    float density = 0;
    // Atomic, because the loading threads use these while the test reads or sets them.
    std::atomic<int> loads = 0;
    std::atomic<bool> hold = false, gate = false;
};

class PictureCacheTest : public Canvas {
protected:
    void SetUp() override {
        Canvas::SetUp();
        // The sink holds a pointer to this fixture, so TearDown has to take it away before the
        // fixture is gone.
        setLogSink([this](LogLevel, std::string_view text) { log += std::string(text) + '\n'; });
        pictures->addSource(tiles);
    }
    void TearDown() override { setLogSink({}); }

    std::string log;
    GameThread gameThread;
    std::shared_ptr<Tiles> tiles = std::make_shared<Tiles>();
    // Declared last and so destroyed first, while the renderer and the game thread it was given
    // still exist.
    std::unique_ptr<PictureCache> pictures = createPictureCache(*renderer, gameThread, 1.5f);
};

}  // namespace

TEST_F(PictureCacheTest, SizesAreKnownAtOnceAndPixelsFollowInTheBackground) {
    const PictureRef picture = pictures->get("tile_a");
    EXPECT_EQ(picture->size, (Size{10, 20}));
    EXPECT_EQ(picture->state, LoadState::LOADING);
    EXPECT_EQ(pictures->get("TILE_A"), picture) << "names are the same in any case";
    int called = 0;
    // Three callbacks wait for one load. Each counts itself only if the state is already LOADED
    // when it runs, so a call that comes too early would be missing from the sum.
    for (int i = 0; i < 3; ++i) pictures->whenLoaded(picture, [&] { called += picture->state == LoadState::LOADED; });
    EXPECT_EQ(called, 0);
    pumpUntil(gameThread, "three calls", [&] { return called == 3; });
    EXPECT_EQ(tiles->loads, 1);
    // For a picture that is already there the callback runs inside whenLoaded, without another
    // pump.
    pictures->whenLoaded(picture, [&] { ++called; });
    EXPECT_EQ(called, 4);
    const Image seen = frame([&] { drawPicture(*renderer, *picture, {}, {0, 0, 10, 20}, {}); });
    // The first and last column must have the full colour, not one mixed with what lies beside the
    // picture on its page.
    for (int x : {0, 9}) EXPECT_EQ(seen.at(x, 63), (Color{90, 0, 0, 255}));
}

TEST_F(PictureCacheTest, AFrameTakesNoMoreLoadedPicturesThanItMay) {
    constexpr int MOST = 2;
    pictures->setPerFrameCount(1, MOST);
    // The five loads are finished before the pumping starts; otherwise slow threads, and not the
    // limit, could keep the number per frame low.
    int loaded = 0, before = 0, most = 0;
    for (const char* name : {"tile_1", "tile_2", "tile_3", "tile_4", "tile_5"})
        pictures->whenLoaded(pictures->get(name), [&] { ++loaded; });
    while (tiles->loads < 5) std::this_thread::yield();
    pumpUntil(gameThread, "five pictures", [&] {
        // The exchange stores the new count and returns the old one, so the difference is what has
        // arrived since the last look: counts of 2, 4 and 5 give 2, 2 and 1.
        most = std::max(most, loaded - std::exchange(before, loaded));
        return loaded == 5;
    });
    EXPECT_LE(most, MOST);
}

TEST_F(PictureCacheTest, ALoadingScreenMovesWhilePicturesThatTakeLongComeOneByOne) {
    constexpr int COUNT = 3;
    pictures->setFastMode(true);
    int loaded = 0;
    for (const char* name : {"tile_1", "tile_2", "tile_3"})
        pictures->whenLoaded(pictures->get(name), [&] {
            // Stands for work on the game thread that takes long. All three pictures are ready,
            // yet after the first one the turn must end, so that the screen can be drawn in
            // between.
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
            ++loaded;
        });
    while (tiles->loads < COUNT) std::this_thread::yield();
    pumpUntil(gameThread, "the first picture", [&] { return loaded > 0; });
    EXPECT_EQ(loaded, 1);
    pumpUntil(gameThread, "the others", [&] { return loaded == COUNT; });
}

TEST_F(PictureCacheTest, WhatIsDroppedBeforeItsTurnLoadsOnceItIsDrawn) {
    constexpr int FIGURES = 3;
    // Holding the three loading threads keeps what is asked for next waiting in the queue, where
    // it can still be dropped.
    tiles->hold = true;
    for (const char* name : {"tile_1", "tile_2", "tile_3"}) pictures->get(name, 0);  // as many as there are threads
    const PictureRef dropped = pictures->get("tile_dropped", FIGURES), kept = pictures->get("tile_kept");
    bool called = false;
    pictures->whenLoaded(dropped, [&] { called = true; });
    // Drops what waits under the number 3. The picture called kept was asked for without a number
    // and stays in the queue.
    dropWaiting(*pictures, FIGURES);
    tiles->hold = false;
    tiles->gate = true;
    tiles->gate.notify_all();
    pictures->finishLoading();
    // The three that were held and the one kept; the dropped picture never reached the source.
    EXPECT_EQ(tiles->loads, 4);
    EXPECT_EQ(kept->state, LoadState::LOADED);
    EXPECT_EQ(dropped->state, LoadState::NOT_LOAD);
    const auto draw = [&] { drawPicture(*renderer, *dropped, {}, {0, 0, 64, 64}, {}); };
    // This frame cannot show the picture yet. Drawing it is what asks for the load, and the frame
    // after finishLoading has the pixels.
    frame(draw);
    pictures->finishLoading();
    EXPECT_EQ(frame(draw).at(3, 3), (Color{90, 0, 0, 255}));
    // The callback went with the dropped request and does not come back with the later load.
    EXPECT_FALSE(called);
}

TEST_F(PictureCacheTest, MissingAndUnreadablePicturesShowAStandInAndStillCallBack) {
    const PictureRef missing = pictures->getNow("nowhere.png");
    // Asked for a second time on purpose: the log below must still hold a single line about it.
    pictures->get("nowhere.png");
    EXPECT_TRUE(missing->missing);
    // Screens divide and lay out by the size, so even a picture that doesn't exist needs one above
    // zero, and a texture to draw.
    EXPECT_GT(missing->size.height, 0);
    EXPECT_TRUE(missing->texture);
    EXPECT_EQ(log, "no picture nowhere.png\n");
    EXPECT_FALSE(pictures->exists("nowhere.png"));
    EXPECT_TRUE(pictures->exists("tile_b"));

    const PictureRef broken = pictures->get("tile_broken");
    bool called = false;
    pictures->whenLoaded(broken, [&] { called = true; });
    pumpUntil(gameThread, "the call for a broken picture", [&] { return called; });
    EXPECT_EQ(broken->state, LoadState::LOAD_FAILED);
    EXPECT_EQ(broken->size, (Size{10, 20})) << "screens have measured it already";
}

TEST_F(PictureCacheTest, WhatNobodyHoldsCanGoAndIsNotEvenLoaded) {
    tiles->hold = true;
    std::vector<PictureRef> held;
    for (const char* name : {"tile_1", "tile_2", "tile_3"})
        held.push_back(pictures->get(name, 0));  // every thread works
    held.push_back(pictures->get("tile_shown", 4));
    // The references returned here are thrown away at once, so the cache alone knows these three,
    // unlike those in held.
    for (const char* name : {"tile_kept", "tile_left", "tile_removed"}) pictures->get(name, 4);
    pictures->remove("tile_removed");
    // Keeps the listed name, whatever its case, and what somebody still holds. That leaves
    // tile_left to go, though its load is still waiting.
    pictures->removeUnused({"TILE_Kept"});
    tiles->hold = false;
    tiles->gate = true;
    tiles->gate.notify_all();
    pictures->finishLoading();
    // Three from the busy threads, then tile_shown, which is held, and tile_kept, which was
    // listed. The two that went were taken out of the queue.
    EXPECT_EQ(tiles->loads, 5);
    for (const PictureRef& picture : held) EXPECT_TRUE(picture->texture) << picture->name;

    const PictureRef again = pictures->get("tile_left");
    EXPECT_EQ(again->state, LoadState::LOADING);
    pictures->finishLoading();
    EXPECT_TRUE(again->texture);
}

TEST_F(PictureCacheTest, RemovedPicturesStayDrawnWhileSomebodyHoldsThemAndGiveTheirSpaceBack) {
    const std::size_t before = pictures->textureBytes();
    PictureRef large = pictures->add("city/1.png", plain(600, 600, {0, 80, 0, 255}), {600, 600});
    // 600 * 600 pixels of 4 bytes are 1,440,000; the copy at half the width and height adds a
    // quarter, 360,000, which makes 5 bytes for each pixel.
    EXPECT_EQ(pictures->textureBytes() - before, 600u * 600 * 5);  // with its half
    EXPECT_EQ(pictures->colorAt("City/1.png", {5, 5}), (Color{0, 80, 0, 255}));
    // Column 600 is one past the last. Asking beyond the edge gives a clear colour and no failure.
    EXPECT_EQ(pictures->colorAt("City/1.png", {600, 5}).a, 0);
    EXPECT_FALSE(pictures->getRepeating("city/1.PNG")->missing);
    pictures->finishLoading();
    pictures->remove("CITY/1.png");
    const Image seen = frame([&] { drawPicture(*renderer, *large, {}, {0, 0, 64, 64}, {}); });
    EXPECT_EQ(seen.at(3, 3), (Color{0, 80, 0, 255}));
    // The name was removed above, but the texture lived on through this reference; letting go of
    // it gives the bytes back.
    large = nullptr;
    EXPECT_EQ(pictures->textureBytes(), before);

    // Far more than a page holds, one after the other.
    for (int i = 0; i < 100; ++i) {
        // Adding under the same name replaces the picture before. The sizes change each time, so a
        // place left free seldom fits the next one exactly.
        pictures->add("icon", plain(300 + i, 400 - i, {0, 0, 9, 255}), {30, 40});
        pictures->add("icon " + std::to_string(i), plain(20, 20, {0, 0, 9, 255}), {30, 40});
    }
    // The hundred large pictures together have about 12.2 million pixels, 48.7 million bytes. The
    // limit is 33.5 million, so it holds only if places are used again.
    EXPECT_LE(pictures->textureBytes(), 2u * 2048 * 2048 * 4);
}

TEST_F(PictureCacheTest, WhatHasNotBeenShownForLongestMakesRoomUntilItIsDrawnAgain) {
    constexpr std::size_t MOST = 160 << 20;
    constexpr int COUNT = 90;
    // A new cache with density 1 in place of the fixture's, and it knows no sources until Tiles is
    // added again.
    pictures = createPictureCache(*renderer, gameThread, 1);
    pictures->addSource(tiles);
    // Makes tiles of 500 by 1000 pixels. With their halves they take 2.5 million bytes each, so 92
    // of them come to 230 million, well above the 168 million allowed.
    tiles->density = 50;  // 2.4 MB
    const PictureRef held = pictures->get("tile_held"), shown = pictures->get("tile_shown");
    const auto drawn = [&](const PictureRef& picture) {
        return frame([&] { drawPicture(*renderer, *picture, {}, {0, 0, 64, 64}, {}); }).at(3, 3);
    };
    constexpr Color TILE{90, 0, 0, 255}, NOTHING{0, 0, 0, 255};
    for (int i = 0; i < COUNT; ++i) {
        pictures->get("tile_" + std::to_string(i));
        pictures->finishLoading();
        EXPECT_EQ(drawn(shown), TILE);
        EXPECT_LT(pictures->textureBytes(), MOST);
    }
    // Each tile was loaded exactly once, so the one drawn in every round was never let go in
    // between.
    EXPECT_EQ(tiles->loads, COUNT + 2);
    EXPECT_EQ(pictures->get("tile_85")->state, LoadState::LOADED);
    // The oldest of the numbered tiles had to make room, while one of the last is still there.
    EXPECT_EQ(pictures->get("tile_0")->state, LoadState::LOADING);
    pictures->finishLoading();

    // Holding a reference keeps the object but not its pixels: this picture was never drawn, so
    // they went. The first drawing shows the ground and asks for them, and the same object gets
    // them back.
    EXPECT_EQ(drawn(held), NOTHING);
    pictures->finishLoading();
    EXPECT_EQ(drawn(held), TILE);
    EXPECT_EQ(pictures->get("tile_held"), held);
}

TEST_F(PictureCacheTest, WhatIsLeftClosesUpOnFewerPagesAndLooksTheSame) {
    constexpr int COUNT = 300, ACROSS = 6;
    std::vector<PictureRef> kept;
    for (int i = 0; i < COUNT; ++i) {
        const std::string name = "icon " + std::to_string(i);
        // The bytes wrap, 260 becoming 4, but the thirty icons that are kept all differ in red, so
        // one that showed another's pixels would be noticed.
        const Color color{static_cast<std::uint8_t>(i), 90, static_cast<std::uint8_t>(2 * i), 255};
        const PictureRef icon = pictures->add(name, plain(120 + i % 7, 110 + i % 11, color), {64, 64});
        // Keeps every tenth icon, which leaves the pages full of holes.
        i % 10 == 0 ? kept.push_back(icon) : pictures->remove(name);
    }
    std::vector<PictureRef> between;
    for (int i = 0; i < COUNT; ++i)
        between.push_back(pictures->add("between " + std::to_string(i), plain(120, 110, {}), {64, 64}));
    // The exchange empties the vector, and its references end with the loop; then nobody holds
    // these pictures and their places are free.
    for (const PictureRef& picture : std::exchange(between, {})) pictures->remove(picture->name);

    const auto look = [&] {
        return frame([&] {  // the last ones at more than half their size
            for (int i = 0; i < std::ssize(kept); ++i) {
                // At 9 units the icons are far below half their 120 pixels and are drawn from the
                // halved copies; at 64 they are above it. Both copies must have moved along
                // properly.
                const float side = i < 24 ? 9 : 64;
                const auto column = static_cast<float>(i % ACROSS), row = static_cast<float>(i / ACROSS);
                drawPicture(*renderer, *kept[i], {}, {column * 10, row * 10, side, side}, {});
            }
        });
    };
    const Image before = look();
    const std::size_t bytes = pictures->textureBytes();
    while (pictures->atlas().closeUp()) {
    }
    EXPECT_LT(pictures->textureBytes(), bytes / 2);
    EXPECT_EQ(look().rgba, before.rgba);
}

TEST_F(PictureCacheTest, WhatShowsInAWindowOfAnotherSizeStaysUntilItIsPaintedAnew) {
    const PictureRef shown = pictures->get("tile_a"), hidden = pictures->get("tile_b");
    pictures->finishLoading();
    const auto seen = [&] { return frame([&] { drawPicture(*renderer, *shown, {}, {0, 0, 10, 20}, {}); }).at(5, 60); };
    // Draws one of the two for some frames, so that at the change of size the cache can tell what
    // is on the screen from what isn't.
    for (unsigned i = 0; i <= Renderer::COVERED_PACE; ++i) seen();
    // Held back, the finer pixels cannot arrive before the next check, so what is seen there must
    // be the old texture.
    tiles->hold = true;
    paintFor(*pictures, 3);
    EXPECT_EQ(seen(), (Color{90, 0, 0, 255}));
    EXPECT_FALSE(renderer->isUnfinished());
    EXPECT_EQ(hidden->state, LoadState::NOT_LOAD) << "waits until it is drawn again";
    tiles->gate = true;
    tiles->gate.notify_all();
    pictures->finishLoading();
    // 10 units at a density of 3; before it was 1.5.
    EXPECT_EQ(shown->texture->width(), 30);
    EXPECT_EQ(seen(), (Color{90, 0, 0, 255}));
    frame([&] { drawPicture(*renderer, *hidden, {}, {0, 0, 10, 20}, {}); });
    // The hidden picture had lost its pixels at the change, so the frame that draws it lacks
    // something and says so.
    EXPECT_TRUE(renderer->isUnfinished());
    pictures->finishLoading();
    EXPECT_EQ(hidden->texture->width(), 30);
}

TEST_F(PictureCacheTest, EmptyEdgesTakeNoSpaceAndChangeNothing) {
    Image image(500, 300);
    for (int y = 90; y < 171; ++y)
        for (int x = 33; x < 150; ++x)
            for (int i = 0; i < 4; ++i)
                image.rgba[(static_cast<std::size_t>(y) * image.width + x) * 4 + i] =
                    static_cast<std::uint8_t>(x * y >> i | 7);
    // The same image in a texture of its own, with its empty edges, serves as the measure for the
    // trimmed one.
    const Picture whole{.size = {50, 30}, .texture = renderer->createTexture(image), .uv = {0, 0, 1, 1}};
    const PictureRef trimmed = pictures->add("trimmed", image, whole.size);
    // The cast to a reference throws if the cache has made another kind of texture. The filled
    // part is 117 by 81 of 500 by 300 pixels, about 0.063 of the whole.
    const Rect filled = dynamic_cast<const TexturePart&>(*trimmed->texture).filled;
    EXPECT_LT(filled.width * filled.height, .1f);

    const Affine turned{.8f, .3f, -.3f, .8f, 12, 2};
    const struct {
        Affine at;
        Rect target, part, cap;
    } cases[] = {{{}, {0, 0, 50, 30}, {0, 0, 1, 1}, {}},
                 {{}, {0, 0, 50, 30}, {1, 1, -1, -1}, {}},
                 {turned, {0, 0, 50, 30}, {0, 0, 1, 1}, {}},
                 {{}, {-90, -200, 500, 300}, {0, 0, 1, 1}, {}},
                 {{}, {2, 2, 60, 60}, {.1f, .35f, .15f, .2f}, {}},
                 {{}, {0, 0, 64, 64}, {0, 0, 1, 1}, {10, 12, 20, 4}},
                 {{}, {0, 0, 64, 64}, {1, 0, -1, 1}, {10, 12, 20, 4}}};
    // The cases cover the whole picture, mirrored, turned, at one pixel to a pixel, a part of it,
    // and with caps, upright and mirrored. Each of these has to allow for the missing edges in its
    // own way.
    for (const auto& c : cases) {
        const auto look = [&](const Picture& picture) {
            return frame([&] { drawSliced(*renderer, picture, c.cap, c.at, c.target, {}, c.part); });
        };
        const Image expected = look(whole), seen = look(*trimmed);
        // Makes sure that the case shows something, since two empty frames would agree as well.
        EXPECT_NE(expected.rgba, frame([] {}).rgba);
        for (int y = 0; y < 64; ++y)
            for (int x = 0; x < 64; ++x)
                ASSERT_TRUE(near(seen.at(x, y), expected.at(x, y), 1)) << &c - cases << ": " << x << ", " << y;
    }
}

TEST_F(PictureCacheTest, FilesSheetsAndDrawingsAreFoundByName) {
    const TemporaryFolder folder;
    Image sheet = plain(16, 8, {0, 0, 0, 0});
    // The sheet is 16 pixels wide with 4 bytes each, which gives the index of a pixel's first
    // byte.
    auto paint = [&](int x, int y, Color color) { std::copy_n(&color.r, 4, &sheet.rgba[(y * 16 + x) * 4]); };
    // A frame of 2 by 3 with a red upper left corner; beside it the same, laid on its side.
    paint(1, 1, {255, 0, 0, 255});
    // The second frame is 2 by 3 but lies turned clockwise, so on the sheet it takes columns 6 to
    // 8 and rows 1 to 2, and its upper left corner has come to the upper right, at 8, 1.
    paint(8, 1, {255, 0, 0, 255});
    folder.put("ui/plist/common.plist", R"(<?xml version="1.0"?><plist version="1.0"><dict><key>frames</key><dict>
        <key>com_Up.png</key><dict><key>frame</key><string>{{1,1},{2,3}}</string><key>offset</key><string>{1,0}</string>
            <key>rotated</key><false/><key>sourceSize</key><string>{4,3}</string></dict>
        <key>com_side.png</key><dict><key>frame</key><string>{{6,1},{2,3}}</string><key>offset</key><string>{0,0}</string>
            <key>rotated</key><true/><key>sourceSize</key><string>{2,3}</string></dict></dict></dict></plist>)");
    folder.put("ui/Seal.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 20 10">
        <rect width="20" height="10" fill="#0000ff"/></svg>)");
    writePng(sheet, folder.path() + "ui/plist/Common.png");
    const Files files(folder.path() + "home", folder.path());
    auto source = std::make_shared<FilePictures>(files);
    pictures->addSource(source, true);

    EXPECT_EQ(pictures->get("com_up.png")->size, (Size{4, 3}));
    // The frame is 2 wide in a picture of 4, which leaves 1 on each side, and the offset moves it
    // 1 further right. So its first column is column 2, and column 3 beside the red pixel is
    // clear.
    EXPECT_EQ(pictures->colorAt("com_up.png", {2, 0}), (Color{255, 0, 0, 255}));
    EXPECT_EQ(pictures->colorAt("com_up.png", {3, 0}), (Color{0, 0, 0, 0}));
    EXPECT_EQ(pictures->colorAt("com_side.png", {0, 0}), (Color{255, 0, 0, 255}));
    EXPECT_EQ(pictures->get("ui/plist/common.PNG")->size, (Size{16, 8}));
    EXPECT_EQ(pictures->get("ui/seal.svg")->size, (Size{20, 10}));
    // 20 units at a density of 3 are 60 pixels; the drawing is painted at the size asked for and
    // not enlarged.
    EXPECT_EQ(source->load("ui/seal.svg", 3).width, 60) << "drawings are as fine as the screen";
    pictures->finishLoading();  // before the files go
}

TEST(PicturesWithoutADisplay, ThoseDroppedWhileLoadingDoNotCallBack) {
    const auto renderer = openRenderer({});
    GameThread gameThread;
    const auto pictures = createPictureCache(*renderer, gameThread, 1);
    pictures->addSource(std::make_shared<Tiles>());
    // Collects the names, so that a wrong call shows which picture it came from.
    std::string called;
    for (const char* name : {"tile_kept", "tile_left", "tile_removed"})
        pictures->whenLoaded(pictures->get(name), [&called, name] { called += name; });
    pictures->remove("tile_removed");
    pictures->removeUnused({"tile_kept"});
    // A single pump without finishLoading has to be enough, as without a display there are no
    // pixels to wait for.
    gameThread.pump();
    EXPECT_EQ(called, "tile_kept");
}
