/*
 * Draws from a copy of WarModel's wanted list. A change in the number of wanted lords takes the
 * whole list again, while a changed bounty is written into the copy at the place where its row
 * already stands.
 */
#include "package/wars/war/view/WantedView.h"

#include "core/events/GuildEvents.h"
#include "core/events/WarEvents.h"
#include "package/common/tips/TipsController.h"
#include "package/people/guild/GuildController.h"
#include "package/wars/war/model/WarModel.h"
#include "package/wars/war/view/WarWidgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_HELP_TITLE = 28056, TEXT_HELP = 28057;
constexpr int MARKED_RANKS = 3;

void showWanted(Cell row, const WantedVo& wanted, int index) {
    // The first three rows carry a rank picture, numbered from 1: index 0 takes com_rank1.png.
    row.setVisible("img_rank", index < MARKED_RANKS);
    if (index < MARKED_RANKS) row.setImage("img_rank", "com_rank" + std::to_string(index + 1) + ".png");
    row.setImage("img_head", PathUtil::getHeadIcon(wanted.getHeadIcon()));
    row.setTextOrHide("lab_guild", wanted.getWantedGuildName());
    row.setText("lab_name", wanted.getWantedName());
    row.setText("rlab_money", bountyText(wanted.getRewardMoney()));
    // The id is copied, since the entry behind the row is replaced when the list is taken again.
    row.bindClick([id = wanted.getWantedPlayerId()] { ctrl<GuildController>().reqFightBackInfo(id); });
}

}  // namespace

void WantedView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("img_tips", [] { ctrl<TipsController>().openTipsHelpView(lang(TEXT_HELP_TITLE), lang(TEXT_HELP)); });
}

void WantedView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::WANTED_NUM_CHANGE, &WantedView::rebuild);
    addGlobalEventHandler(Event::WANTED_REWARD_CHANGE, &WantedView::onRewardChange);
    addGlobalEventHandler(Event::GuildQuitSuccess, &WantedView::closeUI);
}

void WantedView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("com_titleName_guildWanted_pictxt.png");
}

void WantedView::rebuild() {
    _wanted = model<WarModel>().getWantedList();
    showList("pgv_wantedList", _wanted, showWanted);
}

// A row in fifth place stays fifth even if its new bounty would put it second; the next rebuild
// brings the model's order. Nothing happens if the player is missing from the model or from the
// copy.
void WantedView::onRewardChange(const Id64& player) {
    const WantedVo* changed = model<WarModel>().getWantedInfoById(player);
    const auto shown = std::ranges::find(_wanted, player, &WantedVo::getWantedPlayerId);
    if (!changed || shown == _wanted.end()) return;
    *shown = *changed;
    showList("pgv_wantedList", _wanted, showWanted);
}

}  // namespace corvanth
