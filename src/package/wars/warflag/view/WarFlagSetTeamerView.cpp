/*
 * Lets the player edit a FormationDraft and save it. Opening the screen or the arrival of a tapped
 * formation leads to chooseTeam, which makes a new draft from the model and fills the screen.
 * Changes of heroes and soldiers go into the draft, set _hasChanged and end in showFigures, which
 * renews the sums and the save button. The other methods read _draft, so active has to run before
 * them.
 */
#include "package/wars/warflag/view/WarFlagSetTeamerView.h"

#include "config/Texts.h"
#include "core/events/WarEvents.h"
#include "core/utils/Common.h"
#include "package/goods/hero/HeroController.h"
#include "package/land/army/widgets/SoldierWidgets.h"
#include "package/land/scene/SceneController.h"
#include "package/wars/mapmenus/widgets/TroopWidgets.h"
#include "package/wars/warflag/WarFlagController.h"
#include "package/wars/warflag/widgets/FormationTabs.h"
#include "platform/widget/CountPicker.h"
#include "platform/widget/Widgets.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {
namespace {

constexpr int BATTLE_DETAIL = 3;
// The position here is the slot, and also the index into the draft's heroes, which getHeroList
// brings to the same length.
constexpr std::string_view SLOTS[WarFlagTeamSettingVo::HERO_SLOTS] = {"wt_lead1", "wt_lead2"};

}  // namespace

void WarFlagSetTeamerView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_more", [this] { showPropPanel(get("wt_moreFormations")); });
    bindClick("wt_attributes", &WarFlagSetTeamerView::onDetail);
    bindClick("btn_save", &WarFlagSetTeamerView::onSaveTeam);
    bindClick("btn_cancel", &WarFlagSetTeamerView::closeUI);
    // The mark itself stays in the checkbox until onSaveTeam reads it; here only the change is
    // noted.
    bindClick("cb_recommond", [this] { _hasChanged = true; });
    for (int slot = 0; slot < std::ssize(SLOTS); ++slot) {
        bindClick(SLOTS[slot], [this, slot] { chooseHero(slot); });
        // Hero 0 empties the slot.
        cell(SLOTS[slot]).bindClick("btn_delete", [this, slot] { setHero(slot, 0); });
    }
}

void WarFlagSetTeamerView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::WarFlagTeamSetting, &WarFlagSetTeamerView::onFormation);
}

void WarFlagSetTeamerView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("com_titleName_warflag2_pictxt.png");
    setText("wt_lead3/lab_mark", Common::stringInsert(lang(Texts::PET), "\n"));
    setText("wt_lead4/lab_mark", Common::stringInsert(lang(Texts::DRAGON), "\n"));
}

// Formations also come by themselves, after a lost connection or with a new VIP level: the player's work stays.
void WarFlagSetTeamerView::onFormation(int number) {
    // A tapped formation replaces the draft even if that has changes; the one on screen is renewed
    // only while untouched. With 2 edited and 4 tapped, an arriving 3 leaves the draft alone, and
    // 4 then takes its place.
    if (number == _wanted || (number == _draft->number && !_hasChanged)) return chooseTeam(number);
    showNumbers();  // there may be more than before
}

void WarFlagSetTeamerView::chooseTeam(int number) {
    _hasChanged = false;
    // The wish is fulfilled. If it stayed, a later arrival of the same number would wipe out the
    // player's changes.
    _wanted = 0;
    // The model must hold this number, as getTeamSetting gives null for an unknown one. It has 1
    // to 10 from the start, and stores an arriving formation before the event is fired.
    const WarFlagTeamSettingVo& saved = *model<WarFlagModel>().getTeamSetting(number);
    _draft.emplace(number, saved);
    showNumbers();
    setChecked("cb_recommond", saved.isSelect());
    showHeroes();
    showFigures();
    // The draft keeps the number and order of its kinds until the next chooseTeam, so a row's
    // index serves as the kind's index.
    showCells("pgv1", static_cast<int>(_draft->getKinds().size()),
              [this](Cell row, int index) { showSoldier(row, index); });
    get<nx::ListView>("pgv1").jumpToTop();
}

void WarFlagSetTeamerView::showNumbers() {
    const int number = _draft->number;
    showFormationTabs(*this, number, number > FORMATION_TABS ? number : 0, [this](int other) {
        hidePropPanel();
        auto& formations = ctrl<WarFlagController>();
        // Set before the request goes out. With 4 usable, a tap on 6 leaves 0, which drops an
        // earlier wish too, and the request then brings the VIP offer instead.
        _wanted = other <= formations.getTeamNum() ? other : 0;  // a locked one does not come
        formations.reqGetFormation(other);
    });
}

void WarFlagSetTeamerView::showSoldier(Cell row, int index) {
    const FormationDraft::Kind& kind = _draft->getKinds().at(index);
    row.setVisible("lab_maxtips", kind.selectNum == kind.maxNum);
    showSoldierRow(row, kind.soldier.getID(), kind.selectNum, kind.maxNum,
                   [this, row, index, most = kind.maxNum](int wanted) {
                       // The draft may allow less than was picked, so its answer is written back:
                       // 500 wanted with room for 300 shows 300. The other kinds keep their
                       // counts, so only this row and the sums are renewed.
                       const int count = _draft->setCount(index, wanted);
                       _hasChanged = true;
                       row.get<nx::CountPicker>("wt_count").setCount(count);
                       row.setVisible("lab_maxtips", count == most);
                       showFigures();
                   });
}

void WarFlagSetTeamerView::showHeroes() {
    for (int slot = 0; slot < std::ssize(SLOTS); ++slot) {
        showHeroPlace(cell(SLOTS[slot]), _draft->heroes[slot], slot == 0);
        cell(SLOTS[slot]).setVisible("img_mark", _draft->heroes[slot]);
    }
}

void WarFlagSetTeamerView::showFigures() {
    setText("lab_load", Common::getMoneyUnit2(_draft->getLoad()));
    setText("lab_fight", Common::getMoneyUnit2(_draft->getHeroPower()));
    setText("lab_fightnum", Common::getMoneyUnit2(_draft->getPower()));
    setText("lab_total", std::to_string(_draft->getTotal()) + "/" + std::to_string(_draft->getLimit()));
    // Heroes alone cannot be saved; at least one soldier is needed.
    setWidgetEnabled("btn_save", _draft->getTotal() > 0);
}

void WarFlagSetTeamerView::chooseHero(int slot) {
    // The heroes of both slots go along as the ones to exclude, without the zeros that stand for
    // empty slots.
    std::vector<int> placed = _draft->heroes;
    std::erase(placed, 0);
    const auto take = [this, slot](int hero) {
        // A choice of 0 leaves the slot as it was; emptying it is up to btn_delete.
        if (hero) setHero(slot, hero);
    };
    ctrl<HeroController>().openHeroChooseView({.type = HeroDefine::CHOOSE_ACT::SetTeam,
                                               .id = _draft->heroes[slot],
                                               .excludeList = placed,
                                               .callback = opening().guard(take)});
}

void WarFlagSetTeamerView::setHero(int slot, int hero) {
    _draft->heroes[slot] = hero;
    _hasChanged = true;
    showHeroes();
    showFigures();
}

void WarFlagSetTeamerView::onSaveTeam() {
    const std::vector<int>& heroes = _draft->heroes;
    ctrl<WarFlagController>().reqSaveFormation(
        {_draft->number, isChecked("cb_recommond"), {heroes.begin(), heroes.end()}, _draft->getArmyList()});
    // The next change of heroes or soldiers turns the button on again through showFigures.
    setWidgetEnabled("btn_save", false);
}

void WarFlagSetTeamerView::onDetail() {
    // The draft is sent and not the saved formation, so the details take in changes not yet saved.
    ctrl<SceneController>().reqTroopAttrDetail(
        {BATTLE_DETAIL, _draft->heroes[0], _draft->heroes[1], _draft->getArmyList()});
}

}  // namespace corvanth
