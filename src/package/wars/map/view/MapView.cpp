/*
 * Runs the mini map's filters and switches, while MiniMapScene draws the picture. The two are
 * joined by global events: a button changes this screen's widgets and fires an event to which the
 * scene responds, and the scene reports a chosen tile through the callback given to it. The scene
 * exists from active() to deactive(), and it has to be built before the first events are fired, or
 * it would miss its starting state.
 */
#include "package/wars/map/view/MapView.h"

#include "config/Lang.h"
#include "config/Texts.h"
#include "core/events/MainUIEvents.h"
#include "core/utils/ColorUtil.h"
#include "package/land/scene/SceneController.h"
#include "package/people/guild/GuildController.h"
#include "package/wars/map/view/MiniMapScene.h"

namespace corvanth {
namespace {

using namespace MapDefine::AllianceState;

constexpr int TEXT_MEMBERS = 10184, TEXT_HERE = 506301;
struct FilterEntry {
    Filter type;
    const char* icon;
    int text;
};
// The buttons appear in this order, and each type is the number sent to the scene as its filter.
constexpr FilterEntry FILTERS[] = {{Total, "totalIcon.png", Texts::ALL},
                                   {Self_City, "self_city.png", Texts::MY_CITY},
                                   {Leader_City, "allianceLeader.png", Texts::LEADER},
                                   {Member, "allianceMember.png", TEXT_MEMBERS},
                                   {Alliance_Fort, "allianceFort.png", Texts::GUILD_FORTRESS},
                                   {Cur_Pos, "cur_point.png", TEXT_HERE}};

}  // namespace

MapView::MapView() = default;
MapView::~MapView() = default;

void MapView::bindAllEvents() {
    root().setTouchEnabled(false);  // the picture below takes what the buttons leave
    bindClick("wt_close", [this] { closeUI(); });
    bindClick("wt_showForce", [this] { showForce(true); });
    bindClick("wt_coordInfo", [this] { showForce(false); });
    bindClick("wt_showResInfo", [this] { showResources(!_resourcesShown); });
}

void MapView::active() {
    auto& scenes = ctrl<SceneController>();
    // The picture opens around the tile the camera looks at, or around the player's own city when
    // there is no such tile.
    _scene =
        std::make_unique<MiniMapScene>(scenes.getCurrentCenterDisplayerPos().value_or(scenes.getModel().getSelfPos()),
                                       [this](TilePos tile) { goTo(tile); });
    fireGlobalEvent(Event::Money_Bar_Visible, false);
    scenes.setShowingMiniMap(true);
    // The screen may have been left with other settings, so the switches, their widgets and the
    // new scene are all brought to the same state here.
    showResources(false);
    showForce(true);
    updateSelect(Total);
    // The members' markers come with the answer; until then the scene has only the camera's.
    ctrl<GuildController>().reqGuildMemeberPos();
}

void MapView::deactive() {
    _scene.reset();
    ctrl<SceneController>().setShowingMiniMap(false);
    fireGlobalEvent(Event::Money_Bar_Visible, true);
}

void MapView::updateSelect(int filter) {
    showList("lv_btnList", FILTERS, [this, filter](Cell c, const FilterEntry& entry) {
        const bool chosen = entry.type == filter;
        c.setImage("img_bg", chosen ? "select.png" : "com_tips_bg_2.png");
        c.setImage("img_icon", entry.icon);
        c.setText("lab_name", lang(entry.text), chosen ? ColorUtil::BLACK : ColorUtil::WHITE);
        // The list is rebuilt for each choice, so every button knows whether it is the chosen one;
        // tapping that one again does nothing.
        c.bindClick([this, chosen, type = entry.type] {
            if (!chosen) updateSelect(type);
        });
    });
    fireGlobalEvent(Event::Update_Alliance_Sign_Visible, filter);
}

void MapView::showForce(bool force) {
    // Each button shows only while the other state is on, so the pair works as one switch.
    setVisible("wt_showForce", !force);
    setVisible("wt_coordInfo", force);
    fireGlobalEvent(Event::Update_Force_Visible, force);
}

void MapView::showResources(bool shown) {
    // The wt_showResInfo button flips this value, so it must follow every change that is sent to
    // the scene.
    _resourcesShown = shown;
    setVisible("img_resShow", !shown);
    fireGlobalEvent(Event::Update_Resources_Visible, shown);
}

// It closes a frame later, so that the world below does not take the same touch for a tap.
void MapView::goTo(TilePos tile) {
    ctrl<SceneController>().gotoTilePoint(tile);
    nextFrame([this] { closeUI(); });
}

}  // namespace corvanth
