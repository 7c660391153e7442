/*
 * Holds a player's items as one list of stacks and tells the client about changes package by
 * package. A stack is looked up in two ways: by kind, which sees only items without an expiry, or
 * by id, which also finds pieces set apart. New stacks take their ids from one rising counter that
 * is saved along with the items. Deeds for a gain are announced only after the list has changed
 * and the messages have gone out.
 */
#include "server/features/bag/Bag.h"

#include <algorithm>

#include "config/Params.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/ItemRows.h"
#include "protocol/ItemProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Saving.h"

namespace corvanth {
namespace {

enum Package { BAG = 1, SKILL_FRAGMENTS = 3 };

Package packageOf(World& world, int tid) {
    const ItemRow& row = content(world).getConfig<ItemRow>(tid);
    return row.type == ITEM_TYPE::OTHN && row.subtype == ITEM_SUB_TYPE::SKILL_FRAGMENT ? SKILL_FRAGMENTS : BAG;
}

// An expired_time of 0 marks the ordinary stack. Passing over the others also keeps a new gain
// from being merged into a piece that will expire.
auto stackOf(auto& items, int tid) {
    return std::ranges::find_if(items,
                                [tid](const pt_item& item) { return item.tid == tid && item.expired_time == 0; });
}

auto withId(auto& items, int id) {
    return std::ranges::find_if(items, [id](const pt_item& item) { return item.id == id; });
}

}  // namespace

Bag::Bag(Player& player) : _player(player) {
    const ConfigManager& tables = content(player.world);
    // Fills the list directly instead of through gain, so nothing is sent or announced while the
    // player is being made.
    for (const Param& entry : tables.getSystemParam(Params::START_ITEMS))
        _items.push_back({++_lastId, static_cast<int>(entry[0]), static_cast<int>(entry[1]), 0, 0,
                          tables.getConfig<ItemRow>(entry[0]).defaultcolor, SOURCE_PLAYER_INIT});
}

int Bag::count(int tid) const {
    const auto stack = stackOf(_items, tid);
    return stack == _items.end() ? 0 : static_cast<int>(stack->num);
}

int Bag::kindOf(int id) const {
    const auto stack = withId(_items, id);
    return stack == _items.end() ? 0 : static_cast<int>(stack->tid);
}

void Bag::gain(const Awards& lines, int source) {
    std::map<Package, SC_PACKAGE_UPDATE> updates;
    for (const AwardLine& line : lines) {
        const ItemRow& row = content(_player.world).getConfig<ItemRow>(line.tid);
        if (line.num <= 0) continue;
        SC_PACKAGE_UPDATE& update = updates[packageOf(_player.world, line.tid)];
        if (const auto stack = stackOf(_items, line.tid); stack != _items.end()) {
            // Added in 64 bits and then capped: with 999,999,990 held, a gain of 20 leaves
            // 1,000,000,000.
            stack->num = std::min<std::int64_t>(MOST, stack->num.value() + line.num);
            stack->source = source;
            update.update_item_list.push_back(*stack);
        } else {
            _items.push_back({++_lastId, row.key, std::min(line.num, MOST), 0, 0, row.defaultcolor, source});
            update.add_item_list.push_back(_items.back());
        }
    }

    for (auto& [package, update] : updates) {
        update.package_type = static_cast<int>(package);
        _player.send(update);
    }
    // A separate loop, so that whoever hears of one line finds the whole gain already in the bag.
    for (const AwardLine& line : lines)
        if (line.num > 0) _player.world.announce(Deed::ItemGained{_player, line.tid, line.num});
}

bool Bag::take(int tid, int num) {
    // With num at least 1, passing this test proves that a stack exists, so the search below needs
    // no check for the end.
    if (num <= 0 || count(tid) < num) return false;
    const auto stack = stackOf(_items, tid);
    stack->num = stack->num - num;
    if (stack->num > 0) {
        _player.send(SC_PACKAGE_UPDATE{packageOf(_player.world, tid), {}, {*stack}, {}});
    } else {
        drop(stack->id);
    }
    return true;
}

void Bag::setApart(int id, int expiry) {
    // The id must be in the bag. A stack of 5 with id 7 becomes one expiring piece with id 7 and a
    // new stack of 4 under the next free id.
    pt_item& piece = *withId(_items, id);
    pt_item rest = piece;
    piece.num = 1;
    piece.expired_time = expiry;
    SC_PACKAGE_UPDATE update{packageOf(_player.world, piece.tid), {}, {piece}, {}};
    if (rest.num > 1) {
        rest.id = ++_lastId;
        rest.num = rest.num - 1;
        rest.source = SOURCE_PLAYER_INIT;  // no gain to announce
        // This may move the list's storage and leave `piece` dangling, which is why the update
        // took its copy earlier.
        _items.push_back(rest);
        update.add_item_list.push_back(rest);
    }
    _player.send(update);
}

void Bag::drop(int id) {
    const auto stack = withId(_items, id);
    // Read before the erase, which invalidates the iterator.
    const Package package = packageOf(_player.world, stack->tid);
    _items.erase(stack);
    _player.send(SC_PACKAGE_UPDATE{package, {}, {}, {id}});
}

void Bag::tellAll() const {
    for (const Package package : {SKILL_FRAGMENTS, BAG}) {
        SC_PACKAGE_DATA data{package, _items};
        std::erase_if(data.item_list,
                      [&](const pt_item& item) { return packageOf(_player.world, item.tid) != package; });
        _player.send(data);
    }
}

void Bag::tidyAfterLoading() { dropUnknown<ItemRow>(_player.world, _items, &pt_item::tid); }

KEPT(Player, Bag)

}  // namespace corvanth
