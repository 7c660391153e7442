// From an account's name to its player in the game: login, the choice or creation of a player, entering, and coming
// back after a lost connection. Any name is an account of its own.
#include <algorithm>
#include <string>
#include <vector>

#include "protocol/AccountProtocol.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/Secrets.h"
#include "server/features/account/Names.h"
#include "server/features/commands/Commands.h"

namespace corvanth {
namespace {

// Sent to the client as numbers. The reason that findTrouble gives travels in the same field.
enum LoginResult { LOGIN_OK = 0, LOGIN_FAILED = 1, SERVER_FULL = 7, NAME_TOO_LONG = 10 };
// Numbered by position from 0 to 5, so NAME_TAKEN is 2 and BAD_CHARACTERS is 5. A value put in
// between would change what the client is told.
enum CreateResult { CREATED = 0, PLAYER_NAME_TOO_LONG, NAME_TAKEN, NO_FREE_PLAYER, BAD_WORD, BAD_CHARACTERS };
enum EnterResult { ENTERED = 0, REFUSED = 1 };
enum EnterState { NORMAL = 1, RECONNECT = 2 };

constexpr std::size_t LONGEST_ACCOUNT = 64;  // bytes
constexpr std::size_t MOST_PLAYERS = 1;      // of one account

// The players belong to the world and are only pointed to here. noteOwner fills the list.
struct Account {
    std::string name;
    Id64 id;
    std::vector<Player*> players;
};

struct Accounts {
    using MadeAnew = void;  // by the players; no secret is saved
    // A std::map leaves its elements in place when others are added, so the pointers that Login
    // keeps into it remain valid.
    std::map<std::string, Account> byName;
    // Changed by Login::set alone, and compared with the most logins allowed.
    int loggedIn = 0;
    std::string firstSign;
    std::vector<std::string> lastSigns;  // of each client's chain

    // A sign is the MD5 of name, time and an earlier sign. The first login of a chain builds on
    // firstSign or on the access token made from it; if its sign is A, the next login may build on
    // A and leaves its own sign B in the place of A.
    bool checkSign(const CS_ACCOUNT_LOGIN& msg) {
        const std::string signer = msg.user_name + std::to_string(msg.time.value());
        const auto follows = [&](const std::string& last) { return hexMd5(signer + last) == msg.sign; };
        // The sign that was followed is removed here and the new one added below, so a chain that
        // goes on does not make the list longer.
        const bool goesOn = std::erase_if(lastSigns, follows) > 0;
        // A new chain may begin only where no stored one is continued. A refused sign is not
        // stored.
        if (!goesOn && !follows(firstSign) && !follows(accessToken(firstSign, msg.user_name))) return false;
        lastSigns.push_back(msg.sign);
        return true;
    }

    // Finds the account or makes it, so callers must have decided before that the name is
    // acceptable.
    Account& get(const std::string& name) {
        // The id follows from the name, so it is the same at every start, whoever logs in first.
        constexpr int HEX_DIGITS = 12;
        const auto [found, added] = byName.try_emplace(name);
        // Twelve hex digits are 48 bits and fit a long long. The added 1 keeps the id above zero:
        // digits that read as 10 give the id 11.
        if (added) found->second = {name, {1 + std::stoll(hexMd5(name).substr(0, HEX_DIGITS), nullptr, 16)}};
        return found->second;
    }
};

// The account that a connection has logged in with.
struct Login {
    explicit Login(Session& session) : accounts(session.world.state<Accounts>()) {}
    // When the session's state goes, its login is given back, otherwise the count would keep
    // places for closed connections.
    ~Login() { set(nullptr); }

    // The one place where the count changes: from none to an account adds 1, from an account to
    // none takes 1 away, and from one account to another leaves it as it is.
    void set(Account* now) {
        accounts.loggedIn += (now ? 1 : 0) - (account ? 1 : 0);
        account = now;
    }

    Accounts& accounts;
    Account* account = nullptr;
    // The server number that the client named at login, given back to it in the list of players.
    int server = 0;
};

// What proves, after a lost connection, that it is the same client again. It is signed, so that it also holds when the
// server has begun anew meanwhile.
struct Ticket {
    using MadeAnew = void;
    std::string text;  // the latest; empty while nobody has entered since the server began

    void draw(const Player& player) { text = signedBy(player, makeTicket()); }
    // Without a stored ticket the shown one is taken apart: its first half is signed again and the
    // whole compared. This needs a drawn part as long as the 32 digits of the MD5. An empty ticket
    // fails, as even an empty half gets a signature.
    bool isHeldBy(const Player& player, const std::string& shown) const {
        return shown == (text.empty() ? signedBy(player, shown.substr(0, shown.size() / 2)) : text);
    }

private:
    // The signature covers the drawn text, the player's id and the first sign. A ticket for one
    // player therefore does not fit another, and it outlasts a restart only while the first sign
    // stays the same.
    static std::string signedBy(const Player& player, const std::string& drawn) {
        const std::string& key = player.world.state<Accounts>().firstSign;
        return drawn + hexMd5("ticket " + drawn + " " + std::to_string(player.id.value) + " " + key);
    }
};

// For requests that make sense only after a login. Without one it throws, so callers may use the
// result unchecked.
Account& accountOf(Session& session) {
    Account* account = session.state<Login>().account;
    if (!account) throw std::runtime_error("only after a login");
    return *account;
}

void enter(Session& session, Player& player, EnterState state) {
    Ticket& ticket = player.state<Ticket>();
    // A normal entry draws a new ticket, which ends the former one. A reconnecting client keeps
    // its ticket, unless none has been drawn since the server began.
    if (state == NORMAL || ticket.text.empty()) ticket.draw(player);
    // Sent before the session enters, so the client has its answer and ticket ahead of anything
    // that entering sets off.
    session.send(SC_ENTER_GAME{ENTERED, ticket.text, state});
    session.enter(player);
}

void onCSAccountLogin(GameServer& server, Session& session, const CS_ACCOUNT_LOGIN& msg) {
    Login& login = session.state<Login>();
    // The old login ends before the new one is judged. The connection's own place then does not
    // count against the limit, and after a refusal it is logged out.
    session.leave();
    login.set(nullptr);
    const auto refuse = [&](int why) { session.send(SC_ACCOUNT_LOGIN{{}, why}); };
    if (msg.user_name.empty()) return refuse(LOGIN_FAILED);
    if (msg.user_name.size() > LONGEST_ACCOUNT) return refuse(NAME_TOO_LONG);
    // An accepted sign is stored at once, even if one of the tests below still refuses the login.
    // The client's chain has then moved on.
    if (!login.accounts.checkSign(msg)) return refuse(LOGIN_FAILED);
    if (const int trouble = server.findTrouble()) return refuse(trouble);
    if (login.accounts.loggedIn >= server.settings().mostLogins) return refuse(SERVER_FULL);
    // Only here may an account come into being, after the last test, so refused names leave none
    // behind.
    login.set(&login.accounts.get(msg.user_name));
    login.server = msg.server_id;
    session.send(SC_ACCOUNT_LOGIN{login.account->id, LOGIN_OK});
}

void onCSAccountPlayerList(Session& session, const CS_ACCOUNT_PLAYER_LIST&) {
    SC_ACCOUNT_PLAYER_LIST list;
    for (const Player* player : accountOf(session).players)
        list.player_list.push_back({player->id, player->name, session.state<Login>().server});
    session.send(list);
}

// Translates the fault into the client's numbers. A name that is too short has no number of its
// own and falls under BAD_CHARACTERS.
CreateResult checkName(const World& world, const std::string& name) {
    switch (findNameFault(world, name)) {
        case NameFault::NONE:
            return CREATED;
        case NameFault::TOO_LONG:
            return PLAYER_NAME_TOO_LONG;
        case NameFault::TAKEN:
            return NAME_TAKEN;
        default:
            return BAD_CHARACTERS;
    }
}

void onCSCreatePlayer(Session& session, const CS_CREATE_PLAYER& msg) {
    Account& account = accountOf(session);
    // The number of players is tested first, so a full account hears NO_FREE_PLAYER whatever the
    // name.
    const CreateResult result =
        account.players.size() < MOST_PLAYERS ? checkName(session.world, msg.player_name) : NO_FREE_PLAYER;
    if (result != CREATED) return session.send(SC_CREATE_PLAYER{result, {}});
    // The account's list is not touched here: noteOwner adds the player when his creation is
    // announced.
    Player& player = session.world.createPlayer(msg.player_name, account.name);
    session.send(SC_CREATE_PLAYER{CREATED, player.id});
    // A new player enters at once, without a separate selection.
    enter(session, player, NORMAL);
}

void onCSAccountSelectPlayer(Session& session, const CS_ACCOUNT_SELECT_PLAYER& msg) {
    const auto& own = accountOf(session).players;
    // Searched only among the account's own players, so the id of someone else's player is
    // refused.
    const auto player = std::ranges::find(own, msg.player_id, &Player::id);
    if (player == own.end()) return session.send(SC_ENTER_GAME{REFUSED, "", NORMAL});
    enter(session, **player, NORMAL);
}

void onCSAccountRelogin(GameServer& server, Session& session, const CS_ACCOUNT_RELOGIN& msg) {
    Login& login = session.state<Login>();
    Player* player = session.world.findPlayer(msg.player_id);
    // Uses find and not get, since a failed attempt to come back must not create an account.
    const auto account = login.accounts.byName.find(msg.user_name);
    // Player, account name, account id, ownership and ticket must all agree. The order matters, as
    // the later tests use the player and the account that the earlier ones have found.
    const bool known = player && account != login.accounts.byName.end() && account->second.id == msg.user_id &&
                       std::ranges::count(account->second.players, player) &&
                       player->state<Ticket>().isHeldBy(*player, msg.session);
    if (!known || server.findTrouble()) return session.send(SC_ENTER_GAME{REFUSED, "", RECONNECT});
    login.set(&account->second);
    enter(session, *player, RECONNECT);
}

// One template serves both deeds, as each carries a player. Restored players thereby build up the
// accounts again after a restart.
template <class D>
void noteOwner(const D& deed) {
    Player& player = deed.player;
    // Players without an account name are left out. The account is made if this is its first
    // player.
    if (!player.account.empty()) player.world.template state<Accounts>().get(player.account).players.push_back(&player);
}

}  // namespace

void accountFeature(GameServer& server) {
    // Must be set before the first login or ticket, as checkSign and signedBy both build on it.
    server.world().state<Accounts>().firstSign = initialSign(server.settings());
    server.on([&server](Session& session, const CS_ACCOUNT_LOGIN& msg) { onCSAccountLogin(server, session, msg); });
    // The listeners have to stand before players are created or restored, or those players would
    // be missing from their accounts.
    server.world().listen(noteOwner<Deed::PlayerCreated>);
    server.world().listen(noteOwner<Deed::Restored>);
    server.on(onCSAccountPlayerList);
    server.on(onCSCreatePlayer);
    server.on(onCSAccountSelectPlayer);
    server.on([&server](Session& session, const CS_ACCOUNT_RELOGIN& msg) { onCSAccountRelogin(server, session, msg); });

    Commands& commands = server.world().state<Commands>();
    commands.add("kick 3", "踢下线（原因）", [](Player& player, std::istream& words) {
        int reason = 0;
        // If the word is missing or no number, the reason is 0.
        words >> reason;
        // The reason is held between 0 and 127: 500 becomes 127 and -4 becomes 0.
        player.kick(std::clamp(reason, 0, INT8_MAX));
        return std::string();
    });
    commands.add("drop", "断开连接", [](Player& player, std::istream&) {
        player.dropLine();
        return std::string();
    });
}

}  // namespace corvanth
