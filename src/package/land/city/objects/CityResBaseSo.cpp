/*
 * Shows what a resource building yields as a green number that drifts up and away. Attribute
 * changes go to the base class first; then a new maximum refreshes the head icon, and an output
 * other than 0 starts the label, which is dropped at the end of its move or when the scene is
 * left.
 */
#include "package/land/city/objects/CityResBaseSo.h"

#include "config/defines/AttributeDefine.h"
#include "core/SceneDefine.h"
#include "core/events/CityEvents.h"
#include "platform/scene/Actions.h"

namespace corvanth {

using SceneDefine::CITY_BUILD_ZORDER::UI;

void CityResBaseSo::onBuildAttrChange(const BuildAttrChange& change) {
    CityBuildBaseSo::onBuildAttrChange(change);
    if (change.type == BUILD_PRODUCE_MAX) refreshBuildHeadStateIcon(false);
    if (change.type == BUILD_PRODUCE_OUTPUT_NUM && change.value != 0) refreshResNumLab(change.value);
}

void CityResBaseSo::refreshResNumLab(std::int64_t amount) {
    constexpr nx::Color GREEN{93, 213, 90, 255};
    constexpr float SECONDS = 2;
    // A yield that arrives while the last number still floats takes its place, so there is one
    // label at most.
    _getResNumLab = std::make_unique<LabelRo>(30.f, GREEN);
    _getResNumLab->setParent(&uiLayer(), UI + 1);
    _getResNumLab->setPosition(position().x + 60, position().y + 60);
    _getResNumLab->label().setOutline({0, 0, 0, 200}, 2);
    _getResNumLab->setText("+" + std::to_string(amount));
    _getResNumLab->runAction(nx::Sequence(nx::MoveTo(SECONDS, position() + nx::Vec2{120, 150}),
                                          nx::CallFunc([this] { _getResNumLab.reset(); })));
}

}  // namespace corvanth
