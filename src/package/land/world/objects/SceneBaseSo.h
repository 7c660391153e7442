// Base of what draws an object of the world map. It follows its record's events; all of its parts end with it.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "core/base/EventDispatcher.h"
#include "core/managers/OwnedTimer.h"
#include "package/land/world/objects/NamePlate.h"
#include "package/land/world/sceneMap/MapLayers.h"

namespace corvanth {

struct PlayerCityOffsetRow;
class SceneBaseVo;

namespace RelationColor {
inline constexpr nx::Color OWN{93, 213, 90}, ALLY{132, 176, 223}, BEAT_BACK{42, 42, 196}, WANTED{242, 192, 95},
    MOST_WANTED{237, 47, 45}, OTHER{170, 170, 170};
}
inline constexpr nx::Color TITLE_COLOR{248, 249, 147};
inline constexpr nx::Vec2 UNDER_ONE_TILE{0, -54};  // where the plate of a small object stands

class SceneBaseSo : public EventListener {
public:
    virtual ~SceneBaseSo();

    SceneBaseVo& getVo() const { return *_record; }
    const NamePlate* getNamePlate() const { return _plate ? &*_plate : nullptr; }
    virtual void updateState() {}  // how the player stands to its owner may have changed

protected:
    using Effect = MapLayers::Effect;

    SceneBaseSo(SceneBaseVo& record, MapLayers& layers);

    virtual void setSelect() {}  // its menu has opened or closed
    nx::Vec2 at(nx::Vec2 offset = {0, 0}) const;
    nx::Color getRelationColor() const;
    const char* getRelationFlag() const;
    int getEnemyEffectId() const;  // 0 for one who is not wanted

    Effect addEffect(int effectId, nx::Vec2 offset = {0, 0}, float scale = 1, int order = MapOrder::BODY) const;
    // One that shows already goes on; effect 0 and an empty name take the part away.
    void showEffect(Effect& part, int effectId, nx::Vec2 offset, float scale) const;
    void showFlag(std::string_view picture, nx::Vec2 foot);
    void updateEnemyEffect();
    void addBaseEffect(const PlayerCityOffsetRow& row, bool immediate);
    void dropIntoPlace(BaseRo& body, std::function<void()> done);  // from above, inside a scaffold
    void raiseScaffold();

    MapLayers& _layers;
    std::optional<NamePlate> _plate;
    std::optional<SpriteRo> _flag;
    std::vector<Effect> _baseEffectList;
    Effect _warEffect;
    OwnedTimer _addEffectTimer;

private:
    void onSearch(bool found);

    const std::shared_ptr<SceneBaseVo> _record;
    std::optional<SpriteRo> _searchIcon;
    std::vector<Effect> _scaffolds;
};

}  // namespace corvanth
