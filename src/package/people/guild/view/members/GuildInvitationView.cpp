/*
 * Lists players who can be invited and offers a notice for coins as the other way. The search
 * words are stored and sent, and onList takes the answer and draws it. Who has been invited
 * already is not kept in the rows but looked up in GuildModel at each drawing. The price is
 * likewise fetched again whenever the coins change.
 */
#include "package/people/guild/view/members/GuildInvitationView.h"

#include "core/events/GuildEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/utils/PathUtil.h"
#include "package/common/tips/TipsController.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guild/widgets/GuildWidgets.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_NOTICE = 25139, TEXT_SURE = 25158, TEXT_PUBLISH = 25159;

}  // namespace

void GuildInvitationView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateGuildInvitationList, &GuildInvitationView::onList);
    // A redraw is all it takes, because showCandidates looks up each player in the model's set of
    // invited players.
    addGlobalEventHandler(Event::GuildInvitationSuccess, &GuildInvitationView::showCandidates);
    addGlobalEventHandler(Event::UPDATE_COIN, &GuildInvitationView::showPrice);
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildInvitationView::closeUI);
}

void GuildInvitationView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("com_titleName_guildInvitation_pictxt.png");
    bindClick("btn_search", [this] {
        // A search by the button forgets the place in the list; catchUp goes straight to ask and
        // leaves that place alone.
        get<nx::ListView>("pgv1").forgetPlace();
        search();
    });
    bindClick("btn_sendNotice", &GuildInvitationView::offerNotice);
}

void GuildInvitationView::active() {
    setText("hedit_input", "");
    showPrice();
    search();
}

void GuildInvitationView::search() {
    // Stored so that catchUp can repeat this search, whatever stands in the box by then.
    _words = getText("hedit_input");
    ask();
}

void GuildInvitationView::ask() {
    // The old rows and the notice for an empty result both go before the request, so the screen
    // shows neither until onList decides.
    _candidates.clear();
    showCandidates();
    setVisible("wt_nil", false);
    ctrl<GuildController>().reqInvitationList(_words);
}

void GuildInvitationView::showCandidates() {
    showList("pgv1", _candidates, [](Cell row, const pt_guild_invitation_data& candidate) {
        row.setImage("img_head", PathUtil::getHeadIcon(candidate.head));
        row.setText("lab_name", candidate.player_name);
        row.setText("lab_fight", candidate.fight.value());
        row.setText("lab_cityLv", candidate.city_lvl.value());
        row.setText("lab_kingLv", candidate.player_lvl.value());
        row.setState("sc1", model<GuildModel>().invited.contains(candidate.player_id));
        // Holds the id by value, as the candidates are replaced by the next answer.
        row.bindClick("btn_application",
                      [player = candidate.player_id] { ctrl<GuildController>().reqMemberInvite(player); });
    });
}

void GuildInvitationView::showPrice() {
    showPricedCaption(*this, "btn_sendNotice", GuildDefine::getNoticeInvitationNeedMoney(), TEXT_NOTICE);
}

void GuildInvitationView::offerNotice() {
    // Read once, so the price shown on the confirm button is the same one that goes to payCoins.
    const int price = GuildDefine::getNoticeInvitationNeedMoney();
    // The request is handed to payCoins as a callback and not made here, so confirming alone does
    // not send it.
    const auto send = [] { ctrl<GuildController>().reqMoticeInvitation(); };
    confirm({.msg = lang(TEXT_SURE),
             .okCallBack = [this, price, send] { payCoins("GuildInvitationView", price, send, opening()); },
             .okLabel = lang(TEXT_PUBLISH),
             .okCustomParam = priceText(MoneyType::Coin, price)});
}

void GuildInvitationView::onList(const SC_GUILD_INVITATION_LIST& list) {
    _candidates = list.player_list;
    setVisible("wt_nil", _candidates.empty());
    showCandidates();
}

}  // namespace corvanth
