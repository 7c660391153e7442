/*
 * Draws a player's city with all that hangs on it: name, sign, banner, shields, war mark and
 * flames. build makes every part anew from the offset row of the present figure, and the update
 * methods each refresh one part when its event comes. A new city passes through two stages, held
 * in _dropTimer and _arriving: first it waits unseen, then its figure drops while the rest stays
 * hidden. updateVisible turns these two and the selection into what can be seen, so it has to run
 * after each change of them.
 */
#include "package/land/world/objects/PlayerCitySo.h"

#include <algorithm>

#include "config/Effects.h"
#include "config/rows/BuildingRows.h"
#include "config/rows/FigureRows.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/vo/PlayerCityVo.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// Entries of a figure's effectList with these ids give only a place for words; no effect is added
// for them.
constexpr int NAME_ANCHOR = 1, SIGN_ANCHOR = 2;
constexpr float DROP_DELAY = 1, FLAG_WORD_SIZE = 18;
constexpr nx::Vec2 ON_THE_CLOTH{19, 62};  // from the foot of the banner

nx::Vec2 placeOf(const CityOffsetEntry& entry) { return nx::Vec2(entry.x, entry.y); }

}  // namespace

PlayerCitySo::PlayerCitySo(PlayerCityVo& city, MapLayers& layers, bool isNew)
    : SceneBaseSo(city, layers), _city(city), _arriving(isNew) {
    city.addEventListener(EVENT::ChANGE_STATE, &PlayerCitySo::updateState, this);
    city.addEventListener(EVENT::ChANGE_Lv, &PlayerCitySo::onLookChange, this);
    city.addEventListener(EVENT::DRESS_CHANGE, &PlayerCitySo::build, this);
    city.addEventListener(EVENT::GUILD_CHANGE, &PlayerCitySo::updateName, this);
    city.addEventListener(EVENT::FLAG_WORD_CHANGE, &PlayerCitySo::updateFlagWord, this);
    city.addEventListener(EVENT::SOLDIER_AID_CHANGE, &PlayerCitySo::updateSoldierAid, this);
    city.addEventListener(EVENT::MODIFY_SIGN, &PlayerCitySo::updateSign, this);
    build();
    if (!isNew) return;
    raiseScaffold();
    _dropTimer.after(DROP_DELAY, [this] { beginDrop(); });
    // build has already set the visibility, but before the timer ran. Without this second call the
    // figure would stand there during the delay.
    updateVisible();
}

// A skin goes before the level. Otherwise the nearest row at or below the level counts: with rows
// for 1 and 5, level 7 tries 7 and 6 and takes the figure of 5. Level 0 is looked up as 1.
int PlayerCitySo::findBodyId() const {
    if (const int skin = _city.getDress()) return skin;
    for (int level = std::max(1, _city.getLv()); level > 0; --level)
        if (const auto* row = model<BuildModel>().getCityBuildConfigByLev(BUILD_TYPE::King, level)) return row->dress;
    throw std::logic_error("no city figure for level " + std::to_string(_city.getLv()));
}

// Reads _offsetCfg, so build has to set that first. A figure without such an entry gets a default
// one.
CityOffsetEntry PlayerCitySo::anchorOf(int id) const {
    const auto found = std::ranges::find(_offsetCfg->effectList, id, &CityOffsetEntry::id);
    return found == _offsetCfg->effectList.end() ? CityOffsetEntry{} : *found;
}

void PlayerCitySo::build() {
    const int bodyId = findBodyId();
    const PlayerCityOffsetRow* row = model<SceneModel>().getPlayerCityOffsetById(bodyId);
    if (!row) throw std::logic_error("player_city_offset has no " + std::to_string(bodyId));
    _offsetCfg = row;
    _cityEffect = addEffect(bodyId, nx::Vec2(row->offsetx, row->offsety), SCENE_CITY_MODEL_SCALE);
    // A city that has laid its skin aside gets no base effects below, so the old ones must go
    // here.
    _baseEffectList.clear();
    _addEffectTimer.stop();
    if (_city.getDress()) addBaseEffect(*row, _arriving);
    _plate.emplace(_layers.build(), at(placeOf(anchorOf(NAME_ANCHOR))), NamePlate::Style{.leastWidth = 100});
    _sign.emplace(_layers.build(), at(placeOf(anchorOf(SIGN_ANCHOR)) + nx::Vec2{0, HALF_TILE_SIZE_Y}),
                  NamePlate::Style{.plate = "com_city_sign_bg.png"});
    for (Effect* part : {&_banner, &_safeEffect, &_breakSafe, &_warEffect}) part->reset();
    // updateStateEffect leaves a filled list alone, so flames kept here would go on burning at the
    // old figure's places.
    _fireEffectList.clear();
    showAnchored(_banner, _city.getFlagId());
    _flagWord.emplace(FLAG_WORD_SIZE, nx::Color{}).setParent(&_layers.build(), MapOrder::LABEL);
    // The words are placed from the banner, which therefore has to be shown before.
    moveTo(*_flagWord, _banner->getPosition() + ON_THE_CLOTH);
    updateFlagWord();
    updateSign();
    updateSoldierAid();
    // Comes last because updateVisible, at its end, reaches into plate, sign and flag words. It
    // also hides the new parts if the city is still arriving.
    updateState();
}

void PlayerCitySo::beginDrop() {
    // The delay is over, so the figure appears, while _arriving still holds back everything else
    // until the drop has ended.
    updateVisible();
    _layers.addSceneEffect(Effects::CITY_SMOKE, _cityEffect->getPosition(), 2);
    dropIntoPlace(*_cityEffect, [this] {
        _arriving = false;
        updateVisible();
    });
}

void PlayerCitySo::onLookChange() {
    // Many levels may share one figure. Only a different one calls for a rebuild, which also
    // renews the name and level.
    if (findBodyId() != _cityEffect->getEffectID()) return build();
    updateName();
}

void PlayerCitySo::updateState() {
    updateName();
    updateStateEffect();
    updateVisible();
}

void PlayerCitySo::updateName() {
    const auto [tag, name] = _city.getCityShowName();
    _plate->setWords({{tag + name, getRelationColor()}});
    _plate->setLevel(_city.getLv(), getRelationColor());
}

void PlayerCitySo::updateSign() {
    // No words means no plate. The player's own city goes on even without a sign and shows what
    // getSign gives for it.
    if (!_city.hasSign() && !_city.isSelf()) return _sign->setWords({});
    const auto [prefix, text] = _city.getSign();
    _sign->setWords({{prefix, TITLE_COLOR}, {text, {}}});
}

void PlayerCitySo::updateFlagWord() { _flagWord->setText(_city.getFalgWord()); }

void PlayerCitySo::updateSoldierAid() {
    showFlag(_city.isSoldierAiding() ? "com_soldier_aid.png" : "", {0, HALF_TILE_SIZE_Y});
}

void PlayerCitySo::showAnchored(Effect& part, int effectId) const {
    const CityOffsetEntry anchor = anchorOf(effectId);
    showEffect(part, effectId, placeOf(anchor), static_cast<float>(anchor.scale));
}

void PlayerCitySo::updateStateEffect() {
    using namespace PLAYER_STATE;
    // One effect serves both kinds of protection, and the city's goes before that of its
    // resources. An id of 0 stands for none.
    showAnchored(_safeEffect, _city.hasState(City_Safe)  ? SAFE_EFFECTID
                              : _city.hasState(Res_Safe) ? RES_SAFE_EFFECTID
                                                         : 0);
    showAnchored(_breakSafe, _city.hasState(Break_Safe) ? BREAK_SAFE_EFFECTID : 0);
    // Recovering goes before beating back when a city has both states. These marks are for allies
    // only; on other cities getEnemyEffectId decides.
    const int allyMark = _city.isRecover() ? RECOVER_EFFECTID : _city.isBeatBack() ? BEAT_BACK_EFFECTID : 0;
    showAnchored(_warEffect, _city.isAlliance() ? allyMark : getEnemyEffectId());
    if (!_city.hasState(Fire)) return _fireEffectList.clear();
    // Flames that already burn are kept, so another change of state does not start them again.
    if (!_fireEffectList.empty()) return;
    // A figure may have several entries for fire, each with its own place and scale.
    for (const CityOffsetEntry& entry : _offsetCfg->effectList)
        if (entry.id == CITY_FIRE_EFFECTID)
            _fireEffectList.push_back(
                addEffect(entry.id, placeOf(entry), static_cast<float>(entry.scale), MapOrder::STATE));
}

void PlayerCitySo::updateVisible() {
    // During the delay nothing of the city shows, during the drop only its figure, and afterwards
    // all of it.
    _cityEffect->setVisible(!_dropTimer.isRunning());
    // Selecting the city hides these two plates but not the words on the banner.
    for (NamePlate* words : {&*_plate, &*_sign}) words->setVisible(!_arriving && !_city.isSelect());
    _flagWord->setVisible(!_arriving);
    // Effects that the present state does not call for may be empty, hence the test before each.
    for (const Effect* part : {&_banner, &_safeEffect, &_breakSafe, &_warEffect})
        if (*part) (*part)->setVisible(!_arriving);
    for (const auto* parts : {&_fireEffectList, &_baseEffectList})
        for (const Effect& part : *parts) part->setVisible(!_arriving);
}

}  // namespace corvanth
