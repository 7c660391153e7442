/*
 * Lists the bookmarks of MiniProgramModel under four tabs and sends sharing, deleting and batch
 * deleting to the server through MiniProgramController. Rows are not removed here:
 * COLLECTION_UPDATE runs refresh, which draws the list again from the model. Management mode adds
 * ticks to the rows, and the choice is kept as ids in _selectList, so it outlasts a redraw and the
 * reuse of a row.
 */
#include "package/wars/collection/view/CollectionView.h"

#include "config/Lang.h"
#include "core/GameMode.h"
#include "core/events/ChatEvents.h"
#include "core/managers/UIEffect.h"
#include "package/common/preferences/MiniProgramController.h"
#include "package/land/scene/SceneController.h"
#include "package/wars/collection/CollectionController.h"
#include "platform/scene/Actions.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_FIRST_TAB = 10219, TEXT_SELECT_ALL = 10225, TEXT_SELECT_NONE = 10232;
constexpr float FADE_TIME = 0.25f;

MiniProgramController& store() { return ctrl<MiniProgramController>(); }

void slideIn(nx::Widget& row, int index = 0) {
    constexpr float WAY = 50, PAUSE = 0.03f, TIME = 0.24f;
    row.setAlpha(0);
    // Moved aside by WAY and then back by the same distance, so the row ends where the layout put
    // it. The pause grows with the index: row 5 starts after 0.15 seconds, which makes the rows
    // follow one another.
    row.setX(row.getX() + WAY);
    row.runAction(
        nx::Sequence(nx::DelayTime(PAUSE * index), nx::Spawn(nx::MoveBy(TIME, {-WAY, 0}), nx::FadeIn(FADE_TIME))));
}

// Its content makes room for the tick, or takes it back.
void slideAside(Cell row, bool on) {
    constexpr float TIME = 0.2f;
    nx::Widget &tick = row.get("scon_select"), &content = row.get("wt_content");
    // Starts from transparent, or there would be nothing to fade in.
    if (on) tick.setAlpha(0);
    on ? Game->UIEffect.runFadeInAction(&tick, FADE_TIME) : Game->UIEffect.runFadeOutAction(&tick, FADE_TIME);
    // The distance is the width of the spacer wt_room, positive when the tick appears and negative
    // when it goes.
    const float way = (on ? 1 : -1) * row.get("wt_room").getWidth();
    // A move still running would go on shifting the content after the layout, so it is stopped
    // first. The layout then gives the final place, and the content is set back by the distance
    // and glides there: with a spacer of 60, it starts 60 to the left and moves 60 to the right.
    content.stopAllActions();
    row.root().relayout();
    content.setX(content.getX() - way);
    content.runAction(nx::MoveBy(TIME, {way, 0}));
}

}  // namespace

void CollectionView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_management", [this] { setManagement(true); });
    bindClick("wt_edit/btn_cancel", [this] { setManagement(false); });
    // The same button selects all or none, depending on _selectAll; refresh sets its caption to
    // match.
    bindClick("wt_edit/btn_all", [this] { selectAll(!_selectAll); });
    bindClick("wt_edit/btn_delete", &CollectionView::deleteChosen);
}

void CollectionView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::COLLECTION_UPDATE, &CollectionView::refresh);
}

void CollectionView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("collection_title_pictxt.png");
    // The four captions have consecutive text ids, 10219 to 10222.
    for (int tab = 0; tab < 4; ++tab) setText("wt_tab" + std::to_string(tab + 1), lang(TEXT_FIRST_TAB + tab));
}

void CollectionView::active() {
    // Ends management and clears the choice left from an earlier opening before the tabs are set
    // up.
    setManagement(false);
    showTabs({"wt_tab1", "wt_tab2", "wt_tab3", "wt_tab4"}, 0, [this](int type) { showTab(type); });
}

void CollectionView::showTab(int type) {
    _type = type;
    // Chooses everything afresh, so that rows unticked one by one under the last tab are ticked
    // again.
    if (_selectAll) selectAll(true);
    get<nx::ListView>("pgv1").forgetPlace();
    // Emptied before refresh fills it again. _itemAni is on only around that refresh, so a redraw
    // after a tick or a server update does not slide the rows in.
    showCells("pgv1", 0, {});
    _itemAni = true;
    refresh();
    _itemAni = false;
}

void CollectionView::refresh() {
    const std::vector<CollectionVo> bookmarks = store().getModel().getCollectionListByType(_type);
    setText("rlab_num", bookmarks.size());
    setText("wt_edit/btn_all", lang(_selectAll ? TEXT_SELECT_NONE : TEXT_SELECT_ALL));
    showList("pgv1", bookmarks, &CollectionView::showRow);
}

void CollectionView::showRow(Cell c, const CollectionVo& bookmark, int index) {
    c.setText("lab_num", index + 1);
    c.setText("rlab_posName", escapeMarkup(bookmark.posName));
    c.setText("rlab_pos", bookmark.getPosStr());
    // Kinds outside STAR to ARMY take the picture of the nearer end. The picture's state is one
    // less than the kind.
    c.setState("simg_type", std::clamp<int>(bookmark.type, CollectionDefine::STAR, CollectionDefine::ARMY) - 1);
    c.setVisible("img_last", bookmark.id == store().getModel().getLastGotoCollection());
    c.setVisible("scon_select", _isInManagement);
    c.get("scon_select").setAlpha(1);  // it may have faded out in a row that is used again
    c.setVisible("wt_room", _isInManagement);
    // State 0 is a chosen row, state 1 one that is not.
    c.setState("scon_select", !_selectList.contains(bookmark.id));
    c.bindClick("scon_select", [this, id = bookmark.id] {
        // erase returns how many it removed, so a chosen id goes and one that was not chosen is
        // added.
        if (!_selectList.erase(id)) _selectList.insert(id);
        refresh();
    });
    // Captures a copy, because the list behind the reference is local to refresh and gone by the
    // time of a click.
    c.bindClick("btn_pos", [this, bookmark] { goTo(bookmark); });
    c.bindClick("btn_share", [bookmark] { store().reqSharePos(bookmark.x, bookmark.y, bookmark.posName); });
    c.bindClick("btn_delete", [id = bookmark.id] { store().reqDeleteFavorite(id); });
    c.bindClick("btn_rename", [bookmark] {
        ctrl<CollectionController>().openAddCollectionView(bookmark.x, bookmark.y, bookmark.posName, bookmark.type,
                                                           true);
    });
    if (_itemAni) slideIn(c.get("wt_row"), index);
}

void CollectionView::goTo(const CollectionVo& bookmark) {
    // Taken before closeUI, since the reference leads into the row's click handler, which may go
    // along with the screen.
    const TilePos tile{bookmark.x, bookmark.y};
    store().getModel().setLastGotoCollection(bookmark.id);
    closeUI();
    ctrl<SceneController>().gotoTilePoint(tile, true);
}

void CollectionView::setManagement(bool on) {
    _isInManagement = on;
    setVisible("wt_edit", on);
    setVisible("btn_management", !on);
    slideIn(get(on ? "wt_edit" : "btn_management"));
    // Runs refresh too, so the rows have their spacer shown or hidden for the new mode before
    // slideAside measures and moves them.
    selectAll(false);
    auto& list = get<nx::ListView>("pgv1");
    // The list may have no widget for an index, hence the check for null.
    for (int index = 0; index < list.getItemCount(); ++index)
        if (nx::Widget* row = list.getItem(index)) slideAside(*row, on);
}

void CollectionView::selectAll(bool all) {
    _selectAll = all;
    _selectList.clear();
    if (all)
        for (const CollectionVo& bookmark : store().getModel().getCollectionListByType(CollectionDefine::NONE))
            _selectList.insert(bookmark.id);
    refresh();
}

// Deletes only what is chosen in the open tab. erase both tests and unticks: with 3 and 7 chosen
// and only 7 in this tab, 7 is sent and 3 stays chosen. With nothing chosen here, no request goes
// out.
void CollectionView::deleteChosen() {
    std::vector<int> ids;
    for (const CollectionVo& bookmark : store().getModel().getCollectionListByType(_type))
        if (_selectList.erase(bookmark.id)) ids.push_back(bookmark.id);
    if (!ids.empty()) store().reqBatchDeleteFavorite(ids);
}

}  // namespace corvanth
