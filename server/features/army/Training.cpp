/*
 * Works out how large an order may be and what it costs, and turns it into work for the city.
 * trainingOrder() and promotionOf() price the largest order; train() and promote() check the
 * request against it and charge a share. order() hands the work to the building, and an errand at
 * its end brings the soldiers to the Army. The client's panels are filled from the same full
 * orders.
 */
#include "server/features/army/Training.h"

#include "config/Params.h"
#include "config/Texts.h"
#include "config/defines/ArmyDefine.h"
#include "config/rows/ArmyRows.h"
#include "config/rows/BuildingRows.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Saving.h"
#include "server/features/army/Army.h"
#include "server/features/city/City.h"
#include "server/features/king/Bonuses.h"

namespace corvanth {
namespace {

constexpr int TEXT_ORDER_TOO_LARGE = 505301;
constexpr int ORDER_SIZE_EFFECT = 51, TRAPS_A_LEVEL = 20;

bool isTrap(const SoldierRow& soldier) { return ArmyDefine::isTrapType(soldier.type); }

// Traps go by level: a building of level 5 and a bonus of 30 allow 20 * 5 + 30 = 130. The result
// is at least 1.
int orderSize(Player& player, const SoldierRow& soldier) {
    const City& city = player.state<City>();
    const std::int64_t base = isTrap(soldier) ? TRAPS_A_LEVEL * city.highest(soldier.build_type)
                                              : city.effectSum(soldier.build_type, ORDER_SIZE_EFFECT);
    return static_cast<int>(std::max<std::int64_t>(base + player.state<Bonuses>().get(KING_RECRUIT_NUM), 1));
}

std::int64_t trainingSpeed(Player& player, const SoldierRow& soldier) {
    const Bonuses& bonuses = player.state<Bonuses>();
    if (isTrap(soldier)) return bonuses.get(KING_TRAP_RECRUIT_SPEED);
    // The sum picks the bonus of the soldier's own branch, so these attributes must follow one
    // another in the order of the building types from FootArmy on.
    return bonuses.get(KING_RECRUIT_SPEED) +
           bonuses.get(KING_RECRUIT_INFANTRY + soldier.build_type - BUILD_TYPE::FootArmy);
}

WorkCost listedCost(const SoldierRow& soldier) {
    WorkCost cost = WorkCost::of(soldier);
    // Despite its name, recruit_speed is used as a time: the seconds for one soldier.
    cost.seconds = soldier.recruit_speed;
    return cost;
}

FullOrder orderOf(Player& player, const SoldierRow& soldier, const WorkCost& each, int count) {
    FullOrder order{each.times(count), count};
    // The bonuses work on the whole order, so their rounding happens once and not for each
    // soldier.
    for (double& amount : order.cost.amounts)
        amount = static_cast<double>(player.state<Bonuses>().reduce(std::llround(amount), KING_RECRUIT_COST));
    order.cost.seconds = Bonuses::hastened(std::llround(order.cost.seconds), trainingSpeed(player, soldier));
    return order;
}

int landThatTrains(Player& player, const SoldierRow& soldier) {
    const City& city = player.state<City>();
    const int land = city.landOf(soldier.build_type);
    if (city.levelAt(land) >= soldier.building_unlock) return land;
    const ConfigManager& config = content(player.world);
    throw Refusal{Texts::TRAINS_AT,
                  {config.text(config.getConfig<BuildingTypeRow>(soldier.build_type).name),
                   std::to_string(soldier.building_unlock)}};
}

// The building remembers its last order: the training screen opens on it, and its figures march out when collected.
void order(Player& player, int land, const SoldierRow& soldier, int num, Work work, Paying paying) {
    City& city = player.state<City>();
    // Bought work gets no mark and is not left to be collected.
    if (paying == Paying::Coins) return city.buyWork(land, std::move(work));
    work.mark = {{BUILD_TRAIN_ARMYID, soldier.key}, {BUILD_TRAIN_ARMYNUM, num}};
    work.kind = isTrap(soldier) ? SPEEDUP_TYPE::TRAP : SPEEDUP_TYPE::Train;
    work.isCollected = true;
    // trapRoom() reads the number from detail, so the mark must be in there too. The insert leaves
    // entries that are already present as they are.
    work.detail.insert(work.mark.begin(), work.mark.end());
    city.startWork(land, std::move(work));
}

void endTraining(Player& player, int soldier, int num, int) {
    player.state<Army>().gain({{soldier, num}});
    player.world.announce(Deed::Trained{player, soldier, num});
}

void endPromotion(Player& player, int soldier, int target, int num, Paying paying, int) {
    Army& army = player.state<Army>();
    // Bought pupils never left home; the others were sent out by promote() and are taken from
    // there.
    paying == Paying::Coins ? army.loseAtHome({{soldier, num}}) : army.loseAway({{soldier, num}});
    army.gain({{target, num}});
}

void breakOffPromotion(Player& player, int soldier, int num, int) { player.state<Army>().bringHome({{soldier, num}}); }

}  // namespace

FullOrder trainingOrder(Player& player, const SoldierRow& soldier) {
    return orderOf(player, soldier, listedCost(soldier), orderSize(player, soldier));
}

std::vector<pt_assets_list> assetsOf(const WorkCost& cost) {
    std::vector<pt_assets_list> assets;
    for (const MoneyType type : WorkCost::RESOURCES)
        if (cost[type] > 0) assets.push_back({static_cast<int>(type), static_cast<int>(cost[type])});
    return assets;
}

std::int64_t trapRoom(Player& player) {
    std::int64_t room = player.state<Bonuses>().get(KING_TRAP_MAX) - countOf(player.state<Army>().traps());
    const City& city = player.state<City>();
    // Traps on order take up room already: with 1,000 allowed, 600 standing and 150 on order, 250
    // are left. The result can be below zero when the limit has dropped.
    for (const int land : city.lands(BUILD_TYPE::Trap))
        if (const Job* job = city.jobAt(land); job && job->kind == SPEEDUP_TYPE::TRAP)
            room -= job->detail.at(BUILD_TRAIN_ARMYNUM);
    return room;
}

void train(Player& player, int soldier, int num, Paying paying) {
    const SoldierRow& row = rowAsked<SoldierRow>(player.world, soldier);
    const int land = landThatTrains(player, row);
    const FullOrder full = trainingOrder(player, row);
    refuseUnless(num > 0);
    refuseUnless(num <= full.count, TEXT_ORDER_TOO_LARGE);
    refuseUnless(!isTrap(row) || num <= trapRoom(player), Texts::NO_TRAP_ROOM);

    // Rounded up, so that a share of 33.3 costs 34 and a small order is not free.
    Work work = workCosting(full.share(num).roundedUp());
    work.done = errand<endTraining>(player, soldier, num);
    order(player, land, row, num, std::move(work), paying);
}

// It costs somewhat more than the difference between the two.
Promotion promotionOf(Player& player, int soldier) {
    const ConfigManager& config = content(player.world);
    const SoldierRow& row = rowAsked<SoldierRow>(player.world, soldier);
    const std::optional<int> target =
        isTrap(row) ? std::nullopt : arranged<ArmyTables>(player.world).getPromotion(soldier);
    refuseUnless(target.has_value(), Texts::HIGHEST_SOLDIER);
    const SoldierRow& higher = config.getConfig<SoldierRow>(*target);
    // Called only for its refusal when the building is too low; the land is not needed yet.
    landThatTrains(player, higher);
    const int count = std::min(orderSize(player, higher), player.state<Army>().atHome(soldier));
    refuseUnless(count > 0, Texts::NO_SUCH_SOLDIER);

    WorkCost step = listedCost(higher);
    // Takes off what the lower soldier costs: 100 for the higher and 60 for the lower leave 40,
    // and a factor of 1.5 would make that 60 for each pupil.
    step += listedCost(row).times(-1);
    WorkCost each = step.times(config.getSystemParam(Params::PROMOTION_COST), WorkCost::WHOLE);
    // The line before scaled the seconds by the cost factor as well, so they are set again with
    // their own.
    each.seconds = step.times(config.getSystemParam(Params::PROMOTION_TIME), WorkCost::WHOLE).seconds;
    return {*target, orderOf(player, higher, each, count)};
}

void promote(Player& player, int soldier, int num, Paying paying) {
    const Promotion promotion = promotionOf(player, soldier);
    const SoldierRow& higher = content(player.world).getConfig<SoldierRow>(promotion.target);
    const Soldiers pupils{{soldier, num}};
    Army& army = player.state<Army>();
    army.checkAtHome(pupils);
    refuseUnless(num > 0);
    refuseUnless(num <= promotion.order.count, TEXT_ORDER_TOO_LARGE);

    Work work = workCosting(promotion.order.share(num));
    // Names the soldier they come from; order() adds the mark with the one they become.
    work.detail = {{BUILD_UPGRADE_ARMYID, soldier}};
    work.done = errand<endPromotion>(player, soldier, higher.key, num, paying);
    work.cancelled = errand<breakOffPromotion>(player, soldier, num);
    order(player, landThatTrains(player, higher), higher, num, std::move(work), paying);
    // Comes after order(), since a refusal there must leave the pupils at home. The errands for
    // the end and for cancelling both expect them among those away.
    if (paying == Paying::Resources) army.sendOut(pupils);  // at school they neither march nor defend
}

}  // namespace corvanth
