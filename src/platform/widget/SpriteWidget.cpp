/*
 * Shows an animation file as a widget by wrapping a FrameAnimationSprite, which it adds as its
 * child. The sprite does the playing, while the widget remembers the file, the delay and whether
 * it repeats, from which copyFrom sets up the sprite of a copy. A run that is played once ends in
 * AnimPlayOnce.
 */
#include "platform/widget/SpriteWidget.h"

#include "platform/Engine.h"
#include "platform/scene/FrameAnimationSprite.h"

namespace nx {

SpriteWidget::SpriteWidget(std::string name)
    : Widget(std::move(name)), _sprite(std::make_shared<FrameAnimationSprite>()) {
    _sprite->setAnchorPoint({0.5f, 0.5f});
    addChild(_sprite);
}

void SpriteWidget::setSprite(std::string_view file) {
    if (file == _file) return;
    _file = file;
    if (file.empty())
        _sprite->clearAnimations();
    else
        _sprite->switchTo(Engine::get().animations().getAnimationFile(file));
}

void SpriteWidget::setFrameDelay(float seconds) {
    _delay = seconds;
    _sprite->setDelayPerUnit(seconds);
}

// A repeating call merely resumes a sprite that is playing; a call for one run starts set 0 anew
// even then.
void SpriteWidget::play(bool once) {
    _repeats = !once;
    _sprite->resumeAnimation();
    if (_sprite->isPlaying() && !once) return;
    std::function<void()> ended;
    if (once)
        ended = [this] {
            // A listener may drop the last reference to the widget while its signal still runs.
            const NodeRef alive = weak_from_this().lock();
            AnimPlayOnce(*this);
        };
    _sprite->playAnimationInSet(0, !once, std::move(ended));
}

void SpriteWidget::pause() { _sprite->pauseAnimation(); }

void SpriteWidget::stop() {
    _repeats = false;
    _sprite->stopAnimation();
}

void SpriteWidget::setContentSize(Size size) {
    Widget::setContentSize(size);
    _sprite->setPosition({size.width / 2, size.height / 2});
}

void SpriteWidget::removeAllEvents() {
    Widget::removeAllEvents();
    AnimPlayOnce.disconnectAll();
}

void SpriteWidget::copyFrom(const Widget& other) {
    Widget::copyFrom(other);
    auto& from = static_cast<const SpriteWidget&>(other);
    // Widget::copyFrom writes the size without setContentSize, so nothing has centred this sprite
    // yet.
    _sprite->setPosition(from._sprite->getPosition());
    setSprite(from._file);
    setFrameDelay(from._delay);
    if (from._repeats) play();
}

}  // namespace nx
