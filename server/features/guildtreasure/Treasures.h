// A member's treasure hall. He digs up one of those on offer; it opens once an ally helps, and both are awarded.
// What he has dug or helped with is his, and waits for him in his next alliance.
#pragma once

#include <map>
#include <optional>
#include <vector>

#include "config/defines/GuildManorDefine.h"
#include "protocol/GuildProtocol.h"
#include "server/World.h"

namespace corvanth {

class Guild;

namespace Deed {
struct TreasureAppealed {
    Player& player;
    Guild& guild;
    int treasure;
};
}  // namespace Deed

class Treasures {
public:
    struct Treasure {
        int row = 0, quality = 0, level = 0;
        int state = GuildPreciousDefine::FREE_TO_DIG;
        int end = 0;                // of that state
        Player* partner = nullptr;  // who helps with it, or whom he helps
        int appealedAt = 0;
    };
    using List = std::map<int, Treasure>;  // by id

    explicit Treasures(Player& player) : _player(player) {}

    const List& offers();  // renewed when it is time
    const List& own() const { return _own; }
    const List& helped() const { return _helped; }
    bool isSeasoned() const;  // his city is large enough, and he has been a member for long enough
    bool canDigFree() const;
    bool canHelp() const;

    // Each refuses what he may not do.
    void refresh();
    void dig(int id);
    void appeal(int id);
    void help(int id);
    void speedUp(int id);
    void collect(int id);

    void beginDay();
    void tidyAfterLoading();
    void tellAll();
    void tellChanges();

private:
    using Records = std::map<std::pair<int, int>, pt_guild_precious_data>;  // by group and id
    static constexpr int DAILY_DIGS = 5, DAILY_HELPS = 10;

    Guild& checkSeasoned() const;
    int seasonedAt(const Guild& guild) const;  // his palace aside
    void drawOffers();
    void awaitNews();
    void open(int id);
    void vanish(int id);
    void tellAlliance();
    void markStorehouse();
    Records describe();

    Player& _player;
    List _offers, _own, _helped;
    int _digs = DAILY_DIGS, _helps = DAILY_HELPS, _refreshes = 0;
    int _freeDigAt = 0, _renewalAt = 0;
    WorldClock::Entry _news;
    Records _told;
    SAVED(_offers, _own, _helped, _digs, _helps, _refreshes, _freeDigAt, _renewalAt, _news, _told)
};

}  // namespace corvanth
