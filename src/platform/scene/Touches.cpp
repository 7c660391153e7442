/*
 * Gathers finger reports between frames and passes them to the listener in groups. report() mostly
 * just notes changes in _down, and flush() turns them into BEGAN, MOVED and ENDED calls. In an
 * entry, touch.position is the place last put into a group and reported is the newest one, so
 * several moves within a frame become one.
 */
#include "platform/scene/Touches.h"

#include <algorithm>

namespace nx {

Touches::Down* Touches::find(Finger finger) {
    auto at = std::find_if(_down.begin(), _down.end(), [&](const Down& d) { return d.finger == finger; });
    return at == _down.end() ? nullptr : &*at;
}

int Touches::freeId() const {
    int id = 0;
    for (const Down& down : _down) {
        // Entries stand in order of id, so the first mismatch is the lowest gap: ids 0, 1, 3 give
        // 2.
        if (down.touch.id != id) break;
        ++id;
    }
    return id;
}

void Touches::report(TouchPhase phase, Finger finger, Vec2 position) {
    Down* down = find(finger);
    if (phase == TouchPhase::BEGAN) {
        // Two taps within one frame stay two taps.
        if (std::any_of(_down.begin(), _down.end(), [](const Down& d) { return d.lifted; })) flush();
        // Searched anew, since a flush may have removed this finger or run a listener that changed
        // _down.
        if (find(finger)) return;
        const int id = freeId();
        // Ids 0 to id - 1 stand before it, so the id is also the index that keeps the order.
        _down.insert(_down.begin() + id, {finger, {id, position, position, position}, position, Down::LANDED, false});
        return;
    }
    if (!down || down->lifted) return;
    down->reported = position;
    // A LANDED finger keeps its state when it moves. Landing at x 10 and moving to 14 gives BEGAN
    // at 10, then MOVED from 10 to 14, in one flush.
    if (phase == TouchPhase::ENDED)
        down->lifted = true;
    else if (down->state == Down::STILL && position != down->touch.position)
        down->state = Down::MOVED;
}

void Touches::flush() {
    if (std::none_of(_down.begin(), _down.end(), [](const Down& d) { return d.state != Down::STILL || d.lifted; }))
        return;
    // Each group is put together before it is delivered: what hears it may report further touches.
    std::vector<Touch> group = std::move(_group);
    group.clear();
    for (Down& down : _down) {
        if (down.state != Down::LANDED) continue;
        group.push_back(down.touch);
        down.state = down.reported == down.touch.position ? Down::STILL : Down::MOVED;
    }
    deliver(TouchPhase::BEGAN, group);
    for (Down& down : _down) {
        if (down.state != Down::MOVED) continue;
        down.state = Down::STILL;
        down.touch.previous = down.touch.position;
        down.touch.position = down.reported;
        group.push_back(down.touch);
    }
    deliver(TouchPhase::MOVED, group);
    std::erase_if(_down, [&](Down& down) {
        if (!down.lifted) return false;
        down.touch.previous = down.touch.position;
        down.touch.position = down.reported;
        group.push_back(down.touch);
        return true;
    });
    deliver(TouchPhase::ENDED, group);
    // Hands the storage back, so that later frames can reuse it.
    _group = std::move(group);
}

void Touches::endAll() {
    for (Down& down : _down) down.lifted = true;
    flush();
}

void Touches::deliver(TouchPhase phase, std::vector<Touch>& group) {
    if (!group.empty()) _deliver(phase, group);
    group.clear();
}

}  // namespace nx
