/*
 * Lists the guild's requests for help and lets the player answer one or all of them. Opening the
 * view blanks the list and asks the controller for the details; the rows are drawn from GuildModel
 * only when UpdateGuildHelp calls refresh. GuildHelpServerChange brings no redraw by itself but
 * leads to a new request through catchUp.
 */
#include "package/people/guild/view/hall/GuildHelpView.h"

#include "core/events/GuildEvents.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guild/model/GuildModel.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_SAVED = 27167, TEXT_PROGRESS = 27168;

void showRequest(Cell row, const GuildHelpVo& request) {
    const bool isOwn = request.getIsSelf();
    static_cast<nx::Picturebox&>(row.root()).setImage(isOwn ? "com_item_bg.png" : "kit/row");
    row.setImage("img_head", PathUtil::getHeadIcon(request.head));
    row.setText("lab_name", request.player_name);
    row.setText("rlab_des", request.getHelpDes());
    row.setText("lab_state",
                lang(TEXT_PROGRESS, std::to_string(request.count) + "/" + std::to_string(request.maxCount)));
    // An own request takes the second bar state and its own progress bar; it shows the time saved
    // where others offer the help button.
    row.setState("sc_bar", isOwn);
    row.setProgress(isOwn ? "pb_own" : "pb_other", request.count, request.maxCount);
    row.setVisible("lab_saved", isOwn);
    row.setText("lab_saved", lang(TEXT_SAVED, TimeUtil::getBuildRemainTime(request.getTotalReduceSeconds())));
    row.setVisible("btn_help", !isOwn);
    // Both ids are copied, because the click comes long after the reference to the request has
    // ended.
    row.bindClick("btn_help", [id = int{request.id}, player = request.player_id] {
        ctrl<GuildController>().reqHelpOthers(id, player);
    });
}

}  // namespace

void GuildHelpView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateGuildHelp, &GuildHelpView::refresh);
    addGlobalEventHandler(Event::GuildHelpServerChange, &GuildHelpView::catchUp);
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildHelpView::closeUI);
}

void GuildHelpView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("com_titleName_help_pictxt.png");
    bindClick("btn_helpAll", [] { ctrl<GuildController>().reqHelpAll(); });
}

void GuildHelpView::active() {
    // Until the answer comes, the view shows neither old rows nor the note that there are none.
    showList("pgv1", std::vector<GuildHelpVo>(), showRequest);
    setVisible("wt_nil", false);
    setWidgetEnabled("btn_helpAll", false);
    catchUp();
}

void GuildHelpView::catchUp() {
    if (model<GuildModel>().getIsHaveGuild()) ctrl<GuildController>().reqHelpDetailInfo();
}

void GuildHelpView::refresh() {
    const GuildModel& guild = model<GuildModel>();
    showList("pgv1", guild.getHelpList(), showRequest);
    setVisible("wt_nil", guild.getHelpList().empty());
    // The button follows getHelpNum and not the length of the list, so it can be off while rows
    // are shown.
    setWidgetEnabled("btn_helpAll", guild.getHelpNum() > 0);
}

}  // namespace corvanth
