#include "package/people/guild/view/science/GuildScienceInfo.h"

#include "core/events/GuildEvents.h"
#include "package/people/guild/GuildController.h"
#include "package/people/guild/model/GuildModel.h"
#include "package/people/guild/widgets/GuildWidgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_NO_RIGHT = 27089, TEXT_RUNNING = 27090;

}  // namespace

void GuildScienceInfo::active(int id) {
    const GuildModel& guild = model<GuildModel>();
    const GuildScienceVo& science = *guild.getGuildScienceVoById(id);
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildScienceInfo::closeUI);
    showScienceHeader(*this, science);
    showScienceStars(*this, science);

    const bool isTop = science.getIsMaxLv(), runs = id == guild.getGuildScienceResearchId();
    const bool hasRight = guild.getSelfIsAccess(GuildDefine::ACCESS_GUILD_STUDY_SCIENCE);
    const bool mayStart = !isTop && !runs && hasRight && science.getIsFullExp();
    setVisible("lab_full", isTop);
    setTextOrHide("lab_tip", isTop || mayStart ? Markup() : lang(runs || hasRight ? TEXT_RUNNING : TEXT_NO_RIGHT));
    setVisible("btn_study", mayStart);
    bindClick("btn_close", &GuildScienceInfo::closeUI);
    bindClick("btn_study", [this, id] {
        ctrl<GuildController>().research(id);
        if (!model<GuildModel>().getGuildScienceResearchId()) closeUI();
    });
}

}  // namespace corvanth
