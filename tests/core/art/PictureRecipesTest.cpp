// Which recipe a picture's name finds, and what a slip in a recipe says.
#include "core/art/PictureRecipes.h"

#include <gtest/gtest.h>

using namespace corvanth;

namespace {

TEST(PictureRecipes, TakesTheExactNameFirstThenTheLongestPatternOfAnyFile) {
    PictureRecipes recipes;
    recipes.read("a.xml", "<Pictures><Words>长枪兵 枪</Words><Signs size='10'>icons/* 甲</Signs></Pictures>");
    // The bar lists several names for one recipe, so "Icons/A_2|b" serves both, and the b after it
    // is a second recipe for the same name.
    recipes.read("b.xml", "<Pictures><Signs size='10'>icons/a_* 乙 Icons/A_2|b 丙 b 丁</Signs></Pictures>");
    EXPECT_EQ(recipes.find("icons/1")->value, "甲");
    EXPECT_EQ(recipes.find("icons/a_1")->value, "乙");
    // An exact name beats both patterns, and capitals make no difference.
    EXPECT_EQ(recipes.find("ICONS/a_2")->value, "丙");
    EXPECT_FALSE(recipes.find("icon"));
    EXPECT_EQ(recipes.doubled(), std::vector<std::string>{"b"});
    EXPECT_EQ(recipes.signOf("长枪兵"), "枪");
    // A name that Words does not list gets its own last character as its sign.
    EXPECT_EQ(recipes.signOf("青铜宝鼎"), "鼎");
}

TEST(PictureRecipes, AListServesSeveralPatternsAndLeavesOtherNumbersToTheNext) {
    PictureRecipes recipes;
    recipes.read("a.xml", R"(<Pictures>
        <People>guan-yu 关羽 beard=long</People>
        <List name="heroes">7 guan-yu</List>
        <Drawings size="10">head_* glow, @heroes 50 50 90</Drawings>
        <Texts size="10">name_* @heroes</Texts>
        <Signs size="10">head_* 将</Signs>
    </Pictures>)");
    EXPECT_EQ(recipes.find("head_7")->value, "glow, guan-yu 50 50 90");
    // A text uses the person's written name, where a drawing uses the key guan-yu.
    EXPECT_EQ(recipes.find("name_7")->value, "关羽");
    // The list has no 8, so the drawing's pattern does not count as a match and the sign's pattern
    // gets its turn. name_* has no second pattern, so name_8 finds nothing.
    EXPECT_EQ(recipes.find("head_8")->value, "将");
    EXPECT_FALSE(recipes.find("name_8"));
}

TEST(PictureRecipes, SaysWhereItCannotRead) {
    for (const char* line :
         {"<Signs size='big'>a 甲</Signs>", "<Signs>a 甲 b</Signs>", "<Sings>a 甲</Sings>",
          "<Signs ink='blueish'>a 甲</Signs>", "<Drawings>a</Drawings>", "<Drawings>a sword 1 2</Drawings>",
          "<Drawings>a sword,</Drawings>", "<Drawings>a sword tint=blueish</Drawings>",
          "<Drawings cut='foot'>a sword</Drawings>", "<People>a 甲 tail=long</People>", "<List>one sword</List>"}) {
        try {
            PictureRecipes().read("art.xml", "<Pictures>\n" + std::string(line) + "\n</Pictures>");
            // Reached only if the slip was accepted without an exception.
            ADD_FAILURE() << line;
        } catch (const std::runtime_error& error) {
            EXPECT_NE(std::string(error.what()).find("art.xml:2"), std::string::npos) << error.what();
        }
    }
}

}  // namespace
