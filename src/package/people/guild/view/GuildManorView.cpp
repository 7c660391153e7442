/*
 * Shows one kind of guild building as cards and sets each card by whether its building stands, can
 * be placed, is barred or is locked. A tab leads to choosePage, which sets _type, empties the list
 * and asks the controller for the buildings. The cards are filled only when
 * UpdateGuildManorBuildList reaches refreshBuildItemList, which drops lists of another kind, sorts
 * the rest and hands each building to onBuildItemRefresh. _type ties the two halves together, so
 * it has to be set before the request goes out.
 */
#include "package/people/guild/view/GuildManorView.h"

#include <algorithm>

#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/GuildEvents.h"
#include "core/managers/UIManager.h"
#include "core/utils/PathUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/common/tips/TipsController.h"
#include "package/land/scene/SceneController.h"
#include "package/people/guild/GuildController.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

using namespace GuildDefine;
using namespace MANOR_STATUS;

constexpr int TEXT_MEMBERS = 25191, TEXT_POWER = 25192, TEXT_OTHER_CONDITION = 25193;
constexpr int TEXT_CONDITIONS = 513108;
constexpr int TEXT_ABOUT_TERRITORY = 25194;
constexpr int TEXT_ORE_OPENS = 25250, TEXT_CANNON_OPENS = 25251, TEXT_TOWER_OPENS = 25252,
              TEXT_STOREHOUSE_OPENS = 25253;
enum Condition { MEMBERS = 1, POWER };
// The values go to sc_look as its state, so another order here changes how the cards look.
enum Look { STANDING, PLACEABLE, BARRED, LOCKED };

Markup conditionText(const GuildBuildCondition& condition, std::string_view color, std::string_view beforePower) {
    if (condition.type == POWER) return lang(TEXT_POWER, Markup(std::string(beforePower)), color, condition.value);
    return lang(condition.type == MEMBERS ? TEXT_MEMBERS : TEXT_OTHER_CONDITION, color, condition.value);
}

std::string conditionsOf(const GuildBuildRow& row) {
    std::string text;
    for (const GuildBuildCondition& condition : row.pre_building) {
        // A condition that is neither MEMBERS nor POWER counts as 0 reached, so with a positive
        // value it stays red. Reaching the value exactly is enough: 30 members against 30 give
        // green, 29 give red.
        const std::int64_t reached = condition.type == MEMBERS ? model<GuildModel>().getGuildMemberNum()
                                     : condition.type == POWER ? kingData().guild.guildFight
                                                               : 0;
        text += conditionText(condition, reached < condition.value ? "#ed2f2d" : "#5dd55a", "<br/>");
    }
    return text;
}

void showTipsHeil(const GuildManorVo& building) {
    Markup text;
    // A fortress lists its own conditions from the config, without those of value 0. Other kinds
    // get one fixed text each, and what is no ore, cannon or tower gets the storehouse text.
    if (building.isFortress()) {
        for (const GuildBuildCondition& condition : building.cfg->pre_building)
            if (condition.value > 0) text += conditionText(condition, "#aaaaaa", "");
    } else {
        text = lang(building.isSuperOre() ? TEXT_ORE_OPENS
                    : building.isCannon() ? TEXT_CANNON_OPENS
                    : building.isTower()  ? TEXT_TOWER_OPENS
                                          : TEXT_STOREHOUSE_OPENS);
    }
    ctrl<TipsController>().openTipsHelpView(lang(TEXT_CONDITIONS), setRichTextCenter(text));
}

// One super ore stands at a time.
void setGuildBuildResState(std::vector<GuildManorVo>& ores) {
    // With nothing placed, or no ores at all, nothing is barred. Otherwise NOT_PLACED, standing,
    // NOT_PLACED becomes UNAVAILABLE, standing, UNAVAILABLE.
    if (std::ranges::all_of(ores, [](const GuildManorVo& ore) { return ore.status == NOT_PLACED; })) return;
    for (GuildManorVo& ore : ores)
        if (ore.status == NOT_PLACED) ore.status = UNAVAILABLE;
}

void onBuildItemRefresh(Cell card, const GuildManorVo& building, bool followsAnOpenOne) {
    // isOpen is tested first, so a locked building is LOCKED whatever its status. A status other
    // than NOT_PLACED and UNAVAILABLE counts as STANDING.
    const Look look = !building.isOpen                 ? LOCKED
                      : building.status == NOT_PLACED  ? PLACEABLE
                      : building.status == UNAVAILABLE ? BARRED
                                                       : STANDING;
    // The conditions take the place of the icon, and only on a locked fortress that comes right
    // after an open one.
    const bool showsConditions = look == LOCKED && building.isFortress() && followsAnOpenOne;
    card.setState("sc_look", look);
    card.setText("lab_name", building.name);
    card.setImage("img_icon", PathUtil::getGuildManorPath(building.cfg->icon));
    card.setVisible("img_icon", !showsConditions);
    card.setVisible("wt_conditions", showsConditions);
    if (showsConditions) card.setText("rlab_conditions", conditionsOf(*building.cfg));
    for (const Cell::Name picture : {"img_ground", "img_icon"}) card.setGray(picture, look == BARRED || look == LOCKED);

    card.setText("rlab_position", lang(Texts::POSITION, building.tile.x, building.tile.y));
    card.setText("rlab_state", building.getBuildStateStr());
    card.setText("rlab_value", building.getBuildValueStr());
    card.setText("btn_place", getPlacingText(building.cfg->subtype));
    // The click keeps its own copy of the tile and nothing of the view, so the jump still has its
    // target once the dialogs are closed.
    card.bindClick("btn_position", [tile = building.tile] {
        Game->UI.closeAllDialogOpenUI();
        ctrl<SceneController>().gotoTilePoint(tile, true);
    });
    card.bindClick("btn_place", [id = building.buildID] { ctrl<GuildController>().placeGuildBuildHander(id); });
    card.bindClick("btn_whyBarred", [] { showTips(lang(Texts::ONE_ORE_AT_A_TIME)); });
    card.bindClick("btn_whyLocked", [building] { showTipsHeil(building); });
}

}  // namespace

void GuildManorView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateGuildManorBuildList, &GuildManorView::refreshBuildItemList);
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildManorView::closeUI);
}

void GuildManorView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("com_titleName_guildManor_pictxt.png");
    for (int place = 1; const ManorTab& tab : GUILD_MANOR_TAB_LIST)
        setImage("img_tab" + std::to_string(place++), PathUtil::getGuildManorPath(tab.tabIcon));
}

void GuildManorView::active(int index) {
    showTabs({"wt_tab1", "wt_tab2", "wt_tab3"}, index - 1, [this](int place) { choosePage(place); });
}

void GuildManorView::choosePage(int place) {
    _type = GUILD_MANOR_TAB_LIST[place].tabIndex;
    get<nx::ListView>("pgv1").forgetPlace();
    // Clears the cards of the former tab, which would otherwise stay under the new one until the
    // answer comes.
    showCells("pgv1", 0, [](Cell, int) {});
    setText("rlab_des",
            lang(_type == GUILD_MANOR_BUILD_TYPE::STOREHOUSE ? Texts::ABOUT_GUILD_STOREHOUSE : TEXT_ABOUT_TERRITORY));
    catchUp();
}

void GuildManorView::catchUp() { ctrl<GuildController>().reqGuildBuildListGet(_type); }

// The lists of all types come by themselves when a building changes.
void GuildManorView::refreshBuildItemList(const SC_GUILD_BUILD_LIST_GET& list) {
    std::vector<GuildManorVo> buildings(list.build_list.begin(), list.build_list.end());
    // The first building speaks for the kind of the whole list. The empty test must come first,
    // since front() needs an element.
    if (buildings.empty() || buildings.front().cfg->type != _type) return;
    std::ranges::stable_sort(buildings, {}, [](const GuildManorVo& building) { return building.cfg->oder; });
    if (_type == GUILD_MANOR_BUILD_TYPE::SUPER_ORE) setGuildBuildResState(buildings);
    const bool isAlone = buildings.size() == 1;
    auto& cards = get<nx::ListView>("pgv1");
    cards.setColumns(isAlone ? 1 : 2);
    cards.setItemKinds([isAlone](int) { return isAlone ? "wt_onlyCard" : "wt_card"; });
    showCells("pgv1", static_cast<int>(buildings.size()), [buildings](Cell card, int index) {
        // This relies on the sort above. With fortresses open, open, locked, locked, the third
        // card shows its conditions and the fourth only its gray icon.
        onBuildItemRefresh(card, buildings[index], index == 0 || buildings[index - 1].isOpen);
    });
}

}  // namespace corvanth
