/*
 * Opens the treasure hall once the city's level and then membership have been checked; the first
 * check that fails shows its message and ends the attempt, so a player failing both hears only of
 * the city.
 */
#include "package/people/guildprecious/GuildPreciousController.h"

#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "package/common/global/model/KingData.h"
#include "package/people/guildprecious/view/GuildPreciousView.h"

namespace corvanth {

void GuildPreciousController::openGuildPreciousView(int tabIndex) const {
    constexpr int TEXT_CITY_TOO_SMALL = 27155;
    if (kingData().mainCityLevel < GuildPreciousDefine::CITY_LVL_LIMIT) return showTips(lang(TEXT_CITY_TOO_SMALL));
    if (!kingData().getHasGuild()) return showTips(lang(Texts::JOIN_A_GUILD_FIRST));
    Game->UI.openUI<GuildPreciousView>(nullptr, tabIndex);
}

}  // namespace corvanth
