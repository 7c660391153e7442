// The goods of the alliance's shop. The player's points and the alliance's funds stand in kingData().guild.
#pragma once

#include <map>
#include <span>
#include <vector>

#include "core/mvc/BaseModel.h"
#include "package/people/guildshop/model/vo/GuildShopVo.h"

namespace corvanth {

class GuildShopModel : public BaseModel {
public:
    void initGuildShopDataList(std::span<const pt_guild_shop_item> records);
    void updateGuildShopList(std::span<const pt_guild_shop_item> records);  // of goods that it knows

    std::vector<GuildShopVo> getGuildDShopDataList() const;  // in their order
    const GuildShopVo* getGuildShopVoByID(int id) const;

private:
    std::map<int, GuildShopVo> _guildShopDic;
};

}  // namespace corvanth
