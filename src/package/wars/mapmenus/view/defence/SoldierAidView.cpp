/*
 * Lists the troops that allies have in the city, and lets one row at a time unfold to show its
 * cards and the button that sends it home. _rows holds ids in the order in which they were first
 * seen, and _expanded names the open row. Arrivals, departures and clicks on a row end in refresh,
 * which brings _rows in line with SceneModel and draws the list again.
 */
#include "package/wars/mapmenus/view/defence/SoldierAidView.h"

#include <algorithm>

#include "core/utils/PathUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/wars/mapmenus/widgets/TroopWidgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_SOLDIERS = 10262, TEXT_TOTAL = 10263;
constexpr float ARROW_OPEN = 90;

const MarchVo* findAid(Id64 id) {
    const std::vector<MarchVo*> marches = model<SceneModel>().getSoldierAidList();
    // getId is called through the pointers in the list, so none of them may be null.
    const auto found = std::ranges::find(marches, id, &MarchVo::getId);
    return found == marches.end() ? nullptr : *found;
}

// Just the first troop of a march counts; a march without one yields a default TroopVo, so callers
// need no check.
TroopVo troopOf(const MarchVo& march) {
    return march.getTroopList().empty() ? TroopVo() : march.getTroopList().front();
}

}  // namespace

void SoldierAidView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_record", [] { fireGlobalEvent(Event::OPEN_BEACON_LOG); });
}

void SoldierAidView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::Soldier_Aid_Add, &SoldierAidView::refresh);
    addGlobalEventHandler(Event::Soldier_Aid_Remove, &SoldierAidView::refresh);
}

void SoldierAidView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("com_titleName_soldierAid_pictxt.png");
}

void SoldierAidView::active() {
    _rows.clear();
    // A default Id64 means that no row is open.
    _expanded = {};
    refresh();
}

void SoldierAidView::refresh() {
    // The gone leave first, then newcomers are appended: rows B, A with A gone and C new become B,
    // C. The others keep their places.
    std::erase_if(_rows, [](Id64 id) { return !findAid(id); });
    int total = 0;
    for (const MarchVo* march : model<SceneModel>().getSoldierAidList()) {
        total += troopOf(*march).getTotalNum();
        if (std::ranges::count(_rows, march->getId()) == 0) _rows.push_back(march->getId());
    }
    setText("rlab_total", lang(TEXT_TOTAL, total, kingData().soldierHelpNum));
    showList("lv_troops", _rows, &SoldierAidView::showRow);
}

void SoldierAidView::showRow(Cell row, const Id64& id) {
    const MarchVo* march = findAid(id);
    if (!march) return;
    const TroopVo troop = troopOf(*march);
    const bool expanded = id == _expanded;
    row.setImage("img_lord", PathUtil::getHeadIcon(kingData().head));
    row.setText("lab_lord", march->getName());
    row.setText("lab_aid", lang(TEXT_SOLDIERS, troop.getSurviveNum()));
    row.get("img_arrow").setRotation(expanded ? ARROW_OPEN : 0);
    // expanded is the state at the time of drawing: a click on the open row closes it, and a click
    // on another opens that one instead.
    row.bindClick("wt_line", [this, id, expanded] {
        _expanded = expanded ? Id64{} : id;
        refresh();
    });
    row.setVisible("wt_detail", expanded);
    if (!expanded) return;
    showTroopCards(row.cell("wt_cards"), troop);
    row.bindClick("btn_repatriate", [id] { ctrl<SceneController>().reqRepatiate(id); });
}

}  // namespace corvanth
