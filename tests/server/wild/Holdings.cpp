/*
 * Writes down a player's possessions as a flat list of lines and compares two such lists to tell
 * what he paid and gained. The constructor walks his features in a fixed order, and one thing may
 * get lines from several of them, such as money from the purse, from work and from marches.
 * Comparing adds up the lines of a thing, so what merely moved from one place to another cancels
 * out. Lines that did not change are skipped in pairs, which works best while both lists keep the
 * same order.
 */
#include "tests/server/wild/Holdings.h"

#include "config/defines/BuffDefine.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/BuildingRows.h"
#include "config/rows/HeroRows.h"
#include "config/rules/HeroTables.h"
#include "protocol/GuildProtocol.h"
#include "server/Content.h"
#include "server/features/army/Hospital.h"
#include "server/features/bag/Bag.h"
#include "server/features/buff/Buffs.h"
#include "server/features/city/City.h"
#include "server/features/equipment/Armoury.h"
#include "server/features/guild/Guild.h"
#include "server/features/guild/Membership.h"
#include "server/features/hero/Heroes.h"
#include "server/features/hero/SkillBank.h"
#include "server/features/march/Marches.h"
#include "server/features/territory/Storehouse.h"
#include "server/features/territory/Territory.h"

namespace corvanth {

using enum Thing::Kind;

// The names are looked up by the number of the kind, so they must stay in the order of
// Thing::Kind, and a new kind needs a name in the same place. An id of 0 is left out: {ITEM, 7}
// reads "item 7", {ENERGY} just "energy".
std::string Thing::text() const {
    constexpr const char* NAMES[] = {"money",
                                     "item",
                                     "energy",
                                     "soldiers",
                                     "wounded",
                                     "skill",
                                     "skill experience",
                                     "equipment",
                                     "alliance points",
                                     "power",
                                     "king's level",
                                     "VIP level",
                                     "hero's growth",
                                     "equipment levels",
                                     "end of buff",
                                     "seconds saved"};
    return NAMES[kind] + (id ? " " + std::to_string(id) : "");
}

std::string Deal::text() const {
    std::string text;
    for (const auto& [thing, amount] : paid) text += thing.text() + ": -" + std::to_string(amount) + "; ";
    for (const auto& [thing, amount] : gained) text += thing.text() + ": +" + std::to_string(amount) + "; ";
    return text;
}

// Takes whatever container yields pairs of type and amount. As a template defined here, it can be
// used in this file only.
void Holdings::addMoney(const auto& money) {
    for (const auto& [type, amount] : money) add({MONEY, static_cast<int>(type)}, amount);
}

Holdings::Holdings(Player& player) : _player(player) {
    _lines.reserve(content(player.world).getConfig<ItemRow>().size());
    for (const pt_item& stack : player.state<Bag>().items()) addItem(stack.tid, stack.num);
    addKing();
    addArmy();
    addHeroes();
    addWork();
    addAbroad();
}

// Scrolls become a skill's experience, and scrolls again when it is forgotten.
void Holdings::addItem(int item, std::int64_t num) {
    // Filled once, from the world of the first player asked about, and used for all later ones;
    // worlds in one process must therefore agree on their scrolls.
    static const std::map<int, int> SCROLLS = [this] {
        std::map<int, int> worth;
        for (const ItemRow* scroll : arranged<HeroTables>(_player.world).getItems(ITEM_SUB_TYPE::SKILL_EXP))
            worth[scroll->key] = scroll->effect_param.at(0);
        return worth;
    }();
    const auto scroll = SCROLLS.find(item);
    // Three scrolls worth 100 each count as 300 of SKILL_EXP, not as three items.
    scroll == SCROLLS.end() ? add({ITEM, item}, num) : add({SKILL_EXP}, num * scroll->second);
}

void Holdings::addKing() {
    const King& king = _player.state<King>();
    for (const MoneyTypeInfo& money : MONEY_TYPES) add({MONEY, static_cast<int>(money.type)}, king.amount(money.type));
    for (const int part : {KING_FIGHT_BUILD, KING_FIGHT_SCIENCE, KING_FIGHT_ARMY}) add({POWER, part}, king.get(part));
    add({ENERGY}, king.get(KING_ENERGY));
    add({MONARCH_LEVEL}, king.get(KING_LEVEL));
    add({VIP_LEVEL}, king.get(KING_VIP_LEVEL));
    add({GUILD_POINTS}, _player.state<Membership>().points());

    // The amount is the moment the buff ends, so prolonging it by 60 seconds shows as a gain of
    // 60. Its running out is no payment, as BUFF_END is not among the goods.
    for (const auto& [family, buff] : _player.state<Buffs>().all()) add({BUFF_END, family}, buff.end);
    for (const auto& [id, piece] : _player.state<Armoury>().all()) {
        // Counted under the item, not under the piece's own id, so two alike pieces add up to 2.
        add({EQUIPMENT, piece.item}, 1);
        add({EQUIPMENT_LEVELS}, piece.level);
    }
}

void Holdings::addArmy() {
    const Army& army = _player.state<Army>();
    // All kinds count alike, at home or away, so sending soldiers out or promoting them changes
    // nothing here.
    add({SOLDIERS}, countOf(army.defenders()) + countOf(army.traps()) + countOf(army.away()));
    add({WOUNDED}, countOf(_player.state<Hospital>().wounded()));
}

void Holdings::addHeroes() {
    const auto& tables = arranged<HeroTables>(_player.world);
    for (const auto& [skill, num] : _player.state<SkillBank>().all()) add({SKILL, skill}, num);
    for (const auto& [id, hero] : _player.state<Heroes>().all()) {
        add({HERO_GROWTH, id}, hero.progress.level + hero.rank);
        for (const auto& [slot, skill] : hero.skills) {
            if (slot == HeroDefine::MAIN_SKILL_SLOT) continue;
            // A learned skill counts like a copy in the SkillBank, so teaching it to a hero is
            // neither a payment nor a gain.
            add({SKILL, skill.id}, 1);
            add({SKILL_EXP}, skill.exp);
            const int quality = content(_player.world).getConfig<HeroSkillRow>(skill.id).quality;
            // Adds what the earlier levels cost: a skill of level 3 with 40 experience counts as
            // the cost of level 1, that of level 2 and 40.
            for (int level = 1; level < skill.level; ++level)
                add({SKILL_EXP}, tables.getSkillLevel(quality, level)->exp);
        }
    }
}

void Holdings::addWork() {
    for (const CityLandRow& land : content(_player.world).getConfig<CityLandRow>()) {
        const Job* job = _player.state<City>().jobAt(land.key);
        if (!job) continue;
        addMoney(job->price.money);
        for (const AwardLine& line : job->price.items) addItem(line.tid, line.num);
        // The wounded under treatment are counted here, those in the hospital in addArmy and those
        // on the march in addAbroad.
        add({WOUNDED}, valueIn(job->detail, BUILD_CURING_NUM));
        // A job of 3600 seconds that ends 3000 after its start has saved 600. The id keeps the
        // savings of different jobs apart.
        add({SECONDS_SAVED, job->id}, job->seconds - (job->end - job->start));
    }
}

void Holdings::addAbroad() {
    for (const March* march : _player.world.state<Marches>().of(_player)) {
        addMoney(march->freight);
        addMoney(march->plunder);
        add({ENERGY}, march->energy);
        add({WOUNDED}, countOf(march->troop.wounded));
    }
    Guild* guild = guildOf(_player);
    if (const Storehouse* storehouse = guild ? guild->state<Territory>().storehouse() : nullptr)
        addMoney(storehouse->goodsOf(_player));
}

Deal Holdings::since(const Holdings& before) const {
    // Most lines are as they were, and in the same place.
    std::map<Thing, std::int64_t> changes;
    for (std::size_t i = 0; i < std::max(_lines.size(), before._lines.size()); ++i) {
        const Line* is = i < _lines.size() ? &_lines[i] : nullptr;
        const Line* was = i < before._lines.size() ? &before._lines[i] : nullptr;
        if (is && was && is->thing == was->thing && is->amount == was->amount) continue;
        // One new line shifts those behind it, which then differ by place alone. Each is added
        // once and subtracted once, so it comes to 0 and drops out below.
        if (is) changes[is->thing] += is->amount;
        if (was) changes[was->thing] -= was->amount;
    }

    Deal deal;
    for (const auto& [thing, change] : changes) {
        if (change > 0) deal.gained[thing] = change;
        // Losses count as payment only for goods: 100 money less and 20 power less is a payment of
        // 100 money, and the power is not mentioned.
        if (change < 0 && thing.isGoods()) deal.paid[thing] = -change;
    }
    return deal;
}

bool Holdings::hasDebts() const {
    // Looks at single lines, so a debt in one place is not hidden by plenty of the same thing in
    // another.
    return std::ranges::any_of(_lines, [](const Line& line) { return line.amount < 0; });
}

}  // namespace corvanth
