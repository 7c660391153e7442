/*
 * Holds the monarch's pieces by id and does what he asks with them. A request first passes its
 * checks, which refuse by throwing out of the method, then changes the pieces, and then goes
 * through changed(), which sends them to the client and recounts bonuses and power. Pieces that
 * leave go through scrap() instead, which pays for them and recounts nothing, so it must be given
 * unworn ones. Tier, colour and maximum level are read from a piece's row, which has to match its
 * item.
 */
#include "server/features/equipment/Armoury.h"

#include <algorithm>

#include "config/Texts.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/TextRows.h"
#include "protocol/EquipProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Saving.h"
#include "server/features/bag/Trade.h"
#include "server/features/king/Bonuses.h"

namespace corvanth {
namespace {

using namespace KingEquipDefine;

constexpr int TEXT_NOTHING_TO_DECOMPOSE = 509009;

// Worked out from the level and never stored: a base of 100 with 10 a level gives 120 at level 3.
// Its id is 0, as the drawn ones count from 1.
Armoury::Attribute fixedOf(const Armoury::Piece& piece) {
    const EquipFixAttr& fixed = piece.row->fix_attr.at(0);
    return {0, fixed.key, fixed.value + fixed.lv_radio * (piece.level - 1), piece.row->color};
}

// The iterator points into piece.drawn and is good until that vector grows or shrinks.
auto attributeAsked(Armoury::Piece& piece, int id) {
    const auto found = std::ranges::find(piece.drawn, id, &Armoury::Attribute::id);
    refuseUnless(found != piece.drawn.end());
    return found;
}

}  // namespace

// Turns an id from outside into a piece or refuses. The reference holds until the piece itself is
// erased, whatever else comes or goes in the map.
Armoury::Piece& Armoury::asked(int id) {
    refuseUnless(_pieces.contains(id));
    return _pieces.at(id);
}

void Armoury::gain(int item, int num) {
    const ConfigManager& tables = content(_player.world);
    const EquipRow& row = equipRowOf(tables, item);
    SC_UPDATE_PLAYER_EQUIP_LIST update;
    // No more than MOST are ever made at once; of 250, 200 become pieces and the other 50 are paid
    // out below as scrap of level 1.
    const int added = std::min(num, MOST);
    for (int i = 0; i < added; ++i) {
        // _lastId is saved and only grows, so an id does not come back after its piece is gone,
        // and the newest piece has the highest.
        Piece& piece = _pieces[++_lastId];
        piece = {.id = _lastId, .item = item, .slot = tables.getConfig<ItemRow>(item).subtype, .row = &row};
        drawAttributes(piece);
        update.add_equip_list.push_back(describe(piece));
    }
    // The client hears of the new pieces before scrap() tells it that some are deleted.
    if (added > 0) _player.send(update);
    if (const std::set<int> least = surplus(); !least.empty()) scrap(least);
    if (num > added) award(_player, scrapOf(row, 1), SOURCE_ITEM_DECOMPOSE, num - added);
}

// Never what he wears, has locked or improved: a new piece is none of it, so there is always one to go.
std::set<int> Armoury::surplus() const {
    std::vector<const Piece*> spare;
    for (const auto& [id, piece] : _pieces)
        if (!piece.isWorn && !piece.isLocked && !piece.hasInherited && piece.level == 1) spare.push_back(&piece);
    // Lowest tier first, then least power; between equals the newest goes first, because its
    // negated id is the smallest.
    std::ranges::sort(
        spare, {}, [this](const Piece* piece) { return std::tuple(tierOf(*piece->row), powerOf(*piece), -piece->id); });
    std::set<int> least;
    // Stops as soon as MOST would remain: with 203 pieces, the first three of the spare ones go.
    for (const Piece* piece : spare)
        if (std::ssize(_pieces) - std::ssize(least) > MOST) least.insert(piece->id);
    return least;
}

// Up to as many as its tier bears, no two alike, of the piece's colour or one below.
void Armoury::drawAttributes(Piece& piece) {
    const ConfigManager& tables = content(_player.world);
    Random& random = _player.world.random;
    // Tops up what is there, so a piece that broke through keeps its attributes and gains just the
    // missing ones.
    while (std::ssize(piece.drawn) < randAttrNumOf(tables, tierOf(*piece.row))) {
        const EquipAttrPoolRow& kind = random.pick(tables.getConfig<EquipAttrPoolRow>());
        // A kind it has already is drawn again, so the pool must hold at least as many kinds as
        // the highest tier bears, or this would not end.
        if (std::ranges::count(piece.drawn, kind.key, &Attribute::key)) continue;
        const int color = random.between(std::max(piece.row->color - 1, LOWEST_COLOR), piece.row->color);
        // With a step of 50, colour 3 gives 100 to 150, so the colours meet at their edges.
        const int value = random.between(kind.step * (color - 1), kind.step * color);
        // Numbered after the last one and not by the count, since inherit() can leave a gap: after
        // 1 and 3 comes 4, where the count would give 3 twice.
        piece.drawn.push_back({piece.drawn.empty() ? 1 : piece.drawn.back().id + 1, kind.key, value, color});
    }
}

void Armoury::wear(int id) {
    Piece& piece = asked(id);
    refuseUnless(_player.state<King>().get(KING_LEVEL) >= slotLevelOf(content(_player.world), piece.slot),
                 TEXT_SLOT_CLOSED);
    refuseUnless(!piece.isWorn, TEXT_WORN_ALREADY);
    std::set<int> ids{id};
    // The exchange takes off whatever he wore in this slot and tells whether it was worn, so that
    // the client hears of the changed pieces alone. The new piece is not worn yet and passes
    // untouched.
    for (auto& [otherId, other] : _pieces)
        if (other.slot == piece.slot && std::exchange(other.isWorn, false)) ids.insert(otherId);
    piece.isWorn = true;
    changed(ids);
    _player.world.announce(Deed::EquipmentWorn{_player, piece.item});
}

void Armoury::takeOff(int id) {
    asked(id).isWorn = false;
    changed({id});
}

void Armoury::upgrade(int id) {
    Piece& piece = asked(id);
    refuseUnless(piece.level < piece.row->max_level, Texts::HIGHEST_LEVEL);
    // The row of the level it leaves: going from 3 to 4 costs row 3. scrapOf() adds up the same
    // rows.
    const EquipLevelRow& cost = content(_player.world).getConfig<EquipLevelRow>(piece.level);
    useUp(_player, {{cost.tid, cost.num}});
    ++piece.level;
    changed({id});
    _player.world.announce(Deed::EquipmentUpgraded{_player, piece.item, piece.level});
}

void Armoury::breakThrough(int id) {
    Piece& piece = asked(id);
    refuseUnless(piece.row->break_equip, TEXT_TOP_TIER);
    refuseUnless(piece.level == piece.row->max_level);
    // Paid by the old row, so this must come before item and row change.
    useUp(_player, {{piece.row->break_item, piece.row->break_num}});
    piece.item = piece.row->break_equip;
    piece.row = &equipRowOf(content(_player.world), piece.item);
    // Needs the new row, whose tier and colour decide how many attributes there are and how good.
    // The id, the level and the old attributes stay.
    drawAttributes(piece);
    changed({id});
}

void Armoury::inherit(int targetId, int targetAttribute, int sourceId, int sourceAttribute) {
    Piece &target = asked(targetId), &source = asked(sourceId);
    refuseUnless(targetId != sourceId && target.slot == source.slot);
    const auto replaced = attributeAsked(target, targetAttribute), given = attributeAsked(source, sourceAttribute);
    const auto twin = std::ranges::find(target.drawn, given->key, &Attribute::key);
    // No kind may stand twice in a piece. If the target has kind 7 at 120 and kind 9, a 7 of 150
    // may replace the 7 but not the 9, and a 7 of 110 may replace neither.
    refuseUnless(twin == target.drawn.end() || (twin == replaced && twin->value < given->value));
    useUp(_player, {{inheritItemOf(given->color), INHERIT_COST}});
    *replaced = {replaced->id, given->key, given->value, given->color};
    // Keeps the piece out of surplus() from now on.
    target.hasInherited = true;
    // Last, as `given` points into this vector and is read until here.
    source.drawn.erase(given);
    changed({targetId, sourceId});
}

void Armoury::toggleLock(int id) {
    Piece& piece = asked(id);
    piece.isLocked = !piece.isLocked;
    changed({id});
}

void Armoury::lock(const std::set<int>& ids) {
    // Looks at all of them first, so that one unknown id refuses the request before anything is
    // locked.
    for (const int id : ids) asked(id);
    for (const int id : ids) asked(id).isLocked = true;
    changed(ids);
}

void Armoury::decompose(int id) {
    refuseUnless(!asked(id).isWorn, TEXT_TAKE_OFF_FIRST);
    refuseUnless(!asked(id).isLocked, TEXT_LOCKED);
    scrap({id});
}

void Armoury::decomposeAll(const std::set<EquipTier>& tiers, const std::set<int>& slots) {
    std::set<int> ids;
    // Passes over the worn and the locked without a word, where decompose() refuses. Improved
    // pieces and those that inherited do go, unlike in surplus().
    for (const auto& [id, piece] : _pieces)
        if (!piece.isWorn && !piece.isLocked && tiers.contains(tierOf(*piece.row)) && slots.contains(piece.slot))
            ids.insert(id);
    refuseUnless(!ids.empty(), TEXT_NOTHING_TO_DECOMPOSE);
    scrap(ids);
}

// A few stones for its tier, half of those that went into its levels, and jade of its colour.
Awards Armoury::scrapOf(const EquipRow& row, int level) const {
    // With 10, 20 and 30 stones spent to reach level 4, half of the 60 comes back on top of
    // max_level. An odd sum is rounded down.
    int spent = 0;
    for (int from = 1; from < level; ++from) spent += content(_player.world).getConfig<EquipLevelRow>(from).num;
    return {{UPGRADE_ITEM_ID, row.max_level + spent / 2}, {inheritItemOf(row.color), row.star}};
}

void Armoury::scrap(const std::set<int>& ids) {
    Awards remains;
    for (const int id : ids) {
        // Reckoned before the piece is erased, as its row and level are needed.
        append(remains, scrapOf(*_pieces.at(id).row, _pieces.at(id).level));
        _pieces.erase(id);
    }
    _player.send(SC_UPDATE_PLAYER_EQUIP_LIST{.delete_equip_list = {ids.begin(), ids.end()}});
    award(_player, summed(remains), SOURCE_ITEM_DECOMPOSE);
}

int Armoury::powerOf(const Piece& piece) const {
    constexpr int FIXED_WEIGHT = 4, A_STEP = 100;
    // A fixed value of 120 counts 480; a drawn one of 125 with a step of 50 adds 250, which makes
    // 730. Measuring in steps makes kinds with large and small numbers comparable.
    int power = FIXED_WEIGHT * fixedOf(piece).value;
    for (const Attribute& attribute : piece.drawn)
        power += A_STEP * attribute.value / content(_player.world).getConfig<EquipAttrPoolRow>(attribute.key).step;
    return power;
}

// Counts everything from nothing, so it can be called at any time and as often as one likes. The
// tiers of all worn pieces are gathered first, since the suits depend on them together.
void Armoury::countWorn() {
    Bonuses::List bonuses;
    std::vector<EquipTier> tiers;
    std::int64_t power = 0;
    for (const auto& [id, piece] : _pieces) {
        if (!piece.isWorn) continue;
        bonuses[fixedOf(piece).key] += fixedOf(piece).value;
        for (const Attribute& attribute : piece.drawn) bonuses[attribute.key] += attribute.value;
        tiers.push_back(tierOf(*piece.row));
        power += powerOf(piece);
    }
    for (const EquipSuitRow* suit : suitRowsOf(content(_player.world), tiers)) bonuses[suit->attribute] += suit->value;
    _player.state<Bonuses>().set(BonusSource::Equipment, std::move(bonuses));
    _player.state<King>().setPower(KING_FIGHT_EQUIP, power);
}

// Every id must still be in the armoury, so this is not for pieces that were scrapped.
void Armoury::changed(const std::set<int>& ids) {
    SC_UPDATE_PLAYER_EQUIP_LIST update;
    for (const int id : ids) update.update_equip_list.push_back(describe(_pieces.at(id)));
    _player.send(update);
    countWorn();
}

pt_equip_data Armoury::describe(const Piece& piece) const {
    // The unit goes by the attribute, so that the client never adds percents to plain numbers.
    const auto record = [this](const Attribute& attribute) -> pt_equip_attr_data {
        const bool isPercent = content(_player.world).getConfig<AttributeRow>(attribute.key).isPercent;
        return {attribute.id, attribute.key, attribute.value, isPercent ? PERCENT : PLAIN, attribute.color};
    };
    pt_equip_data data{piece.id, piece.item, piece.level, powerOf(piece), piece.isWorn ? 1 : 0, piece.isLocked ? 1 : 0};
    data.fix_attr.push_back(record(fixedOf(piece)));
    for (const Attribute& attribute : piece.drawn) data.rand_attr.push_back(record(attribute));
    return data;
}

void Armoury::tellAll() const {
    SC_PLAYER_EQUIP_LIST list;
    for (const auto& [id, piece] : _pieces) list.equip_list.push_back(describe(piece));
    _player.send(list);
}

void Armoury::tidyAfterLoading() {
    // powerOf() and describe() look up the row of every drawn attribute, so those without one must
    // go before either runs.
    for (auto& [id, piece] : _pieces) dropUnknown<EquipAttrPoolRow>(_player.world, piece.drawn, &Attribute::key);
}

KEPT(Player, Armoury)

}  // namespace corvanth
