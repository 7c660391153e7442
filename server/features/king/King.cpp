/*
 * Holds numbers and texts by attribute, and money is a view of those same numbers through purseOf.
 * Changes of attributes pass through set or setText, which stay silent until tellAll has sent the
 * whole state once. Payment first checks the full price, then changes the purses, then announces
 * what was spent.
 */
#include "server/features/king/King.h"

#include <algorithm>

#include "config/Params.h"
#include "protocol/KingProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Numbers.h"
#include "server/Saving.h"
#include "server/Words.h"

namespace corvanth {
namespace {

constexpr std::int64_t MOST = 1'000'000'000'000;  // of any money

struct Purse {
    int open, safe;  // attributes; coins and gold have no safe part
};
// The resource's distance from wood is added to both first attributes, so the money types and the
// two attribute ranges must keep the same order.
constexpr Purse purseOf(MoneyType type) {
    if (type == MoneyType::Coin) return {KING_COIN, 0};
    if (type == MoneyType::Gold) return {KING_GOLD, 0};
    const int resource = static_cast<int>(type) - static_cast<int>(MoneyType::Wood);
    return {KING_UNSAFE_WOOD + resource, KING_SAFE_WOOD + resource};
}

// Whether the value survives a cast to 32 bits, which decides between the two kinds of message: 5
// billion needs the 64-bit one.
bool isSmall(std::int64_t value) { return value == static_cast<std::int32_t>(value); }

}  // namespace

King::King(Player& player) : _player(player) {
    const ConfigManager& tables = content(player.world);
    _attributes = {{KING_LEVEL, 1},
                   {KING_MAINCITY_LEVEL, 1},
                   {KING_HEAD, DEFAULT_AVATR_ID_MAN},
                   {KING_AVATER, DEFAULT_AVATR_ID_MAN},
                   {KING_VIP_LEVEL, 0},
                   {KING_ENERGY, tables.getSystemParam(Params::MAX_ENERGY)},
                   {KING_BUILD_FREE_TIME, tables.getSystemParam(Params::FREE_BUILD_SECONDS)}};
    for (const Param& money : tables.getSystemParam(Params::START_MONEY))
        _attributes[purseOf(static_cast<MoneyType>(static_cast<int>(money[0]))).open] = money[1];
}

std::int64_t King::get(int attribute) const { return valueIn(_attributes, attribute); }

void King::set(int attribute, std::int64_t value) {
    // A missing attribute is created as 0 here, so setting it to 0 sends nothing.
    std::int64_t& held = _attributes[attribute];
    if (held == value) return;
    held = value;
    if (!_isKnown) return;
    if (isSmall(value))
        _player.send(SC_KING_UPDATEATTR_INT{{{attribute, value}}});
    else
        _player.send(SC_KING_UPDATE_64_ATTR{{{attribute, Id64{value}}}});
}

void King::setText(int attribute, const std::string& text) {
    _texts[attribute] = text;
    if (_isKnown) _player.send(SC_KING_UPDATE_STRING_ATTR{{{attribute, text}}});
}

void King::setPower(int part, std::int64_t power) {
    // A part that goes from 300 to 500 adds 200 to KING_FIGHT. Writing a part with set instead
    // would leave the sum behind.
    const std::int64_t change = power - get(part);
    if (!change) return;
    set(part, power);
    add(KING_FIGHT, change);
    _player.world.announce(Deed::PowerChanged{_player, part, change});
}

std::int64_t King::amount(MoneyType type) const {
    const Purse purse = purseOf(type);
    return get(purse.open) + (purse.safe ? get(purse.safe) : 0);
}

void King::gain(MoneyType type, std::int64_t amount) {
    // The amount is clamped before it is added, so the sum cannot overflow and a negative amount
    // adds nothing. The cap holds for the open part alone.
    const int open = purseOf(type).open;
    set(open, std::min(MOST, get(open) + std::clamp<std::int64_t>(amount, 0, MOST)));
}

void King::gainSafe(MoneyType resource, std::int64_t amount) {
    // Only for the four resources: coins and gold have 0 in place of a safe attribute.
    const int safe = purseOf(resource).safe;
    set(safe, std::min(MOST, get(safe) + std::clamp<std::int64_t>(amount, 0, MOST)));
}

std::int64_t King::unguarded(MoneyType resource) const { return get(purseOf(resource).open); }

void King::loseUnguarded(MoneyType resource, std::int64_t amount) {
    add(purseOf(resource).open, -std::min(amount, unguarded(resource)));
}

// Gold stands in for missing coins, one for one; the game has asked the player.
Money King::withGoldForCoins(Money price) const {
    // A price of 100 coins and 10 gold, against 70 coins and 50 gold, becomes 70 coins and 40
    // gold. If the gold left after its own price does not cover the gap, the price stays as asked
    // and the coins are found lacking. The lookup adds a coin entry of 0 to a price without one.
    const std::int64_t missing = price[MoneyType::Coin] - amount(MoneyType::Coin);
    if (missing > 0 && missing <= amount(MoneyType::Gold) - price[MoneyType::Gold]) {
        price[MoneyType::Coin] -= missing;
        price[MoneyType::Gold] += missing;
    }
    return price;
}

std::optional<MoneyType> King::lacks(const Money& price) const {
    // A negative cost counts as lacking, or pay would hand out money.
    for (const auto& [type, cost] : withGoldForCoins(price))
        if (cost < 0 || amount(type) < cost) return type;
    return std::nullopt;
}

bool King::pay(const Money& asked) {
    if (lacks(asked)) return false;
    // Worked out before the first purse changes, since it depends on what the player holds.
    const Money price = withGoldForCoins(asked);
    for (const auto& [type, cost] : price) {
        const Purse purse = purseOf(type);
        // A cost of 500 with 300 open and 400 safe leaves 0 and 200. For coins and gold the check
        // above ensures that the open part covers it all.
        const std::int64_t fromOpen = std::min(cost, get(purse.open));
        if (fromOpen) set(purse.open, get(purse.open) - fromOpen);
        if (cost > fromOpen) set(purse.safe, get(purse.safe) - (cost - fromOpen));
    }
    // Listeners hear only after everything is paid, and of the converted price: gold that stood in
    // for coins is spent gold.
    for (const auto& [type, cost] : price)
        if (cost) _player.world.announce(Deed::Spent{_player, type, cost});
    return true;
}

void King::setFlagName(const std::string& name) {
    const std::string word = startOf(name, 1);
    // The size is in bytes, so a one-byte character leaves the flag as it was.
    if (word.size() > 1) setText(KING_FLAG_NAME, word);  // a Latin letter is no word
}

void King::tellAll() {
    _isKnown = true;
    SC_KING_BASEDATA data{_player.id, {}, {{KING_NAME, _player.name}}, {}};
    for (const auto& [attribute, text] : _texts) data.string_attr_list.push_back({attribute, text});
    for (const auto& [attribute, value] : _attributes) {
        if (isSmall(value))
            data.attr_list.push_back({attribute, value});
        else
            data.int64_attr_list.push_back({attribute, Id64{value}});
    }
    _player.send(data);
}

void checkCityLevel(Player& player, int least) {
    if (player.state<King>().get(KING_MAINCITY_LEVEL) < least)
        throw Refusal{REFUSED::OPENS_WITH_CITY_LEVEL, {std::to_string(least)}};
}

KEPT(Player, King)

}  // namespace corvanth
