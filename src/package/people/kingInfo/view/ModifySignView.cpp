/*
 * Sends the player's new sign text once the word filter finds nothing in it. The OK button stays
 * disabled until the text changes, and a bad word leaves the view open for another try.
 */
#include "package/people/kingInfo/view/ModifySignView.h"

#include "core/GameMode.h"
#include "core/utils/ColorUtil.h"
#include "package/common/global/GlobalController.h"
#include "platform/text/WordFilterUtil.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_PLACEHOLDER = 10313, TEXT_BAD_WORD = 10317;

}  // namespace

void ModifySignView::bindAllEvents() {
    bindClick("btn_cancel", &ModifySignView::closeUI);
    bindClick("btn_ok", &ModifySignView::onOk);
    bindEvent("Edit_sign", &nx::EditBox::AttachWithIme, [this] { setText("Edit_sign", ""); });
    bindEvent("Edit_sign", &nx::EditBox::TextChanged, [this] { setWidgetEnabled("btn_ok", true); });
}

void ModifySignView::active() {
    setText("Edit_sign", "");
    get<nx::EditBox>("Edit_sign").setPlaceHolder(lang(TEXT_PLACEHOLDER), ColorUtil::GRAY2);
    // Disabled after the box is emptied, so that a TextChanged raised by the emptying can't leave
    // it enabled.
    setWidgetEnabled("btn_ok", false);
}

void ModifySignView::onOk() {
    const std::string sign = getText("Edit_sign");
    if (Game->wordFilterUtil.filter(sign).found) return showTips(lang(TEXT_BAD_WORD));
    ctrl<GlobalController>().reqModifySign(sign);
    closeUI();
}

}  // namespace corvanth
