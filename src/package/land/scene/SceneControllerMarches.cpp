// The scene controller and the player's troops: the checks before a march, the orders, aid and rallies.
#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"
#include "config/Sounds.h"
#include "config/rows/HeroRows.h"
#include "core/GameMode.h"
#include "core/managers/Audio.h"
#include "core/managers/UIManager.h"
#include "core/mvc/TipsMessage.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/buff/model/BuffModel.h"
#include "package/goods/vip/VipController.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/scene/SceneController.h"
#include "package/land/science/ScienceController.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/wars/mapmenus/PopupController.h"
#include "package/wars/scouting/FightController.h"
#include "package/wars/war/model/WarModel.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// Without the AvoidWar buff goOn runs at once. With it, goOn runs only if the player agrees,
// perhaps long after the caller has returned, so it must own whatever it captures.
void askUnderShield(const Markup& question, std::function<void()> goOn) {
    if (!model<BuffModel>().getIsHaveBuffByFid(BuffDefine::AvoidWar)) return goOn();
    openTipsMessage({.msg = question, .okCallBack = std::move(goOn)});
}

}  // namespace

// --- before a march -------------------------------------------------------------------------------------------------

bool SceneController::hasFreeMarch() const { return std::ssize(getModel().getSelfMarchInfo()) < kingData().marchQueue; }

// Returns true when a march may leave, false when a limit stands in the way. It also tells the
// player why not, so call it once for each attempt and use hasFreeMarch() for a silent test.
bool SceneController::isMarchNumLimit() const {
    const int most = Game->Config.getSystemParam(Params::MOST_MARCHES);
    // The general limit comes first, because a longer queue would not help there. With 3 marches
    // out, a queue of 3 and a limit of 5, this test passes and the queue box opens below; with 5
    // out, only the tip shows.
    if (std::ssize(getModel().getSelfMarchInfo()) >= most) {
        showTips(lang(10346));
        return false;
    }
    if (!hasFreeMarch()) openQueueFullBox();
    return hasFreeMarch();
}

// Builds one box in two forms: a single button that leads to research, or two buttons when a
// higher VIP level would lengthen the queue.
void SceneController::openQueueFullBox() const {
    const auto toResearch = [] {
        // Looked up when the button is pressed, not when the box opens. Without an Academy there
        // is no science view to open, so the player is taken to the city.
        if (model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::Academy))
            return ctrl<ScienceController>().openScienceView();
        fireGlobalEvent(Event::REQ_CHANGE_SCENE, {CITY_SCENE_TYPE});
    };
    TipsMessage box{.msg = lang(10158, kingData().marchQueue),
                    .okCallBack = toResearch,
                    .okLabel = lang(10160),
                    .isShowCancel = false};
    const VipModel& vip = model<VipModel>();
    // A level of 0 or less leaves the box with its one button and the shorter text.
    if (const int level = vip.getNextLvByPrivilegeType(VipDefine::MARCH_QUEUES); level > 0) {
        box.msg = lang(10159, kingData().marchQueue, level);
        // The cancel button is not a refusal here: it gets its own label and opens the VIP view,
        // while OK still leads to research.
        box.isShowCancel = true;
        box.cancelLabel = lang(8220);
        box.cancelCallBack = [] { ctrl<VipController>().openVipView(); };
        box.isDoPropClose = false;
    }
    openTipsMessage(std::move(box));
}

// Sends no order, but only leads to the choice of soldiers; reqMarchArmy sends the march later.
// The queue is tested before the shield, so nobody is asked to give up a shield for a march that
// cannot leave.
void SceneController::marchTroopCheckState(SceneBaseVo& target, bool breaksShield, int rallyTime) {
    if (!isMarchNumLimit()) return;
    // The target is held by a shared handle, since the answer to the question may come after the
    // caller's reference is gone.
    const auto setUp = [target = shareOf(target), rallyTime] {
        ctrl<PopupController>().openSelectSoldierView(*target, rallyTime);
    };
    if (!breaksShield) return setUp();
    askUnderShield(lang(10292), setUp);
}

// Works like marchTroopCheckState, but has no breaksShield to skip the question: under a shield,
// scouting always asks.
void SceneController::checkSpyBreakSefe(SceneBaseVo& target) {
    if (!isMarchNumLimit()) return;
    askUnderShield(lang(10293), [this, target = shareOf(target)] {
        // The view opens before the request goes out. The answer arrives later as
        // Event::UpdateSpy, with the cost and the time.
        ctrl<FightController>().openFightSpyView(*target);
        reqGetSpyInfoById(target->getId());
    });
}

void SceneController::reqGetSpyInfoById(int objectId) const { sendMsg(CS_GET_SPY_INFO_BY_ID{objectId}); }
void SceneController::reqTroopAttrDetail(const CS_TROOP_ATTR& troop) const { sendMsg(troop); }

// --- orders ---------------------------------------------------------------------------------------------------------

void SceneController::reqMarchArmy(const CS_WORLD_MARCH& order) const {
    // The sounds do not wait for the server. If it refuses the march, WorldReplies shows a tip
    // afterwards.
    sendMsg(order);
    Game->Audio.play(Sounds::MARCH_OUT);
    Game->Audio.play(Sounds::HORSES);
    // The first hero speaks, or the second when the first place is 0: ids 0 and 7 give the voice
    // of hero 7. With no row or no audio the march leaves without a voice.
    const HeroRow* leader = Game->Config.getConfig<HeroRow>().find(order.hero_id1 ? order.hero_id1 : order.hero_id2);
    if (leader && leader->audio) Game->Audio.play(leader->audio);
}

// Only asks. The tip about the used item waits for the server's reply, which names the item;
// reqMarchAddSpeed works the same way.
void SceneController::reqRecallMarch(Id64 march, int shopId, BuyFlag buy) const {
    sendMsg(CS_WORLD_MARCH_RECALL{march, shopId, buy});
}
void SceneController::reqMarchAddSpeed(Id64 march, int shopId, BuyFlag buy) const {
    sendMsg(CS_WORLD_MARCH_QUICKEN{march, shopId, buy});
}
void SceneController::reqMarchRetreat(Id64 march) const { sendMsg(CS_WORLD_MARCH_RETREAT{march}); }
void SceneController::reqMoveBuild(TilePos tile, int itemId, BuyFlag buy) const {
    sendMsg(CS_WORLD_MOVE_MAIN_CITY{tile.x, tile.y, itemId, buy});
}
void SceneController::reqCallBoss(int summonItemId, TilePos tile) const {
    sendMsg(CS_BUILD_MONSTER{summonItemId, tile.x, tile.y});
}

// Silent for other players' marches and for own marches still on their way out. Arrival is tested
// before the way home, so one change never gives both tips. Scouts have their own text in each
// case.
void SceneController::showSelfMarchChangeTips(const MarchVo& march, bool arrived) const {
    if (!march.isSelfOwner()) return;
    if (arrived || march.isArrive()) return showTips(march.isShowSPY() ? lang(10142) : lang(10077));
    if (!march.isHomeward()) return;
    Game->Audio.play(Sounds::MARCH_HOME);
    showTips(march.isShowSPY() ? lang(10143) : lang(10078));
}

// --- the watchtower and aid -----------------------------------------------------------------------------------------

void SceneController::updateWarningShow() const { ctrl<PopupController>().showWarning(getModel().isShowWronning()); }

void SceneController::reqIgnoreMilitary(Id64 march) const { sendMsg(CS_MILITARY_IGNORE{march}); }
void SceneController::reqPlayerHelpInfo(Id64 player) const { sendMsg(CS_GET_PLAYER_HELP_MARCH{player}); }
void SceneController::reqRepatiate(Id64 march) const { sendMsg(CS_REPATRIATE_HELP_MARCH{march}); }
void SceneController::reqCacpcityInfo(int objectId) const { sendMsg(CS_GET_MAP_HELP_INFO{objectId}); }
void SceneController::reqHelpRecord() const { sendMsg(CS_GET_HELP_INFO{}); }

void SceneController::reqGetGuildMemberHelpInfo(Id64 player) {
    // Set before the request leaves, so that the id is in place when the answer comes.
    // reqPlayerHelpInfo does not touch it.
    getModel().helpPlayerID = player;
    sendMsg(CS_GET_GUILD_MEMBER_HELP_INFO{player});
}

// --- rallies and wars -----------------------------------------------------------------------------------------------

void SceneController::reqGetMarchInfo(TeamKey kind, Id64 id, std::int64_t createTime) const {
    // Opening a rally and refreshing it send the same message, so this counter marks the
    // difference. Opening sets it to 0, which also drops any news still counted: after two calls
    // of reqRallyNews it falls from 2 to 0.
    model<WarModel>().rallyNewsAwaited = 0;
    sendMsg(CS_GET_TEAM_MARCH_INFO{static_cast<int>(kind), id, createTime});
}
void SceneController::reqRallyNews(const MarchVo& leader) const {
    // Counted before sending, one for each request. The rally is named by its leading march: the
    // id together with the time of creation.
    ++model<WarModel>().rallyNewsAwaited;
    sendMsg(CS_GET_TEAM_MARCH_INFO{static_cast<int>(TeamKey::March), leader.getId(), leader.getCreateTime()});
}
void SceneController::reqTeamMarchRepatriate(Id64 march) const { sendMsg(CS_TEAM_MARCH_REPATRIATE{march}); }
void SceneController::reqTeamMarchRemove(Id64 march) const { sendMsg(CS_TEAM_MARCH_REMOVE{march}); }
void SceneController::reqGuildWarInfo() const {
    // The list of wars keeps a counter of its own, so news about a rally does not disturb it.
    model<WarModel>().listNewsAwaited = 0;
    sendMsg(CS_GET_GUILD_WAR_INFO{});
}
void SceneController::reqGuildWarNews() const {
    // Adds to the count instead of clearing it, as this request is for a list that is already
    // open.
    ++model<WarModel>().listNewsAwaited;
    sendMsg(CS_GET_GUILD_WAR_INFO{});
}
void SceneController::reqGuildWarInfoById(Id64 war) const { sendMsg(CS_GET_GUILD_WAR_INFO_BY_ID{war}); }

}  // namespace corvanth
