// Knows taps that cannot be meant for what they meet. A finger taps on in one place for a moment after something else
// has come to lie there: a page has opened or closed, the button asks for money now, the next row has moved up. The
// player must neither pay for that nor agree to it. But every tap that he means has to count.
//
// What lies under the last tap has a face: its screen, its name and words (numbers aside), and the rows of its lists.
// Where a button's own words do not tell what it would spend, its screen names that in the parameter "about".
// Once that is another face than the one he tapped, taps there are blind until the finger has paused for as long as it
// takes to see the change: up to a second. A blind tap may open, turn and close pages, but pays for nothing and says
// yes to no question, which core/net/Sight.h sees to. It does not make him know the new face.
//
// Beside that, two kinds of taps press nothing:
//  - the second half of a double tap, where the first has brought another button;
//  - one that only nearly hits a button, close to the last tap, on a screen that he has not tapped yet. He is told so
//    (WidgetManager's signal Missed). Crosses take such taps, as pages are often closed one after another.
// And some things he has seen: what his finger scrolls, what the guide's finger points at, and what changes on a screen
// long after his tap.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>

#include "platform/widget/Widget.h"

namespace nx {

class StrayTaps {
public:
    static constexpr float REACH = 50;  // design units that a finger strays while it taps on in one place

    struct Face {
        std::weak_ptr<const Node> screen;  // none for the scene
        std::string name, words;
        int rows = 0;
    };
    struct Tap {
        Vec2 at;
        Face on;  // as the finger came down
        bool isBlind = false;
    };

    // What a finger would touch at a point of the window: on any screen, or on this one.
    using Hit = std::function<Widget*(Vec2)>;
    using HitOn = std::function<Widget*(Widget& screen, Vec2)>;
    StrayTaps(const Widget& root, Hit hit, HitOn hitOn) : _root(root), _hit(std::move(hit)), _hitOn(std::move(hitOn)) {}

    void pass(float seconds);
    void look() { pass(MOMENT); }  // a long frame holds more than one tap
    // The target is none for the scene. `answers`: it is no mere ground.
    Tap begin(const Widget* target, Vec2 point) const;
    void end(const Tap& tap, const Widget* target, bool answers);
    void endStray() { _sinceChange = 0, _isBlind = true; }  // it has pressed nothing
    void endScroll(const Tap& begun);

    bool isSecondHalf(Vec2 point) const;
    bool misses(const Widget& button, Vec2 point) const;  // of a finger that came down beside the button
    bool isBlind() const { return _isBlind; }             // the last tap

private:
    static constexpr float WATCHED = 3;     // seconds after a tap
    static constexpr float MOMENT = 1e-4f;  // between two taps of one frame: the second comes later than its change

    const Widget* screenOf(const Widget* target) const;
    Face faceOf(const Widget* target, Vec2 point) const;
    static float sight(const Face& now, const Face& before);
    bool isNear(Vec2 point, float reach) const;

    const Widget& _root;
    Hit _hit;
    HitOn _hitOn;
    Vec2 _at{-1e6f, -1e6f};                             // the last tap
    Face _tapped, _there;                               // the last that he meant, and what lies there now
    float _sinceTap = WATCHED, _sinceChange = WATCHED;  // there, or since a tap that was not meant
    bool _isBlind = false;
};

}  // namespace nx
