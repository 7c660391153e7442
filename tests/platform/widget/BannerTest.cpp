// A banner in a room of another shape than its picture.
#include "Screen.h"
#include "platform/gfx/Image.h"
#include "platform/gfx/Picture.h"

using namespace nx;

namespace {

class Banner : public Screen {
protected:
    Banner() : Screen({720, 1280}, Engine::Display::OFFSCREEN) {}

    // Of a square picture whose upper half is red and whose lower half is blue: whether red shows at the element's
    // foot.
    bool isRedAtFoot(const std::string& element) {
        Image halves(64, 64);
        for (std::size_t pixel = 0; pixel < 64 * 64; ++pixel) {
            halves.rgba[4 * pixel + (pixel < 64 * 32 ? 0 : 2)] = 255;
            halves.rgba[4 * pixel + 3] = 255;
        }
        engine.pictures().add("halves", halves, {64, 64});
        UI& ui = open("<UI><" + element + " image='halves' at='top' width='fill' height='180'/></UI>");
        run(0.1f);
        const std::string file = testing::TempDir() + "banner.png";
        EXPECT_TRUE(engine.savePicture(file));
        ui.removeFromParent();
        return readImage(file).at(360, 175).r > 200;
    }
};

TEST_F(Banner, LosesItsFootWhereAPlainPictureIsSquashed) {
    EXPECT_TRUE(isRedAtFoot("Banner"));
    EXPECT_FALSE(isRedAtFoot("Picturebox"));
}

}  // namespace
