/*
 * Runs the form for its subclasses, which supply the first reason's text id and the function that
 * sends. showForm empties the form and binds the buttons; confirming collects the ticks and words,
 * sends them and closes.
 */
#include "package/people/guild/view/members/GuildPartingView.h"

#include "core/events/GuildEvents.h"
#include "package/people/guild/model/GuildDefine.h"
#include "package/people/guild/widgets/GuildWidgets.h"
#include "platform/text/Utf8.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr std::string_view ADVICE = "Editbox_input";

// Reasons count from 0 but boxes from 1, so reason 0 is wt_check1.
std::string boxOf(int reason) { return "wt_check" + std::to_string(reason + 1); }

}  // namespace

void GuildPartingView::showForm(int firstReason, Send send) {
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildPartingView::closeUI);
    for (int reason = 0; reason < GuildDefine::REASONS; ++reason) {
        cell(boxOf(reason)).setText("lab_reason", lang(firstReason + reason));
        cell(boxOf(reason)).setChecked("cb1", false);
    }
    get<nx::EditBox>(ADVICE).setMaxLength(GuildDefine::LONGEST_ADVICE);
    setText(ADVICE, "");
    count();
    bindEvent(ADVICE, &nx::EditBox::DetachWithIme, &GuildPartingView::count);
    bindClick("btn_close", &GuildPartingView::closeUI);
    bindClick("btn_cancel", &GuildPartingView::closeUI);
    bindClick("btn_guildQuit", [this, firstReason, send] {
        std::vector<int> reasons;
        // The text id doubles as the reason's number. If firstReason were 100, ticks in the first
        // and third box would send 100 and 102; no ticks send an empty list.
        for (int reason = 0; reason < GuildDefine::REASONS; ++reason)
            if (cell(boxOf(reason)).isChecked("cb1")) reasons.push_back(firstReason + reason);
        send(filtered(getText(ADVICE)), reasons);
        closeUI();
    });
}

// Counts characters rather than bytes, as a single one may take several bytes in UTF-8. It runs
// when the box loses the keyboard, not at each key.
void GuildPartingView::count() {
    setText("rlab2",
            std::to_string(nx::countCharacters(getText(ADVICE))) + "/" + std::to_string(GuildDefine::LONGEST_ADVICE));
}

}  // namespace corvanth
