/*
 * Runs the page that the building kinds share. Opening it asks the server for details and draws
 * what is known so far; events about the building lead to a new request or a redraw through
 * refreshView. That redraw goes through the header, the values that a subclass picks, and the
 * rows. Subclasses change the values, texts and row contents, while this class keeps the single
 * timer, the open row and the figure.
 */
#include "package/wars/guildbuildlook/view/GuildBuildLookView.h"

#include <algorithm>
#include <cmath>

#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/CityEvents.h"
#include "core/events/GuildEvents.h"
#include "core/events/WorldEvents.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/global/model/GameData.h"
#include "package/common/tips/TipsController.h"
#include "package/land/scene/SceneController.h"
#include "package/people/guild/GuildController.h"
#include "package/wars/guildbuildlook/GuildBuildLookController.h"
#include "package/wars/mapmenus/widgets/TroopWidgets.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_SOLDIERS = 25220, TEXT_DEMOLISH = 25261;
constexpr int TEXT_HELP = 25241;
constexpr int TROOPS_MAX_NIL_NUM = 15, VALUES = 3;
constexpr float ARROW_OPEN = 90, REPEATED = 0.6f, FIGURE_SCALE = 0.5f, FIGURE_DROP = -30;
// The number of a kind is also the state given to "sc_row", so the order must match the states in
// the layout.
enum RowKind { TROOP_ROW, ADD_ROW, SCIENCE_ROW };

// Rounds up, so that 0.2 shows as 1 and only a true 0 shows as 0.
std::string roundedUp(double value) { return std::to_string(static_cast<std::int64_t>(std::ceil(value))); }

}  // namespace

void GuildBuildLookView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_detele", &GuildBuildLookView::deteleClickedHander);
    bindClick("btn_state", &GuildBuildLookView::onSoldierClickedHander);
    bindClick("btn_help",
              [] { ctrl<TipsController>().openTipsHelpView(lang(Texts::HELP), setRichTextCenter(lang(TEXT_HELP))); });
}

void GuildBuildLookView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateGuildBuildTroops, &GuildBuildLookView::onDetail);
    addGlobalEventHandler(Event::MarchInfoChange, &GuildBuildLookView::onMarchChange);
    addGlobalEventHandler(Event::SCENE_REMOVE_OBJ, &GuildBuildLookView::onRemove);
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildBuildLookView::closeUI);
}

void GuildBuildLookView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("com_titleName_guildBuildLook_pictxt.png");
    // One panel is cloned here and used again for whichever row is opened.
    _panel = get("sc_insertItem").clone("wt_openRow");
}

void GuildBuildLookView::active(std::shared_ptr<AllianceBaseVo> building) {
    _building = std::move(building);
    // Troops that stay send no word when their work ends; the building does.
    for (const auto* change : {&SceneDefine::EVENT::GUILD_BUILD_STATE, &SceneDefine::EVENT::CHANGE_GARRISON})
        watch(*_building, *change, &GuildBuildLookView::askForDetail);
    askForDetail();
    // Draws at once with what the model holds; the answer to the request brings a second redraw
    // through onDetail.
    refreshView();
    get<nx::ListView>("pgv_troops").jumpToTop();
}

void GuildBuildLookView::deactive() { removeFigure(); }

void GuildBuildLookView::onDetail(int buildId) {
    // Details go by the building's TID, whereas the march and removal events below carry the id of
    // the object on the map.
    if (buildId == building().getBuildTID()) refreshView();
}

void GuildBuildLookView::onMarchChange(int objectId) {
    if (objectId == building().getId()) askForDetail();
}

void GuildBuildLookView::askForDetail() { ctrl<GuildBuildLookController>().reqGuildBuildGet(building()); }

void GuildBuildLookView::onRemove(int objectId) {
    if (objectId == building().getId()) closeUI();
}

// Looks the details up at each call instead of keeping them, so a running countdown does not hold
// on to an old record.
const GuildBuildInfoVo& GuildBuildLookView::detail() const {
    return model<GuildBuildLookModel>().getBuildInfoVo(building().getBuildTID());
}

void GuildBuildLookView::refreshView() {
    // Ends the countdown of the previous drawing before refreshTopView can start another.
    // Otherwise two would run and write to the same labels.
    killTimer(std::exchange(_timer, 0));
    // The content stays hidden until the model has been told about this building.
    setVisible("fullScreen_wt_content", model<GuildBuildLookModel>().isTold(building().getBuildTID()));
    refreshHeader();
    refreshTopView();
    setWidgetEnabled("btn_detele", building().isAlliance());
    refreshTroopsDataList();
}

// The top

void GuildBuildLookView::refreshHeader() {
    const auto [state, color] = building().getBuildStateStr();
    setText("rlab_buildName", escapeMarkup(building().getBuildName()));
    setText("rlab_state", state, ColorUtil::rgb(color.r, color.g, color.b));
    // An unchanged figure is left alone, so a redraw does not remove and add it again.
    if (_figure == building().getBuildBodyEffectID()) return;
    removeFigure();
    _figure = building().getBuildBodyEffectID();
    if (_figure)
        Game->UIUtil.addEffectRo(&get("img_buildIcon"), _figure,
                                 {.offsetX = 0, .offsetY = FIGURE_DROP, .scale = FIGURE_SCALE});
}

void GuildBuildLookView::removeFigure() {
    // Setting the id back to 0 makes a second call harmless and lets refreshHeader add the figure
    // again later.
    if (_figure) Game->UIUtil.removeEffect(&get("img_buildIcon"), std::exchange(_figure, 0));
}

std::string GuildBuildLookView::number(Info type) const { return roundedUp(detail().getBuildInfoValue(type)); }

std::string GuildBuildLookView::ratio(std::int64_t count, Info most) const {
    return std::to_string(count) + "/" + number(most);
}

void GuildBuildLookView::showValues(std::initializer_list<Value> values, int description, std::string_view colon) {
    for (int place = 1; place <= VALUES; ++place) {
        // Places beyond the end of the list get no value and are hidden: with two values given,
        // the third place disappears.
        const Value* value = place <= std::ssize(values) ? values.begin() + place - 1 : nullptr;
        setVisible("wt_value" + std::to_string(place), value);
        if (!value) continue;
        setText("lab_valueName" + std::to_string(place), lang(value->label) + std::string(colon));
        showValue(place, value->text);
    }
    setTextOrHide("lab2", description ? lang(description) : Markup());
}

void GuildBuildLookView::showValue(int place, std::string_view text) {
    setText("rlab_value" + std::to_string(place), text);
}

void GuildBuildLookView::showHelpButton() { setVisible("btn_help", true); }

// Needs the first two places to be visible already, and overwrites their texts.
void GuildBuildLookView::countWork(Info value, Info most, Info end, int direction) {
    everySecond([=, this](int seconds) {
        const GuildBuildInfoVo& info = detail();
        const double work = direction * seconds * info.getBuildInfoValue(BUILD_INFO_TYPE::BUILD_RATE);
        // The value is reckoned from the last details and the seconds since this countdown began.
        // From 100 at a rate of 0.5, 10 seconds give 105 upwards or 95 downwards, kept between 0
        // and the maximum.
        const double now = std::max(std::min(info.getBuildInfoValue(value) + work, info.getBuildInfoValue(most)), 0.);
        // The time left comes from the server's clock and not from the counter, and it alone
        // decides when the countdown stops.
        const auto left = static_cast<std::int64_t>(info.getBuildInfoValue(end)) - gameData().getServerTime();
        showValue(1, roundedUp(now) + "/" + number(most));
        showValue(2, TimeUtil::getBuildRemainTime(std::max<std::int64_t>(left, 0)));
        return left > 0;
    });
}

void GuildBuildLookView::everySecond(std::function<bool(int)> step) { tick(step, 0); }

// Each step runs first and then sets the timer for the next, handing on its own copy of the
// function. Storing the newest timer in _timer is what lets refreshView stop the chain.
void GuildBuildLookView::tick(const std::function<bool(int)>& step, int seconds) {
    if (step(seconds)) _timer = after(1, [this, step, seconds] { tick(step, seconds + 1); });
}

// The rows

void GuildBuildLookView::refreshTroopsDataList() {
    const int rows = getRowCount();
    const bool isOurs = building().getIsSelfGuild();
    // The open row is closed first, because after new details its index may belong to another
    // troop.
    _selected.reset();
    get<nx::ListView>("pgv_troops").hideInsertedRow();
    _rows.assign(rows, TROOP_ROW);
    // Only the rows added by the resize become "add" rows. With 4 troops and isFilledUp true there
    // are 11 of them, 15 in all, and the science row makes 16; with 20 troops none is added. When
    // isFilledUp is false, one appears only if there are no troops.
    if (isOurs) _rows.resize(std::max(rows, isFilledUp() ? TROOPS_MAX_NIL_NUM : 1), ADD_ROW);
    if (isOurs && isFilledUp()) _rows.push_back(SCIENCE_ROW);
    showCells("pgv_troops", static_cast<int>(_rows.size()), [this](Cell row, int index) { showRow(row, index); });
}

void GuildBuildLookView::showRow(Cell row, int index) {
    const int kind = _rows.at(index);
    row.setState("sc_row", kind);
    if (kind == TROOP_ROW) {
        row.get("img_arrow").setRotation(_selected == index ? ARROW_OPEN : 0);
        refreshTroopsItem(row, index);
        row.bindClick("wt_item1", [this, index] { clickedTroopItem(index); });
    } else if (kind == ADD_ROW) {
        row.setText("rlab_add", lang(getAddRowText()));
        // The first "add" row is shown in full and those after it are faded.
        row.get("wt_item2").setAlpha(index > 0 && _rows[index - 1] == ADD_ROW ? REPEATED : 1);
        row.bindClick("wt_item2", [this] { onSoldierClickedHander(); });
    } else {
        row.bindClick("wt_item3", [this] {
            closeUI();
            ctrl<GuildController>().openGuildScienceView();
        });
    }
}

void GuildBuildLookView::refreshTroopsItem(Cell row, int index) {
    // Troop rows come first, so the row index is also the list index. A subclass whose getRowCount
    // counts another list must read that same list here and in refershInserItem, or at() may
    // throw.
    const GuildBuildTroopVo& troop = detail().getBuildTroopList().at(index);
    row.setImage("img_head", PathUtil::getHeadIcon(troop.ownerHead));
    row.setText("rlab_name", troop.getGuildTitleStr() + escapeMarkup(troop.ownerName),
                troop.isSelf() ? ColorUtil::GREEN : ColorUtil::WHITE);
    row.setText("rlab_des", lang(TEXT_SOLDIERS, troop.getArmyTotalNum()));
    row.setText("rlab_troopState", troop.getStateStr());
    row.setVisible("img_master", troop.isMasert());
}

void GuildBuildLookView::clickedTroopItem(int index) {
    auto& list = get<nx::ListView>("pgv_troops");
    // A second click on the open row closes it. The choice is set before the visible rows are
    // refreshed, because showRow turns the arrow by it.
    _selected = _selected == index ? std::nullopt : std::optional(index);
    list.refreshVisible();
    if (!_selected) return list.hideInsertedRow();
    _panel->setVisible(true);
    // The panel is filled and laid out before the list receives it.
    refershInserItem(*_panel, index);
    _panel->relayout();
    list.setInsertedRow(index, _panel);
}

void GuildBuildLookView::refershInserItem(Cell panel, int index) {
    const GuildBuildTroopVo& troop = detail().getBuildTroopList().at(index);
    // Both parts are switched each time, since the panel is shared and may still show the other
    // one.
    panel.setVisible("wt_troopsItem", true);
    panel.setVisible("wt_storehouseItem", false);
    // Only the first army of the march is shown, or an empty one if there is none.
    showTroopCards(panel.cell("wt_cards"), troop.troops.empty() ? TroopVo() : troop.troops.front());
    // Recall needs the right to do so, a fortress, and a troop of another member of the player's
    // alliance.
    panel.setVisible("btn_recall", model<GuildModel>().getSelfIsAccess(GuildDefine::ACCESS_GUILD_BUILD_TROOP_RECALL) &&
                                       building().isFortress() && !troop.isSelf() && troop.isSameGuildMember());
    // The march id is copied, so the button does not depend on a troop list that a later reply may
    // replace.
    panel.bindClick("btn_recall", [march = troop.marchID] { ctrl<GuildController>().reqGuildMarchRetreat(march); });
}

// What the player does

void GuildBuildLookView::onSoldierClickedHander() {
    // Holds its own share of the building, so that it outlives the closing of the view until the
    // march has been started.
    const std::shared_ptr<AllianceBaseVo> target = _building;
    closeUI();
    ctrl<SceneController>().marchTroopCheckState(*target);
}

int GuildBuildLookView::getDemolishText() const { return TEXT_DEMOLISH; }

void GuildBuildLookView::deteleClickedHander() {
    // The right depends on the type of building, and is checked before the question is put.
    if (!model<GuildModel>().getSelfIsAccess(
            GuildDefine::getGuildBuildRecoverAccessBySubType(building().getBuildType())))
        return showTips(lang(Texts::NO_RIGHT));
    confirm(lang(getDemolishText(), building().getBuildName(), building().getBuildName()), [this] {
        const TilePos tile = building().getPosition();
        // The request is sent before closing, as it still reads the building from this view.
        ctrl<GuildController>().reqBuildGuildBuild(building().getBuildTID(), tile.x, tile.y, GuildController::DEMOLISH);
        closeUI();
    });
}

}  // namespace corvanth
