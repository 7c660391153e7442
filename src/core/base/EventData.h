// What the plainer global events carry. Records of one feature's own making stand in that feature's headers.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace corvanth {

struct ScreenEvent { std::string_view name; };
struct GameEntry { bool isReconnect = false; };
struct GameStart { bool isRelogin = false; };
struct SceneRequest { int sceneType = 0; };

struct FightChange { std::int64_t oldValue = 0, newValue = 0; };
struct CoinChange { std::int64_t preVal = 0, curVal = 0; };
struct EnergyChange { int preVal = 0, curVal = 0; };
struct ResourceChange { std::int64_t lastValue = 0, curValue = 0; };
struct LevelChange { std::optional<int> preVal; };  // none: not known before
struct NameCheck { std::string name; int res = 0; };

struct BuildAttrChange { int type = 0; std::int64_t value = 0; };
struct BuildSelection { int landId = 0; bool flag = false; };
struct CityClick { float x = 0, y = 0; };  // city pixels
struct ProductionBonuses { std::array<int, 7> values{}; };  // VIP, science, hero, platform, item, territory, other
struct OneKeyProduction { int res = 0, type = 0; };
struct WallInfo { int recover_time = 0, consume_coin = 0; };

struct ActivityPanelChange { int id = 0, lastPanelID = 0; };
struct BuffChange { std::vector<int> changeFidDic; };  // families with a buff added, changed or removed
struct ScienceNeedTime { int id = 0, needTime = 0, source_reduce = 0; };
struct MainTaskUpdate { bool isOnlyRecommendItem = false; };
struct TaskTab { std::string tabIndex; };              // empty: the default tab
struct TabRed { std::optional<std::string> tabIndex; };  // the tab whose badge changed; none: any of them

struct TilePos { int x = 0, y = 0; };
struct TileJump { int x = 0, y = 0; bool isSelect = false; };
struct MoveBuildState { bool state = false; int size = 0, buildId = 0; };
struct SpyCost { int cost = 0, time = 0; };
struct EliteMonsterInfo { int objId = 0; std::int64_t maxHp = 0, curHp = 0, power = 0; };

}  // namespace corvanth
