// What the four editors share: boxes of numbers, rows of them to add, copy, delete and choose, arrow keys that move
// what is chosen, and the tables that they change. Each edits a draft; only `apply` shows it and only `output` writes
// it.
#pragma once

#include <optional>
#include <variant>
#include <vector>

#include "config/Row.h"
#include "core/mvc/BaseView.h"

namespace corvanth {

class RowEditor : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/rowEditor.ui";

protected:
    // What is no number stays out of the draft, and shows red.
    struct Box {
        std::string_view title;  // the arrow keys move "x" and "y"
        std::variant<int*, double*> number;
    };
    using Boxes = std::vector<Box>;
    static constexpr int HEAD = -1;  // in place of a row: the boxes above them

    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

    void begin(std::string_view title);  // with the draft in place
    void refresh();
    std::optional<int> chosenRow() const { return _chosen == HEAD ? std::nullopt : _chosen; }
    static bool knowsEffect(int id);  // says so when it does not

    virtual Boxes headBoxes() { return {}; }
    virtual int rowCount() const = 0;
    virtual Boxes boxesOf(int row) = 0;
    virtual void addRow(std::optional<int> like) = 0;
    virtual void removeRow(int row) = 0;
    virtual void onChoose() {}
    virtual void confirm() { apply(); }  // OK was tapped, or a row deleted
    virtual bool apply() = 0;            // false when the draft would break the game
    virtual void output() = 0;

private:
    Boxes boxesAt(int row) { return row == HEAD ? headBoxes() : boxesOf(row); }
    void showBoxes(Cell c, int row);
    void choose(std::optional<int> row);
    void step(std::string_view title, int direction);
    void onKeyUp() { step("y", 1); }
    void onKeyDown() { step("y", -1); }
    void onKeyLeft() { step("x", -1); }
    void onKeyRight() { step("x", 1); }
    void showCentre();

    std::optional<int> _chosen;
};

template <class Row>
class EditorOf : public RowEditor {
protected:
    virtual Row newRow(const Row* like) const = 0;

    int rowCount() const override { return static_cast<int>(_rows.size()); }
    void addRow(std::optional<int> like) override { _rows.push_back(newRow(like ? &_rows.at(*like) : nullptr)); }
    void removeRow(int row) override { _rows.erase(_rows.begin() + row); }

    // Of any kind of row that places an effect.
    static Boxes placementBoxes(Row& row) {
        return {{"id", &row.id.id},      {"x", &row.x},           {"y", &row.y},         {"scaleX", &row.scaleX},
                {"scaleY", &row.scaleY}, {"rotate", &row.rotate}, {"order", &row.order}, {"dir", &row.dir}};
    }
    bool completePlacements() {
        for (auto& row : _rows) row.isBack = row.order < 0;
        return std::ranges::all_of(_rows, [](const Row& row) { return knowsEffect(row.id); });
    }

    static constexpr int FIRST_EFFECT = 1000;  // of a new row
    std::vector<Row> _rows;
};

}  // namespace corvanth
