/*
 * Draws the draft as boxes and carries typing, taps and arrow keys back into it. The deriving
 * editor says through boxesOf and headBoxes which numbers a row shows, and a valid input is
 * written straight to them. Whatever changes the number of rows or the choice must lead to
 * refresh, since the cells remember row indexes. Tables and game are left to apply, confirm and
 * output of the deriving editor.
 */
#include "package/top/gm/view/editors/RowEditor.h"

#include <charconv>
#include <cmath>

#include "config/rows/EffectRows.h"
#include "core/GameMode.h"
#include "core/events/CityEvents.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/Common.h"
#include "package/land/scene/SceneController.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

template <class Number>
bool readNumber(const std::string& text, Number& number) {
    // The whole text must be one finite number, or the target keeps its old value: "12" is read,
    // but "", "12x" and, for an integer, "1.5" are refused.
    Number read{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), read);
    if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(read)) return false;
    number = read;
    return true;
}

}  // namespace

void RowEditor::bindAllEvents() {
    bindClick("btn_close", &RowEditor::closeUI);
    bindClick("btn_ok", [this] { confirm(); });
    bindClick("btn_output", [this] {
        // Nothing is written when apply refuses the draft.
        if (apply()) output();
    });
    bindClick("btn_addeff", [this] {
        addRow({});
        refresh();
    });
    bindClick("wt_left", [this] { choose(HEAD); });
}

void RowEditor::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::KEY_UP, &RowEditor::onKeyUp);
    addGlobalEventHandler(Event::KEY_DOWN, &RowEditor::onKeyDown);
    addGlobalEventHandler(Event::KEY_LEFT, &RowEditor::onKeyLeft);
    addGlobalEventHandler(Event::KEY_RIGHT, &RowEditor::onKeyRight);
}

void RowEditor::begin(std::string_view title) {
    constexpr float PAUSE = 0.5f;
    setText("lab_title", title);
    // Draws the rows and runs onChoose, so the draft must be complete before begin is called.
    choose({});
    showCentre();
    setTimer(PAUSE, [this] { showCentre(); });
}

void RowEditor::showCentre() {
    const auto& scene = ctrl<SceneController>();
    if (!scene.isInCity()) return setText("lab_pos", "");
    const nx::Vec2 centre = scene.getMainCityCenterPtInScreen();
    setText("lab_pos",
            "(x:" + Common::toText(std::floor(centre.x)) + ", y:" + Common::toText(std::floor(centre.y)) + ")");
}

void RowEditor::refresh() {
    setText("ed_totalNum", rowCount());
    setVisible("wt_left", !headBoxes().empty());
    showBoxes(cell("wt_left"), HEAD);
    showCells("lv1_effect", rowCount(), [this](Cell c, int row) {
        showBoxes(c, row);
        c.bindClick([this, row] { choose(row); });
        c.bindClick("btn_copy", [this, row] {
            addRow(row);
            refresh();
        });
        c.bindClick("btn_del", [this, row] {
            removeRow(row);
            // The old index may now belong to another row or to none, so the choice is dropped
            // before confirm. By default confirm applies the draft, so a deletion takes effect
            // without a tap on OK.
            choose({});
            confirm();
        });
    });
}

void RowEditor::showBoxes(Cell c, int row) {
    dynamic_cast<nx::Picturebox&>(c.root()).setImage(_chosen == row ? "kit/row-on" : "kit/row");
    c.showCells("wt_boxes", static_cast<int>(boxesAt(row).size()), [this, row](Cell field, int index) {
        const Box shown = boxesAt(row).at(index);
        auto& box = field.get<nx::EditBox>("eb_value");
        // Red tells that the text was not taken over: after "12x" the draft still holds the 12
        // typed before.
        const auto mark = [field](bool isNumber) {
            field.setTextColor("lab_field", isNumber ? ColorUtil::GRAY : ColorUtil::RED);
        };
        field.setText("lab_field", shown.title);
        mark(true);
        // Takes off the handler of an earlier refresh, so that filling the box does not count as
        // typing into the row it showed before.
        box.TextChanged.bind([](nx::EditBox&) {});
        box.setText(std::visit([](auto* number) { return Common::toText(*number); }, shown.number));
        // The boxes are asked for again at each input instead of keeping the pointer, which would
        // dangle once a row is added and the vector moves.
        box.TextChanged.bind([this, row, index, mark](nx::EditBox& typed) {
            mark(std::visit([&](auto* number) { return readNumber(typed.getText(), *number); },
                            boxesAt(row).at(index).number));
        });
    });
}

void RowEditor::choose(std::optional<int> row) {
    // The choice is set first, as refresh draws its highlight and onChoose asks chosenRow for it.
    _chosen = row;
    refresh();
    onChoose();
}

void RowEditor::step(std::string_view title, int direction) {
    // The step length must be a whole number: with 10, the left key takes 10 off x. The head boxes
    // can be moved too, if they have the title.
    int length = 0;
    if (!_chosen || !readNumber(getText("eb_step"), length)) return;
    // Boxes titled "x" or "y" must hold an int; std::get throws for a double.
    for (const Box& box : boxesAt(*_chosen))
        if (box.title == title) *std::get<int*>(box.number) += direction * length;
    refresh();
    apply();
}

bool RowEditor::knowsEffect(int id) {
    // Id 0 stands for no effect and passes.
    if (id == 0 || Game->Config.getConfig<EffectRow>().find(id)) return true;
    showTips("没有特效 " + std::to_string(id));
    return false;
}

}  // namespace corvanth
