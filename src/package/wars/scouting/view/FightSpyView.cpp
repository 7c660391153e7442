/*
 * Shows a target with the price and time of scouting it, and sends the scout. active clears the
 * figures and keeps only the target's id; cost and time arrive later through UpdateSpy, and spy
 * checks the food against that cost. For a player's city it also looks for an earlier report,
 * which offerReport puts beside the scouting button until it is too old.
 */
#include "package/wars/scouting/view/FightSpyView.h"

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"
#include "core/GameMode.h"
#include "core/events/WarEvents.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/Common.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/vo/SceneBaseVo.h"
#include "package/people/email/EmailController.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {
namespace {

constexpr int TEXT_NO_FOOD = 4278;
constexpr int TEXT_AGO = 507008;
constexpr int ANY_HEAD = 1;

}  // namespace

void FightSpyView::bindAllEvents() {
    bindClick("btn_close", &FightSpyView::closeUI);
    for (const Name button : {"btn_ok", "btn_ok1"}) bindClick(button, &FightSpyView::spy);
}

void FightSpyView::addAllGlobalEventHandler() { addGlobalEventHandler(Event::UpdateSpy, &FightSpyView::onUpdateSpy); }

void FightSpyView::active(const SceneBaseVo* target) {
    const TilePos tile = target->getPosition();
    _target = target->getId();
    _needFood = 0;
    setImage("img_head", PathUtil::getHeadIcon(ANY_HEAD));
    // The player's name is escaped so that markup signs in it show as plain characters.
    setText("rlab_name", ColorUtil::getOrangeTxt(target->getGuildName()) + escapeMarkup(target->getPlayerName()));
    setText("lab_pos", "(" + std::to_string(tile.x) + ", " + std::to_string(tile.y) + ")");
    setText("lab_num", "", ColorUtil::WHITE);
    setText("wt_mission/lab_time", "");
    // Goes back to the state without a report first, since the view may have offered one for an
    // earlier target, and the return below skips offerReport.
    setState("scon_buttons", 0);
    if (target->getType() != SceneDefine::World_SCENE_OBJ_TYPE::PLAYER_CITY) return;
    if (const auto* report = ctrl<EmailController>().getTargetSpyReport(target->getPlayerId()))
        offerReport(report->id, report->send_time);
}

void FightSpyView::offerReport(int report, std::int64_t sendTime) {
    const int freshFor = Game->Config.getSystemParam(Params::SPY_REPORT_OLD_SECONDS);
    // A report exactly freshFor seconds old already counts as too old.
    if (gameData().getServerTime() - sendTime >= freshFor) return;
    setState("scon_buttons", 1);
    // The countdown runs to the moment the report turns old, but the text shows its age. If it was
    // sent at 1000 and stays fresh for 600, then at 1150 there are 450 left and the label tells
    // 150.
    countdown(
        "btn_mail/lab_time", sendTime + freshFor,
        {.text = [freshFor](std::int64_t left) { return lang(TEXT_AGO, TimeUtil::getMSByTime2(freshFor - left)); },
         .onEnd = [this] { setState("scon_buttons", 0); }});
    bindClick("btn_mail", [this, report] {
        closeUI();
        ctrl<EmailController>().openSpyReport(report);
    });
}

void FightSpyView::onUpdateSpy(const SpyCost& mission) {
    _needFood = mission.cost;
    setText("lab_num", Common::getMoneyUnit(mission.cost), kingData().getResEnoughColor(MoneyType::Food, mission.cost));
    setText("wt_mission/lab_time", TimeUtil::getHMSByTime(mission.time));
}

void FightSpyView::spy() {
    // Food equal to the cost is enough. When it falls short the dialog stays open.
    if (_needFood > kingData().food) return showTips(lang(TEXT_NO_FOOD));
    ctrl<SceneController>().reqMarchArmy({.id = _target, .type = SceneDefine::MARCH_TYPE::SPY});
    closeUI();
}

}  // namespace corvanth
