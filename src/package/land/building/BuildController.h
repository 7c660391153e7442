// The city's buildings for the rest of the game: taps on them, their screens, and all requests to the server that have
// to do with them. Screens send nothing themselves.
//
//     ctrl<BuildController>().reqBuildOperation(record, BUILD_OPERATION::LevelUp);
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "config/defines/BuildDefine.h"
#include "core/managers/OwnedTimer.h"
#include "core/mvc/BaseController.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"

namespace corvanth {

struct BagUpdate;
struct ItemGain;
struct pt_king_skill_info;
struct SC_APPOINT_HERO;
struct SC_APPOINT_INFO;
struct SC_ATTR_CHANGE;
struct SC_ARMY_DISMISSAL;
struct SC_ARMY_PANEL;
struct SC_ARMY_PROMOTE;
struct SC_ARMY_PROMOTE_PANEL;
struct SC_ARMY_RECRUIT;
struct SC_BUILD_DATA;
struct SC_BUILD_OPERATION;
struct SC_BUILD_QUEUE;
struct SC_BUILD_REMOVE;
struct SC_CITY_WALL_INFO;
struct SC_DELETE_BUILD_KEY;
struct SC_GET_BUILD_AWARD;
struct SC_ONE_KEY_ADD;
struct SC_PRODUCE_ADD_INFO;
struct SC_RESEARCH_SCIENCE;
struct SC_SCIENCE_INFO;
struct SC_SCIENCE_TIME;
struct SC_WOUND_LIST;

class BuildController : public ControllerOf<BuildModel> {
public:
    // Taps. True when something was collected, finished or asked for, so that the building shows it.
    bool clickOneBuildHeadIcon(CityBuildBaseVo& record);
    bool clickOneBuild(CityBuildBaseVo& record);
    void buildClickWithNoMenue(CityBuildBaseVo& record);  // for a building without options
    void playTapSound(const CityBuildBaseVo& record) const;
    void runOption(int option, CityBuildBaseVo& record);  // of the ring around a building, BUILD_OPT_TYPE

    // Screens. With `jumpBack` the camera returns to where it was when the screen closes.
    void openDetailView(CityBuildBaseVo& record, bool jumpBack = false);
    void openLevupView(CityBuildBaseVo* record, bool jumpBack = false);
    void openCreateView(CityBuildBaseVo& plot, int type = 0, bool jumpBack = false);
    void openLevupViewNextFrame(int landId);  // from a button of that very screen
    void closeCreateView();
    void closeLevupView();
    void openSpeedupView(CityBuildBaseVo* record, int kind);  // of SPEEDUP_TYPE
    void closeSpeedupView();
    void openTreatView(CityBuildBaseVo& hospital);
    void closeTreatView();
    void openProductionDetailsView();
    void closeProductionDetailsView();
    void openProductionDetailInfoView(int type);
    void openAppointedHeroView(int type = 0);  // at the posts of this building
    void openMainCityDressView();

    void startMoveBuildOpt(int landId);  // 0 ends it
    void endMoveBuildOpt();
    void previewBuildModel(int landId, int effect) { getModel().previewBuildModel(landId, effect); }

    // Requests. Those that lose or cost something ask the player first.
    void reqBuildOperation(const CityBuildBaseVo& record, int operation, int targetLandId = 0);  // BUILD_OPERATION
    void reqBuildGet(int landId);
    void reqFreeSpeedup(int landId);
    void reqItemSpeedup(int landId, int item, int count);
    void reqCoinSpeedup(const CityBuildBaseVo& record);  // an idle building is built or upgraded at once
    void reqUnlockQuene() const;
    void reqMoreBuildQueueTime(const std::string& buildingName, std::int64_t levelUpSeconds) const;
    void reqProduceIncrease(const CityBuildBaseVo& record);
    void reqProduceIncreaseByCoin(const CityBuildBaseVo& record);
    void reqUseIncreaseInBag(int item);  // the best building that it can boost
    void reqProductionInfo(int type);
    void reqOneKeyProduceIncrease(int type, int item);

    // For soldiers, research, the wall and posts
    void reqArmyRecruit(int soldier, int count);
    void reqArmyCoinRecruit(int soldier, int count);
    void reqArmyPromote(int soldier, int count);
    void reqArmyCoinPromote(int soldier, int count);
    void reqArmyPromotePanel(int soldier);
    void reqArmyDismissal(int soldier, int count, int kind);  // 1 in the barracks, 2 wounded
    void reqCureWound(int kind);                              // CURE_TYPE, of those that are chosen
    void reqResearchScience(int science);
    void reqCoinScience(int science);
    void reqScienceTime(int science);
    void reqWallDefense(int post, int hero);  // 0 clears the post
    void reqWallInfo();
    void reqRecoverWall();
    void reqFireOut();
    void reqArmySquareAward();
    void reqAppointInfo();
    void reqAppointHero(int type, int post, int hero);
    void reqCancelAppointHero(int type, int post);
    void reqOneKeyAppoint(int type);  // 0 for all buildings

    void gameStartCallback() override;

protected:
    void addAllGlobalEventHandler() override;
    void registerSocketHandler() override;

private:
    bool tapBuilding(CityBuildBaseVo& record);
    bool offerQueueItem(const std::string& question) const;  // false when the player has none
    std::string boostQuestion(const CityBuildBaseVo& record) const;
    void showHarvest(const BuildDefine::ResBuildInfo& kind) const;
    void showWholeHarvest() const;

    void onResourceChange();
    void onBagUpdate(const BagUpdate& update);
    void onGuildChange();
    void onGuildHelpChange(int waiting) { getModel().guildHelpChange(waiting); }
    void onMainCityLevel();
    void onKingCityBody();
    void onRecruitData();
    void onOpenDockAward(const ItemGain& freight);
    void onUpdateKingSkillCD(const std::vector<pt_king_skill_info>& times);

    void onSCBuildData(const SC_BUILD_DATA& msg);
    void onSCBuildOperation(const SC_BUILD_OPERATION& msg);
    void onSCGetBuildAward(const SC_GET_BUILD_AWARD& msg);
    void onSCBuildQueue(const SC_BUILD_QUEUE& msg);
    void onSCBuildRemove(const SC_BUILD_REMOVE& msg);
    void onSCDeleteBuildKey(const SC_DELETE_BUILD_KEY& msg);
    void onSCArmyPanel(const SC_ARMY_PANEL& msg);
    void onSCArmyRecruit(const SC_ARMY_RECRUIT& msg);
    void onSCArmyPromote(const SC_ARMY_PROMOTE& msg);
    void onSCArmyPromotePanel(const SC_ARMY_PROMOTE_PANEL& msg);
    void onSCArmyDismissal(const SC_ARMY_DISMISSAL& msg);
    void onSCWoundList(const SC_WOUND_LIST& msg);
    void onSCScienceInfo(const SC_SCIENCE_INFO& msg);
    void onSCResearchScience(const SC_RESEARCH_SCIENCE& msg);
    void onSCScienceTime(const SC_SCIENCE_TIME& msg);
    void onSCCityWallInfo(const SC_CITY_WALL_INFO& msg);
    void onSCProduceAddInfo(const SC_PRODUCE_ADD_INFO& msg);
    void onSCOneKeyAdd(const SC_ONE_KEY_ADD& msg);
    void onSCAppointInfo(const SC_APPOINT_INFO& msg);
    void onSCAppointHero(const SC_APPOINT_HERO& msg);
    void onSCAttrChange(const SC_ATTR_CHANGE& msg);

    OwnedTimer _nextLevupView;
};

}  // namespace corvanth
