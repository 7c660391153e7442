// Global events about screens, scenes and the session, with what each carries.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/base/EventDispatcher.h"
#include "core/base/OfferedClass.h"

namespace corvanth {

struct ScreenEvent {
    std::string_view name;
    template <class View>
    bool is() const {
        return name == screenName<View>();
    }
};

struct GameEntry {
    bool isReconnect = false;
};

struct SceneRequest {
    int sceneType = 0;
};

struct GameStart {
    bool isRelogin = false;
};

struct TabRed {
    std::optional<std::string> tabIndex;
};  // the tab whose badge changed; none: any of them

namespace Event {

inline constexpr EventName<ScreenEvent> UI_OPEN{"UI_OPEN"};
inline constexpr EventName<ScreenEvent> UI_CLOSE{"UI_CLOSE"};
inline constexpr EventName<std::string> TIPS_SHOWN{"TIPS_SHOWN"};  // the short message, as markup
inline constexpr EventName<GameEntry> EnterGameScene{"EnterGameScene"};
inline constexpr EventName<SceneRequest> REQ_CHANGE_SCENE{"REQ_CHANGE_SCENE"};
inline constexpr EventName<> ChangeSceneClick{"ChangeSceneClick"};  // what a tap on the menu's switch does
inline constexpr EventName<GameStart> GAME_START{"GAME_START"};
inline constexpr EventName<> SDK_LOGIN_SUCCESS{"SDK_LOGIN_SUCCESS"};
inline constexpr EventName<> RECONNECTED{"RECONNECTED"};
inline constexpr EventName<TabRed> UpdateFullScreenTabViewRed{"UpdateFullScreenTabViewRed"};

}  // namespace Event
}  // namespace corvanth
