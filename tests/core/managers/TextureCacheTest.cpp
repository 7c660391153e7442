#include "core/managers/TextureCache.h"

#include "platform/gfx/Picture.h"
#include "tests/core/TestGame.h"

namespace corvanth {
namespace {

class TextureCacheTest : public TestGame {
protected:
    // Asked for and let go of.
    std::weak_ptr<const nx::Picture> used(const char* name) {
        const nx::PictureRef picture = engine->pictures().get(name);
        run(0.1f);
        return picture;
    }
};

TEST_F(TextureCacheTest, TheSweepSparesWhatIsShownMarkedOrNamed) {
    const auto left = used("icons/items/120401.png"), marked = used("icons/items/120402.png"),
               named = used("icons/items/120403.png"), shown = used("icons/items/120404.png");
    const nx::PictureRef holder = shown.lock();
    game->TextureCache.setGTextureMark("icons/items/120402.png");
    game->TextureCache.removeAllTempTexture({"icons/items/120403.png"});
    EXPECT_TRUE(left.expired());
    for (const auto* kept : {&marked, &named, &shown}) EXPECT_FALSE(kept->expired());
    game->TextureCache.delGTextureMark("icons/items/120402.png");
    game->TextureCache.removeAllTempTexture();
    EXPECT_TRUE(marked.expired());
    EXPECT_TRUE(named.expired());
}

TEST_F(TextureCacheTest, APictureGoesWithTheLatestOfItsGroups) {
    const auto one = used("icons/items/120401.png"), two = used("icons/items/120402.png");
    for (const char* name : {"icons/items/120401.png", "icons/items/120402.png"})
        game->TextureCache.setTextureGroup(name, "street");
    game->TextureCache.setTextureGroup("icons/items/120402.png", "market");
    game->TextureCache.removeTextureByGroup("street");
    EXPECT_TRUE(one.expired());
    EXPECT_FALSE(two.expired());
    game->TextureCache.removeTextureByGroup("market");
    EXPECT_TRUE(two.expired());
}

}  // namespace
}  // namespace corvanth
