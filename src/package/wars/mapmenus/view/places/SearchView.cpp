/*
 * Lets the player choose a kind and a level to look for, then sends the search and closes. active
 * settles the kind and hands it to updateSelect, where taps in the list and guided taps lead too;
 * that refills the list, the tip and the level picker from the settings SceneModel keeps for each
 * kind. A level picked by hand is written back there at once, and search writes back the count of
 * repeats, while _chosen and _last stay in the view to tell a repeated search from a new one.
 */
#include "package/wars/mapmenus/view/places/SearchView.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/Effects.h"
#include "config/Param.h"
#include "config/Params.h"
#include "config/Sounds.h"
#include "config/Texts.h"
#include "config/defines/GameDefine.h"
#include "core/GameMode.h"
#include "core/managers/Audio.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/global/Guidance.h"
#include "package/common/global/model/KingData.h"
#include "package/land/scene/SceneController.h"
#include "platform/widget/CountPicker.h"

namespace corvanth {
namespace {

using namespace SceneDefine::Search_Type;

constexpr int TEXT_MONSTERS = 10151, TEXT_ABOUT_MONSTERS = 10148, TEXT_ABOUT_STRONGHOLDS = 10149, TEXT_STONE = 4107,
              TEXT_IRON = 4108;
constexpr int TEXT_LEVEL = 10133, TEXT_MOST_ATTACKABLE = 10147, TEXT_FIELD_TIP = 10150, TEXT_LOCKED = 10152;
constexpr float FIELD_SCALE = 0.3f;
constexpr int RICHEST_FIELD = WorldGeometry::RICHEST_LAND + WorldGeometry::FIELD_LEVEL_SPREAD;

struct Kind {
    int type, effect;
    float scale;
    int name, tip;                  // of a field, the tip is its long name
    int opensAt = 0, resource = 0;  // a parameter, and the name of what it opens
};
// The rows have to follow the order of the search types from MONSTER to IRON, since updateSelect
// and offerKinds take kind minus MONSTER as a place: FOOD must come out as 2, the third row.
constexpr Kind KINDS[] = {{MONSTER, Effects::MONSTER, 0.75f, TEXT_MONSTERS, TEXT_ABOUT_MONSTERS},
                          {STRONGHOLD, Effects::STRONGHOLD, 0.45f, Texts::STRONGHOLD, TEXT_ABOUT_STRONGHOLDS},
                          {FOOD, SceneDefine::FOOD_EFFECTID, FIELD_SCALE, Texts::FARM, Texts::FOOD_FIELD},
                          {WOOD, SceneDefine::WOOD_EFFECTID, FIELD_SCALE, Texts::LUMBER_MILL, Texts::WOOD_FIELD},
                          {STONE, SceneDefine::STONE_EFFECTID, FIELD_SCALE, Texts::QUARRY, Texts::STONE_FIELD,
                           Params::STONE_OPENS_AT, TEXT_STONE},
                          {IRON, SceneDefine::IRON_EFFECTID, FIELD_SCALE, Texts::IRON_MINE, Texts::IRON_FIELD,
                           Params::IRON_OPENS_AT, TEXT_IRON}};

bool isField(int kind) { return kind >= FOOD; }
// Gives 0 for a kind without a parameter, which leaves it open at city level 0 and up.
int levelToOpen(const Kind& kind) {
    return kind.opensAt ? static_cast<int>(Game->Config.getSystemParam(kind.opensAt)) : 0;
}
SceneModel::SearchInfo settingsOf(int kind) {
    return model<SceneModel>().getSearchInfoByType(kind).value_or(SceneModel::SearchInfo{});
}

}  // namespace

void SearchView::bindAllEvents() {
    bindClick("btn_close", &SearchView::closeUI);
    bindClick("btn_search", &SearchView::search);
    bindEvent("wt_level", &nx::CountPicker::CountChanged, &SearchView::updateSearchlv);
    // Clearing one box ticks the other, so a tap leaves at least one on. Both may be on together.
    for (const auto& [box, other] : {std::pair<Name, Name>{"cb_normal", "cb_activity"}, {"cb_activity", "cb_normal"}})
        bindClick(box, [this, box = box, other = other] {
            if (!isChecked(box)) setChecked(other, true);
        });
}

void SearchView::initUI() { setChecked("cb_normal", true); }

void SearchView::active(int kind) {
    // A kind asked for comes first, then the one chosen earlier in this view, then food.
    updateSelect(kind ? kind : _chosen.kind ? _chosen.kind : FOOD);
    offerKinds();
}

void SearchView::showKinds() {
    showList("lv_searchTypeList", KINDS, [this](Cell entry, const Kind& kind) {
        // The tap handler below keeps copies of both flags, so the list must be filled again once
        // the choice moves; updateSelect does that.
        const bool locked = kingData().mainCityLevel < levelToOpen(kind), chosen = kind.type == _chosen.kind;
        Game->UIUtil.addEffectRo(&entry.get("img_icon"), kind.effect, {.scale = kind.scale});
        entry.setGray("img_icon", locked);
        entry.setVisible("img_lock", locked);
        entry.setVisible("img_select", chosen);
        entry.setText("lab_name", lang(kind.name), chosen ? ColorUtil::YELLOW : ColorUtil::GRAY);
        entry.bindClick([=, this] {
            if (locked) return showTips(lang(TEXT_LOCKED, levelToOpen(kind), lang(kind.resource)));
            if (chosen) return;
            Game->Audio.play(Sounds::TAB);
            updateSelect(kind.type);
        });
    });
}

void SearchView::updateSelect(int kind) {
    const int tip = KINDS[std::clamp<int>(kind, MONSTER, IRON) - MONSTER].tip;
    const int strongestBand = model<SceneModel>().getMaxMonsterLv();
    // Both members are set before the calls below: showKinds marks the entry that matches
    // _chosen.kind, and showLevel and the picker take _maxLv as their upper end.
    _chosen.kind = kind;
    _maxLv = isField(kind) ? RICHEST_FIELD : strongestBand;
    showKinds();
    setText("lab_searchTypeTips", isField(kind) ? lang(TEXT_FIELD_TIP, lang(tip)) : lang(tip));
    setVisible("wt_monsterNode", kind == MONSTER);
    setText("lab_maxMonsterLv", lang(TEXT_MOST_ATTACKABLE, std::min(kingData().monsterlv, strongestBand)));
    showLevel(settingsOf(kind).lv);
    get<nx::CountPicker>("wt_level").show(_chosen.level, 1, _maxLv);
}

void SearchView::updateSearchlv(int level) {
    showLevel(level);
    model<SceneModel>().updateSearchLvByType(_chosen.kind, _chosen.level);
}

void SearchView::showLevel(int level) {
    // The lower bound is applied last, so 1 comes out even if the stored level or _maxLv is 0.
    // With a _maxLv of 20, level 25 becomes 20.
    _chosen.level = std::max(std::min(level, _maxLv), 1);
    setText("rlab_searchLvNum", lang(TEXT_LEVEL, _chosen.level, _maxLv));
}

int SearchView::getKindToSend() const {
    // The boxes matter for MONSTER alone: with the activity box clear it is sent as it is, with
    // both ticked as ALL_MONSTER, with activity alone as ACITIVITY_MONSTER.
    if (_chosen.kind != MONSTER || !isChecked("cb_activity")) return _chosen.kind;
    return isChecked("cb_normal") ? ALL_MONSTER : ACITIVITY_MONSTER;
}

// The same search again asks for the next nearest.
void SearchView::search() {
    auto& world = model<SceneModel>();
    // Another kind or level starts at count 1, the same one goes on from the stored count. Moving
    // from level 5 to 6 of a kind sends 1 and stores 2; searching level 6 again sends 2 and stores
    // 3.
    const bool isAnother = _last && *_last != _chosen;
    const int count = isAnother ? 1 : settingsOf(_chosen.kind).time;
    // Comes before the new count is stored. If only the level changed, both calls write to the
    // same kind, and in the other order the 0 would remain.
    if (isAnother) world.updateSearchTimeByType(_last->kind, 0);
    world.updateSearchTimeByType(_chosen.kind, count + 1);
    _last = _chosen;
    Game->Audio.play(Sounds::SOFT_CLICK);
    ctrl<SceneController>().reqSearchObj(getKindToSend(), _chosen.level, count, guidance().getRunningId());
    closeUI();
}

void SearchView::offerKinds() {
    for (const Kind& kind : KINDS) {
        // The cell is looked up when it is asked for, not held, because updateSelect fills the
        // list anew.
        const auto entry = [this, place = kind.type - MONSTER] { return cellOf(find("lv_searchTypeList"), place); };
        const auto choose = [this, type = kind.type] {
            updateSelect(type);
            offerToGuide(*this, "btn_search");
        };
        offerToGuide(*this, {.find = entry, .onTap = choose, .about = kind.type});
    }
}

}  // namespace corvanth
