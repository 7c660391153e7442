// One plot of the city and the building on it, as the server last told. It says what the building does, what it costs
// and what a player may do with it, and tells its listeners what changed.
//
//     record.addEventListener(Event::UPDATE_BUILD_STATE, &CityBuildSo::refresh, this);
//
// The build model owns the records. Who keeps one over more than a call holds `shared_from_this()`.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "config/Lang.h"
#include "package/land/building/model/vo/CityBaseVo.h"
#include "protocol/Protocol.h"

namespace corvanth {

class BuildModel;
struct BuildFigureRow;
struct BuildingLevelRow;
struct BuildingTypeRow;
struct CityLandRow;
struct EffectPlacement;
struct pt_attr;
struct pt_build_info;

struct CityBuildBaseVo : CityBaseVo, std::enable_shared_from_this<CityBuildBaseVo> {
    using Seconds = std::int64_t;
    using TouchArea = std::array<int, 4>;  // x, y, width and height, from the building's position

    int _landId = 0;
    int _buildType = 0;  // BUILD_TYPE
    int _buildLvl = 0;
    int _state = 0;  // BUILD_STATE

    // A record belongs to the model whose tables and queues it asks. A copy is for previews: it has no listeners.
    explicit CityBuildBaseVo(const BuildModel& model) : _model(&model) {}

    // The server's data
    void initServerData(const pt_build_info& info);  // new, or another building on the same plot
    void updateServerData(const pt_build_info& info);
    void updateAttrList(const std::vector<pt_attr>& detail, bool silent);
    void delAttrList(const std::vector<int16>& keys);
    void refreshView() const;  // whoever draws it does so anew
    void resetAskHelpFlag();
    void refreshCanHelpAll();

    // What it is
    int getLandId() const { return _landId; }
    int getBuildType() const { return _buildType; }
    int getBuildLev() const { return _buildLvl; }
    int getBuildState() const { return _state; }
    void setBuildType(int type) { _buildType = type; }
    void setBuildLev(int level) { _buildLvl = level; }
    Markup getBuildName() const;
    Markup getBuildDes() const;
    const CityLandRow& getLandConfigData() const;
    const BuildingTypeRow* getTypeConfigData() const;    // nothing for an empty plot
    const BuildingLevelRow* getLevelConfigData() const;  // what the next level takes; nothing without levels
    bool getCanRemove() const;
    bool getCanMove() const;
    int getOrder() const;
    int getGrid() const;
    int getUnLockLv() const;                              // the city level that opens the plot
    std::int64_t getBuildAttrValue(int attribute) const;  // BuildAttribute or an effect; 0 when absent
    int getAttrLocalValue(int effect) const;              // by the tables, at its level
    bool isShowMaxLevTxt() const;

    bool isArmyBuildType() const;
    bool isTrapBuildType() const;
    bool isResBuildType() const;
    bool isOutWallBuildType() const;
    bool isWelfareHouseBuildType() const;
    bool isRecruitBuildType() const;
    bool isDockBuildType() const;
    bool isAcademyBuildType() const;
    bool isBeaconTowerBuildType() const;
    bool isWall() const;
    bool isKingHome() const;
    bool isConscription() const;
    bool isHospital() const;
    bool getIsLockLandsBlock() const;
    bool getIsNoLevBuild() const;
    bool getIsEmptyLand() const;

    // What it does now
    bool isLocked() const;
    bool isLevup() const;  // being built, upgraded or removed
    bool isRemoving() const;
    bool isCreating() const;
    bool isProduce() const;
    bool isBuilding() const;
    bool isTraining() const;
    bool isStudying() const;
    bool isCuring() const;
    bool hasWork() const;   // that can be sped up
    bool isAddRes() const;  // a boost runs
    bool canBoost() const;  // it yields something, and will go on to
    bool isMaxLev() const;
    bool isDefenseOver() const;
    bool getCanGet() const;  // something can be collected
    bool getCanAskHelp() const { return _canAskHelp; }
    bool getCanHelpAll() const { return _helpAllFlag.value_or(false); }
    bool getCanUnlockFlag() const;
    bool getAllowedLevup() const { return _allowedLevup.value_or(false); }
    int getBuildStateTxt() const;   // text; 0 when idle
    int getSpeedupType() const;     // SPEEDUP_TYPE of the items that shorten its work
    int getCurAskHelpType() const;  // HELP_TYPE; 0 for none

    // Times
    Seconds getRemainderTime() const;
    std::string getRemainderTimeStr() const;
    Seconds getStateTotalTime() const { return _stateFinishUTFTime - _stateStartUTFTime; }
    Seconds getTotalTime() const { return _stateSecond; }  // what was left when the server last told
    double getProgress() const;                            // percent; above 100 while the server's word is awaited
    bool getIsFreeTimeNow() const;                         // it can be finished for nothing
    Seconds getFreeTimeSeconds() const;
    Seconds getRemainderFreeTime() const;  // until it can be; negative when past or never
    Seconds getSpeedupLevupNeedTime() const;
    Seconds getLevupTotalTime() const { return _levupTotalTime; }
    void setLevupTotalTime(Seconds seconds);
    Seconds getLevupTotalTimeRemoveFreeTime() const;

    // Prices in coins
    std::int64_t getLevupCoinCost() const;
    std::int64_t getSpeedupCoinCost() const;
    std::int64_t getBuildCurCoinCostByState() const;

    // Each stores what it finds and tells listeners when that is new.
    std::optional<bool> checkCanLevup();  // nothing for what has no levels
    bool checkCanUnlock();
    void checkCanAskHelp();

    // How it looks
    struct HeadIcon {
        std::string image;  // empty: none
        bool action = false;
    };
    HeadIcon getHeadStateImg() const;
    std::vector<int> getBuildOptList() const;  // BUILD_OPT_TYPE, in the order of the ring
    bool getBuildHasMenue() const;
    int getBuildEffId() const;                 // the body; 0 draws none
    void setSpecialBuildEffId(int cityDress);  // the King home's skin
    void setPreviewEffId(int effect);          // 0 ends the preview
    const BuildFigureRow* getFigure() const;
    const std::vector<EffectPlacement>* getStateEffectIdList(int state) const;  // nothing without a figure
    const std::vector<EffectPlacement>* getLevupEffectCfg() const;
    int getNamePosX() const;
    int getNamePosY() const;
    int getBarPosY() const;
    TouchArea getTouchArea() const;

    bool getSelected() const { return _selected; }
    void setSelected(bool selected);
    bool getIsMoving() const;
    bool getLandCanMoveTo() const;  // the building that is being moved may go here

    struct WalkPoint {
        int x, y;
        double t;  // seconds from the point before
    };
    // The way of freshly trained soldiers, to the drill ground if no end is given.
    std::vector<WalkPoint> getTrainSoldierPtList(std::optional<Position> end = {}) const;

private:
    void setAllowedLevup(bool allowed);
    bool canLevup() const;
    std::int64_t timePrice(Seconds seconds) const;

    const BuildModel* _model;
    Seconds _stateStartUTFTime = 0, _stateFinishUTFTime = 0, _stateFreeUTFTime = 0;  // server time
    Seconds _stateSecond = 0, _levupTotalTime = 0;
    bool _canGet = false, _selected = false;
    bool _isHelpOpen = false, _canAskHelp = false;  // the work takes help; and there is an alliance to ask
    std::unordered_map<int, std::int64_t> _attrList;
    std::optional<bool> _allowedLevup, _canUnlockFlag, _helpAllFlag;
    int _specialBuildEffId = 0, _previewBuildEffId = 0;
};

}  // namespace corvanth
