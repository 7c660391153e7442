// The signed-in player's record: who he is, what he owns, and every attribute that the server has sent. The server is
// its only source; each change is told as a global event:
//     kingData().coin, kingData().mainCityLevel, kingData().getAttrValue(KING_MARCH_SPEED)
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <set>
#include <span>
#include <string>
#include <unordered_map>
#include <vector>

#include "config/Lang.h"
#include "config/defines/AttributeDefine.h"
#include "config/defines/GameDefine.h"
#include "platform/Types.h"
#include "protocol/Protocol.h"

namespace corvanth {

struct AttributeRow;
struct PlayerDataChange;
struct SC_KING_BASEDATA;
struct pt_attr;
struct pt_dress_info;
struct pt_int64_attr;
struct pt_player_guild_data;
struct pt_string_attr;

// As it came: most attributes are numbers, some are texts.
struct AttrValue {
    std::int64_t number = 0;
    std::string text;
};
struct AttrChange {
    std::optional<AttrValue> oldValue;  // none: the first one
    AttrValue value;
};
using AttrChanges = std::unordered_map<int, AttrChange>;  // by attribute

struct CityDress {
    int id = 0;
    std::int64_t limit_time = 0;  // server time; 0: owned for good
};

// What the player's own record shows of his alliance.
struct KingGuild {
    std::string guildName, guildTitle, guildDeclaration;
    std::vector<int> guildLabel;
    std::int64_t guildFight = 0, guildFightLimit = 0, guildEnterTime = 0;
    int guildFlag = 0, guildMaxMember = 0, guildCityLvlLimit = 0;
    int guildAutoJoin = 0;  // 1: anybody may join
    int normalDonateTime = 0, coinDonateTime = 0;
    std::int64_t donateRecoverTime = 0;
    std::int64_t guildIntegral = 0, guildMoney = 0;  // the player's points, the alliance's funds
};

// Until the server's first data these are placeholders.
struct KingRecord {
    Id64 kingId;
    std::string kingName = "测试角色名", kingFlagName;
    int level = 99, mainCityLevel = 0;
    std::optional<int> vipLevel;
    std::int64_t exp = 100, maxExp = 1000, fight = 0;
    Sex sex = SEX_MAN;
    int avatar = 0, head = 1, country = 0;
    std::int64_t achieve = 0, kill = 0;

    std::int64_t coin = 30, gold = 99;
    std::int64_t wood = 600, food = 90000, stone = 7000,
                 iron = 80000;  // the safe part and the one that robbers can take
    std::int64_t safeWood = 0, safeFood = 0, safeStone = 0, safeIron = 0;
    std::int64_t unSafeWood = 0, unSafeFood = 0, unSafeStone = 0, unSafeIron = 0;
    int energy = 99, maxEnergy = 100;
    std::optional<int> buyEnergyPrice;  // coins; none: the server has not told it yet

    int fightArmyNumLimit = 0, soldierHelpNum = 0, monsterlv = 0;
    int marchQueue = 0, marchSpeed = 0, monsterMarchQueue = 0;  // the speeds per ten thousand
    int cityCoordsX = 0, cityCoordsY = 0, cityObjId = 0;        // his city in the world
    int kingCityBodyTid = 0;                                    // the skin it wears
    Id64 guildId;
    std::int64_t guildQuitTime = 0;
    KingGuild guild;
    std::set<Id64> blackList;
};

class KingData : public KingRecord {
public:
    KingData();
    ~KingData();
    KingData(const KingData&) = delete;
    KingData& operator=(const KingData&) = delete;

    void init();  // forgets the player
    void parseKingData(const SC_KING_BASEDATA& data);
    void updateDataByKey(std::span<const pt_attr> attributes);
    void updateDataByKey(std::span<const pt_string_attr> attributes);
    void updateDataByKey(std::span<const pt_int64_attr> attributes);
    void updateSelfGuildData(const pt_player_guild_data& data);
    void updateGuildMoney(std::int64_t money);
    void resetGuildData() { guild = {}; }
    void setBuyEnergyPrice(int price);
    void changeKingName(const std::string& name, int result);
    void initBlackList(std::span<const Id64> players);
    void addBlackList(Id64 player);
    void delBlackList(Id64 player);
    void parseCityDress(std::span<const pt_dress_info> dresses);

    bool isInitFromServerFinish() const { return _isInitFromServerFinish; }
    int getVip() const { return vipLevel.value_or(0); }
    double getMarchSpeed() const { return marchSpeed / 10000.0; }
    double getMonsterMarchSpeed() const { return monsterMarchQueue / 10000.0; }
    bool getIsFirstPay() const { return getAttrValue(KING_IS_FIRST_PAY) == 1; }
    bool getIsNewer() const { return mainCityLevel <= 3; }
    bool getHasGuild() const { return static_cast<bool>(guildId); }
    int getGuildScienceCoin() const;  // what the next donation in coins costs
    Markup getGuildTitleStr() const;  // "[燕云]", for names
    bool isInBlackList(Id64 player) const { return blackList.contains(player); }

    std::int64_t getMoneyByType(MoneyType type) const;
    std::int64_t getSafeMoneyNum(MoneyType type) const;
    std::int64_t getUnSafeMoneyNum(MoneyType type) const;
    std::string getMoneyNumStr(MoneyType type) const;  // "1.2万"
    std::string getSafeMoneyNumStr(MoneyType type) const;
    std::string getUnSafeMoneyNumStr(MoneyType type) const;
    // For a price: white, or red when he has less.
    nx::ColourValue getResEnoughColor(MoneyType type, std::int64_t amount) const;

    const CityDress* getCityDressVoById(int id) const;
    bool ownsDressForGood(int id) const;
    const std::map<int, CityDress>& getCityDressList() const { return _dressDic; }

    std::int64_t getAttrValue(int attribute) const;  // 0 when none has come
    const AttrValue* findAttr(int attribute) const;
    const AttrChange* getCache(int attribute) const;  // since the last PlayerDataUpdateCached

    // How attributes are shown
    std::vector<const AttributeRow*> getAttrCfgListByClass(AttributeClass attributeClass) const;
    const AttributeRow* getAttrCfgData(int attribute) const;
    Markup getAttrName(int attribute) const;
    std::string getAttrValueStr(int attribute) const;
    std::string fixAttrValueStr(int attribute, std::int64_t value) const;

private:
    void update(int attribute, AttrValue value);
    void apply(int attribute, const AttrValue& value);
    void setGuildId(Id64 id);
    void onRefreshCacheKeys();

    std::unordered_map<int, AttrValue> _attrList;
    AttrChanges _cachedKeys;
    std::map<int, CityDress> _dressDic;
    unsigned _cacheRefreshTimer = 0;
    bool _isInitFromServerFinish = false;
};

// Told at most twice a second, with all that has changed since the last time.
struct PlayerDataChange {
    const KingData& data;
    const AttrChanges& keys;
};

KingData& kingData();  // of the running game

}  // namespace corvanth
