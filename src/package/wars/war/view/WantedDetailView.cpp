/*
 * Shows one wanted lord from two sources: the detail it is handed, with points and additions, and
 * WarModel's entry, with name, bounty and victims. A new detail replaces the stored one and
 * redraws everything, while changes to the bounties redraw the lord's part alone. Both sources are
 * tied together by the player id set at opening, which the requests use as well. When the model
 * has no entry for that id any more, the view closes itself.
 */
#include "package/wars/war/view/WantedDetailView.h"

#include "config/Texts.h"
#include "config/defines/WarDefine.h"
#include "core/events/PlayerEvents.h"
#include "core/events/WarEvents.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/shop/ShopController.h"
#include "package/people/guild/GuildController.h"
#include "package/wars/war/view/WarWidgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_HAS_HIT = 28046;
constexpr int TEXT_NOBODY_HAS_ADDED = 28049, TEXT_ADD = 28050;
constexpr int TEXT_ADDITION = 28054, TEXT_ADD_SURE = 28055;
constexpr int MOST_VICTIMS = 7;

const GuildMemberVo* findMember(Id64 player) { return model<GuildModel>().getGuildMemberVoByID(player); }

}  // namespace

void WantedDetailView::bindAllEvents() {
    bindClick("btn_close", &WantedDetailView::closeUI);
    bindClick("img_headBg", [this] { fireGlobalEvent(Event::OPEN_OTHER_INFO, _detail.playerId); });
    bindClick("btn_addReward", &WantedDetailView::onAddReward);
    bindClick("btn_attack", [this] { ctrl<GuildController>().reqFightBack(_detail.playerId); });
}

void WantedDetailView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::WANTED_DETAIL_CHANGE, &WantedDetailView::onDetailChange);
    addGlobalEventHandler(Event::WANTED_REWARD_CHANGE, &WantedDetailView::showLord);
    addGlobalEventHandler(Event::WANTED_NUM_CHANGE, &WantedDetailView::showLord);
}

void WantedDetailView::active(const WantedDetail& detail) {
    // The id goes in first, because onDetailChange drops a detail whose id differs from the stored
    // one.
    _detail.playerId = detail.playerId;
    onDetailChange(detail);
}

void WantedDetailView::catchUp() { ctrl<GuildController>().reqFightBackInfo(_detail.playerId); }

void WantedDetailView::onDetailChange(const WantedDetail& detail) {
    if (detail.playerId != _detail.playerId) return;
    _detail = detail;
    // The bar's total is at least 1 so that it is not divided by zero; the text below keeps the
    // real numbers.
    setProgress("pb_point", detail.curPoint, std::max(detail.maxPoint, 1));
    setText("lab_pointValue", std::to_string(detail.curPoint) + "/" + std::to_string(detail.maxPoint));
    showAdditions();
    showLord();
}

void WantedDetailView::showLord() {
    const WantedVo* wanted = model<WarModel>().getWantedInfoById(_detail.playerId);
    if (!wanted) return closeUI();
    setImage("img_icon", PathUtil::getHeadIcon(wanted->getHeadIcon()));
    setTextOrHide("lab_guild", wanted->getWantedGuildName());
    setText("lab_name", wanted->getWantedName());
    setText("rlab_moneyNode", bountyText(wanted->getRewardMoney()));
    setText("lab_tip2", lang(TEXT_HAS_HIT, wanted->getWantedGuildName() + wanted->getWantedName()));
    showVictims(*wanted);
}

void WantedDetailView::showVictims(const WantedVo& wanted) {
    std::vector<Id64> victims = wanted.getHitMember();
    // One victim beyond the limit is kept as a sign that there are more: ten victims leave eight
    // rows, the last showing dots, while seven leave seven and no dots.
    victims.resize(std::min<std::size_t>(victims.size(), MOST_VICTIMS + 1));
    showList("pgv_woundedList", victims, [](Cell row, Id64 victim, int index) {
        // A victim who is not found among the guild's members keeps a row with an empty text.
        const GuildMemberVo* member = findMember(victim);
        row.setText("rlab_victim", index == MOST_VICTIMS ? Markup("...")
                                   : member              ? lang(Texts::NAME, member->name)
                                                         : Markup());
    });
}

// Additions by players who are not found in the guild get no line. The hint for an empty list goes
// by the stored list, not by the lines, so it does not claim that nobody has added.
void WantedDetailView::showAdditions() {
    std::vector<Markup> lines;
    for (const pt_wanted_reward_data& addition : _detail.addRewardList)
        if (const GuildMemberVo* member = findMember(addition.player_id))
            lines.push_back(lang(TEXT_ADDITION, member->name, addition.money.value()));
    showList("pgv_addRewardList", lines, [](Cell row, const Markup& line) { row.setText("rlab_addition", line); });
    setEmptyText("pgv_addRewardList", _detail.addRewardList.empty() ? lang(TEXT_NOBODY_HAS_ADDED) : Markup());
    setText("btn_addReward", lang(TEXT_ADD, getNextPrice()));
}

// The price follows from what this player has already added; without an entry of his own it is
// worked out from 0.
int WantedDetailView::getNextPrice() const {
    const auto own = std::ranges::find(_detail.addRewardList, kingData().kingId, &pt_wanted_reward_data::player_id);
    return WarDefine::nextBountyPrice(own == _detail.addRewardList.end() ? 0 : own->money.value());
}

// The price is fixed at the tap, so the gold check and the question name the same sum. The request
// sits inside the question and the question inside the check; it carries the lord's id but no
// price.
void WantedDetailView::onAddReward() {
    const int price = getNextPrice();
    const auto ask = [this, price] {
        confirmOnceADay("addWandMoney", lang(TEXT_ADD_SURE, price, price),
                        [this] { ctrl<GuildController>().reqAddWantedReward(_detail.playerId); });
    };
    ctrl<ShopController>().checkGold(price, ask, opening());
}

}  // namespace corvanth
