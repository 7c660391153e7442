// The root of all screens: hands touches from the top widget down, types into the edited box, keeps the layout files.
#pragma once

#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "platform/text/EditedText.h"
#include "platform/widget/Widget.h"

namespace nx {

class EditBox;
class LayoutLoader;

class WidgetManager {
public:
    static constexpr float DOUBLE_TAP = 0.5f;  // seconds: taps that follow sooner may be one gesture

    explicit WidgetManager(Size frame);  // pixels; UI scale = min(width / 720, height / 1280)
    ~WidgetManager();

    Widget& getRootWidget();  // as large as the frame in design units, scaled by the UI scale
    float getUIScale() const;
    Size getAdjustDesignSize() const;  // the frame in design units, for example 720 by 1520
    // Kinds: "UI", "Widget", "SpriteWidget", "Picturebox", "Label" and every other type name.
    WidgetRef createChild(Widget& parent, std::string_view name, std::string_view kind);
    // A layout file's tree; read once and cloned. Throws with file and line for what is wrong in it.
    WidgetRef loadLayout(std::string_view file, bool withMaster = true);
    LayoutLoader& layouts();

    // Every widget's touches, for feedback and click sounds that all share. They come before the widget's own.
    struct GlobalEventSet {
        Signal<const TouchEvent&> TouchBegan, TouchEnded, TouchLeaved;
        Signal<Widget&> Clicked;
        Signal<> Missed;  // a tap that only nearly hit a button, and pressed nothing
    };
    GlobalEventSet& globalEvents();
    Widget* clicked() const;    // the one whose click runs
    bool isClickBlind() const;  // whether that click was meant for what lay there until a moment ago: see StrayTaps.h

    void setHitBorder(float designUnits);  // widens what can be touched; the widget really under the finger wins
    std::vector<Widget*> widgetsAt(Vec2 pixels) const;  // those that would hear of a finger there, from the top
    // The touches left over, for the scene. It has not yet heard of the late ones.
    std::vector<Touch> dispatch(TouchPhase phase, std::span<const Touch> touches, std::vector<Touch>& late);
    bool turnWheel(const Wheel& wheel);         // false where a finger would reach the scene
    void step(float seconds);                   // fingers that stay become holds
    void type(std::string_view text);           // into the box being edited; a line break ends a box of one line
    void compose(std::string_view unfinished);  // what an input method is still working on; "" when it gives up
    void press(TextKey key, bool selects = false, bool byWord = false);
    void edit(EditBox* box);  // nothing ends the editing
    EditBox* edited() const;

    void destroyLater(WidgetRef widget);

private:
    class Targets;
    struct Parts;
    std::unique_ptr<Parts> _parts;
};

}  // namespace nx
