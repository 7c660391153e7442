// The city's timed work, whatever it is for.
#include <algorithm>
#include <limits>

#include "config/defines/ItemDefine.h"
#include "config/rules/WorkCost.h"
#include "config/rules/WorkEnd.h"
#include "protocol/MainCityProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Saving.h"
#include "server/features/bag/Bag.h"
#include "server/features/city/City.h"
#include "server/features/city/CityRules.h"
#include "server/features/shop/Shop.h"

namespace corvanth {
namespace {

using namespace CITY_TEXT;

// Carries a plot's single job from start to end. begin stores the Work as a Job and watchJob sets
// its timer; timeIsOver ends the job at once or, if it has to be collected, marks it over until
// collect is called. end frees the plot and its builder, then runs the done or cancelled errand.
// Speeding up moves job.end or calls timeIsOver early, so it shares the same ending. Work bought
// outright is priced by priceAtOnce and does not become a job.
constexpr int REFUND_PERCENT = 50;

std::int64_t coinPrice(const BuildingTables& tables, const BuildingTables::Missing& missing) {
    // Anything missing costs at least one coin, however small the remainder.
    return missing.any() ? std::max<std::int64_t>(tables.getCoinCost(missing), 1) : 0;
}

}  // namespace

// Fractions are dropped, and the time is at least one second.
Work workCosting(const WorkCost& cost) {
    Work work{.seconds = std::max(static_cast<int>(cost.seconds), 1)};
    for (const MoneyType type : WorkCost::RESOURCES) work.price.money[type] = static_cast<std::int64_t>(cost[type]);
    return work;
}

const Job* City::jobAt(int land) const {
    const auto found = _plots.find(land);
    return found != _plots.end() && found->second.job ? &*found->second.job : nullptr;
}

// Returns 0 when no plot has the job.
int City::landOfJob(int job) const {
    for (const auto& [land, plot] : _plots)
        if (plot.job && plot.job->id == job) return land;
    return 0;
}

Job& City::runningJob(int land) {
    std::optional<Job>& job = plot(land).job;
    refuseUnless(job && job->isHis && !job->isOver, NO_WORK);
    return *job;
}

int City::freeSeconds(const Work& work) const { return work.freeTime ? static_cast<int>(_king.get(work.freeTime)) : 0; }

// From start to end

void City::startWork(int land, Work work) {
    idleBuilding(land);
    // begin adds the seconds to now() as int, so the sum has to fit.
    refuseUnless(work.seconds >= 0 && work.seconds <= std::numeric_limits<int>::max() - now());
    pay(_player, work.price);
    begin(land, BUILD_STATE::Produce, std::move(work));
}

void City::begin(int land, int state, Work work) {
    Plot& plot = _plots.at(land);
    // Must be read before work is moved into the job.
    const int end = now() + work.seconds;
    for (const auto& [attribute, value] : work.detail) plot.detail[attribute] = value;
    plot.state = state;
    plot.job = Job{std::move(work), ++_jobs, now(), end};
    watchJob(land);
    tell({land});
    // Work in the Produce state takes no builder, so the builders have not changed.
    if (state != BUILD_STATE::Produce) tellBuilders();
    _player.world.announce(Deed::WorkStarted{_player, land, plot.job->id});
}

// Has to follow each change to a job, its end or its plot. The old timer is cancelled first, so a
// plot has at most one; without a running job nothing new is set.
void City::watchJob(int land) {
    Plot& plot = _plots.at(land);
    WorldClock& clock = _player.world.clock;
    clock.cancel(plot.jobEnd);
    if (plot.job && !plot.job->isOver) plot.jobEnd = clock.at(plot.job->end, errand<&City::timeIsOver>(_player, land));
}

void City::timeIsOver(int land) {
    Job& job = *_plots.at(land).job;
    if (!job.isCollected) {
        end(land, &Work::done);
        // Written after end, because the errand may clear the whole plot. finishFree and
        // speedUpByCoin use it to recognise wishes that arrive just too late.
        _plots.at(land).lastJobEnd = now();
        return;
    }
    job.isOver = true;
    // Work that was sped up ends now rather than at its planned time.
    job.end = std::min(job.end, now());
    watchJob(land);
    tell({land});
}

void City::end(int land, Errand<int> Work::*outcome) {
    Plot& plot = _plots.at(land);
    // The job is taken out before its errand runs, so the errand finds the plot idle and may
    // change or clear it.
    const Job job = *std::exchange(plot.job, std::nullopt);
    const bool hadBuilder = std::exchange(plot.state, BUILD_STATE::Normal) != BUILD_STATE::Produce;
    watchJob(land);
    for (const auto& [attribute, value] : job.detail) plot.detail[attribute] = 0;
    for (auto& [id, builder] : _builders)
        if (builder.land == land) builder.land = 0;
    if (job.*outcome) (job.*outcome)(land);
    if (!job.mark.empty()) setDetail(land, job.mark);
    tell({land});
    if (hadBuilder) tellBuilders();
    _player.world.announce(Deed::WorkEnded{_player, land, job.id});
}

void City::cancel(int land) {
    // The price is read from the job, so the refund comes before end drops it. Of 300 paid, 150
    // come back.
    refund(_player, runningJob(land).price, REFUND_PERCENT);
    end(land, &Work::cancelled);
}

void City::collect(int land) {
    if (BuildDefine::isResBuildType(typeAt(land))) return harvest(land);
    refuseUnless(jobAt(land) && jobAt(land)->isOver, NOTHING_TO_COLLECT);
    _player.send(SC_GET_BUILD_AWARD{land, SUCCESS});  // first: the client names what it was from the plot's detail
    end(land, &Work::done);
}

void City::markHelpAsked(int land, bool isAsked) {
    runningJob(land).isHelpAsked = isAsked;
    tell({land});
}

// Sooner

void City::shorten(int land, std::int64_t seconds) {
    Job& job = runningJob(land);
    // Covers amounts beyond the remaining time, so what is left fits the cast to int below.
    if (seconds >= job.end - now()) return timeIsOver(land);
    job.end -= static_cast<int>(seconds);
    watchJob(land);
    tell({land});
}

void City::speedUpByItem(int land, int item, int num) {
    const Job& job = runningJob(land);
    // Copied, because shorten may end the job and leave the reference dangling.
    const int kind = job.kind, left = job.end - now();
    const ItemRow* row = _config.getConfig<ItemRow>().find(item);
    const bool fits =
        row && row->type == ITEM_TYPE::SPEED_UP && (row->subtype == SPEEDUP_TYPE::All || row->subtype == kind);
    refuseUnless(fits && num > 0, NO_SPEEDUP_ITEM);
    const int each = row->effect_param.at(0);
    // Rounds up: 700 seconds left and 300 per item need 3 items, even if 5 were offered. SpedUp
    // then reports 700 seconds, not 900.
    const int used = std::min(num, (left + each - 1) / each);  // the rest stays in the bag
    refuseUnless(!used || _player.state<Bag>().take(item, used), NO_SPEEDUP_ITEM);
    shorten(land, std::int64_t{used} * each);
    _player.world.announce(Deed::ItemUsed{_player, item, used});
    _player.world.announce(Deed::SpedUp{_player, kind, std::min(left, used * each)});
}

void City::speedUpByCoin(int land, int type) {
    if (!jobAt(land)) {
        // Without a job this wish buys a level outright. One that arrives within TRAVEL_SECONDS of
        // a job's end was probably meant for that job, so it is refused rather than charged for
        // another level.
        refuseUnless(now() - plot(land).lastJobEnd >= TRAVEL_SECONDS, NO_WORK);
        return buyLevel(land, type);
    }
    const Job& job = runningJob(land);
    // The free time is not charged: with 900 seconds left and 300 free, 600 are paid for.
    const int kind = job.kind, paid = std::max(job.end - now() - freeSeconds(job), 0);
    pay(_player, inCoins(coinPrice(_tables, {.seconds = static_cast<double>(paid)})));
    timeIsOver(land);
    if (paid) _player.world.announce(Deed::SpedUp{_player, kind, paid});
}

void City::finishFree(int land) {
    // The work may end while the wish is on its way.
    if (!jobAt(land) && plot(land).lastJobEnd) return tell({land});
    const Job& job = runningJob(land);
    refuseUnless(job.end - now() <= freeSeconds(job), NOT_FREE_YET);
    timeIsOver(land);
}

// At once

Price City::priceAtOnce(const Work& work, const Money& listed) const {
    Price price = work.price;
    // Cuts the price to what he holds and returns the shortfall, to be paid in coins. Needing 500
    // wood and holding 300, he pays 300 and lacks 200. If listed is given, the need is taken from
    // there instead of from the price.
    const auto lack = [&](MoneyType type) {
        std::int64_t& paid = price.money[type];
        const std::int64_t held = _king.amount(type), needed = listed.empty() ? paid : listed.at(type);
        paid = std::min(paid, held);
        return static_cast<double>(std::max<std::int64_t>(needed - held, 0));
    };
    const BuildingTables::Missing missing{.wood = lack(MoneyType::Wood),
                                          .food = lack(MoneyType::Food),
                                          .stone = lack(MoneyType::Stone),
                                          .iron = lack(MoneyType::Iron),
                                          .seconds = std::max<double>(work.seconds - freeSeconds(work), 0)};
    Price forItems = itemsOrCoins(_player, price.items);
    price.items = forItems.items;
    const std::int64_t itemCoins = forItems.money[MoneyType::Coin];
    // The minimum of one coin is only needed when no items are being replaced, since those already
    // cost something.
    price.money[MoneyType::Coin] += itemCoins ? _tables.getCoinCost(missing) + itemCoins : coinPrice(_tables, missing);
    return price;
}

std::int64_t City::coinsFor(const Work& work) const { return priceAtOnce(work).money.at(MoneyType::Coin); }

void City::buyWork(int land, Work work, const Money& listed) {
    refuseUnless(levelAt(land) > 0, NO_SUCH_BUILDING);
    pay(_player, priceAtOnce(work, listed));
    // The errand runs directly, so no timer, builder or job is involved.
    if (work.done) work.done(land);
}

}  // namespace corvanth
