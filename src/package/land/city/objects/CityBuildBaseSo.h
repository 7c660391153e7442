// Draws one plot of the city: the building, what goes on around it, its name, marks, time bar and head icon. It follows
// its record, and turns taps into calls of the build controller.
#pragma once

#include <memory>
#include <vector>

#include "core/events/CityEvents.h"
#include "core/managers/OwnedTimer.h"
#include "core/renderobject/EffectAnimationRo.h"
#include "core/renderobject/SpriteRo.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/land/city/objects/CityBaseSo.h"

namespace corvanth {

class BuildHeadIcon;
class BuildLockSign;
class BuildNamePlate;
class BuildTimeBar;
struct LabelStyle;

class CityBuildBaseSo : public CityBaseSo {
public:
    // Drawn, and of the class that suits the record's type.
    static std::unique_ptr<CityBuildBaseSo> make(std::shared_ptr<CityBuildBaseVo> record, CitySceneView& view);

    CityBuildBaseSo(std::shared_ptr<CityBuildBaseVo> record, CitySceneView& view);
    ~CityBuildBaseSo() override;

    void reEnterScene() override;

    enum class Hit { NONE, BODY, REPAIR_SIGN, HEAD };
    virtual Hit clickTest(nx::Vec2 point) const;  // city pixels
    float offCenter(nx::Vec2 point) const;        // 0 in the middle of what can be tapped, 1 at its edge
    virtual void clickCallback(Hit hit);

    void playLevupEffect();
    void playUnlockEffect() const;  // where it has a lock
    void onSelectedChange();
    virtual void refreshUIShow(const LabelStyle& style);
    void fadePlatesAtEdge();                                 // when the camera has moved
    nx::Vec2 getBuildPositionInStage(bool aboveName) const;  // screen pixels
    CityBuildBaseVo& getVo() const { return *_vo; }

protected:
    using EffectList = std::vector<std::unique_ptr<EffectAnimationRo>>;

    virtual void refreshPieces();  // by what the record says now
    virtual void onBuildAttrChange(const BuildAttrChange& change);
    virtual void refreshBody();
    virtual void refreshNameLv();
    void refreshBuildHeadStateIcon(bool isNew);
    void destroyBuildHeadStateImg();

    nx::Node& buildLayer() const;
    nx::Node& uiLayer() const;
    nx::Vec2 position() const;
    nx::Vec2 namePosition() const;
    std::unique_ptr<EffectAnimationRo> makeBody(int effect, int order) const;

    const std::shared_ptr<CityBuildBaseVo> _vo;

private:
    void createRo();
    void registerEvents();
    void onStateChange();
    void onLevChange();
    void onBuildMaskChange();
    void onHeadStateChange();

    std::unique_ptr<EffectAnimationRo> makeEffect(const EffectPlacement& placement) const;
    EffectList makeEffects(int state) const;
    void refreshLevupStateEffect();
    void refreshHasHurtArmyEff();
    void refreshProduceEff();
    void refreshMovingEffect();
    void refreshGlow();
    void refreshLockShow();
    void refreshTimeBar();
    void showBuildHeadClickEff() const;
    void showDeveloperMarks();

    std::unique_ptr<EffectAnimationRo> _bodyRo, _hasHurtArmyEff;
    int _bodyEffId = 0;
    EffectList _idleBodyEffects, _levupStateEffects, _produceStateEffects;
    bool _isLevupStateFlag = false, _isProduceFlag = false;
    std::unique_ptr<SpriteRo> _movingStateImg;
    std::unique_ptr<BuildNamePlate> _name;
    std::unique_ptr<BuildLockSign> _lock;
    std::unique_ptr<BuildTimeBar> _timeBar;
    std::unique_ptr<BuildHeadIcon> _headIcon;
    nx::NodeRef _developerMarks;
    OwnedTimer _refreshUITimer;
};

}  // namespace corvanth
