/*
 * Draws the panel for raising a building by one level, or for putting the first level on an empty
 * plot, and sends the order. `refreshView` redraws all of it from `_buildVo`: what the next level
 * gives, the conditions, the price and the time. Events about the building, the builders,
 * resources, the bag and the player lead back to it, some through a timer that merges bursts. The
 * conditions are kept in `_conditions`, which the buttons and the bag handler read, so these go by
 * the last redraw.
 */
#include "package/land/building/view/levup/BuildLevUpView.h"

#include <algorithm>
#include <cmath>

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"
#include "config/Texts.h"
#include "config/defines/BuildDefine.h"
#include "config/rows/ArmyRows.h"
#include "config/rows/BuildingRows.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/events/CityEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/managers/UIManager.h"
#include "core/mvc/TipsMessage.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/FitList.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/Guidance.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/land/army/model/vo/ArmySoldierBaseVo.h"
#include "package/land/building/BuildController.h"
#include "package/land/building/view/BuildTexts.h"
#include "package/land/building/view/levup/BuildDesTipView.h"
#include "package/land/science/model/ScienceModel.h"
#include "platform/widget/ListView.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_BUILD_AT_ONCE = 4321, TEXT_OPENS_BUILDING = 4501, TEXT_ACADEMY = 4521, TEXT_AT_WORK = 520024,
              TEXT_COLLECT_FIRST = 520027;
constexpr float SECOND = 1;
constexpr float MOST_OF_SCREEN = 0.28f, CONDITION_PITCH = 70;  // for the list of conditions

// `value` is what the building gives now, bonuses included; `increase` is what one more level
// adds.
struct EffectGain {
    int effect = 0;
    std::int64_t value = 0, increase = 0;
};

void showGain(Cell c, const EffectGain& gain) {
    // The row may be missing for an effect: the icon is then left blank, and the null row is
    // passed on to BuildTexts::value.
    const EffectLanguageRow* text = model<BuildModel>().getBuildEffect(gain.effect);
    c.setImage("img_icon", text ? PathUtil::getIconPath(text->icon + ".png") : "");
    c.setText("lab_title", model<BuildModel>().getBuildEffectName(gain.effect));
    c.setText("lab_value", BuildTexts::value(gain.value, text));
    c.setText("lab_add", "+" + BuildTexts::value(gain.increase, text));
}

}  // namespace

void BuildLevUpView::bindAllEvents() {
    BuildPanelView::bindAllEvents();
    bindClick("btn_levup", &BuildLevUpView::onLevupClick);
    bindClick("btn_levupNow", &BuildLevUpView::onLevupNowClick);
    bindClick("img_amyicon", &BuildLevUpView::onIconClick);
}

void BuildLevUpView::addAllGlobalEventHandler() {
    BuildPanelView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UPDATE_BUILD_STATE, &BuildLevUpView::onBuildStateChange);
    addGlobalEventHandler(Event::BUILDER_QUEUE_CHANGE, &BuildLevUpView::onBuildStateChange);
    // A change in any of the four resources can turn a condition from unmet to met, so they share
    // one delayed handler.
    for (const auto* event : {&Event::UPDATE_WOOD, &Event::UPDATE_FOOD, &Event::UPDATE_STONE, &Event::UPDATE_IRON})
        addGlobalEventHandler(*event, &BuildLevUpView::onMoneyChangeHandler);
    addGlobalEventHandler(Event::bagUpdate, &BuildLevUpView::onBagUpdate);
    addGlobalEventHandler(Event::PlayerDataUpdateCached, &BuildLevUpView::onPlayerData);
    addGlobalEventHandler(Event::BUILD_SPEEDUPVIEW_CLOSE, &BuildLevUpView::onSpeedupClosed);
}

// The record is stored first, as isCreating and every refresh read it. The watches are set on this
// record, so a change to another building does not redraw the panel through them.
void BuildLevUpView::active(const std::shared_ptr<CityBuildBaseVo>& record) {
    _buildVo = record;
    setTitle(isCreating() ? "com_titleName_buildcreate_pictxt.png" : "com_titleName_building_pictxt.png");
    setText("btn_levup", lang(isCreating() ? Texts::BUILD : Texts::LEVEL_UP));
    refreshView();
    // refreshView may have closed the panel; without a record there is nothing to watch or to
    // offer to the guide.
    if (!_buildVo) return;
    get<nx::ListView>("lv_conditions").jumpToTop();
    jumpToBuild();
    watch(*record, Event::BUILD_LEVUP_TIME, &BuildLevUpView::onBuildStateChange);  // the price counts it
    watch(*record, Event::UPDATE_BUILD_ATTR, &BuildLevUpView::onBuildStateChange);
    watch(*record, Event::BUILD_ALLOW_LEVUP, &BuildLevUpView::onBuildStateChange);
    const auto build = [this] {
        // A tap made for the guide must lead to an order. With an unmet condition or a builder to
        // hire first, onLevupClick would not simply start the work, so the guide stops here.
        if (!canLevup() || asksForBuilder()) return guidance().giveUp();  // the screen says what is in the way
        onLevupClick();
    };
    offerToGuide(*this, {.name = "btn_levup", .onTap = build, .about = _buildVo->getLandId()});
}

bool BuildLevUpView::isCreating() const { return _buildVo->getIsEmptyLand(); }
// True for an empty list as well, so refreshConditionList has to run before the answer means
// anything.
bool BuildLevUpView::canLevup() const { return std::ranges::all_of(_conditions, &BuildCondition::isMet); }

void BuildLevUpView::refreshView() {
    if (!_buildVo->getTypeConfigData()) return closeUI();  // it has been removed
    setText("lab_name", isCreating() ? _buildVo->getBuildName() : BuildTexts::nameAndLevel(*_buildVo));
    // A new building stands at level 0 and so announces level 1.
    setText("lab_nextLev", _buildVo->getBuildLev() + 1);
    refreshLevupTargetInfo();
    refreshConditionList();
    refreshCoinCost();
    refreshTime();
}

// What the next level gives

void BuildLevUpView::refreshLevupTargetInfo() {
    // All four parts share one area, and the branches below choose between them. Hiding them first
    // keeps the part of an earlier refresh from staying behind.
    for (const char* part : {"lab_target", "wt_card", "lv_effects", "lv_sciences"}) setVisible(part, false);
    const BuildModel& buildings = model<BuildModel>();
    const int type = _buildVo->getBuildType(), level = std::max(_buildVo->getBuildLev(), 0);
    const BuildingTypeRow& row = *buildings.getBuildTypeCfg(type);

    // A type with a detailed text shows just that, whatever its level. The King home and the
    // academy are left out, since they have unlocks to show further down.
    if (row.detailDes && !_buildVo->isKingHome() && !_buildVo->isAcademyBuildType())
        return showText(lang(row.detailDes));
    // The id stays 0 for a building that is no barracks and for a barracks with no soldier to
    // come; both go on to the cases below.
    if (const int soldier = _buildVo->isArmyBuildType() ? buildings.getArmyBuildNextArmyId(type, level).soldierId : 0)
        return showSoldier(soldier);
    if (_buildVo->isKingHome()) {
        const auto next = buildings.getKingNextEffect(type, level);
        // No next effect means that nothing more will be opened, so the general description takes
        // the place of the card.
        if (!next.effect) return showText(lang(row.detailDes));
        const int opened = next.effect->effect_value;
        return showCard(PathUtil::getBuildIcon(opened), "",
                        lang(TEXT_OPENS_BUILDING, next.level, buildings.getBuildNameByType(opened)), next.level);
    }
    // This stands before the test for a new building, so an academy still to be built lists its
    // first sciences too.
    if (_buildVo->isAcademyBuildType()) return showSciences();
    if (isCreating()) return showText(lang(row.des));
    showEffects();
}

void BuildLevUpView::showText(const std::string& text) { setTextOrHide("lab_target", text); }

void BuildLevUpView::showCard(const std::string& icon, const std::string& name, const std::string& des,
                              int unlockLevel) {
    setImage("img_amyicon", icon);
    setTextOrHide("lab_cardName", name);
    setText("lab_cardDes", des);
    setText("lab_cardUnlock", lang(Texts::UNLOCKED_AT, unlockLevel));
    setVisible("wt_card", true);
}

void BuildLevUpView::showSoldier(int soldier) {
    const ArmySoldierBaseVo kind(soldier);
    showCard(PathUtil::getArmySmallImg(soldier), kind.getFullName(), kind.getDetailDes(), kind.getUnlockLv());
}

void BuildLevUpView::showSciences() {
    const auto next = model<BuildModel>().getAcademyBuildNextUnlock(BUILD_TYPE::Academy, _buildVo->getBuildLev());
    // When no science is left to unlock, a fixed text replaces the list.
    if (next.sciences.empty()) return showText(lang(TEXT_ACADEMY));
    setVisible("lv_sciences", true);
    // The level is copied into the callback because all sciences in this list open at the same
    // one.
    showList("lv_sciences", next.sciences, [level = next.level](Cell card, int id) {
        const ScienceVo& science = model<ScienceModel>().requireScience(id);
        card.setImage("img_science", science.getIconPath());
        card.setText("lab_science", science.getName());
        card.setText("lab_effect", science.getEffName());
        card.setText("lab_unlock", lang(Texts::UNLOCKED_AT, level));
    });
}

void BuildLevUpView::showEffects() {
    const BuildModel& buildings = model<BuildModel>();
    const int type = _buildVo->getBuildType(), level = _buildVo->getBuildLev();
    std::vector<EffectGain> gains;
    for (const BuildingEffect& effect : buildings.getBuildLevupEffectList(type, level)) {
        // Its value is a soldier's id, and a sum or difference of ids would mean nothing.
        if (BuildDefine::isArmyEffecType(effect.effect_id)) continue;  // its value is a soldier
        const int next = buildings.getAttrLocalValue(type, level + 1, effect.effect_id);
        // The gain compares the configured values of the two levels and leaves the bonus out. With
        // 100 now, 130 next and a bonus of 20, the row shows 120 and +30. A lower next value shows
        // +0 instead of a minus.
        gains.push_back({effect.effect_id, effect.effect_value + _buildVo->getBuildAttrValue(effect.effect_id),
                         std::max(next - effect.effect_value, 0)});
    }
    auto& list = get<nx::ListView>("lv_effects");
    // The list grows to hold every row, so its height follows the number of gains. With none it is
    // 0.
    list.setHeight(list.getItemTemplate()->getHeight() * static_cast<float>(gains.size()));
    list.setVisible(true);
    showList("lv_effects", gains, showGain);
}

void BuildLevUpView::onIconClick() { Game->UI.openUI<BuildDesTipView>(nullptr, _buildVo); }

// What it takes

void BuildLevUpView::refreshConditionList() {
    // The list is replaced as a whole, so no reference to an old condition may be kept.
    _conditions = getBuildConditions(*_buildVo);
    showList("lv_conditions", _conditions, &BuildLevUpView::showCondition);
    // As much as there is to tell, while the building stays in sight above the panel. Half a row says that more follow.
    const float rows = std::round(root().getHeight() * MOST_OF_SCREEN / CONDITION_PITCH) + 0.5f;
    fitListHeight(*this, "lv_conditions", 0, rows * CONDITION_PITCH);
}

void BuildLevUpView::showCondition(Cell c, const BuildCondition& condition) {
    const nx::ColourValue color = condition.isMet ? ColorUtil::WHITE : ColorUtil::RED;
    c.setImage("img_icon", condition.icon);
    c.setText("lab_title", condition.title, color);
    c.setText("lab_value", condition.value, color);
    // While something busy stands in the way, a countdown takes over the value's label. At its end
    // the panel is redrawn, as the condition may then be met.
    if (const auto left = condition.busy ? condition.busy->getRemainderTime() : 0; left > 0)
        c.countdown("lab_value", gameData().getServerTime() + left, {.onEnd = [this] { onBuildStateChange(); }});
    c.setState("img_state", condition.isMet ? 0 : 1);
    c.setVisible("btn_action", condition.remedy != BuildCondition::NONE);
    c.setText("btn_action", remedyText(condition));
    // The condition is captured by value: the button can be tapped after `_conditions` has been
    // filled anew.
    c.bindClick("btn_action", [condition] { remedy(condition); });
}

void BuildLevUpView::refreshCoinCost() {
    const std::int64_t price = _buildVo->getLevupCoinCost();
    // Work already running can be free to finish although its price is not 0. This changes the
    // caption; the price itself is passed on as it is.
    const bool isFree = price == 0 || (_buildVo->isLevup() && _buildVo->getIsFreeTimeNow());
    // Free wins over the other two captions, for a new building as well.
    const int caption = isFree ? Texts::FREE : isCreating() ? TEXT_BUILD_AT_ONCE : Texts::UPGRADE_NOW;
    setPrice("btn_levupNow", lang(caption), price);
    setWidgetEnabled("btn_levupNow", kingData().isInitFromServerFinish());  // the price counts what the player has
}

void BuildLevUpView::refreshTime() {
    setText("btn_levup/lab_detail", TimeUtil::getBuildRemainTime(_buildVo->getLevupTotalTime()));
}

// Changes while it is open

void BuildLevUpView::onBuildStateChange() {
    // The price is brought up to date at once, while the rest waits for the next frame.
    refreshCoinCost();
    // At the highest level there is no next one to show, so this returns before a redraw is
    // planned.
    if (_buildVo->isMaxLev()) return closeUI();
    // One answer can fire several of the watched events. Each cancels the redraw planned by the
    // one before, which leaves a single redraw for the frame.
    killTimer(_refreshTimerId);  // once for all that one answer changes
    _refreshTimerId = nextFrame([this] { refreshView(); });
}

void BuildLevUpView::onMoneyChangeHandler() {
    // Every change starts the wait again, so the redraw comes a second after the last of a series.
    killTimer(_moneyChangeTimerId);
    _moneyChangeTimerId = after(SECOND, [this] { refreshView(); });
}

// Of a new building the server tells no time.
void BuildLevUpView::onPlayerData() {
    if (isCreating()) _buildVo->setLevupTotalTime(model<BuildModel>().getCreateTime(_buildVo->getBuildType()));
}

void BuildLevUpView::onBagUpdate() {
    const bool lacksItem = std::ranges::any_of(
        _conditions, [](const BuildCondition& condition) { return condition.remedy == BuildCondition::GET_ITEM; });
    // Other conditions do not depend on the bag, so without a missing item the redraw is spared.
    if (lacksItem) refreshView();
}

void BuildLevUpView::onSpeedupClosed() {
    // The local copy keeps the record alive during the call, even if opening the view makes this
    // one let go of `_buildVo`.
    if (const auto record = _buildVo) ctrl<BuildController>().openLevupView(record.get());
}

// The two buttons

bool BuildLevUpView::asksForBuilder() const {
    const BuildModel& buildings = model<BuildModel>();
    // A free builder settles the matter. The second one, if hired for a time, must have enough
    // left: with 600 remaining, work of 900 asks for more, and work of 500 does not.
    if (const BuilderVo* free = buildings.getHasFreeBuilderQueue())
        return free->getQueueId() == BuildDefine::SECOND_QUEUE && !free->getIsForever() &&
               free->getRemainTime() < _buildVo->getLevupTotalTime();
    // With nobody free, the offer is made for a second queue that is still locked and idle, and
    // not before the main city has reached the configured level.
    const BuilderVo* second = buildings.getBuilderQueueVo(BuildDefine::SECOND_QUEUE);
    return second && second->getIsLock() && !second->getIsBuilding() &&
           kingData().mainCityLevel >= Game->Config.getSystemParam(Params::SECOND_BUILDER_LEVEL);
}

void BuildLevUpView::onLevupClick() {
    auto& control = ctrl<BuildController>();
    // This comes before any order, and the panel stays open so that the player can tap again
    // afterwards.
    if (asksForBuilder()) return control.reqMoreBuildQueueTime(_buildVo->getBuildName(), _buildVo->getLevupTotalTime());
    // For a new building both this panel and the choice behind it close, without waiting for an
    // answer.
    if (isCreating()) {
        control.reqBuildOperation(*_buildVo, BUILD_OPERATION::Build);
        control.closeCreateView();
        return closeUI();
    }
    control.reqBuildOperation(*_buildVo, BUILD_OPERATION::LevelUp);
    // The request has been sent even so, but with an unmet condition the panel stays open and no
    // order is announced.
    if (!canLevup()) return;
    // The land id is read before closeUI, which may let go of the record.
    fireGlobalEvent(Event::LEVELUP_ORDERED, _buildVo->getLandId());
    closeUI();
}

void BuildLevUpView::onLevupNowClick() {
    auto& control = ctrl<BuildController>();
    if (_buildVo->isProduce())  // the request would end that work instead
        return showTips(lang(_buildVo->getCanGet() ? TEXT_COLLECT_FIRST : TEXT_AT_WORK));
    // Taken before the request, so that a change to the record during the call cannot alter which
    // views are closed. An upgrade leaves the panel open.
    const bool isCreating = this->isCreating();
    control.reqCoinSpeedup(*_buildVo);
    if (!isCreating) return;
    control.closeCreateView();
    closeUI();
}

}  // namespace corvanth
