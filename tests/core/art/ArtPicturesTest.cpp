// Every picture that the game names has one, and nothing else pretends to.
#include "core/art/ArtPictures.h"

#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

#include "ContactSheet.h"
#include "config/ConfigManager.h"
#include "config/ItemRows.h"

using namespace corvanth;

namespace {

std::optional<std::string> readAsset(std::string_view name) {
    std::ifstream file(CORVANTH_SOURCE_DIR "/assets/" + std::string(name), std::ios::binary);
    if (!file) return {};
    std::stringstream text;
    text << file.rdbuf();
    return text.str();
}

class ArtPicturesTest : public testing::Test {
protected:
    nx::Image paint(const std::string& name) {
        const auto info = art.describe(name);
        if (!info) {
            ADD_FAILURE() << "no picture " << name;
            return {};
        }
        EXPECT_TRUE(info->size.width > 0 && info->size.height > 0) << name;
        nx::Image image = art.load(name, info->size.width > 400 ? 0.25f : 1);
        EXPECT_FALSE(image.empty()) << name;
        return image;
    }
    ConfigManager tables{configFolder(CORVANTH_SOURCE_DIR "/assets")};
    ArtPictures art{tables, readAsset};
};

TEST_F(ArtPicturesTest, EveryNameOfTheGameHasItsPicture) {
    std::ifstream names(CORVANTH_SOURCE_DIR "/tests/core/art/names.txt");
    ContactSheet small("art-icons", 1400, {43, 31, 24, 255}), large("art-large", 1400, {43, 31, 24, 255});
    int count = 0;
    for (std::string name; std::getline(names, name); ++count) {
        const nx::Image image = paint(name);
        (art.describe(name)->size.width > 400 ? large : small).add(image);
    }
    EXPECT_GT(count, 400);
    small.save();
    large.save();
}

TEST_F(ArtPicturesTest, ANewItemHasItsIconAtOnce) {
    ContactSheet sheet("art-items", 1200, {43, 31, 24, 255});
    const char* QUALITIES[] = {"white", "green", "bule", "purple", "orange", "red"};
    for (const ItemRow& item : tables.getItemConfig()) {
        const nx::Image icon = paint("icons/items/" + std::to_string(item.icon) + ".png");
        const nx::Image ground = paint(std::string("com_itemBg_") + QUALITIES[item.defaultcolor - 1] + ".png");
        nx::Drawing tile({float(ground.width), float(ground.height)}, 1);
        tile.image(ground);
        tile.image(icon);
        sheet.add(tile.take());
    }
    sheet.save();
}

TEST_F(ArtPicturesTest, WhatNobodyKnowsStaysMissing) {
    for (const char* name : {"", "no_such_picture.png", "icons/", "effect/1/1.csprite#1"}) EXPECT_FALSE(art.describe(name)) << name;
}

}  // namespace
