/*
 * Turns a news entry into a line of text, an icon name and, for rallies and battles, a tile on the
 * map. The type decides what each parameter means, so getText and getTile must agree on the places
 * they read. Parameters come as strings and are read through param and number, which also cover
 * absent ones. An unknown type gives an empty text but still has an icon.
 */
#include "package/people/guild/model/vo/GuildDynamicVo.h"

#include "package/people/email/model/MailTexts.h"
#include "package/people/guild/model/GuildModel.h"

namespace corvanth {
namespace {

using namespace GuildDefine::NEWS_TYPE;

constexpr int TEXT_JOINED = 27175, TEXT_EXPELLED = 27176, TEXT_APPOINTED = 27177, TEXT_LEFT = 27178;
constexpr int TEXT_RALLY = 27179, TEXT_RESEARCH = 27180, TEXT_BATTLE = 27181, TEXT_NEW_MASTER = 27182;
constexpr int TEXT_FOUNDED = 27184;

}  // namespace

std::string GuildDynamicVo::param(std::size_t place) const {
    return place <= params.size() ? params[place - 1].param : "";
}

// An absent parameter, or one that does not parse, counts as 0.
int GuildDynamicVo::number(std::size_t place) const {
    return static_cast<int>(Id64::parse(param(place)).value_or(Id64{}).value);
}

// With "ABC" in place 4 and "Wolves" in place 5 this gives "[ABC]Wolves"; without the former, just
// "Wolves".
std::string GuildDynamicVo::target() const { return param(4).empty() ? param(5) : "[" + param(4) + "]" + param(5); }

Markup GuildDynamicVo::getText() const {
    switch (type) {
        case JOINED:
            return lang(TEXT_JOINED, param(1));
        case EXPELLED:
            return lang(TEXT_EXPELLED, param(1), param(2));
        case APPOINTED:
            return lang(TEXT_APPOINTED, param(1), param(2));
        case LEFT:
            return lang(TEXT_LEFT, param(1));
        case RALLY:
            return lang(TEXT_RALLY, param(1), number(2), number(3), target());
        case RESEARCH: {
            // The entry holds only the id of the science. One that the model does not know leaves
            // the name blank, and the line is still shown.
            const GuildScienceVo* science = model<GuildModel>().getGuildScienceVoById(number(2));
            return lang(TEXT_RESEARCH, param(1), science ? science->getName() : Markup());
        }
        case BATTLE:
            return lang(TEXT_BATTLE, param(1), MailTexts::toMapName(number(6)), number(2), number(3), target());
        case NEW_MASTER:
            return lang(TEXT_NEW_MASTER, param(1), param(2));
        case FOUNDED:
            return lang(TEXT_FOUNDED);
        default:
            return {};
    }
}

std::string GuildDynamicVo::getIcon() const {
    // Types outside the range from LEFT to BATTLE borrow the icon of JOINED. The test depends on
    // the numeric order of NEWS_TYPE.
    return "guild_dynamic_icon" + std::to_string(type >= LEFT && type <= BATTLE ? int{type} : JOINED) + ".png";
}

std::optional<TilePos> GuildDynamicVo::getTile() const {
    if (type != RALLY && type != BATTLE) return std::nullopt;
    return TilePos{number(2), number(3)};
}

}  // namespace corvanth
