// A horizontal list whose middle cell is the chosen one. The player drags it, or taps a neighbour. The list snaps, has
// no gaps, and is an odd number of cells wide; what a cell shows lies in its "wt_card".
#pragma once

#include <functional>

#include "core/mvc/Cell.h"

namespace nx {
class ListView;
}

namespace corvanth {

class Carousel {
public:
    struct Handlers {
        std::function<void(Cell, int index)> fill;
        std::function<void(nx::Widget&, float distance)> place;  // so many cells from the middle
        std::function<void(int index)> onPassing;                // it is in the middle, perhaps only on its way
        std::function<void(int index)> onChosen;
    };
    static constexpr float STEP_SECONDS = 0.3f, TAP_SECONDS = 0.2f;

    void attach(nx::ListView& list, Handlers handlers);  // for as long as the list lives
    void show(int count, int chosen);                    // at once, and without telling the handlers of the choice
    void step(int by);                                   // not past the ends
    void refill();
    int getChosen() const { return _chosen; }

private:
    void scrollTo(int index, float seconds);
    void choose(int index);
    void onMoved();
    float getPitch() const;
    float getMiddle() const;  // the index that is there, with its fraction
    int getBlanks() const;    // before the first and after the last

    nx::ListView* _list = nullptr;
    Handlers _handlers;
    int _count = 0, _chosen = 0, _passing = 0;
};

}  // namespace corvanth
