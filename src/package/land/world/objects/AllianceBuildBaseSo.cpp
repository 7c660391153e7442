/*
 * Draws an alliance building and keeps its picture in step with its record. The constructor
 * listens for changes and adds the body; a new building may then drop into place behind a
 * scaffold, while others are finished at once. Both ways end in finishPlacing, which makes the
 * name plate and runs the first full updateState. Later events lead to updateState again.
 */
#include "package/land/world/objects/AllianceBuildBaseSo.h"

#include "package/land/world/model/SceneEvents.h"
#include "package/land/world/model/vo/AllianceBaseVo.h"

namespace corvanth {

using namespace SceneDefine;

AllianceBuildBaseSo::AllianceBuildBaseSo(AllianceBaseVo& building, MapLayers& layers, bool isNew)
    : SceneBaseSo(building, layers), _building(building) {
    for (const auto* change : {&EVENT::GUILD_BUILD_STATE, &EVENT::GUILD_CHANGE, &EVENT::GUILD_BUILD_NAME,
                               &EVENT::GUILD_BUILD_TROOPS_STATE, &EVENT::CHANGE_GARRISON})
        building.addEventListener(*change, &AllianceBuildBaseSo::updateState, this);
    refreshBody();
    // Without a body effect there is nothing to drop, and the other branch dereferences _bodyRo.
    if (!isNew || building.getIsSynchronous() || !_bodyRo) {
        finishPlacing();
    } else {
        raiseScaffold();
        dropIntoPlace(*_bodyRo, [this] { finishPlacing(); });
    }
}

void AllianceBuildBaseSo::finishPlacing() {
    _plate.emplace(_layers.build(), at(nx::Vec2(0, _building.getBuildNamePoxY())));
    // The building may have been selected before the plate existed, when setSelect could do
    // nothing.
    setSelect();
    updateState();
}

void AllianceBuildBaseSo::updateState() {
    constexpr nx::Vec2 ON_THE_ROOF{-20, 80};
    refreshBody();
    // An event can come while the building still drops. Then only the body follows it; the rest is
    // made up for when finishPlacing calls this again.
    if (!_plate) return;
    refreshName();
    refreshBuildingEffect();
    showFlag(_building.isSelfInFortress() ? "com_greenflag.png" : "", ON_THE_ROOF);
}

void AllianceBuildBaseSo::setSelect() {
    if (_plate) _plate->setVisible(!_building.isSelect());
}

void AllianceBuildBaseSo::refreshBody() {
    const int bodyId = _building.getBuildBodyEffectID();
    // The same id keeps the running effect, and an id of zero leaves the present body standing.
    if (bodyId && (!_bodyRo || _bodyRo->getEffectID() != bodyId)) _bodyRo = addEffect(bodyId);
}

void AllianceBuildBaseSo::refreshName() {
    const bool ours = _building.getIsSelfGuild();
    const auto [state, color] = _building.getBuildStateStr();
    _plate->setWords({{_building.getCollectName(), ours ? RelationColor::ALLY : RelationColor::OTHER},
                      {"(" + state + ")", ours ? color : RelationColor::OTHER}});
}

void AllianceBuildBaseSo::refreshBuildingEffect() {
    const auto placements = _building.getBuildingEffectList();
    // Lists are told apart by the address of their first entry, not by their content. The same
    // address means that these effects are already up, so they are not torn down and started again
    // at each event.
    if (std::exchange(_shownEffects, placements.data()) == placements.data()) return;
    _buildingEffectList.clear();
    for (const EffectPlacement& placed : placements) {
        Effect effect = addEffect(placed.id, nx::Vec2(placed.x, placed.y), 1, MapOrder::STATE + placed.order);
        effect->getNode()->setScale(static_cast<float>(placed.scaleX), static_cast<float>(placed.scaleY));
        effect->setRotation(static_cast<float>(placed.rotate));
        effect->playAnimation(placed.dir, true);
        _buildingEffectList.push_back(std::move(effect));
    }
}

}  // namespace corvanth
