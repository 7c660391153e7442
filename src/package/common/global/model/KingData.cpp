/*
 * Turns the attributes the server sends into fields of KingRecord and into events. The three kinds
 * of attribute list end in update(), which notes the change for a batch, stores the raw value in
 * _attrList and then calls apply() to set the typed field and fire its own event. A timer sends
 * the noted changes together as PlayerDataUpdateCached. Alliance details, black list and skins
 * come in by their own methods. The getters at the end read what was stored and format it for
 * display.
 */
#include "package/common/global/model/KingData.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"
#include "config/Texts.h"
#include "config/defines/GuildDefine.h"
#include "config/rows/TextRows.h"
#include "core/GameMode.h"
#include "core/events/ChatEvents.h"
#include "core/events/CityEvents.h"
#include "core/events/GuildEvents.h"
#include "core/events/KingEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/managers/TimerManager.h"
#include "core/mvc/TipsMessage.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/Common.h"
#include "core/utils/FindIn.h"
#include "core/utils/Utility.h"
#include "protocol/KingProtocol.h"

namespace corvanth {
namespace {

constexpr int TEXT_RENAMED = 509402;
constexpr float BATCH_TIME = 0.5f;
constexpr std::size_t SHORT_TITLE = 3;  // characters

// Text that is no number gets 0 as its number, and the text itself is kept in either case.
AttrValue valueOf(const std::string& text) {
    const auto number = Id64::parse(text);
    return {number ? number->value : 0, text};
}

// The attributes that only set a field, and the event that tells of it, if any.
template <class T>
struct PlainAttribute {
    int id;
    T KingRecord::*field;
    const EventName<>* event = nullptr;
};
// The last five have no event of their own; a listener learns of them from the
// PlayerDataUpdateCached batch. An attribute in this table must not also have a case in apply(),
// since that returns before the tables are searched.
constexpr PlainAttribute<int> SMALL_NUMBERS[] = {
    {KING_MAINCITY_LEVEL, &KingRecord::mainCityLevel, &Event::UPDATE_MAINCITY_LEVEL},
    {KING_AVATER, &KingRecord::avatar, &Event::UPDATE_KINGAVATAR},
    {KING_HEAD, &KingRecord::head, &Event::UPDATE_KINGHEAD},
    {KING_COUNTRY, &KingRecord::country, &Event::UPDATE_KING_COUNTRY},
    {KING_MAINCITY_BODY, &KingRecord::kingCityBodyTid, &Event::UPDATE_KINGCITYBODY},
    {KING_MARCH_QUEUE, &KingRecord::marchQueue, &Event::MARCH_QUEUE},
    {KING_FIGHT_ARMY_NUM, &KingRecord::fightArmyNumLimit, &Event::UPDATE_FIGHT_ARMY_NUM},
    {KING_MARCH_SPEED, &KingRecord::marchSpeed, &Event::MARCH_SPEED},
    {KING_MONSTER_MARCH_SPEED, &KingRecord::monsterMarchQueue, &Event::MONSTER_MARCH_SPEED},
    {KING_MONSTER_MAX_LV, &KingRecord::monsterlv},
    {KING_WORLD_OBJID, &KingRecord::cityObjId},
    {KING_CITY_COORDSX, &KingRecord::cityCoordsX},
    {KING_CITY_COORDSY, &KingRecord::cityCoordsY},
    {KING_HELP_ARMY_NUM, &KingRecord::soldierHelpNum}};
constexpr PlainAttribute<std::int64_t> LARGE_NUMBERS[] = {
    {KING_EXP, &KingRecord::exp, &Event::UPDATE_EXP},
    {KING_MAX_EXP, &KingRecord::maxExp, &Event::UPDATE_MAXEXP},
    {KING_ACHIEVE, &KingRecord::achieve, &Event::UPDATE_KING_ACHIEVE},
    {KING_KILL, &KingRecord::kill, &Event::UPDATE_KING_KILL},
    {KING_GUILD_QUIT_TIME, &KingRecord::guildQuitTime}};

// A resource has a safe and an unsafe part, each with its own attribute, and sum is the field for
// both together.
struct Resource {
    MoneyType type;
    int safeId, unSafeId;
    std::int64_t KingRecord::*safe, KingRecord::*unSafe, KingRecord::*sum;
    const EventName<ResourceChange>& event;
};
constexpr Resource RESOURCES[] = {{MoneyType::Wood, KING_SAFE_WOOD, KING_UNSAFE_WOOD, &KingRecord::safeWood,
                                   &KingRecord::unSafeWood, &KingRecord::wood, Event::UPDATE_WOOD},
                                  {MoneyType::Food, KING_SAFE_FOOD, KING_UNSAFE_FOOD, &KingRecord::safeFood,
                                   &KingRecord::unSafeFood, &KingRecord::food, Event::UPDATE_FOOD},
                                  {MoneyType::Stone, KING_SAFE_STONE, KING_UNSAFE_STONE, &KingRecord::safeStone,
                                   &KingRecord::unSafeStone, &KingRecord::stone, Event::UPDATE_STONE},
                                  {MoneyType::Iron, KING_SAFE_IRON, KING_UNSAFE_IRON, &KingRecord::safeIron,
                                   &KingRecord::unSafeIron, &KingRecord::iron, Event::UPDATE_IRON}};

const Resource* findResource(MoneyType type) {
    // Coins and gold are not in the table, so they give null and the callers treat them apart.
    const auto found = std::ranges::find(RESOURCES, type, &Resource::type);
    return found == std::end(RESOURCES) ? nullptr : found;
}

template <class T, std::size_t N>
void applyPlain(KingData& king, const PlainAttribute<T> (&rules)[N], int attribute, std::int64_t number) {
    // An id that is not in this table is no error: apply() tries one table after the other.
    const auto rule = std::ranges::find(rules, attribute, &PlainAttribute<T>::id);
    if (rule == std::end(rules)) return;
    king.*rule->field = static_cast<T>(number);
    if (rule->event) fireGlobalEvent(*rule->event);
}

void applyResource(KingData& king, int attribute, std::int64_t amount) {
    constexpr std::int64_t MOST = std::numeric_limits<std::int64_t>::max() / 2;  // so that both parts can be added
    for (const Resource& resource : RESOURCES) {
        if (attribute != resource.safeId && attribute != resource.unSafeId) continue;
        king.*(attribute == resource.safeId ? resource.safe : resource.unSafe) = std::clamp(amount, -MOST, MOST);
        // With 300 safe and 200 unsafe, a new unsafe amount of 250 makes the sum 550, and the
        // event carries 500 and 550.
        const std::int64_t last = std::exchange(king.*resource.sum, king.*resource.safe + king.*resource.unSafe);
        fireGlobalEvent(resource.event, {last, king.*resource.sum});
    }
}

// Tells an event only for a real change.
template <class T>
void change(T& field, T value, const EventName<>& event) {
    if (field == value) return;
    // The field is set first, so that listeners read the new value.
    field = std::move(value);
    fireGlobalEvent(event);
}

}  // namespace

KingData::KingData() {
    // The callback holds this object's address, so the destructor must remove the timer.
    _cacheRefreshTimer = Game->TimerManager.addTimer([this] { onRefreshCacheKeys(); }, BATCH_TIME);
}

KingData::~KingData() { Game->TimerManager.removeTimer(_cacheRefreshTimer); }

void KingData::init() {
    // Resets just the KingRecord part. Members of KingData itself have to be cleared by hand
    // below, and the timer runs on.
    static_cast<KingRecord&>(*this) = {};
    _attrList.clear();
    _cachedKeys.clear();
    _dressDic.clear();
    _isInitFromServerFinish = false;
}

void KingData::parseKingData(const SC_KING_BASEDATA& data) {
    kingId = data.king_id;
    updateDataByKey(data.attr_list);
    updateDataByKey(data.string_attr_list);
    updateDataByKey(data.int64_attr_list);
    // Set after the attributes: a guild id among the first data must not be announced as joining.
    // On a later SC_KING_BASEDATA the flag is already set unless init() ran, so a change of guild
    // is announced then.
    _isInitFromServerFinish = true;
    maxEnergy = Game->Config.getSystemParam(Params::MAX_ENERGY);
}

void KingData::updateDataByKey(std::span<const pt_attr> attributes) {
    for (const pt_attr& attribute : attributes) update(attribute.type, {attribute.value, {}});
}

void KingData::updateDataByKey(std::span<const pt_string_attr> attributes) {
    for (const pt_string_attr& attribute : attributes) update(attribute.type, valueOf(attribute.value));
}

void KingData::updateDataByKey(std::span<const pt_int64_attr> attributes) {
    for (const pt_int64_attr& attribute : attributes) update(attribute.type, {attribute.value.value, {}});
}

// The order matters: the old value is copied before _attrList is overwritten, and apply() comes
// last, so that listeners calling getAttrValue see the new one.
void KingData::update(int attribute, AttrValue value) {
    AttrChange& changed = _cachedKeys[attribute];
    // The old value is the one before the latest update: if 10 becomes 20 and then 30 within one
    // batch, the batch holds 20 and 30. It stays empty if the attribute had no value yet.
    changed.oldValue.reset();
    if (const AttrValue* old = findAttr(attribute)) changed.oldValue = *old;
    if (attribute == KING_ADD_EXP) changed.oldValue = AttrValue{};  // an amount gained, not a level
    changed.value = value;
    _attrList[attribute] = value;
    apply(attribute, value);
}

void KingData::apply(int attribute, const AttrValue& value) {
    const std::int64_t number = value.number;
    const int small = static_cast<int>(number);
    switch (attribute) {
        case KING_NAME:
            kingName = value.text;
            return fireGlobalEvent(Event::UPDATE_KINGNAME);
        case KING_FLAG_NAME:
            kingFlagName = value.text;
            return fireGlobalEvent(Event::KING_UPDATE_FLAG_NAME);
        case KING_LEVEL:
            // exchange sets the field before the event goes out and hands over the old value.
            return fireGlobalEvent(Event::UPDATE_LEVEL, {std::exchange(level, small)});
        case KING_VIP_LEVEL:
            return fireGlobalEvent(Event::UPDATE_VIPLEV, {std::exchange(vipLevel, small)});
        case KING_ENERGY:
            return fireGlobalEvent(Event::UPDATE_ENERGY, {std::exchange(energy, small), small});
        case KING_FIGHT:
            return fireGlobalEvent(Event::UPDATE_FIGHT, {std::exchange(fight, number), number});
        case KING_COIN:
            return fireGlobalEvent(Event::UPDATE_COIN, {std::exchange(coin, number), number});
        case KING_GOLD:
            return fireGlobalEvent(Event::UPDATE_GOLD, {std::exchange(gold, number), number});
        // This attribute and the next have no field: their values are read through getAttrValue.
        case KING_IS_FIRST_PAY:
            return fireGlobalEvent(Event::UPDATE_KING_FIRST_PAY);
        case KING_FIGHT_EQUIP:
            return fireGlobalEvent(Event::UPDATE_KING_EQUIP_FIGHT);
        case KING_GUILD_ID:
            return setGuildId({number});
        default:  // what none of these knows is read through getAttrValue
            applyResource(*this, attribute, number);
            applyPlain(*this, SMALL_NUMBERS, attribute, number);
            applyPlain(*this, LARGE_NUMBERS, attribute, number);
    }
}

void KingData::setGuildId(Id64 id) {
    // The id changes at once, so even the listeners to the quitting find the new one in guildId.
    const Id64 old = std::exchange(guildId, id);
    // No event for the first data, nor for an id that is the same, as after a reconnect.
    if (!_isInitFromServerFinish || old == id) return;
    if (id) return fireGlobalEvent(Event::GuildJoinSuccess);  // perhaps from another, while the line was down
    fireGlobalEvent(Event::GuildQuitSuccess);                 // its listeners still see the old alliance's name
    fireGlobalEvent(Event::ChatFreshMainUI);
    resetGuildData();
}

void KingData::onRefreshCacheKeys() {
    if (_cachedKeys.empty()) return;
    // Emptied before the event, so changes made by a listener go into the next batch and do not
    // disturb the one being read. getCache therefore finds none of these during the event;
    // listeners use the changes passed to them.
    const AttrChanges changes = std::exchange(_cachedKeys, {});
    fireGlobalEvent(Event::PlayerDataUpdateCached, {*this, changes});
}

// The fields are set one by one with events in between, so an early listener still finds later
// fields old. UpdateSelfGuildData is fired when all are set.
void KingData::updateSelfGuildData(const pt_player_guild_data& data) {
    change(guild.guildName, data.guild_name, Event::UpdateGuildName);
    change(guild.guildFight, data.fight.value(), Event::UpdateGuildFight);
    // change<int> fixes the type, so the message's value is converted before it is compared.
    change<int>(guild.guildFlag, data.flag, Event::UpdateGuildFlag);
    // Without a title the name is cut to SHORT_TITLE characters, so the name has to be set before
    // this.
    change(guild.guildTitle, data.title.empty() ? utility::GetMaxLenString(guild.guildName, SHORT_TITLE) : data.title,
           Event::UpdateGuildTitle);
    // Copied into a vector of int, as it is compared whole with the old labels.
    change(guild.guildLabel, std::vector<int>(data.label.begin(), data.label.end()), Event::UpdateGuildLabel);
    guild.guildMaxMember = data.max_member;
    guild.guildDeclaration = data.declaration;
    fireGlobalEvent(Event::UpdateGuildDeclaration);
    change<int>(guild.guildAutoJoin, data.autoJoin, Event::UpdateGuildAutoJoin);
    guild.guildCityLvlLimit = data.city_lvl_limit;
    guild.guildFightLimit = data.fight_limit.value();
    // Fired whenever guildAutoJoin is 0, even if the limits are the same as before.
    if (guild.guildAutoJoin == 0) fireGlobalEvent(Event::UpdateGuildJoinLimit);
    guild.guildEnterTime = data.enter_time.value();
    change<int>(guild.normalDonateTime, data.normal_donate_time, Event::GuildScienceDonateTimeUpdate);
    change<int>(guild.coinDonateTime, data.coin_donate_time, Event::GuildScienceCoinDonateTimeUpdate);
    change(guild.donateRecoverTime, data.donate_recover_time.value(), Event::GuildScienceDonateRecoverTimeUpdate);
    change(guild.guildIntegral, data.integral.value(), Event::GuildScienceIntegralUpdate);
    change(guild.guildMoney, data.guild_integral.value(), Event::UpdateGuildMoney);
    fireGlobalEvent(Event::UpdateGuildScienceDonateTime);
    fireGlobalEvent(Event::UpdateSelfGuildData);
}

void KingData::updateGuildMoney(std::int64_t money) {
    guild.guildMoney = money;
    fireGlobalEvent(Event::UpdateGuildMoney);
}

void KingData::setBuyEnergyPrice(int price) {
    if (buyEnergyPrice == price) return;
    buyEnergyPrice = price;
    fireGlobalEvent(Event::BUY_ENERGY_PRICE_CHANGE);
}

void KingData::changeKingName(const std::string& name, int result) {
    // Sent for success too, with 0, and before the name changes.
    fireGlobalEvent(Event::KING_RENAME_ERR, result);
    if (result != 0) return;
    showTips(lang(TEXT_RENAMED));
    kingName = name;
    fireGlobalEvent(Event::UPDATE_KINGNAME);
}

void KingData::initBlackList(std::span<const Id64> players) {
    blackList = {players.begin(), players.end()};
    fireGlobalEvent(Event::BLACKLIST_CHANGE);
}

void KingData::addBlackList(Id64 player) {
    // A player already in the set stays there once, but the event goes out anyway.
    blackList.insert(player);
    fireGlobalEvent(Event::BLACKLIST_CHANGE);
}

void KingData::delBlackList(Id64 player) {
    blackList.erase(player);
    fireGlobalEvent(Event::BLACKLIST_CHANGE);
}

void KingData::parseCityDress(std::span<const pt_dress_info> dresses) {
    // The message replaces the old list, so skins missing from it are dropped.
    _dressDic.clear();
    for (const pt_dress_info& dress : dresses) _dressDic[dress.id] = {dress.id, dress.limit_time};
    fireGlobalEvent(Event::UPDATE_CITY_DRESS_INFO);
}

int KingData::getGuildScienceCoin() const { return GuildDefine::getCoinDonationPrice(guild.coinDonateTime); }

Markup KingData::getGuildTitleStr() const { return lang(Texts::GUILD_TAG, guild.guildTitle); }

std::int64_t KingData::getMoneyByType(MoneyType type) const {
    if (const Resource* resource = findResource(type)) return this->*resource->sum;
    return type == MoneyType::Coin ? coin : type == MoneyType::Gold ? gold : 0;
}

// Coins and gold are not kept in two parts: each is the whole.
std::int64_t KingData::getSafeMoneyNum(MoneyType type) const {
    const Resource* resource = findResource(type);
    return resource ? this->*resource->safe : getMoneyByType(type);
}

std::int64_t KingData::getUnSafeMoneyNum(MoneyType type) const {
    const Resource* resource = findResource(type);
    return resource ? this->*resource->unSafe : getMoneyByType(type);
}

std::string KingData::getMoneyNumStr(MoneyType type) const { return Common::getMoneyUnit(getMoneyByType(type)); }
std::string KingData::getSafeMoneyNumStr(MoneyType type) const { return Common::getMoneyUnit(getSafeMoneyNum(type)); }
std::string KingData::getUnSafeMoneyNumStr(MoneyType type) const {
    return Common::getMoneyUnit(getUnSafeMoneyNum(type));
}

nx::ColourValue KingData::getResEnoughColor(MoneyType type, std::int64_t amount) const {
    // An equal amount is enough: holding 500, a price of 500 is white and 501 is red.
    return getMoneyByType(type) >= amount ? ColorUtil::WHITE : ColorUtil::RED;
}

// Null if the player does not have it. The pointer leads into _dressDic and is void after
// parseCityDress or init.
const CityDress* KingData::getCityDressVoById(int id) const { return findIn(_dressDic, id); }

bool KingData::ownsDressForGood(int id) const {
    const CityDress* dress = getCityDressVoById(id);
    // A limit_time of 0 marks a skin without an end.
    return dress && dress->limit_time == 0;
}

const AttrValue* KingData::findAttr(int attribute) const { return findIn(_attrList, attribute); }

// Gives 0 both for an attribute not yet received and for a value of 0; findAttr tells them apart.
std::int64_t KingData::getAttrValue(int attribute) const {
    const AttrValue* value = findAttr(attribute);
    return value ? value->number : 0;
}

// Null once the batch has been sent.
const AttrChange* KingData::getCache(int attribute) const { return findIn(_cachedKeys, attribute); }

std::vector<const AttributeRow*> KingData::getAttrCfgListByClass(AttributeClass attributeClass) const {
    std::vector<const AttributeRow*> rows;
    for (const AttributeRow& row : Game->Config.getConfig<AttributeRow>())
        if (row.class_ == attributeClass) rows.push_back(&row);
    return rows;
}

const AttributeRow* KingData::getAttrCfgData(int attribute) const {
    return Game->Config.getConfig<AttributeRow>().find(attribute);
}

Markup KingData::getAttrName(int attribute) const {
    const AttributeRow* row = getAttrCfgData(attribute);
    return row ? lang(row->name) : Markup();
}

std::string KingData::getAttrValueStr(int attribute) const {
    const AttrValue* value = findAttr(attribute);
    if (!value) return "";
    // A text goes out as it is, without sign or percent; an empty one falls back to the number.
    return value->text.empty() ? fixAttrValueStr(attribute, value->number) : value->text;
}

std::string KingData::fixAttrValueStr(int attribute, std::int64_t value) const {
    const AttributeRow* row = getAttrCfgData(attribute);
    if (!row) return std::to_string(value);
    // Two spaces stand in for the sign when isPlus is neither 1 nor 2.
    const std::string sign = row->isPlus == 1 ? lang(Texts::PLUS) : row->isPlus == 2 ? lang(Texts::MINUS) + " " : "  ";
    if (row->isPercent != 1) return sign + std::to_string(value);
    // The value counts hundredths of a percent: 1250 becomes 12.5. Dividing by 100.0 rather than
    // 100 keeps the fraction.
    return sign + Common::toChangeNumberFloat(value / 100.0) + lang(Texts::PERCENT);
}

}  // namespace corvanth
