/*
 * Tells whether a help request is the player's own and describes the work it is for. The type
 * chooses the text and the meaning of the parameters, with names taken from the building and
 * science models. GuildModel sorts its list by getIsSelf.
 */
#include "package/people/guild/model/vo/GuildHelpVo.h"

#include "config/defines/GuildDefine.h"
#include "package/common/global/model/KingData.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/science/model/ScienceModel.h"

namespace corvanth {
namespace {

constexpr int TEXT_BUILD = 28022, TEXT_RESEARCH = 28023, TEXT_HEAL = 28024, TEXT_WAR = 28025;

}  // namespace

bool GuildHelpVo::getIsSelf() const { return player_id == kingData().kingId; }

Markup GuildHelpVo::getHelpDes() const {
    // Places count from 0 here, unlike in the news; an absent one gives a default int32.
    const auto param = [this](std::size_t place) -> int { return place < params.size() ? params[place] : int32(); };
    switch (type) {
        case HELP_TYPE::Levup:
        case HELP_TYPE::Create:
            // The second parameter is shown raised by one, so 4 appears as 5.
            return lang(TEXT_BUILD, param(1) + 1, model<BuildModel>().getBuildNameByType(param(0)));
        case HELP_TYPE::Tec: {
            const ScienceVo* science = model<ScienceModel>().getScienceVoById(param(1));
            return science ? lang(TEXT_RESEARCH, science->getName()) : Markup();
        }
        case HELP_TYPE::Treat:
            return lang(TEXT_HEAL);
        case HELP_TYPE::WarHelp:
            return lang(TEXT_WAR);
        default:
            return {};
    }
}

}  // namespace corvanth
