/*
 * Keeps its own copy of one rally and a list of rows filled from one of two places: the rally's
 * marches when it attacks, the scene model's aid for the target player when it does not. Opening
 * sets this state and draws the screen in parts; later events change the copy and redraw what they
 * touch. A timer renews the times, closes the view once a rally on the march has run out, and asks
 * once for news of a gathering that is overdue. Orders leave as requests, and sending a march back
 * also removes it from the local state at once.
 */
#include "package/wars/war/view/TeamTroopInfoView.h"

#include <algorithm>

#include "config/Texts.h"
#include "core/events/GuildEvents.h"
#include "core/events/WarEvents.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/people/guild/GuildController.h"
#include "package/wars/mapmenus/PopupController.h"
#include "package/wars/mapmenus/widgets/TroopWidgets.h"
#include "package/wars/war/model/WarModel.h"
#include "package/wars/war/view/WarWidgets.h"
#include "platform/scene/Actions.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_RALLY = 28002;
constexpr int TEXT_ARRIVES_IN = 28011, TEXT_LEAVES_IN = 28012, TEXT_SOLDIERS_OF = 28013, TEXT_ARRIVED = 28014;
constexpr int TEXT_SOLDIERS = 28015, TEXT_SEND_BACK_SURE = 28019, TEXT_ALREADY_IN = 28021;
constexpr int TEXT_NO_ROOM = 28027, TEXT_JOIN_TIP = 28030, TEXT_HAS_LEFT = 28031;
constexpr int TEXT_DEFENCE = 28043;

constexpr int MEMBER_HEAD = 1;  // a march does not tell its lord's
constexpr float SLIDE_TIME = 0.2f, OFF_SCREEN = 720, ARROW_CLOSED = 0, ARROW_OPEN = 90;

SceneController& scene() { return ctrl<SceneController>(); }

// Each march is shared with the scene model, so a row's march stays alive even if the model drops
// it.
TeamDataVo::Marches aidFor(Id64 player) {
    TeamDataVo::Marches aid;
    for (MarchVo* march : model<SceneModel>().getSoldierAidList(player)) aid.push_back(shareOf(*march));
    return aid;
}

// An empty result means there is room. Soldiers are checked before members, so a rally short of
// both gives the soldiers' reason.
std::optional<int> whyFull(const TeamDataVo& rally) {
    if (rally.getResidueArmyNum() <= 0) return TEXT_NO_ROOM;
    if (rally.getMemberNum() >= rally.getMaxMemberNum()) return Texts::RALLY_IS_FULL;
    return std::nullopt;
}

}  // namespace

void TeamTroopInfoView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("wt_target", [this] { leaveForTile(_rally->getTargetPos()); });
    bindClick("btn_dissolve", [this] { confirm(lang(Texts::DISSOLVE_RALLY_SURE), [this] { dissolve(); }); });
    bindClick("btn_science", [] { ctrl<GuildController>().openGuildScienceView(); });
    bindClick("btn_aid", [this] { scene().reqGetGuildMemberHelpInfo(_rally->getTargetPlayerId()); });
}

void TeamTroopInfoView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UPDATE_TEAM_MARCH_INFO, &TeamTroopInfoView::onRallyUpdate);
    addGlobalEventHandler(Event::UPDATE_GUILD_WAR_INFO, &TeamTroopInfoView::onWarUpdate);
    addGlobalEventHandler(Event::UPDATE_DETAIL_WAR_TIME_INFO, &TeamTroopInfoView::onTimeChange);
    addGlobalEventHandler(Event::TEAM_INFO_RESULT_ERROR, &TeamTroopInfoView::closeUI);
    addGlobalEventHandler(Event::Soldier_Aid_Remove, &TeamTroopInfoView::showTop);
    addGlobalEventHandler(Event::GuildQuitSuccess, &TeamTroopInfoView::closeUI);
}

void TeamTroopInfoView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("com_titleName_warDetail_pictxt.png");
    get<nx::ListView>("lv_members").setItemKinds([this](int row) {
        // This split must match showRows: with three members, rows 0 to 2 are members and row 3 is
        // the join row.
        return row < std::ssize(_members) ? "wt_member" : "wt_joinRow";
    });
}

void TeamTroopInfoView::active(const TeamDataVo& rally) {
    _rally = rally;
    _isAttack = rally.isAttack();
    _hasAskedAgain = false;
    _members = _isAttack ? rally.getMarchList() : aidFor(rally.getTargetPlayerId());
    _openDetails.clear();
    // This comes before showButtons, which can hide the aid button but does not show it again.
    setVisible("btn_aid", !_isAttack);
    showTop();
    showButtons();
    showRows();
    slideIn();
    setTimer(1, [this] { tick(); });
    // The tick may close the view, so the first one waits a frame until the opening is done.
    nextFrame([this] { tick(); });
}

void TeamTroopInfoView::deactive() {
    // The view can be taken down before a rally was set, and then there is no leader to ask about.
    if (_rally) scene().reqGuildWarInfoById(_rally->getLeaderMarchVo().getId());
}

void TeamTroopInfoView::catchUp() { scene().reqRallyNews(_rally->getLeaderMarchVo()); }

void TeamTroopInfoView::slideIn() {
    nx::Widget& page = get("wt_page");
    // A slide left over from an earlier opening would otherwise pull the page along with the new
    // one.
    page.stopAllActions();
    page.setPosition({OFF_SCREEN, 0});
    page.runAction(nx::MoveTo(SLIDE_TIME, {0, 0}));
}

// --- showing --------------------------------------------------------------------------------------------------------

void TeamTroopInfoView::showTop() {
    const TeamDataVo& rally = *_rally;
    setText("lab_side", lang(_isAttack ? TEXT_RALLY : TEXT_DEFENCE));
    setImage("img_sideBg", _isAttack ? "com_tab_bg_3.png" : "com_tab_bg_4.png");
    setImage("img_battleBg", _isAttack ? "teamtopbg.png" : "defensebg.png");
    showWarFigure(get("wt_figure"), rally.getTargetEffectId());
    setText("rlab_target", rally.getTargetName());
    setText("rlab_pos", warPositionText(rally.getTargetPos()));

    // On defence the counts come from the aid in the scene model, while the soldier limit below is
    // the rally's on both sides.
    const auto [members, soldiers] = _isAttack ? SceneModel::HelpTroopNum{rally.getMemberNum(), rally.getSoldierNum()}
                                               : model<SceneModel>().getHelpTroopNum(rally.getTargetPlayerId());
    setText("rlab_soldiers", lang(TEXT_SOLDIERS_OF, soldiers, rally.getMaxSoldierNum()));
    setText("lab_members", members);

    const bool gathers = rally.isWaiting();
    setText("lab_state", lang(gathers ? Texts::RALLYING : Texts::MARCHING),
            gathers ? ColorUtil::RED : ColorUtil::GREEN);
    setVisible("pb_gathering", gathers);
    setVisible("pb_marching", !gathers);
    showTimes();
}

void TeamTroopInfoView::showButtons() {
    setVisible("wt_attackBar", _isAttack);
    setVisible("wt_dissolve", _rally->isLeader());
    setWidgetEnabled("btn_dissolve", !_rally->isStart());
    // Aid makes no sense for oneself or when an own march is already among it. The list is read
    // afresh here, not from _members.
    if (_rally->isTargetToSelf() || std::ranges::any_of(aidFor(_rally->getTargetPlayerId()), &MarchVo::isSelfOwner))
        setVisible("btn_aid", false);
}

void TeamTroopInfoView::showRows() {
    // The flag counts as one more row: three members make four cells on attack and three on
    // defence.
    showCells("lv_members", static_cast<int>(_members.size()) + _isAttack, [this](Cell row, int index) {
        index < std::ssize(_members) ? showMember(row, _members[index]) : showJoinRow(row);
    });
}

// The handlers hold the march's id or a share of the march, not its row number, because rows move
// up when a member is sent back.
void TeamTroopInfoView::showMember(Cell row, const std::shared_ptr<MarchVo>& march) {
    const Id64 id = march->getId();
    const bool isOpen = _openDetails.contains(id);
    row.setImage("img_head", PathUtil::getHeadIcon(MEMBER_HEAD));
    row.setVisible("img_leader", march->isLeader());
    row.setText("lab_lord", march->getName());
    row.setText("lab_soldiers", lang(TEXT_SOLDIERS, march->getSoldierNum()));
    row.get("img_arrow").setRotation(isOpen ? ARROW_OPEN : ARROW_CLOSED);
    row.bindClick("wt_line", [this, id] { toggleDetail(id); });

    row.setVisible("wt_detail", isOpen);
    // The cards are filled only for an open row. They show the first troop alone, or a blank one
    // if the march has none.
    if (isOpen)
        showTroopCards(row.cell("wt_cards"), march->getTroopList().empty() ? TroopVo() : march->getTroopList()[0]);
    row.bindClick("btn_speedUp", [march] { ctrl<PopupController>().openSpeedUpView(*march); });
    row.bindClick("btn_sendBack", [this, id] { confirm(lang(TEXT_SEND_BACK_SURE), [this, id] { sendBack(id); }); });
    showMemberState(row, *march);
}

void TeamTroopInfoView::showMemberState(Cell row, const MarchVo& march) const {
    // Aid counts as arrived even when it is not waiting; other marches must be waiting at the
    // rally.
    row.setText("lab_memberState", lang(march.isWaiting() || march.isSoldierAid() ? TEXT_ARRIVED : Texts::MARCHING));
    const TeamDataVo::Orders orders = _rally->getOrdersFor(march);
    row.setVisible("wt_orders", orders.speedUp || orders.sendBack);
    row.setVisible("wt_speedUp", orders.speedUp);
    row.setVisible("btn_sendBack", orders.sendBack);
    if (orders.speedUp) row.countdown("lab_left", march.getEndTime(), {.text = TimeUtil::getHMSByTime});
}

void TeamTroopInfoView::showJoinRow(Cell row) {
    row.setText("lab_joinTip", lang(_rally->isStart() ? TEXT_HAS_LEFT : TEXT_JOIN_TIP));
    row.setVisible("btn_join", !_rally->isStart());
    // A full rally greys the button by the same test that join() repeats to name the reason.
    row.setGray("btn_join", whyFull(*_rally).has_value());
    row.bindClick("btn_join", [this] { join(); });
}

// The limits keep the bar within its range and its total above zero. With 300 in total and 60 left
// it stands at 240 of 300; with 2 overdue, left counts as 0 and the bar is full.
void TeamTroopInfoView::showTimes() {
    const std::int64_t left = std::max<std::int64_t>(_rally->getResidueTime(), 0);
    const std::int64_t total = std::max<std::int64_t>(_rally->getTotalTime(), 1);
    setProgress(_rally->isWaiting() ? "pb_gathering" : "pb_marching", static_cast<double>(total - left),
                static_cast<double>(total));
    setText("lab_time", lang(_rally->isWaiting() ? TEXT_LEAVES_IN : TEXT_ARRIVES_IN, TimeUtil::getHMSByTime(left)));
}

// Time running out means two things: a rally on the march is over and the view closes, while a
// gathering one should have set out, so news is asked for. The flag is set only when the time is
// below zero, and stays set until the next opening, so later ticks do not ask again.
void TeamTroopInfoView::tick() {
    const std::int64_t left = _rally->getResidueTime();
    if (left <= 0 && _rally->isStart()) return closeUI();
    if (left < 0 && !std::exchange(_hasAskedAgain, true)) {
        scene().reqRallyNews(_rally->getLeaderMarchVo());
    }
    showTimes();
    if (_rally->noteArrivals()) showRows();
}

// --- orders ---------------------------------------------------------------------------------------------------------

void TeamTroopInfoView::toggleDetail(Id64 march) {
    // Erasing returns how many ids went: 1 means the row was open and is now closed, 0 means it
    // was closed and has to be opened.
    if (!_openDetails.erase(march)) _openDetails.insert(march);
    showRows();
}

// The two sides need different requests. The march then leaves the rows, the open details and the
// rally together, without waiting for an answer, so that the counts at the top and the list agree.
void TeamTroopInfoView::sendBack(Id64 march) {
    _isAttack ? scene().reqTeamMarchRepatriate(march) : scene().reqRepatiate(march);
    std::erase_if(_members, [march](const auto& member) { return member->getId() == march; });
    _openDetails.erase(march);
    _rally->removeMarch(march);
    showTop();
    showRows();
}

void TeamTroopInfoView::join() {
    // Fullness is checked first, so a player who is already in a full rally hears that it is full.
    if (const std::optional<int> reason = whyFull(*_rally)) return showTips(lang(*reason));
    if (_rally->IsAlreadyJoin()) return showTips(lang(TEXT_ALREADY_IN));
    // The leader's march is the target of the new march, in the place where a launch has the
    // tile's object.
    scene().marchTroopCheckState(_rally->getLeaderMarchVo());
}

void TeamTroopInfoView::dissolve() {
    scene().reqTeamMarchRemove(_rally->getLeaderMarchVo().getId());
    closeUI();
}

// --- news -----------------------------------------------------------------------------------------------------------

void TeamTroopInfoView::onRallyUpdate(const TeamDataVo& rally) {
    _rally = rally;
    // On defence the rows are aid, not the rally's own marches, so they stay as they are. The ids
    // in _openDetails are kept too, and opened rows remain open.
    if (_isAttack) _members = rally.getMarchList();
    showTop();
    showButtons();
    showRows();
}

// Somebody has joined or left, or it has set out. One that has arrived closes with its time.
void TeamTroopInfoView::onWarUpdate(const GuildWarUpdate& update) {
    const MarchVo& leader = _rally->getLeaderMarchVo();
    if (update.id == leader.getId() && !(update.data.empty() && _rally->isStart())) scene().reqRallyNews(leader);
}

void TeamTroopInfoView::onTimeChange(const WarTimeChange& change) {
    _rally->updateMarchEndTime(change.id, change.endTime);
    showTimes();
    showRows();
}

}  // namespace corvanth
