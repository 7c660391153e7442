/*
 * Fills the city with standing effects, moving ones and, while it burns, fires, spread over many
 * small steps. Each family has a queue of config rows and a list of the objects made from them.
 * Events and scene entry refill the queues; createStep has to be called again and again to turn
 * them into objects.
 */
#include "package/land/city/objects/scenery/CityScenery.h"

#include <algorithm>
#include <utility>

#include "config/ConfigManager.h"
#include "config/rows/FigureRows.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/events/CityEvents.h"
#include "package/goods/buff/model/BuffModel.h"

namespace corvanth {
template <class Row>
void CityScenery::Family<Row>::clear() {
    waiting.clear();
    made.clear();
}

template <class Row>
void CityScenery::Family<Row>::renew() {
    // Clearing first prevents doubles: the old objects go at once, and the new ones return step by
    // step.
    clear();
    // The queue holds pointers into the config table, so the rows must stay in place while they
    // wait.
    for (const Row& row : Game->Config.getConfig<Row>()) waiting.push_back(&row);
}

template <class Row>
const Row* CityScenery::Family<Row>::takeNext() {
    if (waiting.empty()) return nullptr;
    const Row* row = waiting.front();
    waiting.pop_front();
    return row;
}

CityScenery::CityScenery(CitySceneView& view) : _view(view) {
    createSceneEffects();
    addGlobalEventHandler(Event::MAINCITYEFFECT_RESET, &CityScenery::createSceneEffects);
    addGlobalEventHandler(Event::CITYSCENE_MOVEEFF_RESET, &CityScenery::createMoveSceneEffects);
    addGlobalEventHandler(Event::BUFF_DATA_UPDATE, &CityScenery::refreshCityFire);
}

void CityScenery::enterScene() {
    // Comes before the loop, so that fires which have gone out are removed and not entered again.
    refreshCityFire();
    for (const auto* effects : {&_standing.made, &_fires.made})
        for (const auto& effect : *effects) effect->reEnterScene();
    // Moving effects are made anew on entry, while the standing ones and the fires are kept.
    createMoveSceneEffects();
}

void CityScenery::createStep() {
    if (const auto* row = _standing.takeNext()) _standing.made.push_back(std::make_unique<SceneEffectSo>(*row, _view));
    // Fires get every second step, whether or not one is waiting.
    _isFiresTurn = !_isFiresTurn;
    if (const auto* row = _isFiresTurn ? _fires.takeNext() : nullptr)
        _fires.made.push_back(std::make_unique<SceneEffectSo>(*row, _view));
    // Moving effects hold back until the last standing row is taken, which may happen in this same
    // step.
    if (const auto* row = _standing.waiting.empty() ? _moving.takeNext() : nullptr)
        for (int number = 1; number <= std::max(row->num, 1); ++number)
            _moving.made.push_back(std::make_unique<SceneMoveEffectSo>(*row, number, _view));
}

void CityScenery::createSceneEffects() { _standing.renew(); }
void CityScenery::createMoveSceneEffects() { _moving.renew(); }
void CityScenery::refreshCityFire() { setOnFire(model<BuffModel>().isOnFire()); }

void CityScenery::setOnFire(bool burning) {
    // Without this check each buff update during a fire would start the fires over.
    if (std::exchange(_onFire, burning) == burning) return;
    burning ? _fires.renew() : _fires.clear();
}

}  // namespace corvanth
