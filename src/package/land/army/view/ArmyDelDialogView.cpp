/*
 * Lets the player choose how many of one kind to send away, then asks him to confirm and sends the
 * request. offer() reads the number held and restarts the choice, setCount() follows the slider
 * row, and dismiss() sends what was chosen. Troop and wounded updates come back through onTroops,
 * which offers anew when the number held has changed.
 */
#include "package/land/army/view/ArmyDelDialogView.h"

#include "core/GameMode.h"
#include "core/events/ArmyEvents.h"
#include "core/events/CityEvents.h"
#include "core/managers/UIManager.h"
#include "package/land/army/ArmyController.h"
#include "package/land/army/view/ArmyDetailView.h"
#include "package/land/army/widgets/SoldierWidgets.h"
#include "package/land/building/model/BuildModel.h"

namespace corvanth {
namespace {

constexpr int TEXT_DISMISS_SOLDIERS = 12053, TEXT_DISMISS_SOLDIERS_SURE = 12054, TEXT_DISMISS = 12060,
              TEXT_REMOVE_TRAPS = 12055, TEXT_REMOVE_TRAPS_SURE = 12056, TEXT_REMOVE = 12061;
struct Wording {
    int title, question, button;
};
constexpr Wording OF_SOLDIERS{TEXT_DISMISS_SOLDIERS, TEXT_DISMISS_SOLDIERS_SURE, TEXT_DISMISS},
    OF_TRAPS{TEXT_REMOVE_TRAPS, TEXT_REMOVE_TRAPS_SURE, TEXT_REMOVE};

int countHeld(int soldier, int kind) {
    return kind == DELTYPE::Wound ? model<BuildModel>().getHurtArmyNum(soldier)
                                  : ctrl<ArmyController>().getArmyInNum(soldier);
}

}  // namespace

void ArmyDelDialogView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UpdateArmyView, &ArmyDelDialogView::onTroops);
    addGlobalEventHandler(Event::HURT_LIST_CHANGE, &ArmyDelDialogView::onTroops);
}

// Others may have come home. But those whom he has sent away may be gone already, and the answer with the line.
void ArmyDelDialogView::onTroops() {
    const int held = countHeld(_soldier, _kind);
    // An unchanged number leaves the choice alone. A rise from 100 to 120 with 30 chosen keeps the
    // 30, while a fall to 80, or a change after a request, starts again at 0.
    if (held != _limit) offer(held > _limit && !_hasAsked ? _count : 0);
}

void ArmyDelDialogView::active(int soldier, int kind) {
    _soldier = soldier;
    _kind = kind;
    const Wording& wording = ArmySoldierBaseVo(soldier).isTrapType() ? OF_TRAPS : OF_SOLDIERS;
    setTitle(lang(wording.title));
    setText("lab_question", lang(wording.question));
    setText("btn_ok", lang(wording.button));
    // The question is copied into the callback because the click comes after active() has
    // returned.
    bindClick("btn_ok", [this, question = lang(wording.question)] { confirm(question, [this] { dismiss(); }); });
    offer(0);
}

void ArmyDelDialogView::offer(int chosen) {
    _limit = countHeld(_soldier, _kind);
    // A new offer ends the wait for an earlier request, so a later rise can keep the choice again.
    _hasAsked = false;
    showSoldierRow(cell("wt_row"), _soldier, chosen, _limit, [this](int count) { setCount(count); });
    setCount(chosen);
}

void ArmyDelDialogView::setCount(int count) {
    _count = count;
    setText("lab_chosen", std::to_string(count) + "/" + std::to_string(_limit));
    setWidgetEnabled("btn_ok", count > 0);
}

void ArmyDelDialogView::dismiss() {
    ctrl<ArmyController>().reqArmyDismissal(_soldier, _count, _kind);
    _hasAsked = true;
    // With some left, the dialog stays open and the next update of the troops renews the limit.
    // When all were chosen there is nothing more to offer, so the detail screen closes with it.
    if (_count < _limit) return;
    Game->UI.closeUI<ArmyDetailView>();
    closeUI();
}

}  // namespace corvanth
