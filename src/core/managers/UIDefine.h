// What the registry says of a screen: whose it is, what it covers, and how touches and closing treat it.
#pragma once

#include <memory>
#include <span>
#include <string_view>

#include "core/base/OfferedClass.h"
#include "platform/Types.h"

namespace corvanth {

class BaseView;
class ScreenArgs;

// The n-th screen open at a base order is drawn at base + n.
enum UIOrder {
    UI_ORDER_SCENE_UI = 100,  // belongs to the scene, below the main screen
    UI_ORDER_MAIN = 1000,
    UI_ORDER_EFFECT = 1100,     // the layer of flying effects
    UI_ORDER_MAIN_1 = 1500,     // the main screen's lower panels
    UI_ORDER_MONEY_BAR = 1900,  // but over a full-screen panel it stands just above it
    UI_ORDER_DIALOG = 2000,     // the back key closes these
    UI_ORDER_RUNNING = 2900,    // announcements
    UI_ORDER_TIP = 3000,        // and these
    UI_ORDER_MAX = 4000,
    UI_ORDER_DISCONNECT = 5000
};

enum class UIStyle {
    NONE,        // touches pass through to what lies below
    FULLSCREEN,  // the money bar stays just above it
    MODAL,       // darkens what lies below
    MODAL_2,     // the same, and a tap beside it closes it
    PROP,        // a tap beside it closes it, nothing darkens
    GUIDE        // darkens what lies below and keeps its mask while hidden
};

namespace UIDefine {

inline constexpr nx::ColourValue UI_MASK_COLOR{0, 0, 0, 0.7f};

// Widget parameters that switch off the shared feedback of buttons.
namespace UI_PARAM {
inline constexpr std::string_view AudioDisable = "audio_disable";
inline constexpr std::string_view ScaleDisable = "scale_disabled";
}  // namespace UI_PARAM

inline constexpr std::size_t CACHE_LIMIT_COUNT = 40;  // closed screens kept for reuse

}  // namespace UIDefine

inline constexpr int DEFAULT_UI_AUDIO = -1;

// A screen's Feature.cpp says which kind it is; core/ScreenKinds.h has the usual ones.
struct ScreenKind {
    UIStyle style = UIStyle::NONE;
    int order = UI_ORDER_MAIN;
    bool allwayAlive = false;      // never evicted from the kept screens
    bool disableCache = false;     // true: hidden and kept for reuse when closed; false: destroyed
    bool disableMasterUI = false;  // without the layout's shared master part
    bool touchClose = false;       // a tap beside it closes it, whatever its style
    int audio = DEFAULT_UI_AUDIO;  // sound when it opens; 0: silent, also when it closes
    bool hideMainUI = false;       // the main screen's panels go while it shows
    bool hidesSigns = false;       // the city's buildings show through it, without their signs
    bool undisturbed = false;      // an offer of the shop waits until it has closed
    nx::ColourValue mask = UIDefine::UI_MASK_COLOR;

    constexpr ScreenKind masked(float alpha) const {  // how dark a modal one makes what lies below
        ScreenKind kind = *this;
        kind.mask.a = alpha;
        return kind;
    }
    constexpr ScreenKind leftInPeace() const {
        ScreenKind kind = *this;
        kind.undisturbed = true;
        return kind;
    }
};

struct ScreenRow : ScreenKind {
    std::string_view name;               // that of the view's class
    const OfferedClass* ctrl = nullptr;  // the controller that owns it
    std::string_view layout;
    std::shared_ptr<BaseView> (*make)() = nullptr;
    void (*activate)(BaseView&, const ScreenArgs&) = nullptr;
};

// Of the running game.
std::span<const ScreenRow> UI_LIST();
const ScreenRow* findScreen(std::string_view name);

}  // namespace corvanth
