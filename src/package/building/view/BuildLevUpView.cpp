/*
 * Runs the panel that shows what building on a plot or raising its building gives and takes, and
 * starts the work by the normal way or at once. active stores the record, and refreshView rebuilds
 * target, conditions, price and duration from it; changes in resources, items and building state
 * lead back there. List rows are filled on demand from _effects and _conditions, so these must be
 * ready before a list is told its item count. A one-second timer keeps the countdowns among the
 * conditions moving, and deactive undoes the listeners that active put on the record.
 */
#include "package/building/view/BuildLevUpView.h"

#include <algorithm>

#include "config/ArmyRows.h"
#include "config/BuildDefine.h"
#include "config/BuildingRows.h"
#include "config/ConfigManager.h"
#include "config/Param.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/events/CityEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/managers/TimerManager.h"
#include "core/managers/UIManager.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "core/utils/UIUtil.h"
#include "package/building/BuildController.h"
#include "package/building/view/BuildDesTipView.h"
#include "package/building/view/BuildTexts.h"
#include "package/global/model/KingData.h"
#include "platform/widget/ListView.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_UNLOCKED_AT = 4212, TEXT_LEVEL_UP = 4214, TEXT_AT_ONCE = 4222, TEXT_FREE = 4268,
              TEXT_CONDITIONS = 4320, TEXT_BUILD_AT_ONCE = 4321, TEXT_BUILD = 4378, TEXT_OPENS_BUILDING = 4501,
              TEXT_ACADEMY = 4521;
constexpr int SECOND_BUILDER_LEVEL = 158;  // system parameter
constexpr float SECOND = 1;
// A share of the root's height: in a root 1000 high, a list with 400 of content is cut to 280,
// while one with 150 keeps its 150.
constexpr float MOST_OF_SCREEN = 0.28f;  // for the list of conditions

}  // namespace

void BuildLevUpView::bindAllEvents() {
    BuildPanelView::bindAllEvents();
    bindClick("btn_levup", &BuildLevUpView::onLevupClick);
    bindClick("btn_levupNow", &BuildLevUpView::onLevupNowClick);
    bindClick("img_amyicon", &BuildLevUpView::onIconClick);
    bindEvent("lv_effects", &nx::ListView::ItemAdd, &BuildLevUpView::onEffectAdd);
    bindEvent("lv_conditions", &nx::ListView::ItemAdd, &BuildLevUpView::onConditionAdd);
}

void BuildLevUpView::addAllGlobalEventHandler() {
    BuildPanelView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UPDATE_BUILD_STATE, &BuildLevUpView::onBuildStateChange);
    // A single payment can change several resources, so the four events share one handler that
    // waits before it refreshes.
    for (const auto* event : {&Event::UPDATE_WOOD, &Event::UPDATE_FOOD, &Event::UPDATE_STONE, &Event::UPDATE_IRON})
        addGlobalEventHandler(*event, &BuildLevUpView::onMoneyChangeHandler);
    addGlobalEventHandler(Event::bagUpdate, &BuildLevUpView::onBagUpdate);
    addGlobalEventHandler(Event::BUILD_SPEEDUPVIEW_CLOSE, &BuildLevUpView::onSpeedupClosed);
}

void BuildLevUpView::initUI() {
    BuildPanelView::initUI();
    get<nx::Label>("lab_tips").setText(lang(TEXT_CONDITIONS));
}

void BuildLevUpView::active(const std::shared_ptr<CityBuildBaseVo>& record) {
    // Stored before anything else, because isCreating and the refresh methods read the member and
    // not the argument.
    _buildVo = record;
    setTitle(isCreating() ? "com_titleName_buildcreate_pictxt.png" : "com_titleName_building_pictxt.png");
    get<nx::Button>("btn_levup").setCaption(lang(isCreating() ? TEXT_BUILD : TEXT_LEVEL_UP));
    refreshView();
    if (!_buildVo) return;
    // refreshConditionList keeps the scroll position when the number of conditions is unchanged,
    // so a newly opened panel has to be sent to the top here.
    get<nx::ListView>("lv_conditions").jumpToTop();
    jumpToBuild();
    // Both listeners sit on the record and not on the view; deactive must remove the same pairs of
    // event and method.
    record->addEventListener(Event::BUILD_LEVUP_TIME, &BuildLevUpView::refreshTime, this);
    record->addEventListener(Event::BUILD_ALLOW_LEVUP, &BuildLevUpView::onBuildStateChange, this);
}

void BuildLevUpView::deactive() {
    if (_buildVo) {
        _buildVo->removeEventListener(Event::BUILD_LEVUP_TIME, &BuildLevUpView::refreshTime, this);
        _buildVo->removeEventListener(Event::BUILD_ALLOW_LEVUP, &BuildLevUpView::onBuildStateChange, this);
    }
    // With no conditions left, a late call of refreshItemTimer or onBagUpdate finds nothing to act
    // on.
    _conditions.clear();
    BuildPanelView::deactive();
}

bool BuildLevUpView::isCreating() const { return _buildVo->getIsEmptyLand(); }
// An empty list of conditions counts as met.
bool BuildLevUpView::canLevup() const { return std::ranges::all_of(_conditions, &BuildCondition::isMet); }

void BuildLevUpView::refreshView() {
    if (!_buildVo) return;
    if (!_buildVo->getTypeConfigData()) return closeUI();  // it has been removed
    get<nx::Label>("lab_name").setText(isCreating() ? _buildVo->getBuildName() : BuildTexts::nameAndLevel(*_buildVo));
    get<nx::Label>("lab_nextLev").setText(_buildVo->getBuildLev() + 1);
    refreshLevupTargetInfo();
    refreshConditionList();
    refreshCoinCost();
    refreshTime();
    // refreshView runs many times while the panel is open; replacing the old timer keeps one
    // countdown going instead of adding another with each refresh.
    killTimer(_timerId);
    _timerId = setTimer(SECOND, [this] { refreshItemTimer(); });
}

// What the next level gives

void BuildLevUpView::refreshLevupTargetInfo() {
    // Each branch below shows one of these three, so all are hidden first; otherwise the part from
    // the previous refresh could stay visible beside the new one.
    for (const char* part : {"lab_target", "wt_card", "lv_effects"}) get(part).setVisible(false);
    const BuildModel& buildings = model<BuildModel>();
    // A negative level is looked up as level 0.
    const int type = _buildVo->getBuildType(), level = std::max(_buildVo->getBuildLev(), 0);
    const BuildingTypeRow& row = *buildings.getBuildTypeCfg(type);

    // The order of the cases matters: a detailed description wins over soldiers and effects, but
    // not for the king's home and the academy, which have their own cases below.
    if (row.detailDes && !_buildVo->isKingHome() && !_buildVo->isAcademyBuildType())
        return showText(lang(row.detailDes));
    // A soldier id of 0 means there is no next soldier to show, and the building falls through to
    // the cases below.
    if (const int soldier = _buildVo->isArmyBuildType() ? buildings.getArmyBuildNextArmyId(type, level).soldierId : 0)
        return showSoldier(soldier);
    if (_buildVo->isKingHome()) {
        const auto next = buildings.getKingNextEffect(type, level);
        if (!next.effect) return showText(lang(row.detailDes));
        // For the king's home the effect value is a building type, used for both the icon and the
        // name of what is opened.
        const int opened = next.effect->effect_value;
        return showCard(PathUtil::getBuildIcon(opened), "",
                        lang(TEXT_OPENS_BUILDING, next.level, buildings.getBuildNameByType(opened)), next.level);
    }
    if (_buildVo->isAcademyBuildType()) return showText(lang(TEXT_ACADEMY));
    if (isCreating()) return showText(lang(row.des));
    showEffects();
}

void BuildLevUpView::showText(const std::string& text) {
    auto& label = get<nx::Label>("lab_target");
    label.setText(text);
    label.setVisible(true);
}

void BuildLevUpView::showCard(const std::string& icon, const std::string& name, const std::string& des,
                              int unlockLevel) {
    // The king's home passes no name, and the label is then hidden rather than left blank; a
    // soldier passes one, which brings the label back.
    get<nx::Picturebox>("img_amyicon").setImage(icon);
    get<nx::Label>("lab_cardName").setText(name);
    get("lab_cardName").setVisible(!name.empty());
    get<nx::Label>("lab_cardDes").setText(des);
    get<nx::Label>("lab_cardUnlock").setText(lang(TEXT_UNLOCKED_AT, unlockLevel));
    get("wt_card").setVisible(true);
}

void BuildLevUpView::showSoldier(int soldier) {
    const SoldierRow& row = Game->Config.getConfig<SoldierRow>(soldier);
    showCard(PathUtil::getArmySmallImg(soldier), BuildTexts::soldierName(row), lang(row.building_des),
             row.building_unlock);
}

void BuildLevUpView::showEffects() {
    const BuildModel& buildings = model<BuildModel>();
    const int type = _buildVo->getBuildType(), level = _buildVo->getBuildLev();
    _effects.clear();
    for (const BuildingEffect& effect : buildings.getBuildLevupEffectList(type, level)) {
        if (BuildDefine::isArmyEffecType(effect.effect_id)) continue;  // its value is a soldier
        const int next = buildings.getAttrLocalValue(type, level + 1, effect.effect_id);
        // The row shows the present value with the building's own share added, while the increase
        // compares the configured values alone. With 100 now, 20 from the building and 130 at the
        // next level it shows 120 and +30; a next value below 100 shows +0.
        _effects.push_back({effect.effect_id, effect.effect_value + _buildVo->getBuildAttrValue(effect.effect_id),
                            std::max(next - effect.effect_value, 0)});
    }
    auto& list = get<nx::ListView>("lv_effects");
    // Tall enough for all rows: three effects with a template 40 high give 120. The item count
    // comes last, when _effects is complete.
    list.setHeight(list.getItemTemplate()->getHeight() * static_cast<float>(_effects.size()));
    list.setVisible(true);
    list.setItemCount(static_cast<int>(_effects.size()));
}

void BuildLevUpView::onEffectAdd(nx::Widget& row, int index) {
    const EffectRow& effect = _effects.at(index);
    const EffectLanguageRow* text = model<BuildModel>().getBuildEffect(effect.effect);
    // Without a language row there is no icon name to build a path from, so the picture is left as
    // it is.
    if (text) row.find<nx::Picturebox>("img_icon")->setImage(PathUtil::getIconPath(text->icon + ".png"));
    row.find<nx::Label>("lab_title")->setText(model<BuildModel>().getBuildEffectName(effect.effect));
    row.find<nx::Label>("lab_value")->setText(BuildTexts::value(effect.value, text));
    row.find<nx::Label>("lab_add")->setText("+" + BuildTexts::value(effect.increase, text));
}

void BuildLevUpView::onIconClick() { Game->UI.openUI<BuildDesTipView>(nullptr, _buildVo); }

// What it takes

void BuildLevUpView::refreshConditionList() {
    // Rows read this vector by index, so it is replaced before the list is touched.
    _conditions = getBuildConditions(*_buildVo);
    auto& list = get<nx::ListView>("lv_conditions");
    const int count = static_cast<int>(_conditions.size());
    if (count == list.getItemCount()) {
        list.refreshVisible();  // the list stays where the player has moved it
    } else {
        list.setItemCount(count);
    }
    // As much as there is to tell, while the building stays in sight above the panel.
    list.setHeight(std::min(list.getInnerSize().height, root().getHeight() * MOST_OF_SCREEN));
}

void BuildLevUpView::onConditionAdd(nx::Widget& row, int index) {
    const BuildCondition& condition = _conditions.at(index);
    row.find<nx::Picturebox>("img_icon")->setImage(condition.icon);
    auto show = [&](const char* name, const std::string& text) {
        auto& label = *row.find<nx::Label>(name);
        label.setText(text);
        label.setTextColor(condition.isMet ? ColorUtil::WHITE : ColorUtil::RED);
    };
    show("lab_title", condition.title);
    show("lab_value", condition.value);
    auto& button = *row.find<nx::Button>("btn_action");
    button.setVisible(condition.remedy != BuildCondition::NONE);
    auto& mark = *row.find<nx::StatePicture>("img_state");
    // State 0 is the mark for a met condition, 1 for an unmet one.
    mark.setState(condition.isMet ? 0 : 1);
    mark.setVisible(!button.isVisible());  // a remedy says enough
    button.setCaption(remedyText(condition));
    // The handler holds its own copy of the condition, because the next refresh replaces
    // _conditions and a reference into it would dangle.
    bindEvent(&button, &nx::Widget::Clicked, [condition] { remedy(condition); });
}

void BuildLevUpView::refreshItemTimer() {
    bool isOver = false;
    for (std::size_t i = 0; i < _conditions.size(); ++i) {
        if (!_conditions[i].busy) continue;
        // The end of a countdown is noted here and handled after the loop: onBuildStateChange can
        // close the panel, and deactive empties the vector that is being walked.
        isOver |= _conditions[i].busy->getRemainderTime() <= 0;
        _conditions[i].value = _conditions[i].busy->getRemainderTimeStr();
        // A condition may have no row at the moment. Its new text is already stored in
        // _conditions, where onConditionAdd finds it when the row is filled.
        if (nx::Widget* row = get<nx::ListView>("lv_conditions").getItem(static_cast<int>(i)))
            row->find<nx::Label>("lab_value")->setText(_conditions[i].value);
    }
    if (isOver) onBuildStateChange();
}

void BuildLevUpView::refreshCoinCost() {
    const std::int64_t price = _buildVo->getLevupCoinCost();
    const bool isFree = price == 0 || _buildVo->getIsFreeTimeNow();
    // Being free decides the caption first, whether the panel creates or upgrades.
    const int caption = isFree ? TEXT_FREE : isCreating() ? TEXT_BUILD_AT_ONCE : TEXT_AT_ONCE;
    setPrice("btn_levupNow", lang(caption), price);
    setWidgetEnabled("btn_levupNow", kingData().isInitFromServerFinish());  // the price counts what the player has
}

void BuildLevUpView::refreshTime() {
    get("btn_levup")
        .find<nx::Label>("lab_detail")
        ->setText(TimeUtil::getBuildRemainTime(_buildVo->getLevupTotalTime()));
}

// Changes while it is open

void BuildLevUpView::onBuildStateChange() {
    if (!_buildVo) return;
    // The price follows at once, the rest a frame later. At the highest level there is no next
    // level to show, so the panel closes instead.
    refreshCoinCost();
    if (_buildVo->isMaxLev()) return closeUI();
    nextFrame([this] { refreshView(); });
}

void BuildLevUpView::onMoneyChangeHandler() {
    // Each change starts the wait anew, so a burst ends in one refresh: changes at 0, 0.4 and 0.8
    // seconds refresh at about 1.8 seconds. The timer would repeat, so its callback stops it
    // first.
    killTimer(_moneyChangeTimerId);
    if (!_buildVo) return;
    _moneyChangeTimerId = setTimer(SECOND, [this] {
        killTimer(_moneyChangeTimerId);
        refreshView();
    });
}

void BuildLevUpView::onBagUpdate() {
    // Bag changes matter here while some condition offers getting an item as its remedy; otherwise
    // the refresh is spared.
    const bool lacksItem = std::ranges::any_of(
        _conditions, [](const BuildCondition& condition) { return condition.remedy == BuildCondition::GET_ITEM; });
    if (lacksItem) refreshView();
}

void BuildLevUpView::onSpeedupClosed() {
    // The local shared pointer keeps the record alive through the call, even if opening the panel
    // replaces _buildVo.
    if (const auto record = _buildVo) ctrl<BuildController>().openLevupView(record.get());
}

// The two buttons

bool BuildLevUpView::asksForBuilder() const {
    const BuildModel& buildings = model<BuildModel>();
    // A free builder raises the question just when it is the second queue, on limited time that
    // ends before the work does: 600 seconds left for 900 seconds of work asks, 900 for 900 does
    // not.
    if (const BuilderVo* free = buildings.getHasFreeBuilderQueue())
        return free->getQueueId() == BuildDefine::SECOND_QUEUE && !free->getIsForever() &&
               free->getRemainTime() < _buildVo->getLevupTotalTime();
    // With no builder free, the player is asked if the second queue is still locked and idle and
    // the main city has reached the level for it.
    const BuilderVo* second = buildings.getBuilderQueueVo(BuildDefine::SECOND_QUEUE);
    return second && second->getIsLock() && !second->getIsBuilding() &&
           kingData().mainCityLevel >= Game->Config.getSystemParam(SECOND_BUILDER_LEVEL);
}

void BuildLevUpView::onLevupClick() {
    auto& control = ctrl<BuildController>();
    // Asking for more builder time takes the place of the build request, so the panel stays open
    // and the player can click again.
    if (asksForBuilder()) return control.reqMoreBuildQueueTime(_buildVo->getBuildName(), _buildVo->getLevupTotalTime());
    if (isCreating()) {
        control.reqBuildOperation(*_buildVo, BUILD_OPERATION::Build);
        control.closeCreateView();
        return closeUI();
    }
    control.reqBuildOperation(*_buildVo, BUILD_OPERATION::LevelUp);
    // The request goes out either way; with a condition unmet the panel stays, so the player still
    // sees what is lacking.
    if (canLevup()) closeUI();
}

void BuildLevUpView::onLevupNowClick() {
    auto& control = ctrl<BuildController>();
    // Read before the request, so that a change of the record during the call cannot alter which
    // way the click is handled.
    const bool isCreating = this->isCreating();
    control.reqCoinSpeedup(*_buildVo);
    if (!isCreating) return;
    control.closeCreateView();
    closeUI();
}

}  // namespace corvanth
