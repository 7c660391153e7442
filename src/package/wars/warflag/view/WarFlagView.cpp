/*
 * Shows where the player's army is, with one list for the city, one for the marches and four
 * figures. Opening the screen and UpdateArmyView renew everything through refresh, while
 * UpdateMarchInfoInView renews only the figures and the marches. showPage fills a list with the
 * rows from TroopOverview and hands the source down to the soldier cards, which pass it on when a
 * tap opens the details.
 */
#include "package/wars/warflag/view/WarFlagView.h"

#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/ArmyEvents.h"
#include "core/events/WorldEvents.h"
#include "core/managers/UIManager.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/hero/HeroController.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/land/army/ArmyController.h"
#include "package/land/army/widgets/SoldierWidgets.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/world/model/SceneModel.h"
#include "package/wars/mapmenus/widgets/TroopWidgets.h"
#include "package/wars/warflag/WarFlagController.h"
#include "package/wars/warflag/model/TroopOverview.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

using TroopOverview::Row;
using namespace DETAILVIEW_SOURCE;

// The order must follow Row::Kind, whose value is the index: Heroes is 3 and gives item_hero.
constexpr const char* TEMPLATES[] = {"item_line", "item_note", "item_title", "item_hero", "item_army"};  // by kind

void showHero(Cell card, const HeroVo& hero) {
    showHeroHead(card.cell("wt_head"), hero);
    // A hero on defence is marked by his DEFENDUP state, another one by being the main hero.
    showHeroMark(card, hero.isDefense() ? hero.getState() == HeroDefine::STATE::DEFENDUP : hero.isMainHero());
    // The id is copied, as the tap comes long after the reference to the hero has ended.
    card.bindClick([id = hero.getID()] { ctrl<HeroController>().showMyHeroInfo(id); });
}

void showSoldiers(Cell row, const std::vector<SoldierCount>& soldiers, Source source) {
    row.showList("wt_soldiers", soldiers, [source](Cell card, const SoldierCount& count) {
        const ArmySoldierBaseVo soldier(count.id);
        showSoldierTile(card.cell("wt_soldier"), count.id);
        card.setText("lab_name", soldier.getName());
        card.setText("lab_num", count.num);
        card.bindClick([soldier, source] {
            // A tap on a trap opens nothing.
            if (!soldier.isTrapType()) ctrl<ArmyController>().openDetailView(soldier.getID(), source);
        });
    });
}

void showPage(Cell view, Cell::Name list, const std::vector<Row>& rows, Source source) {
    // The rows are captured by copy: the caller's vector is a temporary or a local one and would
    // be gone if the list asked for a kind later.
    view.get<nx::ListView>(list).setItemKinds([rows](int index) { return TEMPLATES[rows.at(index).kind]; });
    view.showList(list, rows, [source](Cell cell, const Row& row) {
        if (row.kind == Row::Heroes) return cell.showList("wt_heroes", row.heroes, showHero);
        // Soldier rows are known by their content, as addSoldiers fills a row right after making
        // it. What is left, headings, notes and titles, carries only a text.
        if (!row.soldiers.empty()) return showSoldiers(cell, row.soldiers, source);
        cell.setText("lab_text", row.text);
    });
}

}  // namespace

void WarFlagView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    // Formation 1 is in the model from the start, so the screen can open before the server has
    // answered.
    bindClick("btn_ok", [] { ctrl<WarFlagController>().openSetTeamerView(1); });
}

void WarFlagView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateArmyView, &WarFlagView::refresh);
    addGlobalEventHandler(Event::UpdateMarchInfoInView, &WarFlagView::showMarches);
}

void WarFlagView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("com_titlename_warflag_pictxt.png");
}

void WarFlagView::active() {
    get<nx::PageView>("pgv1").jumpToPage(0);
    showPagedTabs("pgv1", {"tab1", "tab2", "tab3"});
    refresh();
}

void WarFlagView::refresh() {
    showPage(*this, "lv_city", TroopOverview::inCity(), WARFLAG_IN);
    showMarches();
}

void WarFlagView::showMarches() {
    // The figures are renewed here and not in refresh, since both events pass through this method
    // and a march changes the figures too.
    showFigures();
    const std::vector<Row> marches = TroopOverview::onMarches();
    showPage(*this, "lv_marches", marches, WARFLAG_OUT);
    setVisible("wt_noMarches", marches.empty());
}

void WarFlagView::showFigures() {
    const ArmyController& army = ctrl<ArmyController>();
    const KingData& king = kingData();
    // Soldiers at home and away are added up, while the heading in the city list counts only those
    // at home.
    setText("wt1/lab_value", army.getArmyAllNumInCity() + army.getArmyAllNumOut());
    setText("wt2/lab_value", std::to_string(king.getAttrValue(KING_FOOD_COST)) + "/" + lang(Texts::HOURS));
    setText("wt3/lab_value", outOf(std::ssize(model<SceneModel>().getSelfMarchInfo()), king.marchQueue));
    setText("wt4/lab_value", outOf(model<BuildModel>().getTotalHurtNum(), king.getAttrValue(KING_CAPACITY_WOUNDED)));
}

}  // namespace corvanth
