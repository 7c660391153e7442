// Checks the shipped data tables: what one row names, another has to hold.
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <regex>
#include <set>

#include "config/AllTables.h"
#include "config/ConfigManager.h"
#include "config/Fields.h"
#include "config/Params.h"
#include "config/TableReader.h"
#include "config/TableWriter.h"
#include "config/defines/AttributeDefine.h"
#include "config/defines/BuildDefine.h"
#include "config/defines/GameDefine.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/ActivityRows.h"
#include "config/rows/ArmyRows.h"
#include "config/rows/BuildingRows.h"
#include "config/rows/EffectRows.h"
#include "config/rows/FigureRows.h"
#include "config/rows/GuildRows.h"
#include "config/rows/HeroRows.h"
#include "config/rows/ItemRows.h"
#include "config/rows/KingRows.h"
#include "config/rows/ScienceRows.h"
#include "config/rows/ShopRows.h"
#include "config/rows/TextRows.h"
#include "config/rows/VipRows.h"
#include "config/rows/WorldFigureRows.h"
#include "config/rules/TiledMap.h"
#include "tools/Content.h"

namespace corvanth {
namespace {

// Has no slash at its end, so the folders appended to it start with one.
const std::string TOP = CORVANTH_SOURCE_DIR;

// Reads the bytes unchanged. A file that cannot be opened gives an empty string, not an error.
std::string readFile(const std::filesystem::path& path) {
    std::ifstream stream(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

// The placeholders of a text when they run from {0} without a gap; -1 when they do not.
int placeholders(const std::string& text) {
    static const std::regex PLACEHOLDER(R"(\{(\d+)\})");
    // A set, so a placeholder that a text repeats counts once.
    std::set<int> found;
    for (std::sregex_iterator it(text.begin(), text.end(), PLACEHOLDER), end; it != end; ++it)
        found.insert(std::stoi((*it)[1]));
    // {0} {1} {1} leaves 0 and 1, and 1 + 1 equals the size, so the result is 2. {0} {2} gives 3
    // against a size of 2 and so -1. The test for empty comes first because rbegin() of an empty
    // set must not be read.
    return found.empty() || *found.rbegin() + 1 == static_cast<int>(found.size()) ? static_cast<int>(found.size()) : -1;
}

// Holds the shipped tables and a family of check() overloads that walk a row by the types of its
// fields. A record calls check() for its members, lists and optionals for their contents, and the
// field's type decides what is verified. Google Test builds a new fixture for each test, so
// nothing cached here passes from one test to the next.
struct Content : testing::Test {
    const ConfigManager config{configFolder(TOP + "/assets")};

    // The type of the reference says which table has to hold the id. 0 means that the row names
    // nothing.
    template <class Row>
    void check(const std::string& where, const Ref<Row>& ref) {
        if (ref != 0) {
            EXPECT_NE(config.getConfig<Row>().find(ref), nullptr) << where << ": there is no " << ref;
        }
    }
    // For texts shown as they are, so a placeholder would stay visible. ASSERT_NE leaves only this
    // overload when the text is missing, which prevents the null access below and lets the walk go
    // on with the next field.
    void check(const std::string& where, const TextID& text) {
        if (text == 0) return;
        const LanguageRow* row = config.getConfig<LanguageRow>().find(text);
        ASSERT_NE(row, nullptr) << where << ": there is no text " << text;
        EXPECT_EQ(placeholders(row->language), 0) << where << ": text " << text << " has placeholders";
    }
    // The text must take exactly N values. Gaps in the numbering give -1 and therefore fail for N
    // of 0 and more.
    template <int N>
    void check(const std::string& where, const TextWith<N>& text) {
        if (text == 0) return;
        const LanguageRow* row = config.getConfig<LanguageRow>().find(text);
        ASSERT_NE(row, nullptr) << where << ": there is no text " << text;
        EXPECT_EQ(placeholders(row->language), N) << where << ": placeholders of text " << text;
    }
    template <class T>
    void check(const std::string& where, const std::vector<T>& list) {
        for (const T& entry : list) check(where, entry);
    }
    template <class T>
    void check(const std::string& where, const std::optional<T>& value) {
        if (value) check(where, *value);
    }
    // Each step down adds the field's name to where, so a failure spells the path from the table
    // and row to the faulty member.
    template <HasFields Record>
    void check(const std::string& where, const Record& record) {
        forEachField(
            record, [&](std::string_view name, const auto& member) { check(where + " " + std::string(name), member); });
    }
    // These overloads end the walk for plain values, which name no other row. A new field type
    // that fits no overload stops the build instead of going unchecked.
    void check(const std::string&, int) {}
    void check(const std::string&, double) {}
    void check(const std::string&, const std::string&) {}
    void check(const std::string&, const Param&) {}
    template <class T, std::size_t N>
    void check(const std::string&, const std::array<T, N>&) {}

    // Fills an index by type and level on first use. A missing pair gives null, which callers use
    // to recognise that a building has no further level. The pointers lead into the table that
    // config holds, so they are good for as long as the fixture lives.
    const BuildingLevelRow* level(int type, int level) const {
        if (_levels.empty())
            for (const BuildingLevelRow& row : config.getConfig<BuildingLevelRow>())
                _levels[{row.id, row.level}] = &row;
        return _levels[{type, level}];
    }
    // The last band in the list whose lv the city has reached decides, so the bands have to stand
    // in rising order. With bands at 1 and 5, city level 4 uses the first and level 6 the second.
    int cap(int type, int cityLevel) const {
        int num = 0;
        for (const BuildingCapBand& band : config.getConfig<BuildingBuildRow>(1).building_lv)
            if (band.lv <= cityLevel) {
                // Starts over for each band reached, so a type that the later band does not
                // mention has a cap of 0 and does not keep the earlier one.
                num = 0;
                for (const BuildingCap& cap : band.max)
                    if (cap.building_type == type) num = cap.num;
            }
        return num;
    }

private:
    mutable std::map<std::pair<int, int>, const BuildingLevelRow*> _levels;
};

TEST_F(Content, EveryIdLeadsSomewhere) {
    forEachTable([&]<class Row>() {
        for (const Row& row : config.getConfig<Row>())
            check(std::string(Row::TABLE) + " " + std::to_string(row.key), row);
    });
}

// The numbers of an expression's first group in all files of a folder with that ending, and where each stands.
std::vector<std::pair<int, std::string>> numbersIn(const std::string& folder, const std::string& ending,
                                                   const std::regex& expression) {
    std::vector<std::pair<int, std::string>> numbers;
    for (const auto& file : std::filesystem::recursive_directory_iterator(TOP + folder)) {
        // The ending is compared with the whole path: "/Sounds.h" picks files of exactly that
        // name, ".cpp" all sources.
        if (!file.path().string().ends_with(ending)) continue;
        const std::string text = readFile(file.path());
        for (std::sregex_iterator it(text.begin(), text.end(), expression), end; it != end; ++it)
            numbers.emplace_back(std::stoi((*it)[1]), file.path().filename());
    }
    return numbers;
}

TEST_F(Content, SoundsAndEffectsExistAndHaveOneName) {
    const auto& sounds = config.getConfig<AudioRow>();
    const auto& effects = config.getConfig<EffectRow>();
    const std::regex id(R"(\b(\d{4,5})\b)"), sound(R"re(param-audio_id="(\d+)")re");
    std::set<int> named;
    // insert() reports false for a number already seen, so a number with two names fails just like
    // one without a row.
    for (const auto& [number, header] : numbersIn("/src/config", "/Sounds.h", id))
        EXPECT_TRUE(sounds.find(number) && named.insert(number).second) << header << ": " << number;
    // Checks that the headers yielded any sounds at all, since a loop over nothing would pass, and
    // empties the set so that effects are compared only among themselves.
    EXPECT_FALSE(std::exchange(named, {}).empty());
    for (const auto& [number, header] : numbersIn("/src/config", "/Effects.h", id))
        EXPECT_TRUE(effects.find(number) && named.insert(number).second) << header << ": " << number;
    EXPECT_FALSE(named.empty());
    // A layout may write 0 for no sound.
    for (const auto& [number, layout] : numbersIn("/assets/ui", ".ui", sound))
        EXPECT_TRUE(number == 0 || sounds.find(number)) << layout << ": there is no sound " << number;
}

TEST_F(Content, CodeNamesItsSoundsAndEffects) {
    // Finds a bare number of four or five digits either after a constant whose name starts with
    // SOUND, AUDIO or EFFECT, or among the arguments of the listed calls. Excluding ; and { keeps
    // a match inside one statement, which may still run over several lines.
    const std::regex bare(
        R"((?:\b(?:SOUND|AUDIO|EFFECT)\w* = |\b(?:play|addEffect|addEffectRo|removeEffect|showEffect|setBtnAudioId)\([^;{]*\b)(\d{4,5})\b)");
    for (const char* ending : {".cpp", ".h"})
        for (const auto& [number, file] : numbersIn("/src/package", ending, bare))
            ADD_FAILURE() << file << ": " << number << " has a name in Sounds.h or Effects.h, or needs one";
}

// Every server sends these numbers, and real pictures bear them.
TEST_F(Content, NumbersThatOthersGoByStandInTheirRows) {
    // The rows are strung together so that one comparison covers values, order and number. "2:
    // 25214/100" is an office of condition 2 with an effect of text 25214 and value 100.
    std::string offices, site, ruins;
    for (const GuildRankAttrRow& office : config.getConfig<GuildRankAttrRow>()) {
        offices += std::to_string(office.condition) + ":";
        for (const GuildEffect& effect : office.effect)
            offices += " " + std::to_string(effect.des) + "/" + std::to_string(effect.value);
        offices += "; ";
    }
    EXPECT_EQ(offices,
              "2: 25214/100 25215/100 25212/5000; 4: 25214/300 25212/2000; 4: 25215/300 25212/2000; "
              "4: 25216/500 25212/2000; 4: 25213/300 25212/2000; ");
    const auto& fortress = config.getConfig<GuildBuildFigureRow>(1);
    for (const EffectPlacement& effect : fortress.State2EffectList) site += std::to_string(effect.id) + " ";
    for (const EffectPlacement& effect : fortress.State8EffectList) ruins += std::to_string(effect.id) + " ";
    EXPECT_EQ(site, "2409 2301 2424 2709 2710 ");
    EXPECT_EQ(ruins, "2210 2424 2424 2424 2424 2424 2424 ");
    const auto& souls = config.getConfig<ExchangeRow>(1);
    EXPECT_EQ(souls.need_item.at(0).tid, 143102);
    EXPECT_EQ(souls.target_item.at(0).tid, 141806);
    EXPECT_EQ(config.getConfig<CityMoveEffectRow>().size(), 11u);
    EXPECT_EQ(config.getConfig<BuildingTypeRow>(BUILD_TYPE::King).detailDes, 4132);
    EXPECT_EQ(config.getConfig<BuildingTypeRow>(BUILD_TYPE::Academy).detailDes, 4133);
}

TEST_F(Content, ItemsDoWhatTheySay) {
    enum { AWARD_PACKAGE = 1, BUFF = 12, CHOOSE_AWARD_PACKAGE = 15, CITY_DRESS = 37 };
    for (const ItemRow& item : config.getConfig<ItemRow>()) {
        // An item without parameters counts as 0, so the lookups below need no test for an empty
        // list.
        const int param = item.effect_param.empty() ? 0 : item.effect_param[0];
        if (item.effect == BUFF) {
            EXPECT_NE(config.getConfig<BuffRow>().find(param), nullptr) << item.key;
        }
        if (item.effect == CITY_DRESS) {
            EXPECT_NE(config.getConfig<CityDressRow>().find(param), nullptr) << item.key;
        }
        if (item.effect == AWARD_PACKAGE || item.effect == CHOOSE_AWARD_PACKAGE) {
            const GiftRow* gift = config.getConfig<GiftRow>().find(param);
            // Ends the test, because the next line reads from the gift.
            ASSERT_NE(gift, nullptr) << item.key;
            // A fixed package hands out fix_award and a package to choose from offers choice_list;
            // the one that applies may not be empty.
            EXPECT_FALSE((item.effect == AWARD_PACKAGE ? gift->fix_award : gift->choice_list).empty()) << item.key;
        }
        // From 2 on, using the item leads to the place that uicode names, so that place needs a
        // row.
        if (item.is_direct_use >= 2) {
            EXPECT_NE(config.getConfig<JumpRow>().find(item.uicode), nullptr) << item.key;
        }
        if (item.needqurey) {
            EXPECT_NE(item.confirm, 0) << item.key;
        }
    }
    // The link runs through the family number fid and not through a row's key, so the buffs have
    // to be searched.
    for (const GainRow& row : config.getConfig<GainRow>())
        EXPECT_TRUE(
            std::ranges::any_of(config.getConfig<BuffRow>(), [&](const BuffRow& b) { return b.fid == row.fid; }));
}

// Shortens only whole multiples of ten thousand: 50000 becomes "5万", while 15000 leaves a
// remainder of 5000 and stays "15000".
std::string written(int amount) {
    return amount % 10000 ? std::to_string(amount) : std::to_string(amount / 10000) + "万";
}
bool contains(const std::string& text, const std::string& part) { return text.find(part) != text.npos; }

// Two goods of one name differ by what stands on them.
TEST_F(Content, GoodsSayHowMuchTheyAre) {
    std::set<std::string> names;
    for (const ItemRow& item : config.getConfig<ItemRow>()) {
        SCOPED_TRACE(item.key);
        const std::string &label = config.text(item.displayStr), &description = config.text(item.describe);
        EXPECT_TRUE(contains(description, label)) << description;
        // A city dress is left out because its first parameter is the id of a skin and not an
        // amount.
        const bool isAmount = item.type == ITEM_TYPE::RESOURCE ||
                              (item.type == ITEM_TYPE::OTHN && item.effect != ITEM_USE_EFFECT_TYPE::CITY_DRESS);
        if (isAmount && item.display) {
            EXPECT_EQ(label, written(item.display));
            // The number on the icon has to be what using the item gives.
            EXPECT_EQ(item.display, item.effect_param.at(0));
        }
        EXPECT_EQ(item.display > 0, item.displayStr != 0) << "no plate on the icon";
        // Uniqueness is judged by plate and name together, so two sizes of one resource pass if
        // their plates differ. Items of type 0 and equipment may share both.
        if (item.type && item.type != ITEM_TYPE::EQUIPE) {
            EXPECT_TRUE(names.insert(label + config.text(item.name1)).second) << config.text(item.name1);
        }
        if (item.effect != ITEM_USE_EFFECT_TYPE::BUFF) continue;
        for (const BuffValue& bonus : config.getConfig<BuffRow>(item.effect_param.at(0)).value) {
            // Percentages are stored in hundredths of a percent, so a value of 2500 has to appear
            // in the description as 25; other values appear unchanged.
            const bool isPercent = config.getConfig<AttributeRow>(bonus.type).isPercent;
            EXPECT_TRUE(contains(description, std::to_string(isPercent ? bonus.value / 100 : bonus.value)));
        }
    }
}

TEST_F(Content, EverySkinCanBeHad) {
    // A skin is granted by items, and getSource of each of these has to name at least one way to
    // get it.
    for (const CityDressRow& skin : config.getConfig<CityDressRow>())
        for (const auto& grant : skin.item_id)
            EXPECT_FALSE(config.getConfig<ItemRow>(grant.tid).getSource.empty()) << grant.tid;
}

// Where no hero is at hand, a skill is described up to the first line's end, with only what every hero has of it.
TEST_F(Content, SkillsShowTheirStrengthInTheFirstLine) {
    for (const HeroSkillRow& skill : config.getConfig<HeroSkillRow>()) {
        const std::string& text = config.text(skill.describe);
        // Without a <br/> find() returns npos, and substr() then takes the whole text.
        const std::string line = text.substr(0, text.find("<br/>"));
        const auto& values = config.getConfig<SkillRow>(skill.key).parameter;
        bool showsStrength = false;
        // Placeholder {i} stands for entry i of the skill's parameters. A shown entry must have
        // attribute 1, and at least one entry has to be shown, or the line would tell nothing
        // about strength.
        for (std::size_t i = 0; i < values.size(); ++i) {
            const bool isShown = contains(line, "{" + std::to_string(i) + "}");
            EXPECT_TRUE(!isShown || values[i].attribute == 1) << text;
            showsStrength |= isShown;
        }
        EXPECT_TRUE(showsStrength) << skill.key << ": " << text;
    }
}

TEST_F(Content, WhatALevelGivesHasItsLineOnTheBuildingsScreen) {
    // A level's effect has to be among those listed for the building's type, whatever its position
    // there.
    for (const BuildingLevelRow& level : config.getConfig<BuildingLevelRow>())
        for (const BuildingEffect& effect : level.effect)
            EXPECT_TRUE(std::ranges::count(config.getConfig<BuildingTypeRow>(level.id).effect, effect.effect_id))
                << "building " << level.id << " level " << level.level << ": effect " << effect.effect_id;
}

TEST_F(Content, EveryUpgradeGivesMoreThanPower) {
    using namespace BUILD_TYPE;
    for (const BuildingLevelRow& row : config.getConfig<BuildingLevelRow>()) {
        // The city's own level lets all else grow, and the watchtower's page says where it finds out nothing new.
        if (row.level < 2 || row.id == King || row.id == BeaconTower) continue;
        // Level 1 was skipped above because it has no earlier level to improve on. From level 2 on
        // the table must hold the row one level below, as the pointer is used directly.
        const auto& before = level(row.id, row.level - 1)->effect;
        EXPECT_TRUE(!row.science.empty() ||
                    std::ranges::any_of(row.effect,
                                        [&](const BuildingEffect& effect) {
                                            const auto old =
                                                std::ranges::find(before, effect.effect_id, &BuildingEffect::effect_id);
                                            // One effect that is new or higher is enough. If 100
                                            // becomes 120, the upgrade counts even when the other
                                            // effects stand still; equal values throughout fail
                                            // unless the level brings science.
                                            return old == before.end() || effect.effect_value > old->effect_value;
                                        }))
            << config.text(config.getConfig<BuildingTypeRow>(row.id).name) << " " << row.level;
    }
}

// What somebody has who has reached the top of everything.
TEST_F(Content, BonusesStayWithinTheirCaps) {
    // Shares are summed in hundredths of a percent, so 10'000 is the whole and 100 is one percent.
    constexpr int WHOLE = 10'000, PER_PERCENT = 100;
    std::map<int, int> sums;
    // Only the row of the highest level is added, so its value counts as the total reached and not
    // as one more step.
    for (const ScienceRow& row : config.getConfig<ScienceRow>())
        for (const ScienceAttr& bonus : row.attr_list)
            if (row.lv == row.max_lv) sums[bonus.attribute] += bonus.value;
    for (const GuildScienceRow& row : config.getConfig<GuildScienceRow>())
        for (const GuildEffect& bonus : row.effect_id)
            if (row.level == row.max_lv) sums[bonus.type] += bonus.value;
    // A talent's display counts once per level. A display of 300 at level 5 adds 1500 for a
    // percentage, which is 15 percent, and 15 for a plain number.
    for (const TalentRow& row : config.getConfig<TalentRow>())
        if (!row.isSkill()) sums[row.attribute] += row.display * row.level / (row.isPercent ? 1 : PER_PERCENT);
    // count() is the end of the run from 1 and thus the key of the highest VIP level.
    const VipRow& vip = config.getConfig<VipRow>(config.getConfig<VipRow>().count());
    // VIP percentages are written as whole percents, so 5 becomes 500 to match the other sources.
    for (const VipPrivilege& privilege : vip.privilege_list)
        sums[privilege.type] += privilege.parm * (privilege.parm_type == VipDefine::Percent ? PER_PERCENT : 1);
    std::map<std::pair<int, int>, int> buffs;  // one of each family is in force
    for (const BuffRow& row : config.getConfig<BuffRow>())
        for (const BuffValue& bonus : row.value) {
            // Starts at 0 for a new pair of family and attribute and keeps the strongest value.
            // Adding every row instead would count buffs that replace each other.
            int& highest = buffs[{row.fid, bonus.type}];
            highest = std::max(highest, bonus.value);
        }
    for (const auto& [familyAndAttribute, value] : buffs) sums[familyAndAttribute.second] += value;

    // Equality, not a limit: the bonuses together have to lead exactly to the greatest number of
    // marches. The conversion to int makes both sides plain numbers.
    EXPECT_EQ(config.getSystemParam(Params::FIRST_MARCHES) + sums[KING_MARCH_QUEUE],
              int(config.getSystemParam(Params::MOST_MARCHES)));
    // A saving of 10'000 would make the thing free, and one of 0 would mean that no source grants
    // it.
    for (const int saving : {KING_FOOD_COST_PERCENT, KING_RECRUIT_COST, KING_CURE_COST, KING_SCIENCE_CONSUME})
        EXPECT_TRUE(0 < sums[saving] && sums[saving] < WHOLE) << saving << ": " << sums[saving];
}

// What things are worth by the shop's prices, without its offers that have a limit.
struct Worth {
    const ConfigManager& config;
    std::map<int, int> prices{};
    std::map<std::string, double> rates{};  // of one unit, by name, for the sizes that the shop lacks

    // Collects the price of each item sold without a limit and, by item name, the highest price
    // per unit. The multiplication by 1. avoids whole-number division: a price of 50 for a display
    // of 100 is a rate of 0.5, not 0.
    explicit Worth(const ConfigManager& config) : config(config) {
        for (const ShopGoodsRow& goods : config.getConfig<ShopGoodsRow>()) {
            if (goods.day_buy || goods.week_buy) continue;
            prices[goods.tid] = goods.price;
            const ItemRow& item = config.getConfig<ItemRow>(goods.tid);
            double& rate = rates[config.text(item.name1)];
            if (item.display) rate = std::max(rate, 1. * goods.price / item.display);
        }
    }
    // The item's own price comes first, then the rate of its name times its size. If 1000 units
    // cost 100, the rate is 0.1 and an unsold size of 5000 is worth 500. Things without a price or
    // a rate count as 0, which makes the comparison with a pack's price stricter.
    double of(int id) const {
        if (const auto price = prices.find(id); price != prices.end()) return price->second;
        const ItemRow& item = config.getConfig<ItemRow>(id);
        const auto rate = rates.find(config.text(item.name1));
        return rate == rates.end() ? 0 : rate->second * item.display;
    }
    double of(const std::vector<AwardLine>& parts) const {
        double sum = 0;
        for (const AwardLine& part : parts) sum += of(part.tid) * part.num;
        return sum;
    }
    // Follows the item's first parameter to its gift and values only the fixed awards. The id must
    // belong to a package, since at(0) throws for an item without parameters.
    double ofPack(int id) const {
        return of(config.getConfig<GiftRow>(config.getConfig<ItemRow>(id).effect_param.at(0)).fix_award);
    }
};

TEST_F(Content, NothingCostsMoreThanItsParts) {
    constexpr int AWARD_PACKAGE = 1;
    const Worth worth(config);
    // The half allows for rounding, as rates give fractions: parts worth 99.6 may cost 100, parts
    // worth 99.4 may not.
    const auto check = [&](const std::string& what, int asked, double parts) { EXPECT_LE(asked, parts + 0.5) << what; };
    for (const SuperGiftRow& slot : config.getConfig<SuperGiftRow>())
        for (const SuperGiftKind& kind : slot.item_list)
            for (const SuperGiftTier& tier : kind.gift_type)
                check(config.text(kind.gift_name), tier.cost,
                      worth.of(config.getConfig<GiftRow>(tier.award).fix_award));
    for (const LimitGiftRow& gift : config.getConfig<LimitGiftRow>())
        check(config.text(gift.name), gift.cost, worth.of(gift.awards));
    for (const VipRow& vip : config.getConfig<VipRow>()) {
        // A gift of 0 means that the level has none.
        if (vip.own_gift) check("the gift of VIP " + std::to_string(vip.key), vip.price, worth.ofPack(vip.own_gift));
        if (vip.day_gift) check("the day of VIP " + std::to_string(vip.key), vip.day_price, worth.ofPack(vip.day_gift));
    }
    for (const ShopGoodsRow& goods : config.getConfig<ShopGoodsRow>())
        if (config.getConfig<ItemRow>(goods.tid).effect == AWARD_PACKAGE)
            check(config.text(config.getConfig<ItemRow>(goods.tid).name1), goods.price, worth.ofPack(goods.tid));
    // A bundle is compared with the shop's single price times its number, and only in the same
    // currency, because amounts of different pay types say nothing about each other.
    for (const MerchantRow& row : config.getConfig<MerchantRow>())
        for (const MerchantBundle& bundle : row.bundles)
            for (const ShopGoodsRow& goods : config.getConfig<ShopGoodsRow>())
                if (bundle.tid == goods.tid && bundle.pay_type == goods.pay_type)
                    check("the merchant's " + config.text(config.getConfig<ItemRow>(goods.tid).name1), bundle.price,
                          goods.price * bundle.num);
}

// From a VIP level on the second builder is there for good.
TEST_F(Content, NobodyPaysForABuilderThatHeHas) {
    const auto check = [](const std::string& where, const std::vector<AwardLine>& parts) {
        for (const AwardLine& part : parts) EXPECT_NE(part.tid, BuildDefine::QUEUE_ITEM) << where;
    };
    for (const GiftRow& gift : config.getConfig<GiftRow>()) check("gift " + std::to_string(gift.key), gift.fix_award);
    for (const LimitGiftRow& gift : config.getConfig<LimitGiftRow>()) check(config.text(gift.name), gift.awards);
    for (const FirstPayRow& gift : config.getConfig<FirstPayRow>()) check(config.text(gift.name), gift.awards);
    // Shop goods have no award list, so each is wrapped in a list of one to pass the same check.
    for (const VipShopRow& goods : config.getConfig<VipShopRow>()) check("the nobles' shop", {{goods.tid, 1}});
    for (const VipRow& vip : config.getConfig<VipRow>()) {
        // BonusesStayWithinTheirCaps adds up the privileges of a level by type, so a type listed
        // twice would count double there.
        std::set<int> privileges;
        for (const VipPrivilege& privilege : vip.privilege_list)
            EXPECT_TRUE(privileges.insert(privilege.type).second) << "VIP " << vip.key << ": " << privilege.type;
    }
}

TEST_F(Content, TextsNameTheRulesAsTheyAre) {
    constexpr int DAY = 86400, HOUR = 3600, GOODS_OF_VIP = 811;
    // Divides before printing, so the text is compared in its own unit: 172800 seconds with DAY
    // become "2", and the text has to contain "2天".
    const auto param = [this](int id, int unit = 1) { return std::to_string(config.getSystemParam(id) / unit); };
    const std::pair<int, std::string> CASES[] = {
        {4533, param(Params::RALLY_TARGET_LEVEL) + "级"},
        {25141, param(Params::REPLACE_LEADER_SECONDS_LOW_CLASS, DAY) + "天"},
        {25142, param(Params::REPLACE_LEADER_SECONDS_HIGH_CLASS, DAY) + "天"},
        {25312, param(Params::TERRITORY_GATHERING, 100) + "%"},
        {27152, param(Params::TREASURE_MEMBER_SECONDS, HOUR) + "小时"},
        {243901, param(Params::ELITE_SECONDS, HOUR) + "小时"},
    };
    for (const auto& [text, part] : CASES) EXPECT_TRUE(contains(config.text(text), part)) << text << ": " << part;
    for (const VipRow& level : config.getConfig<VipRow>())
        for (const VipPrivilege& privilege : level.privilege_list)
            if (privilege.type == GOODS_OF_VIP) {
                // The number promised for a level has to be that of the shop rows open to it. With
                // limits of 1, 1 and 3, level 2 must promise 2.
                EXPECT_EQ(privilege.parm,
                          std::ranges::count_if(config.getConfig<VipShopRow>(),
                                                [&](const auto& goods) { return goods.noble_limit <= level.key; }))
                    << "VIP " << level.key;
            }
}

TEST_F(Content, SoldiersHaveTheUpperHandOverWhomTheirBarracksName) {
    int named = 0;
    for (const BuildingTypeRow& building : config.getConfig<BuildingTypeRow>())
        for (const SoldierRow& one : config.getConfig<SoldierRow>())
            for (const SoldierRow& other : config.getConfig<SoldierRow>()) {
                // One row per kind of soldier is enough for the comparison, so only those of level
                // 1 take part.
                if (one.lv != 1 || other.lv != 1) continue;
                // Builds the very wording that a description would use, with 克制 between the two
                // names, and searches for it. Pairs that no description mentions are passed over.
                const std::string claim = config.text(one.name) + "克制" + config.text(other.name);
                if (!building.des || !contains(config.text(building.des), claim)) continue;
                ++named;
                EXPECT_TRUE(std::ranges::any_of(one.restraint, [&](const auto& kind) { return kind[0] == other.type; }))
                    << claim;
            }
    // If the wording of the texts changed, no claim would be found and the loops would check
    // nothing; this makes that visible.
    EXPECT_GT(named, 0);
}

TEST_F(Content, RequestsAndRepliesCanNameAllGoods) {
    for (const ShopGoodsRow& goods : config.getConfig<ShopGoodsRow>()) EXPECT_LE(goods.key, LAST_GOODS_ID);
    std::set<int> items;
    for (const VipShopRow& goods : config.getConfig<VipShopRow>()) {
        EXPECT_LE(goods.key, LAST_GOODS_ID);
        EXPECT_TRUE(items.insert(goods.tid).second) << "the reply names VIP goods by their item: " << goods.key;
    }
}

TEST_F(Content, FilesAreKnownTablesAsTheToolWritesThem) {
    const ConfigSource assets = configFolder(TOP + "/assets");
    const auto made = makeContent(assets);
    for (const auto& [name, text] : made) {
        // A file that cannot be read counts as empty and so fails the comparison with what was
        // made.
        const std::string shipped = assets.read(name).value_or("");
        const bool isSame =  // however a map is packed
            name.ends_with(".tmx") ? TiledMap::parse(shipped) == TiledMap::parse(text) : shipped == text;
        EXPECT_TRUE(isSame) << name << " is out of date: run make-content";
    }
    // The other direction: a JSON file in the folder that the tool does not produce belongs to no
    // known table.
    for (const auto& file : std::filesystem::directory_iterator(TOP + "/assets/config")) {
        const std::string name = file.path().filename();
        EXPECT_TRUE(made.contains("config/" + name) || !name.ends_with(".json")) << name << " is no table";
    }
}

// An editor that loads and saves a table loses nothing.
template <class Row>
void expectSameAfterSaving(const Table<Row>& table) {
    // Writes, reads and writes again, then compares the two texts, so rows need no comparison of
    // their own. EXPECT_TRUE keeps a failure to the table's name instead of printing both texts.
    const std::string saved = TableWriter::table(std::vector(table.begin(), table.end()));
    EXPECT_TRUE(TableWriter::table(readTable<Row>(table.name(), saved)) == saved) << table.name();
}

TEST_F(Content, SavedTablesReadTheSame) {
    forEachTable([&]<class Row>() { expectSameAfterSaving(config.getConfig<Row>()); });
    // A figure row takes what it leaves out from the lower level. If the writer dropped 150
    // because it is the default, level 10 would come back with 400.
    BuildFigureRow base, high;
    base.key = base.type = 1;
    base.NamePosY = 400;
    high = base;
    high.key = 2;
    high.level = 10;
    high.NamePosY = 150;  // the default, and yet not what level 1 has
    const auto again = readTable<BuildFigureRow>("figures", TableWriter::table(std::vector{base, high}));
    // Here at() goes by position from 0, so at(1) is the row with key 2.
    EXPECT_EQ(again.at(1).NamePosY, 150);
    EXPECT_EQ(again.at(1).level, 10);
}

TEST_F(Content, AnimationsHaveTheirFrames) {
    const auto drawn = boost::json::parse(readFile(TOP + "/assets/art/effects.json")).as_object();
    // Equal sizes together with the lookup of each key below mean that both sides hold exactly the
    // same ids.
    EXPECT_EQ(drawn.size(), config.getConfig<EffectRow>().size());
    for (const EffectRow& row : config.getConfig<EffectRow>()) {
        EXPECT_TRUE(drawn.contains(std::to_string(row.key))) << "nothing says what " << row.key << " looks like";
        if (row.dirtype != 1) continue;
        for (const auto* range : {&row.dir_1, &row.dir_2, &row.dir_3, &row.dir_4, &row.dir_5}) {
            // Has to stop the test before at(0) and at(1) are read.
            ASSERT_EQ(range->size(), 2u) << row.key;
            // Frames count from 1 and both ends belong to the range: with 40 frames, 9 to 16 is
            // valid, 0 to 8 and 33 to 41 are not.
            EXPECT_TRUE(1 <= range->at(0) && range->at(0) <= range->at(1) && range->at(1) <= row.totalFrame) << row.key;
        }
    }
}

// Who stands on a plot may not touch the neighbour: buildings are diamonds twice as wide as high.
TEST_F(Content, PlotsDoNotOverlap) {
    constexpr int LAND_BLOCK = 101;
    std::map<int, int> standing;
    // An entry of this parameter holds plot, building type and level; City reads the same list for
    // its start.
    for (const Param& building : config.getSystemParam(901)) standing[building[0]] = building[1];
    struct Plot {
        int id, x, y;
        float halfWidth;
    };
    std::vector<Plot> plots;
    for (const CityLandRow& land : config.getConfig<CityLandRow>()) {
        EXPECT_TRUE(land.site_x > 0 && land.site_x < 6144 && land.site_y > 0 && land.site_y < 5820) << land.key;
        if (land.key >= LAND_BLOCK) continue;  // covers the plots that it unlocks
        std::vector<BuildingTypeID> types = land.select_type;
        // What stands there from the beginning need not be among the types that can be chosen for
        // the plot, yet it takes up room all the same.
        if (standing.contains(land.key)) types.push_back(standing[land.key]);
        EXPECT_FALSE(types.empty()) << "nothing can stand on plot " << land.key;
        float halfWidth = 0;
        // The plot is measured by the widest building it may hold. A type without a figure adds
        // nothing.
        for (int type : types)
            if (const BuildFigureRow* figure = config.getBuildFigureCfg(type, 1))
                halfWidth = std::max(halfWidth, figure->TouchArea[2] / 2.f);
        plots.push_back({land.key, land.site_x, land.site_y, halfWidth});
    }
    for (const Plot& a : plots)
        for (const Plot& b : plots)
            if (a.id < b.id) {
                // A diamond of half width w and half height w / 2 covers |x| + 2|y| <= w, so two
                // of them stay apart when the distance measured this way reaches the sum of their
                // half widths. For 100 and 80 that is 180: beside each other at 180, or at 100
                // across and 40 down.
                EXPECT_GE(std::abs(a.x - b.x) + 2 * std::abs(a.y - b.y), a.halfWidth + b.halfWidth)
                    << "plots " << a.id << " and " << b.id;
            }
}

// Every building that the caps allow finds a plot, at every city level.
TEST_F(Content, PlotsAreEnough) {
    for (const BuildingCapBand& band : config.getConfig<BuildingBuildRow>(1).building_lv) {
        std::vector<int> buildings;
        // A cap of 3 adds the type three times, so each single building has to find its own plot.
        for (const BuildingCap& cap : band.max) buildings.insert(buildings.end(), cap.num, cap.building_type);
        std::map<int, std::size_t> taken;  // plot to building
        // Plots already looked at for the current building. Without it, two buildings could keep
        // asking each other to move and the recursion would not end.
        std::set<int> tried;
        // Matches buildings to plots by making room: a free plot is taken at once, an occupied one
        // only if its building can move elsewhere. Simply taking the first free plot could fail
        // although an arrangement exists. It is a std::function because it calls itself.
        std::function<bool(std::size_t)> place = [&](std::size_t building) {
            for (const CityLandRow& land : config.getConfig<CityLandRow>()) {
                // The plot opens only at a higher city level than this band's.
                if (!land.limit_list.empty() && land.limit_list[0].value > band.lv) continue;
                if (std::ranges::count(land.select_type, buildings[building], &BuildingTypeID::id) == 0) continue;
                if (!tried.insert(land.key).second) continue;
                auto found = taken.find(land.key);
                if (found != taken.end() && !place(found->second)) continue;
                // Reached only when the plot was free or its former building has just been given
                // another one, so overwriting loses nobody.
                taken[land.key] = building;
                return true;
            }
            return false;
        };
        for (std::size_t i = 0; i < buildings.size(); ++i) {
            tried.clear();
            EXPECT_TRUE(place(i)) << "no plot for type " << buildings[i] << " at city level " << band.lv;
        }
    }
}

// A new player's city, played from the tables alone.
struct City {
    // The city reads tables and caps through the fixture, which therefore has to outlive it.
    const Content& content;
    // One entry per standing building, holding its level, so the length of a list is the number of
    // buildings of that type.
    std::map<int, std::vector<int>> levels;  // by type
    std::array<double, 5> money{};           // by money type

    explicit City(const Content& content) : content(content) {
        for (const Param& building : content.config.getSystemParam(901)) levels[building[1]].push_back(building[2]);
        // An entry is a kind of money and its amount. Kinds from 5 on are skipped because money
        // has only the slots 0 to 4.
        for (const Param& entry : content.config.getSystemParam(902))
            if (entry[0] < 5) money[entry[0]] = entry[1];
    }
    int top(int type) const {
        auto found = levels.find(type);
        // A list can be present and empty, since produce() looks types up with operator[]; the
        // maximum of an empty range must not be taken.
        return found == levels.end() || found->second.empty() ? 0 : std::ranges::max(found->second);
    }
    // A row describes the step from its level to the next, so level 0 means a new building, and
    // only that is held against the cap. The cap depends on top(1), the city's own level. Required
    // buildings apply to new buildings and upgrades alike.
    bool allowed(const BuildingLevelRow& row) const {
        const bool isNew = row.level == 0;
        auto found = levels.find(row.id);
        if (isNew &&
            (found == levels.end() ? 0 : static_cast<int>(found->second.size())) >= content.cap(row.id, top(1)))
            return false;
        return std::ranges::all_of(row.pre_building,
                                   [&](const PreBuilding& p) { return top(p.building_id) >= p.building_level; });
    }
    // The next order on the way to a building of that level; nothing when it has to wait.
    const BuildingLevelRow* towards(int type, int wanted) const {
        // With the highest building at 3 and 4 wanted, this is row 3, whose order leads to level
        // 4. The row must exist.
        const BuildingLevelRow* row = content.level(type, std::min(top(type), wanted - 1));
        // The first requirement that is not met becomes the goal instead, down to something that
        // can be ordered. This ends only if requirements do not run in a circle. Lack of money at
        // the end gives null, even if another branch could go on.
        for (const PreBuilding& p : row->pre_building)
            if (top(p.building_id) < p.building_level) return towards(p.building_id, p.building_level);
        return allowed(*row) && affordable(*row) ? row : nullptr;
    }
    // The quickest order that is possible now.
    const BuildingLevelRow* anything() const {
        const BuildingLevelRow* quickest = nullptr;
        for (const BuildingLevelRow& row : content.config.getConfig<BuildingLevelRow>()) {
            // A row without a successor is the top level and offers no further step.
            if (!content.level(row.id, row.level + 1) || !allowed(row) || !affordable(row)) continue;
            auto found = levels.find(row.id);
            // An upgrade needs a building standing at exactly this level, and order() relies on
            // finding one.
            if (row.level > 0 && (found == levels.end() || !std::ranges::count(found->second, row.level))) continue;
            if (!quickest || row.level_up_time < quickest->level_up_time) quickest = &row;
        }
        return quickest;
    }
    // The positions match the kinds in money; slot 0 stays free.
    std::array<int, 5> price(const BuildingLevelRow& row) const { return {0, row.wood, row.food, row.stone, row.iron}; }
    // Takes the price and changes the level at once, without checking either. Callers have to pass
    // a row that is allowed and affordable, as towards() and anything() return it; for an upgrade,
    // a building of that level must stand.
    void order(const BuildingLevelRow& row) {
        const auto need = price(row);
        for (int kind = 1; kind <= 4; ++kind) money[kind] -= need[kind];
        if (row.level == 0)
            levels[row.id].push_back(1);
        else
            ++*std::ranges::find(levels[row.id], row.level);
    }
    void produce(double seconds) {
        constexpr std::array<int, 3> OUTPUTS[] = {{24, 1, 18}, {23, 2, 16}};  // building, money, effect
        for (const auto& [type, kind, output] : OUTPUTS)
            for (int standing : levels[type])
                for (const BuildingEffect& effect : content.level(type, standing)->effect)
                    if (effect.effect_id == output) money[kind] += effect.effect_value * seconds / 3600;
    }
    bool affordable(const BuildingLevelRow& row) const {
        const auto need = price(row);
        for (int kind = 1; kind <= 4; ++kind)
            if (money[kind] < need[kind]) return false;
        return true;
    }
};

TEST_F(Content, EveryBuildingReachesTheTop) {
    City city(*this);
    // Repeats whole rounds until one changes nothing, because a building raised late in a round
    // can unlock rows that came before it. exchange() clears the flag at the start of each round.
    // Prices are ignored here; only caps and requirements can hold a building back.
    for (bool changed = true; std::exchange(changed, false);) {
        for (const BuildingLevelRow& row : config.getConfig<BuildingLevelRow>()) {
            if (!level(row.id, row.level + 1) || !city.allowed(row)) continue;
            std::vector<int>& levels = city.levels[row.id];
            if (row.level == 0) {
                levels.push_back(1);
                changed = true;
            }
            // Raises all buildings of this level together, as the requirements are the same for
            // them.
            for (int& standing : levels)
                if (standing == row.level) {
                    ++standing;
                    changed = true;
                }
        }
    }
    for (const BuildingTypeRow& type : config.getConfig<BuildingTypeRow>())
        if (type.levelUp == 1) {
            // If requirements block each other or a cap stays at 0, the rounds end early and the
            // type remains below 30.
            EXPECT_EQ(city.top(type.key), 30) << config.text(type.name);
        }
}

// A server may put any of them on a plot.
TEST_F(Content, EveryBuildingIsSeen) {
    for (const BuildingTypeRow& type : config.getConfig<BuildingTypeRow>()) {
        if (type.key == BUILD_TYPE::LandBlock) continue;
        const BuildFigureRow* figure = config.getBuildFigureCfg(type.key, 1);
        // A model of its own is enough. Otherwise the figure of level 1 has to exist and show a
        // body or at least one effect in state 0.
        EXPECT_TRUE(type.model_effect_id || (figure && (figure->BodyEffectId || !figure->State0EffectList.empty())))
            << "building type " << type.key;
    }
}

// Short upgrades finish free and the first speed-ups are a gift, so at first only the player's pace and the stores
// count.
TEST_F(Content, TheFirstTenMinutesAlwaysOfferSomething) {
    constexpr double PACE = 12, LONGEST_WAIT = 60;  // seconds between two orders, and of having nothing to order
    constexpr int SPEED_UP = 5, BUILDING_SPEED = 3;
    const int freeSeconds = config.getSystemParam(1);
    double gift = 0;
    for (const Param& entry : config.getSystemParam(903)) {
        const ItemRow& item = config.getConfig<ItemRow>(entry[0]);
        // Adds up the seconds of building speed-ups in the starting items: the length of one times
        // how many there are.
        if (item.type == SPEED_UP && item.subtype == BUILDING_SPEED) gift += item.display * int(entry[1]);
    }
    City city(*this);
    const double start = city.money[1] + city.money[2];
    double now = 0, longest = 0;
    int orders = 0;
    while (now < 600) {
        // The city's next level has priority, including whatever it requires; only when that has
        // to wait is the quickest other order taken.
        const BuildingLevelRow* next = city.towards(1, city.top(1) + 1);
        if (!next) next = city.anything();
        ASSERT_NE(next, nullptr) << "nothing to order after " << now << " seconds";
        city.order(*next);
        ++orders;
        // With 400 seconds to build, 300 free and 60 left in the gift, busy is 100 and sped 60.
        // The player then waits 40 seconds, and 52 pass with the pace of 12.
        const double busy = std::max(0, next->level_up_time - freeSeconds), sped = std::min(busy, gift);
        gift -= sped;
        longest = std::max(longest, busy - sped);
        const double passed = PACE + busy - sped;
        now += passed;
        // The order has already changed the level, so the time that passes yields at the new
        // level.
        city.produce(passed);
    }
    EXPECT_LE(longest, LONGEST_WAIT);
    // At a pace of 12 seconds at most 50 orders fit into the 600, so waiting may cost no more than
    // 20 of them.
    EXPECT_GE(orders, 30);
    EXPECT_GE(city.top(1), 5) << "city level after ten minutes";
    // Compares the first two kinds of money together with the start: less than half may be left,
    // or the costs would be too low to matter.
    EXPECT_LT(city.money[1] + city.money[2], start / 2) << "the stores should run low by now";
}

}  // namespace
}  // namespace corvanth
