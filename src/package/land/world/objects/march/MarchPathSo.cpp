/*
 * Draws the way of a march as a scrolling band and marks the spot where the player touched it.
 * MarchPathSo lays a Band node at the start and turns it so that its x axis runs to the goal;
 * touches, arrow and caption are reckoned along that axis. checkTouch keeps the distance from the
 * start, and a selection event then makes onSelect put arrow and caption there.
 */
#include "package/land/world/objects/march/MarchPathSo.h"

#include <algorithm>
#include <cmath>

#include "package/land/world/model/SceneEvents.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "package/land/world/sceneMap/MapLayers.h"
#include "platform/Engine.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr float BAND_WIDTH = 16, TOUCH_WIDTH = 20;
constexpr float PACE = 32;  // pixels a second at the usual speed
constexpr float CAPTION_BEHIND = 56;

nx::Color tintOf(MarchPathColor kind) {
    switch (kind) {
        case SELF_MARCH_PATH_COLOR:
            return {162, 186, 89};
        case ALLIANCE_MARCH_PATH_COLOR:
            return {106, 173, 187};
        case ENEMY_MARCH_PATH_COLOR:
            return {205, 58, 58};
        case ENEMY_SPY_PATH_COLOR:
            return {216, 107, 92};
        default:
            return {};
    }
}

// Runs along its x axis. However long it is, it draws one quad: the stretch that can be seen.
class Band : public nx::Node {
public:
    explicit Band(const MarchVo& march)
        : _march(march),
          _length(static_cast<float>(march.getDistance())),
          _dash(nx::Engine::get().pictures().getRepeating("world/white.png")) {
        setTicking(true);
    }
    float getLength() const { return _length; }

protected:
    void tick(float seconds) override {
        const auto speed = static_cast<float>(_march.getBaseSpeed() + _march.getSpeedChangeTimes());
        // Kept below one picture width: the pattern repeats there, so the wrap cannot be seen, and
        // the number stays small however long the march lasts.
        _scrolled = std::fmod(_scrolled + seconds * PACE * speed, _dash->size.width);
    }

    void draw(const nx::DrawContext& context) override {
        const nx::Rect& seen = context.visible;
        const nx::Affine toBand = context.world.inverse();
        const nx::Vec2 middle = toBand.apply({seen.x + seen.width / 2, seen.y + seen.height / 2});
        // Half the diagonal of the view in band units, enough for any rotation: 800 by 600 gives
        // 500, and on a map at half scale the inverse doubles it to 1000.
        const float reach = std::hypot(seen.width, seen.height) / 2 * std::hypot(toBand.a, toBand.b);
        // With the middle at 3000, a reach of 1000 and a length of 3500, the stretch runs from
        // 2000 to 3500.
        const float from = std::max(0.f, middle.x - reach), to = std::min(_length, middle.x + reach);
        if (!_dash->texture || from >= to || std::abs(middle.y) > reach) return;
        const float dash = _dash->size.width;
        // The texture offset counts from the start of the band, not from the edge of the view, so
        // the pattern keeps its place when the map is moved; a growing _scrolled shifts it towards
        // the goal.
        context.renderer.quad(*_dash->texture, context.world, {from, -BAND_WIDTH / 2, to - from, BAND_WIDTH},
                              {(from - _scrolled) / dash, 0, (to - from) / dash, 1}, brush(context));
    }

private:
    const MarchVo& _march;
    const float _length;
    const nx::PictureRef _dash;
    float _scrolled = 0;
};

}  // namespace

MarchPathSo::MarchPathSo(MarchVo& march, MapLayers& layers)
    : _march(shareOf(march)), _band(std::make_shared<Band>(march)) {
    march.addEventListener(EVENT::SELECT_MARCH_PATH, &MarchPathSo::onSelect, this);
    _band.setParent(&layers.build(), MapOrder::PATH);
    moveTo(_band, march.getStartPos());
    _band.setRotation(static_cast<float>(march.getRotation()));
    updateColor();
}

void MarchPathSo::updateColor() { _band.getNode()->setColor(tintOf(_march->getPathColor())); }

bool MarchPathSo::checkTouch(Point point) {
    const auto& band = static_cast<const Band&>(*_band.getNode());
    const nx::Vec2 local = band.localTransform().inverse().apply(point);
    _touchedAt = local.x;
    // A touch counts up to 20 pixels to either side of the middle line, while the drawn band
    // covers 8.
    return local.x > 0 && local.x < band.getLength() && std::abs(local.y) <= TOUCH_WIDTH;
}

void MarchPathSo::onSelect(bool selected) {
    _arrow.reset();
    _arrowText.reset();
    if (!selected) return;
    _arrow.emplace("world/path_arrow.png").setParent(_band.getNode());
    _arrow->setPosition(_touchedAt, 0);
    const char* caption = !_march->isStart()    ? "world/back_pictxt.png"
                          : _march->isShowSPY() ? "world/spy_pictxt.png"
                                                : "world/go_pictxt.png";
    _arrowText.emplace(caption).setParent(_band.getNode());
    _arrowText->setPosition(_touchedAt - CAPTION_BEHIND, 0);
    // The caption inherits the turn of the band: a march at 90 gets -90, one at 270 gets 90, and
    // both read upright.
    _arrowText->setRotation(_march->getRotation() < 180 ? -90 : 90);
}

}  // namespace corvanth
