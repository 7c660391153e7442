/*
 * Collects a name, a declaration and labels and sends them to the controller once payCoins runs
 * the send step. Each opening starts with empty fields, and the button stays off until the name
 * has been entered and accepted by tidyName.
 */
#include "package/people/guild/view/joining/GuildCreateView.h"

#include "config/Texts.h"
#include "core/events/GuildEvents.h"
#include "core/events/PlayerEvents.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guild/widgets/GuildWidgets.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr std::string_view NAME = "hedit_guildNameInput", DECLARATION = "Editbox_guildNoticeInput";

}  // namespace

void GuildCreateView::bindAllEvents() {
    bindClick("btn_close", &GuildCreateView::closeUI);
    bindClick("btn_createGuild", &GuildCreateView::found);
    // The name is tidied when the input loses the keyboard, and the result decides whether the
    // button works.
    bindEvent(NAME, &nx::EditBox::DetachWithIme,
              [this] { setWidgetEnabled("btn_createGuild", tidyName(*this, NAME)); });
}

void GuildCreateView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UPDATE_COIN, &GuildCreateView::showPrice);
    addGlobalEventHandler(Event::GuildJoinSuccess, &GuildCreateView::closeUI);
}

void GuildCreateView::active() {
    get<nx::EditBox>(DECLARATION).setMaxLength(GuildDefine::LONGEST_DECLARATION);
    setText(NAME, "");
    setText(DECLARATION, "");
    // The picker works on _labels, so the old choice has to go before it is shown.
    _labels.clear();
    showLabelPicker(*this, _labels);
    showPrice();
    setWidgetEnabled("btn_createGuild", false);
}

void GuildCreateView::showPrice() {
    showPricedCaption(*this, "btn_createGuild", GuildDefine::getGuildCreateNeedMoney(), Texts::FOUND_GUILD);
}

void GuildCreateView::found() {
    const std::string name = typedName(*this, NAME);
    if (!isFitToSend(name)) return;
    // The name is fixed at the click, but the declaration and the labels are read when this step
    // runs.
    const auto send = [this, name] {
        ctrl<GuildController>().reqGuildCreate(name, filtered(getText(DECLARATION)), _labels);
    };
    payCoins("GuildCreateView", GuildDefine::getGuildCreateNeedMoney(), send, opening());
}

}  // namespace corvanth
