#include "server/features/bag/Bag.h"

#include <algorithm>

#include "config/ItemDefine.h"
#include "config/ItemRows.h"
#include "config/Params.h"
#include "protocol/ItemProtocol.h"
#include "server/Content.h"

namespace corvanth {
namespace {

constexpr int PACKAGE = 1;

auto stackOf(auto& items, int tid) {
    return std::ranges::find_if(items, [tid](const pt_item& item) { return item.tid == tid; });
}

}  // namespace

Bag::Bag(Player& player) : _player(player) {
    const ConfigManager& tables = content(player.world);
    for (const Param& entry : tables.getSystemParam(Params::START_ITEMS))
        _items.push_back({++_lastId, static_cast<int>(entry[0]), static_cast<int>(entry[1]), 0, 0,
                          tables.getConfig<ItemRow>(entry[0]).defaultcolor, SOURCE_PLAYER_INIT});
}

int Bag::count(int tid) const {
    const auto stack = stackOf(_items, tid);
    return stack == _items.end() ? 0 : static_cast<int>(stack->num);
}

int Bag::kindOf(int id) const {
    const auto stack = std::ranges::find_if(_items, [id](const pt_item& item) { return item.id == id; });
    return stack == _items.end() ? 0 : static_cast<int>(stack->tid);
}

void Bag::gain(int tid, int num, int source) {
    const ItemRow& row = content(_player.world).getConfig<ItemRow>(tid);
    if (num <= 0) return;
    if (const auto stack = stackOf(_items, tid); stack != _items.end()) {
        stack->num = std::min<std::int64_t>(MOST, stack->num.value() + num);
        stack->source = source;
        return _player.send(SC_PACKAGE_UPDATE{PACKAGE, {}, {*stack}, {}});
    }
    _items.push_back({++_lastId, tid, std::min(num, MOST), 0, 0, row.defaultcolor, source});
    _player.send(SC_PACKAGE_UPDATE{PACKAGE, {_items.back()}, {}, {}});
}

bool Bag::take(int tid, int num) {
    if (num <= 0 || count(tid) < num) return false;
    const auto stack = stackOf(_items, tid);
    stack->num = stack->num - num;
    if (stack->num > 0) {
        _player.send(SC_PACKAGE_UPDATE{PACKAGE, {}, {*stack}, {}});
    } else {
        const int id = stack->id;
        _items.erase(stack);
        _player.send(SC_PACKAGE_UPDATE{PACKAGE, {}, {}, {id}});
    }
    return true;
}

void Bag::tellAll() const { _player.send(SC_PACKAGE_DATA{PACKAGE, _items}); }

}  // namespace corvanth
