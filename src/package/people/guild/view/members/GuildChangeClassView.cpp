/*
 * Offers four classes as boxes that exclude each other and sends the ticked one when the player
 * confirms. The choice lives in _chosen, starts as the member's present class, and is lost if the
 * player closes the view instead.
 */
#include "package/people/guild/view/members/GuildChangeClassView.h"

#include "package/people/guild/GuildController.h"
#include "package/people/guild/model/GuildModel.h"
#include "package/people/guild/widgets/GuildWidgets.h"

namespace corvanth {
namespace {

using namespace GuildDefine;

}  // namespace

void GuildChangeClassView::active(const GuildMemberVo& member) {
    showMemberHead(*this, member);
    setText("lab_class", member.getPlayerClassName());
    choose(member.memberClass);
    bindClick("btn_close", &GuildChangeClassView::closeUI);
    bindClick("btn_ok", [this, player = member.playerID] {
        ctrl<GuildController>().reqMemberClass(player, _chosen);
        closeUI();
    });
}

// Each click draws all four boxes again, which is how the former tick goes away. A member whose
// class lies outside the loop starts with no box ticked.
void GuildChangeClassView::choose(int chosen) {
    _chosen = chosen;
    for (int memberClass = MEMBER_CLASS_3; memberClass <= MEMBER_CLASS_6; ++memberClass) {
        // Box numbers run against the classes: each higher class has a box number one lower.
        const Cell choice = cell("wt_check" + std::to_string(MEMBER_CLASS_NEW - memberClass));
        const GuildMemberClassVo* named = model<GuildModel>().getGuildMemberClassVo(memberClass);
        choice.setImage("img_class", "guild_classicon" + std::to_string(memberClass) + ".png");
        // A class without an entry in the model still gets its general name, followed by nothing.
        choice.setText("lab_choice", getGuildMemberClass(memberClass) + "　" + (named ? named->positionName : ""));
        choice.setChecked("cb1", memberClass == chosen);
        choice.bindClick([this, memberClass] { choose(memberClass); });
    }
}

}  // namespace corvanth
