/*
 * Finds the places where each item can be had and writes them into its row as links. Places reads
 * the config tables once, in its constructor, and files item keys by place; sourcesOf then only
 * looks them up, in the sequence of ORDER. Harvest is the one place decided from the item itself
 * instead of the collected sets.
 */
#include "tools/ItemSources.h"

#include <map>
#include <set>

#include "config/Param.h"
#include "config/Params.h"
#include "config/defines/HeroDefine.h"
#include "config/defines/ItemDefine.h"
#include "config/defines/KingDefine.h"
#include "config/defines/WorldDefine.h"
#include "config/rows/ActivityRows.h"
#include "config/rows/GuildManorRows.h"
#include "config/rows/HeroRows.h"
#include "config/rows/KingRows.h"
#include "config/rows/ShopRows.h"
#include "config/rows/TaskRows.h"
#include "config/rows/VipRows.h"
#include "config/rows/WorldRows.h"

namespace corvanth {
namespace {

// The places by their links. The goods of the shop name their tab in the same way.
enum Place {
    SHOP_PICKS = 1,
    SHOP_RESOURCES,
    SHOP_BOOSTS,
    SHOP_SPEED_UPS,
    SHOP_OTHERS,
    HERO_DRAWS,
    SKILL_DRAWS,
    HARVEST = 23,
    ALLIANCE_TREASURES = 28,
    SEARCH = 30,
    DAILY_TASKS = 37,
    VIP_SHOP = 41,
    // Counts on from 41, so EVENTS is 42 and WELFARE 46. These numbers are written out as links: a
    // new place put in between would shift those after it.
    EVENTS,
    VIP,
    DAILY_DEALS,
    ALLIANCE_SHOP,
    WELFARE
};
// The surest come first, and an item names the first few that have it.
// clang-format off
constexpr Place ORDER[] = {SHOP_PICKS, SHOP_RESOURCES, SHOP_BOOSTS, SHOP_SPEED_UPS, SHOP_OTHERS, HERO_DRAWS,
                           SKILL_DRAWS, HARVEST, VIP_SHOP, ALLIANCE_SHOP, SEARCH, DAILY_TASKS, ALLIANCE_TREASURES,
                           EVENTS, WELFARE, DAILY_DEALS, VIP};
// clang-format on
constexpr std::size_t MOST_SOURCES = 4;

class Places {
public:
    explicit Places(const ConfigManager& config) : _config(config) {
        addShops();
        addDraws();
        addWilds();
        addAwards();
        addEvents();
    }

    std::vector<JumpID> sourcesOf(const ItemRow& item) const {
        std::vector<JumpID> sources;
        // A place that ORDER lacks is never named. An item found in SHOP_PICKS, HERO_DRAWS,
        // SEARCH, DAILY_TASKS and EVENTS gets the first four, and EVENTS is dropped.
        for (const int place : ORDER)
            if (sources.size() < MOST_SOURCES && has(place, item)) sources.emplace_back(place);
        return sources;
    }

private:
    bool has(int place, const ItemRow& item) const {
        // What the city yields is as good as a pack of it.
        if (place == HARVEST) return item.type == ITEM_TYPE::RESOURCE && item.subtype <= ITEM_SUB_TYPE::IRON_ORE;
        const auto found = _items.find(place);
        return found != _items.end() && found->second.contains(item.key);
    }

    // Takes any range whose elements have a tid. The sets swallow repeats, so several tables may
    // name the same item.
    template <class Lines>
    void add(int place, const Lines& lines) {
        for (const auto& line : lines) _items[place].insert(line.tid);
    }
    void addGift(int place, int gift) {
        // A gift number without a row adds nothing. Items to choose from count as much as the
        // fixed ones.
        const GiftRow* row = _config.getConfig<GiftRow>().find(gift);
        if (!row) return;
        add(place, row->fix_award);
        add(place, row->choice_list);
    }

    void addShops() {
        // A label that ORDER does not hold would be filed here but never shown.
        for (const ShopGoodsRow& goods : _config.getConfig<ShopGoodsRow>()) _items[goods.label].insert(goods.tid);
        add(VIP_SHOP, _config.getConfig<VipShopRow>());
        add(ALLIANCE_SHOP, _config.getConfig<GuildGoodsRow>());
        for (const DailyDealRow& deal : _config.getConfig<DailyDealRow>()) add(DAILY_DEALS, deal.awards);
        // The two gifts are filed as items themselves; what they hold is not unpacked.
        for (const VipRow& level : _config.getConfig<VipRow>()) _items[VIP].insert({level.own_gift, level.day_gift});
    }

    void addDraws() {
        for (const RecruitRow& pool : _config.getConfig<RecruitRow>())
            add(pool.key == RecruitDefine::RECRUIT_TYPE::Skill ? SKILL_DRAWS : HERO_DRAWS, pool.preview);
    }

    // Elites do not count: nobody finds them by searching.
    void addWilds() {
        for (const MonsterRow& monster : _config.getConfig<MonsterRow>())
            if (monster.type != SceneDefine::MONSTER_TYPE::ELITE)
                for (const int gift : {monster.fixed, monster.random, monster.reward}) addGift(SEARCH, gift);
        for (const EquipRow& equipment : _config.getConfig<EquipRow>()) _items[SEARCH].insert(equipment.break_item);
        _items[SEARCH].insert(KingEquipDefine::UPGRADE_ITEM_ID);
        _items[SEARCH].insert(std::begin(KingEquipDefine::EXP_BOOKS), std::end(KingEquipDefine::EXP_BOOKS));
        _items[SEARCH].insert(_config.getSystemParam(Params::EXCHANGE_TOKEN));
    }

    void addAwards() {
        for (const DailyActivityRow& box : _config.getConfig<DailyActivityRow>()) addGift(DAILY_TASKS, box.item);
        for (const TreasureRow& treasure : _config.getConfig<TreasureRow>())
            for (const TreasureLevel& level : treasure.lv) add(ALLIANCE_TREASURES, level.award);
    }

    // Those that come again and again.
    void addEvents() {
        for (const ActivityExchangeRow& offer : _config.getConfig<ActivityExchangeRow>()) add(EVENTS, offer.gives);
        for (const RescueRow& rescue : _config.getConfig<RescueRow>())
            for (const RescueBox& box : rescue.boxes) add(EVENTS, box.awards);
        // The free and the premium award are single lines, so the vector makes them a range that
        // add can walk.
        for (const PassRow& pass : _config.getConfig<PassRow>())
            for (const PassLevel& level : pass.levels) add(WELFARE, std::vector{level.free, level.premium});
    }

    // Only a reference: the config must outlive this object.
    const ConfigManager& _config;
    // Item keys by place, complete once the constructor is done.
    std::map<int, std::set<int>> _items;
};

}  // namespace

std::vector<ItemRow> itemsWithSources(const ConfigManager& config) {
    const Places places(config);
    const Table<ItemRow>& table = config.getConfig<ItemRow>();
    // Works on copies, so the table in the config keeps its own links. Whatever getSource held in
    // a copy is replaced, by an empty list if no place has the item.
    std::vector<ItemRow> items(table.begin(), table.end());
    for (ItemRow& item : items) item.getSource = places.sourcesOf(item);
    return items;
}

}  // namespace corvanth
