// Knows taps that cannot be meant for what they meet. Who taps on in one place sees only after a moment that something
// else has come to lie there, and must neither pay for it nor agree to it. The rules:
//  - A tap is blind when its screen has come under the finger less than 0.4 seconds ago, by opening or because another
//    one has gone. It may turn and close pages, but pays for nothing and answers no question (core/net/Sight.h asks).
//    Each blind tap begins the wait anew.
//  - So it is until the finger has paused for a second where the button has other words by now, numbers aside, or where
//    its list has lost a row and the next one has moved up.
//  - A double tap is one gesture: its second half is lost where the first has brought another button under the finger.
//  - A button also takes taps from close by. On another screen than the last tap those stay blind, however late they
//    come; and where that tap has closed a screen they go past the button, unless it closes the next one.
//  - What the guide's finger points at has been seen.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "platform/widget/Widget.h"

namespace nx {

class StrayTaps {
public:
    // What a finger would touch at a point of the window: on any screen, or on this one.
    using Hit = std::function<Widget*(Vec2)>;
    using HitOn = std::function<Widget*(Widget& screen, Vec2)>;
    StrayTaps(const Widget& root, Hit hit, HitOn hitOn) : _root(root), _hit(std::move(hit)), _hitOn(std::move(hitOn)) {}

    void pass(float seconds);
    // On no target for the scene. `answers`: it is no mere ground; `missed`: the finger was beside it.
    void noteTap(const Widget* target, Vec2 point, bool answers, bool missed);
    void noteStray() { _changed = 0; }
    void noteScroll() {  // his own, so he sees what comes
        if (_last) _last->age = WATCHED;
    }

    bool strays(Vec2 point) const;  // as the second half of a double tap
    bool goesPast(const Widget& button, Vec2 point) const;
    bool isBlind() const { return _last && _last->isBlind; }  // the last one
    bool hasMissed() const { return isBlind() && _last->missed; }

private:
    static constexpr float WATCHED = 3;  // seconds after a tap
    using Place = std::weak_ptr<const Node>;
    struct Tap {
        Place on, screen;  // none for the scene
        std::string name;
        Vec2 at;
        std::string words = {};  // on the button
        int rows = 0;            // of the lists around it
        float age = 0;
        bool isBlind = false;
        bool missed = false;
    };

    const Widget* screenOf(const Widget* target) const;
    Tap tapOn(const Widget* target, Vec2 point) const;
    bool areNear(Vec2 one, Vec2 other, float reach) const;
    bool hasClosedAt(Vec2 point) const;
    bool isUnseen(const Widget& target, Vec2 point, bool missed) const;

    const Widget& _root;
    Hit _hit;
    HitOn _hitOn;
    std::optional<Tap> _last;
    // Seconds since something else came to lie where it was, or since somebody tapped on there without having looked.
    float _changed = 1, _sight = 0;  // and how many it takes to see that
    Place _under;                    // that screen
    std::vector<Place> _open;        // those that showed in the last frame
};

}  // namespace nx
