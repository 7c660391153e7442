/*
 * Lets the player put a march together from heroes and soldiers, by hand, by a rule or from a
 * saved formation, and sends it. The choice lives in _plan, which active() makes anew; handlers
 * change the plan first and then redraw the parts that read from it. _formation is the number of
 * the formation the choice was taken from, or 0. An order passes through setOut(), order() and
 * send(), and each of the first two may stop to ask the player something.
 */
#include "package/wars/mapmenus/view/marches/TroopSelectSoldierView.h"

#include <algorithm>

#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/ArmyEvents.h"
#include "core/events/BagEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/events/ShopEvents.h"
#include "core/events/WarEvents.h"
#include "core/managers/UIManager.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/Common.h"
#include "core/utils/TimeUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/global/Guidance.h"
#include "package/common/global/model/KingData.h"
#include "package/common/loading/LoadingController.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/buff/model/BuffModel.h"
#include "package/goods/hero/HeroController.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/land/army/model/ArmyModel.h"
#include "package/land/army/widgets/SoldierWidgets.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/wars/mapmenus/PopupController.h"
#include "package/wars/mapmenus/model/Gathering.h"
#include "package/wars/mapmenus/model/PopupDefine.h"
#include "package/wars/mapmenus/view/marches/TroopSelectTypeView.h"
#include "package/wars/mapmenus/widgets/MapTexts.h"
#include "package/wars/mapmenus/widgets/TroopWidgets.h"
#include "package/wars/warflag/WarFlagController.h"
#include "package/wars/warflag/widgets/FormationTabs.h"
#include "platform/widget/CountPicker.h"
#include "platform/widget/ListView.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {
namespace {

constexpr int TEXT_SURE_TO_WIN = 10126, TEXT_LIKELY_TO_WIN = 10127, TEXT_EVEN = 10128, TEXT_LIKELY_TO_LOSE = 10129,
              TEXT_SURE_TO_LOSE = 10130;
constexpr int TEXT_TARGET = 10045, TEXT_CLEAR = 10055, TEXT_MONSTER_SPEED = 10070, TEXT_FILL = 10075,
              TEXT_LOAD_HELP = 10085, TEXT_RALLY = 28042;
constexpr int TEXT_HERO_REPLACED = 10295, TEXT_HERO_MISSING = 10296, TEXT_SOLDIERS_SHORT = 10297,
              TEXT_TAKE_DEFENDERS = 10298, TEXT_EDIT_FORMATION = 10299, TEXT_TOO_LATE = 28029, TEXT_TOO_WEAK = 29056;

struct OddsLook {
    int text;
    nx::ColourValue color;
};
// showOdds() uses the value of Odds as the index, so the rows must stay in the order of that enum,
// from best to worst.
constexpr OddsLook ODDS[] = {{TEXT_SURE_TO_WIN, ColorUtil::GREEN},
                             {TEXT_LIKELY_TO_WIN, ColorUtil::GREEN},
                             {TEXT_EVEN, ColorUtil::WHITE},
                             {TEXT_LIKELY_TO_LOSE, ColorUtil::RED},
                             {TEXT_SURE_TO_LOSE, ColorUtil::RED}};

// Slots count from 0 but the widgets from 1: slot 0 is wt_hero1.
std::string slotName(int slot) { return "wt_hero" + std::to_string(slot + 1); }
std::string grouped(std::int64_t number) { return Game->UIUtil.splitNumByKilo(number); }

// Each kind of shortfall gets its own tip, so up to three can appear. Missing soldiers share one,
// their names joined by commas.
void tell(const MarchPlan::Shortfall& shortfall) {
    if (shortfall.heroReplaced) showTips(lang(TEXT_HERO_REPLACED));
    if (shortfall.heroMissing) showTips(lang(TEXT_HERO_MISSING));
    std::string kinds;
    for (const int soldier : shortfall.soldiers)
        kinds += (kinds.empty() ? "" : ",") + ArmySoldierBaseVo(soldier).getFullName();
    if (!kinds.empty()) showTips(lang(TEXT_SOLDIERS_SHORT, kinds));
}

}  // namespace

void TroopSelectSoldierView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    for (int slot = 0; slot < MarchPlan::HERO_SLOTS; ++slot) {
        const Cell place = cell(slotName(slot));
        place.bindClick([this, slot] { chooseHero(slot); });
        place.bindClick("btn_delete", [this, slot] {
            // Hero 0 stands for an empty slot.
            _plan->setHero(slot, 0);
            showHeroes();
            showFigures();
        });
    }
    // Both buttons lead to the same buff, which showFigures() also marks beside the limit and the
    // load.
    for (const Name button : {"btn_addLimit", "btn_addLoad"})
        bindClick(button, [] { ctrl<PopupController>().showUseBuff(BuffDefine::TroopLimitAugment); });
    for (const Name button : {"wt_gathering/btn_help", "wt_enemyCity/btn_help"})
        bindClick(button,
                  [] { ctrl<TipsController>().openTipsHelpView(lang(Texts::EXPLANATION), lang(TEXT_LOAD_HELP)); });
    bindClick("btn_addEnergy", [] { ctrl<TipsController>().openGetEnergyView(); });
    bindClick("wt_attributes", [this] { ctrl<SceneController>().reqTroopAttrDetail(_plan->getDetailRequest()); });
    bindClick("btn_more", [this] { showPropPanel(get("wt_moreFormations")); });
    bindClick("btn_rule", [this] { Game->UI.openUI<TroopSelectTypeView>(nullptr, _plan->getRule()); });
    bindClick("btn_clear", &TroopSelectSoldierView::onClickClear);
    // A tap by the player passes true, so that he is asked before a fight he will probably lose;
    // the guide's start passes false.
    bindClick("btn_start", [this] { setOut(true); });
}

void TroopSelectSoldierView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::CHANE_SELECT_TROOP_TYPE, &TroopSelectSoldierView::onRuleChange);
    addGlobalEventHandler(Event::UPDATE_ENERGY, &TroopSelectSoldierView::showEnergy);
    addGlobalEventHandler(Event::UpdateArmyView, &TroopSelectSoldierView::onArmyChange);
    addGlobalEventHandler(Event::UPDATE_FIGHT_ARMY_NUM, &TroopSelectSoldierView::showFigures);
    // The figures are read from the plan again here, so that a buff that comes or ends while the
    // screen is open shows in them.
    addGlobalEventHandler(Event::BUFF_DATA_UPDATE, &TroopSelectSoldierView::showFigures);
    addGlobalEventHandler(Event::VIP_DATA_UPDATE, &TroopSelectSoldierView::showFormations);
}

void TroopSelectSoldierView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("titlename_march_pictxt.png");
    setText("wt_pet/lab_mark", Common::stringInsert(lang(Texts::PET), "\n"));
    setText("wt_dragon/lab_mark", Common::stringInsert(lang(Texts::DRAGON), "\n"));
}

void TroopSelectSoldierView::active(SceneBaseVo* target, int rallyChoice) {
    // True only if the target ends a shield and the player has one at this moment. order() then
    // does not ask a second time.
    _mayEndShield = target->endsShield() && ctrl<SceneController>().hasShield();  // he was asked on the way here
    // Replaces the plan of an earlier opening, so nothing chosen there is carried over. It has to
    // come before the show calls, which all read from it.
    _plan.emplace(MarchGoal(*target, rallyChoice));
    // Listeners get a pointer into _plan. It is good only until the next emplace() or the end of
    // this view, so they must not keep it longer.
    fireGlobalEvent(Event::MarchPlanned, &*_plan);
    _formation = 0;
    showTarget();
    showAll();
    offerStart();
    offerToGuide(*this, slotName(0));
}

// --- showing --------------------------------------------------------------------------------------------------------

void TroopSelectSoldierView::showAll() {
    showFormations();
    showHeroes();
    showSoldiers();
    showFigures();
}

void TroopSelectSoldierView::showTarget() {
    const MarchGoal& goal = _plan->getGoal();
    setText("rlab_target", lang(TEXT_TARGET) + ColorUtil::getOrangeTxt(goal.getName()));
    setVisible("wt_monster", goal.getEnergyCost() > 0);
    setVisible("wt_gathering", goal.yieldsResources());
    setVisible("wt_enemyCity", goal.isEnemyCity());
    if (goal.yieldsResources()) setImage("img_resource", Gathering::getIcon(goal.getTarget().getSubType()));
    // A rally comes first, then aid to an ally's city; every other goal gets the plain label.
    setText("btn_start", lang(goal.startsRally()  ? TEXT_RALLY
                              : goal.isAllyCity() ? Texts::SOLDIER_AID
                                                  : MapTexts::SET_OUT));
    showEnergy();
}

void TroopSelectSoldierView::showEnergy() {
    const int energy = kingData().energy, cost = _plan->getGoal().getEnergyCost();
    // Exactly enough counts as enough, as in hasEnergy(): 10 of 10 is green, 9 of 10 red.
    const Markup own = energy >= cost ? ColorUtil::getGreenTxt(energy) : ColorUtil::getRedTxt(energy);
    setText("rlab_energy", own + "/" + std::to_string(cost));
}

void TroopSelectSoldierView::showFormations() {
    showFormationTabs(*this, _formation, _formation, [this](int number) {
        hidePropPanel();
        chooseFormation(number);
    });
}

void TroopSelectSoldierView::showHeroes() {
    for (int slot = 0; slot < MarchPlan::HERO_SLOTS; ++slot)
        showHeroPlace(cell(slotName(slot)), _plan->getHero(slot), slot == 0);
    // The bonus line serves two kinds of goal: gathering speed on a resource field, march speed
    // against a monster. For other goals it is hidden, though its text is still set.
    const bool isField = _plan->getGoal().getTarget().isResType();
    setText("lab_heroPower", grouped(_plan->getHeroPower()));
    setVisible("wt_heroBonus", isField || _plan->getGoal().isMonster());
    setText("lab_heroBonusTxt", lang(isField ? Texts::GATHERING_SPEED : TEXT_MONSTER_SPEED));
    setText("lab_heroBonus",
            "+" + MapTexts::percent(isField ? _plan->getGatheringBonus() : _plan->getMonsterSpeedBonus()));
}

void TroopSelectSoldierView::showSoldiers() {
    const PopupDefine::RuleLook& rule = PopupDefine::getRuleLook(_plan->getRule());
    setImage("img_rule", rule.norImg);
    setText("lab_rule", lang(rule.text));
    showList("lv_soldiers", _plan->getSoldiers(), &TroopSelectSoldierView::showSoldier);
}

void TroopSelectSoldierView::showSoldier(Cell row, const ArmySoldierBaseVo& soldier) {
    const int id = soldier.getID();
    showSoldierRow(row, id, _plan->getCount(id), soldier.getInCityNum(), [this, row, id](int wanted) {
        auto& picker = row.get<nx::CountPicker>("wt_count");
        // The plan has the last word on the count, and the picker shows what it returns: if 500
        // are wanted and the plan answers 300, the picker goes to 300. A negative step takes the
        // path of removeOne() and ignores the wanted number.
        picker.setCount(picker.getStep() < 0 ? _plan->removeOne(id) : _plan->setCount(id, wanted));
        // A count changed by hand no longer matches the saved formation, so its tab loses the
        // mark.
        markFormation(0);
        showFigures();
    });
}

void TroopSelectSoldierView::showFigures() {
    const int total = _plan->getTotal();
    setText("lab_power", grouped(_plan->getPower()));
    setText("lab_load", grouped(_plan->getLoad()));
    setText("lab_carried", grouped(_plan->getCarriedAmount()));
    setText("rlab_count", ColorUtil::getColorTxt(grouped(total), "#f8f993") + "/" + grouped(_plan->getLimit()));
    for (const Name mark : {"img_limitBuff", "img_loadBuff"})
        setVisible(mark, model<BuffModel>().getIsHaveBuffByFid(BuffDefine::TroopLimitAugment));
    // One button with two roles: it clears when soldiers are chosen and fills when none are.
    // onClickClear() tests the same total, so the two must change together.
    setText("btn_clear", lang(total > 0 ? TEXT_CLEAR : TEXT_FILL));
    setText("btn_start/lab_detail", TimeUtil::getHMSByTime2(_plan->getSeconds()));
    // Without speed there is no march to send; offerStart() uses the same test for the guide.
    setWidgetEnabled("btn_start", _plan->getSpeed() > 0);
    showOdds();
}

void TroopSelectSoldierView::showOdds() {
    const auto odds = _plan->getOdds();
    // Some goals have no odds, and the label is then hidden instead of showing an old text.
    setVisible("lab_odds", odds.has_value());
    if (!odds) return;
    const OddsLook& look = ODDS[static_cast<int>(*odds)];
    setText("lab_odds", lang(look.text), look.color);
}

// --- choosing -------------------------------------------------------------------------------------------------------

void TroopSelectSoldierView::chooseHero(int slot) {
    const auto take = [this, slot](int hero) {
        // Neither a chooser left without a hero nor the hero already in this slot changes
        // anything, so the formation's mark stays.
        if (!hero || hero == _plan->getHero(slot)) return;
        _plan->setHero(slot, hero);
        markFormation(0);
        showHeroes();
        showFigures();
        offerStart();
    };
    const MarchGoal& goal = _plan->getGoal();
    ctrl<HeroController>().openHeroChooseView({.type = goal.getHeroAct(),
                                               .id = _plan->getHero(slot),
                                               .excludeList = _plan->getHeroes(),
                                               .callback = opening().guard(take),
                                               .target_type = goal.getTarget().getType(),
                                               .target_subtype = goal.getTarget().getSubType(),
                                               .soldier = model<ArmyModel>().getMaxInNumArmyId()});
}

void TroopSelectSoldierView::markFormation(int number) {
    // Stores the new number and compares the old one: going from 2 to 0 redraws the tabs, from 0
    // to 0 does not. That spares a redraw on every further step of a picker.
    if (std::exchange(_formation, number) != number) showFormations();
}

// Only a formation that is at hand and has been set up reaches the plan. One beyond the number of
// teams, or without a record, goes to reqGetFormation(); one not yet edited leads to the editor
// after a question. In both cases the current choice stays as it is.
void TroopSelectSoldierView::chooseFormation(int number) {
    const auto& formations = ctrl<WarFlagController>();
    const WarFlagTeamSettingVo* formation = formations.getModel().getTeamSetting(number);
    if (number > formations.getTeamNum() || !formation) return formations.reqGetFormation(number);
    if (!formation->isModefy())
        return confirm(lang(TEXT_EDIT_FORMATION), [number] { ctrl<WarFlagController>().openSetTeamerView(number); });

    // Empty slots hold 0 and are passed over before the hero is looked up.
    const auto defends = [](int hero) { return hero && ctrl<HeroController>().getHero(hero).isDefense(); };
    if (std::ranges::none_of(formation->getHeroList(), defends)) return applyFormation(number, true);
    confirm({.msg = lang(TEXT_TAKE_DEFENDERS),
             .okCallBack = [this, number] { applyFormation(number, true); },
             .cancelCallBack = [this, number] { applyFormation(number, false); }});
}

void TroopSelectSoldierView::applyFormation(int number, bool takeDefenders) {
    // Looks the formation up again by its number, because a question may have stood open since
    // chooseFormation(). The record must exist, as that method has checked. The plan is already
    // changed when the tips are shown.
    tell(_plan->applyFormation(*model<WarFlagModel>().getTeamSetting(number), takeDefenders));
    _formation = number;
    showAll();
}

void TroopSelectSoldierView::autoSelectByRule(int rule) {
    _plan->autoSelectByRule(rule);
    // Set directly and not through markFormation(), since showAll() draws the tabs anyway.
    _formation = 0;
    showAll();
}

void TroopSelectSoldierView::onRuleChange(int rule) {
    // Choosing the current rule again does nothing, so it cannot wipe out counts set by hand.
    if (rule != _plan->getRule()) autoSelectByRule(rule);
}

void TroopSelectSoldierView::onClickClear() {
    // The fill half of the button: with no soldiers chosen, the current rule picks them.
    if (_plan->getTotal() == 0) return autoSelectByRule(_plan->getRule());
    _plan->clear();
    _formation = 0;
    showAll();
}

void TroopSelectSoldierView::offerStart() {
    const auto start = [this] {
        // Without energy setOut() opens the energy screen instead of sending the march, so the
        // guide ends here.
        if (!hasEnergy()) guidance().giveUp();
        setOut(false);
        closeUI();
    };
    offerToGuide(*this, {.name = "btn_start",
                         .find = [this] { return _plan->getSpeed() ? find("btn_start") : nullptr; },
                         .onTap = start});
}

bool TroopSelectSoldierView::hasEnergy() const { return kingData().energy >= _plan->getGoal().getEnergyCost(); }

// Checks run from the firm one to the mild ones: missing energy stops the order, while poor odds
// or a late arrival only need the player's consent. In each case order() is what follows.
void TroopSelectSoldierView::setOut(bool asksIfWeak) {
    const MarchGoal& goal = _plan->getGoal();
    if (!hasEnergy()) return ctrl<TipsController>().openGetEnergyView();
    // Even odds pass without a question, the two losing ones ask. A plan without odds asks nothing
    // either, because an empty optional compares as less than any value.
    if (asksIfWeak && goal.getTarget().isNormalMonster() && _plan->getOdds() > Odds::Even)
        return confirm(lang(TEXT_TOO_WEAK), [this] { order(); });
    // Compares the march time with what is left of the rally: 400 seconds against 300 asks,
    // exactly 300 does not.
    if (goal.getRally() && _plan->getSeconds() > goal.getRally()->getResidueTime())
        return confirm(lang(TEXT_TOO_LATE), [this] { order(); });
    order();
}

void TroopSelectSoldierView::order() {
    // The goal is asked again here, not remembered from active(), so a change since then is
    // noticed. send() runs directly or from the answer to the shield question, never both.
    const MarchGoal& goal = _plan->getGoal();
    // A foe may have come to the place since the way here was chosen.
    if (goal.endsShield() && !_mayEndShield)
        return ctrl<SceneController>().askToEndShield([this] { send(); }, opening());
    send();
}

// Aid and the way to a rally can be ordered from the city: the player sees them set out.
void TroopSelectSoldierView::send() {
    const auto& scene = ctrl<SceneController>();
    scene.checkMarchesKnown();  // before anything closes
    gameNetwork().checkPayment("a march");
    // The order is taken now and stored in the callback, which may run after this view has closed;
    // it must therefore not touch _plan or this.
    const auto march = [order = _plan->getOrder(), &scene] {
        if (!scene.areMarchesKnown())  // the line went down on the way to the world
            return ctrl<LoadingController>().setCloseCallback([] { showTips(lang(Texts::MARCH_LOST)); });
        // The plan may give no order, and then nothing is requested.
        if (order) scene.reqMarchArmy(*order);
    };
    // Aid and rallies go through inWorld() with the callback; other goals run it right here.
    _plan->getGoal().isAllyCity() || _plan->getGoal().getRally() ? ctrl<PopupController>().inWorld(march) : march();
    // Comes last, since closing the dialogs closes this screen too and the plan is needed until
    // then.
    Game->UI.closeAllDialogOpenUI();
}

// A finger or words on a row must not go on in the one that takes its place.
void TroopSelectSoldierView::onArmyChange() {
    const auto hasLeft = [](const ArmySoldierBaseVo& kind) { return kind.getInCityNum() == 0; };
    // Tested before followCity(), while the plan still has the list the rows were drawn from. If a
    // kind has run out, the rows are dropped and showSoldiers() builds them afresh.
    if (std::ranges::any_of(_plan->getSoldiers(), hasLeft)) get<nx::ListView>("lv_soldiers").updateItemCount(0);
    // When the plan reports true, the choice no longer counts as the saved formation.
    if (_plan->followCity()) markFormation(0);
    showSoldiers();
    showFigures();
}

}  // namespace corvanth
