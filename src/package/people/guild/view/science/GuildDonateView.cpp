#include "package/people/guild/view/science/GuildDonateView.h"

#include "config/Texts.h"
#include "core/events/GuildEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/common/tips/TipsController.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guild/model/GuildModel.h"
#include "package/people/guild/widgets/GuildWidgets.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

using namespace GuildDefine;

constexpr int TEXT_NEXT_IN = 27066, TEXT_REFILL = 27067, TEXT_EXP = 27071, TEXT_SCORE = 27072, TEXT_FUNDS = 27073;
constexpr float FLOAT_FROM = -20, FLOAT_TO = 50;

std::string plus(int amount) { return lang(Texts::PLUS) + std::to_string(amount); }

void showCost(Cell button, MoneyType type, int amount) {
    button.setImage("img_coin", PathUtil::getMoneyIcon(type));
    button.setText("lab_price", std::to_string(amount), kingData().getResEnoughColor(type, amount));
}

nx::ActionRef setShown(nx::Widget& widget, bool isShown) {
    return nx::CallFunc([&widget, isShown] { widget.setVisible(isShown); });
}

void floatUp(nx::Widget& label, int place) {
    label.stopAllActions();
    label.setVisible(false);
    label.setAlpha(1);
    label.setY(FLOAT_FROM);
    label.runAction(nx::Sequence(nx::DelayTime(0.2f * static_cast<float>(place)), setShown(label, true),
                                 nx::Spawn(nx::MoveTo(0.5f, {label.getX(), FLOAT_TO}), nx::FadeOut(0.5f)),
                                 setShown(label, false)));
}

}  // namespace

void GuildDonateView::bindAllEvents() {
    bindClick("btn_close", &GuildDonateView::closeUI);
    bindClick("btn_coin", &GuildDonateView::donateCoins);
    bindClick("btn_res", &GuildDonateView::donateResources);
    bindClick("btn_tip", [] { ctrl<GuildController>().openGuildScoreTipInfoView(); });
}

void GuildDonateView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::GuildScienceCrit, &GuildDonateView::onDonateCrit);
    addGlobalEventHandler(Event::UpdateGuildScience, &GuildDonateView::onScienceUpdate);
    addGlobalEventHandler(Event::UpdateGuildScienceDonateTime,
                          &GuildDonateView::onScienceUpdate);  // after every change of the counts
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildDonateView::closeUI);
    addGlobalEventHandler(Event::UPDATE_COIN, &GuildDonateView::updateCosts);
    for (const auto* event : {&Event::UPDATE_WOOD, &Event::UPDATE_FOOD, &Event::UPDATE_STONE, &Event::UPDATE_IRON})
        addGlobalEventHandler(*event, &GuildDonateView::updateCosts);
}

void GuildDonateView::active(int science) {
    _scienceId = science;
    for (const Name effect : {"lab_crit", "lab_float1", "lab_float2", "lab_float3"}) {
        get(effect).stopAllActions();
        setVisible(effect, false);
    }
    refreshView();
}

const GuildScienceVo& GuildDonateView::science() const {
    return *model<GuildModel>().getGuildScienceVoById(_scienceId);
}

void GuildDonateView::refreshView() {
    const GuildScienceRow& row = science().getCfg();
    const StarProgress star = science().getStarExp();
    showScienceHeader(*this, science());
    showScienceStars(*this, science(), true);
    setProgress("pb_exp", star.exp, star.next);
    setText("lab_exp", std::to_string(star.exp) + "/" + std::to_string(star.next));
    setText("wt_exp/lab_gain", plus(row.schedule));
    setText("wt_score/lab_gain", plus(row.contribution));
    setText("wt_funds/lab_gain", plus(row.contribution));
    setText("lab_left", std::to_string(kingData().guild.normalDonateTime) + "/" + std::to_string(MOST_DONATIONS));
    updateCosts();
    updateRemainTime();
}

void GuildDonateView::updateRemainTime() {
    const KingGuild& own = kingData().guild;
    if (own.normalDonateTime >= MOST_DONATIONS || own.donateRecoverTime <= gameData().getServerTime())
        return setText("rlab_recover", "");
    const auto text = [](std::int64_t left) { return lang(TEXT_NEXT_IN, TimeUtil::getBuildRemainTime(left)); };
    countdown("rlab_recover", own.donateRecoverTime, {.text = text});
}

void GuildDonateView::updateCosts() {
    showCost(cell("btn_coin"), MoneyType::Coin, kingData().getGuildScienceCoin());
    showCost(cell("btn_res"), science().getResType(), science().getCfg().donate);
}

void GuildDonateView::donateCoins() {
    const auto send = [this] { ctrl<GuildController>().reqDonate(_scienceId, GUILD_SCIENCE_DONATE_TYPE::Coin); };
    payCoins("coinDonate", kingData().getGuildScienceCoin(), send, opening());
}

void GuildDonateView::donateResources() {
    if (kingData().guild.normalDonateTime > 0)
        return ctrl<GuildController>().reqDonate(_scienceId, GUILD_SCIENCE_DONATE_TYPE::Res);
    const auto refill = [] { ctrl<GuildController>().reqRecoverDonateFull(); };
    confirm({.msg = lang(TEXT_REFILL),
             .okCallBack = [this, refill] { payCoins("recoverDonate", DONATION_REFILL_PRICE, refill, opening()); },
             .okCustomParam = priceText(MoneyType::Coin, DONATION_REFILL_PRICE)});
}

void GuildDonateView::onScienceUpdate() {
    if (!science().getIsFullExp()) return refreshView();
    closeUI();
    ctrl<GuildController>().openGuildScienceInfo(_scienceId);
}

void GuildDonateView::onDonateCrit(int crit) {
    const GuildScienceRow& row = science().getCfg();
    const std::pair<int, int> gains[] = {
        {row.schedule, TEXT_EXP}, {row.contribution, TEXT_SCORE}, {row.contribution, TEXT_FUNDS}};
    for (int place = 0; const auto& [amount, text] : gains) {
        const std::string label = "lab_float" + std::to_string(++place);
        setText(label, plus(amount * crit) + lang(text));
        floatUp(get(label), place);
    }
    if (crit <= 1) return;
    nx::Widget& badge = get("lab_crit");
    setText("lab_crit", "x" + std::to_string(crit));
    badge.stopAllActions();
    badge.setVisible(true);
    badge.runAction(
        nx::Sequence(nx::ScaleTo(0.15f, 1.2f), nx::ScaleTo(0.15f, 1), nx::DelayTime(0.4f), setShown(badge, false)));
}

}  // namespace corvanth
