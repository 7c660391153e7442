// Draws one plot of the city: the building, what goes on around it, its name, marks, time bar and head icon. It follows
// its record, and turns taps into calls of the build controller.
#pragma once

#include <memory>
#include <vector>

#include "core/events/CityEvents.h"
#include "core/managers/OwnedTimer.h"
#include "core/renderobject/EffectAnimationRo.h"
#include "core/renderobject/LabelRo.h"
#include "core/renderobject/SpriteRo.h"
#include "package/scene/cityObject/CityBaseSo.h"
#include "package/scene/model/cityVo/CityBuildBaseVo.h"

namespace corvanth {

class CityBuildBaseSo : public CityBaseSo {
public:
    // Of the class that suits the record's type.
    static std::unique_ptr<CityBuildBaseSo> make(std::shared_ptr<CityBuildBaseVo> record, CitySceneView& view);

    CityBuildBaseSo(std::shared_ptr<CityBuildBaseVo> record, CitySceneView& view);
    ~CityBuildBaseSo() override;

    virtual void createRo();
    void reEnterScene() override;

    enum class Hit { NONE, BODY, REPAIR_SIGN, HEAD };
    virtual Hit clickTest(nx::Vec2 point) const;  // city pixels
    float offCenter(nx::Vec2 point) const;        // 0 in the middle of what can be tapped, 1 at its edge
    // True when the tap collected or finished something. The record may be gone afterwards, and this object with it.
    virtual bool clickCallback(Hit hit);
    void showBuildHeadClickEff();

    void playLevupEffect();
    void fadePlatesAtEdge();                                 // when the camera has moved
    nx::Vec2 getBuildPositionInStage(bool aboveName) const;  // screen pixels
    CityBuildBaseVo& getVo() const { return *_vo; }

protected:
    using Effects = std::vector<std::unique_ptr<EffectAnimationRo>>;

    virtual void onStateChange();
    virtual void onBuildAttrChange(const BuildAttrChange& change);
    virtual void refreshBody();
    virtual void refreshNameLv();
    virtual void refreshNameHeadStateIcon();
    virtual void refreshTimeBar();
    virtual void refreshFreeTimer();
    virtual void refreshTrainInfo();
    void refreshBuildHeadStateIcon(bool isNew);
    void destroyBuildHeadStateImg();
    // Hides the labels where they would only be in the way, and keeps all that shows readable at every zoom.
    virtual void refreshUIShow(bool othersHidden = false);

    nx::Node& buildLayer() const;
    nx::Node& uiLayer() const;
    nx::Vec2 position() const;
    nx::Vec2 namePosition() const;
    std::unique_ptr<EffectAnimationRo> makeBody(int effect, int order) const;

    // A text on a ground of its own; both are moved and scaled as one.
    struct Plate {
        Plate(nx::Node& layer, int order, std::string_view ground, nx::Size size, float font, nx::Color color);
        void setText(std::string_view text);
        void fadeAtEdge();  // of one that has mostly left the screen, only a dark stub would show
        BaseRo root;
        Sprite9Ro ground;
        LabelRo label;
    };

    const std::shared_ptr<CityBuildBaseVo> _vo;
    std::unique_ptr<EffectAnimationRo> _bodyRo;
    int _bodyEffId = 0;

private:
    struct TimeBar;
    struct LockSign;

    void onAllowLevupChange();
    void onLevChange();
    void onSelectedChange(const BuildSelection& selection);
    void onBuildMaskChange();
    void onSceneScaleChange();
    void onMoveOptHandler() { refreshMovingEffect(); }
    void onHeadStateChange() { refreshBuildHeadStateIcon(false); }

    std::unique_ptr<EffectAnimationRo> makeEffect(const EffectPlacement& placement) const;
    Effects makeEffects(int state) const;
    void refreshLevupStateEffect();
    void refreshHasHurtArmyEff();
    void refreshProduceEff();
    void refreshMovingEffect();
    void refreshLockShow();
    void refreshTimer();
    void setBodyGlow(bool on);
    void startHeadImgAction();

    Effects _idleBodyEffects, _levupStateEffects, _produceStateEffects;
    std::unique_ptr<EffectAnimationRo> _hasHurtArmyEff;
    bool _isLevupStateFlag = false, _isProduceFlag = false, _selectedFlag = false, _created = false;
    std::unique_ptr<Plate> _name, _freeTime, _train;
    std::unique_ptr<SpriteRo> _nameHeadStateImg, _movingStateImg;
    std::unique_ptr<TimeBar> _timeBar;
    std::unique_ptr<LockSign> _lock;
    std::unique_ptr<SpriteRo> _buildHeadStateImg;
    std::unique_ptr<EffectAnimationRo> _buildHeadStateEff;
    OwnedTimer _barTimer, _refreshUITimer;
};

}  // namespace corvanth
