// The king's attributes and money.
#include "protocol/KingProtocol.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/Saving.h"
#include "server/features/commands/Commands.h"
#include "server/features/king/Allegiance.h"
#include "server/features/king/King.h"
#include "server/features/lords/Lords.h"

namespace corvanth {
namespace {

void tellKing(Player& player) { player.state<King>().tellAll(); }

void onCSRequestKingAttr(Player& player, const CS_REQUEST_KING_ATTR&) { tellKing(player); }

std::string giveMoney(Player& player, std::istream& words) {
    int type = 0;
    std::int64_t amount = 0;
    // The type is checked before the cast, because purseOf works out attributes from it by
    // arithmetic. King::gain would silently turn a negative amount into nothing.
    if (!(words >> type >> amount) || type < 1 || type > std::ssize(MONEY_TYPES) || amount <= 0)
        return "哪种资源，多少？";
    player.state<King>().gain(static_cast<MoneyType>(type), amount);
    return "资源已增加";
}

// Runs in the City stage, the first, so later stages find the lord's money in place. The gains
// come on top of the starting money that King's constructor gives.
void setUpLord(Player& player, const Lord& lord) {
    constexpr std::int64_t WOOD_AND_FOOD = 4000, STONE = 600, IRON = 150;  // times the city level, squared
    King& king = player.state<King>();
    king.set(KING_HEAD, lord.head);
    king.set(KING_AVATER, lord.head);
    king.setFlagName(player.name);
    // City level 5 makes 25, so 100000 wood and as much food, 15000 stone and 3750 iron.
    const int wealth = lord.cityLevel * lord.cityLevel;
    king.gain(MoneyType::Wood, WOOD_AND_FOOD * wealth);
    king.gain(MoneyType::Food, WOOD_AND_FOOD * wealth);
    king.gain(MoneyType::Stone, STONE * wealth);
    king.gain(MoneyType::Iron, IRON * wealth);
}

}  // namespace

void kingFeature(GameServer& server) {
    World& world = server.world();
    // King's constructor leaves the default flag, so the name's first character is put on it here.
    world.listen([](const Deed::PlayerCreated& deed) { deed.player.state<King>().setFlagName(deed.player.name); });
    // This first full message also turns on the single updates that King sends from then on.
    world.onEnter(Entering::King, tellKing);
    world.onEnter(Entering::EndOfData, [](Player& player) { player.send(SC_KING_ENDDATA{}); });
    world.state<Commands>().add("money 5 1000", "增加资源（种类、数量）", giveMoney);
    world.state<Lords>().onSetUp(Settling::City, setUpLord);
    server.on(onCSRequestKingAttr);
}

KEPT(Player, Allegiance)

}  // namespace corvanth
