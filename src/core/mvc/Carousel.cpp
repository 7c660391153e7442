/*
 * Reads a list's scroll offset as an index: offset over item width is the cell in the middle, and
 * blank cells at both ends let the first and last get there. Movement goes through onMoved, which
 * places the cells by distance and reports the nearest, while choose reports the one settled on or
 * scrolled to. Call attach before show or refill, which use its list.
 */
#include "core/mvc/Carousel.h"

#include <algorithm>
#include <cmath>

#include "platform/widget/ListView.h"

namespace corvanth {

void Carousel::attach(nx::ListView& list, Handlers handlers) {
    _list = &list;
    _handlers = std::move(handlers);
    list.ContainerMoved.connect([this](float) { onMoved(); });
    list.AutoScrollEnded.connect([this] { choose(static_cast<int>(std::lround(getMiddle()))); });
}

float Carousel::getPitch() const { return _list->getItemTemplate()->getWidth(); }
float Carousel::getMiddle() const { return _list->getOffset() / getPitch(); }
// A list 500 wide with cells of 100 holds 5, so 2 blanks go before index 0 and offset 0 has it in
// the middle.
int Carousel::getBlanks() const { return static_cast<int>(std::lround(_list->getWidth() / getPitch())) / 2; }

void Carousel::show(int count, int chosen) {
    _count = 0;  // nobody hears of the way there
    Cell(*_list->getParentWidget())
        .showCells(_list->getName(), count + 2 * getBlanks(), [this, count](Cell cell, int slot) {
            const int index = slot - getBlanks();
            const bool isBlank = index < 0 || index >= count;
            cell.setVisible("wt_card", !isBlank);
            if (isBlank) return;
            _handlers.fill(cell, index);
            _handlers.place(cell.get("wt_card"), std::abs(static_cast<float>(index) - getMiddle()));
            cell.bindClick("wt_card", [this, index] { scrollTo(index, TAP_SECONDS); });
        });
    _list->setOffset(getPitch() * static_cast<float>(chosen));
    _count = count;
    // Both match the new offset, so onMoved places the cells and finds no change to report.
    _chosen = _passing = chosen;
    onMoved();
}

void Carousel::refill() { _list->refreshVisible(); }
void Carousel::step(int by) { scrollTo(_chosen + by, STEP_SECONDS); }

void Carousel::scrollTo(int index, float seconds) {
    if (index < 0 || index >= _count) return;
    _list->scrollTo(getPitch() * static_cast<float>(index), seconds);
    // Chosen as the scroll begins; when it ends there, the same index arrives again and choose
    // stays silent.
    choose(index);
}

void Carousel::choose(int index) {
    if (_count == 0) return;
    index = std::clamp(index, 0, _count - 1);
    if (std::exchange(_chosen, index) != index) _handlers.onChosen(index);
}

void Carousel::onMoved() {
    if (_count == 0) return;
    const float middle = getMiddle();
    for (int index = 0; index < _count; ++index)
        if (nx::Widget* cell = _list->getItem(index + getBlanks()))
            _handlers.place(cell->get("wt_card"), std::abs(static_cast<float>(index) - middle));
    const int nearest = std::clamp(static_cast<int>(std::lround(middle)), 0, _count - 1);
    if (std::exchange(_passing, nearest) != nearest) _handlers.onPassing(nearest);
}

}  // namespace corvanth
