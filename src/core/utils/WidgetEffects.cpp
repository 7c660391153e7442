/*
 * Hangs effects on a widget as child widgets whose names are built from the effect's id, so the
 * name alone tells whether an effect is already there. Both adding methods look for that child,
 * create and place it if it is missing, then show it and start its animation over. The end of a
 * single run comes back through a callback, which may remove the child and then calls the caller's
 * function.
 */
#include "core/utils/WidgetEffects.h"

#include "config/ConfigManager.h"
#include "config/rows/EffectRows.h"
#include "core/GameMode.h"
#include "core/renderobject/EffectAnimationRo.h"
#include "core/utils/MathUtil.h"
#include "platform/widget/SpriteWidget.h"

namespace corvanth {
namespace {

constexpr int EFFECT_ORDER = 999;

class EffectWidget : public nx::Widget {
public:
    EffectWidget(std::string name, int effectId) : Widget(std::move(name)), animation(effectId) {
        animation.setOffset(0, 0);  // the widget stands where the effect belongs
        animation.setParent(this);
    }
    EffectAnimationRo animation;
};

std::string nameOf(int effectId, std::string_view suffix = {}) {
    return "effect" + std::to_string(effectId) + std::string(suffix);
}

// A copied widget brings copies of its effects that play nothing: those are replaced.
template <class W>
std::shared_ptr<W> findEffect(nx::Widget& widget, const std::string& name) {
    nx::Widget* child = findChild(widget, name);
    if (!child) return nullptr;
    if (auto* effect = dynamic_cast<W*>(child)) return std::static_pointer_cast<W>(effect->shared_from_this());
    // An effect of the same id that the other adding method made has this name too but fails the
    // cast, so it gives way to the new one.
    child->removeSelf();
    return nullptr;
}

// Runs only for a new effect: offsets given when it is added again change nothing. An offset of 0
// still overrides the table's, since only an absent one falls back to it.
void place(nx::Widget& effect, nx::Widget& widget, int effectId, const EffectOptions& options) {
    const EffectRow& row = Game->Config.getConfig<EffectRow>(effectId);
    effect.setAlignment(nx::HAlign::CENTER, nx::VAlign::CENTER);
    effect.setPosition({options.offsetX.value_or(static_cast<float>(row.offsetX)),
                        options.offsetY.value_or(static_cast<float>(row.offsetY))});
    widget.addChild(effect.shared_from_this());
}

void show(nx::Widget& effect, const EffectOptions& options) {
    effect.setVisible(true);
    effect.setScale(options.scale == 0 ? 1 : options.scale);
}

// Whoever waits for an effect's end goes on, also where the layout lacks the widget.
nx::Widget* skip(const EffectOptions& options) {
    // The end is reported before the adding method returns; a looping effect has none to report.
    if (options.playOnce && options.ended) options.ended();
    return nullptr;
}

}  // namespace

nx::Widget* findChild(const nx::Widget& parent, std::string_view name) {
    for (const nx::NodeRef& child : parent.getChildren())
        if (auto* widget = dynamic_cast<nx::Widget*>(child.get()); widget && widget->getName() == name) return widget;
    return nullptr;
}

nx::Widget* WidgetEffects::addEffectRo(nx::Widget* widget, int effectId, EffectOptions options) const {
    if (!widget) return skip(options);
    const std::string name = nameOf(effectId);
    auto effect = findEffect<EffectWidget>(*widget, name);
    if (!effect) {
        effect = std::make_shared<EffectWidget>(name, effectId);
        effect->setOrder(EFFECT_ORDER);
        place(*effect, *widget, effectId, options);
    }
    show(*effect, options);
    // The animation belongs to the child, so its callback holds the child weakly; a shared pointer
    // here would let the child keep itself alive.
    effect->animation.playAnimation(
        DIRECTION_UP, !options.playOnce,
        [child = std::weak_ptr(effect), removes = options.removeAtEnd, ended = std::move(options.ended)] {
            if (auto live = child.lock(); live && removes) live->removeSelf();
            if (ended) ended();
        });
    return effect.get();
}

nx::Widget* WidgetEffects::addEffect(nx::Widget* widget, int effectId, EffectOptions options, int order,
                                     std::string_view suffix) const {
    if (!widget) return skip(options);
    const std::string name = nameOf(effectId, suffix);
    auto effect = findEffect<nx::SpriteWidget>(*widget, name);
    if (!effect) {
        effect = std::make_shared<nx::SpriteWidget>(name);
        effect->setSprite(effectPath(effectId));
        effect->setFrameDelay(static_cast<float>(Game->Config.getConfig<EffectRow>(effectId).delay));
        place(*effect, *widget, effectId, options);
    }
    // Drops the handler of an earlier call, whose function would otherwise be called again at the
    // end of this run.
    effect->removeAllEvents();
    effect->setOrder(order);
    show(*effect, options);
    if (options.playOnce)
        effect->AnimPlayOnce.connect([removes = options.removeAtEnd, ended = std::move(options.ended)](auto& sprite) {
            if (removes) sprite.destroyLater();
            if (ended) ended();
        });
    effect->stop();
    effect->play(options.playOnce);
    return effect.get();
}

void WidgetEffects::removeEffect(nx::Widget* widget, int effectId) const {
    // Finds only a name without suffix: effect 1080 added with suffix _2 is called effect1080_2
    // and stays.
    nx::Widget* effect = widget ? findChild(*widget, nameOf(effectId)) : nullptr;
    if (effect) effect->removeSelf();
}

}  // namespace corvanth
