/*
 * Keeps a player's talent pages and skill uses, and turns them into one list of bonuses. Each
 * request checks everything it can refuse before it changes a page, then calls countBonuses, which
 * rebuilds the list from the page in use and the skills still in effect. A skill must be taught by
 * a talent on the page in use, but its cooldown belongs to the player and outlives a change of
 * page. Timed bonuses end through a recount that useSkill books on the world's clock.
 */
#include "server/features/talents/Talents.h"

#include <algorithm>

#include "config/Texts.h"
#include "config/defines/BuildDefine.h"
#include "protocol/KingProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Saving.h"
#include "server/features/bag/Bag.h"
#include "server/features/bag/Trade.h"
#include "server/features/city/City.h"
#include "server/features/king/Bonuses.h"
#include "server/features/march/Marches.h"
#include "server/features/monarch/Energy.h"
#include "server/features/realm/PlayerCity.h"

namespace corvanth {
namespace {

using namespace KingSkillDefine;

// Reasons handed to refuseUnless. The values count up from the first, so PAGE_LOCKED is 509008; a
// new entry in the middle would shift all those after it.
enum Text {
    NO_POINTS = 509001,
    PAGE_NOT_IN_USE,
    TALENT_CLOSED,
    COOLING_DOWN,
    NOT_LEARNED,
    NOTHING_TO_HARVEST,
    NO_MARCHES,
    PAGE_LOCKED
};

// Gives the output of the given hours at once. Bonuses raise the base output only, and the city's
// boost is added flat: with output 100, boost 10 and 2 hours, 200 is raised and then 20 added. A
// building type without base output is skipped, boost and all.
void harvest(Player& player, int hours) {
    Money yields;
    const City& city = player.state<City>();
    for (const auto& kind : BuildDefine::RES_BUILDTYPE)
        if (const std::int64_t output = city.baseOutput(kind.type))
            yields[kind.money] = player.state<Bonuses>().raise(output * hours, outputAttribute(kind.money)) +
                                 std::int64_t{city.boostOf(kind.type)} * hours;
    // Refused before anything is gained, so useSkill never gets as far as noting the use.
    refuseUnless(!yields.empty(), NOTHING_TO_HARVEST);
    SC_GET_AWARD shown;
    for (const auto& [money, amount] : yields) {
        player.state<King>().gain(money, amount);
        shown.award_list.push_back({static_cast<int>(money), amount});
    }
    player.send(shown);
    // A second pass, so that whoever listens finds all the yields already credited and the award
    // message already sent.
    for (const auto& [money, amount] : yields) player.world.announce(Deed::Harvested{player, money, amount});
}

void recall(Player& player) {
    Marches& marches = player.world.state<Marches>();
    refuseUnless(!marches.of(player).empty(), NO_MARCHES);
    marches.bringAllHome(player);
}

}  // namespace

// The table gives each page its first state. The row marked IN_USE also sets _inUse, which other
// methods look up with at(), so the table needs such a row; if there were several, the last would
// win.
Talents::Talents(Player& player) : _player(player) {
    for (const TalentPageRow& row : content(player.world).getConfig<TalentPageRow>()) {
        _pages[row.key].state = static_cast<PageState>(row.state);
        if (row.state == IN_USE) _inUse = row.key;
    }
}

// The gate for page numbers that come from a client. The page must exist before at() may be used
// on it; the reference stays valid because map nodes do not move.
Talents::Page& Talents::asked(int page) {
    refuseUnless(_pages.contains(page));
    refuseUnless(_pages.at(page).state != LOCKED, PAGE_LOCKED);
    return _pages.at(page);
}

// Each page has the whole budget of the king's level to itself. If the level's row grants 10
// points and the page holds talents at 3 and 2, then 5 are left, whatever the other pages have
// spent.
int Talents::pointsLeft(int page) const {
    const int level = static_cast<int>(_player.state<King>().get(KING_LEVEL));
    int points = content(_player.world).getConfig<KingLevelRow>(level).talent_point;
    for (const auto& [talent, spent] : _pages.at(page).levels) points -= spent;
    return points;
}

void Talents::learn(int page, int talent, bool allLevels) {
    TalentLevels& levels = asked(page).levels;
    const TalentRow& row = rowAsked<TalentRow>(_player.world, talent);
    const int missing = row.level - levelIn(levels, talent), points = pointsLeft(page);
    refuseUnless(page == _inUse, PAGE_NOT_IN_USE);
    refuseUnless(missing > 0, Texts::HIGHEST_LEVEL);
    refuseUnless(isTalentOpen(content(_player.world), levels, row), TALENT_CLOSED);
    refuseUnless(points > 0, NO_POINTS);
    // The checks above leave missing and points at 1 or more, so at least one level is gained.
    // With a top level of 5, 2 learned and 2 points left, ALL_LEVELS adds min(3, 2) and ends at 4.
    // The entry is made only now, as reset takes an empty map to mean that nothing was learned.
    levels[talent] += allLevels ? std::min(missing, points) : 1;
    countBonuses();
    _player.world.announce(Deed::TalentLearned{_player, talent, levels[talent]});
}

// Only a page in state NOT_BOUGHT costs anything, and that is waived from VIP_FEER_LVL upwards.
// Payment comes before any state changes, so a refused payment leaves the old page in use.
void Talents::activate(int page) {
    Page& next = asked(page);
    if (next.state == NOT_BOUGHT && _player.state<King>().get(KING_VIP_LEVEL) < VIP_FEER_LVL)
        pay(_player, inCoins(content(_player.world).getConfig<TalentPageRow>(page).activate_cost));
    // The old page is set first: if the page asked for is already in use, both lines touch the
    // same one and it must end as IN_USE.
    _pages.at(_inUse).state = BOUGHT;
    next.state = IN_USE;
    _inUse = page;
    countBonuses();
}

// Works on any unlocked page, in use or not. The reset item is used up if the bag holds enough,
// otherwise the price is paid in coins. The levels go only after that, and an empty page is
// refused so that nobody pays for nothing.
void Talents::reset(int page) {
    TalentLevels& levels = asked(page).levels;
    refuseUnless(!levels.empty());
    const TalentPageRow& row = content(_player.world).getConfig<TalentPageRow>(page);
    const bool hasItems = _player.state<Bag>().count(row.tid) >= row.num;
    hasItems ? useUp(_player, {{row.tid, row.num}}) : pay(_player, inCoins(row.price));
    levels.clear();
    countBonuses();
}

void Talents::useSkill(int skill) {
    const KingSkillRow& row = rowAsked<KingSkillRow>(_player.world, skill);
    const auto teaches = [&](const auto& learned) {
        return content(_player.world).getConfig<TalentRow>(learned.first).skill_id == skill;
    };
    const int now = _player.world.clock.seconds();
    refuseUnless(std::ranges::any_of(_pages.at(_inUse).levels, teaches), NOT_LEARNED);
    // The skill is ready in the very second its cooldown ends: used at 1000 with a cooldown of 60,
    // it is refused at 1059 and allowed at 1060.
    refuseUnless(!_uses.contains(skill) || _uses.at(skill).cooldownEnd <= now, COOLING_DOWN);
    act(row);
    const Use& use = _uses[skill] = {now + row.cooldown, now + row.duration};
    _player.send(SC_UPDATE_KING_SKILL_CD{{{skill, use.cooldownEnd, use.effectEnd}}});
    if (row.bonuses.empty()) return;
    countBonuses();
    // At effectEnd the use no longer counts, since countBonuses skips any whose end is not later
    // than now; this recount is what takes the bonus away.
    _player.world.clock.at(use.effectEnd, errand<&Talents::countBonuses>(_player));
}

// A skill that could do nothing is refused, and so keeps its turn.
void Talents::act(const KingSkillRow& skill) {
    // A skill whose key matches none of these does nothing here and works through the bonuses of
    // its row alone.
    if (skill.key == HARVEST) harvest(_player, skill.amount);
    if (skill.key == RECALL) recall(_player);
    if (skill.key == REST) _player.state<Energy>().gain(skill.amount);
    if (skill.key == DUEL) _player.state<Home>().mayDuelUntil = _player.world.clock.seconds() + skill.duration;
}

// Builds the list from nothing each time instead of adding and subtracting, so it may be called at
// any moment and as often as needed. Talents that teach a skill add nothing themselves; the
// skill's own bonuses count while it lasts.
void Talents::countBonuses() {
    constexpr int FINER = 100;  // the table counts percents in ten-thousandths, bonuses in hundredths
    const ConfigManager& tables = content(_player.world);
    Bonuses::List bonuses;
    for (const auto& [talent, level] : _pages.at(_inUse).levels)
        if (const TalentRow& row = tables.getConfig<TalentRow>(talent); !row.isSkill())
            bonuses[row.attribute] += row.display * level / (row.isPercent == 0 ? FINER : 1);
    for (const auto& [skill, use] : _uses) {
        // An ended use stays in the map, because its cooldown may still be running and the panel
        // lists it.
        if (use.effectEnd <= _player.world.clock.seconds()) continue;
        for (const KingSkillBonus& bonus : tables.getConfig<KingSkillRow>(skill).bonuses)
            bonuses[bonus.type] += bonus.value;
    }
    _player.state<Bonuses>().set(BonusSource::Talents, std::move(bonuses));
}

// A page opens when the city's level and the VIP level both reach its row's values; equal is
// enough. Only LOCKED pages are touched, so a page already bought or in use is never set back.
void Talents::unlockPages() {
    const King& king = _player.state<King>();
    bool hasChanged = false;
    for (auto& [id, page] : _pages) {
        const TalentPageRow& row = content(_player.world).getConfig<TalentPageRow>(id);
        if (page.state != LOCKED || king.get(KING_MAINCITY_LEVEL) < row.main_city_lvl ||
            king.get(KING_VIP_LEVEL) < row.vip)
            continue;
        page.state = NOT_BOUGHT;
        hasChanged = true;
    }
    if (hasChanged) tellAll();
}

void Talents::tellAll() const {
    SC_PLAYER_TALENT_PANEL panel;
    for (const auto& [id, page] : _pages) {
        panel.talent_page_list.push_back({id, pointsLeft(id), page.state});
        for (const auto& [talent, level] : page.levels)
            panel.talent_page_list.back().talent_list.push_back({talent, level});
    }
    for (const auto& [skill, use] : _uses) panel.cd_list.push_back({skill, use.cooldownEnd, use.effectEnd});
    _player.send(panel);
}

// Fits saved data to the present tables. A page that the save does not know comes in LOCKED,
// whatever its row says, until unlockPages next runs. Unknown pages, talents and skills are
// dropped, because the other methods look up their rows by the saved ids.
void Talents::tidyAfterLoading() {
    for (const TalentPageRow& row : content(_player.world).getConfig<TalentPageRow>())
        if (!_pages.contains(row.key)) _pages[row.key].state = LOCKED;
    dropUnknown<TalentPageRow>(_player.world, _pages);
    for (auto& [id, page] : _pages) dropUnknown<TalentRow>(_player.world, page.levels);
    dropUnknown<KingSkillRow>(_player.world, _uses);
}

KEPT(Player, Talents)

}  // namespace corvanth
