// The root of all screens: hands touches from the top widget down, types into the edited box, keeps the layout files.
#pragma once

#include <memory>
#include <span>
#include <string_view>

#include "platform/widget/Widget.h"

namespace nx {

class EditBox;

class WidgetManager {
public:
    explicit WidgetManager(Size frame);      // pixels; UI scale = min(width / 720, height / 1280)
    ~WidgetManager();

    Widget& getRootWidget();                 // as large as the frame in design units, scaled by the UI scale
    float getUIScale() const;
    Size getAdjustDesignSize() const;        // the frame in design units, for example 720 by 1520
    // Kinds: "UI", "Widget", "SpriteWidget", "Picturebox", "Label" and every other type name.
    WidgetRef createChild(Widget& parent, std::string_view name, std::string_view kind);
    // A layout file's tree, or one of its named templates; read once and cloned.
    WidgetRef loadLayout(std::string_view file, bool withMaster = true);

    // Every widget's touches, for feedback and click sounds that all share.
    struct GlobalEventSet {
        Signal<const TouchEvent&> TouchBegan, TouchEnded, TouchLeaved;
        Signal<Widget&> Clicked;
    };
    GlobalEventSet& globalEvents();

    void setHitBorder(float designUnits);    // widens what can be touched; the widget really under the finger wins
    // The touches left over, for the scene.
    std::vector<Touch> dispatch(TouchPhase phase, std::span<const Touch> touches);
    void type(std::string_view text);        // into the box being edited
    void eraseTyped();
    void edit(EditBox* box);                 // nothing ends the editing

private:
    struct Parts;
    std::unique_ptr<Parts> _parts;
};

}  // namespace nx
