// Timed buffs, and the items that start them.
#include "config/defines/ItemDefine.h"
#include "server/Content.h"
#include "server/GameServer.h"
#include "server/features/bag/ItemEffects.h"
#include "server/features/buff/Buffs.h"
#include "server/features/commands/Commands.h"

namespace corvanth {
namespace {

// The whole stack becomes one start: three items of a buff with duration 600 ask for 1800. The
// product is taken in 64 bits, so that a large stack does not overflow an int.
void startByItem(Player& player, const ItemRow& item, int num) {
    const BuffRow& buff = content(player.world).getConfig<BuffRow>(item.effect_param.at(0));
    player.state<Buffs>().start(buff.key, std::int64_t{buff.duration} * num);
}

std::string startByCommand(Player& player, std::istream& words) {
    int buff = 0;
    // Words that are no number, and a number without a row in the table, get the question back and
    // start nothing.
    if (!(words >> buff) || !content(player.world).getConfig<BuffRow>().find(buff)) return "哪种增益？";
    player.state<Buffs>().start(buff);
    return "增益已开启";
}

}  // namespace

void buffFeature(GameServer& server) {
    World& world = server.world();
    world.onEnter(Entering::Data, [](Player& player) { player.state<Buffs>().tellAll(); });
    world.state<ItemEffects>().add(ITEM_USE_EFFECT_TYPE::BUFF, startByItem);
    world.state<Commands>().add("buff 1001", "开启增益（编号）", startByCommand);
}

}  // namespace corvanth
