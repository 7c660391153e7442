/*
 * Works a count picker inside a list by its buttons, slider and text box, and notes each count
 * that it reports. A step that changes nothing must report nothing.
 */
#include "platform/widget/CountPicker.h"

#include "Screen.h"

using namespace nx;

namespace {

using CountPickerTest = Screen;

TEST_F(CountPickerTest, EveryPartChoosesWithinTheLimitsAlsoInAReusedCell) {
    auto& list =
        get<ListView>(open("<UI><ListView name='list'><CountPicker template='true'/></ListView></UI>"), "list");
    std::vector<int> chosen;
    list.ItemAdd.connect([&](Widget& cell, int) {
        auto& picker = static_cast<CountPicker&>(cell);
        // Connected for each ItemAdd; if a refreshed cell kept its earlier connection, every count
        // would be noted twice.
        picker.CountChanged.connect([&](int count) { chosen.push_back(count); });
        picker.show(2, 1, 50);
    });
    list.setItemCount(1);
    list.refreshVisible();
    Widget& picker = *list.getItem(0);
    auto& slider = get<Slider>(picker, "sl_num");
    auto& box = get<EditBox>(picker, "lab_num");

    for (const char* name : {"btn_sub", "btn_sub", "btn_add"}) tap(get(picker, name));
    engine.tap(slider.toWorld({1, 20}));
    EXPECT_EQ(slider.getValue(), 1);
    press(middle(get(picker, "btn_add")));
    run(0.55f);
    lift(middle(get(picker, "btn_add")));
    tap(box);
    engine.type("99999999999");
    engine.type("\n");
    // From 2: down to 1, no further down, up to 2, the slider's left end gives 1, the held button
    // gives 2 and then 3, and the eleven digits, too many for an int, end at the limit of 50.
    EXPECT_EQ(chosen, (std::vector{1, 2, 1, 2, 3, 50}));
    EXPECT_EQ(box.getText(), "50");
    EXPECT_EQ(slider.getValue(), 50);
}

}  // namespace
