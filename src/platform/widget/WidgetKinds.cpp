/*
 * Turns the name of a kind into a new widget through one constant table of names and maker
 * functions; creating and listing both read it, so one new row serves both.
 */
#include "platform/widget/WidgetKinds.h"

#include <stdexcept>

#include "platform/widget/CountPicker.h"
#include "platform/widget/ListView.h"
#include "platform/widget/SpriteWidget.h"
#include "platform/widget/Widgets.h"

namespace nx {
namespace {

struct Kind {
    std::string_view name;
    WidgetRef (*make)();
};

template <class W>
WidgetRef make() {
    // Needs a constructor that takes no arguments. The shared_ptr owns the widget from the start,
    // as shared_from_this requires.
    return std::make_shared<W>();
}

// The most common kinds come first: a search is a walk down this list.
constexpr Kind KINDS[] = {
    {"Widget", make<Widget>},
    {"Label", make<Label>},
    {"Picturebox", make<Picturebox>},
    {"Button", make<Button>},
    {"RichLabel", make<RichLabel>},
    {"StateContainer", make<StateContainer>},
    {"StatePicture", make<StatePicture>},
    {"UI", make<UI>},
    {"ListView", make<ListView>},
    {"PageView", make<PageView>},
    {"ProgressBar", make<ProgressBar>},
    {"Slider", make<Slider>},
    {"Checkbox", make<Checkbox>},
    {"RadioButton", make<RadioButton>},
    {"StarBar", make<StarBar>},
    {"EditBox", make<EditBox>},
    {"CountPicker", make<CountPicker>},
    {"SpriteWidget", make<SpriteWidget>},
    {"ClipArea", make<ClipArea>},
};

}  // namespace

WidgetRef makeWidget(std::string_view typeName) {
    // The match is exact, case included: "Button" returns at the fourth row, "button" runs through
    // to the throw.
    for (const Kind& kind : KINDS)
        if (kind.name == typeName) return kind.make();
    // Callers such as createChild use the result without a null check.
    throw std::logic_error("no such kind of widget: " + std::string(typeName));
}

std::vector<std::string_view> widgetKinds() {
    std::vector<std::string_view> names;
    // The views point at string literals, so they outlive the vector.
    for (const Kind& kind : KINDS) names.push_back(kind.name);
    return names;
}

}  // namespace nx
