// The monarch's talents, as far as the world map needs them.
#pragma once

#include "core/mvc/BaseController.h"
#include "package/kingskill/model/KingSkillModel.h"
#include "protocol/KingProtocol.h"

namespace corvanth {

// Feeds KingSkillModel from two messages: the panel brings times and pages, the update only times.
class KingSkillController : public ControllerOf<KingSkillModel> {
protected:
    void registerSocketHandler() override {
        listen(&KingSkillController::onSCPanel);
        listen(&KingSkillController::onSCTimes);
    }

private:
    // Times go in first, because setPages() fires UpdateKingSkillData and its handlers may then
    // already ask about the duel.
    void onSCPanel(const SC_PLAYER_TALENT_PANEL& msg) {
        getModel().updateKingSkillCDTimeData(msg.cd_list);
        getModel().setPages(msg.talent_page_list);
    }
    void onSCTimes(const SC_UPDATE_KING_SKILL_CD& msg) { getModel().updateKingSkillCDTimeData(msg.cd_list); }
};

}  // namespace corvanth
