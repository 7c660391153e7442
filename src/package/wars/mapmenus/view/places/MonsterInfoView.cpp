/*
 * Presents a monster with its power, distance and rewards, and offers either an attack or a search
 * for one within the player's reach. Opening it fills the whole page from the monster object; only
 * the health of an elite one comes later, through an event. An attack on an elite monster becomes
 * a rally, which needs a War Hall, while others are marched against directly.
 */
#include "package/wars/mapmenus/view/places/MonsterInfoView.h"

#include <cmath>

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "config/rows/ItemRows.h"
#include "core/GameMode.h"
#include "core/events/WarEvents.h"
#include "core/utils/UIUtil.h"
#include "package/common/global/Guidance.h"
#include "package/common/global/model/KingData.h"
#include "package/common/items/widgets/Rewards.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/vo/MonsterVo.h"
#include "package/wars/mapmenus/view/Bookmark.h"
#include "package/wars/mapmenus/widgets/MapTexts.h"
#include "package/wars/war/WarController.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

constexpr int TEXT_TOO_STRONG = 10153, TEXT_ATTACK = 10156;
constexpr float SMALLEST = 0.1f, GROWING = 0.2f;

}  // namespace

void MonsterInfoView::bindAllEvents() {
    bindClick("btn_close", &MonsterInfoView::closeUI);
    bindClick("btn_attack", &MonsterInfoView::attack);
    bindClick("btn_search", &MonsterInfoView::searchWeaker);
    bindClick("btn_collect", &MonsterInfoView::onCollect);
}

void MonsterInfoView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UPDATA_ELITE_MONSTER_INFO, &MonsterInfoView::onEliteInfo);
}

void MonsterInfoView::active(MonsterVo* monster) {
    _monster = shareOf(*monster);
    // The limit itself is still allowed: with a limit of 10, level 10 can be attacked, while level
    // 11 swaps the attack button for the search.
    const bool elite = monster->isEliteMonseter(), tooHigh = monster->getLv() > kingData().monsterlv;
    const double distance = ctrl<SceneController>().getDistance(monster->getPosition());
    setText("lab_title", monster->getShowTypeName());
    setImage("img_head", "icons/monster/monster_" + monster->getIcon() + ".png");
    setText("lab_name", monster->getName());
    setTextOrHide("lab_level", elite ? Markup() : lang(Texts::NTH_LEVEL, monster->getLv()));
    setVisible("wt_hp", elite);
    setText("lab_power", Game->UIUtil.splitNumByKilo(monster->getFight()));
    setText("rlab_coords", MapTexts::tileLink(monster->getPosition()));
    // Rounded up, so a distance of 3.2 reads as 4 tiles.
    setText("lab_distance", lang(MapTexts::DISTANCE_IN_TILES, static_cast<int>(std::ceil(distance))));
    showRewards(*this, "lv_rewards", Game->Config.getConfig<GiftRow>(monster->getAward()).fix_award);
    setTextOrHide("lab_limit", tooHigh ? lang(TEXT_TOO_STRONG, kingData().monsterlv) : Markup());
    setText("btn_attack", lang(elite ? Texts::RALLY : TEXT_ATTACK));
    setVisible("btn_attack", !tooHigh);
    setVisible("btn_search", tooHigh);

    nx::Widget& panel = get("wt_panel");
    // An earlier growth that is still running would go on changing the scale, so it is stopped
    // before the panel shrinks and grows anew.
    panel.stopAllActions();
    panel.setScale(SMALLEST);
    panel.runAction(nx::ScaleTo(GROWING, 1));
    // For a monster that is too strong the attack button is hidden, so the guide is given nothing
    // to point at.
    offerToGuide(*this, {.find = [this, tooHigh] { return tooHigh ? nullptr : find("btn_attack"); }});
}

void MonsterInfoView::onEliteInfo(const EliteMonsterInfo& info) {
    // News of other monsters is passed over, and a maximum of 0 must not reach the division. With
    // 250 of 1000 left, the bar gets 0.25 and the label 25 percent.
    if (info.objId != _monster->getId() || info.maxHp <= 0) return;
    const double share = static_cast<double>(info.curHp) / static_cast<double>(info.maxHp);
    setProgress("pb_hp", share, 1);
    setText("lab_hp", MapTexts::percent(share * 100));
}

// The view closes whichever way this goes, also when only the hint about the missing War Hall
// follows.
void MonsterInfoView::attack() {
    closeUI();
    if (!_monster->isEliteMonseter()) return ctrl<SceneController>().marchTroopCheckState(*_monster);
    if (!model<BuildModel>().getHasBuildType(BUILD_TYPE::WarHall)) return showTips(lang(Texts::NO_WAR_HALL));
    ctrl<WarController>().openLaunchTeamView(*_monster);
}

void MonsterInfoView::onCollect() {
    const std::string level = " " + lang(Texts::LEVEL) + std::to_string(_monster->getLv());
    // Only a normal monster has its level added to the bookmark's name. The view stays open if the
    // bookmark isn't taken.
    if (bookmark(_monster->getPosition(), _monster->getName() + (_monster->isNormalMonster() ? level : ""))) closeUI();
}

void MonsterInfoView::searchWeaker() {
    constexpr int KIND = SceneDefine::Search_Type::MONSTER;
    auto& world = model<SceneModel>();
    // The search is sent with the number of earlier ones, and the number raised by one is stored
    // for the next: a stored 2 is sent as 2 and becomes 3. The level asked for is the player's
    // limit, not that of the monster on show.
    const int count = world.getSearchInfoByType(KIND).value_or(SceneModel::SearchInfo{}).time;
    world.updateSearchTimeByType(KIND, count + 1);
    ctrl<SceneController>().reqSearchObj(KIND, kingData().monsterlv, count);
    closeUI();
}

}  // namespace corvanth
