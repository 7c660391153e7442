/*
 * Runs the menu of a player's city, from its coloured name and sound to the action behind each
 * button. The city's power is not known on opening: refreshView requests it, and the grid event
 * stores it and redraws the buttons. That power then decides whether a duel is offered and whether
 * an attack asks first. Taps close the menu before they act, so anything that must wait for an
 * answer holds its own share of the city.
 */
#include "package/wars/mapmenus/view/menus/CityMenuView.h"

#include "config/Sounds.h"
#include "core/GameMode.h"
#include "core/events/PlayerEvents.h"
#include "core/managers/Audio.h"
#include "core/utils/ColorUtil.h"
#include "package/goods/buff/BuffController.h"
#include "package/goods/hero/model/HeroModel.h"
#include "package/land/building/BuildController.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/GridInfo.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/land/world/model/vo/PlayerCityVo.h"
#include "package/people/guild/GuildController.h"
#include "package/people/kingInfo/KingInfoController.h"
#include "package/wars/mapmenus/PopupController.h"
#include "package/wars/war/WarController.h"

namespace corvanth {
namespace {

using namespace SceneMenuOpera::SCENE_OPER_TYPE;

constexpr int TEXT_SHIELDED = 10271, TEXT_FAR_STRONGER = 29055;

struct Relation {
    int sound;
    nx::ColourValue color;
};
constexpr Relation OWN{Sounds::OWN_CITY, ColorUtil::rgb(96, 255, 75)}, ALLY{Sounds::ALLYS_CITY, ColorUtil::BLUE},
    OTHER{Sounds::OTHERS_CITY, ColorUtil::rgb(150, 150, 150)};

// Scouting, attacks and both kinds of rally are refused by a shield. Duels and BEAT_BACK_FOR_OTHER
// are not listed and pass through.
bool isStoppedByShield(MenuOperation operation) {
    return operation == INVESTIGAT || operation == ATK || operation == BEAT_BACK || operation == ATK_GROUP ||
           operation == BEAT_BACK_WITH_OTHER;
}

}  // namespace

void CityMenuView::addAllGlobalEventHandler() {
    // The base registration has to stay, as it closes the menu when the city is removed from the
    // map.
    BaseSceneMenuView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UpdateGridInfo, &CityMenuView::onGridInfo);
}

void CityMenuView::refreshView() {
    const auto& city = object<PlayerCityVo>();
    const Relation& relation = city.isSelf() ? OWN : city.isAlliance() ? ALLY : OTHER;
    // Reset for each city, so that the power of the one shown before is not used while the request
    // is under way.
    _playerPower = 0;
    setVisible("nameGroup", true);
    setText("lab_name", city.getCollectName(), relation.color);
    Game->Audio.play(relation.sound);
    ctrl<SceneController>().reqGetGridInfoById(city.getId());
}

void CityMenuView::onGridInfo(const GridInfo& info) {
    // The event is global, so an answer about another object must not set this city's power.
    if (info.id != object<PlayerCityVo>().getId()) return;
    _playerPower = info.power;
    // Drawing the buttons again runs checkButton with the power now known, which may change the
    // duel button.
    refreshBtn();
}

void CityMenuView::checkButton(Cell button, MenuOperation operation) {
    if (operation == SET_HERO) button.setVisible("img_red", model<HeroModel>().isShowDefenseRed());
    // This runs on the first drawing too, with a power of 0, and is judged again once the answer
    // arrives.
    if (operation == DUEL)
        setWidgetEnabled(button.root().getName(), isWorthADuel(_playerPower, object<PlayerCityVo>().getLv()));
}

void CityMenuView::onClickMenu(MenuOperation operation) {
    auto& city = object<PlayerCityVo>();
    auto& scene = ctrl<SceneController>();
    const auto& popups = ctrl<PopupController>();
    // Only the fade starts here; the base keeps the object until deactive, so the city reference
    // stays usable below.
    closeWithEffect();
    // Written on every tap and not just for a duel, so an attack after a duel sets the mark back
    // to false.
    city.isDuel = operation == DUEL;  // a refused one leaves no mark on what he chooses next
    // Both conditions are needed: a shielded city still allows the operations outside the list,
    // such as PLAYER_INFO.
    if (city.isSafeState() && isStoppedByShield(operation)) return showTips(lang(TEXT_SHIELDED));
    switch (operation) {
        case PLAYER_INFO:
            return fireGlobalEvent(Event::OPEN_OTHER_INFO, city.getPlayerId());
        case RETREAT:
            return retreat();
        case DRESS:
            return ctrl<BuildController>().openMainCityDressView();
        case SIGN:
            return ctrl<KingInfoController>().openModifySignView();
        case SET_HERO:
            return popups.openHeroDefense();
        case BUFF:
            return ctrl<BuffController>().openBuffView();
        case INVESTIGAT:
            return scene.checkSpyBreakSefe(city);
        case ARMY_DETAILED:
            // The player's march is looked up by the city as its target; without one the tap opens
            // nothing.
            if (const MarchVo* march = scene.getModel().getSelfMarchInfoByTargetId(city.getId()))
                popups.openTroopInfoView(march->getTroopList());
            return;
        case ATK:
        case BEAT_BACK:
            return attack();
        case ARMY_AID:
            return scene.reqCacpcityInfo(city.getId());
        case BEAT_BACK_FOR_OTHER:
            return avenge();
        case ATK_GROUP:
        case BEAT_BACK_WITH_OTHER:
            return ctrl<WarController>().openLaunchTeamView(city);
        case DUEL:
            return scene.marchTroopCheckState(city);
        default:
            return;
    }
}

// The question outlives the menu, which closes for it.
void CityMenuView::attack() const {
    // A shared pointer is captured because deactive drops the menu's own one, possibly before the
    // question is answered.
    const auto city = shareOf(object<PlayerCityVo>());
    const auto setUp = [city] { ctrl<SceneController>().marchTroopCheckState(*city); };
    // Against a city that is not far stronger the march is set up straight away; otherwise the
    // same step waits for the OK.
    if (!isFarStronger(_playerPower)) return setUp();
    openTipsMessage({.msg = lang(TEXT_FAR_STRONGER), .okCallBack = setUp});
}

void CityMenuView::avenge() const {
    // Asks the guild to fight back only if the war model names an attacker wanted for this player.
    if (const Id64 attacker = model<WarModel>().getWantedAttacker(object<PlayerCityVo>().getPlayerId()))
        ctrl<GuildController>().reqFightBack(attacker);
}

}  // namespace corvanth
