/*
 * Keeps the last answered list of alliances in _guilds and draws it in pgv1. A request goes out
 * from search, ask or askAgain, and the answer comes back later as an event to onList, which
 * replaces the list. The chosen labels live in GuildModel and not here, so each request and each
 * redraw of the labels reads them from there. Events about coins, city level and applications
 * redraw parts of the screen without a new request, while joining or quitting an alliance closes
 * it.
 */
#include "package/people/guild/view/joining/GuildListView.h"

#include "config/Texts.h"
#include "core/events/GuildEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/utils/ColorUtil.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guild/model/GuildModel.h"
#include "package/people/guild/widgets/GuildWidgets.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_LIMITS = 25030;

}  // namespace

void GuildListView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_search", &GuildListView::search);
    bindClick("btn_addLabel", &GuildListView::chooseLabels);
    bindClick("btn_resetLabel", &GuildListView::chooseLabels);
    bindClick("btn_createGuild", [] { ctrl<GuildController>().openGuildCreateView(); });
}

void GuildListView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateGuildList, &GuildListView::onList);
    addGlobalEventHandler(Event::GuildApplySuccess, &GuildListView::onApplied);
    // This goes to ask and not to askAgain, so the new request takes the words that stand in the
    // input box at that moment.
    addGlobalEventHandler(Event::GuildInfoError, &GuildListView::ask);
    addGlobalEventHandler(Event::UpdateSaveGuildSelectLabel, &GuildListView::showLabels);
    addGlobalEventHandler(Event::UPDATE_COIN, &GuildListView::showPrice);
    // Nothing in _guilds changes here. The redraw is enough because showGuild calls
    // getGuildAddState anew for each row it draws.
    addGlobalEventHandler(Event::UPDATE_MAINCITY_LEVEL, &GuildListView::showGuilds);
    addGlobalEventHandler(Event::GuildJoinSuccess, &GuildListView::closeUI);
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildListView::closeUI);
}

void GuildListView::active(GuildListMode mode) {
    // Set before the rest, because showGuild reads it for each row that search and later answers
    // draw.
    _isJoining = mode == GuildListMode::Join;
    setTitle(_isJoining ? "com_titleName_addGuild_pictxt.png" : "com_titleName_checkOtherGuild_pictxt.png");
    setVisible("wt_bottom", _isJoining);
    setVisible("wt_nil", false);
    showLabels();
    showPrice();
    search();
}

// Unlike ask, this empties the list at once, so no row of the former search can be pressed while
// the request is under way.
void GuildListView::search() {
    get<nx::ListView>("pgv1").forgetPlace();
    _guilds.clear();
    showGuilds();
    ask();
}

void GuildListView::ask() {
    // The words are kept apart from the input box, so that catchUp can repeat the same search
    // through askAgain after the box has changed.
    _words = getText("hedit_input");
    askAgain();
}

void GuildListView::askAgain() {
    const std::vector<int>& labels = model<GuildModel>().getSelectLabelList();
    // Words or labels alone are enough to make it a search. With neither, the request is for the
    // general list, and that is when showGuild may tag a recommendation.
    _isSearch = !_words.empty() || !labels.empty();
    ctrl<GuildController>().reqGuildList(_words, labels);
}

void GuildListView::chooseLabels() {
    const auto searchFor = [this](std::vector<int> labels) {
        // The model must hold the new labels before ask runs, since askAgain reads them from there
        // for the request.
        model<GuildModel>().addSelectLabelToList(std::move(labels));
        get<nx::ListView>("pgv1").forgetPlace();
        ask();
    };
    ctrl<GuildController>().openGuildSelectLabelView(model<GuildModel>().getSelectLabelList(),
                                                     opening().guard(searchFor));
}

void GuildListView::showLabels() {
    const std::vector<int>& labels = model<GuildModel>().getSelectLabelList();
    setState("sc_labelState", !labels.empty());
    showGuildLabels(cell("wt_chosen"), labels);
}

void GuildListView::showPrice() {
    showPricedCaption(*this, "btn_createGuild", GuildDefine::getGuildCreateNeedMoney(), Texts::FOUND_GUILD);
}

void GuildListView::showGuilds() { showList("pgv1", _guilds, &GuildListView::showGuild); }

void GuildListView::showGuild(Cell row, const GuildVo& guild, int index) {
    row.setImage("img_guildFlag", guild.getGuildFlag());
    row.setText("rlab_name", guild.getGuildTitle() + escapeMarkup(guild.name));
    row.setImage("img_head", guild.getGuildMasterHead());
    row.setText("lab_master", guild.masterName);
    row.setText("lab_fight", guild.fight);
    row.setText("rlab_members",
                ColorUtil::getWhiteTxt(std::to_string(guild.num) + "/") + ColorUtil::getNormalGrayTxt(guild.maxNum));
    showGuildLabels(row, guild.labels);
    // The tag marks the first row of an unfiltered list when the player is there to join. With one
    // label chosen, even row 0 goes without it.
    row.setVisible("img_recommendTag", _isJoining && !_isSearch && index == 0);
    row.setVisible("sc_addGuildState", _isJoining);
    // The widget's states count from 0, so MAY_APPLY becomes state 0 and the value after it state
    // 1.
    row.setState("sc_addGuildState", guild.getGuildAddState() - GuildVo::MAY_APPLY);
    row.setText("rlab1", lang(TEXT_LIMITS, guild.levelLimit, guild.fightLimit));
    // Each handler holds its own copy of the guild, because onList and search throw away the
    // elements of _guilds that the rows were drawn from.
    for (const Name button : {"btn_application", "btn_addGuild"})
        row.bindClick(button, [guild] { ctrl<GuildController>().applyTo(guild); });
    row.bindClick([id = guild.id] { ctrl<GuildController>().openGuildInfoView(id); });
}

void GuildListView::onList(const SC_GUILD_LIST& list) {
    _guilds.clear();
    showGuilds();  // a finger on a row that goes must not join the alliance that comes there
    _guilds = GuildVo::sorted(list.guild_list);
    // The notice for an empty result is decided by an answer, not by the clearing in search, so an
    // unanswered request doesn't claim that nothing was found.
    setVisible("wt_nil", _guilds.empty());
    showGuilds();
}

// Marks the row locally instead of asking for the list again. An id that isn't in the list changes
// no row, and the redraw is then harmless.
void GuildListView::onApplied(Id64 id) {
    for (GuildVo& guild : _guilds)
        if (guild.id == id) guild.applyState = GuildDefine::APPLY_STATE::APPLIED;
    showGuilds();
}

}  // namespace corvanth
