/*
 * Passes talent and skill requests to the server and its answers to the model and the views. The
 * request methods leave the model alone; page data and times change when the server's messages are
 * handed to it. The result of an operation becomes a global event instead, so views need no direct
 * link to this class.
 */
#include "package/goods/kingskill/KingSkillController.h"

#include "core/GameMode.h"
#include "core/events/KingEvents.h"
#include "core/managers/UIManager.h"
#include "core/utils/PathUtil.h"
#include "package/goods/kingskill/view/KingDefenceView.h"
#include "package/goods/kingskill/view/KingSkillUseTipsView.h"
#include "package/goods/kingskill/view/KingSkillView.h"
#include "package/goods/vip/model/VipModel.h"
#include "protocol/KingProtocol.h"

namespace corvanth {
namespace {

using namespace KingSkillDefine;

constexpr int TEXT_SURE_TO_ACTIVATE = 8311;

}  // namespace

void KingSkillController::registerSocketHandler() {
    listen(&KingSkillController::onSCPlayerTalentPanel);
    listen(&KingSkillController::onSCTalentOperation);
    listen(&KingSkillController::onSCUpdateKingSkillCd);
}

void KingSkillController::openKingSkillView(int page, int talent) const {
    Game->UI.openUI<KingSkillView>(nullptr, page ? page : getModel().getPageInUse().getID(), talent);
}

void KingSkillController::openKingDefenceView(int page, int talent) const {
    Game->UI.openUI<KingDefenceView>(nullptr, page ? page : getModel().getPageInUse().getID(), talent);
}

void KingSkillController::openKingSkillUseTipsView(int page) const {
    Game->UI.openUI<KingSkillUseTipsView>(nullptr, page ? page : getModel().getPageInUse().getID());
}

void KingSkillController::reqPlayerSkillUpgrade(int page, int talent, Levels levels) const {
    sendMsg(CS_PLAYER_TALENT_UPGRADE{page, talent, levels});
}
void KingSkillController::reqActivateSkillPage(int page) const { sendMsg(CS_ACTIVATE_TALENT_PAGE{page}); }
void KingSkillController::reqResetSkillPage(int page) const { sendMsg(CS_RESET_TALENT_PAGE{page}); }
void KingSkillController::reqUserKingSkill(int skill) const { sendMsg(CS_USER_KING_SKILL{skill}); }

// A page whose getPageSkillIsActivateIng() holds, or a VIP level of at least VIP_FEER_LVL, sends
// the request at once. Otherwise the player confirms, payCoins() runs, and the request is its
// callback. The page must be a real id: 0 is not replaced by the page in use here, and the lookup
// would throw.
void KingSkillController::activicePageSkill(int page) const {
    const KingSkillVo& record = getModel().getKingSkillPageVo(page);
    if (record.getPageSkillIsActivateIng() || model<VipModel>().getVipLv() >= VIP_FEER_LVL)
        return reqActivateSkillPage(page);
    const int cost = record.getCfg().activate_cost;
    const auto buy = [this, page, cost] {
        payCoins("KingSkillViewActivice", cost, [this, page] { reqActivateSkillPage(page); });
    };
    openTipsMessage(
        {.msg = lang(TEXT_SURE_TO_ACTIVATE, PathUtil::getMoneyIcon(MoneyType::Coin), cost), .okCallBack = buy});
}

void KingSkillController::onSCPlayerTalentPanel(const SC_PLAYER_TALENT_PANEL& msg) {
    // The times go in first, so that views redrawn by the events of parseKingSkillServerData()
    // already find them.
    getModel().initKingSkillCDTimeData(msg.cd_list);
    getModel().parseKingSkillServerData(msg.talent_page_list);
}

void KingSkillController::onSCTalentOperation(const SC_TALENT_OPERATION& msg) {
    // A failure still fires the general data event, so listeners can redraw from the unchanged
    // model.
    if (msg.res != SUCCESS) return fireGlobalEvent(Event::UpdateKingSkillData);
    if (msg.type == LEVEL_UP) fireGlobalEvent(Event::UpdateUpLvlSkillSuccess);
    if (msg.type == ACTIVATE) fireGlobalEvent(Event::UpdateActivateSkillPageSuccess);
    if (msg.type == RESET) fireGlobalEvent(Event::UpdateResetSkillPageSuccess);
}

void KingSkillController::onSCUpdateKingSkillCd(const SC_UPDATE_KING_SKILL_CD& msg) {
    getModel().updateKingSkillCDTimeData(msg.cd_list);
}

}  // namespace corvanth
