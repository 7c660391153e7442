/*
 * Runs the page of one building that makes soldiers or traps: a carousel picks one, the middle
 * describes it, and the bottom shows a running order, a lock notice or the controls for a new
 * order. active() has to set the land and the list first, as the other methods find the building
 * by _landId and the soldier by the carousel's choice. A settled choice goes through
 * offerSoldier() to refresh(), which works out the limit before drawing what depends on it.
 * Resource and bag events redo only the bottom, and a timer drives the running order and closes
 * the page at its end.
 */
#include "package/land/army/view/ArmyView.h"

#include "config/ConfigManager.h"
#include "config/Effects.h"
#include "config/Sounds.h"
#include "config/Texts.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/ItemRows.h"
#include "core/GameMode.h"
#include "core/events/ArmyEvents.h"
#include "core/events/BagEvents.h"
#include "core/events/CityEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/events/WorldEvents.h"
#include "core/managers/Audio.h"
#include "core/managers/UIManager.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/global/Guidance.h"
#include "package/common/global/model/KingData.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/land/army/ArmyController.h"
#include "package/land/army/model/Promotion.h"
#include "package/land/army/view/ArmyDelDialogView.h"
#include "package/land/army/view/ArmyDetailView.h"
#include "package/land/army/view/OrderControls.h"
#include "package/land/army/widgets/SoldierWidgets.h"
#include "package/land/building/BuildController.h"
#include "package/land/building/model/WorkPrice.h"
#include "platform/widget/CountPicker.h"
#include "platform/widget/ListView.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_NO_SPEEDUP = 4263, TEXT_BUILDS_AT = 4337, TEXT_TRAIN = 4352;
constexpr int SKILL_SLOTS = 3, PRICE_SECONDS = 60;
// These values go to setState() as they are, so their order has to match the states in the layout.
enum SidePanel { TRAP_PANEL, SOLDIER_PANEL };
enum BottomPanel { RUNNING, LOCKED, CONTROLS };

// Neighbours fade, and those beyond them are not seen.
void fadeCard(nx::Widget& card, float distance) {
    // Opacity falls evenly with distance: 1 at the centre, 1 - 0.7 * 0.5 = 0.65 at 0.6, and
    // towards 0.3 at 1.2, where the card is hidden altogether.
    constexpr float REACH = 1.2f, FADING = 0.7f;
    card.setVisible(distance < REACH);
    card.setAlpha(1 - FADING * std::min(distance / REACH, 1.f));
}

int speedupKind(const CityBuildBaseVo& building) {
    return building.isTrapBuildType() ? SPEEDUP_TYPE::TRAP : SPEEDUP_TYPE::Train;
}

bool hasSpeedups(const CityBuildBaseVo& building) {
    return !model<BuildModel>().getSpeedupTypeItemEnougth(speedupKind(building), false, false).empty();
}

WorkCost costOf(int soldier, int count) {
    // The display, the resource check and the coin price all take their cost from here, so they
    // agree on the rounding.
    return ctrl<ArmyController>().getArmyVoById(soldier).getFullOrder().share(count).roundedUp();
}

std::int64_t trapMax() { return kingData().getAttrValue(KING_TRAP_MAX); }

}  // namespace

void ArmyView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    // While the list glides only the large picture follows; the texts, limit and cost wait until a
    // card is chosen.
    _carousel.attach(get<nx::ListView>("lv_soldiers"), {.fill = [this](Cell cell, int index) { fillCard(cell, index); },
                                                        .place = fadeCard,
                                                        .onPassing = [this](int index) { showPicture(index); },
                                                        .onChosen = [this](int) { offerSoldier(); }});
    bindClick("btn_left", [this] { _carousel.step(-1); });
    bindClick("btn_right", [this] { _carousel.step(+1); });
    bindClick("btn_detail",
              [this] { Game->UI.openUI<ArmyDetailView>(nullptr, soldierId(), DETAILVIEW_SOURCE::NORMAL); });
    bindClick("btn_dismantle", [this] { Game->UI.openUI<ArmyDelDialogView>(nullptr, soldierId(), DELTYPE::Army); });
    bindClick("btn_promote", &ArmyView::onPromote);
    bindClick("btn_train", &ArmyView::onTrain);
    bindClick("btn_coin", &ArmyView::onCoinTrain);
    bindClick("btn_cancel", &ArmyView::onCancel);
    bindClick("btn_coinSpeed", [this] { ctrl<BuildController>().reqCoinSpeedup(building()); });
    bindClick("btn_itemSpeed", &ArmyView::onItemSpeedup);
    bindEvent("wt_count", &nx::CountPicker::CountChanged, [this](int count) {
        // Stored here rather than read back from the picker, so that the number survives a
        // refresh, which sets the picker up again from count().
        _chosen = count;
        showCost();
    });
}

void ArmyView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateArmyView, &ArmyView::onArmyUpdate);
    addGlobalEventHandler(Event::UpdateMarchInfoInView, &ArmyView::showOwned);
    addGlobalEventHandler(Event::UPDATE_BUILD_STATE, &ArmyView::onBuildState);
    addGlobalEventHandler(Event::bagUpdate, &ArmyView::onBagUpdate);
    // The whole bottom is redone, not just the cost, so a running order also restarts its
    // countdown here.
    for (const auto* event : {&Event::UPDATE_WOOD, &Event::UPDATE_FOOD, &Event::UPDATE_STONE, &Event::UPDATE_IRON})
        addGlobalEventHandler(*event, &ArmyView::refreshBottom);
}

void ArmyView::active(int landId) {
    _landId = landId;
    // A handle left from before would make refreshBottom() take a finished order for one whose
    // countdown still runs, and return early.
    _countdown = 0;
    // Filled before firstChoice() and the carousel, as the chosen index points into this list.
    _soldiers = ctrl<ArmyController>().getBuildArmyList(building().getBuildType());
    showLook();
    _carousel.show(static_cast<int>(_soldiers.size()), firstChoice());
    showPicture(_carousel.getChosen());
    offerSoldier();
    offerToGuide(*this, "btn_train", [this] {
        onTrain();
        // Closes in either case, as onTrain() returns without closing when room or resources are
        // lacking.
        closeUI();
    });
}

void ArmyView::deactive() {
    Game->UIUtil.removeEffect(find("fullScreen_img_closeBg"), Effects::TITLE_LIGHT);
    // Taken off for every building, though showLook() adds it only where neither traps nor
    // chariots are made.
    Game->UIUtil.removeEffect(find("fullScreen_img_bg"), Effects::SOLDIER_BACKGROUND);
}

// Expects the land to have a record. onBuildState(), which must cope with one that is gone, uses
// getBuildVo() and tests for null instead.
CityBuildBaseVo& ArmyView::building() const { return *model<BuildModel>().getCityBuildDic().at(_landId); }
ArmySoldierBaseVo ArmyView::soldier() const { return ctrl<ArmyController>().getArmyVoById(soldierId()); }

// The one last trained, else the newest.
int ArmyView::firstChoice() const {
    const auto last = static_cast<int>(building().getBuildAttrValue(BUILD_TRAIN_ARMYID));
    auto chosen = std::ranges::find(_soldiers, last);
    if (chosen == _soldiers.end()) {
        // Needs a list that is not empty. With soldiers 11, 12 and 13 this gives 13 if it is
        // unlocked and 11 if not; a recommendation, where there is one, goes before both.
        const int atTheEnds = isSoldierUnlocked(_soldiers.back()) ? _soldiers.back() : _soldiers.front();
        chosen = std::ranges::find(_soldiers, ctrl<ArmyController>().getRecommonArmyId(_landId).value_or(atTheEnds));
    }
    return static_cast<int>(chosen - _soldiers.begin());
}

// The soldier

void ArmyView::showLook() {
    const bool isTrap = building().isTrapBuildType(), isChariot = building().getBuildType() == BUILD_TYPE::Chariot;
    setPanelBg(PathUtil::getJpgPath(isTrap ? "army_bg1" : isChariot ? "army_bg2" : "army_bg"));
    setTitle(isTrap ? "com_titlename_army2_pictxt.png" : "com_titlename_barracks_pictxt.png");
    Game->UIUtil.addEffectRo(find("fullScreen_img_closeBg"), Effects::TITLE_LIGHT);
    if (!isTrap && !isChariot) Game->UIUtil.addEffectRo(find("fullScreen_img_bg"), Effects::SOLDIER_BACKGROUND);
    setState("sc_left", isTrap ? TRAP_PANEL : SOLDIER_PANEL);
    setState("sc_right", isTrap ? TRAP_PANEL : SOLDIER_PANEL);
    setText("btn_train", lang(isTrap ? Texts::BUILD : TEXT_TRAIN));
}

void ArmyView::fillCard(Cell cell, int index) const {
    const int id = _soldiers.at(index);
    showSoldierTile(cell.cell("wt_soldier"), id);
    cell.setImage("wt_soldier/img_icon", PathUtil::getArmyTabIcon(id));
    cell.setText("lab_name", ArmySoldierBaseVo(id).getFullName());
    // The lock is read when the card is filled, so a card shows a later unlock only after a
    // refill.
    cell.setGray("wt_soldier", !isSoldierUnlocked(id));
    cell.setVisible("img_lock", !isSoldierUnlocked(id));
}

void ArmyView::showPicture(int index) { setImage("img_soldier", PathUtil::getArmyFullImg(_soldiers.at(index))); }

void ArmyView::offerSoldier() {
    // Each newly chosen soldier starts from its own default number; refresh() alone would keep the
    // one set for the soldier before.
    _chosen = 0;
    refresh();
}

void ArmyView::refresh() {
    const ArmyController& army = ctrl<ArmyController>();
    // Remembered so that onBuildState() can pass over events that leave the state as it was.
    _shownState = building().getBuildState();
    // Set before anything is drawn, because count() caps every number by it.
    _limit = army.getRecruiteMaxNum(soldierId());
    if (building().isTrapBuildType())
        _limit = static_cast<int>(std::clamp<std::int64_t>(trapMax() - army.getTrapAllNum(), 0, std::max(_limit, 0)));

    building().isTrapBuildType() ? showTrap() : showSoldier();
    showPager(cell("wt_pager"), _carousel.getChosen(), static_cast<int>(_soldiers.size()));
    refreshBottom();
}

void ArmyView::showTrap() {
    const ArmyController& army = ctrl<ArmyController>();
    const ArmySoldierBaseVo trap = soldier();
    setText("lab_trapName", trap.getFullName());
    setText("lab_trapDes", trap.getDes());
    setText("lab_trapNum", std::to_string(army.getTrapAllNum()) + "/" + std::to_string(trapMax()));
    // Traps can be dismantled only while some are in the city.
    setVisible("btn_dismantle", trap.getInCityNum() > 0);
    setText("lab_trapPower", soldierPowerText(trap.getCfg()));
    setText("wt_trapAttack/lab_value", trap.getAttack());
    setProgress("wt_trapAttack/pb_value", trap.getAttack(), army.getMaxima().attack);
    // Each entry is a pair of numbers, of which the first is the type whose name is shown.
    showList("wt_restraints", trap.getCfg().restraint, [](Cell c, const std::array<int, 2>& foe) {
        c.setText("lab_foe", ctrl<ArmyController>().getArmyTypeName(foe[0]));
    });
}

void ArmyView::showSoldier() {
    const ArmySoldierBaseVo shown = soldier();
    setText("lab_soldierName", shown.getFullName());
    setText("lab_des", shown.getDes());
    showOwned();
    const PromotionCheck promotion = checkPromotion(shown.getID());
    // Without a target the button is hidden; any other obstacle only greys it, and onPromote()
    // then shows the tip that tells why.
    setVisible("btn_promote", promotion.verdict != PromotionCheck::NO_TARGET);
    setGray("btn_promote", promotion.verdict != PromotionCheck::READY);
    setText("lab_power", soldierPowerText(shown.getCfg()));
    showSoldierBars(cell("wt_bars"), shown.getCfg());
    showCells("wt_skills", SKILL_SLOTS, [this](Cell slot, int index) { showSkill(slot, index); });
}

void ArmyView::showOwned() {
    // Soldiers out of the city still count as owned, which is why the march event calls this as
    // well.
    setText("lab_owned", soldier().getInCityNum() + ctrl<ArmyController>().getArmyOutNum(soldierId()));
}

void ArmyView::showSkill(Cell slot, int index) {
    constexpr nx::Vec2 TO_THE_LEFT{-400, 0};
    const SoldierRow& row = soldier().getCfg();
    // The icons come from the first entry of a nested list. A soldier with fewer skills than
    // slots, or none, leaves the rest of the slots hidden.
    const bool hasSkill = !row.skill_icon.empty() && index < std::ssize(row.skill_icon[0]);
    slot.setVisible("img_skill", hasSkill);
    if (!hasSkill) return;
    slot.setImage("img_skill", PathUtil::getSkillIcon(row.skill_icon[0][index]));
    nx::Widget* icon = &slot.get("img_skill");
    bindEvent(icon, &nx::Widget::LongPressed, [&row, index, icon, TO_THE_LEFT] {
        ctrl<TipsController>().openItemDesTips(lang(row.skill_name.at(0).at(index)),
                                               lang(row.skill_des.at(0).at(index)), icon->getScreenPosition(),
                                               TO_THE_LEFT);
    });
    // The tip has to go whether the finger lifts on the icon or slides off it.
    for (const auto end : {&nx::Widget::TouchEnded, &nx::Widget::TouchLeaved})
        bindEvent(icon, end, [] { ctrl<TipsController>().closeItemDesTips(); });
}

// The order

int ArmyView::count() const {
    // The player's number goes first, then the last one recruited, then the limit, and the limit
    // caps them all. With a limit of 60, a last order of 200 gives 60 and a chosen 25 stays 25. A
    // limit of 0 gives 0, which checkRoom() turns away.
    return std::min(_chosen ? _chosen : ctrl<ArmyController>().getLastRecruitNum(soldierId()).value_or(_limit), _limit);
}

void ArmyView::refreshBottom() {
    const CityBuildBaseVo& record = building();
    if (record.getCanGet() && _countdown) return;  // its next second closes the screen
    // The old timer is stopped and its handle cleared before anything new is drawn, so
    // showRunningOrder() can start another without two of them ticking.
    killTimer(std::exchange(_countdown, 0));
    // The lock is tested before the order: a locked soldier shows its notice even while the
    // building trains another, and no countdown runs meanwhile.
    if (isSoldierUnlocked(soldierId())) return record.isTraining() ? showRunningOrder() : showControls();
    setState("sc_bottom", LOCKED);
    setText("lab_locked", lang(record.isTrapBuildType() ? TEXT_BUILDS_AT : Texts::TRAINS_AT, record.getBuildName(),
                               soldier().getUnlockLv()));
}

void ArmyView::showControls() {
    setState("sc_bottom", CONTROLS);
    get<nx::CountPicker>("wt_count").show(count(), 1, _limit);
    showCost();
}

void ArmyView::showCost() {
    // Without room the count is 0, and an empty cost is shown instead of a share for no soldiers.
    showOrderCost(cell("wt_order"), count() > 0 ? costOf(soldierId(), count()) : WorkCost{},
                  lang(Texts::FINISH_AT_ONCE));
}

void ArmyView::showRunningOrder() {
    const CityBuildBaseVo& record = building();
    setState("sc_bottom", RUNNING);
    const auto trained = static_cast<int>(record.getBuildAttrValue(BUILD_TRAIN_ARMYID));
    // An order that also names a soldier to upgrade is a promotion, and its caption says so.
    const bool isPromotion = record.getBuildAttrValue(BUILD_UPGRADE_ARMYID) > 0;
    setVisible("wt_trained", trained > 0);
    if (trained > 0) showSoldierTile(cell("wt_trained"), trained, record.getBuildAttrValue(BUILD_TRAIN_ARMYNUM));
    setText("lab_running",
            trained > 0 ? ArmySoldierBaseVo(trained).getFullName() + (isPromotion ? lang(Texts::PROMOTION) : Markup())
                        : std::string());
    setGray("btn_itemSpeed", !hasSpeedups(record));
    // So far above any time left that the first tick always sets the price.
    _pricedAt = std::numeric_limits<std::int64_t>::max();
    _countdown = setTimer(1, [this] { tick(); });
    // Draws the time at once instead of a second later, and closes the page straight away if the
    // time is already up.
    tick();
}

void ArmyView::tick() {
    const std::int64_t left = building().getRemainderTime(), total = building().getTotalTime();
    if (left <= 0) return closeUI();
    setText("lab_time", TimeUtil::getHMSByTime(left));
    setProgress("pb_time", static_cast<double>(total - left), static_cast<double>(total));
    // The price is renewed once at least a minute has gone since the last one: priced at 600
    // seconds left, it stays until 540. A speedup that cuts the time by more renews it at the next
    // tick.
    if (_pricedAt - left < PRICE_SECONDS) return;
    _pricedAt = left;
    setPrice("btn_coinSpeed", lang(Texts::FINISH_AT_ONCE), getCoinPrice({.seconds = static_cast<double>(left)}));
}

// The buttons

bool ArmyView::checkRoom() const {
    // The count falls to 0 when the limit does, as it does for traps once the workshop is full.
    if (count() <= 0) showTips(lang(Texts::NO_TRAP_ROOM));
    return count() > 0;
}

void ArmyView::onTrain() {
    // Each check shows its own tip, and the second is skipped when the first fails, so the player
    // sees one at most.
    if (!checkRoom() || !checkResources(costOf(soldierId(), count()))) return;
    ctrl<ArmyController>().reqArmyRecruit(soldierId(), count());
    closeUI();
}

void ArmyView::onCoinTrain() {
    if (!checkRoom()) return;
    // The list may still be gliding to another soldier while he is asked.
    const int id = soldierId(), count = this->count();
    const auto price = [id, count] { return getCoinPrice(costOf(id, count)); };
    // Whether the coins fall short is settled at the press and kept, while the price function
    // works the cost out again at each call.
    const auto train = [id, count, needsGold = price() > kingData().coin] {
        if (needsGold) Game->Audio.play(Sounds::TRAIN);
        ctrl<ArmyController>().reqArmyCoinRecruit(id, count);
    };
    confirmCoins(finishNow("coinSpeedup", price, train));
}

void ArmyView::onPromote() {
    const PromotionCheck promotion = checkPromotion(soldierId());
    // The button is greyed but still bound, so a press on it explains itself here.
    if (promotion.verdict != PromotionCheck::READY) return showTips(promotion.tip);
    ctrl<ArmyController>().reqArmyPromotePanel(soldierId());
}

void ArmyView::onCancel() {
    ctrl<BuildController>().reqBuildOperation(building(), BUILD_OPERATION::Cancel);
    closeUI();
}

void ArmyView::onItemSpeedup() {
    // openSpeedupView() makes the same test with a text of its own; this one answers first.
    if (!hasSpeedups(building())) return showTips(lang(TEXT_NO_SPEEDUP));
    ctrl<BuildController>().openSpeedupView(&building(), speedupKind(building()));
}

// Changes while it is open

void ArmyView::onArmyUpdate(const std::vector<int>& soldiers) {
    // The number the player set is kept, though a lower limit may cap it.
    if (std::ranges::count(soldiers, soldierId())) refresh();
}

void ArmyView::onBuildState() {
    const CityBuildBaseVo* record = model<BuildModel>().getBuildVo(_landId);
    // The land may have lost its building or got one of another kind while the page was open, and
    // building() relies on the record.
    if (!record || !record->isArmyBuildType()) return closeUI();
    if (record->getBuildState() == _shownState) return;
    // The cards carry lock marks that the new state may have outdated, and refresh() does not
    // redraw them.
    _carousel.refill();
    refresh();
}

void ArmyView::onBagUpdate(const BagUpdate& update) {
    const auto isSpeedup = [kind = speedupKind(building())](const auto& change) {
        const ItemRow* item = Game->Config.getConfig<ItemRow>().find(change.second.tid);
        // An item without a config row is passed over. Otherwise it counts if it speeds up this
        // building's kind of work or all kinds.
        return item && item->type == ITEM_TYPE::SPEED_UP &&
               (item->subtype == kind || item->subtype == SPEEDUP_TYPE::All);
    };
    // Redoing the bottom sets the grey of the item button anew, as showRunningOrder() looks for
    // speedups again.
    if (std::ranges::any_of(update.updateList, isSpeedup)) refreshBottom();
}

}  // namespace corvanth
