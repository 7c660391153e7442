// What a finger meets: the widget under it, or a button close by that it is meant for.
#pragma once

#include <vector>

#include "platform/widget/WidgetManager.h"

namespace nx {

class WidgetManager::Targets {
public:
    explicit Targets(Widget& root) : _root(root) {}

    void setBorder(float designUnits) { _border = designUnits; }

    // Points are window pixels. See-through widgets above the target are added to `through`.
    Widget* hit(Vec2 point, std::vector<Widget*>& through) const;
    Widget* hit(Vec2 point) const;
    // What lies right under the finger, in this part of the tree. Who drags there means no words beside a button.
    static Widget* hitExactly(Widget& in, Vec2 point, bool countsWords = true);
    static bool isOn(const Widget& button, Vec2 point, float border = 0);  // or on its words
    bool isNear(const Widget& button, Vec2 point) const { return isOn(button, point, _border); }

private:
    struct Near {
        Widget* widget = nullptr;
        float distance;
    };
    static Widget* search(Widget& widget, const Affine& above, Vec2 point, bool countsWords,
                          std::vector<Widget*>& through);
    Widget* searchAll(Vec2 point, std::vector<Widget*>& through) const;
    static bool hasWordsAt(const Widget& button, Vec2 point);
    void searchNear(Widget& widget, const Affine& above, Vec2 point, Near& best) const;

    Widget& _root;
    float _border = 0;
};

}  // namespace nx
