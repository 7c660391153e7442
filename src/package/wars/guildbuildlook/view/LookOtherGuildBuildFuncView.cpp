/*
 * Shows a building's name and icon, with a description only for resource buildings and
 * storehouses; other kinds get empty markup, which hides the line.
 */
#include "package/wars/guildbuildlook/view/LookOtherGuildBuildFuncView.h"

#include "config/Texts.h"
#include "package/land/world/model/vo/AllianceBaseVo.h"
#include "package/people/guild/GuildController.h"

namespace corvanth {
namespace {

constexpr int TEXT_MINE = 25282;

}  // namespace

void LookOtherGuildBuildFuncView::active(const AllianceBaseVo& building) {
    setText("lab_title", building.getBuildName());
    setImage("img_icon", building.getBuildIcon());
    setTextOrHide("rlab_des", building.isResBuildType() ? lang(TEXT_MINE)
                              : building.isStorehouse() ? lang(Texts::ABOUT_GUILD_STOREHOUSE)
                                                        : Markup());
    // The guild's id is copied because the building is only a reference and may be gone when the
    // button is clicked.
    bindClick("btn_guildInfo", [this, guild = building.getGuildID()] {
        closeUI();
        ctrl<GuildController>().openGuildInfoView(guild);
    });
}

}  // namespace corvanth
