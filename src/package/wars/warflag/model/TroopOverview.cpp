/*
 * Turns the army into flat rows that a list can show one after another. inCity gives defenders,
 * soldiers and traps, each under a heading and with a note if there are none; onMarches gives a
 * title, the heroes and the soldiers of each troop that is out. Both read the models afresh on
 * each call and keep nothing.
 */
#include "package/wars/warflag/model/TroopOverview.h"

#include "core/utils/Common.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/hero/model/HeroModel.h"

namespace corvanth::TroopOverview {
namespace {

constexpr int TEXT_DEFENDERS = 51001, TEXT_NO_DEFENDERS = 56504, TEXT_SOLDIERS = 56505, TEXT_TRAPS = 56506;
constexpr int TEXT_MARCH = 56508, TEXT_NO_SOLDIERS = 56510, TEXT_NO_TRAPS = 56511;
constexpr std::size_t HEROES_IN_ROW = 2, SOLDIERS_IN_ROW = 4;

// Heroes after the second are dropped, and an empty list adds no row.
void addHeroes(std::vector<Row>& rows, std::vector<HeroVo> heroes) {
    while (heroes.size() > HEROES_IN_ROW) heroes.pop_back();
    if (!heroes.empty()) rows.push_back({.kind = Row::Heroes, .heroes = std::move(heroes)});
}

void addSoldiers(std::vector<Row>& rows, const std::vector<SoldierGroup>& groups) {
    for (const SoldierGroup& group : groups)
        for (std::size_t i = 0; i < group.list.size(); ++i) {
            // The index starts again with each group, so groups never share a row: 5 and 2
            // soldiers kinds give rows of 4, 1 and 2. Index 0 opens a row too, so back() below is
            // one made here.
            if (i % SOLDIERS_IN_ROW == 0) rows.push_back({Row::Soldiers});
            rows.back().soldiers.push_back(group.list[i]);
        }
}

void addSection(std::vector<Row>& rows, std::string heading, const std::vector<SoldierGroup>& groups, int emptyText) {
    rows.push_back({Row::Heading, std::move(heading)});
    if (groups.empty()) rows.push_back({Row::Note, lang(emptyText)});
    addSoldiers(rows, groups);
}

}  // namespace

std::vector<Row> inCity() {
    std::vector<Row> rows{{Row::Heading, lang(TEXT_DEFENDERS)}};
    std::vector<HeroVo> defenders = model<HeroModel>().getDefenseHeroInfoList();
    if (defenders.empty()) rows.push_back({Row::Note, lang(TEXT_NO_DEFENDERS)});
    addHeroes(rows, std::move(defenders));

    addSection(rows, lang(TEXT_SOLDIERS) + std::to_string(ArmyTroops::getArmyAllNumInCity()),
               ArmyTroops::getArmyListShowInWarFlag(ArmyTroops::SOLDIERS_IN_CITY), TEXT_NO_SOLDIERS);
    const std::string mostTraps = std::to_string(kingData().getAttrValue(KING_TRAP_MAX));
    addSection(rows, lang(TEXT_TRAPS) + std::to_string(ArmyTroops::getTrapAllNum()) + "/" + mostTraps,
               ArmyTroops::getArmyListShowInWarFlag(ArmyTroops::TRAPS), TEXT_NO_TRAPS);
    return rows;
}

std::vector<Row> onMarches() {
    std::vector<Row> rows;
    for (const TroopOut& troop : ArmyTroops::getTroopsOut()) {
        rows.push_back({Row::Title, lang(TEXT_MARCH, troop.marchId, Common::getMoneyUnit2(troop.allNum))});
        addHeroes(rows, troop.heroList);
        addSoldiers(rows, troop.army_list);
    }
    // With no troop out the list stays empty, and the screen shows wt_noMarches by that.
    return rows;
}

}  // namespace corvanth::TroopOverview
