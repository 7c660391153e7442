/*
 * Gives the text to the first kind of widget that fits; a StateContainer hands it to each child,
 * nested containers included, and reports success if at least one could show it.
 */
#include "platform/widget/Caption.h"

#include "platform/widget/Widgets.h"

namespace nx {

bool showCaption(Widget& widget, std::string_view text) {
    if (auto* label = dynamic_cast<Label*>(&widget)) return label->setText(text), true;
    if (auto* button = dynamic_cast<Button*>(&widget)) return button->setCaption(text), true;
    if (auto* box = dynamic_cast<EditBox*>(&widget)) return box->setText(text), true;
    if (!dynamic_cast<StateContainer*>(&widget)) return false;
    bool isShown = false;
    for (const NodeRef& child : widget.getChildren())
        if (auto* look = dynamic_cast<Widget*>(child.get())) isShown |= showCaption(*look, text);
    return isShown;
}

}  // namespace nx
