/*
 * Lists the guild's building wars first and its marches after them, both from copies taken out of
 * WarModel. rebuild takes the copies and showRows draws them, with one of three row layouts: a
 * building war, a rally or a single march. A timer drives tick, which asks about marches that are
 * overdue and drops building wars that have ended; the update events then rebuild the list. The
 * click handlers carry an id or a tile, so they do not depend on the copies a row was drawn from.
 */
#include "package/wars/war/view/WarView.h"

#include <cmath>

#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/GuildEvents.h"
#include "core/events/WarEvents.h"
#include "core/managers/UIManager.h"
#include "core/utils/TimeUtil.h"
#include "package/land/scene/SceneController.h"
#include "package/people/guild/GuildController.h"
#include "package/wars/war/view/WarRecordView.h"
#include "package/wars/war/view/WarWidgets.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_NO_WARS = 28018;
constexpr int TEXT_DISTANCE = 28032;
constexpr std::size_t MOST_HEADS = 3;

// What one half of a row shows: either heads or a figure, with a line of text and, if open, a
// place to join.
struct Side {
    std::string line = {};
    std::vector<TeamMemberVo> heads = {};
    int figure = 0;  // in place of heads
    bool isOpen = false;
    bool isLed = true;  // a city that is attacked has no leader's mark
};

// A name of Wolves with a count of 3 becomes Wolves(3).
std::string withCount(const Markup& name, std::integral auto count) { return name + "(" + std::to_string(count) + ")"; }

void showSide(Cell in, Side side) {
    in.setTextOrHide("rlab_line", side.line);
    // This has to be asked before the heads are cut: five heads show the sign for more, and then
    // three of them remain.
    in.setVisible("lab_more", side.heads.size() > MOST_HEADS);
    side.heads.resize(std::min(side.heads.size(), MOST_HEADS));
    in.setVisible("wt_heads", !side.heads.empty());
    in.showList("wt_heads", side.heads, [isLed = side.isLed](Cell head, const TeamMemberVo& member, int index) {
        head.setImage("img_head", member.getIcon());
        head.setVisible("img_leader", isLed && index == 0);
    });
    in.setVisible("wt_slot", side.figure != 0);
    showWarFigure(in.get("wt_slotFigure"), side.figure);
    in.setVisible("wt_join", side.isOpen);
}

void showTarget(Cell row, int figure, const Markup& name, TilePos tile) {
    showWarFigure(row.get("wt_figure"), figure);
    row.setText("rlab_targetName", name);
    row.setText("rlab_pos", warPositionText(tile));
}

void showColours(Cell row, bool isAttack) { row.setImage("img_bg", isAttack ? "teamtopbg.png" : "defensebg.png"); }

void showCountdown(Cell row, const WarDataVo& war) {
    // The stage is copied into the text function, which is still called after this function has
    // returned.
    const Markup stage = lang(war.isWaiting() ? Texts::RALLYING : Texts::MARCHING);
    row.countdown("rlab_time", war.getEndTime(),
                  {.text = [stage](std::int64_t left) { return stage + " " + TimeUtil::getHMSByTime(left); }});
}

void showBuildWar(Cell row, const GuildBuildWarVo& war) {
    const bool isAttack = war.isAttack();
    showColours(row, isAttack);
    row.setImage("img_title", isAttack ? "guilddestory.png" : "guilddefense.png");
    row.setImage("img_arrow", isAttack ? "winarrow.png" : "failedarrow.png");
    // The building's side has a figure but no line or heads. Our side stays in the same block, so
    // attackers and building swap places when the guild defends.
    const Side attackers{withCount(war.getActorName(), war.getTeamList().size()), war.getTeamList()};
    const Side building{.figure = war.getTargetEffectId()};
    showSide(row.cell("wt_ours"), isAttack ? attackers : building);
    showSide(row.cell("wt_theirs"), isAttack ? building : attackers);
    showTarget(row, war.getTargetEffectId(), war.getTargetName(), war.getTargetTilePos());
    row.setVisible("lab_distance", false);
    row.bindClick("wt_target", [tile = war.getTargetTilePos()] { leaveForTile(tile); });

    const auto text = [isAttack](std::int64_t left) -> std::string {
        const std::string time = " " + TimeUtil::getBuildRemainTime(left);
        // Only the attacker's text is coloured, so the defender's is returned as it is.
        if (!isAttack) return lang(Texts::BEING_RAZED) + time;
        return replaceRegTag("<font color='#ed2f2d'>%s%s</font>", {lang(Texts::RAZING), time});
    };
    row.countdown("rlab_time", war.getEndTime(), {.text = text});
}

// The war is looked up again by its id, since it may have gone after the row was drawn; then the
// tap does nothing. A defended guild building leads straight to its tile. Other wars send
// requests, and a defended player's help is asked for before the march and the war.
void openRally(Id64 id) {
    const WarDataVo* war = model<WarModel>().getWarInfoById(id);
    if (!war) return;
    if (war->isAttackGuildBuild() && !war->isAttack()) return leaveForTile(war->getTargetPos(), true);
    const SceneController& scene = ctrl<SceneController>();
    if (!war->isAttack()) scene.reqPlayerHelpInfo(war->getTargetPlayerId());
    scene.reqGetMarchInfo(SceneController::TeamKey::War, id, war->getCreateTime());
    scene.reqGuildWarInfoById(id);
}

// A monster or a guild building is shown by its figure. A player is shown by the first head of the
// defence list, which must therefore hold at least one entry.
Side targetOfOurs(const WarDataVo& war) {
    if (war.isAttackMonster() || war.isAttackGuildBuild()) return {war.getTargetName(), {}, war.getTargetEffectId()};
    return {.line = war.getTargetName(), .heads = {war.getDefenseList().front()}, .isLed = false};
}

void showRally(Cell row, const WarDataVo& war) {
    const bool isAttack = war.isAttack();
    showColours(row, isAttack);
    row.setImage("img_title", isAttack ? "teamWar_txtpic.png" : "defense_pictxt.png");
    row.setImage("img_arrow", isAttack ? "winarrow.png" : "failedarrow.png");
    Side ours = isAttack ? Side{withCount(war.getActorName(), war.getMemberNum()), war.getTeamList()}
                         : Side{withCount(war.getTargetName(), war.getDefenseNum()), war.getDefenseList()};
    // Our side offers a place to join only while the rally is still waiting.
    ours.isOpen = war.isWaiting();
    showSide(row.cell("wt_ours"), ours);
    showSide(row.cell("wt_theirs"), isAttack ? targetOfOurs(war) : Side{war.getActorName(), war.getTeamList()});
    showTarget(row, war.getTargetEffectId(), lang(Texts::CAPTION, war.getTargetName()), war.getTargetPos());

    // The distance is rounded up, so 12.2 tiles show as 13. On defence it counts as 0, which hides
    // the label.
    const int tiles =
        isAttack ? static_cast<int>(std::ceil(ctrl<SceneController>().getDistance(war.getLeaderPos()))) : 0;
    row.setTextOrHide("lab_distance", tiles > 0 ? lang(TEXT_DISTANCE, tiles) : Markup());
    showCountdown(row, war);
    row.bindClick([id = war.getId()] { openRally(id); });
}

struct Lord {
    Markup name;
    std::string icon;
    TilePos tile;
    int figure = 0;  // in place of the icon
};

void showLord(Cell block, const Lord& lord, std::string_view badge) {
    // A figure takes the place of the framed head, so the icon is not set when there is one.
    block.setVisible("img_frame", !lord.figure);
    if (!lord.figure) block.setImage("img_head", lord.icon);
    showWarFigure(block.get("wt_slotFigure"), lord.figure);
    block.setVisible("img_badge", !badge.empty());
    block.setImage("img_badge", badge);
    block.setText("rlab_name", lang(Texts::NAME, lord.name));
    block.setText("rlab_pos", warPositionText(lord.tile));
    block.bindClick([tile = lord.tile] { leaveForTile(tile); });
}

void showSingle(Cell row, const WarDataVo& war) {
    const bool isAttack = war.isAttack();
    showColours(row, isAttack);
    row.setImage("img_kind", isAttack ? "guild_attack.png" : "guild_defense.png");
    for (const Cell::Name arrow : {"img_arrow1", "img_arrow2"})
        row.setImage(arrow, isAttack ? "attackarrow.png" : "defensearrow.png");
    const Lord marcher{war.getActorName(), war.getLeaderIcon(), war.getLeaderPos()};
    // Only a guild building gets a figure here; with 0 the target's icon is shown.
    const Lord target{war.getTargetName(), war.getTargetIcon(), war.getTargetPos(),
                      war.isAttackGuildBuild() ? war.getTargetEffectId() : 0};
    // Our side stands on the left, whether it marches or is attacked, and it alone carries the
    // badge.
    showLord(row.cell("wt_left"), isAttack ? marcher : target, war.getBuildImg());
    showLord(row.cell("wt_right"), isAttack ? target : marcher, "");
    showCountdown(row, war);
}

}  // namespace

void WarView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_record", [] { Game->UI.openUI<WarRecordView>(nullptr); });
    bindClick("btn_join", [this] {
        closeUI();
        ctrl<GuildController>().clickedMainGuildBtn();
    });
}

void WarView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UPDATE_GUILD_WAR_INFO, &WarView::rebuild);
    addGlobalEventHandler(Event::UPDATE_GUILD_ALL_WAR_INFO, &WarView::rebuild);
    addGlobalEventHandler(Event::UPDATE_DETAIL_WAR_TIME_INFO, &WarView::onTimeChange);
    // This event brings no list to draw, so it only asks for news; the rebuild follows from the
    // other events.
    addGlobalEventHandler(Event::UPDATE_GUILD_WAR_REDDOC, &WarView::catchUp);
    addGlobalEventHandler(Event::GuildQuitSuccess, &WarView::closeUI);
}

void WarView::catchUp() { ctrl<SceneController>().reqGuildWarNews(); }

void WarView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("com_titleName_guilWar_pictxt.png");
    get<nx::ListView>("lv_wars").setItemKinds([this](int row) {
        // The split must match showRows. With two building wars, row 1 gives -1 and is a building
        // war, while row 2 gives 0, the first march. The signed size lets the difference go below
        // zero.
        const auto march = row - std::ssize(_buildWars);
        return march < 0 ? "wt_buildWar" : _wars.at(march).isTeamBattle() ? "wt_rally" : "wt_single";
    });
}

void WarView::active() {
    rebuild();
    setTimer(1, [this] { tick(); });
}

void WarView::rebuild() {
    const WarModel& wars = model<WarModel>();
    // Forgetting who was asked lets tick ask once more about a march that is still overdue in the
    // new list.
    _asked.clear();
    _wars = wars.getWarList();
    _buildWars.clear();
    for (const auto& [id, war] : wars.getGuildBuildWarList())
        if (war.getResidueTime() > 0) _buildWars.push_back(war);
    showRows();
}

void WarView::showRows() {
    const int rows = static_cast<int>(_buildWars.size() + _wars.size());
    showCells("lv_wars", rows, [this](Cell row, int index) {
        const auto march = index - std::ssize(_buildWars);
        if (march < 0) return showBuildWar(row, _buildWars.at(index));
        const WarDataVo& war = _wars.at(march);
        war.isTeamBattle() ? showRally(row, war) : showSingle(row, war);
    });
    // Without a guild the view offers the way into one in place of the records.
    const bool hasGuild = model<GuildModel>().getIsHaveGuild();
    setVisible("lv_wars", rows > 0);
    setVisible("wt_empty", rows == 0);
    setText("lab_empty", lang(hasGuild ? TEXT_NO_WARS : Texts::JOIN_A_GUILD_FIRST));
    setVisible("btn_record", hasGuild);
    setVisible("btn_join", !hasGuild);
}

// Only the clock asks, never an answer: with a clock that is ahead of the server's, the two would chase each other.
void WarView::tick() {
    for (const WarDataVo& war : _wars)
        if (war.getResidueTime() < 0 && _asked.insert(war.getId()).second)
            ctrl<SceneController>().reqGuildWarInfoById(war.getId());
    // Ended building wars need no request. The rows are redrawn only if at least one was removed.
    if (std::erase_if(_buildWars, [](const GuildBuildWarVo& war) { return war.getResidueTime() <= 0; })) showRows();
}

// The model is changed first and then copied again. _asked stays as it is, so a new time alone
// does not permit another request for the same march.
void WarView::onTimeChange(const WarTimeChange& change) {
    model<WarModel>().updateWarMarchEndTime(change.id, change.endTime);
    _wars = model<WarModel>().getWarList();
    showRows();
}

}  // namespace corvanth
