// The part of BuildController that hears the server, also for soldiers, research, the wall and posts.
#include "config/ConfigManager.h"
#include "config/defines/AttributeDefine.h"
#include "config/defines/KingDefine.h"
#include "config/rows/ArmyRows.h"
#include "core/GameMode.h"
#include "core/events/ArmyEvents.h"
#include "core/events/CityEvents.h"
#include "core/events/SessionEvents.h"
#include "core/managers/UIManager.h"
#include "core/mvc/TipsMessage.h"
#include "package/common/global/model/GameData.h"
#include "package/common/tips/TipsController.h"
#include "package/land/army/ArmyController.h"
#include "package/land/building/BuildController.h"
#include "package/land/building/view/posts/AppointedHeroResultView.h"
#include "package/land/scene/SceneController.h"
#include "package/land/science/ScienceController.h"
#include "platform/Log.h"
#include "protocol/MainCityProtocol.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

// Each handler takes one SC_ message, and listen is given nothing but the handler. A new reply
// therefore needs a handler with its own message type and a line here; without the line the
// handler is not called.
void BuildController::registerSocketHandler() {
    listen(&BuildController::onSCBuildData);
    listen(&BuildController::onSCBuildOperation);
    listen(&BuildController::onSCGetBuildAward);
    listen(&BuildController::onSCBuildQueue);
    listen(&BuildController::onSCBuildRemove);
    listen(&BuildController::onSCDeleteBuildKey);
    listen(&BuildController::onSCArmyPanel);
    listen(&BuildController::onSCArmyRecruit);
    listen(&BuildController::onSCArmyPromote);
    listen(&BuildController::onSCArmyPromotePanel);
    listen(&BuildController::onSCArmyDismissal);
    listen(&BuildController::onSCWoundList);
    listen(&BuildController::onSCScienceInfo);
    listen(&BuildController::onSCResearchScience);
    listen(&BuildController::onSCScienceTime);
    listen(&BuildController::onSCCityWallInfo);
    listen(&BuildController::onSCProduceAddInfo);
    listen(&BuildController::onSCOneKeyAdd);
    listen(&BuildController::onSCAppointInfo);
    listen(&BuildController::onSCAppointHero);
    listen(&BuildController::onSCAttrChange);
}

// The model takes the list first, so that onKingCityBody already finds the new buildings.
void BuildController::onSCBuildData(const SC_BUILD_DATA& msg) {
    getModel().parseCityBuildData(msg.type, msg.build_list);
    onKingCityBody();
}

// A refused operation changes nothing and leaves the upgrade screen open. Success closes that
// screen whatever the operation was. Only an unlock touches the model here: operation_id serves as
// the land id, and a locked block of land is removed under it. An unknown land gives a null
// record, hence the check before the record is asked.
void BuildController::onSCBuildOperation(const SC_BUILD_OPERATION& msg) {
    if (msg.res != SUCCESS) return;
    closeLevupView();
    const CityBuildBaseVo* record = getModel().getBuildVo(msg.operation_id);
    if (msg.operation_type == BUILD_OPERATION::Unlock && record && record->getIsLockLandsBlock())
        getModel().parseRemoveLand(msg.operation_id);
}

// The building's type decides what is shown: flying resources for a resource building, a line of
// text for an army building, nothing for others. The soldier is read from the record when the
// reply arrives, not from the message, so the record must still hold its BUILD_TRAIN_ARMYID then.
// An id without a SoldierRow shows no text.
void BuildController::onSCGetBuildAward(const SC_GET_BUILD_AWARD& msg) {
    constexpr int JOINED_THE_ARMY = 4285;
    const CityBuildBaseVo* record = getModel().getBuildVo(msg.build_id);
    if (msg.res != SUCCESS || !record) return;
    if (const auto* kind = BuildDefine::findResBuild(record->getBuildType())) return showHarvest(*kind);
    if (!record->isArmyBuildType()) return;
    const auto id = static_cast<int>(record->getBuildAttrValue(BUILD_TRAIN_ARMYID));
    if (const SoldierRow* soldier = Game->Config.getConfig<SoldierRow>().find(id))
        showTips(lang(JOINED_THE_ARMY, soldier->lv, lang(soldier->name)));
}

// All buildings of the kind are harvested together.
void BuildController::showHarvest(const BuildDefine::ResBuildInfo& kind) const {
    // A building without a position on the stage is passed over, and the others still get their
    // bar.
    for (const CityBuildBaseVo* building : getModel().getBuildVosByBuildType(kind.type))
        if (const auto at = ctrl<SceneController>().getBuildPositionInStage(building->getLandId()))
            ctrl<TipsController>().openGetResItemFlyMoneyBar(kind.money, *at);
}

// A skill of the monarch harvests every field at once.
void BuildController::onUpdateKingSkillCD(const std::vector<pt_king_skill_info>& times) {
    // The harvest is recognised by its cooldown, which is a moment in server time: at 1000 a
    // skill_cd of 1060 counts, while one of 1000 or less does not. Other skills in the update are
    // ignored.
    const bool isHarvest = std::ranges::any_of(times, [](const pt_king_skill_info& skill) {
        return skill.skill_id == KingSkillDefine::HARVEST && skill.skill_cd > gameData().getServerTime();
    });
    if (!isHarvest || getModel().getResBuildVoList().empty()) return;
    SceneController& scene = ctrl<SceneController>();
    // The show moves the camera over the city, so from elsewhere the change of scene is asked for
    // first and the show is left in the scene's queue.
    if (scene.isInCity()) return showWholeHarvest();
    fireGlobalEvent(Event::REQ_CHANGE_SCENE, {SceneDefine::CITY_SCENE_TYPE});
    scene.addMissionToChangeQueue([this] { showWholeHarvest(); });
}

// This may run some time after the skill was used, so it reads the fields again and checks again
// that there are some. The check also protects the index below: size() is unsigned, and 0 - 1
// would wrap to a huge number.
void BuildController::showWholeHarvest() const {
    constexpr float ABOVE_THE_FIELDS = 200;
    const BuildModel::Records fields = getModel().getResBuildVoList();
    if (fields.empty()) return;
    // The middle of the list, the earlier one when the count is even: 5 fields give index 2, 4
    // fields give index 1.
    const int middle = fields[(fields.size() - 1) / 2]->getLandId();
    // The callback asks the model for the fields once more instead of keeping the pointers in
    // `fields`, which are from before the jump.
    ctrl<SceneController>().mainCityJumpToBuild(middle, ABOVE_THE_FIELDS, [this] {
        for (const CityBuildBaseVo* field : getModel().getResBuildVoList())
            ctrl<SceneController>().palyGetResItemHarvestAction(*field);
    });
}

void BuildController::onSCBuildQueue(const SC_BUILD_QUEUE& msg) { getModel().parseBuilderQueue(msg.queue_list); }
// Ends in the same parseRemoveLand as a successful unlock in onSCBuildOperation.
void BuildController::onSCBuildRemove(const SC_BUILD_REMOVE& msg) { getModel().parseRemoveLand(msg.landId); }
void BuildController::onSCDeleteBuildKey(const SC_DELETE_BUILD_KEY& msg) {
    getModel().parseDelBuildKey(msg.landId, msg.key);
}

// The log line is written before the parsing, so it is there even when the parsing goes wrong.
void BuildController::onSCArmyPanel(const SC_ARMY_PANEL& msg) {
    nx::logEvent(nx::LogLevel::LL_INFO,
                 "-------  onSCArmyPanel " + std::to_string(msg.type) + "|" + std::to_string(msg.army_list.size()));
    ctrl<ArmyController>().parseSCArmyPanel(msg);
}
// For recruiting, promotion and dismissal only the result code is handed on, while the two panels
// go to ArmyController whole.
void BuildController::onSCArmyRecruit(const SC_ARMY_RECRUIT& msg) {
    ctrl<ArmyController>().parseSCArmyRecruit(msg.res);
}
void BuildController::onSCArmyPromote(const SC_ARMY_PROMOTE& msg) {
    ctrl<ArmyController>().parseSCArmyPromote(msg.res);
}
void BuildController::onSCArmyPromotePanel(const SC_ARMY_PROMOTE_PANEL& msg) {
    ctrl<ArmyController>().parseSCArmyPromotePanel(msg);
}
void BuildController::onSCArmyDismissal(const SC_ARMY_DISMISSAL& msg) {
    ctrl<ArmyController>().parseSCArmyDismissal(msg.res);
}
void BuildController::onSCWoundList(const SC_WOUND_LIST& msg) { getModel().parseHospitalHurtList(msg.army_list); }

void BuildController::onSCScienceInfo(const SC_SCIENCE_INFO& msg) {
    ctrl<ScienceController>().onSCScienceData(msg.science_list);
}
// No field of the reply is read; ScienceController learns only that it has come.
void BuildController::onSCResearchScience(const SC_RESEARCH_SCIENCE&) {
    ctrl<ScienceController>().onSCResearchScience();
}
// Nothing is stored here. The values exist only in the event, so a screen has to be listening
// before it asks. The same goes for the wall and production replies below.
void BuildController::onSCScienceTime(const SC_SCIENCE_TIME& msg) {
    fireGlobalEvent(Event::Science_Need_Time, {msg.id, msg.need_time, msg.source_reduce});
}
void BuildController::onSCCityWallInfo(const SC_CITY_WALL_INFO& msg) {
    fireGlobalEvent(Event::Update_Wall_Info, {msg.recover_time, msg.consume_coin});
}
// The inner braces make one argument of the seven shares, which are told apart by their order
// alone: the item's share is the fifth.
void BuildController::onSCProduceAddInfo(const SC_PRODUCE_ADD_INFO& msg) {
    fireGlobalEvent(Event::Update_Production, {{msg.vip_add, msg.science_add, msg.hero_add, msg.platform_add,
                                                msg.item_add, msg.guild_manor_add, msg.other_add}});
}
// A failure is passed on too, so the listener has to look at the result, which comes first.
void BuildController::onSCOneKeyAdd(const SC_ONE_KEY_ADD& msg) {
    fireGlobalEvent(Event::Update_OneKey_Production, {msg.res, msg.type});
}

void BuildController::onSCAppointInfo(const SC_APPOINT_INFO& msg) { getModel().parseAppointData(msg.appoint_list); }

// Changed posts go through the same parseAppointData as the answer to reqAppointInfo. After a
// failure the model keeps the posts it had.
void BuildController::onSCAppointHero(const SC_APPOINT_HERO& msg) {
    if (msg.res == SUCCESS) getModel().parseAppointData(msg.update_appoint_list);
}

// The changes go straight to the view and are not kept in the model.
void BuildController::onSCAttrChange(const SC_ATTR_CHANGE& msg) {
    Game->UI.openUI<AppointedHeroResultView>(nullptr, msg.change_list);
}

}  // namespace corvanth
