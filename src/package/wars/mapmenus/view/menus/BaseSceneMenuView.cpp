/*
 * Lays out a ring of buttons around a map object or bare tile, animates it open and shut, and
 * passes taps to the derived menu. Opening stores the target, picks the operations, clears the
 * plate and then lets the derived class fill it through refreshView, checkButton and
 * openEffectEnd. The position of an operation in the menu list decides its button's name and its
 * place on the arc. Closing is in two steps: the fade blocks further taps, and the object is
 * released only in deactive.
 */
#include "package/wars/mapmenus/view/menus/BaseSceneMenuView.h"

#include <cmath>
#include <numbers>

#include "config/rules/WorldTerrain.h"
#include "core/GameMode.h"
#include "core/events/CityEvents.h"
#include "core/managers/UIManager.h"
#include "core/utils/ScreenAdapter.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/wars/mapmenus/view/Bookmark.h"
#include "package/wars/mapmenus/widgets/MapTexts.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

constexpr float SMALLEST = 0.1f, OVERSHOOT = 1.2f, GROWING = 0.2f, SETTLING = 0.1f;
constexpr float CLOSED_SCALE = 0.5f, CLOSED_ALPHA = 0.02f, CLOSING = 0.08f;
constexpr float RING_INSET = 20, STRONGHOLD_LIFT = 30;
constexpr int CROWD = 5;  // buttons, whose captions would lie on their neighbours in the usual ring
constexpr float WIDE_RING = 440, HALF_BUTTON = 48;

std::string buttonName(int index) { return "menu" + std::to_string(index + 1); }

// Five or more buttons get the wide ring, 440 / 2 - 20 = 200; fewer use SCENE_MENU_SIZE in the
// same sum.
float radiusFor(int count) { return (count < CROWD ? SceneMenuOpera::SCENE_MENU_SIZE : WIDE_RING) / 2 - RING_INSET; }

// From the middle of the ring.
nx::Vec2 placeOnArc(int index, int count) {
    // The angle comes in degrees. For a radius of 200, an angle of 0 gives (-200, -20), 90 gives
    // (0, 180) and 180 gives (200, -20).
    const float angle = SceneMenuOpera::getButtonAngle(index, count) * std::numbers::pi_v<float> / 180;
    return {-radiusFor(count) * std::cos(angle), radiusFor(count) * std::sin(angle) - RING_INSET};
}

}  // namespace

void BaseSceneMenuView::bindAllEvents() {
    for (const Name area : {"wt_city/coordNode", "wt_strongHoldNode/coordNode"})
        bindClick(area, &BaseSceneMenuView::onCollectAddress);
}

void BaseSceneMenuView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::SCENE_REMOVE_OBJ, &BaseSceneMenuView::onRemoveObject);
}

void BaseSceneMenuView::active(const MenuTarget& target) {
    _vo = target.vo;
    _displayPos = target.tile;
    // A flag left from an earlier closing would make the buttons ignore taps and closeWithEffect
    // return at once.
    _isClosing = false;
    // Without a given tile the object's own position is used, except for a march, which is left
    // without coordinates.
    if (_vo && !_vo->isMarchType() && !_displayPos) _displayPos = _vo->getPosition();
    if (_vo) _vo->setSelect(true);
    // The display position must be settled by now, since a bare tile's operations depend on
    // whether it lies in the neutral zone.
    _menuList =
        _vo ? getMenuList(*_vo) : getAreaMenuList(ctrl<SceneController>().getTerrain().isNeutralZone(getDisplayPos()));
    setLayerPosition(target.pos);
    // Clearing comes before refreshView, or it would hide the lines the derived menu has just
    // written.
    clearPlate();
    refreshView();
    refreshBtn();
    openEffect();
}

// Stopping the actions keeps an unfinished animation from calling back into a menu that is already
// shut.
void BaseSceneMenuView::deactive() {
    if (_vo) _vo->setSelect(false);
    _vo.reset();
    get("btnView").stopAllActions();
}

void BaseSceneMenuView::refreshNewSo(const MenuTarget& target) {
    Game->UI.openUI(getName(), nullptr, ScreenArgs(target));
}

void BaseSceneMenuView::setLayerPosition(nx::Vec2 pos) {
    const float scale = Game->ScreenAdapter.UIScale;
    // The lift is added after the division by the scale: a stronghold at y 300 with a scale of 1.5
    // ends at 200 + 30 = 230.
    const float lift = _vo && _vo->isStrongHold() ? STRONGHOLD_LIFT : 0;
    get("btnView").setPosition(nx::Vec2{pos.x / scale, pos.y / scale + lift});
}

// Gives how far the ring extends to the right of its middle: a button centred at x 200 yields 248.
// An empty menu yields 0.
float BaseSceneMenuView::getReach() const {
    const int count = static_cast<int>(_menuList.size());
    float reach = 0;
    for (int index = 0; index < count; ++index) reach = std::max(reach, placeOnArc(index, count).x + HALF_BUTTON);
    return reach;
}

void BaseSceneMenuView::clearPlate() {
    const bool isStronghold = _vo && _vo->isStrongHold();
    setVisible("wt_city", !isStronghold);
    setVisible("wt_strongHoldNode", isStronghold);
    for (const Name line : {"nameGroup", "img_resIcon2", "refreshNode", "rlab_guildBuildName", "rlab_guildBuildValue"})
        setVisible(line, false);
    setVisible("wt_city/collect_address", _displayPos.has_value());
    if (_displayPos)
        setText(isStronghold ? "rlab_strongCoordText" : "rlab_coordText",
                lang(MapTexts::COORDINATES) + MapTexts::tileLink(*_displayPos));
}

void BaseSceneMenuView::refreshBtn() {
    nx::Widget& ring = get("img_bg");
    const int count = static_cast<int>(_menuList.size());
    get("img_halo").setScale(radiusFor(count) / radiusFor(1));
    // The loop runs past the current count to hide buttons left from a longer list. Clones are
    // made only where the name is not found, so later refreshes reuse them.
    for (int index = 0; index < SceneMenuOpera::MOST_BUTTONS; ++index) {
        const std::string name = buttonName(index);
        if (!ring.find(name)) ring.addChild(get("img_button").clone(name));
        const Cell button = ring.get(name);
        button.root().setVisible(index < count);
        if (index >= count) continue;

        const MenuOperation operation = _menuList[index];
        button.root().setParam("type", operation);
        button.root().setPosition(placeOnArc(index, count));
        setImage(name, SceneMenuOpera::getIconPath(operation));
        // Reused buttons may still be disabled or carry a badge, so both are reset here, and
        // checkButton comes last to apply the exceptions anew.
        setWidgetEnabled(name, true);
        button.setText("lab_btnText", SceneMenuOpera::getName(operation));
        button.setVisible("img_red", false);
        button.bindClick([this, operation] {
            if (!_isClosing) onClickMenu(operation);
        });
        checkButton(button, operation);
    }
}

void BaseSceneMenuView::openEffect() {
    nx::Widget& panel = get("btnView");
    // The closing fade leaves the panel nearly transparent, so full alpha has to be restored
    // before it grows again.
    panel.setAlpha(1);
    panel.setScale(SMALLEST);
    panel.runAction(nx::Sequence(nx::ScaleTo(GROWING, OVERSHOOT), nx::ScaleTo(SETTLING, 1),
                                 nx::CallFunc([this] { openEffectEnd(); })));
}

nx::Widget* BaseSceneMenuView::getButton(MenuOperation operation) const {
    const auto place = std::ranges::find(_menuList, operation);
    return place == _menuList.end() ? nullptr : find(buttonName(static_cast<int>(place - _menuList.begin())));
}

// The exchange sets the flag and reads its old value together, so a second call during the fade
// does nothing. The object is deselected at once but kept, which lets derived menus go on using it
// after calling this.
void BaseSceneMenuView::closeWithEffect() {
    if (!isShow() || std::exchange(_isClosing, true)) return;
    if (_vo) _vo->setSelect(false);
    clearAllTimer();
    nx::Widget& panel = get("btnView");
    panel.stopAllActions();
    panel.runAction(nx::Sequence(nx::Spawn(nx::ScaleTo(CLOSING, CLOSED_SCALE), nx::AlphaTo(CLOSING, CLOSED_ALPHA)),
                                 nx::CallFunc([this] { closeUI(); })));
    fireGlobalEvent(Event::CloseSceneMenu);
}

// Needs a menu opened on an object, as the object pointer is used unchecked. Nothing is sent when
// no march of the player is found there.
void BaseSceneMenuView::retreat() const {
    if (const MarchVo* march = model<SceneModel>().getSelfMarchInfoByTargetId2(_vo->getId()))
        ctrl<SceneController>().reqMarchRetreat(march->getId());
}

void BaseSceneMenuView::onCollectAddress() {
    closeWithEffect();
    if (_displayPos) bookmark(*_displayPos, ctrl<SceneController>().getAreaTypeByTilePos(*_displayPos));
}

// Marches are left out of the match, so a removed object's id cannot close a march's menu. This
// closing skips the fade.
void BaseSceneMenuView::onRemoveObject(int id) {
    if (_vo && !_vo->isMarchType() && _vo->getId() == id) closeUI();
}

}  // namespace corvanth
