// Where pieces land in a picture, in which colours, and what becomes of drawings that are broken or replaced.
#include "core/art/Composer.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "core/art/Figures.h"
#include "core/art/PictureRecipes.h"
#include "platform/io/Files.h"

using namespace corvanth;

namespace {

// NOTHING is fully transparent, the state of a pixel that no piece has touched.
constexpr nx::Color RED{255, 0, 0, 255}, GREEN{0, 255, 0, 255}, BLUE{0, 0, 255, 255}, NOTHING{0, 0, 0, 0};

class ComposerTest : public testing::Test {
protected:
    ComposerTest() {
        // Fills the left half of its square. The colour comes from --tint and falls back to red,
        // so red in a result means that no tint reached the drawing.
        draw("shipped/art/marks/half", "viewBox='0 0 10 10'", "<path d='M0 0H5V10H0Z' fill='var(--tint,#ff0000)'/>");
    }
    ~ComposerTest() override { std::filesystem::remove_all(folder); }

    void draw(const std::string& file, const std::string& attributes, const std::string& shapes) {
        // A failed write ends only this helper, but the test is marked as failed. Drawing the same
        // name again replaces the file.
        ASSERT_TRUE(nx::writeWhole(folder + file + ".svg", "<svg " + attributes + ">" + shapes + "</svg>"));
    }
    // Each call makes a new composer over the folder, so a drawing written a moment ago is seen by
    // the next paint.
    Composer composer() const { return {nx::Files(folder, folder + "shipped"), recipes, figures}; }
    // 100 by 50 at density 2 gives 200 by 100 pixels; the positions checked in these tests are in
    // those pixels.
    nx::Image paint(std::string_view line) const { return composer().paint(readPieces(line, {}), {100, 50}, 2); }

    // The process number keeps test runs at the same time out of each other's folder. It ends in a
    // slash because paths are simply appended. Members are set before the constructor's body, so
    // draw can use it there.
    const std::string folder = testing::TempDir() + "composer-" + std::to_string(getpid()) + "/";
    PictureRecipes recipes;
    const Figures figures{"effects.json", "{}"};
};

TEST_F(ComposerTest, PlacesTurnsAndDyesItsPieces) {
    const std::string half = "<path d='M0 0H5V10H0Z' fill='#ff0000'/>";
    // "none" stretches the square over the whole picture and "slice" enlarges it until it covers
    // it. Either way the left half reaches x = 5, which the centred square of a plain mark does
    // not.
    draw("shipped/art/marks/wide", "viewBox='0 0 10 10' preserveAspectRatio='none'", half);
    draw("shipped/art/backdrops/sky", "viewBox='0 0 10 10' preserveAspectRatio='xMidYMid slice'", half);
    // The box is centred on 0, so scale(-1 1) mirrors the strip from 3..5 to -5..-3, which is x =
    // 50 to 70 in pixels. Only the mirrored copy can colour x = 55.
    draw("shipped/art/marks/pair", "viewBox='-5 -5 10 10'",
         "<path id='a' d='M3 -5H5V5H3Z' fill='#ff0000'/><use href='#a' transform='scale(-1 1)'/>");
    // A plain mark is a square as high as the picture, in its middle: x from 50 to 150. "half"
    // therefore colours 50 to 100, flip moves that to 100 to 150, and turn=90 brings the left side
    // to the top.
    const struct {
        // The numbers after a name are the centre and the size in percent, the size taken of the
        // height. "90 20 20" is a square of 20 pixels around (180, 20), so its red half covers x
        // 170 to 180 and y 10 to 30.
        const char* line;
        int x, y;  // of 200 by 100 pixels
        nx::Color color;
    } CASES[] = {{"half", 60, 50, RED},
                 {"half", 40, 50, NOTHING},
                 {"half", 110, 50, NOTHING},
                 {"half flip", 110, 50, RED},
                 {"half turn=90", 140, 20, RED},
                 {"half tint=#0000ff", 60, 50, BLUE},
                 {"half 90 20 20", 175, 20, RED},
                 {"half 90 20 20", 175, 35, NOTHING},
                 {"half 0 50 100 flip", 10, 50, RED},
                 {"half 300 50 100", 199, 50, NOTHING},
                 {"half, half tint=#00ff00", 60, 50, GREEN},
                 {"half tint=#0000ff badge=half", 60, 75, RED},
                 {"wide", 5, 99, RED},
                 {"sky", 5, 99, RED},
                 {"pair", 55, 50, RED}};
    for (const auto& [line, x, y, color] : CASES) EXPECT_EQ(paint(line).at(x, y), color) << line << " at " << x;
}

TEST_F(ComposerTest, OnlyThingsGetADarkEdge) {
    draw("shipped/art/things/goods/brick", "viewBox='0 0 10 10'", "<path d='M0 0H5V10H0Z' fill='#ff0000'/>");
    // The brick's shape ends at x = 100, so this pixel is the first one outside it. It must be
    // dark and nearly opaque, and five pixels on there must be nothing: the edge is narrow.
    const nx::Color beside = paint("brick").at(100, 50);
    EXPECT_TRUE(beside.a > 200 && beside.r < 60);
    EXPECT_EQ(paint("brick").at(105, 50), NOTHING);
    EXPECT_EQ(paint("half").at(100, 50), NOTHING);
}

TEST_F(ComposerTest, APersonIsHisPartsInOrderAndEachCutShowsItsShare) {
    // All parts of a person share this box, so they fit together without being placed. The face
    // reaches from 60 to 160 and the robe starts at 100; where they overlap, the order decides
    // what is seen.
    const std::string box = "viewBox='-140 -14 280 584'";
    draw("shipped/art/people/dress/robe", box, "<path d='M-99 100H99V560H-99Z' fill='var(--cloth,#000000)'/>");
    draw("shipped/art/people/face/oval", box, "<circle cy='110' r='50' fill='var(--skin,#ff0000)'/>");
    draw("shipped/art/people/eyes/calm", box, "");
    recipes.read("people.xml", "<Pictures><People>a 甲 cloth=#0000ff\nb 乙 hat=none</People></Pictures>");
    // The same pixel hits the face in one cut and the robe in the other. The face keeps its
    // fallback red because the recipe sets only the cloth, and a tint takes the place of that
    // cloth colour.
    EXPECT_EQ(paint("a cut=head").at(100, 65), RED);
    EXPECT_EQ(paint("a cut=figure").at(100, 65), BLUE);
    EXPECT_EQ(paint("a cut=figure tint=#00ff00").at(100, 65), GREEN);
    // b asks for a hat that has no drawing; the answer is the person's name, not the name of the
    // part.
    EXPECT_EQ(composer().unknownIn(readPieces("a, half, b", {})), "b");
}

TEST_F(ComposerTest, AnUpdateReplacesADrawing) {
    draw("package/art/marks/half", "viewBox='0 0 4 4'", "<path d='M0 0H4V4H0Z' fill='#00ff00'/>");
    // The shipped drawing leaves the right half empty, so colour at x = 140 can only come from the
    // one in package.
    EXPECT_EQ(paint("half").at(140, 50), GREEN);
}

TEST_F(ComposerTest, NamesWhatItCannotDraw) {
    for (const char* name : {"nothing", "hall:1", "prop:nothing"})
        EXPECT_EQ(composer().unknownIn(readPieces(std::string("half, ") + name, {})), name);
    EXPECT_EQ(composer().unknownIn(readPieces("half badge=nothing", {})), "nothing");
    // In turn a tag left open, a reference to nothing, a group that contains itself and a variable
    // that has neither a value nor a fallback. Each must throw and not leave a picture half
    // painted.
    for (const char* shapes :
         {"<g>", "<use href='#none'/>", "<g id='a'><use href='#a'/></g>", "<g fill='var(--a)'/>"}) {
        draw("shipped/art/marks/broken", "viewBox='0 0 1 1'", shapes);
        EXPECT_THROW(paint("broken"), std::runtime_error) << shapes;
    }
}

}  // namespace
