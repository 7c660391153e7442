// Every feature of the game: its id, its classes, its folder and the messages it answers for.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

#include "core/base/TypeName.h"

namespace corvanth {

enum class ModuleID : std::uint8_t {
    Example = 1,
    MainUI,
    HotUpdate,
    Loading,
    Login,
    Scene,
    Global,
    KingInfo,
    Hero,
    Bag,
    Props,
    GM,
    Army,
    Tips,
    Build,
    Popup,
    Shop,
    Test,
    StoreHouse,
    Fight,
    Email,
    KingSkill,
    Vip,
    Buff,
    Chat,
    Recruit,
    Guild,
    Map,
    Collection,
    MiniProgram,
    Science,
    WarFlag,
    GuildBuildLook,
    Rank,
    Task,
    Equip,
    KingEquip,
    GuildPrecious,
    War,
    GuildShop,
    Guide,
    Activity,
    Overview,
    TreasureMap,
    GameSetting,
};
inline constexpr std::size_t MODULE_COUNT = 46;  // ids count from 1

struct ModuleData {
    ModuleID id;
    std::string_view ctrl;                          // class of the controller
    std::string_view dic;                           // folder under package/
    std::string_view model = {};                    // class of the model; empty without one
    std::array<std::string_view, 3> protocol = {};  // message modules; the rest is empty
};

namespace ModuleDefine {

inline constexpr ModuleData DATA[] = {
    {ModuleID::MainUI, "MainUIController", "mainUI", "MainUIModel"},
    {ModuleID::HotUpdate, "HotUpdateController", "hotupdate", "HotUpdateModel"},
    {ModuleID::Loading, "LoadingController", "loading", "LoadingModel"},
    {ModuleID::Login, "LoginController", "login", "LoginModel", {"AccountProtocol", "ConnectProtocol", "SysProtocol"}},
    {ModuleID::Scene, "SceneController", "scene", "SceneModel", {"WorldProtocol"}},
    {ModuleID::Global, "GlobalController", "global", "GlobalModel", {"KingProtocol"}},
    {ModuleID::KingInfo, "KingInfoController", "kingInfo", "KingInfoModel"},
    {ModuleID::Hero, "HeroController", "hero", "HeroModel", {"HeroProtocol"}},
    {ModuleID::Bag, "BagController", "bag", "BagModel", {"ItemProtocol"}},
    {ModuleID::Props, "PropsController", "props"},
    {ModuleID::GM, "GMController", "gm", "GMModel"},
    {ModuleID::Army, "ArmyController", "army", "ArmyModel"},
    {ModuleID::Tips, "TipsController", "tips"},
    {ModuleID::Build, "BuildController", "building", "BuildModel", {"MainCityProtocol"}},
    {ModuleID::Popup, "PopupController", "popup"},
    {ModuleID::Shop, "ShopController", "shop", "ShopModel"},
    {ModuleID::Test, "TestController", "test", "TestModel"},
    {ModuleID::StoreHouse, "StoreHouseController", "storehouse"},
    {ModuleID::Fight, "FightController", "fight"},
    {ModuleID::Email, "EmailController", "email", "EmailModel", {"MailProtocol"}},
    {ModuleID::KingSkill, "KingSkillController", "kingskill", "KingSkillModel"},
    {ModuleID::Vip, "VipController", "vip", "VipModel", {"VipProtocol"}},
    {ModuleID::Buff, "BuffController", "buff", "BuffModel", {"BuffProtocol"}},
    {ModuleID::Chat, "ChatController", "chat", "ChatModel", {"ChatProtocol"}},
    {ModuleID::Recruit, "RecruitController", "recruit", "RecruitModel"},
    {ModuleID::Guild, "GuildController", "guild", "GuildModel", {"GuildProtocol"}},
    {ModuleID::Map, "MapController", "map", "MapModel"},
    {ModuleID::Collection, "CollectionController", "collection", "CollectionModel"},
    {ModuleID::MiniProgram, "MiniProgramController", "miniprogram", "MiniProgramModel", {"MiniProgramProtocol"}},
    {ModuleID::Science, "ScienceController", "science", "ScienceModel"},
    {ModuleID::WarFlag, "WarFlagController", "warflag", "WarFlagModel"},
    {ModuleID::GuildBuildLook, "GuildBuildLookController", "guildbuildlook", "GuildBuildLookModel"},
    {ModuleID::Rank, "RankController", "rank", "RankModel", {"RankProtocol"}},
    {ModuleID::Task, "TaskController", "task", "TaskModel", {"TaskProtocol"}},
    {ModuleID::KingEquip, "KingEquipController", "kingequip", "KingEquipModel", {"EquipProtocol"}},
    {ModuleID::GuildPrecious, "GuildPreciousController", "guildprecious", "GuildPreciousModel"},
    {ModuleID::War, "WarController", "war", "WarModel"},
    {ModuleID::GuildShop, "GuildShopController", "guildshop", "GuildShopModel"},
    {ModuleID::Guide, "GuideController", "guide", "GuideModel"},
    {ModuleID::Activity, "ActivityController", "activity", "ActivityModel", {"ActivityProtocol"}},
    {ModuleID::Overview, "OverviewController", "overview"},
    {ModuleID::TreasureMap, "TreasureMapController", "treasuremap", "TreasureMapModel", {"TreasureMapProtocol"}},
    {ModuleID::GameSetting, "GameSettingController", "gamesetting", "GameSettingModel"},
};

// Each throws for an id that has no row: Example and Equip.
const ModuleData& getModuleData(ModuleID id);
std::string getControllerPath(ModuleID id);  // "package.hero.HeroController"
std::string getModelPath(ModuleID id);       // "" for a feature without a model

// The feature that a controller or model belongs to. Does not compile for any other class.
template <class Controller>
consteval ModuleID moduleOfController() {
    for (const ModuleData& row : DATA)
        if (row.ctrl == typeName<Controller>()) return row.id;
    throw "no feature has this controller";
}
template <class Model>
consteval ModuleID moduleOfModel() {
    for (const ModuleData& row : DATA)
        if (row.model == typeName<Model>()) return row.id;
    throw "no feature has this model";
}

}  // namespace ModuleDefine
}  // namespace corvanth
