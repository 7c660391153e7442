/*
 * Places the parts that map objects share around the record's view position: effects, flag, wanted
 * mark, search arrow, base pieces and the scaffold of a landing. Derived classes call the show
 * methods from their own updates; these rebuild a part when a different effect or picture is asked
 * for, so a repeated update does not restart an animation. A landing needs raiseScaffold before
 * dropIntoPlace, which hangs its timing on the first scaffold piece.
 */
#include "package/land/world/objects/SceneBaseSo.h"

#include "config/Effects.h"
#include "config/Sounds.h"
#include "config/rows/FigureRows.h"
#include "core/GameMode.h"
#include "core/managers/Audio.h"
#include "package/land/world/model/SceneEvents.h"
#include "package/land/world/model/vo/SceneBaseVo.h"
#include "platform/scene/Actions.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr float SMALL_MARK = 0.6f, FLAG_SCALE = 0.5f, BASE_EFFECT_INTERVAL = 0.02f;
constexpr nx::Vec2 MARK_PLACE{-46, 64};

}  // namespace

SceneBaseSo::SceneBaseSo(SceneBaseVo& record, MapLayers& layers) : _layers(layers), _record(shareOf(record)) {
    // A pointer to a virtual method still dispatches, so this one registration reaches the
    // override of the derived class.
    record.addEventListener(EVENT::SELECT, &SceneBaseSo::setSelect, this);
    record.addEventListener(EVENT::SEARCH, &SceneBaseSo::onSearch, this);
    // The record may have been marked before this object began to listen, so its present mark is
    // read once here.
    onSearch(record.isSearch());
}

SceneBaseSo::~SceneBaseSo() = default;

nx::Vec2 SceneBaseSo::at(nx::Vec2 offset) const { return nx::Vec2(_record->getViewPos()) + offset; }

nx::Color SceneBaseSo::getRelationColor() const {
    if (_record->isSelf()) return RelationColor::OWN;
    if (_record->isAlliance()) return _record->isBeatBack() ? RelationColor::BEAT_BACK : RelationColor::ALLY;
    if (_record->isEnemyLv1()) return RelationColor::WANTED;
    return _record->isEnemyLv2() ? RelationColor::MOST_WANTED : RelationColor::OTHER;
}

const char* SceneBaseSo::getRelationFlag() const {
    return _record->isSelf() ? "com_greenflag.png" : _record->isAlliance() ? "com_allianceflag.png" : "com_redflag.png";
}

int SceneBaseSo::getEnemyEffectId() const {
    return _record->isEnemyLv2() ? ENEMY_LV2_EFFECTID : _record->isEnemyLv1() ? ENEMY_LV1_EFFECTID : 0;
}

SceneBaseSo::Effect SceneBaseSo::addEffect(int effectId, nx::Vec2 offset, float scale, int order) const {
    Effect effect = _layers.loopEffect(effectId, at(offset), order);
    effect->setScale(scale);
    return effect;
}

void SceneBaseSo::showEffect(Effect& part, int effectId, nx::Vec2 offset, float scale) const {
    // A part that runs already keeps its first offset and scale; new values for the same id are
    // ignored.
    if (part && part->getEffectID() == effectId) return;
    part = effectId ? addEffect(effectId, offset, scale, MapOrder::STATE) : nullptr;
}

void SceneBaseSo::showFlag(std::string_view picture, nx::Vec2 foot) {
    if (picture.empty()) return _flag.reset();
    if (_flag && _flag->sprite().getPicture()->name == picture) return;
    _flag.emplace(picture).setParent(&_layers.build(), MapOrder::FLAG);
    _flag->setAnchorPoint(.5f, 0);
    _flag->setScale(FLAG_SCALE);
    moveTo(*_flag, at(foot));
}

void SceneBaseSo::updateEnemyEffect() { showEffect(_warEffect, getEnemyEffectId(), MARK_PLACE, SMALL_MARK); }

void SceneBaseSo::onSearch(bool found) {
    constexpr float BOUNCE = 15, HALF_BOUNCE_TIME = 0.5f;
    constexpr int BOUNCES = 3;
    _searchIcon.reset();
    if (!found) return;
    _searchIcon.emplace("com_search_arrow.png").setParent(&_layers.build(), MapOrder::ARROW);
    moveTo(*_searchIcon, at({0, 1.5f * HALF_TILE_SIZE_Y}));
    const auto bounce =
        nx::Sequence(nx::MoveBy(HALF_BOUNCE_TIME, {0, BOUNCE}), nx::MoveBy(HALF_BOUNCE_TIME, {0, -BOUNCE}));
    // Three bounces of one second each, then the record's mark is cleared, so the search ends by
    // itself.
    _searchIcon->runAction(
        nx::Sequence(nx::Repeat(bounce, BOUNCES), nx::CallFunc([this] { _record->setSearch(false); })));
}

void SceneBaseSo::addBaseEffect(const PlayerCityOffsetRow& row, bool immediate) {
    // Places the next of them; says whether there was one.
    auto placeNext = [this, next = row.effectList.begin(), end = row.effectList.end()]() mutable {
        next = std::find_if(next, end, [](const CityOffsetEntry& entry) { return entry.isBase == 1; });
        if (next == end) return false;
        const CityOffsetEntry& entry = *next++;
        _baseEffectList.push_back(
            addEffect(entry.id, nx::Vec2(entry.x, entry.y), static_cast<float>(entry.scale), MapOrder::STATE));
        _baseEffectList.back()->setRotation(static_cast<float>(entry.rotate));
        return true;
    };
    _baseEffectList.clear();
    // An earlier staggered run may still be going; without this stop it would add its remaining
    // pieces to the new list.
    _addEffectTimer.stop();
    if (immediate) {
        while (placeNext()) continue;
        return;
    }
    // Each tick places one piece: ten base entries take ten ticks, about 0.2 seconds, and the
    // eleventh finds none and stops the timer. The copied placeNext holds iterators into row, so
    // row must outlive the run.
    _addEffectTimer.every(BASE_EFFECT_INTERVAL, [this, placeNext]() mutable {
        if (!placeNext()) _addEffectTimer.stop();
    });
}

// Along the two walls that face the player.
void SceneBaseSo::raiseScaffold() {
    constexpr nx::Vec2 PLACE{92, -56};
    constexpr float SCALE = 1.15f;
    for (const float side : {-1.f, 1.f}) {
        _scaffolds.push_back(addEffect(Effects::SCAFFOLD, {side * PLACE.x, PLACE.y}, SCALE, MapOrder::STATE));
        // Mirrors the right piece: side 1 gives a horizontal scale of -1.15, side -1 gives 1.15.
        _scaffolds.back()->getNode()->setScale(-side * SCALE, SCALE);
    }
    Game->Audio.play(Sounds::CITY_LANDS);
}

void SceneBaseSo::dropIntoPlace(BaseRo& body, std::function<void()> done) {
    constexpr float HOVER = 0.3f, HALF_DROP = 0.3f, REST = 1.2f;
    constexpr nx::Vec2 HALF_WAY{0, -HALF_TILE_SIZE_Y};
    nx::Node& node = *body.getNode();
    // Lifts the body by two half tiles; the two relative moves of one half tile each then bring it
    // back to where it was.
    node.setPosition(node.getPosition() - 2.f * HALF_WAY);
    node.runAction(nx::Sequence(nx::DelayTime(HOVER), nx::EaseExponentialIn(nx::MoveBy(HALF_DROP, HALF_WAY)),
                                nx::EaseExponentialOut(nx::MoveBy(HALF_DROP, HALF_WAY))));
    // The body lands after 0.3 + 2 * 0.3 = 0.9 seconds; with the rest of 1.2 the scaffold goes at
    // 2.1.
    _scaffolds[0]->runAction(nx::Sequence(nx::DelayTime(HOVER + 2 * HALF_DROP + REST), nx::CallFunc([this, done] {
                                              _scaffolds.clear();
                                              done();
                                          })));
}

}  // namespace corvanth
