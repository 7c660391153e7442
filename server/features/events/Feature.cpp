// Events and welfare: one event for each page of the game, fed by what the players do.
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/features/commands/Commands.h"
#include "server/features/events/Activities.h"
#include "server/features/events/Cards.h"
#include "server/features/events/Contest.h"
#include "server/features/events/Exchange.h"
#include "server/features/events/FirstPay.h"
#include "server/features/events/GiftCodes.h"
#include "server/features/events/Mission.h"
#include "server/features/events/Pass.h"
#include "server/features/events/Rescue.h"
#include "server/features/events/RescueRanks.h"
#include "server/features/events/TargetList.h"
#include "server/features/king/King.h"
#include "server/features/realm/MonsterLooted.h"

namespace corvanth {
namespace {

constexpr int TEXT_PAY_TO_UNLOCK = 518903;

// Throws a Refusal when no listed event fits, so callers use the result without a check. An id of
// an event of another kind is refused too.
template <class Kind = Activity>
Kind& asked(Player& player, std::optional<int> id = {}) {
    return player.state<Activities>().asked<Kind>(id);
}

// Lords are passed over, so callers may hand in any player without asking first.
void tellChanges(Player& player) {
    if (!player.isLord()) player.state<Activities>().tellChanges();
}

// Runs a request that changes an event; its red count follows.
template <class Kind, class... Args>
void change(Player& player, std::optional<int> id, void (Kind::*request)(Args...), std::type_identity_t<Args>... args) {
    (asked<Kind>(player, id).*request)(args...);
    // Reached only if the request went through: a refusal leaves by exception, and no changes are
    // told.
    tellChanges(player);
}

// One contest serves the whole world, so every player's request reaches the same standings.
Contest& contestOf(Player& player) { return player.world.state<Contest>(); }

// Lists, fund, cards, first recharge, exchange, codes

void onCSThemeInfo(Player& player, const CS_ACTIVITY_YUNYING_THEME_INFO& msg) { asked(player, msg.id).tell(); }
// claim() is virtual, so the event with this id decides what the entry means. A kind that does not
// override it refuses with BAD_REQUEST.
void onCSAward(Player& player, const CS_ACTIVITY_YUNYING_AWARD& msg) {
    change(player, msg.yunying_id, &Activity::claim, msg.item_id);
}
// The request is handled without an id, so the fund is found by its kind, which change() takes
// from the member pointer. The cards and the first recharge work the same way.
void onCSGrowthFundBuy(Player& player, const CS_GROWTH_FUND_BUY&) { change(player, {}, &Fund::buy); }
void onCSWeekMonthAward(Player& player, const CS_WEEK_MONTH_AWARD& msg) {
    change(player, {}, &Cards::claimDay, msg.item_id);
}
void onCSOpenServerChargeAward(Player& player, const CS_OPEN_SERVER_CHARGE_AWARD& msg) {
    change(player, {}, &FirstPay::claim, msg.id);
}
void onCSExchangeInfo(Player& player, const CS_EXCHANGE_INFO& msg) { asked<Exchange>(player, msg.id).tell(); }
void onCSExchange(Player& player, const CS_ACTIVITY_EXCHANGE& msg) {
    change(player, msg.id, &Exchange::exchange, msg.exchange_id, msg.num);
}
void onCSExchangeWarn(Player& player, const CS_EXCHANGE_WARN& msg) {
    change(player, msg.id, &Exchange::setReminder, msg.exchange_id, msg.is_warn);
}
// Codes belong to the world and not to an event in the player's list, so this goes past change()
// and sends back what redeem() returns.
void onCSActivationCode(Player& player, const CS_ACTIVATION_CODE_EXCHANGE& msg) {
    player.send(SC_ACTIVATION_CODE_EXCHANGE{player.world.state<GiftCodes>().redeem(player, msg.code_id)});
}

// Mission and pass

void onCSKingRoadAward(Player& player, const CS_KING_ROAD_AWARD& msg) {
    change(player, msg.id, &Mission::claimTask, msg.day, msg.mission, msg.task);
}
void onCSKingRoadBoxAward(Player& player, const CS_KING_ROAD_BOX_AWARD& msg) {
    change(player, msg.id, &Mission::claimBox);
}
// Only shows awards, so it needs no change() and no new red count.
void onCSRisingAward(Player& player, const CS_RISING_AWARD& msg) { asked<Pass>(player, msg.id).tellAwards(); }
// Refused for everyone: this request alone unlocks nothing, and the player gets the text instead.
void onCSUnlockHighAward(Player&, const CS_UNLOCK_HIGH_AWARD&) { throw Refusal{TEXT_PAY_TO_UNLOCK}; }
void onCSBuyLevel(Player& player, const CS_BUY_LEVEL& msg) { change(player, msg.id, &Pass::buy, msg.type, msg.value); }
void onCSRefreshTask(Player& player, const CS_REFRESH_TASK& msg) { change(player, msg.id, &Pass::refreshTasks); }
void onCSRaffleDraw(Player& player, const CS_RAFFLE_DRAW& msg) { change(player, msg.id, &Pass::draw); }

// Rescue and contest

void onCSRescueGainReward(Player& player, const CS_RESCUE_GAIN_REWARD& msg) {
    change(player, msg.id, &Rescue::claim, msg.reward_id);
}
void onCSRescueGainRewardList(Player& player, const CS_RESCUE_GAIN_REWARD_LIST& msg) {
    asked<Rescue>(player, msg.id).tellBoxAwards();
}
void onCSRescueRankReward(Player& player, const CS_RESCUE_RANK_REWARD& msg) {
    asked<Rescue>(player, msg.id).tellRankAwards();
}
// asked() does two things here: it refuses when the event does not run for this player, and it
// gives the key under which the ranks are looked up. The guild ranks below do the same.
void onCSRescuePlayerRank(Player& player, const CS_RESCUE_PLAYER_RANK& msg) {
    player.world.state<RescueRanks>().tellPlayers(player, asked<Rescue>(player, msg.id).row().key);
}
void onCSRescueGuildRank(Player& player, const CS_RESCUE_GUILD_RANK& msg) {
    player.world.state<RescueRanks>().tellGuilds(player, asked<Rescue>(player, msg.id).row().key);
}
// These four go straight to the contest and not through asked(), so they are answered during the
// notice as well.
void onCSMonarchHistory(Player& player, const CS_MONARCH_RANK_HISTORY&) { contestOf(player).tellHistory(player); }
void onCSMonarchStageRank(Player& player, const CS_MONARCH_STAGE_RANK&) { contestOf(player).tellStageRanks(player); }
void onCSMonarchRank(Player& player, const CS_MONARCH_RANK&) { contestOf(player).tellRanks(player); }
void onCSMyMonarchRank(Player& player, const CS_MY_MONARCH_RANK&) { contestOf(player).tellOwnRanks(player); }

// Deeds

void onPlayerCreated(const Deed::PlayerCreated& deed) {
    if (deed.player.isLord()) return;
    deed.player.state<Activities>();  // his mission begins today
    deed.player.state<King>().set(KING_IS_FIRST_PAY, 1);
}

// The contest and the rescue ranks count the deeds of lords too, as they stand in the same
// rankings. Only the player's own events leave them out.
void onCounted(const Deed::Counted& deed) {
    deed.player.world.state<Contest>().onCounted(deed);
    deed.player.world.state<RescueRanks>().onCounted(deed);
    if (!deed.player.isLord()) deed.player.state<Activities>().onCounted(deed);
}

void onLooted(const Deed::MonsterLooted& hunt) {
    if (!hunt.player.isLord()) hunt.player.state<Activities>().onLooted(hunt);
}

// This deed concerns the world and moves on what all share; the one below comes for a single
// player and reaches his own events.
void onDayChanged(const Deed::DayChanged& deed) {
    deed.world.state<Contest>().onDayChanged();
    deed.world.state<RescueRanks>().onDayChanged();
}

void onNewDay(const Deed::NewDay& deed) {
    if (!deed.player.isLord()) deed.player.state<Activities>().onNewDay();
}

// Ends the current stage, or the notice, ahead of its day. It takes the same path as midnight, so
// prizes are mailed and the next stage gets its full length from today. State and dates in the
// lists depend on the contest, hence the word to all players afterwards.
std::string endStage(Player& player, std::istream&) {
    contestOf(player).nextStage();
    for (const auto& [id, other] : player.world.players()) tellChanges(*other);
    return "最强君主已进入下一阶段";
}

}  // namespace

// Ties the events to the server: the world's deeds feed them, and the client's messages reach them
// through the handlers above.
void eventsFeature(GameServer& server) {
    World& world = server.world();
    // On entering, the client gets the whole list; later only changes are told.
    world.onEnter(Entering::Data, [](Player& player) { player.state<Activities>().tellAll(); });
    world.listen(onPlayerCreated);
    world.listen(onCounted);
    world.listen(onLooted);
    world.listen(onDayChanged);
    world.listen(onNewDay);
    // Asks for the contest as the world opens, because its constructor takes the current day as
    // the first. Asked for later, it would start later.
    world.listen([](const Deed::WorldOpened& deed) { deed.world.state<Contest>(); });
    world.listen([](const Deed::Recharged& deed) { deed.player.state<Activities>().onRecharged(deed); });
    // New items can make an exchange affordable, and a higher VIP level can open an offer. Both
    // alter the red count without any request to an event, so the list is checked here.
    world.listen([](const Deed::ItemGained& deed) { tellChanges(deed.player); });
    world.listen([](const Deed::VipLevelled& deed) { tellChanges(deed.player); });
    world.state<Commands>().add("contest", "结束最强君主的当前阶段", endStage);

    // Only the handler is passed, so its second parameter tells which message it serves. Each
    // message type therefore needs a handler of its own.
    server.on(onCSThemeInfo);
    server.on(onCSAward);
    server.on(onCSGrowthFundBuy);
    server.on(onCSWeekMonthAward);
    server.on(onCSOpenServerChargeAward);
    server.on(onCSExchangeInfo);
    server.on(onCSExchange);
    server.on(onCSExchangeWarn);
    server.on(onCSActivationCode);

    server.on(onCSKingRoadAward);
    server.on(onCSKingRoadBoxAward, SC_KING_ROAD_BOX_AWARD{0, FAILURE});
    server.on(onCSRisingAward);
    server.on(onCSUnlockHighAward);
    server.on(onCSBuyLevel);
    server.on(onCSRefreshTask);
    server.on(onCSRaffleDraw, SC_RAFFLE_DRAW{0, {}, FAILURE});

    server.on(onCSRescueGainReward);
    server.on(onCSRescueGainRewardList);
    server.on(onCSRescueRankReward);
    server.on(onCSRescuePlayerRank);
    server.on(onCSRescueGuildRank);
    server.on(onCSMonarchHistory);
    server.on(onCSMonarchStageRank);
    server.on(onCSMonarchRank);
    server.on(onCSMyMonarchRank);
}

}  // namespace corvanth
