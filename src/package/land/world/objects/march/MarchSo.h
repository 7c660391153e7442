// A march on the world map: a carriage, a scout or an army that goes where its record says, and fights at its goal.
// Its figures exist only while it is on the screen.
#pragma once

#include <memory>

#include "core/base/EventDispatcher.h"
#include "core/managers/OwnedTimer.h"
#include "package/land/world/sceneMap/MapLayers.h"

namespace corvanth {

class ArmySo;
class MarchVo;

class MarchSo : public EventListener {
public:
    MarchSo(MarchVo& march, MapLayers& layers);
    ~MarchSo();

    MarchVo& getVo() const { return *_march; }
    const ArmySo* getArmy() const { return _armySo.get(); }
    bool checkTouchMarch(Point point) const;  // of the map

private:
    void onUpdatePos();
    void onChangeState();
    void onDoAtk();
    void endBattle();
    void createAnimation();
    void destroyAnimation();

    const std::shared_ptr<MarchVo> _march;
    MapLayers& _layers;
    const float _margin;  // map pixels beside the picture in which it is still drawn
    BaseRo _animationNode;
    std::unique_ptr<ArmySo> _armySo;
    MapLayers::Effect _effect;
    OwnedTimer _soundTimer, _battleTimer;
};

}  // namespace corvanth
