/*
 * Fills the parts that several profile screens have in common: the portrait, the title light and
 * the sheet with its list of attributes. The functions keep no state; callers pass plain values
 * and a page whose widgets bear the expected names. The sheet's lines come ready from
 * KingInfoModel, and showLine() only chooses how each one looks.
 */
#include "package/people/kingInfo/view/KingSheet.h"

#include "config/Effects.h"
#include "config/defines/GuildDefine.h"
#include "core/GameMode.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/PathUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/people/guild/model/GuildModel.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_COUNTRY = 13501, TEXT_LEVEL = 13502, TEXT_ACHIEVEMENTS = 13505, TEXT_KILLS = 13506;

void showLine(Cell c, const KingAttrLine& line, int index) {
    // Key 0 means a heading, which uses state 0 and fills only the title. Any other key uses state
    // 1 with name and value. The cast is to a reference, so a cell whose root is no StateContainer
    // throws std::bad_cast.
    dynamic_cast<nx::StateContainer&>(c.root()).setState(line.key ? 1 : 0);
    if (!line.key) return c.setText("wt_titleItem/lab_name", line.name);
    const bool isPower = line.key == KING_FIGHT;
    const Cell row = c.cell("wt_valueItem");
    row.setText("lab_name", line.name, isPower ? ColorUtil::YELLOW : ColorUtil::GRAY);
    row.setText("lab_value", line.value, isPower ? ColorUtil::YELLOW : ColorUtil::WHITE);
    // Size and colour are set for ordinary lines as well, so a cell used again after the
    // KING_FIGHT line does not keep its larger yellow text.
    for (const auto label : {"lab_name", "lab_value"}) row.get<nx::Label>(label).setFontSize(isPower ? 26 : 22);
    row.setVisible("img10", index % 2 == 0);
}

}  // namespace

void showKingPortrait(Cell page, const KingPortrait& king) {
    page.setImage("img_headicon", PathUtil::getHeadIcon(king.head));
    page.setImage("img_king_avatar", PathUtil::getAvatarPath(king.avatar));
    page.setText("lab_kingname", king.name);
    page.setText("lab_fightnum", king.power);
    page.setText("lab_kinglevel", king.level);
    page.setText("lab_citylevel", king.cityLevel);
}

void startTitleLight(Cell page) {
    Game->UIUtil.addEffect(&page.get("fullScreen_img_closeBg"), Effects::TITLE_LIGHT, {.scale = 2});
}

// Widget and effect must match those in startTitleLight(), or the light would stay.
void stopTitleLight(Cell page) { Game->UIUtil.removeEffect(&page.get("fullScreen_img_closeBg"), Effects::TITLE_LIGHT); }

void showKingSheet(Cell page, const KingSheet& sheet) {
    page.setImage("img_headIcon", PathUtil::getHeadIcon(sheet.head));
    // The name is escaped so that signs typed by a player are shown as text and not read as
    // markup.
    page.setText("rlab_name", escapeMarkup(sheet.name));
    page.setText("rlab_country", lang(TEXT_COUNTRY, sheet.country));
    page.setText("rlab_level", lang(TEXT_LEVEL, sheet.level));
    page.setText("rlab_achievement", lang(TEXT_ACHIEVEMENTS, sheet.achievements));
    page.setText("rlab_enemyNum", lang(TEXT_KILLS, sheet.kills));
    page.showList("pgv_attrList", sheet.lines, showLine);
}

bool mayInviteToGuild() {
    // Membership is tested first, so the access right is asked for only when the player has an
    // alliance.
    return kingData().getHasGuild() && model<GuildModel>().getSelfIsAccess(GuildDefine::ACCESS_GUILD_INVITATION);
}

}  // namespace corvanth
