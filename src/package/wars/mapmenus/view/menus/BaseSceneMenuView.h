// The ring of buttons over a tapped object or tile of the map, with a plate below that names it. Each kind of menu
// writes its own lines and says what its buttons do.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/wars/mapmenus/model/MenuOperations.h"
#include "package/wars/mapmenus/view/menus/MapMenu.h"

namespace corvanth {

class BaseSceneMenuView : public BaseView, public MapMenu {
public:
    static constexpr std::string_view UI_FILENAME = "ui/scene_popup.ui";

    void active(const MenuTarget& target);
    void deactive() override;

    void refreshNewSo(const MenuTarget& target) override;
    void setLayerPosition(nx::Vec2 pos) override;
    float getReach() const override;
    void closeWithEffect() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

    virtual void refreshView() {}  // the plate is empty but for the coordinates
    virtual void onClickMenu(MenuOperation operation) = 0;
    virtual void checkButton(Cell, MenuOperation) {}  // for one that is grey, or has a badge
    virtual void openEffectEnd() {}
    void refreshBtn();
    nx::Widget* getButton(MenuOperation operation) const;  // nothing when the menu lacks it

    template <class Vo>
    Vo& object() const {
        return static_cast<Vo&>(*_vo);
    }
    TilePos getDisplayPos() const { return _displayPos.value_or(TilePos{}); }
    void retreat() const;  // the player's troops that stand there

private:
    void clearPlate();
    void openEffect();
    void onCollectAddress();
    void onRemoveObject(int id);

    std::shared_ptr<SceneBaseVo> _vo;
    std::optional<TilePos> _displayPos;  // a march has none
    std::vector<MenuOperation> _menuList;
    bool _isClosing = false;
};

}  // namespace corvanth
