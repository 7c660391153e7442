// A widget and what lies in it, reached by name: a list's cell, a panel, a whole screen. It is a handle, passed by
// value. A name that the layout lacks throws; "btn_ok/lab_detail" looks for the second inside the first.
//
//     showList("lv_heroes", heroes, [this](Cell c, const HeroVo& hero) {
//         c.setText("lab_name", hero.getName());
//         c.setImage("img_head", PathUtil::getHeroHeadIcon(hero.icon));
//         c.setVisible("img_busy", hero.isMarching());
//         c.countdown("lab_back", hero.backTime);
//         c.bindClick("btn_go", [this, id = hero.id] { choose(id); });  // by value: the rows go with the next showList
//     });
#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/widget/Widget.h"

namespace corvanth {

struct Countdown {
    std::function<std::string(std::int64_t left)> text = {};  // "1天01:01:01" without one
    std::string_view bar = {};                                // a progress bar that fills ...
    std::int64_t total = 0;                                   // ... in so many seconds
    bool barEmpties = false;
    std::function<void()> onEnd = {};  // once; for a time that is over already, with the clock's next second
};

struct PageTurns {
    std::function<void(int page)> onPage = {};  // the one that shows most, at once and whenever the pages move
    std::function<void(int page)> onTap = {};   // in place of turning there
};

class Cell {
public:
    using Name = std::string_view;

    Cell(nx::Widget& widget) : _root(&widget) {}

    nx::Widget& root() const { return *_root; }
    template <class W = nx::Widget>
    W& get(Name name) const {
        return _root->get<W>(name);
    }
    template <class W = nx::Widget>
    W* find(Name name) const {  // for what a layout may leave out
        return _root->find<W>(name);
    }
    Cell cell(Name name) const { return get(name); }

    // Of a label, an edit box, a button or a tab. A rich label takes it as markup: escapeMarkup what a player typed.
    void setText(Name name, std::string_view text) const;
    void setText(Name name, std::integral auto number) const { setText(name, std::to_string(number)); }
    void setText(Name name, std::string_view text, nx::ColourValue color) const;
    void setTextOrHide(Name name, std::string_view text) const;  // hidden while it is empty
    const std::string& getText(Name name) const;
    void setTextColor(Name name, nx::ColourValue color) const;

    void setImage(Name name, std::string_view picture) const;
    void setVisible(Name name, bool visible) const;
    void setGray(Name name, bool gray) const;              // it still answers taps
    void setWidgetEnabled(Name name, bool enabled) const;  // grey and deaf while disabled
    void setState(Name name, int state) const;             // of a StateContainer, a StatePicture or a Tile
    void setProgress(Name name, double value, double maximum) const;
    void setStars(Name name, int stars) const;
    void setChecked(Name name, bool checked) const;
    bool isChecked(Name name) const;
    void setBadge(Name name, int count) const;                                     // none for 0
    void setPrice(Name name, std::string_view caption, std::int64_t coins) const;  // of a PriceButton

    // Takes the place of what was bound there before.
    void bindClick(Name name, std::function<void()> handler) const;
    void bindClick(std::function<void()> handler) const;  // anywhere on it

    // A row of the kit's Tabs, of which one is chosen. `onChoose` hears of the first one at once, then of each tap.
    void showTabs(std::initializer_list<Name> tabs, int chosen, std::function<void(int)> onChoose) const;
    // The same over a PageView: a tap turns to the tab's page, and the marker slides along with the pages.
    void showPagedTabs(Name pages, std::initializer_list<Name> tabs, PageTurns turns = {}) const;

    // One cell for each row. The list owns a copy of the rows and stays where the player has scrolled it, so call this
    // again whenever anything changes. `fill` takes (Cell, const Row&) and, if it likes, the index; cells are used
    // again, so it sets all that a cell can show. A Row, Column or Grid repeats its first child in the same way.
    // A list calls `fill` as long as it shows, so that it captures nothing by reference, whatever the layout has now.
    template <class Rows, class Fill>
    void showList(Name name, const Rows& rows, Fill fill) const {
        using Row = std::remove_cvref_t<decltype(*std::begin(rows))>;
        auto kept = std::make_shared<std::vector<Row>>();
        for (const auto& row : rows) kept->push_back(row);
        showCells(name, static_cast<int>(kept->size()), [kept, fill](Cell cell, int index) {
            const Row& row = (*kept)[static_cast<std::size_t>(index)];
            if constexpr (std::invocable<const Fill&, Cell, const Row&, int>) {
                fill(cell, row, index);
            } else {
                fill(cell, row);
            }
        });
    }
    void showCells(Name name, int count, std::function<void(Cell, int index)> fill) const;  // for rows that are numbers
    // What a ListView says while it has no rows; in a layout, param-empty="...".
    void setEmptyText(Name list, std::string_view text) const;

    // Counts down to a moment of the server's time, on a label or a bar. It ends with the screen's opening, when its
    // cell shows another row, and when the widget gets another text, value or countdown.
    void countdown(Name name, std::int64_t end, Countdown how = {}) const;
    void stopCountdowns() const;  // all in here

protected:
    Cell() = default;
    nx::Widget* _root = nullptr;
};

}  // namespace corvanth
