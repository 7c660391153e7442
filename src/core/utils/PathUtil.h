// Names of the pictures that screens and scenes show. A name without a folder is a common one of the kit.
#pragma once

#include <string>
#include <string_view>

#include "config/defines/GameDefine.h"

namespace corvanth::PathUtil {

std::string getIconPath(std::string_view name);  // relative to icons/
std::string getHeadIcon(int id);
std::string getSkillIcon(int id);
std::string getAvatarPath(int id);
std::string getJpgPath(std::string_view name);  // backgrounds: com_fullscreen_bg, login_bg, loading_bg_1
std::string getStoryTaskPath(std::string_view name);
std::string getItemIconPath(int icon);
std::string getPngPath(std::string_view name);
std::string getGuildFlagPath(int id);
std::string getGuildManorPath(int icon);
std::string getBuildIcon(int buildType);
std::string getGuildBuildIcon(int subType);  // of an alliance building; empty for no such kind
std::string getMoneyIcon(MoneyType type);
std::string getBigMoneyIcon(MoneyType type);  // that of the item which stands for the money
std::string getHeroHeadIcon(int icon);
std::string getHeroHeadIcon2(int icon);  // in the march list
std::string getArmyHeadIcon();
std::string getArmyFullImg(int soldier);
std::string getArmySmallImg(int soldier);
std::string getArmyTabIcon(int soldier);
std::string getWeekCardIcon(int id);
std::string getFuntionIcon(std::string_view name);
std::string getKingSkillIcon(std::string_view name);
std::string getGuildPosIcon(int post);
std::string getGuildClassIcon(int guildClass);
std::string getApointIcon(int type);
std::string getMainCityDressCityIcon(int skin);
std::string getMainCityDressWorldIcon(int skin);
std::string getMainCityDressIcon(int skin);
std::string getOverviewIcon(std::string_view name);
std::string getTaskToggleJpgPath(std::string_view name);
std::string getTaskTogglePngPath(std::string_view name);
std::string getMainTaskIcon();
std::string getTaskItemIcon(int id);
std::string getScienceIcon(std::string_view name);
std::string getGuildScienceIcon(std::string_view name);

}  // namespace corvanth::PathUtil
