/*
 * Builds the file names of pictures by joining a fixed beginning, a name or number, and an ending.
 * The joining is done in path, whose overload for numbers turns them into text and hands them on.
 * Nothing here looks whether the file exists. The pictures of soldiers need the Game object, as
 * their number comes from its configuration.
 */
#include "core/utils/PathUtil.h"

#include <iterator>

#include "config/ConfigManager.h"
#include "config/rows/ArmyRows.h"
#include "core/GameMode.h"

namespace corvanth::PathUtil {
namespace {

// The parts are joined as they are, without a slash added, so a folder must end with one.
std::string path(std::string_view before, std::string_view name, std::string_view ending = ".png") {
    std::string all(before);
    return all.append(name).append(ending);
}

std::string path(std::string_view before, int id) { return path(before, std::to_string(id)); }

// Picture names carry this icon number, not the soldier's id; an icon of 12 gives
// "icons/army/tab_12.png" in getArmyTabIcon.
int soldierIcon(int soldier) { return Game->Config.getConfig<SoldierRow>(soldier).icon; }

}  // namespace

// The name brings its own ending: "skill/5.png" gives "icons/skill/5.png", the same as
// getSkillIcon(5).
std::string getIconPath(std::string_view name) { return path("icons/", name, ""); }
std::string getSkillIcon(int id) { return path("icons/skill/", id); }
std::string getAvatarPath(int id) { return path("avatar/", id); }
std::string getJpgPath(std::string_view name) { return path("jpg/panelbg/", name, ".jpg"); }
std::string getStoryTaskPath(std::string_view name) { return path("jpg/task/", name, ".jpg"); }
std::string getItemIconPath(int id) { return path("icons/items/", id); }
std::string getPngPath(std::string_view name) { return path("png/", name); }
std::string getGuildFlagPath(int id) { return path("icons/flag/", id); }
std::string getGuildManorPath(int id) { return path("icons/guild_manor/", id); }
std::string getBuildIcon(int id) { return path("icons/build/", id); }
std::string getHeroHeadIcon(int id) { return path("icons/hero/", id); }
std::string getHeroHeadIcon2(int id) { return path("icons/hero_march/", id); }
std::string getWeekCardIcon(int id) { return path("icons/weekCard/weekCardIcon_", id); }
std::string getFuntionIcon(std::string_view name) { return path("icons/functiont_btn/", name); }
std::string getKingSkillIcon(std::string_view name) { return path("icons/kingSkill/", name); }
std::string getGuildPosIcon(int id) { return path("guild_addition_pos_name_", id); }
std::string getGuildClassIcon(int id) { return path("guild_classicon", id); }
std::string getApointIcon(int id) { return path("icons/appoint/appoint_type", id); }
// This and the next two share a folder and differ only in what stands before the number: skin 4
// gives mainCity_city4, mainCity_world4 and mainCity_4.
std::string getMainCityDressCityIcon(int id) { return path("icons/mainCityDress/mainCity_city", id); }
std::string getMainCityDressWorldIcon(int id) { return path("icons/mainCityDress/mainCity_world", id); }
std::string getMainCityDressIcon(int id) { return path("icons/mainCityDress/mainCity_", id); }
std::string getOverviewIcon(std::string_view name) { return path("icons/overview/", name); }
std::string getTaskToggleJpgPath(std::string_view name) { return path("jpg/taskToggle/", name, ".jpg"); }
std::string getTaskTogglePngPath(std::string_view name) { return path("png/taskToggle/", name); }
std::string getTaskItemIcon(int id) { return path("icons/task/", id); }
std::string getScienceIcon(std::string_view name) { return path("icons/science/", name); }
std::string getGuildScienceIcon(std::string_view name) { return path("icons/guildScience/", name); }

// The enum's value is part of the file name, so renumbering MoneyType would ask for other
// pictures.
std::string getMoneyIcon(MoneyType type) { return path("com_icon_money_", static_cast<int>(type)); }
std::string getGuildBuildIcon(int subType) {
    // The mines show what they yield; the fortress, cannon, tower and warehouse a coin.
    static constexpr MoneyType ICONS[] = {MoneyType::Coin, MoneyType::Food, MoneyType::Wood, MoneyType::Stone,
                                          MoneyType::Iron, MoneyType::Coin, MoneyType::Coin, MoneyType::Coin};
    // Kinds count from 1 and the table from 0: 3 takes the third entry, Wood, while 0 and 9 give
    // an empty name.
    return subType >= 1 && subType <= static_cast<int>(std::size(ICONS)) ? getMoneyIcon(ICONS[subType - 1]) : "";
}
// Goes by way of the item number in the money's entry, so it ends up in icons/items/ with the item
// pictures.
std::string getBigMoneyIcon(MoneyType type) { return getItemIconPath(getMoneyType(type).item); }
std::string getArmyFullImg(int soldier) { return path("icons/army/img_", soldierIcon(soldier)); }
std::string getArmySmallImg(int soldier) { return path("icons/army/army_small_", soldierIcon(soldier)); }
std::string getArmyTabIcon(int soldier) { return path("icons/army/tab_", soldierIcon(soldier)); }

// One picture stands for all of these.
std::string getHeadIcon(int) { return "icons/head/1.jpg"; }
std::string getArmyHeadIcon() { return "com_icon_army1_1.png"; }
std::string getMainTaskIcon() { return getBuildIcon(1); }

}  // namespace corvanth::PathUtil
