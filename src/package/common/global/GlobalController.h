// The player's record and the login's, fed from the messages about the monarch; starts the game when the first data is
// complete.
#pragma once

#include <functional>
#include <string>

#include "core/mvc/BaseController.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/GlobalModel.h"
#include "package/common/global/model/KingData.h"

namespace corvanth {

class Guidance;
struct ItemVo;
struct SC_BUY_MANUAL;
struct SC_BUY_MANUAL_PANEL;
struct SC_CHANGE_NAME;
struct SC_CHANGE_PLAYER_BLACK_LIST;
struct SC_CHECK_NAME;
struct SC_GET_AWARD;
struct SC_GET_CITY_DRESS;
struct SC_GET_PLAYER_BLACK_LIST;
struct SC_KING_ADD_ATTR;
struct SC_KING_BASEDATA;
struct SC_KING_ENDDATA;
struct SC_KING_UPDATEATTR_INT;
struct SC_KING_UPDATE_64_ATTR;
struct SC_KING_UPDATE_STRING_ATTR;
struct SC_SET_CITY_DRESS;

// What flies into the money bar.
struct MoneyAward {
    struct Amount {
        MoneyType type;
        std::int64_t num;
    };
    std::vector<Amount> awardList;
};

class GlobalController : public ControllerOf<GlobalModel> {
public:
    GameData gameData;
    KingData kingData;
    Guidance* guidance = nullptr;  // who leads a new player, set by the guide; ask guidance()

    static constexpr int ENERGY_BOUGHT = 50;  // by one purchase

    void reqRequestKingAttr() const;
    void openBuyEnergyView() const;  // or says that there is no room for more
    void reqEnergyBuyInfo() const;
    void reqBuyEnergy() const;     // asks whether to pay
    bool checkEnergyRoom() const;  // for what one purchase brings; tells the player if there is none
    void kingRename(const std::string& name, bool changeFlag, int goods) const;
    void reqCheckName(const std::string& name) const;
    void reqOtherKingInfo(Id64 player) const;
    void reqBlackOpt(bool add, Id64 player) const;
    void reqModifySign(const std::string& text) const;
    void reqSetCityDress(int dress) const;
    // Goes on to use the item, unless its skin is the player's for good.
    void useCityDressItem(const ItemVo& item, const std::function<void()>& goOn) const;

    void gameStartCallback() override;
    void reconnect() override { gameStartCallback(); }
    void backLogin() override { kingData.init(); }

protected:
    void registerSocketHandler() override;

private:
    void onSCKingEnddata(const SC_KING_ENDDATA& msg);
    void onSCKingBasedata(const SC_KING_BASEDATA& msg);
    void onSCKingUpdateattrInt(const SC_KING_UPDATEATTR_INT& msg);
    void onSCKingUpdateStringAttr(const SC_KING_UPDATE_STRING_ATTR& msg);
    void onSCKingUpdate64Attr(const SC_KING_UPDATE_64_ATTR& msg);
    void onSCBuyManualPanel(const SC_BUY_MANUAL_PANEL& msg);
    void onSCBuyManual(const SC_BUY_MANUAL& msg);
    void onSCChangeName(const SC_CHANGE_NAME& msg);
    void onSCCheckName(const SC_CHECK_NAME& msg);
    void onSCGetPlayerBlackList(const SC_GET_PLAYER_BLACK_LIST& msg);
    void onSCChangePlayerBlackList(const SC_CHANGE_PLAYER_BLACK_LIST& msg);
    void onSCKingAddAttr(const SC_KING_ADD_ATTR& msg);
    void onSCGetAward(const SC_GET_AWARD& msg);
    void onSCGetCityDress(const SC_GET_CITY_DRESS& msg);
    void onSCSetCityDress(const SC_SET_CITY_DRESS&) {}  // the skin comes as an attribute
};

}  // namespace corvanth
