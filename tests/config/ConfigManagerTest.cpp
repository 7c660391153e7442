/*
 * Checks how ConfigManager turns table texts into rows, without touching the disk. Files holds
 * JSON texts by file name, and its source() supplies the read callback through which a manager
 * asks for them, counting as it goes. The tests fill a Files object, build a manager from its
 * source and compare rows, texts or exceptions with what the JSON says. The callback points back
 * into the Files object, so that object has to outlive the manager.
 */
#include "config/ConfigManager.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <map>

#include "config/rows/BuildingRows.h"
#include "config/rows/FigureRows.h"
#include "config/rows/ItemRows.h"
#include "config/rows/TextRows.h"

namespace corvanth {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

// Tables by name, and how often each was read.
struct Files {
    std::map<std::string, std::string> texts;
    std::map<std::string, int> reads;

    ConfigSource source(std::string language = "") {
        ConfigSource source;
        source.languageType = std::move(language);
        // The count goes up before the lookup, so a failed read counts as well. A name that is not
        // in texts gives nullopt, which stands for a missing file.
        source.read = [this](const std::string& file) -> std::optional<std::string> {
            ++reads[file];
            auto found = texts.find(file);
            return found == texts.end() ? std::nullopt : std::optional(found->second);
        };
        return source;
    }
};

TEST(ConfigManager, ReadsATableOnceAndFindsRows) {
    Files files{{{"config/item_data.json", R"({"100101": {"type": 1, "effect_param": [5, 6], "getSource": [3]},
                                              "7": {"display": 20}})"}}};
    ConfigManager config(files.source());
    // Zero here shows that building the manager reads nothing; the two lookups on the next line
    // then return one and the same table from a single read.
    EXPECT_EQ(files.reads["config/item_data.json"], 0);
    EXPECT_EQ(&config.getConfig<ItemRow>(), &config.getConfig<ItemRow>());
    EXPECT_EQ(files.reads["config/item_data.json"], 1);

    const ItemRow& row = config.getConfig<ItemRow>(100101);
    EXPECT_EQ(row.key, 100101);
    EXPECT_EQ(row.type, 1);
    EXPECT_EQ(row.defaultcolor, 1) << "left out";
    EXPECT_THAT(row.effect_param, ElementsAre(5, 6));
    EXPECT_EQ(config.getConfig<ItemRow>().find(8), nullptr);
    // An unknown id gives null from find() but an exception from getConfig(id); a missing table
    // file is a runtime_error instead.
    EXPECT_THAT([&] { config.getConfig<ItemRow>(8); }, ThrowsMessage<std::out_of_range>("item_datahas no config:8"));
    EXPECT_THAT([&] { config.getConfig<GiftRow>(); }, ThrowsMessage<std::runtime_error>(HasSubstr("gift_data")));
}

TEST(ConfigManager, RefusesAnIdThatStandsTwice) {
    // The second text shows that ids are compared as numbers, since 07 and 7 are the same row.
    for (const char* text : {R"({"7": {}, "8": {"effect_param": [1]}, "7": {}})", R"({"7": {}, "07": {}})"}) {
        Files files{{{"config/item_data.json", text}}};
        EXPECT_THAT([&] { ConfigManager(files.source()).getConfig<ItemRow>(); },
                    ThrowsMessage<std::runtime_error>(HasSubstr("item_data row 7: the id stands twice")));
    }
    // Row 2 holds the characters ", "1": { inside its string. A search for repeated ids that
    // looked at the raw text would take them for a second row 1.
    Files texts{{{"config/cn_language_config.json", R"({"1": "2", "2": "\", \"1\": {", "3": "1"})"}}};
    EXPECT_EQ(ConfigManager(texts.source()).text(3), "1");
}

TEST(ConfigManager, CountsTheRunFromOne) {
    Files files{{{"config/city_dress_config.json", R"({"0": {}, "1": {}, "2": {}, "4": {}})"},
                 {"config/building_coin.json", R"([{"type": 1}, {"type": 2}])"}}};
    ConfigManager config(files.source());
    // Rows 0, 1, 2 and 4 give 2: the run starts at 1 and ends before the gap at 3. Row 0 is not
    // counted but can still be fetched.
    EXPECT_EQ(config.getConfig<CityDressRow>().count(), 2);
    EXPECT_EQ(config.getConfig<CityDressRow>(0).key, 0);
    EXPECT_EQ(config.getConfig<BuildingCoinRow>().count(), 2);
    // Rows of a plain array are numbered by position from 1, so id 2 is the second entry.
    EXPECT_EQ(config.getConfig<BuildingCoinRow>(2).type, 2);
}

TEST(ConfigManager, AMistakeInAFileNamesTableRowAndField) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({"5": {"sort": "x"}})", "item_data row 5: sort: needs a whole number"},
        {R"({"5": {"sort": 1.5}})", "item_data row 5: sort: needs a whole number"},
        {R"({"5": {"sort": 3000000000}})", "item_data row 5: sort: number out of range"},
        {R"({"5": {"srot": 1}})", "item_data row 5: has no field srot"},
        {R"({"5": {"effect_param": [1, []]}})", "item_data row 5: effect_param: needs a whole number"},
        {R"({"5": 5})", "item_data row 5: needs a record of named fields"},
        {R"({"five": {}})", "item_data row five: the id needs to be a number"},
        {R"({"5": {})", "item_data: not valid JSON"},
    };
    for (const auto& [text, message] : cases) {
        Files files{{{"config/item_data.json", text}}};
        ConfigManager config(files.source());
        EXPECT_THAT([&] { config.getConfig<ItemRow>(); }, ThrowsMessage<std::runtime_error>(HasSubstr(message)));
    }
}

TEST(ConfigManager, ParametersAreNumbersOrLists) {
    Files files{{{"config/system_param.json", R"({"26": {"parameter": 500}, "14": {"parameter": [7, [20, 40]]}})"}}};
    ConfigManager config(files.source());
    const int cap = config.getSystemParam(26);
    EXPECT_EQ(cap, 500);
    const Param& refresh = config.getSystemParam(14);
    EXPECT_EQ(refresh[1][1], 40);
    EXPECT_THROW(static_cast<void>(refresh + 1), std::logic_error);
    EXPECT_THROW(refresh[2], std::out_of_range);
    EXPECT_THROW(config.getSystemParam(10), std::out_of_range);
}

TEST(ConfigManager, AFigureOfAHigherLevelChangesOnlyWhatItNames) {
    Files files{{{"config/build_figure.json", R"([{"type": 1, "level": 1, "BodyEffectId": 1001, "NamePosY": 400},
                                                 {"type": 1, "level": 10, "BodyEffectId": 0}])"}}};
    ConfigManager config(files.source());
    // Level 0 lies below the lowest row and still gets the one of level 1. Level 9 stays with it
    // too, and 15 gets the row of level 10.
    EXPECT_EQ(config.getBuildFigureCfg(1, 0)->BodyEffectId, 1001);
    EXPECT_EQ(config.getBuildFigureCfg(1, 9)->level, 1);
    const BuildFigureRow* high = config.getBuildFigureCfg(1, 15);
    // A zero that the file writes out replaces 1001, while NamePosY, which level 10 leaves out,
    // comes from level 1.
    EXPECT_EQ(high->BodyEffectId, 0);
    EXPECT_EQ(high->NamePosY, 400);
    EXPECT_EQ(config.getBuildFigureCfg(2, 1), nullptr);
}

TEST(ConfigManager, AnUnknownLanguageFallsBack) {
    const std::pair<const char*, const char*> cases[] = {{"", "中"},
                                                         {"en_language_config", "en"},
                                                         {"fr_language_config", "中"},
                                                         {"item_data", "中"},
                                                         {"../secret_language_config", "中"}};
    // All the files named here except the French one exist, so the fallback for the last two cases
    // comes from refusing the name, not from a failed read.
    for (const auto& [wanted, text] : cases) {
        Files files{{{"config/cn_language_config.json", R"({"1": "中"})"},
                     {"config/en_language_config.json", R"({"1": "en"})"},
                     {"config/item_data.json", R"({"1": {}})"},
                     {"config/../secret_language_config.json", R"({"1": "no"})"}}};
        ConfigManager config(files.source(wanted));
        EXPECT_EQ(config.text(1), text) << wanted;
    }
}

TEST(ConfigManager, AMissingTextIsEmptyAndReported) {
    Files files{{{"config/cn_language_config.json", "{}"}}};
    ConfigSource source = files.source();
    std::string reported;
    source.logError = [&](const std::string& text) { reported += text; };
    ConfigManager config(source);
    EXPECT_EQ(config.text(5), "");
    EXPECT_EQ(reported, "error!no languageId=5, in config");
}

}  // namespace
}  // namespace corvanth
