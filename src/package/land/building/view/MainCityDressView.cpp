/*
 * Lets the player browse city skins in a carousel, see each in a city or a world scene, and use an
 * item that grants it or put it on. showSkins() builds the list for the open sub-tab, and select()
 * then fills in what belongs to one skin: pictures, bonuses, item and ownership. _selected and
 * _item are the shared state that the buttons act on. After a request, the events for dress, bag
 * and city body lead to the refresh methods, which read the current data again.
 */
#include "package/land/building/view/MainCityDressView.h"

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "config/defines/BuildDefine.h"
#include "config/rows/BuildingRows.h"
#include "config/rows/ItemRows.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/events/CityEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/utils/BonusText.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/Common.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/global/GlobalController.h"
#include "package/common/global/model/KingData.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/BagController.h"
#include "package/goods/bag/model/InBag.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_NOT_OPEN = 25196, TEXT_HELP = 77001, TEXT_HELP_TITLE = 77002, TEXT_DAYS = 77023,
              TEXT_FOR_GOOD = 77024, TEXT_STOCK_OF_DAYS = 77025, TEXT_STOCK_FOR_GOOD = 77026, TEXT_DURATION = 77038,
              TEXT_NO_ITEM = 77110, TEXT_OWNED_FOR_GOOD = 77111;

// Hands out the table's own row: select() and fillCard() compare rows with _selected by address,
// so a copy would not count as the chosen skin.
const CityDressRow& skinRow(int id) { return Game->Config.getConfig<CityDressRow>(id); }
const ItemRow& itemRow(int id) { return Game->Config.getConfig<ItemRow>(id); }

// The second effect parameter is a time in seconds: 604800 / 86400 gives 7 days. The result is a
// double, so 43200 gives 0.5, which still counts as limited.
double daysOf(int item) {  // 0: for good
    constexpr double DAY = 86400;
    return itemRow(item).effect_param.at(1) / DAY;
}

std::string durationText(int item) {
    return lang(TEXT_DURATION) + ":" + (daysOf(item) > 0 ? lang(TEXT_DAYS, daysOf(item)) : lang(TEXT_FOR_GOOD));
}

// The full list takes keys from 1 to table.count(): when that is 12, key 12 is listed and key 101
// is left out. The stable sort keeps table order among skins of equal order.
std::vector<int> listSkins(bool ownedOnly) {
    std::vector<int> skins;
    const Table<CityDressRow>& table = Game->Config.getConfig<CityDressRow>();
    for (const CityDressRow& row : table)
        if (ownedOnly ? kingData().getCityDressVoById(row.key) != nullptr : row.key >= 1 && row.key <= table.count())
            skins.push_back(row.key);
    std::ranges::stable_sort(skins, {}, [](int id) { return skinRow(id).order; });
    return skins;
}

// The first that the player has, else the first.
int firstItem(const CityDressRow& skin) {
    const auto held = std::ranges::find_if(skin.item_id, [](const DressItem& item) { return inBag(item.tid) > 0; });
    return held != skin.item_id.end() ? held->tid.id : skin.item_id.empty() ? 0 : skin.item_id.front().tid.id;
}

std::string valueText(const DressAttr& bonus) { return bonusText(bonus.parm_type, bonus.value, Texts::MINUTES); }

// Takes its own copy, since hidden bonuses are erased and the caller's list belongs to the config
// row. A show of 0 hides a bonus; otherwise it is the text id of its line.
void showBonuses(Cell panel, std::vector<DressAttr> bonuses) {
    std::erase_if(bonuses, [](const DressAttr& bonus) { return !bonus.show; });
    panel.setVisible("lab_none", bonuses.empty());
    panel.showList("wt_lines", bonuses, [](Cell line, const DressAttr& bonus) {
        line.setText("lab_bonus", lang(bonus.show, ColorUtil::getGreenTxt(valueText(bonus))));
    });
}

// The one in the middle stands higher, at full size.
void raiseCard(nx::Widget& card, float distance) {
    constexpr float SMALL = 0.8f, RISE = 20;
    // Distance 0 gives scale 1 and y 10, 0.5 gives 0.9 and 0, and 1 or more gives 0.8 and -10; the
    // clamp keeps cards farther out from shrinking or moving on.
    const float nearness = std::max(1 - distance, 0.f);
    card.setScale(SMALL + (1 - SMALL) * nearness);
    card.setY(RISE * (nearness - 0.5f));
}

EffectOptions placed(BuildDefine::Point offset, double scale) {
    return {.offsetX = offset.x, .offsetY = offset.y, .scale = static_cast<float>(scale)};
}

}  // namespace

void MainCityDressView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    const auto onIndex = [this](int index) { select(index); };
    // Passing and chosen cards both go to select(), so the details follow the carousel while it
    // moves; select() returns at once when the skin is already the selected one.
    _carousel.attach(get<nx::ListView>("lv_skins"), {.fill = [this](Cell cell, int index) { fillCard(cell, index); },
                                                     .place = raiseCard,
                                                     .onPassing = onIndex,
                                                     .onChosen = onIndex});
    bindClick("btn_left", [this] { _carousel.step(-1); });
    bindClick("btn_right", [this] { _carousel.step(+1); });
    bindClick("tab_1/btn_down", [this] { active(); });
    for (const char* tab : {"tab_2/btn_up", "tab_3/btn_up", "tab_4/btn_up"})
        bindClick(tab, [] { showTips(lang(TEXT_NOT_OPEN)); });
    bindClick("btn_city", [this] { showWorldView(true); });
    bindClick("btn_world", [this] { showWorldView(false); });
    bindClick("btn_chooseItem", &MainCityDressView::openItemChoice);
    bindClick("btn_use", &MainCityDressView::onBtnUse);
    bindClick("btn_source", [this] { ctrl<TipsController>().openItemSourceTips(_item); });
    bindClick("btn_wear", [this] { ctrl<GlobalController>().reqSetCityDress(_selected->key); });
    bindClick("btn_help", [] { ctrl<TipsController>().openTipsHelpView(lang(TEXT_HELP_TITLE), lang(TEXT_HELP)); });
}

void MainCityDressView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UPDATE_CITY_DRESS_INFO, &MainCityDressView::onDressChange);
    addGlobalEventHandler(Event::bagUpdate, &MainCityDressView::refreshSelectItem);
    addGlobalEventHandler(Event::UPDATE_KINGCITYBODY, &MainCityDressView::refreshOwnership);
}

void MainCityDressView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("mainCityDress_title.png");
    showWorldView(false);
}

void MainCityDressView::active() {
    showTabs({"tab_all", "tab_owned"}, ALL, [this](int tab) { showSubTab(tab); });
}

// The carousel

void MainCityDressView::showSubTab(int tab) {
    _subTab = tab;
    setState("sc_panel", tab);
    showSkins({});
}

void MainCityDressView::showSkins(std::optional<int> chosen) {
    _skins = listSkins(_subTab == OWNED);
    // An empty optional equals no key, so it falls to index 0, as does a skin that the list no
    // longer holds.
    const auto found = std::ranges::find(_skins, chosen);
    const int index = found == _skins.end() ? 0 : static_cast<int>(found - _skins.begin());
    // Clears _selected, or select() would take the skin from before as already shown and return
    // without filling the panels.
    showPictures(nullptr);
    _carousel.show(static_cast<int>(_skins.size()), index);
    for (const char* part : {"wt_bonuses", "sc_panel"}) setVisible(part, !_skins.empty());
    setText("lab_des", _skins.empty() ? lang(Texts::NOTHING_HERE) : Markup());
    if (!_skins.empty()) select(index);
}

void MainCityDressView::fillCard(Cell cell, int index) const {
    const CityDressRow& skin = skinRow(_skins.at(index));
    cell.setState("img_quality", skin.quality);
    cell.setImage("img_icon", PathUtil::getMainCityDressIcon(skin.key));
    cell.setText("lab_name", lang(skin.name), &skin == _selected ? ColorUtil::YELLOW : ColorUtil::GRAY);
}

void MainCityDressView::select(int index) {
    const CityDressRow& skin = skinRow(_skins.at(index));
    if (&skin == _selected) return;
    // _selected has to change before the refill, because fillCard() colours the name of the
    // selected skin by it.
    showPictures(&skin);
    _carousel.refill();
    setText("lab_des", lang(skin.language_id));
    showBonuses(cell("wt_own"), skin.own_attr);
    showBonuses(cell("wt_wear"), skin.wear_attr);
    _item = firstItem(skin);
    refreshSelectItem();
    refreshOwnership();
}

// Takes the former skin's effects off both scenes before it adds the new ones, so that they do not
// pile up; null just clears them and leaves nothing selected.
void MainCityDressView::showPictures(const CityDressRow* skin) {
    if (const CityDressRow* before = std::exchange(_selected, skin)) {
        Game->UIUtil.removeEffect(find("wt_city"), before->inside_show);
        Game->UIUtil.removeEffect(find("wt_world"), before->outside_show);
    }
    if (!skin) return;
    const auto& places = BuildDefine::MAIN_CITY_DRESS_DATA;
    // Places are indexed by skin key: with 5 entries, key 4 has its own offset and scale, while
    // key 5 is shown with default options.
    const BuildDefine::MainCityDress* place = skin->key < std::ssize(places) ? &places[skin->key] : nullptr;
    Game->UIUtil.addEffect(find("wt_city"), skin->inside_show,
                           place ? placed(place->cityOffset, place->cityScale) : EffectOptions{});
    Game->UIUtil.addEffect(find("wt_world"), skin->outside_show,
                           place ? placed(place->worldOffset, place->worldScale) : EffectOptions{});
}

void MainCityDressView::showWorldView(bool isWorld) {
    setState("sc_view", isWorld);
    setImage("img_stage", PathUtil::getJpgPath(isWorld ? "mainCityDress_worldBg" : "mainCityDress_cityBg"));
    setVisible("wt_city", !isWorld);
    setVisible("wt_world", isWorld);
}

// Having it

void MainCityDressView::refreshSelectItem() {
    setVisible("wt_item", _item);
    if (!_item) return;
    const Markup name = lang(itemRow(_item).name1), stock = ColorUtil::getYellowTxt(inBag(_item));
    setText("lab_duration", durationText(_item));
    setText("lab_stock", daysOf(_item) > 0 ? lang(TEXT_STOCK_OF_DAYS, name, daysOf(_item), stock)
                                           : lang(TEXT_STOCK_FOR_GOOD, name, stock));
}

void MainCityDressView::refreshOwnership() {
    // Events can arrive while nothing is selected, as on an owned tab with no skins.
    if (!_selected) return;
    setState("sc_use", kingData().ownsDressForGood(_selected->key));
    setState("sc_wear", kingData().kingCityBodyTid == _selected->key);
    const CityDress* owned = kingData().getCityDressVoById(_selected->key);
    // A limit time counts down, an owned skin with limit time 0 reads as for good, and a skin not
    // owned leaves the label empty.
    if (owned && owned->limit_time)
        countdown("lab_limit", owned->limit_time, {.text = TimeUtil::getRemainTime6});
    else
        setText("lab_limit", owned ? lang(TEXT_FOR_GOOD) : Markup());
}

void MainCityDressView::openItemChoice() {
    showList("wt_choices", _selected->item_id, [this](Cell choice, const DressItem& item) {
        const bool isChosen = item.tid == _item;
        choice.setText("lab_choice", durationText(item.tid), isChosen ? ColorUtil::BLACK : ColorUtil::WHITE);
        choice.setVisible("img_mark", isChosen);
        // tid is copied because item is just a parameter of the filling call, while the click
        // comes later. The choice holds until select() next fills the panel; a bag update does not
        // replace it.
        choice.bindClick([this, tid = item.tid] {
            _item = tid;
            refreshSelectItem();
            hidePropPanel();
        });
    });
    showPropPanel(get("wt_choicePanel"));
}

// An empty stack is reported first. The item's first effect parameter is the skin it grants,
// checked so that no item is spent on a skin already owned for good.
void MainCityDressView::onBtnUse() {
    const ItemRef stack = model<BagModel>().getBagItemNumByTID(_item).item;
    if (!stack) return showTips(lang(TEXT_NO_ITEM));
    if (kingData().ownsDressForGood(itemRow(_item).effect_param.at(0)))
        return confirm({.msg = lang(TEXT_OWNED_FOR_GOOD), .isShowCancel = false});
    ctrl<BagController>().reqUscByID(stack->id, 1);
}

void MainCityDressView::onDressChange() {
    // Ownership decides what the owned tab lists, so it is rebuilt, staying at the same skin where
    // that is still there; the full list does not depend on ownership.
    if (_subTab == OWNED) showSkins(_selected ? std::optional(_selected->key) : std::nullopt);
    refreshOwnership();
}

}  // namespace corvanth
