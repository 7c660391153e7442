/*
 * Checks how long TextureCache keeps pictures and whom it calls when one has been read. Keeping is
 * watched through weak pointers, which expire once neither the cache nor anyone else holds the
 * picture. Calling is watched through a text to which each waiting request adds its letter.
 * Requests are only noted at first and are carried out while run lets frames pass, so what a test
 * does before run decides who is still waiting.
 */
#include "core/managers/TextureCache.h"

#include "platform/gfx/Picture.h"
#include "tests/core/TestGame.h"

namespace corvanth {
namespace {

class TextureCacheTest : public TestGame {
protected:
    // Asked for and let go of.
    std::weak_ptr<const nx::Picture> used(const char* name) {
        // The frames pass while the picture is still held here. On return this hold ends, and the
        // weak pointer then shows whether the cache keeps the picture.
        const nx::PictureRef picture = engine->pictures().get(name);
        run(0.1f);
        return picture;
    }
};

TEST_F(TextureCacheTest, TheSweepSparesWhatIsShownMarkedOrNamed) {
    const auto left = used("icons/items/120401.png"), marked = used("icons/items/120402.png"),
               named = used("icons/items/120403.png"), shown = used("icons/items/120404.png");
    // This strong pointer plays the part of a screen that shows the picture.
    const nx::PictureRef holder = shown.lock();
    game->TextureCache.setGTextureMark("icons/items/120402.png");
    // Of the four only left has no protection: the others have a mark, a place in this list or a
    // holder.
    game->TextureCache.removeAllTempTexture({"icons/items/120403.png"});
    EXPECT_TRUE(left.expired());
    for (const auto* kept : {&marked, &named, &shown}) EXPECT_FALSE(kept->expired());
    game->TextureCache.delGTextureMark("icons/items/120402.png");
    // Mark and list are gone now, so both pictures go with this sweep.
    game->TextureCache.removeAllTempTexture();
    EXPECT_TRUE(marked.expired());
    EXPECT_TRUE(named.expired());

    game->TextureCache.setGTextureMark("icons/items/120401.png");
    const auto removed = used("icons/items/120401.png");
    // Asking for one picture by name removes it in spite of the mark.
    game->TextureCache.removeTexture("icons/items/120401.png");
    EXPECT_TRUE(removed.expired()) << "its mark goes with it";
}

TEST_F(TextureCacheTest, APictureGoesWithTheLatestOfItsGroups) {
    const auto one = used("icons/items/120401.png"), two = used("icons/items/120402.png");
    for (const char* name : {"icons/items/120401.png", "icons/items/120402.png"})
        game->TextureCache.setTextureGroup(name, "street");
    // A picture belongs to one group at a time, so this takes it out of "street", and removing
    // "street" leaves it alone.
    game->TextureCache.setTextureGroup("icons/items/120402.png", "market");
    game->TextureCache.removeTextureByGroup("street");
    EXPECT_TRUE(one.expired());
    EXPECT_FALSE(two.expired());
    game->TextureCache.removeTextureByGroup("market");
    EXPECT_TRUE(two.expired());
    // A group stays known after it was emptied, so removing it again is harmless; one that was
    // never set is an error.
    EXPECT_NO_THROW(game->TextureCache.removeTextureByGroup("market"));
    EXPECT_THROW(game->TextureCache.removeTextureByGroup("harbour"), std::logic_error);
    EXPECT_THROW(game->TextureCache.setTextureGroup("icons/items/120403.png", "market"), std::logic_error)
        << "nobody has asked for it";
}

TEST_F(TextureCacheTest, CallsThoseWhoWaitUnlessTheirPictureIsNoLongerWanted) {
    TextureCache& cache = game->TextureCache;
    std::string called;
    const auto order = [&](const char* name, char sign, int priority = PRIORITY_ROLE) {
        // The callback may run much later, so it keeps its own copy of sign and refers only to
        // called, which outlives it.
        cache.addGTextureAsync(
            name, [&called, sign] { called += sign; }, priority);
    };
    const char *wanted = "icons/items/120401.png", *removed = "icons/items/120402.png",
               *dropped = "icons/items/120403.png", *ground = "icons/items/120404.png";
    order(wanted, 'a');
    order(wanted, 'b');
    order(removed, 'c');
    order(dropped, 'd', PRIORITY_SCENE_OBJ_FRONT);
    cache.removeTexture(removed);
    // Clearing the queue of scene objects also takes requests of PRIORITY_SCENE_OBJ_FRONT, such as
    // 'd', but not those of PRIORITY_ROLE.
    ResourceLoader::clearWorkingQueue(PRIORITY_SCENE_OBJ);
    // No frame has passed yet, so nothing has been read.
    EXPECT_EQ(cache.getTexture(wanted), nullptr);
    run(0.1f);
    // Both requests for the one picture are called, in the order in which they came.
    EXPECT_EQ(called, "ab");
    EXPECT_NE(cache.getTexture(wanted), nullptr);
    for (const char* gone : {removed, dropped}) EXPECT_EQ(cache.getTexture(gone), nullptr);
    order(wanted, 'e');
    // A picture that is present calls back inside the request, without waiting for a frame.
    EXPECT_EQ(called, "abe") << "it is there";

    order(dropped, 'f', PRIORITY_UI);
    order(ground, 'g', PRIORITY_MAP_FRONT);
    // With true even the request of PRIORITY_UI is forgotten, while PRIORITY_MAP_FRONT stays; so
    // 'g' comes and 'f' does not.
    ResourceLoader::clearScene(true);
    run(0.1f);
    EXPECT_EQ(called, "abeg");
    EXPECT_NE(cache.getTexture(dropped), nullptr) << "only who waited is forgotten";
    cache.removeAllTexture();
    EXPECT_EQ(cache.getTexture(wanted), nullptr);
}

TEST_F(TextureCacheTest, ALaterRequestStartsAnewWhatHasFailedOrWasForgotten) {
    constexpr const char *LATE = "late/one.png", *SHOWN = "icons/items/120401.png", *GROUND = "icons/items/120402.png";
    TextureCache& cache = game->TextureCache;
    std::string called;
    const auto note = [&](char sign) { return [&called, sign] { called += sign; }; };
    // The file does not exist yet, so this request fails and 'a' is never called, not even once
    // the picture can be read.
    cache.addGTextureAsync(LATE, note('a'));
    run(0.1f);
    ASSERT_TRUE(nx::writePng(nx::Image(8, 8), folder.put("package/late/one.png", "")));
    // Makes the game look for files anew, now that one has been added.
    game->Files.resetSearchPaths();
    cache.addGTextureAsync(LATE, note('b'));
    run(0.1f);
    EXPECT_EQ(called, "b");

    cache.addGTextureAsync(SHOWN, note('c'));
    // Reads the picture on the spot, while 'c' is still waiting for the same one.
    cache.addGTextureSyncForce(SHOWN);
    run(0.1f);
    EXPECT_EQ(called, "bc") << "who waits also hears of a picture that was read at once";

    cache.addGTextureAsync(GROUND, note('d'));
    cache.clearAsyncRequestList();
    // 'd' was dropped with the list. The new request must start the reading again under its own
    // priority, which lets it survive clearScene(true).
    cache.addGTextureAsync(GROUND, note('e'), PRIORITY_MAP_FRONT);
    ResourceLoader::clearScene(true);
    run(0.1f);
    EXPECT_EQ(called, "bce");

    ResourceLoader::loadImageAsync("icons/items/120403.png", PRIORITY_ROLE, note('f'));
    ResourceLoader::loadImageAsync("icons/items/120404.png", PRIORITY_UI, note('g'));
    // Without true the scene's requests go and those of PRIORITY_UI stay, so 'f' is lost and 'g'
    // is called.
    ResourceLoader::clearScene();
    run(0.1f);
    EXPECT_EQ(called, "bceg") << "screens keep theirs";
}

TEST_F(TextureCacheTest, ASheetOffersItsFramesWhileItIsThere) {
    constexpr const char *IMAGE = "sheets/tiles.png", *LIST = "sheets/tiles.plist", *FRAME = "tile_of_the_sheet.png";
    ASSERT_TRUE(nx::writePng(nx::Image(16, 8), folder.put("package/sheets/tiles.png", "")));
    // The frame starts at x = 8 and is 8 by 8, which is the right half of the 16 by 8 image.
    folder.put("package/sheets/tiles.plist",
               "<plist><dict><key>frames</key><dict><key>" + std::string(FRAME) +
                   "</key><dict><key>frame</key><string>{{8,0},{8,8}}</string></dict></dict></dict></plist>");
    game->Files.resetSearchPaths();
    TextureCache& cache = game->TextureCache;
    // A frame is not to be had until its sheet has been added.
    EXPECT_EQ(cache.getSpriteFrame(IMAGE, FRAME), nullptr);
    cache.addGPlistTextureSync(IMAGE, LIST);
    // True as long as nobody holds the frame; holding it below turns the answer to false.
    EXPECT_TRUE(cache.isSpriteFrameRelease(IMAGE, FRAME));
    const nx::PictureRef frame = cache.getSpriteFrame(IMAGE, FRAME);
    ASSERT_NE(frame, nullptr);
    EXPECT_EQ(frame->size, (nx::Size{8, 8}));
    EXPECT_FALSE(cache.isSpriteFrameRelease(IMAGE, FRAME));
    // The test still holds the frame here, yet the cache no longer offers it.
    cache.removeSpriteFramesFromFile(IMAGE);
    EXPECT_EQ(cache.getSpriteFrame(IMAGE, FRAME), nullptr);
    EXPECT_FALSE(cache.isSpriteFrameRelease(IMAGE, FRAME)) << "the whole sheet is gone";
}

}  // namespace
}  // namespace corvanth
