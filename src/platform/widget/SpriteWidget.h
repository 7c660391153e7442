// Plays an animation file inside a screen.
#pragma once

#include "platform/widget/Widget.h"

namespace nx {

class FrameAnimationSprite;

class SpriteWidget : public Widget {
public:
    explicit SpriteWidget(std::string name = {});
    std::string_view getTypeName() const override { return "SpriteWidget"; }
    void setSprite(std::string_view file);  // effect/1080/1080.csprite; shows its first frame
    void setFrameDelay(float seconds);      // 0: the file's own
    void play(bool once = false);           // goes on where it was paused
    void pause();
    void stop();                         // without the event
    Signal<SpriteWidget&> AnimPlayOnce;  // comes also when the file is missing or the widget hidden
    void removeAllEvents() override;

protected:
    void setContentSize(Size size) override;
    void copyFrom(const Widget& other) override;

private:
    std::string _file;
    float _delay = 0;
    bool _repeats = false;
    std::shared_ptr<FrameAnimationSprite> _sprite;
};

}  // namespace nx
