/*
 * Sets up the picture of a palace or famous city in one go: body, shield, base effects and a plate
 * with a fixed text. Offsets and scales come from the configuration row of the city's effect id,
 * so that row has to be found before anything is added.
 */
#include "package/land/world/objects/KingBuildBaseSo.h"

#include "config/Lang.h"
#include "config/rows/FigureRows.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/vo/KingBuildBaseVo.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int PALACE_STATE = 10336, FAMOUS_STATE = 10337;
constexpr nx::Vec2 STATE_PLACE{0, -150};

}  // namespace

KingBuildBaseSo::KingBuildBaseSo(KingBuildBaseVo& city, MapLayers& layers) : SceneBaseSo(city, layers) {
    const PlayerCityOffsetRow* row = model<SceneModel>().getPlayerCityOffsetById(city.getEffectId());
    // Without the row there is neither place nor scale for the body, so this stops with the
    // missing id.
    if (!row) throw std::logic_error("player_city_offset has no " + std::to_string(city.getEffectId()));
    _bodyRo = addEffect(city.getEffectId(), nx::Vec2(row->offsetx, row->offsety), static_cast<float>(row->scale));
    // The shield needs both an entry in the row and the safe state at this moment.
    for (const CityOffsetEntry& entry : row->effectList)
        if (entry.id == SAFE_EFFECTID && city.isSafeState())
            showEffect(_safeEffect, entry.id, nx::Vec2(entry.x, entry.y), static_cast<float>(entry.scale));
    addBaseEffect(*row, false);
    _plate.emplace(layers.build(), at(STATE_PLACE),
                   NamePlate::Style{.plate = "com_player_name_bg.png", .fontSize = 26, .padding = 40});
    // The palace gets its own words and no icon.
    if (city.isImperial()) {
        _plate->setWords({{lang(PALACE_STATE), {}}});
    } else {
        _plate->setWords({{lang(FAMOUS_STATE), RelationColor::ALLY}});
        _plate->setIcon("com_armistice.png");
    }
}

}  // namespace corvanth
