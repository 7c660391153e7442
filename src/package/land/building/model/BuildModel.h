// The player's city: the record of every plot, the builders, and what the tables say about buildings.
//
//     if (const CityBuildBaseVo* king = model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::King)) ...
#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <vector>

#include "config/Lang.h"
#include "config/Row.h"
#include "config/rules/BuildingTables.h"
#include "core/managers/OwnedTimer.h"
#include "core/mvc/BaseModel.h"
#include "package/land/building/model/vo/AppointVo.h"
#include "package/land/building/model/vo/BuilderVo.h"
#include "package/land/building/model/vo/HurtArmyVo.h"
#include "protocol/Protocol.h"

namespace corvanth {

struct AppointRow;
struct ItemVo;
struct BuildFigureRow;
struct BuildingEffect;
struct BuildingLevelRow;
struct BuildingTypeRow;
struct CityBuildBaseVo;
struct EffectLanguageRow;
struct PreBuilding;
struct pt_army_data;
struct pt_build_info;

class BuildModel : public BaseModel {
public:
    BuildModel();

    using Records = std::vector<CityBuildBaseVo*>;
    using CityBuildDic = std::map<int, std::shared_ptr<CityBuildBaseVo>>;  // by land id

    // The server's data. A full list drops the plots that it lacks.
    enum DataKind { FULL_LIST = 1, UPDATE = 2 };
    void parseCityBuildData(int kind, const std::vector<pt_build_info>& buildings);
    void parseRemoveLand(int landId);
    void parseDelBuildKey(int landId, const std::vector<int16>& keys);
    void parseBuilderQueue(const std::vector<pt_build_queue_info>& queues);

    // Plots and buildings
    CityBuildBaseVo* getBuildVo(int landId) const;
    CityBuildBaseVo* getBuildVoByBuildType(int type) const;  // the one told of last
    Records getBuildVosByBuildType(int type) const;
    Records getResBuildVoList() const;
    const CityBuildDic& getCityBuildDic() const { return _cityBuildDic; }
    bool getHasBuildType(int type) const { return getBuildVoByBuildType(type); }
    int getBuildTypeHasMaxLev(int type) const;  // the player's highest; 0 without one
    CityBuildBaseVo* getMaxLevVoInBuildType(int type) const;
    CityBuildBaseVo* getMinLevBuildVo(bool idleOnly) const;
    CityBuildBaseVo* getCanCreateEmptyLand(int type) const;  // a free plot for one more
    std::int64_t getAttrServerValue(int landId, int key) const;
    std::int64_t getBuildTotalAttr(int type, int effect) const;  // of all buildings of the type

    // Builders
    const std::map<int, BuilderVo>& getBuilderQueue() const { return _builderQueue; }
    const BuilderVo* getBuilderQueueVo(int queueId) const;
    const BuilderVo* getHasFreeBuilderQueue() const;  // nothing when all are busy
    int getMaxBuilderQueueNum() const;

    // What the tables say. A row of a level tells what that level gives and what the step to the next one takes.
    const BuildingTables::Levels* getCityBuildConfigList(int type) const { return _tables.getLevels(type); }
    const BuildingLevelRow* getCityBuildConfigByLev(int type, int level) const { return _tables.getLevel(type, level); }
    const std::vector<PreBuilding>& getPreBuildList(int type, int level) const;
    const std::vector<BuildingEffect>& getBuildLevupEffectList(int type, int level) const;
    const BuildingEffect* getEffectCfgData(int type, int level, int effect) const {
        return _tables.getEffect(type, level, effect);
    }
    int getAttrLocalValue(int type, int level, int effect) const;
    int getBuildMaxLev(int type) const { return _tables.getMaxLevel(type); }
    const BuildingTypeRow* getBuildTypeCfg(int type) const;
    Markup getBuildNameByType(int type) const;
    const EffectLanguageRow* getBuildEffect(int effect) const;
    Markup getBuildEffectName(int effect) const;
    std::vector<int> getLandCanCreateList(int landId) const;
    const BuildFigureRow* getBuildFigureCfg(int type, int level) const;

    struct NextSoldier {
        int soldierId = 0, effectId = 0;  // 0: none to come
    };
    NextSoldier getArmyBuildNextArmyId(int type, int level) const;
    struct NextSciences {
        std::vector<int> sciences;
        int level = 0;
    };
    NextSciences getAcademyBuildNextUnlock(int type, int level) const;
    struct NextEffect {
        const BuildingEffect* effect = nullptr;
        int level = 0;
    };
    NextEffect getKingNextEffect(int type, int level) const;

    struct CreateNum {
        int owned = 0, cap = 0;
        int nextLevel = 0;  // the city level that allows more, of this type or others; 0 for none
    };
    CreateNum getBuildCreateNum(int type) const;
    std::int64_t getCreateTime(int type) const;  // seconds, with the player's bonus
    bool getBuildCreateIsLock(int type) const;
    const PreBuilding* getBuildCreateLockLev(int type) const;  // what the type waits for, met or not

    // The player's speed-ups for a kind of work (SPEEDUP_TYPE); the general ones when he has none, or when asked for.
    std::vector<const ItemVo*> getSpeedupTypeItemEnougth(int kind, bool addGeneral, bool sort) const;

    // What it costs to have at once what is missing: 0 when nothing is, else at least 1.
    using Missing = BuildingTables::Missing;
    // Of the items, those that he lacks count at the shop's price.
    std::int64_t getCoinCost(const Missing& missing, const std::vector<AwardLine>& items = {}) const;
    // Of one BUILD_COIN_COST_TYPE, in millionths of a coin.
    double getCoinCostByCostType(int kind, double amount) const { return _tables.getCoinSum(kind, amount); }

    // The heroes' posts, by building type; posts count from 1
    void parseAppointData(const std::vector<pt_appoint_data>& posts);
    const AppointVo* getAppointVoByBuildType(int type) const;
    std::vector<const AppointRow*> getAppointListByType(int tab) const;
    const AppointRow* getAppointCfgByType(int type) const;
    bool getAppointPosIsLock(int type, int post) const;
    bool getAppointPosIsEmpty(int type, int post) const;
    bool getAppointIsBusy(int type) const;                              // at work, so that nobody comes or goes
    std::vector<const HeroVo*> getHeroListByBuildType(int type) const;  // null for an empty post
    static constexpr int NO_POST = -1;
    int getBuildTypeByAppointHeroId(int hero) const;
    std::vector<int> getAllAppointHeroList() const;
    // The guide's step on the post screen; 0 for none.
    void setGuildAppoint(int step) { _guideAppoint = step; }
    int getGuildAppoint() const { return _guideAppoint; }
    bool getIsGuideAppoint() const { return _guideAppoint != 0; }

    // The wounded, the highest first, and the player's choice of whom to treat
    void parseHospitalHurtList(const std::vector<pt_army_data>& wounded);
    void resetHospitalDefaultNum();  // as many as his resources pay for
    std::vector<HurtArmyVo>& getHurtList() { return _hurtList; }
    int getTotalHurtNum() const;
    int getChoosedHurtNum() const;
    int getHurtArmyNum(int soldier) const;
    int getFoodcarHurtNum() const;
    struct Treatment {
        WorkCost cost;
        bool isAllChosen = true;
        std::int64_t coins = 0;  // to have it at once
    };
    Treatment getHospitalNeedRes() const;

    // Marks on buildings
    void setBuildAllowLevupDirty();  // looks a second later what can be upgraded, once for many calls
    void checkBuildCanUnlock();
    void checkBuildCanAskHelp();
    void guildHelpChange(int helpNum);  // how many members of the alliance wait for help
    int getGuildHelpNum() const { return _guildHelpNum; }
    void previewBuildModel(int landId, int effect);  // 0 ends it
    void refreshBuildView(int landId);

    // The plot whose building is being moved; 0 for none
    void setMoveBuildOpt(int landId);
    CityBuildBaseVo* getMoveBuildVoOpt() const;
    // While a screen opens: the camera goes to its building, and back when it closes.
    void setBuildJumpBackFlag(bool flag) { _jumpBackFlag = flag; }
    bool getBuildJumpBackFlag() const { return _jumpBackFlag; }

private:
    void applyBuilding(const pt_build_info& info, bool isFirst);
    void leaveTypeIndex(int type, int land);
    void keepChoice(const std::vector<HurtArmyVo>& before);
    template <class Condition>
    Records recordsWhere(Condition condition) const;
    std::vector<std::shared_ptr<CityBuildBaseVo>> allRecords() const;  // that stay while listeners hear of them

    BuildingTables _tables;
    CityBuildDic _cityBuildDic;
    std::map<int, int> _typeIndex;  // land by building type: exactly the types that stand in the city
    std::map<int, BuilderVo> _builderQueue;
    std::map<int, AppointVo> _appointDic;
    int _moveLandId = 0, _guildHelpNum = 0, _guideAppoint = 0;
    std::vector<HurtArmyVo> _hurtList;
    bool _jumpBackFlag = false, _isInited = false;
    OwnedTimer _levupTimer;
};

}  // namespace corvanth
