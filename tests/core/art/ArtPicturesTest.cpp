// Every picture that the game names has one, and nothing else pretends to.
#include "core/art/ArtPictures.h"

#include <gtest/gtest.h>

#include <fstream>

#include "ContactSheet.h"
#include "config/ConfigManager.h"
#include "config/rows/BuildingRows.h"
#include "config/rows/EffectRows.h"
#include "config/rows/FigureRows.h"
#include "config/rows/ItemRows.h"
#include "platform/io/Files.h"

using namespace corvanth;

namespace {

class ArtPicturesTest : public testing::Test {
protected:
    // Describes the picture first and loads it second, because the size decides the density. An
    // unknown name is recorded as a failure and gives an empty image, so the loop that called it
    // goes on to the next name.
    nx::Image paint(const std::string& name) {
        const auto info = art.describe(name);
        if (!info) {
            ADD_FAILURE() << "no picture " << name;
            return {};
        }
        EXPECT_TRUE(info->size.width > 0 && info->size.height > 0) << name;
        const bool figure = name.starts_with("effect/");
        // Without a sheet folder everything is painted at a fifth of its size. With one, effects
        // and pictures wider than 200 are painted at half size and the rest at full size, so a 720
        // wide banner comes out 360 wide.
        const float density = !ContactSheet::folder() ? 0.2f : figure || info->size.width > 200 ? 0.5f : 1;
        nx::Image image = art.load(name, density);
        EXPECT_FALSE(image.empty()) << name;
        return image;
    }
    // The order of these three matters: art is built from tables and files, so it must be declared
    // after them and is destroyed before them.
    ConfigManager tables{configFolder(CORVANTH_SOURCE_DIR "/assets")};
    nx::Files files{CORVANTH_SOURCE_DIR "/build/no-updates", CORVANTH_SOURCE_DIR "/assets"};
    ArtPictures art{tables, files};
};

TEST_F(ArtPicturesTest, EveryNameOfTheGameHasItsPicture) {
    std::ifstream names(CORVANTH_SOURCE_DIR "/tests/core/art/names.txt");
    ContactSheet small("art-icons", 1400, {43, 31, 24, 255}), large("art-large", 1400, {43, 31, 24, 255});
    int count = 0;
    // Each line of the list is one whole name, so a blank line would be looked up as a picture
    // too.
    for (std::string name; std::getline(names, name); ++count) {
        const nx::Image image = paint(name);
        (art.describe(name)->size.width > 400 ? large : small).add(image);
    }
    // A list that cannot be opened gives no lines and would pass without a single check; the count
    // catches that.
    EXPECT_GT(count, 400);
    small.save();
    large.save();
}

using ContentOfArt = ArtPicturesTest;

// The alias gives this test a suite name of its own with the same fixture, so a filter can pick it
// as ContentOfArt.
TEST_F(ContentOfArt, EveryRecipeNamesWhatExistsAndStandsOnce) {
    for (const std::string& name : art.recipes().doubled()) ADD_FAILURE() << "more than one recipe for " << name;
    for (const std::string& name : art.recipes().names()) {
        const auto recipe = art.recipes().find(name);
        // Only the value of a DRAWING is a list of pieces; the other kinds keep words there, which
        // readPieces is not meant for.
        if (!recipe || recipe->kind != PictureRecipe::Kind::DRAWING) continue;
        // unknownIn answers with the name that cannot be drawn, or with an empty text when all are
        // known, so a failure prints the culprit.
        EXPECT_EQ(art.composer().unknownIn(readPieces(recipe->value, {})), "") << "in the recipe of " << name;
    }
}

// Goes through the recipes themselves and not through names.txt, so a recipe that the list does
// not mention is painted as well. Up to 200 wide goes to icons, wider but under 300 high to wide,
// the rest to tall; 720 by 220 lands in wide.
TEST_F(ArtPicturesTest, EveryDrawnRecipeCanBePainted) {
    ContactSheet icons("art-recipes", 2000, {84, 72, 62, 255}), wide("art-banners", 1880, {43, 31, 24, 255}),
        tall("art-pages", 3000, {84, 72, 62, 255});
    for (const std::string& name : art.recipes().names()) {
        const auto recipe = art.recipes().find(name);
        if (!recipe || recipe->kind != PictureRecipe::Kind::DRAWING) continue;
        (recipe->size.width <= 200 ? icons : recipe->size.height < 300 ? wide : tall).add(paint(name));
    }
    for (ContactSheet* sheet : {&icons, &wide, &tall}) sheet->save();
}

// The sheets show each drawing as on a tile and at 32 pixels.
TEST_F(ArtPicturesTest, EveryDrawingAndPersonShowsSomething) {
    for (const std::string folder : {"things", "marks", "backdrops", "people"}) {
        const bool people = folder == "people";
        const nx::Size size = people                  ? nx::Size{232, 240}
                              : folder == "backdrops" ? nx::Size{720, 220}
                                                      : nx::Size{88, 88};
        ContactSheet large("art-" + folder, 1720, {84, 72, 62, 255}),
            small("art-" + folder + "-small", 900, {43, 31, 24, 255});
        // People are entries of the recipes, put together from parts, while the other three
        // folders hold one drawing for each name; hence the two sources.
        const auto names = people ? art.recipes().people() : art.composer().drawingsIn(folder);
        for (const std::string& name : names) {
            // The piece is built by hand to ask for the head cut, which gives the small view of a
            // person; the large view below reads the bare name and keeps the default cut.
            const Piece head{.name = name, .cut = Cut::HEAD};
            EXPECT_EQ(art.composer().unknownIn(readPieces(name, {})), "");
            const nx::Image image = art.composer().paint({&head, 1}, {32, 32}, 1);
            // A fully transparent picture has zero in all its bytes, so one byte above zero proves
            // that something was painted.
            EXPECT_TRUE(std::ranges::any_of(image.rgba, [](int part) { return part > 0; })) << name;
            small.add(image);
            // add would drop the picture without a folder anyway; the test here also saves
            // painting it.
            if (ContactSheet::folder()) large.add(art.composer().paint(readPieces(name, {}), size, 1));
        }
        large.save();
        small.save();
    }
}

TEST_F(ArtPicturesTest, ANewItemHasItsIconAtOnce) {
    ContactSheet sheet("art-items", 1200, {43, 31, 24, 255});
    // These words are parts of picture names and must match them letter by letter, "bule"
    // included.
    const char* QUALITIES[] = {"white", "green", "bule", "purple", "orange", "red"};
    for (const ItemRow& item : tables.getConfig<ItemRow>()) {
        const nx::Image icon = paint("icons/items/" + std::to_string(item.icon) + ".png");
        // defaultcolor counts from 1, so 1 gives "white" and 6 gives "red". A value outside 1 to 6
        // would read past the array.
        const nx::Image ground = paint(std::string("com_itemBg_") + QUALITIES[item.defaultcolor - 1] + ".png");
        nx::Drawing tile({float(ground.width), float(ground.height)}, 1);
        // The ground goes in first so that the icon lies on top of it.
        tile.image(ground);
        tile.image(icon);
        sheet.add(tile.take());
    }
    sheet.save();
}

// Builds the name of one frame, counted from 1: frameOf(12, 3) gives "effect/12/12.csprite#3".
std::string frameOf(int id, int frame) {
    const std::string number = std::to_string(id);
    return "effect/" + number + "/" + number + ".csprite#" + std::to_string(frame);
}

// Counts the pixels that are nearly opaque. Alpha is the fourth byte of each pixel, so the loop
// starts at 3 and steps by 4; soft edges and faint shadows with an alpha of 200 or less do not
// count.
std::size_t covered(const nx::Image& image) {
    std::size_t count = 0;
    for (std::size_t i = 3; i < image.rgba.size(); i += 4) count += image.rgba[i] > 200;
    return count;
}

TEST_F(ArtPicturesTest, BuildingsGrowWithTheirLevel) {
    ContactSheet sheet("art-buildings", 2000, {160, 166, 116, 255});
    for (const BuildingTypeRow& type : tables.getConfig<BuildingTypeRow>()) {
        // Starts anew for each type, so the first figure found has only to cover more than
        // nothing.
        std::size_t before = 0;
        for (int level : {1, 10, 20, 30}) {
            const BuildFigureRow* figure = tables.getBuildFigureCfg(type.key, level);
            // A level without a figure, or with a body effect that is absent or 0, is passed over;
            // before then keeps the value of the last level that had one.
            if (!figure || !figure->BodyEffectId.value_or(0)) continue;
            const nx::Image image = paint(frameOf(*figure->BodyEffectId, 1));
            sheet.add(image);
            // If even level 30 is served by the row of level 1, the type has one look for all
            // levels and cannot grow, so the comparison is left out.
            if (tables.getBuildFigureCfg(type.key, 30)->level > 1) {
                EXPECT_GT(covered(image), before) << "type " << type.key << " at level " << level;
            }
            before = covered(image);
        }
        sheet.newRow();
    }
    sheet.save();
}

TEST_F(ArtPicturesTest, EveryEffectHasItsFramesAndNoMore) {
    ContactSheet sheet("art-effects", 2000, {120, 130, 92, 255});
    for (const EffectRow& effect : tables.getConfig<EffectRow>()) {
        // With dirtype 1 the frames are split over five directions, and the second number of dir_5
        // is the last frame of all; otherwise totalFrame says it.
        const int last = effect.dirtype == 1 ? effect.dir_5.at(1) : effect.totalFrame;
        for (int frame = 1; frame <= last; ++frame) {
            ASSERT_TRUE(art.describe(frameOf(effect.key, frame))) << effect.key << " frame " << frame;
            // Only a sample goes on the sheet, though all frames are checked: 1, 10, 19 for
            // dirtype 1 and 1, 4, 7 for the rest. An effect of a single frame is shown only if its
            // key is below 4000.
            const bool shown = last == 1 ? effect.key < 4000 : frame % (effect.dirtype == 1 ? 9 : 3) == 1;
            if (shown) sheet.add(paint(frameOf(effect.key, frame)));
        }
        // Frames run from 1 to last, so the numbers just outside on both sides must have no
        // picture.
        EXPECT_FALSE(art.describe(frameOf(effect.key, last + 1))) << effect.key;
        EXPECT_FALSE(art.describe(frameOf(effect.key, 0))) << effect.key;
    }
    sheet.save();
}

TEST_F(ArtPicturesTest, AnEffectNotYetDescribedGetsAFigureByItsKind) {
    ConfigSource source = configFolder(CORVANTH_SOURCE_DIR "/assets");
    // The reader ignores the name it is given, so whatever table is asked for gets this same text.
    // The three rows are a plain effect of four frames, an empty row and one with five directions
    // of one frame each.
    source.read = [](const std::string&) {
        return R"({"900001": {"totalFrame": 4, "delay": 0.1}, "900002": {},
                   "900003": {"dirtype": 1, "totalFrame": 5, "delay": 0.1, "dir_1": [1, 1], "dir_2": [2, 2], "dir_3": [3, 3],
                              "dir_4": [4, 4], "dir_5": [5, 5]}})";
    };
    const ConfigManager few(source);
    ArtPictures drawn(few, files);
    for (int id : {900001, 900002, 900003}) {
        ASSERT_TRUE(drawn.describe(frameOf(id, 1))) << id;
        // More than 20 nearly opaque pixels show that a figure was painted and not just an empty
        // frame of the right size.
        EXPECT_GT(covered(drawn.load(frameOf(id, 1), 1)), 20u) << id;
    }
}

TEST_F(ArtPicturesTest, OutlivesTheTables) {
    auto few = std::make_unique<ConfigManager>(configFolder(CORVANTH_SOURCE_DIR "/assets"));
    ArtPictures drawn(*few, files);
    ASSERT_TRUE(drawn.describe("icons/items/110101.png"));
    // close has to come before the tables are destroyed. After it, a picture described earlier can
    // still be loaded, while describe finds nothing for a name that was not asked for before.
    drawn.close();
    few.reset();
    EXPECT_FALSE(drawn.load("icons/items/110101.png", 1).empty());  // a thread may still be at it
    EXPECT_FALSE(drawn.describe("icons/items/110201.png"));
}

TEST_F(ArtPicturesTest, WhatNobodyKnowsStaysMissing) {
    // An empty name, an unknown file, a bare folder and a well-formed effect name without an
    // effect must each give an empty answer, not an exception.
    for (const char* name : {"", "no_such_picture.png", "icons/", "effect/1/1.csprite#1"})
        EXPECT_FALSE(art.describe(name)) << name;
}

}  // namespace
