/*
 * Shows the new guild's name and, on closing, runs the callback that active was given.
 */
#include "package/people/guild/view/joining/GuildCreateSuccessView.h"

#include "package/common/global/model/KingData.h"

namespace corvanth {
namespace {

constexpr int TEXT_FOUNDED = 25022;

}  // namespace

void GuildCreateSuccessView::active(std::function<void()> callBack) {
    _callBack = std::move(callBack);
    setText("rlab_des", lang(TEXT_FOUNDED, kingData().guild.guildName));
    bindClick("btn_ok", &GuildCreateSuccessView::doPropClose);
}

void GuildCreateSuccessView::doPropClose() {
    // The callback is taken out before closeUI, so a second close finds it empty and cannot run it
    // twice.
    const std::function<void()> callBack = std::exchange(_callBack, {});
    closeUI();
    if (callBack) callBack();
}

}  // namespace corvanth
