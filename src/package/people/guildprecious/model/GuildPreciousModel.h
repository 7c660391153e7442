// The player's copy of his treasure hall. Only the server moves a treasure on.
#pragma once

#include <map>
#include <optional>
#include <vector>

#include "core/mvc/BaseModel.h"
#include "package/people/guildprecious/model/vo/GuildPreciousVo.h"

namespace corvanth {

struct SC_GUILD_PRECIOUS_INFO;
struct SC_UPDATE_PRECIOUS_LIST;

class GuildPreciousModel : public BaseModel {
public:
    void initGuildPreciousInfo(const SC_GUILD_PRECIOUS_INFO& info);
    void updateGuildPreciousList(const SC_UPDATE_PRECIOUS_LIST& change);
    void updateOpenPrecious(int kind, int count, std::int64_t freeOpenTime);
    void setAutoRefreshPreciousCount(int refreshCount, std::int64_t refreshEndTime);
    void resetData();  // the player has left the alliance

    std::vector<GuildPreciousVo> getGuildPreciousList(int group) const;  // by state, then quality; the highest first
    const GuildPreciousVo* getGuildPreciousVo(int group, int id) const;

    std::int64_t getRefreshEndTime() const { return _refreshEndTime; }
    std::int64_t getFreeOpenTime() const { return _freeOpenTime; }
    int getOpenCount() const { return _openCount; }
    int getHelpCount() const { return _helpCount; }
    bool getIsFreeRefreshCount() const { return _refreshCount < GuildPreciousDefine::FREE_COUNT; }
    int getPreciousRefreshNeedMoney() const;
    bool isShowFreeOpenTime() const;

    bool getCanOpenPrecious() const;  // he has been a member for long enough
    bool getIsCanHelp() const;        // he helps nobody just now
    bool getIsCanTapPrecious() const;
    int getCanReceiveAwardNum(std::optional<int> group = {}) const;
    std::optional<int> getCanReceiveAwardTabIndex() const;
    int getSceneGuildPreciousTabIndex() const;

private:
    void addGuildPreciousVo(const pt_guild_precious_data& record);
    bool holds(int group, int state) const;

    std::int64_t _refreshEndTime = 0, _freeOpenTime = 0;
    int _openCount = 0, _helpCount = 0, _refreshCount = 0;
    std::map<std::pair<int, int>, GuildPreciousVo> _preciousList;  // by group and id
};

}  // namespace corvanth
