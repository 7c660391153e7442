/*
 * Stands between the player's wish to move troops and the messages that order it. The checks
 * before a march test the number of marches first and the shield second, and then fire an event to
 * set the march up; the order itself goes out later through reqMarchArmy. Questions are put in
 * boxes that take the next step as a callback, so a method may return before that step has run, or
 * without it ever running. The other requests send their message without asking.
 */
#include "package/land/scene/MarchRequests.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"
#include "config/Sounds.h"
#include "config/Texts.h"
#include "config/rows/HeroRows.h"
#include "core/GameMode.h"
#include "core/events/SessionEvents.h"
#include "core/events/WarEvents.h"
#include "core/events/WorldEvents.h"
#include "core/managers/Audio.h"
#include "core/mvc/TipsMessage.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/buff/model/BuffModel.h"
#include "package/goods/vip/VipController.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/science/ScienceController.h"
#include "package/land/world/model/SceneModel.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {
namespace {

constexpr int TEXT_RESEARCH_FOR_QUEUES = 10158, TEXT_GO_AND_RESEARCH = 10160, TEXT_VIP_FOR_QUEUES = 10159,
              TEXT_MARCH_ENDS_SHIELD = 10292, TEXT_SCOUTING_ENDS_SHIELD = 10293, TEXT_SCOUTS_ARRIVED = 10142,
              TEXT_TROOP_ARRIVED = 10077, TEXT_SCOUTS_ARE_BACK = 10143, TEXT_TROOP_IS_BACK = 10078,
              TEXT_SURE_TO_RETREAT = 10084, TEXT_LEAVES_RALLY = 28069, TEXT_LEAVES_STRONGHOLD = 507013;

using namespace SceneDefine;

// Runs goOn at once when nothing is at stake. Otherwise it becomes the box's OK callback, so a
// player who declines simply ends the chain here.
void askIf(bool costs, int question, std::function<void()> goOn, Owner owner) {
    if (!costs) return goOn();
    openTipsMessage({.msg = lang(question), .okCallBack = std::move(goOn), .owner = std::move(owner)});
}

bool holdsStronghold() {
    return std::ranges::any_of(model<SceneModel>().getSelfMarchInfo(),
                               [](const auto& march) { return march->isHoldingStronghold(); });
}

void openQueueFullBox() {
    // Without an Academy there is no science view to open, so the player is sent to the city scene
    // instead.
    const auto toResearch = [] {
        if (model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::Academy))
            return ctrl<ScienceController>().openScienceView();
        fireGlobalEvent(Event::REQ_CHANGE_SCENE, {CITY_SCENE_TYPE});
    };
    TipsMessage box{.msg = lang(TEXT_RESEARCH_FOR_QUEUES, kingData().marchQueue),
                    .okCallBack = toResearch,
                    .okLabel = lang(TEXT_GO_AND_RESEARCH),
                    .isShowCancel = false};
    // A level above 0 means that a higher VIP level grants more queues. The cancel button then
    // carries this second offer, leading to the VIP view, instead of a refusal.
    if (const int vip = model<VipModel>().getNextLvByPrivilegeType(VipDefine::MARCH_QUEUES); vip > 0) {
        box.msg = lang(TEXT_VIP_FOR_QUEUES, kingData().marchQueue, vip);
        box.isShowCancel = true;
        box.cancelLabel = lang(Texts::NOBILITY);
        box.cancelCallBack = [] { ctrl<VipController>().openVipView(); };
        box.isDoPropClose = false;
    }
    openTipsMessage(std::move(box));
}

// The cast keeps the comparisons with the limits between signed numbers.
int ownMarches() { return static_cast<int>(model<SceneModel>().getSelfMarchInfo().size()); }

}  // namespace

// --- before a march -------------------------------------------------------------------------------------------------

bool MarchRequests::hasFreeMarch() const { return ownMarches() < kingData().marchQueue; }

// True means that another march may start, whatever the name suggests; on false the player has
// already been told why, so callers just return. The general limit comes first, as neither
// research nor VIP would help there. With 3 marches out, a marchQueue of 3 and a general limit of
// 5, the first test passes, the box opens and the result is false.
bool MarchRequests::isMarchNumLimit() const {
    if (ownMarches() >= Game->Config.getSystemParam(Params::MOST_MARCHES)) {
        showTips(lang(Texts::NO_FREE_MARCH));
        return false;
    }
    if (!hasFreeMarch()) openQueueFullBox();
    return hasFreeMarch();
}

void MarchRequests::marchTroopCheckState(SceneBaseVo& target, int rallyTime) const {
    if (!isMarchNumLimit()) return;
    // Holds the target through shareOf and not by reference, because setUp may run when the box is
    // answered, long after this call has returned.
    const auto setUp = [target = shareOf(target), rallyTime] {
        fireGlobalEvent(Event::SET_UP_MARCH, {*target, rallyTime});
    };
    // Only targets that end the shield lead to the question, and askToEndShield still skips it
    // when no shield is up.
    if (!target.endsShield()) return setUp();
    askToEndShield(setUp);
}

bool MarchRequests::hasShield() const { return model<BuffModel>().getIsHaveBuffByFid(BuffDefine::AvoidWar); }

void MarchRequests::askToEndShield(std::function<void()> goOn, Owner owner) const {
    askIf(hasShield(), TEXT_MARCH_ENDS_SHIELD, std::move(goOn), std::move(owner));
}

// Unlike marchTroopCheckState, this does not ask the target whether it ends the shield: with a
// shield up, scouting always brings the question.
void MarchRequests::checkSpyBreakSefe(SceneBaseVo& target) const {
    if (!isMarchNumLimit()) return;
    const auto setUp = [this, target = shareOf(target)] {
        fireGlobalEvent(Event::SET_UP_SPY, *target);
        reqGetSpyInfoById(target->getId());
    };
    askIf(hasShield(), TEXT_SCOUTING_ENDS_SHIELD, setUp, {});
}

void MarchRequests::reqGetSpyInfoById(int objectId) const { sendMsg(CS_GET_SPY_INFO_BY_ID{objectId}); }
void MarchRequests::reqTroopAttrDetail(const CS_TROOP_ATTR& troop) const { sendMsg(troop); }

bool MarchRequests::areMarchesKnown() const {
    // While the request for the player's marches is unanswered, the list in SceneModel may be out
    // of date, so it does not count as known.
    return gameNetwork().isConnected() && !gameNetwork().awaits(CS_GET_PLAYER_MARCH_INFO::ID);
}

void MarchRequests::checkMarchesKnown() const {
    if (!areMarchesKnown()) throw HeldBack(false);
}

// --- before troops come home ----------------------------------------------------------------------------------------

void MarchRequests::askToRetreat(Id64 id) const {
    const MarchVo* march = model<SceneModel>().getSelfMarchInfoById(id);
    // The march may have ended since the caller learned its id; then there is nothing to ask.
    if (!march) return;
    const TilePos place = march->getEndTilePos();
    // The callback keeps the id, not the pointer, since the march may be gone by the time the
    // player answers.
    openTipsMessage(
        {.msg = lang(TEXT_SURE_TO_RETREAT, place.x, place.y), .okCallBack = [this, id] { reqMarchRetreat(id); }});
}

// Asks up to two questions in turn, first about leaving the rally, then about giving up the
// stronghold. If neither applies, goOn runs before this returns.
void MarchRequests::askToMoveCity(std::function<void()> goOn, Owner owner) const {
    // The stronghold is looked at only when this step runs, so a change during the first question
    // still counts. The owner is copied because both boxes need it.
    const auto askOn = [goOn = std::move(goOn), owner] {
        askIf(holdsStronghold(), TEXT_LEAVES_STRONGHOLD, goOn, owner);
    };
    askIf(model<SceneModel>().isInTeam(), TEXT_LEAVES_RALLY, askOn, owner);
}

// --- orders ---------------------------------------------------------------------------------------------------------

void MarchRequests::reqMarchArmy(const CS_WORLD_MARCH& order) const {
    // Comes first, so that the exception stops the order and its sounds together.
    checkMarchesKnown();
    sendMsg(order);
    Game->Audio.play(Sounds::MARCH_OUT);
    Game->Audio.play(Sounds::HORSES);
    // The second hero leads when the first id is 0. If no row is found, or the row has no audio,
    // the two general sounds are all that plays.
    const HeroRow* leader = Game->Config.getConfig<HeroRow>().find(order.hero_id1 ? order.hero_id1 : order.hero_id2);
    if (leader && leader->audio) Game->Audio.play(leader->audio);
}

// As long as the network awaits the answer to this, areMarchesKnown is false and reqMarchArmy
// throws.
void MarchRequests::reqPlayerMarchInfo() const { sendMsg(CS_GET_PLAYER_MARCH_INFO{}); }
void MarchRequests::reqRecallMarch(Id64 march, int shopId, BuyFlag buy) const {
    sendMsg(CS_WORLD_MARCH_RECALL{march, shopId, buy});
}
void MarchRequests::reqMarchAddSpeed(Id64 march, int shopId, BuyFlag buy) const {
    sendMsg(CS_WORLD_MARCH_QUICKEN{march, shopId, buy});
}
void MarchRequests::reqMarchRetreat(Id64 march) const { sendMsg(CS_WORLD_MARCH_RETREAT{march}); }
void MarchRequests::reqMoveBuild(TilePos tile, int itemId, BuyFlag buy) const {
    sendMsg(CS_WORLD_MOVE_MAIN_CITY{tile.x, tile.y, itemId, buy});
}
void MarchRequests::reqCallBoss(int summonItemId, TilePos tile) const {
    sendMsg(CS_BUILD_MONSTER{summonItemId, tile.x, tile.y});
}

void MarchRequests::showSelfMarchChangeTips(const MarchVo& march, bool arrived) const {
    if (!march.isSelfOwner()) return;
    // Arrival goes before the way home, so a march that meets both conditions gets the arrival
    // text and no sound. The parameter lets the caller announce an arrival that the march itself
    // does not report yet.
    if (arrived || march.isArrive())
        return showTips(march.isShowSPY() ? lang(TEXT_SCOUTS_ARRIVED) : lang(TEXT_TROOP_ARRIVED));
    if (!march.isHomeward()) return;
    Game->Audio.play(Sounds::MARCH_HOME);
    showTips(march.isShowSPY() ? lang(TEXT_SCOUTS_ARE_BACK) : lang(TEXT_TROOP_IS_BACK));
}

// --- the watchtower and aid -----------------------------------------------------------------------------------------

void MarchRequests::reqIgnoreMilitary(Id64 march) const { sendMsg(CS_MILITARY_IGNORE{march}); }
void MarchRequests::reqPlayerHelpInfo(Id64 player) const { sendMsg(CS_GET_PLAYER_HELP_MARCH{player}); }
void MarchRequests::reqRepatiate(Id64 march) const { sendMsg(CS_REPATRIATE_HELP_MARCH{march}); }
void MarchRequests::reqCacpcityInfo(int objectId) const { sendMsg(CS_GET_MAP_HELP_INFO{objectId}); }
void MarchRequests::reqHelpRecord() const { sendMsg(CS_GET_HELP_INFO{}); }

void MarchRequests::reqGetGuildMemberHelpInfo(Id64 player) const {
    // Set before sending, so that it names the right player by the time an answer can come; a
    // second call overwrites it.
    model<SceneModel>().helpPlayerID = player;
    sendMsg(CS_GET_GUILD_MEMBER_HELP_INFO{player});
}

}  // namespace corvanth
