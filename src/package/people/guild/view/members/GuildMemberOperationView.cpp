/*
 * Shows a member's card with a row of buttons that depends on the player's rights. active copies
 * the member first, since the card, the rights and all later clicks read _member. Three of the
 * buttons don't act themselves but open a panel of entries, and a click on an entry goes to
 * GuildController with its access number. Closing by doPropClose plays an animation first, whereas
 * the other ways out close at once.
 */
#include "package/people/guild/view/members/GuildMemberOperationView.h"

#include "core/events/GuildEvents.h"
#include "core/events/PlayerEvents.h"
#include "package/people/email/EmailController.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guild/model/GuildModel.h"
#include "package/people/guild/widgets/GuildWidgets.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

using namespace GuildDefine;

constexpr float BUTTON_GAP = 20, CLOSE_AFTER = 0.4f;
// The values serve as the states of sc_card and as the ends of the names wt_card0 to wt_card2, so
// their order is tied to the layout.
enum Card { OF_MASTER, OF_OFFICIAL, OF_OTHERS };

// Grows from a tenth to 1.3 times the size and settles at 1, in 0.2 seconds. Actions still running
// are stopped first, or they would go on changing the same widget.
void popUp(nx::Widget& widget) {
    widget.stopAllActions();
    widget.setScale(0.1f, 0.1f);
    widget.runAction(nx::Sequence(nx::ScaleTo(0.1f, 1.3f), nx::ScaleTo(0.1f, 1)));
}

}  // namespace

void GuildMemberOperationView::bindAllEvents() {
    bindClick("btn_detail", [this] {
        fireGlobalEvent(Event::OPEN_OTHER_INFO, _member.playerID);
        closeUI();
    });
    bindClick("btn_sendMsg", [this] {
        ctrl<EmailController>().openPersonMsg(_member.playerID);
        closeUI();
    });
    bindClick("btn_apply", [this] { showEntries("btn_apply", GUILD_APPLY_OPERATION_LIST); });
    bindClick("btn_function", [this] { showEntries("btn_function", GUILD_FUNCTION_OPERATION_LIST); });
    bindClick("btn_manager", [this] { showEntries("btn_manager", GUILD_CLASS_OPERATION_LIST); });
}

void GuildMemberOperationView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildMemberOperationView::closeUI);
}

void GuildMemberOperationView::active(Id64 guild, const GuildMemberVo& member) {
    _member = member;
    // Must be cleared at each opening, because doPropClose sets it and would otherwise ignore
    // every later close.
    _isClosing = false;
    hidePropPanel();
    showCard();
    showButtons(guild);
}

void GuildMemberOperationView::showCard() {
    // The master is tested first, so he gets his own card whatever his position says.
    const Card card = _member.getIsGuildMaster() ? OF_MASTER : isOffice(_member.position) ? OF_OFFICIAL : OF_OTHERS;
    setState("sc_card", card);
    if (card == OF_OFFICIAL) setImage("img_colorBg", "guildLevelColor_" + std::to_string(_member.position) + ".png");
    showMember(cell("wt_card" + std::to_string(card)), _member, _member.getGuildMemberLineStr());
    popUp(get("sc_card"));
}

void GuildMemberOperationView::showButtons(Id64 guild) {
    const GuildModel& rights = model<GuildModel>();
    const Id64 target = _member.playerID;
    // The order here is the order on screen from left to right, as showButtons places the offered
    // ones in turn.
    const std::pair<Name, bool> offers[] = {{"btn_detail", true},
                                            {"btn_sendMsg", rights.getIsAccessSendMassage(guild, target)},
                                            {"btn_apply", rights.getIsAccessApplyInfo(guild, target)},
                                            {"btn_function", rights.getIsAccessGuildManager(guild, target)},
                                            {"btn_manager", rights.getIsAccessGuildClassManager(guild, target)}};
    _buttons.clear();
    for (const auto& [name, isOffered] : offers) {
        setVisible(name, isOffered);
        if (isOffered) _buttons.push_back(&get(name));
    }
    // Centres the row around 0. Three buttons of width 100 get the places -1, 0 and 1, which is x
    // -120, 0 and 120; two get -60 and 60. The detail button is always offered, so the size is at
    // least 1 and the unsigned subtraction can't wrap.
    float place = -static_cast<float>(_buttons.size() - 1) / 2;
    for (nx::Widget* button : _buttons) {
        button->setX(place++ * (button->getWidth() + BUTTON_GAP));
        popUp(*button);
    }
}

// An entry needs both the right to use it on this member and a name to show. The three buttons
// share one panel, which is filled anew and moved to the x of the button pressed.
void GuildMemberOperationView::showEntries(Name button, std::span<const int> rights) {
    std::vector<int> entries;
    for (const int access : rights)
        if (model<GuildModel>().getOperationMemberIsAccess(_member.playerID, access) && !getAccessName(access).empty())
            entries.push_back(access);
    showList("wt_openrationTips", entries, [this](Cell entry, int access) {
        entry.setImage("img_icon", getAccessIcon(access));
        entry.setText("lab_entry", getAccessName(access));
        entry.bindClick([this, access] {
            closeUI();
            ctrl<GuildController>().guildMemberOperationCallBack(access, _member);
        });
    });
    get("wt_openrationTips").setX(get(button).getX());
    showPropPanel(get("wt_openrationTips"));
}

void GuildMemberOperationView::doPropClose() {
    // The first call sets the flag and goes on; further calls during the animation return here, so
    // the buttons aren't animated twice and only one timer runs.
    if (std::exchange(_isClosing, true)) return;
    for (nx::Widget* button : _buttons)
        button->runAction(nx::Sequence(nx::MoveTo(0.1f, {0, button->getY()}), nx::ScaleTo(0.2f, 0)));
    // The buttons take 0.1 seconds to meet in the middle and 0.2 to shrink, so they are done
    // before the 0.4 seconds end.
    after(CLOSE_AFTER, [this] { closeUI(); });
}

}  // namespace corvanth
