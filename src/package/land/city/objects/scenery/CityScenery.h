// All that stands, burns or travels in the city besides its buildings. It is made a little each frame.
#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "core/base/EventDispatcher.h"
#include "package/land/city/objects/scenery/SceneEffectSo.h"

namespace corvanth {

struct CityFireRow;

class CityScenery : public EventListener {
public:
    explicit CityScenery(CitySceneView& view);

    void enterScene();
    void createStep();
    void setOnFire(bool burning);
    bool isOnFire() const { return _onFire; }

private:
    // What is drawn of one table, and the rows that still wait for it.
    template <class Row>
    struct Family {
        void clear();
        void renew();
        const Row* takeNext();  // nothing when none waits

        std::deque<const Row*> waiting;
        std::vector<std::unique_ptr<SceneEffectSo>> made;
    };

    void createSceneEffects();
    void createMoveSceneEffects();
    void refreshCityFire();

    CitySceneView& _view;
    Family<CityEffectRow> _standing;
    Family<CityFireRow> _fires;
    Family<CityMoveEffectRow> _moving;
    bool _onFire = false;
    bool _isFiresTurn = false;  // they catch every second frame
};

}  // namespace corvanth
