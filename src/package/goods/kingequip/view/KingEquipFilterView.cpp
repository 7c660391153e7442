/*
 * Edits a copy of an equipment filter and hands it to the callback when the player confirms. Each
 * tap changes one of the three sets in _setting, and refresh then redraws the options from it.
 * Closing by the other button leaves the caller's filter as it was.
 */
#include "package/goods/kingequip/view/KingEquipFilterView.h"

#include "config/Texts.h"
#include "package/common/items/model/PropsDefine.h"

namespace corvanth {
namespace {

constexpr int TEXT_LOCKED = 509388, TEXT_NOT_WORN = 509389, TEXT_WORN = 509390;

}  // namespace

// A fixedType of 0 leaves the slot open; another value ties the filter to that slot.
void KingEquipFilterView::active(EquipFilter setting, int fixedType, std::function<void(const EquipFilter&)> callback) {
    _setting = std::move(setting);
    _fixedType = fixedType;
    bindClick("btn_close", &KingEquipFilterView::closeUI);
    bindClick("btn_cancel", [this] {
        // Clears the choices and keeps the view open, and the caller learns of it only through the
        // confirm button.
        _setting = {};
        refresh();
    });
    bindClick("btn_ok", [this, callback = std::move(callback)] {
        if (callback) callback(_setting);
        closeUI();
    });
    refresh();
}

void KingEquipFilterView::refresh() {
    std::vector<std::pair<int, std::string>> slots,
        states{{EquipFilter::NOT_LOCKED, lang(Texts::NOT_LOCKED)}, {EquipFilter::LOCKED, lang(TEXT_LOCKED)}};
    for (const int type : KingEquipDefine::TYPES) slots.emplace_back(type, getEquipTypeName(type));
    // Set again on each refresh, so a fixed slot survives the clearing above.
    if (_fixedType) {
        _setting.pos = {_fixedType};
    } else {
        // Offered only with a free slot, and put ahead of the two lock states.
        states.insert(states.begin(),
                      {{EquipFilter::NOT_WORN, lang(TEXT_NOT_WORN)}, {EquipFilter::WORN, lang(TEXT_WORN)}});
    }
    setVisible("wt_pos", !_fixedType);
    showOptions("lv_pos", slots, &EquipFilter::pos);
    showOptions("lv_color",
                {{ITEM_GREEN, lang(Texts::GREEN)},
                 {ITEM_BLUE, lang(Texts::BLUE)},
                 {ITEM_PURPLE, lang(Texts::PURPLE)},
                 {ITEM_ORANGE, lang(Texts::ORANGE)}},
                &EquipFilter::color);
    showOptions("lv_state", states, &EquipFilter::state);
}

// The member pointer names the set to work on, so one function serves slots, colours and states.
void KingEquipFilterView::showOptions(Name grid, const std::vector<std::pair<int, std::string>>& options,
                                      std::set<int> EquipFilter::*choice) {
    showList(grid, options, [this, choice](Cell c, const std::pair<int, std::string>& option) {
        c.setText("lab_option", option.second);
        c.setImage("img_mark", (_setting.*choice).contains(option.first) ? "kit/check-on" : "kit/check-off");
        c.bindClick([this, choice, value = option.first] {
            std::set<int>& chosen = _setting.*choice;
            // erase returns how many values it removed. 0 means that the value wasn't chosen, so
            // it is added, and a second tap takes it out again.
            if (!chosen.erase(value)) chosen.insert(value);
            refresh();
        });
    });
}

}  // namespace corvanth
