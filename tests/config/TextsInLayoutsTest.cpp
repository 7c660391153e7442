// The captions of the layouts: those of the table exist, need no values and say what stands beside their number; a
// caption that two places show is a text of the table.
#include <gtest/gtest.h>

#include <filesystem>
#include <map>
#include <regex>

#include "config/Lang.h"
#include "config/rows/TextRows.h"
#include "tools/LayoutTexts.h"

namespace corvanth {
namespace {

// Reads the shipped layouts and checks their captions against the text table and the art recipes.
// Each test calls layouts() for the files by name, and captionsOf() splits a layout into captions
// that carry either the number of a text or words of their own. The first two tests look at one of
// these kinds each; the last compares a button's caption with the words from which the title
// picture of its page is drawn.
const std::string ASSETS = CORVANTH_SOURCE_DIR "/assets";

// The map sorts by file name, while a directory iterator promises no order, so a caption found
// twice is reported against the same file on every run.
std::map<std::string, std::string> layouts() {
    const ConfigSource files = configFolder(ASSETS);
    std::map<std::string, std::string> all;
    for (const auto& file : std::filesystem::directory_iterator(ASSETS + "/ui"))
        if (const std::string name = file.path().filename(); name.ends_with(".ui"))
            all[name] = files.read("ui/" + name).value();
    return all;
}

// Looks for the UTF-8 lead bytes of U+4000 to U+9FFF: "城" is e5 9f 8e and counts, while a
// full-width comma begins with ef and does not. The parameter must be unsigned, since a signed
// char would be negative here and match nothing.
bool isChinese(const std::string& words) {
    return std::ranges::any_of(words, [](unsigned char c) { return c >= 0xe4 && c <= 0xe9; });
}

TEST(ContentInLayouts, TextsExistNeedNoValuesAndSayWhatStandsBesideThem) {
    const ConfigManager config{configFolder(ASSETS)};
    for (const auto& [name, layout] : layouts()) {
        EXPECT_EQ(withWords(layout, config), layout) << name << " differs from the text table: run make-content";
        for (const LayoutCaption& caption : captionsOf(layout)) {
            // Zero means that the caption has words of its own and no number to look up.
            if (!caption.text) continue;
            const LanguageRow* text = config.getConfig<LanguageRow>().find(caption.text);
            EXPECT_TRUE(text) << name << ": there is no text " << caption.text;
            if (text) EXPECT_EQ(valuesNeeded(text->language), 0u) << name << ": " << caption.text << text->language;
        }
    }
}

TEST(ContentInLayouts, ACaptionHasOneHome) {
    const ConfigManager config{configFolder(ASSETS)};
    std::map<std::string, std::string> homes;
    for (const LanguageRow& row : config.getConfig<LanguageRow>())
        homes.emplace(row.language, "text " + std::to_string(row.key));
    for (const auto& [name, layout] : layouts())
        for (const LayoutCaption& caption : captionsOf(layout)) {
            if (caption.text || !isChinese(caption.words)) continue;
            // emplace keeps the first home. The table is entered before the layouts, so words that
            // equal a text are reported with its number, and the same words twice within one
            // layout fail too.
            const auto [home, isNew] = homes.emplace(caption.words, name);
            EXPECT_TRUE(isNew) << name << ": \"" << caption.words << "\" stands in " << home->second
                               << " too; write \"@number\" of a text in both places";
        }
}

// The titles of pages are pictures of words.
TEST(ContentInLayouts, AButtonAndThePageThatItOpensHaveOneName) {
    const struct {
        const char *layout, *button, *title;
    } CASES[] = {{"guild.ui", "btn_war", "com_titleName_guilWar_pictxt"},
                 {"guild.ui", "btn_manor", "com_titleName_guildManor_pictxt"},
                 {"guild.ui", "btn_doante", "guildScience_title"},
                 {"guild.ui", "btn_help", "com_titleName_help_pictxt"},
                 {"guild.ui", "btn_shop", "com_titleName_guildShop_pictxt"},
                 {"guild.ui", "btn_precious", "com_titleName_guildprecious_pictxt"},
                 {"guild.ui", "btn_counterattack", "com_titleName_guildWanted_pictxt"},
                 {"guild.ui", "btn_rank", "kingRank_title3_pictxt"},
                 {"king_info.ui", "btn_skill", "com_titleName_kingSkill_pictxt"},
                 {"king_info.ui", "btn_rank", "kingRank_title_pictxt"}};
    std::string recipes;
    const ConfigSource files = configFolder(ASSETS);
    for (const auto& file : std::filesystem::directory_iterator(ASSETS + "/art/recipes"))
        recipes += files.read("art/recipes/" + file.path().filename().string()).value();
    const auto pages = layouts();
    for (const auto& [layout, button, title] : CASES) {
        std::smatch words;
        // Takes the run after the title's name up to the next blank or "<". The blank demanded
        // behind the name keeps a longer name that merely begins alike from matching.
        ASSERT_TRUE(std::regex_search(recipes, words, std::regex(std::string(title) + R"(\s+([^\s<]+))"))) << title;
        const std::string& page = pages.at(layout);
        const std::size_t at = page.find("name=\"" + std::string(button) + "\"");
        ASSERT_NE(at, page.npos) << button;
        // The text is cut at the button's name, so the first caption from there on counts as the
        // button's; at(0) throws when none follows.
        EXPECT_EQ(captionsOf(page.substr(at)).at(0).words, words[1]) << layout << " " << button;
    }
}

}  // namespace
}  // namespace corvanth
