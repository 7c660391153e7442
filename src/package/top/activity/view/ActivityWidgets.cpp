/*
 * Turns the data of events into what shared widgets and dialogs understand. A progress entry
 * becomes a ProgressEntry for the common row, with its state, awards and buttons filled in; the
 * help text and the player's own name are read from their models at the moment of the call.
 * Nothing is kept here between calls.
 */
#include "package/top/activity/view/ActivityWidgets.h"

#include "config/Texts.h"
#include "package/common/global/model/KingData.h"
#include "package/common/items/widgets/ProgressRow.h"
#include "package/common/tips/TipsController.h"
#include "package/people/rank/widgets/RankRow.h"
#include "package/top/activity/ActivityController.h"

namespace corvanth {
namespace {}  // namespace

void showActivityProgress(Cell row, const ActivityProgressVo& entry, std::function<void()> claim, std::string note) {
    ProgressEntry shown{
        .title = entry.isHidden() ? langLoose(entry.name, "???") : langLoose(entry.name, entry.max_progress),
        .count = entry.cur_progress,
        .target = entry.max_progress,
        .isSecret = entry.isHidden(),
        .state = entry.isAccept()     ? ProgressEntry::CLAIMABLE
                 : entry.isRewarded() ? ProgressEntry::CLAIMED
                                      : ProgressEntry::OPEN,
        .awards = toItemGains(entry.award_list),
        .note = std::move(note),
        .onClaim = std::move(claim)};
    // Link 0 means there is nowhere to go, and onGo stays unset. The lambda keeps its own link and
    // parameter, since the click comes after this call has returned.
    if (const int link = entry.getLinkID())
        shown.onGo = [link, parameter = entry.getLinkParam()] { ctrl<ActivityController>().leaveFor(link, parameter); };
    showProgressRow(row, shown);
}

void openActivityHelp(int id) {
    // An id the model does not know still opens the help, with an empty text.
    const ActivityVo* activity = model<ActivityModel>().getActivityVoByID(id);
    ctrl<TipsController>().openTipsHelpView(lang(Texts::ABOUT_EVENT), activity ? activity->getTipDes() : Markup());
}

std::string ownTaggedName() {
    const KingData& king = kingData();
    return king.getHasGuild() ? taggedName(king.guild.guildTitle, king.guild.guildName, king.kingName) : king.kingName;
}

}  // namespace corvanth
