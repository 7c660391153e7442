/*
 * Puts the member's name into the question and leaves the form to GuildPartingView, adding its own
 * first reason and the request to send.
 */
#include "package/people/guild/view/members/GuildDeteleMemberView.h"

#include "package/people/guild/GuildController.h"
#include "package/people/guild/model/GuildModel.h"

namespace corvanth {
namespace {

constexpr int TEXT_SURE = 25147;

}  // namespace

void GuildDeteleMemberView::active(Id64 player) {
    const GuildMemberVo* member = model<GuildModel>().getGuildMemberVoByID(player);
    // The member may have gone from the model by now, and then there is no name to show.
    if (!member) return closeUI();
    setText("rlab1", lang(TEXT_SURE, member->name));
    showForm(GuildDefine::FIRST_EXPEL_REASON, [player](const std::string& advice, const std::vector<int>& reasons) {
        ctrl<GuildController>().reqMemberDelete(player, advice, reasons);
    });
}

}  // namespace corvanth
