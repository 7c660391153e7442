// The player's soldiers in the city: squares of figures by kind, and the recruits who march there from their barracks.
#pragma once

#include <list>
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "core/base/EventDispatcher.h"
#include "core/managers/OwnedTimer.h"
#include "package/land/city/objects/scenery/CitySoldierShowSo.h"

namespace corvanth {

struct CityBuildBaseVo;

class DrillGround : public EventListener {
public:
    explicit DrillGround(CitySceneView& view);
    ~DrillGround();

    void enterScene();
    void exitScene();
    void clearAllArmySquare();

    bool clickArmyTest(nx::Vec2 point);  // a hit begins a pause in which there is none
    void armySquareClicked();

    // By training building
    int getFigureNum(int type) const { return _squares.at(type).shown; }
    std::optional<nx::Vec2> getCurSquarePt(int type) const;  // of the last figure
    int getMarchingNum() const { return static_cast<int>(_marching.size()); }

private:
    struct Square {
        const std::vector<EffectPlacement>* slots;
        int stepNum;                                              // soldiers a figure
        std::vector<std::unique_ptr<CitySoldierShowSo>> figures;  // also those that wait to be shown again
        int shown;
    };

    void refreshAllArmySquare();
    void showFigures(Square& square, int count);
    void setAttacking(bool isAttacking);
    bool hitsBlock(int type, int block, nx::Vec2 point) const;

    void playTrainSoldierCompAction(int landId);
    void startRecruit(const CityBuildBaseVo& barracks, int effect, float delay);

    CitySceneView& _view;
    std::map<int, Square> _squares;
    std::list<std::unique_ptr<EffectAnimationRo>> _marching;
    OwnedTimer _attack, _tapPause;
    bool _isShown = false;
};

}  // namespace corvanth
