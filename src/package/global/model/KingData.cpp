/*
 * Holds the player's record and tells the rest of the game when it changes. The attribute lists
 * from the server are brought to one form and go through update, which notes the change for the
 * next batch, stores the raw value and lets apply set the matching field and fire its event. A
 * timer then tells the collected changes together. The alliance's data, the black list and the
 * city dresses come by methods of their own, outside this path.
 */
#include "package/global/model/KingData.h"

#include <algorithm>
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
#include "core/utils/Utility.h"
#include "protocol/KingProtocol.h"

namespace corvanth {
namespace {

// Changes gather for this long before PlayerDataUpdateCached tells them in one go.
constexpr float BATCH_TIME = 0.5f;
constexpr std::size_t SHORT_TITLE = 3;  // characters

// Keeps the text as it came and, where it can be parsed, its number as well; otherwise the number
// is 0.
AttrValue valueOf(const std::string& text) {
    const auto number = Id64::parse(text);
    return {number ? number->value : 0, text};
}

// Tells an event only for a real change.
template <class T>
void change(T& field, T value, const EventName<>& event) {
    if (field == value) return;
    // Set before the event is fired, so that listeners read the new value from the field.
    field = std::move(value);
    fireGlobalEvent(event);
}

}  // namespace

KingData::KingData() {
    init();
    _cacheRefreshTimer = Game->TimerManager.addTimer([this] { onRefreshCacheKeys(); }, BATCH_TIME);
}

// The timer's callback holds this object, so it must not outlive it.
KingData::~KingData() { Game->TimerManager.removeTimer(_cacheRefreshTimer); }

// Puts every part back to its state before the first data, also the attributes and the changes not
// yet told. The numbers set here stand until the server sends others.
void KingData::init() {
    kingId = guildId = {};
    kingName = "测试角色名";
    kingFlagName.clear();
    level = 99;
    exp = 100;
    maxExp = 1000;
    // Empty, not 0, so that the first UPDATE_VIPLEV can say that there was no earlier level.
    vipLevel.reset();
    sex = SEX_MAN;
    head = 1;
    mainCityLevel = avatar = country = 0;
    fight = achieve = kill = 0;
    gold = 99;
    coin = 30;
    wood = 600;
    food = 90000;
    stone = 7000;
    iron = 80000;
    safeWood = safeFood = safeStone = safeIron = 0;
    unSafeWood = unSafeFood = unSafeStone = unSafeIron = 0;
    energy = 99;
    maxEnergy = 100;
    buyEnergyPrice.reset();
    fightArmyNumLimit = soldierHelpNum = monsterlv = 0;
    marchQueue = marchSpeed = monsterMarchQueue = 0;
    cityCoordsX = cityCoordsY = cityObjId = kingCityBodyTid = 0;
    guildQuitTime = 0;
    resetGuildData();
    blackList.clear();
    _attrList.clear();
    _cachedKeys.clear();
    _dressDic.clear();
    // From here on a guild id is taken in silently again, until parseKingData has run to its end.
    _isInitFromServerFinish = false;
}

void KingData::parseKingData(const SC_KING_BASEDATA& data) {
    kingId = data.king_id;
    updateDataByKey(data.attr_list);
    updateDataByKey(data.string_attr_list);
    updateDataByKey(data.int64_attr_list);
    // Set after all three lists, so that the alliance a player is in already does not count as one
    // just joined.
    _isInitFromServerFinish = true;
    // The upper limit comes from the config, not from the attributes, and replaces the 100 of
    // init.
    maxEnergy = Game->Config.getSystemParam(Params::MAX_ENERGY);
}

// Plain and 64-bit numbers leave the text empty, which getAttrValueStr takes as the sign to format
// the number.
void KingData::updateDataByKey(std::span<const pt_attr> attributes) {
    for (const pt_attr& attribute : attributes) update(attribute.type, {attribute.value, {}});
}

void KingData::updateDataByKey(std::span<const pt_string_attr> attributes) {
    for (const pt_string_attr& attribute : attributes) update(attribute.type, valueOf(attribute.value));
}

void KingData::updateDataByKey(std::span<const pt_int64_attr> attributes) {
    for (const pt_int64_attr& attribute : attributes) update(attribute.type, {attribute.value.value, {}});
}

// The order matters. The old value is read before _attrList is overwritten, and apply comes last,
// so that listeners of its events find the new value through getAttrValue and the change through
// getCache.
void KingData::update(int attribute, AttrValue value) {
    AttrChange& changed = _cachedKeys[attribute];
    // A second change within a batch replaces the first: 10 to 20 to 30 is told as 20 to 30. An
    // attribute that was not known before is told without an old value.
    changed.oldValue.reset();
    if (const AttrValue* old = findAttr(attribute)) changed.oldValue = *old;
    // A gain of 50 after one of 30 is thus told against an empty value and not against 30.
    if (attribute == KING_ADD_EXP) changed.oldValue = AttrValue{};  // an amount gained, not a level
    changed.value = value;
    _attrList[attribute] = value;
    apply(attribute, value);
}

void KingData::apply(int attribute, const AttrValue& value) {
    // Casts the number to the field's own type and returns what stood there, for the events that
    // carry the old value.
    const auto set = [&](auto& field) {
        const auto old = field;
        field = static_cast<std::remove_cvref_t<decltype(field)>>(value.number);
        return old;
    };
    const auto setAndTell = [&](auto& field, const EventName<>& event) {
        set(field);
        fireGlobalEvent(event);
    };
    // Rebuilds the sum from both parts. With 300 safe and 500 unsafe, a new safe part of 400 turns
    // 800 into 900, and the event carries both sums. Adding the difference instead would go wrong
    // after init, which gives 600 wood but parts of 0. When both parts change, the event comes
    // twice, the first time with one part still old.
    const auto setResource = [&](std::int64_t& part, std::int64_t& sum, const std::int64_t& otherPart,
                                 const EventName<ResourceChange>& event) {
        part = value.number;
        const std::int64_t last = std::exchange(sum, part + otherPart);
        fireGlobalEvent(event, {last, sum});
    };
    // A text is taken from value.text, everything else from value.number. The raw value is in
    // _attrList already, whether or not there is a case for it.
    switch (attribute) {
        case KING_NAME:
            kingName = value.text;
            return fireGlobalEvent(Event::UPDATE_KINGNAME);
        case KING_FLAG_NAME:
            kingFlagName = value.text;
            return fireGlobalEvent(Event::KING_UPDATE_FLAG_NAME);
        case KING_LEVEL: {
            // The event carries the old level alone; listeners read the new one from the field.
            const int old = set(level);
            return fireGlobalEvent(Event::UPDATE_LEVEL, {old});
        }
        case KING_VIP_LEVEL: {
            // This field is optional, so it is exchanged directly, and the old value may be empty.
            const auto old = std::exchange(vipLevel, static_cast<int>(value.number));
            return fireGlobalEvent(Event::UPDATE_VIPLEV, {old});
        }
        case KING_ENERGY: {
            const int old = set(energy);
            return fireGlobalEvent(Event::UPDATE_ENERGY, {old, energy});
        }
        case KING_FIGHT: {
            const auto old = set(fight);
            return fireGlobalEvent(Event::UPDATE_FIGHT, {old, fight});
        }
        case KING_COIN: {
            const auto old = set(coin);
            return fireGlobalEvent(Event::UPDATE_COIN, {old, coin});
        }
        case KING_GOLD: {
            const auto old = set(gold);
            return fireGlobalEvent(Event::UPDATE_GOLD, {old, gold});
        }
        case KING_SAFE_WOOD:
            return setResource(safeWood, wood, unSafeWood, Event::UPDATE_WOOD);
        case KING_UNSAFE_WOOD:
            return setResource(unSafeWood, wood, safeWood, Event::UPDATE_WOOD);
        case KING_SAFE_FOOD:
            return setResource(safeFood, food, unSafeFood, Event::UPDATE_FOOD);
        case KING_UNSAFE_FOOD:
            return setResource(unSafeFood, food, safeFood, Event::UPDATE_FOOD);
        case KING_SAFE_STONE:
            return setResource(safeStone, stone, unSafeStone, Event::UPDATE_STONE);
        case KING_UNSAFE_STONE:
            return setResource(unSafeStone, stone, safeStone, Event::UPDATE_STONE);
        case KING_SAFE_IRON:
            return setResource(safeIron, iron, unSafeIron, Event::UPDATE_IRON);
        case KING_UNSAFE_IRON:
            return setResource(unSafeIron, iron, safeIron, Event::UPDATE_IRON);
        case KING_MAINCITY_LEVEL:
            return setAndTell(mainCityLevel, Event::UPDATE_MAINCITY_LEVEL);
        case KING_EXP:
            return setAndTell(exp, Event::UPDATE_EXP);
        case KING_MAX_EXP:
            return setAndTell(maxExp, Event::UPDATE_MAXEXP);
        case KING_AVATER:
            return setAndTell(avatar, Event::UPDATE_KINGAVATAR);
        case KING_HEAD:
            return setAndTell(head, Event::UPDATE_KINGHEAD);
        case KING_COUNTRY:
            return setAndTell(country, Event::UPDATE_KING_COUNTRY);
        case KING_ACHIEVE:
            return setAndTell(achieve, Event::UPDATE_KING_ACHIEVE);
        case KING_KILL:
            return setAndTell(kill, Event::UPDATE_KING_KILL);
        case KING_MAINCITY_BODY:
            return setAndTell(kingCityBodyTid, Event::UPDATE_KINGCITYBODY);
        case KING_MARCH_QUEUE:
            return setAndTell(marchQueue, Event::MARCH_QUEUE);
        case KING_FIGHT_ARMY_NUM:
            return setAndTell(fightArmyNumLimit, Event::UPDATE_FIGHT_ARMY_NUM);
        case KING_MARCH_SPEED:
            return setAndTell(marchSpeed, Event::MARCH_SPEED);
        case KING_MONSTER_MARCH_SPEED:
            return setAndTell(monsterMarchQueue, Event::MONSTER_MARCH_SPEED);
        // This and the next one have no field. Listeners ask getAttrValue, which has the new value
        // because update stores it before it calls apply.
        case KING_IS_FIRST_PAY:
            return fireGlobalEvent(Event::UPDATE_KING_FIRST_PAY);
        case KING_FIGHT_EQUIP:
            return fireGlobalEvent(Event::UPDATE_KING_EQUIP_FIGHT);
        case KING_GUILD_ID:
            return setGuildId({value.number});
        // From here on the fields are set without an event of their own; the batch still reports
        // them.
        case KING_MONSTER_MAX_LV:
            set(monsterlv);
            return;
        case KING_GUILD_QUIT_TIME:
            set(guildQuitTime);
            return;
        case KING_WORLD_OBJID:
            set(cityObjId);
            return;
        case KING_CITY_COORDSX:
            set(cityCoordsX);
            return;
        case KING_CITY_COORDSY:
            set(cityCoordsY);
            return;
        case KING_HELP_ARMY_NUM:
            set(soldierHelpNum);
            return;
        default:
            return;  // read through getAttrValue
    }
}

// Tells of joining and leaving only. An id that stays the same, or goes from one alliance straight
// to another, fires nothing here, and neither does the first data.
void KingData::setGuildId(Id64 id) {
    const Id64 old = std::exchange(guildId, id);
    if (!_isInitFromServerFinish || static_cast<bool>(old) == static_cast<bool>(id)) return;
    if (id) return fireGlobalEvent(Event::GuildJoinSuccess);
    fireGlobalEvent(Event::GuildQuitSuccess);  // its listeners still see the old alliance's name
    fireGlobalEvent(Event::ChatFreshMainUI);
    resetGuildData();
}

void KingData::onRefreshCacheKeys() {
    if (_cachedKeys.empty()) return;
    // Taken out before the event, so that changes made by a listener go into the next batch. It
    // also means that getCache no longer finds these changes; listeners must use the ones that the
    // event brings.
    const AttrChanges changes = std::exchange(_cachedKeys, {});
    fireGlobalEvent(Event::PlayerDataUpdateCached, {*this, changes});
}

// Takes over the alliance's record. Fields that go through change fire their event only for a new
// value; the declaration and the two events at the end are told each time.
void KingData::updateSelfGuildData(const pt_player_guild_data& data) {
    change(guild.guildName, data.guild_name, Event::UpdateGuildName);
    change(guild.guildFight, data.fight.value(), Event::UpdateGuildFight);
    change<int>(guild.guildFlag, data.flag, Event::UpdateGuildFlag);
    // An alliance without a title gets one cut from its name, so the name must be taken over
    // first.
    change(guild.guildTitle, data.title.empty() ? utility::GetMaxLenString(guild.guildName, SHORT_TITLE) : data.title,
           Event::UpdateGuildTitle);
    // Brought to a vector of int first, so that it can be compared with the one held.
    change(guild.guildLabel, std::vector<int>(data.label.begin(), data.label.end()), Event::UpdateGuildLabel);
    guild.guildMaxMember = data.max_member;
    guild.guildDeclaration = data.declaration;
    fireGlobalEvent(Event::UpdateGuildDeclaration);
    change<int>(guild.guildAutoJoin, data.autoJoin, Event::UpdateGuildAutoJoin);
    guild.guildCityLvlLimit = data.city_lvl_limit;
    guild.guildFightLimit = data.fight_limit.value();
    // Comes after both limits are set, and whether or not they have moved, as long as
    // guildAutoJoin is 0.
    if (guild.guildAutoJoin == 0) fireGlobalEvent(Event::UpdateGuildJoinLimit);
    guild.guildEnterTime = data.enter_time.value();
    change<int>(guild.normalDonateTime, data.normal_donate_time, Event::GuildScienceDonateTimeUpdate);
    change<int>(guild.coinDonateTime, data.coin_donate_time, Event::GuildScienceCoinDonateTimeUpdate);
    change(guild.donateRecoverTime, data.donate_recover_time.value(), Event::GuildScienceDonateRecoverTimeUpdate);
    change(guild.guildIntegral, data.integral.value(), Event::GuildScienceIntegralUpdate);
    change(guild.guildMoney, data.guild_integral.value(), Event::UpdateGuildMoney);
    // These two come last, when the whole record is in place.
    fireGlobalEvent(Event::UpdateGuildScienceDonateTime);
    fireGlobalEvent(Event::UpdateSelfGuildData);
}

// Fires even if the amount is the same, unlike the full update above.
void KingData::updateGuildMoney(std::int64_t money) {
    guild.guildMoney = money;
    fireGlobalEvent(Event::UpdateGuildMoney);
}

void KingData::setBuyEnergyPrice(int price) {
    // After init the price is empty and equal to no number, so the first one is told even if it is
    // 0.
    if (buyEnergyPrice == price) return;
    buyEnergyPrice = price;
    fireGlobalEvent(Event::BUY_ENERGY_PRICE_CHANGE);
}

void KingData::changeKingName(const std::string& name, int result) {
    // Fired with every result, also with 0, which stands for success. Only then does the name
    // change.
    fireGlobalEvent(Event::KING_RENAME_ERR, result);
    if (result != 0) return;
    showTips("改名成功");
    kingName = name;
    fireGlobalEvent(Event::UPDATE_KINGNAME);
}

// Replaces the whole list and fires no event, unlike adding or removing a single player.
void KingData::initBlackList(std::span<const Id64> players) { blackList = {players.begin(), players.end()}; }

void KingData::addBlackList(Id64 player) {
    // The event follows even if the player was on the list already.
    blackList.insert(player);
    fireGlobalEvent(Event::BLACKLIST_CHANGE);
}

void KingData::delBlackList(Id64 player) {
    blackList.erase(player);
    fireGlobalEvent(Event::BLACKLIST_CHANGE);
}

void KingData::parseCityDress(std::span<const pt_dress_info> dresses) {
    // The message is taken as the full list, so a dress that it leaves out is gone afterwards.
    _dressDic.clear();
    for (const pt_dress_info& dress : dresses) _dressDic[dress.id] = {dress.id, dress.limit_time};
    fireGlobalEvent(Event::UPDATE_CITY_DRESS_INFO);
}

// Worked out from coinDonateTime at each call, so it follows the last alliance data without being
// stored.
int KingData::getGuildScienceCoin() const { return GuildDefine::getCoinDonationPrice(guild.coinDonateTime); }

Markup KingData::getGuildTitleStr() const { return lang(Texts::GUILD_TAG, guild.guildTitle); }

std::int64_t KingData::getMoneyByType(MoneyType type) const {
    switch (type) {
        case MoneyType::Wood:
            return wood;
        case MoneyType::Food:
            return food;
        case MoneyType::Stone:
            return stone;
        case MoneyType::Iron:
            return iron;
        case MoneyType::Coin:
            return coin;
        case MoneyType::Gold:
            return gold;
    }
    // Reached by a type without a case above, which counts as having none.
    return 0;
}

std::int64_t KingData::getSafeMoneyNum(MoneyType type) const {
    switch (type) {
        case MoneyType::Wood:
            return safeWood;
        case MoneyType::Food:
            return safeFood;
        case MoneyType::Stone:
            return safeStone;
        case MoneyType::Iron:
            return safeIron;
        default:
            return getMoneyByType(type);  // nobody robs coins and gold
    }
}

std::int64_t KingData::getUnSafeMoneyNum(MoneyType type) const {
    // Counts on the unsafe attributes keeping the order of MoneyType from Wood to Iron: the type
    // two after Wood reads the attribute two after KING_UNSAFE_WOOD. Until the server has sent
    // that attribute the answer is 0. Coins and gold give their whole amount, as in
    // getSafeMoneyNum.
    const bool isResource = type >= MoneyType::Wood && type <= MoneyType::Iron;
    return isResource ? getAttrValue(KING_UNSAFE_WOOD + static_cast<int>(type) - static_cast<int>(MoneyType::Wood))
                      : getMoneyByType(type);
}

std::string KingData::getMoneyNumStr(MoneyType type) const { return Common::getMoneyUnit(getMoneyByType(type)); }
std::string KingData::getSafeMoneyNumStr(MoneyType type) const { return Common::getMoneyUnit(getSafeMoneyNum(type)); }
std::string KingData::getUnSafeMoneyNumStr(MoneyType type) const {
    return Common::getMoneyUnit(getUnSafeMoneyNum(type));
}

nx::ColourValue KingData::getResEnoughColor(MoneyType type, std::int64_t amount) const {
    // Having exactly the amount is enough.
    return getMoneyByType(type) >= amount ? ColorUtil::WHITE : ColorUtil::RED;
}

// Null for a dress the player does not have. The pointer leads into _dressDic, which the next
// parseCityDress clears, so it must not be kept.
const CityDress* KingData::getCityDressVoById(int id) const {
    const auto found = _dressDic.find(id);
    return found == _dressDic.end() ? nullptr : &found->second;
}

// Null means that the server has not sent this attribute since init. The pointer leads into
// _attrList and must not be kept past the next init.
const AttrValue* KingData::findAttr(int attribute) const {
    const auto found = _attrList.find(attribute);
    return found == _attrList.end() ? nullptr : &found->second;
}

std::int64_t KingData::getAttrValue(int attribute) const {
    const AttrValue* value = findAttr(attribute);
    // An attribute never sent and one that is 0 look the same here; findAttr tells them apart.
    return value ? value->number : 0;
}

// Finds a change only until its batch is told, and null afterwards.
const AttrChange* KingData::getCache(int attribute) const {
    const auto found = _cachedKeys.find(attribute);
    return found == _cachedKeys.end() ? nullptr : &found->second;
}

std::vector<const AttributeRow*> KingData::getAttrCfgListByClass(AttributeClass attributeClass) const {
    std::vector<const AttributeRow*> rows;
    // The loop must take each row by reference, since the pointers handed out have to lead into
    // the config's table and not to a copy.
    for (const AttributeRow& row : Game->Config.getConfig<AttributeRow>())
        if (row.class_ == attributeClass) rows.push_back(&row);
    return rows;
}

const AttributeRow* KingData::getAttrCfgData(int attribute) const {
    return Game->Config.getConfig<AttributeRow>().find(attribute);
}

Markup KingData::getAttrName(int attribute) const {
    const AttributeRow* row = getAttrCfgData(attribute);
    // An attribute without a row in the config has an empty name.
    return row ? lang(row->name) : Markup();
}

std::string KingData::getAttrValueStr(int attribute) const {
    const AttrValue* value = findAttr(attribute);
    if (!value) return "";
    // A text is shown as it came, without sign or percent; a bare number goes through the rules of
    // its row.
    return value->text.empty() ? fixAttrValueStr(attribute, value->number) : value->text;
}

std::string KingData::fixAttrValueStr(int attribute, std::int64_t value) const {
    const AttributeRow* row = getAttrCfgData(attribute);
    // Without a row nothing is known about sign or percent, so the bare number is shown.
    if (!row) return std::to_string(value);
    // The sign comes from the row, not from the value. Two spaces stand in for it where the row
    // asks for neither plus nor minus.
    const std::string sign = row->isPlus == 1 ? lang(Texts::PLUS) : row->isPlus == 2 ? lang(Texts::MINUS) + " " : "  ";
    if (row->isPercent != 1) return sign + std::to_string(value);
    // Percentages are kept in hundredths, so 1250 becomes 12.5 before the percent text follows.
    // Dividing by 100.0 and not by 100 keeps the fraction.
    return sign + Common::toChangeNumberFloat(value / 100.0) + lang(Texts::PERCENT);
}

}  // namespace corvanth
