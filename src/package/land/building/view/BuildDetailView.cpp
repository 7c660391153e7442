/*
 * Fills a page with two tabs for one building: its present effects and a table of its levels.
 * Opening stores the record, sets texts and buttons, shows the first tab and then starts to watch
 * for changes. Tab changes and state changes both pass through setDetailType, which closes the
 * page once the building has no type data. The table's header settles the number of columns in
 * _columns, and the level rows, which the list asks for through a callback, are filled to that
 * number. Cell callbacks check the record first, because it may be gone by then.
 */
#include "package/land/building/view/BuildDetailView.h"

#include <array>

#include "config/Texts.h"
#include "config/defines/BuildDefine.h"
#include "config/rows/BuildingRows.h"
#include "core/events/CityEvents.h"
#include "core/mvc/TipsMessage.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/PathUtil.h"
#include "package/land/building/BuildController.h"
#include "package/land/building/view/BuildTexts.h"
#include "platform/widget/ListView.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_STOP_TRAINING = 4505, TEXT_STOP_REMOVING = 4506, TEXT_STOP_UPGRADE = 4507, TEXT_STOP_HEALING = 4508,
              TEXT_STOP_RESEARCH = 4509;
constexpr int TEXT_REMOVE = 4218, TEXT_EFFICIENCY = 4224, TEXT_HIGHEST = 4262, TEXT_FIGHT = 8202;

struct Work {
    bool (CityBuildBaseVo::*runs)() const;
    int cancelText;
};
// The order is the priority: cancelText stops at the first work that runs, so training hides an
// upgrade that runs beside it.
constexpr std::array<Work, 5> WORKS{{{&CityBuildBaseVo::isTraining, TEXT_STOP_TRAINING},
                                     {&CityBuildBaseVo::isRemoving, TEXT_STOP_REMOVING},
                                     {&CityBuildBaseVo::isLevup, TEXT_STOP_UPGRADE},
                                     {&CityBuildBaseVo::isCuring, TEXT_STOP_HEALING},
                                     {&CityBuildBaseVo::isStudying, TEXT_STOP_RESEARCH}}};

int cancelText(const CityBuildBaseVo& record) {  // 0 when idle
    for (const Work& work : WORKS)
        if ((record.*work.runs)()) return work.cancelText;
    return 0;
}

// What a level's row shows, left to right: a column of its own, or an effect.
struct Column {
    int key;
    // Null for the level, fight and efficiency columns, which levelText fills from the level's row
    // instead.
    const BuildingEffect* effect = nullptr;
};

std::vector<Column> getEffectListInMoreDetail(int type, int level, bool withEfficiency) {
    std::vector<Column> columns{{BuildDefine::BUILD_EFFECT_LEV}, {BuildDefine::BUILD_EFFECT_FIGHT}};
    const bool isTower = type == BUILD_TYPE::BeaconTower;
    if (isTower || (withEfficiency && type == BUILD_TYPE::King)) columns.push_back({BuildDefine::BUILD_EFFECT_EFF});
    // The tower's columns end here at three: level, fight and efficiency. Its single effects are
    // not looked up.
    if (isTower) return columns;
    for (const BuildingEffect& effect : model<BuildModel>().getBuildLevupEffectList(type, level))
        columns.push_back({effect.effect_id, &effect});
    return columns;
}

std::string headerText(int key) {
    switch (key) {
        case BuildDefine::BUILD_EFFECT_LEV:
            return lang(Texts::LEVEL);
        case BuildDefine::BUILD_EFFECT_FIGHT:
            return lang(TEXT_FIGHT);
        case BuildDefine::BUILD_EFFECT_EFF:
            return lang(TEXT_EFFICIENCY);
        default:
            // Army effects stand under the efficiency heading because levelText gives them a
            // description and not a number.
            return BuildDefine::isArmyEffecType(key) ? lang(TEXT_EFFICIENCY)
                                                     : model<BuildModel>().getBuildEffectName(key);
    }
}

std::string levelText(const Column& column, const BuildingLevelRow& row) {
    if (column.key == BuildDefine::BUILD_EFFECT_LEV) return std::to_string(row.level);
    if (column.key == BuildDefine::BUILD_EFFECT_FIGHT) return std::to_string(row.power);
    const BuildingEffect* effect = column.effect;
    // The efficiency column brings no effect along, so it borrows the first one of the level; a
    // level without effects leaves the cell empty.
    if (column.key == BuildDefine::BUILD_EFFECT_EFF) effect = row.effect.empty() ? nullptr : &row.effect.front();
    if (!effect) return {};
    if (column.key == BuildDefine::BUILD_EFFECT_EFF || BuildDefine::isArmyEffecType(column.key))
        return effect->effect_more_des ? lang(effect->effect_more_des) : std::string();
    return BuildTexts::value(effect->effect_value, model<BuildModel>().getBuildEffect(column.key));
}

// Every row has as many cells as the header, so that they stand below each other.
void fillRow(nx::Widget& row, const std::vector<std::string>& texts, std::size_t columns,
             const nx::ColourValue* color) {
    constexpr std::string_view CELL = "detailvalue";
    // Cells are named from 1, and the first must exist, as missing ones are cloned from it. With 2
    // cells and 4 columns, cells 3 and 4 are added and the loop ends at 5. With 5 cells and 3
    // columns, cells 4 and 5 are hidden and it ends at 6.
    for (std::size_t i = 1;; ++i) {
        const std::string name = std::string(CELL) + std::to_string(i);
        auto* cell = row.find<nx::Label>(name);
        if (!cell && i > columns) return;
        if (!cell) {
            nx::WidgetRef copy = row.get(std::string(CELL) + "1").clone(name);
            row.addChild(copy);
            cell = static_cast<nx::Label*>(copy.get());
        }
        cell->setVisible(i <= columns);
        // Cells beyond the given texts are blanked, so that nothing from an earlier filling stays
        // in them.
        cell->setText(i <= texts.size() ? texts[i - 1] : std::string());
        if (color) cell->setTextColor(*color);
    }
}

}  // namespace

void BuildDetailView::bindAllEvents() {
    BuildPanelView::bindAllEvents();
    bindClick("btn_remove", &BuildDetailView::onRemoveClick);
    bindClick("btn_replace", &BuildDetailView::onReplaceClick);
}

void BuildDetailView::initUI() {
    BuildPanelView::initUI();
    setTitle("com_titleName_detail_pictxt.png");
}

void BuildDetailView::active(const std::shared_ptr<CityBuildBaseVo>& record) {
    _buildVo = record;
    setText("lab_name", BuildTexts::nameAndLevel(*record));
    setText("lab_des", record->getBuildDes());
    refreshBtnType();
    showTabs({"simg_detail", "simg_moredetail"}, DETAIL, [this](int tab) { setDetailType(Tab(tab)); });
    // Showing the first tab can close the page by way of setDetailType, and a closed page must not
    // start watching.
    if (!_buildVo) return;
    jumpToBuild();
    watch(*record, Event::UPDATE_BUILD_STATE, &BuildDetailView::onStateChange);
    // effectValue takes some values from the total over the whole type, so a change in another
    // building of this type alters what is shown here.
    for (CityBuildBaseVo* building : model<BuildModel>().getBuildVosByBuildType(record->getBuildType())) {
        watch(*building, Event::UPDATE_BUILD_ATTR, &BuildDetailView::onEffect);  // some are sums
        watch(*building, Event::UPDATE_BUILD_BUILDLVL, &BuildDetailView::onEffect);
    }
}

void BuildDetailView::onStateChange() {
    setText("lab_name", BuildTexts::nameAndLevel(*_buildVo));
    refreshBtnType();
    // The container's state, set by setDetailType, is the only record of the open tab, so the same
    // tab is drawn again.
    setDetailType(Tab(get<nx::StateContainer>("sc_content").getState()));
}

void BuildDetailView::onEffect() {
    // refreshDetailList dereferences the row of the type without a check, so a building without
    // type data must not get there.
    if (_buildVo->getTypeConfigData()) refreshDetailList();
}

void BuildDetailView::refreshBtnType() {
    const int cancel = cancelText(*_buildVo);
    // Running work can be cancelled even where the building itself cannot be removed, so either
    // one shows the button.
    const bool canRemove = cancel || _buildVo->getCanRemove();
    setText("btn_remove", lang(cancel ? cancel : TEXT_REMOVE));
    setVisible("btn_remove", canRemove);
    setVisible("btn_replace", _buildVo->getCanMove());
    setVisible("wt_buttons", canRemove || _buildVo->getCanMove());
}

void BuildDetailView::setDetailType(Tab tab) {
    if (!_buildVo->getTypeConfigData()) return closeUI();  // it has been removed
    setState("sc_content", tab);
    tab == DETAIL ? refreshDetailList() : refreshMoreDetailList();
}

// What it does now

void BuildDetailView::refreshDetailList() {
    const BuildModel& buildings = model<BuildModel>();
    const int type = _buildVo->getBuildType(), level = _buildVo->getBuildLev();
    const BuildingTypeRow& row = *buildings.getBuildTypeCfg(type);
    // A text takes the place of the effects: the highest-level text at the top level if the row
    // asks for it, else the row's own description. 0 means that there is none and the effects are
    // listed.
    const int text = _buildVo->isMaxLev() && row.isShowMaxLevTxt == 1 ? TEXT_HIGHEST : int(row.detailDes);
    setTextOrHide("lab_txt", text ? lang(text) : Markup());
    setVisible("wt_words", text);
    setImage("img_building", PathUtil::getBuildIcon(type));
    setVisible("img_building", !_buildVo->isKingHome());
    setVisible("img_palace", _buildVo->isKingHome());

    std::vector<int> effects;
    if (!text) {
        // An effect is listed if this level has an entry for it or if it is a total, which
        // effectValue gets without such an entry.
        for (const int effect : row.effect)
            if (buildings.getEffectCfgData(type, level, effect) || BuildDefine::totalEffectPart(effect))
                effects.push_back(effect);
    }
    // Also called with an empty list when a text is shown, so that effects listed earlier do not
    // stay beside it.
    showList("lv_detail", effects, &BuildDetailView::showEffect);
}

void BuildDetailView::showEffect(Cell c, int effect) {
    if (!_buildVo) return;  // a list may roll on while its page closes
    const BuildModel& buildings = model<BuildModel>();
    const EffectLanguageRow* text = buildings.getBuildEffect(effect);
    const BuildingEffect* entry = buildings.getEffectCfgData(_buildVo->getBuildType(), _buildVo->getBuildLev(), effect);
    // In an army building such an effect is told by the description of its entry alone, so the
    // title changes and the value stays empty.
    const bool isSoldier = _buildVo->isArmyBuildType() && BuildDefine::isArmyEffecType(effect);

    std::string title = buildings.getBuildEffectName(effect);
    if (isSoldier) title = entry && entry->effect_des ? lang(entry->effect_des) : Markup();
    c.setText("lab_title", title);
    c.setText("lab_value", isSoldier ? std::string() : effectValue(effect));
    c.setImage("img_icon", text ? PathUtil::getIconPath(text->icon + ".png") : "");
    // An effect without a language row has no icon and no explanation, and its tips button is
    // hidden.
    const int explained = text ? int(text->des_detail) : 0;
    c.setVisible("btn_tips", explained);
    c.bindClick("btn_tips", [this, explained] { confirm({.msg = lang(explained), .isShowCancel = false}); });
}

std::string BuildDetailView::effectValue(int effect) const {
    const BuildModel& buildings = model<BuildModel>();
    const EffectLanguageRow* text = buildings.getBuildEffect(effect);
    const int part = BuildDefine::totalEffectPart(effect), type = _buildVo->getBuildType();
    // The base is the total over all buildings of the type for a total effect, else this
    // building's own value. The bonus follows in green: a base of 1500 and a bonus of 250 in a
    // percentage effect read as 15 and 2.5 percent.
    const std::int64_t base = part ? buildings.getBuildTotalAttr(type, part) : _buildVo->getAttrLocalValue(effect);
    const std::int64_t bonus = _buildVo->getBuildAttrValue(effect);
    return ColorUtil::getWhiteTxt(BuildTexts::value(base, text)) +
           ColorUtil::getColorTxt("+" + BuildTexts::value(bonus, text), "#00ff00");
}

// What each level gives

void BuildDetailView::refreshMoreDetailList() {
    const BuildModel& buildings = model<BuildModel>();
    const int type = _buildVo->getBuildType(), level = _buildVo->getBuildLev();
    auto& list = get<nx::ListView>("pgv_moredetail");
    nx::Widget& row = get(_buildVo->isBeaconTowerBuildType() ? "wt_moredetail_item2" : "wt_moredetail_item");
    list.setItemTemplate(&row);

    std::vector<std::string> titles;
    for (const Column& column : getEffectListInMoreDetail(type, 1, true)) titles.push_back(headerText(column.key));
    // Must be set before showCells, whose callback hands it to fillRow for each level.
    _columns = titles.size();
    // The list counts from 0 and levels from 1.
    showCells("pgv_moredetail", buildings.getBuildMaxLev(type), [this](Cell c, int index) { showLevel(c, index + 1); });

    nx::Widget& place = get("wt_header");
    // Each refresh clones a new header, so the former one has to go first.
    place.removeAllChildren();
    const nx::WidgetRef header = row.clone("header");  // as wide as the list has made the row
    header->setVisible(true);
    place.addChild(header);
    fillRow(*header, titles, _columns, nullptr);

    const float pitch = list.getInnerSize().height / static_cast<float>(list.getItemCount());
    // With a pitch of 40, level 10 has its middle at 9.5 * 40 = 380; in a list 300 high the offset
    // is 380 - 150 = 230.
    list.setOffset((static_cast<float>(level) - 0.5f) * pitch - list.getHeight() / 2);  // the present one in the middle
}

void BuildDetailView::showLevel(Cell c, int level) {
    if (!_buildVo) return;
    const int type = _buildVo->getBuildType();
    const BuildingLevelRow& config = *model<BuildModel>().getCityBuildConfigByLev(type, level);
    std::vector<std::string> texts;
    for (const Column& column : getEffectListInMoreDetail(type, level, false))
        texts.push_back(levelText(column, config));
    // The present level stands out in yellow. Rows of the tower get no colour here and keep that
    // of their template.
    const nx::ColourValue& color = level == _buildVo->getBuildLev() ? ColorUtil::YELLOW : ColorUtil::GRAY;
    fillRow(c.root(), texts, _columns, _buildVo->isBeaconTowerBuildType() ? nullptr : &color);
}

// The buttons

void BuildDetailView::onRemoveClick() {
    // The test that words the button also picks the request: running work is cancelled, and an
    // idle building is removed.
    const int operation = cancelText(*_buildVo) ? BUILD_OPERATION::Cancel : BUILD_OPERATION::Remove;
    ctrl<BuildController>().reqBuildOperation(*_buildVo, operation);
    closeUI();
}

void BuildDetailView::onReplaceClick() {
    ctrl<BuildController>().startMoveBuildOpt(_buildVo->getLandId());
    closeUI();
}

}  // namespace corvanth
