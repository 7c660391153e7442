#include "package/wars/mapmenus/view/marches/MilitaryAidInfoView.h"

#include <algorithm>

#include "core/utils/ColorUtil.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/vo/PlayerCityVo.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {
namespace {

constexpr int TEXT_NO_ROOM_AT_ALL = 10265, TEXT_FULL = 10272;

// A city that the map does not hold is known well enough by its id, which is its tile.
std::shared_ptr<SceneBaseVo> findTarget(int objectId, Id64 lord) {
    if (SceneBaseVo* known = model<SceneModel>().getWorldObjVoById(objectId)) return shareOf(*known);
    const TilePos tile = WorldGeometry::getPosByTileIndex(objectId);
    const auto city = std::make_shared<PlayerCityVo>();
    city->updateVo({.id = objectId, .x = tile.x, .y = tile.y, .owner_id = lord});
    return city;
}

}  // namespace

void MilitaryAidInfoView::bindAllEvents() { bindClick("img_close", &MilitaryAidInfoView::closeUI); }

void MilitaryAidInfoView::active(int objectId, int stationed, int most, Id64 helpedPlayer) {
    setText("rlab_count", most > 0 ? ColorUtil::getYellowTxt(stationed) + "/" + std::to_string(most) : "0/0");
    setProgress("pb_count", std::min(stationed, most), std::max(most, 1));
    setWidgetEnabled("btn_ok", most > stationed);
    bindEvent("btn_ok", &nx::Widget::DisabledClicked,
              [most] { showTips(lang(most ? TEXT_FULL : TEXT_NO_ROOM_AT_ALL)); });
    bindClick("btn_ok", [=, this] {
        const auto target = findTarget(objectId, helpedPlayer);
        target->setAidMaxNum(most - stationed);
        closeUI();
        ctrl<SceneController>().marchTroopCheckState(*target);
        target->setAidMaxNum(0);  // a march that was refused leaves no limit behind for the next
    });
}

}  // namespace corvanth
