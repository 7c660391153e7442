/*
 * Fills elements with a troop's heroes and soldiers, either as a table or as cards. Both forms
 * draw the heroes through showCaptains, and the sight passed to it decides whether a hero can be
 * tapped for details. showHeroPlace is for picking heroes instead and takes the id of one of the
 * player's own.
 */
#include "package/wars/mapmenus/widgets/TroopWidgets.h"

#include "config/Texts.h"
#include "core/utils/Common.h"
#include "core/utils/PathUtil.h"
#include "package/goods/hero/HeroController.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/land/world/model/vo/TroopVo.h"

namespace corvanth {
namespace {

constexpr int TEXT_UNKNOWN_COUNT = 10252;

void showCaptains(Cell in, const TroopVo& troop, TroopSight sight) {
    in.setVisible("wt_captains", troop.hasCaptain());
    in.showList("wt_captains", troop.getCaptainList(), [sight](Cell card, const HeroVo& hero) {
        // A hero whose level is 0 is drawn with 0 stars, whatever its star value says.
        showHeroHead(card.cell("wt_head"), hero.getID(), hero.getLv(), hero.getLv() > 0 ? hero.getStar() : 0);
        showHeroMark(card, hero.isMainHero());
        // The handler keeps its own copy of the hero, since a tap comes long after the list was
        // filled.
        if (sight == TroopSight::Full) card.bindClick([hero] { ctrl<HeroController>().showHeroInfoByInfo(hero); });
    });
}

}  // namespace

void showHeroMark(Cell card, bool leads) {
    card.setImage("img_mark", leads ? "com_hero_type.png" : "com_vice_hero_type.png");
    card.setText("lab_mark", Common::stringInsert(lang(leads ? Texts::MAIN_HERO : Texts::DEPUTY), "\n"));
}

void showHeroPlace(Cell place, int hero, bool leads) {
    showHeroMark(place, leads);
    place.setVisible("wt_empty", !hero);
    place.setVisible("wt_head", hero);
    place.setVisible("btn_delete", hero);
    // Id 0 stands for nobody, so there is no hero to look up and the head stays hidden.
    if (hero) showHeroHead(place.cell("wt_head"), ctrl<HeroController>().getHero(hero));
}

void showTroopSection(Cell section, const TroopVo& troop, std::string_view name, bool withWounded) {
    section.setText("lab_troopName", name);
    section.setText("lab_troopNum", troop.getSurviveNum());
    section.setText("lab_troopWounded", troop.getWoundedNum());
    // The total depends on this troop, the column on the caller. With withWounded true and nobody
    // wounded, the total is hidden but the column stays, with 0 in its rows, so several sections
    // can keep the same columns.
    section.setVisible("wt_troopWounded", troop.getWoundedNum() > 0);
    section.setVisible("lab_woundedTxt", withWounded);
    showCaptains(section, troop, TroopSight::Full);
    section.setVisible("lab_noHeroes", !troop.hasCaptain());
    section.showList("wt_soldiers", troop.getArmyList(), [withWounded](Cell row, const ArmyVo& soldiers, int index) {
        row.setVisible("img_stripe", index % 2 == 0);
        row.setText("lab_kind", soldiers.getName());
        row.setText("lab_survive", soldiers.getHealNum());
        row.setText("lab_wounded", soldiers.getWoundedNum());
        row.setVisible("lab_wounded", withWounded);
    });
}

void showTroopCards(Cell cards, const TroopVo& troop, TroopSight sight) {
    showCaptains(cards, troop, sight);
    cards.showList("wt_soldiers", troop.getArmyList(), [sight](Cell card, const ArmyVo& soldiers) {
        // Only under Scouted does 0 mean unknown; under Full it is a real count and is written as
        // 0.
        const bool unknown = sight == TroopSight::Scouted && soldiers.getHealNum() == 0;
        // Soldiers of level 0 get no picture.
        card.setImage("img_soldier", soldiers.getLv() ? PathUtil::getArmyFullImg(soldiers.getId()) : "");
        card.setText("lab_soldier", soldiers.getShortName());
        card.setText("lab_soldierLv", std::to_string(soldiers.getLv()) + lang(Texts::LEVEL_SUFFIX));
        card.setText("lab_soldierNum", unknown ? lang(TEXT_UNKNOWN_COUNT) : std::to_string(soldiers.getHealNum()));
    });
}

}  // namespace corvanth
