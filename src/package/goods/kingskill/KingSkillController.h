// The monarch's talents and skills: opens their screens and sends what the player asks.
#pragma once

#include "core/mvc/BaseController.h"
#include "package/goods/kingskill/model/KingSkillModel.h"

namespace corvanth {

struct SC_PLAYER_TALENT_PANEL;
struct SC_TALENT_OPERATION;
struct SC_UPDATE_KING_SKILL_CD;

class KingSkillController : public ControllerOf<KingSkillModel> {
public:
    // Page 0 is the one in use.
    void openKingSkillView(int page = 0, int talent = 0) const;  // scrolled to the talent
    void openKingDefenceView(int page, int talent) const;
    void openKingSkillUseTipsView(int page = 0) const;

    void reqPlayerSkillUpgrade(int page, int talent, KingSkillDefine::Levels levels) const;
    void reqActivateSkillPage(int page) const;
    void reqResetSkillPage(int page) const;
    void reqUserKingSkill(int skill) const;
    void activicePageSkill(int page) const;  // asks first, where it costs coins

    int checkKingSkillIsShowRed() const { return getModel().checkKingSkillIsShowRed(); }

protected:
    void registerSocketHandler() override;

private:
    void onSCPlayerTalentPanel(const SC_PLAYER_TALENT_PANEL& msg);
    void onSCTalentOperation(const SC_TALENT_OPERATION& msg);
    void onSCUpdateKingSkillCd(const SC_UPDATE_KING_SKILL_CD& msg);
};

}  // namespace corvanth
