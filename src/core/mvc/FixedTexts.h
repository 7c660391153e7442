// The captions of a screen that never change: setTexts(*this, {{"lab_title", 10134}, {"btn_ok", Texts::OK}}).
#pragma once

#include <initializer_list>
#include <utility>

#include "config/Lang.h"
#include "core/mvc/Cell.h"

namespace corvanth {

inline void setTexts(Cell view, std::initializer_list<std::pair<Cell::Name, int>> textIds) {
    for (const auto& [name, text] : textIds) view.setText(name, lang(text));
}

}  // namespace corvanth
