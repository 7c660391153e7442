/*
 * Draws one resource field of the map and redoes its look when the record reports a refresh or a
 * change of state; selection hides the plate and the flag.
 */
#include "package/land/world/objects/ResourceSo.h"

#include "package/land/world/model/SceneEvents.h"
#include "package/land/world/model/vo/ResourceVo.h"

namespace corvanth {

using namespace SceneDefine;

ResourceSo::ResourceSo(ResourceVo& field, MapLayers& layers) : SceneBaseSo(field, layers), _field(field) {
    field.addEventListener(EVENT::REFRESH_RES, &ResourceSo::updateState, this);
    field.addEventListener(EVENT::ChANGE_STATE, &ResourceSo::updateState, this);
    _plate.emplace(layers.build(), at(UNDER_ONE_TILE));
    updateState();
}

void ResourceSo::updateState() {
    constexpr float GOLD_SCALE = SCENE_MODEL_SCALE + 0.2f;
    // Figure ids run in the same order as the resource types, so kind WOOD + 2 shows effect
    // WOOD_EFFECTID + 2.
    const int kind = _field.getSubType(), figure = WOOD_EFFECTID + kind - RESOURCE_TYPE::WOOD;
    if (!_figure || _figure->getEffectID() != figure)
        _figure = addEffect(figure, {0, 0}, kind == RESOURCE_TYPE::GOLD ? GOLD_SCALE : SCENE_MODEL_SCALE);
    _plate->setLevel(_field.getLv(), getRelationColor());
    showFlag(_field.isCollecting() ? getRelationFlag() : "", {0, 10});
    updateEnemyEffect();
    // Comes last because showFlag may just have made a new flag, which would otherwise show while
    // the field is selected.
    setSelect();
}

void ResourceSo::setSelect() {
    _plate->setVisible(!_field.isSelect());
    if (_flag) _flag->setVisible(!_field.isSelect());
}

}  // namespace corvanth
