// A lord's city on the world map: its walls, name, signature and banner, and its shield, fires and marks.
#pragma once

#include "package/land/world/objects/SceneBaseSo.h"

namespace corvanth {

struct CityOffsetEntry;
class PlayerCityVo;

class PlayerCitySo : public SceneBaseSo {
public:
    PlayerCitySo(PlayerCityVo& city, MapLayers& layers, bool isNew);
    void updateState() override;

private:
    void setSelect() override { updateVisible(); }
    int findBodyId() const;
    CityOffsetEntry anchorOf(int id) const;
    void build();
    void beginDrop();
    void onLookChange();
    void updateName();
    void updateSign();
    void updateFlagWord();
    void updateSoldierAid();
    void updateStateEffect();
    void showAnchored(Effect& part, int effectId) const;
    void updateVisible();

    PlayerCityVo& _city;
    const PlayerCityOffsetRow* _offsetCfg = nullptr;
    Effect _cityEffect, _banner, _safeEffect, _breakSafe;
    std::vector<Effect> _fireEffectList;
    std::optional<NamePlate> _sign;
    std::optional<LabelRo> _flagWord;
    bool _arriving;  // it has not yet dropped into place
    OwnedTimer _dropTimer;
};

}  // namespace corvanth
