/*
 * Shows the wall's durability, the fire that lowers it and the time until it can be repaired. The
 * data comes from three sides: load takes maximum and current from the building, refresh adds the
 * fire from the buff, and _info brings the repair time and the price. Until _info arrives the wall
 * is shown as intact. From then on a timer runs tick, which works out the loss from _wall without
 * asking the server; events about the wall, the buffs or the fire lead back through load and
 * refresh.
 */
#include "package/wars/mapmenus/view/defence/WallDefenseView.h"

#include "config/Texts.h"
#include "config/defines/AttributeDefine.h"
#include "core/events/BagEvents.h"
#include "core/events/CityEvents.h"
#include "core/events/MainUIEvents.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/buff/model/BuffModel.h"
#include "package/goods/hero/model/HeroModel.h"
#include "package/land/building/BuildController.h"
#include "package/land/scene/SceneController.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_DURABILITY = 4112, TEXT_ALL_IS_WELL = 10273, TEXT_IT_BURNS = 10275, TEXT_LOSS = 10278,
              TEXT_FIRE_LEFT = 10279, TEXT_PRICE = 10281, TEXT_IT_IS_DAMAGED = 10284, TEXT_SURE = 10285,
              TEXT_HELP_TITLE = 10286, TEXT_HELP = 10287;

std::int64_t now() { return gameData().getServerTime(); }

double fireRate(const BuffVo& fire) {
    constexpr double PERCENT = 100;
    double byHeroes = 0;
    for (const HeroVo& hero : model<HeroModel>().getDefenseHeroInfoList())
        byHeroes += hero.getSkillAttByType(KING_BURN_SPEED_DOWN);
    // The lord's own attribute counts his talents too.
    const double byAll = static_cast<double>(kingData().getAttrValue(KING_BURN_SPEED_DOWN)) / PERCENT;
    // The larger of the two counts, not their sum. With 10 from the heroes and an attribute of
    // 1500, which makes 15, a fire of 2 a second burns at 2 * 85 / 100 = 1.7.
    const double reduction = std::max(byHeroes, byAll);
    // A reduction above 100 is held at a rate of 0; a negative rate would make the wall grow in
    // the fire.
    return fire.getParamValue() * std::max(PERCENT - reduction, 0.) / PERCENT;
}

}  // namespace

void WallDefenseView::bindAllEvents() {
    BuildPanelView::bindAllEvents();
    bindClick("btn_addWellPoint", [] { ctrl<BuildController>().reqRecoverWall(); });
    bindClick("btn_outFire", &WallDefenseView::onFireOut);
    bindClick("btn_help", [] { ctrl<TipsController>().openTipsHelpView(lang(TEXT_HELP_TITLE), lang(TEXT_HELP)); });
}

void WallDefenseView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::Update_Wall_Info, &WallDefenseView::onWallInfo);
    addGlobalEventHandler(Event::BUFF_DATA_UPDATE, &WallDefenseView::onWallChange);
    addGlobalEventHandler(Event::BUILD_WALL_FIRE_STATE_CHANGE, &WallDefenseView::onWallChange);
}

void WallDefenseView::catchUp() { ctrl<BuildController>().reqWallInfo(); }

void WallDefenseView::initUI() {
    BuildPanelView::initUI();
    setTitle("com_titileName_defensePoint_pictxt.png");
}

void WallDefenseView::active() {
    // What an earlier opening was told must not count for this one; refresh starts no timer until
    // onWallInfo has set _info again.
    _info.reset();
    _timer = 0;
    setVisible("fullScreen_img_bg", ctrl<SceneController>().isInCity());
    // Both stay hidden until tick knows the recover time and shows one of them.
    for (const char* part : {"btn_addWellPoint", "lab_repairTime"}) setVisible(part, false);
    fireGlobalEvent(Event::Top_UI_Visible, false);
    load();
    refresh();
}

void WallDefenseView::deactive() {
    BuildPanelView::deactive();
    fireGlobalEvent(Event::Top_UI_Visible, true);
}

void WallDefenseView::load() {
    // This clears the fire as well, so that one whose buff has gone does not linger. refresh has
    // to follow, as it puts a present fire back.
    _wall = {};
    const CityBuildBaseVo* wall = model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::Wall);
    if (!wall) return;
    // The maximum is the sum of two values of the building; without a wall, both maximum and
    // current stay 0.
    _wall.maximum = wall->getAttrLocalValue(BUILD_WALL_MAX_DEFENSE) + wall->getBuildAttrValue(BUILD_WALL_MAX_DEFENSE);
    _wall.current = wall->getBuildAttrValue(BUILD_WALL_CUR_DEFENSE);
}

void WallDefenseView::refresh() {
    const BuffVo* fire = model<BuffModel>().getBuffByFid(BuffDefine::OnFireBuffType);
    // The values follow the order of the fields in WallState: maximum, current, burning, start,
    // end, rate.
    if (_info && fire)
        _wall = {_wall.maximum, _wall.current, true, fire->getStartTime(), fire->getEndTime(), fireRate(*fire)};
    showLook(_info && (_wall.isBurning || _wall.current != _wall.maximum));
    showFire();
    if (!_info) return;
    // One timer serves the whole opening; later calls find it running. The tick below spares the
    // player the wait for its first turn.
    if (!_timer) _timer = setTimer(1, [this] { tick(); });
    tick();
}

void WallDefenseView::showLook(bool isBroken) {
    setVisible("lab_intact", !isBroken);
    setVisible("lab_repairNotice", isBroken);
    setText("lab_advice", lang(!isBroken ? TEXT_ALL_IS_WELL : _wall.isBurning ? TEXT_IT_BURNS : TEXT_IT_IS_DAMAGED));
    setState("sc_bar", isBroken);
    showDurability();
}

void WallDefenseView::showDurability() {
    // From 1000 at a rate of 0.5, 61 seconds of fire take 30.5, and the remaining 969.5 is rounded
    // up to 970.
    const std::int64_t value = _wall.getDurability(now());
    // Both bars get the value, so that either is right when showLook switches the state of sc_bar.
    for (const char* bar : {"pb_intact", "pb_broken"})
        setProgress(bar, static_cast<double>(value), static_cast<double>(_wall.maximum));
    setText("lab_durability",
            lang(TEXT_DURABILITY) + ":" + std::to_string(value) + "/" + std::to_string(_wall.maximum));
}

void WallDefenseView::showFire() {
    constexpr int MINUTE = 60;
    const std::int64_t left = _wall.fireEnd - now();
    // Without a fire fireEnd is 0 and left is negative, so this covers a wall that does not burn
    // as well as a fire that has run out.
    if (left <= 0) _wall.isBurning = false;
    setVisible("wt_fire", _wall.isBurning);
    setVisible("lab_noFire", _info && !_wall.isBurning);
    setWidgetEnabled("btn_outFire", _wall.isBurning);
    setText("btn_outFire/lab_detail", _info ? lang(TEXT_PRICE, _info->consume_coin) : Markup());
    if (!_wall.isBurning) return;
    setText("lab_fireTime", lang(TEXT_FIRE_LEFT, TimeUtil::getHMSByTime(left)));
    // The rate is per second and is shown per minute: 0.5 becomes 30. Fractions are cut off.
    setText("lab_loss", lang(TEXT_LOSS, static_cast<int>(_wall.rate * MINUTE)));
}

void WallDefenseView::tick() {
    // _info must be set here; refresh calls tick and starts the timer after checking it.
    const std::int64_t wait = _info->recover_time - now();
    setVisible("btn_addWellPoint", wait <= 0);
    setTextOrHide("lab_repairTime", wait > 0 ? TimeUtil::getHMSByTime(wait) : "");
    // Without a fire the durability does not change between two events, so it need not be drawn
    // again.
    if (!_wall.isBurning) return;
    showDurability();
    showFire();
    if (_wall.current == 0) closeUI();
}

void WallDefenseView::onWallInfo(const WallInfo& info) {
    _info = info;
    onWallChange();
}

void WallDefenseView::onWallChange() {
    load();
    refresh();
}

void WallDefenseView::onFireOut() {
    // _info is set here, since the button is enabled while the wall burns and refresh lets it burn
    // just with _info. The price is copied, so that question, label and coin check agree even if a
    // new WallInfo comes in meanwhile.
    const int price = _info->consume_coin;
    // The player passes two steps, this question and then confirmCoins with the price; the request
    // goes out from the latter's callback.
    confirm(
        {.msg = lang(TEXT_SURE, price),
         .okCallBack =
             [this, price] { confirmCoins("moveBuildView", price, "", [] { ctrl<BuildController>().reqFireOut(); }); },
         .okLabel = lang(Texts::CONFIRM),
         .okCustomParam = lang(Texts::PRICE, PathUtil::getMoneyIcon(MoneyType::Coin), price)});
}

}  // namespace corvanth
