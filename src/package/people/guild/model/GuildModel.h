// All that the player knows of his alliance: members and rights, sciences, requests for help, news, board, buildings.
//
//     model<GuildModel>().getSelfIsAccess(GuildDefine::ACCESS_GUILD_SHOP_SUPPLY)
//
// Its name, flag, funds and the player's points stand in kingData().guild.
#pragma once

#include <map>
#include <set>
#include <span>
#include <vector>

#include "core/mvc/BaseModel.h"
#include "package/people/email/model/vo/PersonMsgVo.h"
#include "package/people/guild/model/GuildDefine.h"
#include "package/people/guild/model/vo/GuildDynamicVo.h"
#include "package/people/guild/model/vo/GuildHelpVo.h"
#include "package/people/guild/model/vo/GuildManorVo.h"
#include "package/people/guild/model/vo/GuildMemberClassVo.h"
#include "package/people/guild/model/vo/GuildMemberVo.h"
#include "package/people/guild/model/vo/GuildScienceVo.h"

namespace corvanth {

struct GuildLabel {
    int labelID = 0, labelName = 0;
};

struct OtherGuildMembers {
    std::vector<GuildMemberClassVo> titleList;  // classes 2 to 6
    std::vector<GuildMemberVo> memberList;      // sorted
    Id64 guildMasertID;
};

class GuildModel : public BaseModel {
public:
    using Members = std::vector<GuildMemberVo>;

    GuildModel();
    void resetData();   // the player has left the alliance
    void forgetNews();  // the line has dropped: what is only ever added to begins anew, all else waits for its new list

    // Labels (GuildModel.cpp)
    const std::vector<GuildLabel>& getGuildLabelList() const { return _guildLabelList; }
    const GuildLabel* getGuildLabelVo(int id) const;
    const std::vector<int>& getSelectLabelList() const { return _selectLabelList; }  // for the search
    void addSelectLabelToList(std::vector<int> labels);

    // Members. Lists of them come sorted.
    void updateGuildMemberClass(std::span<const pt_guild_class> classes);
    void initGuildMemberList(std::span<const pt_guild_member_data> members);
    void updateGuildMemberList(const SC_UPDATE_MEMBER_LIST& change);
    void updateOtherGuildMemberList(const SC_MEMBER_LIST_INFO& list) const;
    void updatePositionApplyList(const SC_POSITION_APPLY_LIST& list);

    bool getIsHaveGuild() const;
    bool getIsSelfGuild(Id64 guild) const;
    bool getIsSelfMember(Id64 player) const;                       // not an applicant
    const GuildMemberVo* getGuildMemberVoByID(Id64 player) const;  // applicants too
    const GuildMemberVo* getGuildMasterVo() const { return getGuildMemberVoByID(_guildMasterID); }
    const GuildMemberVo* getSelfGuildMemberVo() const;
    bool isMaster(Id64 player) const { return player && player == _guildMasterID; }
    bool getSelfIsGuildMasert() const;
    bool getSelfIsGuildOfficialPosition() const;   // he holds one of the four offices
    bool getSelfIsGuildOfficialPosition2() const;  // or is the master
    Markup getSelfMemberClassStr() const;
    int getGuildMemberNum() const { return static_cast<int>(_guildMemberDic.size()) - getGuildNewMemberNum(); }
    int getGuildNewMemberNum() const;
    bool getGuildHaveOtherMember() const;

    const GuildMemberClassVo* getGuildMemberClassVo(int memberClass) const;
    std::vector<GuildMemberClassVo> getGuildMemberClassList() const;  // applicants if there are any, then 2 to 6
    // Of the first of those titles with members, from 1; 0 for all but the master, and nothing while he is alone.
    std::optional<int> getGuildMemberMaxClassIndex() const;
    Members getGuildMemberListByClass(int memberClass) const;
    static void sortMemberList(Members& members);  // those online first, then by power

    // Who can be given an office. A name that has any character of the search passes.
    Members getPositionApplyList(int position, std::string_view search = {}) const;
    Members getAllGuildMemberList(std::string_view search = {}) const;
    bool getPlayerIsApplyPosition(int position) const { return _haveApplyPosition.contains(position); }

    // Rights
    void updateGuildClassAccessList(std::span<const pt_guild_class_access_data> classes);
    const std::vector<const GuildAccessBaseRow*>& getGuildAccessBaseCfgList() const { return _guildAccessBaseCfgList; }
    bool getClassIsAccess(int memberClass, int access) const;
    bool getDefineClassIsAccess(int memberClass, int access) const;  // by default
    bool getSelfIsAccess(int access) const;
    bool getOperationMemberIsAccess(Id64 target, int access) const;
    bool getIsAccessSendMassage(Id64 guild, Id64 target) const;
    bool getIsAccessApplyInfo(Id64 guild, Id64 target) const;
    bool getIsAccessGuildManager(Id64 guild, Id64 target) const;
    bool getIsAccessGuildClassManager(Id64 guild, Id64 target) const;
    bool getIsAccessGuildSetting() const;

    // Sciences (GuildModelWorks.cpp, with all that follows)
    void parseGuildScienceServerData(const SC_GUILD_SCIENCE_INFO& info);
    void updateGuildScienceData(std::span<const pt_guild_science_data> sciences);
    void parseOnResearchScience(const SC_RESEARCH_GUILD_SCIENCE& research);

    const GuildScienceVo* getGuildScienceVoById(int id) const;
    const std::map<int, std::vector<int>>& getGuildScienceRanks() const { return _scienceTables.ranks(); }
    std::vector<const GuildScienceVo*> getGuildScienceUnLockList() const;
    std::vector<const GuildScienceVo*> getHaveStudyGuildSciences() const;  // by id
    const std::vector<int>& getGuildScienceRecommends() const { return _recommendList; }
    bool isRecommended(int id) const;
    int getGuildScienceAllLv() const;
    int getLowestRankLv() const;  // what puts the positions' bonuses in force
    int getGuildScienceResearchId() const { return _researchId; }
    const GuildScienceVo* getGuildScienceResearchVo() const { return getGuildScienceVoById(_researchId); }
    std::int64_t getGuildScienceEndTime() const { return _endTime; }
    std::int64_t getGuildScienceRemainTime() const;
    double getGuildScienceProgress() const;  // 100 at its start, 0 at its end

    // Help
    void updateHelpList(std::span<const pt_guild_help_data> requests);
    void updateHelpSampleInfo(int count, bool refresh = false);
    const std::vector<GuildHelpVo>& getHelpList() const { return _helpList; }  // the player's own first
    int getHelpNum() const { return _helpNum; }                                // that he can still help

    // News, newest first, and the board, oldest first
    void addDynamics(std::span<const pt_guild_dynamic_data> news);
    const std::vector<GuildDynamicVo>& getDynamicList() const { return _dynamicList; }
    const GuildDynamicVo* getDynamicLastVo() const { return _dynamicList.empty() ? nullptr : &_dynamicList.front(); }
    void addAllMsgList(std::span<const pt_msg_chat_data> messages);
    const std::vector<PersonMsgVo>& getMsgList() const { return _allMsgList; }

    // On the map
    void parseBuildList(std::span<const pt_guild_build_data> builds);
    void deleteBuildList(int building) { _buildList.erase(building); }
    std::vector<const GuildManorVo*> getForterssList() const;  // those that are placed
    bool isSelfAllianceBuild(int objectId) const;
    std::vector<pt_guild_member_pos_data> memberPositions;  // as last asked for

    std::set<Id64> invited;  // players, into this alliance; the server's list does not tell

private:
    void recount();
    Members select(const std::function<bool(const GuildMemberVo&)>& isWanted, std::string_view search = {}) const;
    const GuildMemberVo* findOther(Id64 guild, Id64 target) const;
    bool holdsAny(std::span<const int> rights) const;
    void setResearch(int id, std::int64_t endTime, const std::vector<int32>& recommended);

    std::vector<GuildLabel> _guildLabelList;
    std::vector<const GuildAccessBaseRow*> _guildAccessBaseCfgList;  // in their order
    const GuildScienceTables _scienceTables;

    std::vector<int> _selectLabelList;
    std::map<int, GuildMemberClassVo> _guildMemberClassList;
    std::map<Id64, GuildMemberVo> _guildMemberDic;
    Id64 _guildMasterID;
    std::map<int, std::vector<Id64>> _positionApplyList;
    std::set<int> _haveApplyPosition;
    std::map<int, std::set<int>> _guildClassAccessList;

    std::map<int, GuildScienceVo> _guildScienceDic;
    int _researchId = 0;
    std::int64_t _endTime = 0;
    std::vector<int> _recommendList;
    std::vector<GuildHelpVo> _helpList;
    int _helpNum = 0;
    std::vector<GuildDynamicVo> _dynamicList;
    std::vector<PersonMsgVo> _allMsgList;
    std::map<int, GuildManorVo> _buildList;
};

}  // namespace corvanth
