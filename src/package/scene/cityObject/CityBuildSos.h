// The buildings that show more than others, or less: merchant, dock, wall, resource buildings, land not yet opened.
#pragma once

#include "package/scene/cityObject/CityBuildBaseSo.h"

namespace corvanth {

// He has no work to show; his icon goes with a tap, until he has something new.
class CityTraderSo : public CityBuildBaseSo {
public:
    using CityBuildBaseSo::CityBuildBaseSo;
    void showBuildHeadClickEff() override;

protected:
    void refreshNameHeadStateIcon() override {}
    void refreshTimeBar() override {}
    void refreshFreeTimer() override {}
    void refreshTrainInfo() override {}
};

// Counts down to its next ship.
class CityDockSo : public CityBuildBaseSo {
public:
    using CityBuildBaseSo::CityBuildBaseSo;
    ~CityDockSo() override;
    void createRo() override;

protected:
    void onStateChange() override;
    void refreshUIShow(bool othersHidden) override;

private:
    void refreshAwardState();
    void refreshAwardTimer();

    std::unique_ptr<Plate> _timer;
    unsigned _awardTimerId = 0;
};

// Asks for repair while it is damaged.
class CityWallSo : public CityBuildBaseSo {
public:
    using CityBuildBaseSo::CityBuildBaseSo;
    void createRo() override;

protected:
    void onStateChange() override;
    void onBuildAttrChange(const BuildAttrChange& change) override;

private:
    bool getNeedFix() const;
    void refreshWallFixIcon();

    std::unique_ptr<SpriteRo> _wallFixIcon;
};

// What it yields floats up.
class CityResBaseSo : public CityBuildBaseSo {
public:
    using CityBuildBaseSo::CityBuildBaseSo;
    void exitScene() override { _getResNumLab.reset(); }

protected:
    void onBuildAttrChange(const BuildAttrChange& change) override;

private:
    void refreshResNumLab(std::int64_t amount);

    std::unique_ptr<LabelRo> _getResNumLab;
};

// Woods that cover land until the city has grown.
class CityLockLandSo : public CityBuildBaseSo {
public:
    using CityBuildBaseSo::CityBuildBaseSo;

protected:
    void refreshBody() override;
    void refreshNameLv() override {}

private:
    std::vector<std::unique_ptr<EffectAnimationRo>> _woods;  // one on each plot that it keeps
};

}  // namespace corvanth
