#include "server/World.h"

#include "protocol/SysProtocol.h"

namespace corvanth {

Player& World::createPlayer(std::string name) {
    const Id64 id{FIRST_PLAYER + static_cast<std::int64_t>(_players.size())};
    return *_players.emplace(id, std::make_unique<Player>(*this, id, std::move(name))).first->second;
}

Player* World::findPlayer(Id64 id) {
    const auto found = _players.find(id);
    return found == _players.end() ? nullptr : found->second.get();
}

void Player::kick(int reason) {
    send(SC_SYS_KICK{reason});
    dropLine();
}

void Player::dropLine() {
    if (!_session) return;
    Session& session = *_session;
    session.leave();
    session.close();
}

void Session::enter(Player& player) {
    constexpr int LOGGED_IN_ELSEWHERE = 1;
    if (player._session && player._session != this) player.kick(LOGGED_IN_ELSEWHERE);
    leave();
    _player = &player;
    player._session = this;
    for (const auto& tell : world._onEnter) tell(player);
}

void Session::leave() {
    if (_player) _player->_session = nullptr;
    _player = nullptr;
}

}  // namespace corvanth
