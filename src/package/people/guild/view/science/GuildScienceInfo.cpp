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
    _id = id;
    addGlobalEventHandler(Event::GuildQuitSuccess, &GuildScienceInfo::closeUI);
    addGlobalEventHandler(Event::UpdateGuildMember, &GuildScienceInfo::show);
    bindClick("btn_close", &GuildScienceInfo::closeUI);
    bindClick("btn_study", [this, id] {
        ctrl<GuildController>().research(id);
        if (!model<GuildModel>().getGuildScienceResearchId()) closeUI();
    });
    show();
}

void GuildScienceInfo::show() {
    const GuildModel& guild = model<GuildModel>();
    const GuildScienceVo& science = *guild.getGuildScienceVoById(_id);
    showScienceHeader(*this, science);
    showScienceStars(*this, science);

    const bool isTop = science.getIsMaxLv(), runs = _id == guild.getGuildScienceResearchId();
    const bool hasRight = guild.getSelfIsAccess(GuildDefine::ACCESS_GUILD_STUDY_SCIENCE);
    const bool mayStart = !isTop && !runs && hasRight && science.getIsFullExp();
    setVisible("lab_full", isTop);
    setTextOrHide("lab_tip", isTop || mayStart ? Markup() : lang(runs || hasRight ? TEXT_RUNNING : TEXT_NO_RIGHT));
    setVisible("btn_study", mayStart);
}

}  // namespace corvanth
