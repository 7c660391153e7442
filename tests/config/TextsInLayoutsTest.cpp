// The captions of the layouts: those of the table exist, need no values and say what stands beside their number; a
// caption that two places show is a text of the table.
#include <gtest/gtest.h>

#include <filesystem>
#include <map>

#include "config/Lang.h"
#include "config/rows/TextRows.h"
#include "tools/LayoutTexts.h"

namespace corvanth {
namespace {

const std::string ASSETS = CORVANTH_SOURCE_DIR "/assets";

std::map<std::string, std::string> layouts() {
    const ConfigSource files = configFolder(ASSETS);
    std::map<std::string, std::string> all;
    for (const auto& file : std::filesystem::directory_iterator(ASSETS + "/ui"))
        if (const std::string name = file.path().filename(); name.ends_with(".ui"))
            all[name] = files.read("ui/" + name).value();
    return all;
}

bool isChinese(const std::string& words) {
    return std::ranges::any_of(words, [](unsigned char c) { return c >= 0xe4 && c <= 0xe9; });
}

TEST(ContentInLayouts, TextsExistNeedNoValuesAndSayWhatStandsBesideThem) {
    const ConfigManager config{configFolder(ASSETS)};
    for (const auto& [name, layout] : layouts()) {
        EXPECT_EQ(withWords(layout, config), layout) << name << " differs from the text table: run make-content";
        for (const LayoutCaption& caption : captionsOf(layout)) {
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
            const auto [home, isNew] = homes.emplace(caption.words, name);
            EXPECT_TRUE(isNew) << name << ": \"" << caption.words << "\" stands in " << home->second
                               << " too; write \"@number\" of a text in both places";
        }
}

}  // namespace
}  // namespace corvanth
