// The mini map's screen: its filters and switches, over the picture.
#pragma once

#include <memory>

#include "config/rules/TilePos.h"
#include "core/mvc/BaseView.h"

namespace corvanth {

// A declaration is enough for the pointer below, as long as the constructor and destructor are
// defined where the full type is known.
class MiniMapScene;

class MapView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/map.ui";
    MapView();
    ~MapView() override;

    void active();
    void deactive() override;
    // Valid only between active() and deactive(); outside that the pointer is empty.
    const MiniMapScene& getScene() const { return *_scene; }

protected:
    void bindAllEvents() override;

private:
    void updateSelect(int filter);
    void showForce(bool force);
    void showResources(bool shown);
    void goTo(TilePos tile);

    std::unique_ptr<MiniMapScene> _scene;
    bool _resourcesShown = false;
};

}  // namespace corvanth
