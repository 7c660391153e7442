// Lets the player choose a whole number. Its children are a slider, an edit box and buttons with the parameter "step";
// any of them may be missing.
#pragma once

#include <vector>

#include "platform/widget/Widget.h"

namespace nx {

class CountPicker : public Widget {
public:
    using Widget::Widget;
    ~CountPicker() override { unbind(); }
    std::string_view getTypeName() const override { return "CountPicker"; }

    void show(int count, int least, int most);  // where there are fewer than the least, the most wins
    void setCount(int count);                   // kept within the limits
    int getCount() const { return _count; }
    int getMost() const { return _most; }
    Signal<int> CountChanged;                       // by the player only
    std::int64_t getStep() const { return _step; }  // of the button that made this change; 0 for slider and typing
    void removeAllEvents() override;

private:
    void bind(Widget& part);
    void unbind();
    void choose(std::int64_t count, std::int64_t step = 0);

    int _count = 0, _least = 0, _most = 0;
    std::int64_t _step = 0;
    bool _showing = false;
    std::vector<Connection> _bound;
};

}  // namespace nx
