/*
 * Builds the display names of the parties to a war and picks the effect that pictures a target on
 * the map. The value classes for wars, rallies and building sieges pass their raw fields through
 * here, so that they share one format.
 */
#include "package/wars/war/model/WarParty.h"

#include "config/ConfigManager.h"
#include "config/Effects.h"
#include "config/Texts.h"
#include "config/defines/WorldDefine.h"
#include "config/rows/BuildingRows.h"
#include "config/rows/WorldRows.h"
#include "core/GameMode.h"
#include "package/land/building/model/BuildModel.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// Takes the decorated guild title first and the name second.
constexpr int TEXT_TAGGED_NAME = 28010;

}  // namespace

Markup WarParty::withBrackets(std::string_view guildTitle, std::string_view name) {
    // Without a title the name becomes markup directly, not by way of lang, so it is escaped here.
    if (guildTitle.empty()) return Markup(escapeMarkup(name));
    return lang(TEXT_TAGGED_NAME, "【" + std::string(guildTitle) + "】", name);
}

Markup WarParty::withTag(std::string_view guildTitle, std::string_view name) {
    if (guildTitle.empty()) return Markup(escapeMarkup(name));
    return lang(TEXT_TAGGED_NAME, lang(Texts::GUILD_TAG, guildTitle), name);
}

// Which arguments count depends on the type: level for a city, monster for a monster, subType for
// an alliance building. The others are ignored.
int WarParty::getEffectId(int objectType, int subType, int level, int monster) {
    if (objectType == World_SCENE_OBJ_TYPE::PLAYER_CITY) {
        const BuildingLevelRow* castle = model<BuildModel>().getCityBuildConfigByLev(BUILD_TYPE::King, level);
        // A level or monster without a config row gives 0, the same answer as for a type without a
        // picture.
        return castle ? int{castle->dress} : 0;
    }
    if (objectType == World_SCENE_OBJ_TYPE::MONSTER_TYPE) {
        const MonsterRow* row = Game->Config.getConfig<MonsterRow>().find(monster);
        return row ? int{row->monster_stand} : 0;
    }
    const bool isFortress =
        objectType == World_SCENE_OBJ_TYPE::ALLIANCE_BUILD_TYPE && subType == GUILD_BUILD_SUB_TYPE::FORTRESS;
    return isFortress ? Effects::FORTRESS : 0;
}

}  // namespace corvanth
