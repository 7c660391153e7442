// Animated effects on widgets: glows on buttons, sparkles on icons, bursts that play once.
//
//     Game->UIEffect.addEffectRo(button, 1128);                                               glows until it is removed
//     Game->UIEffect.addEffectRo(icon, 1080, {.playOnce = true, .removeAtEnd = true, .ended = [] { ... }});
#pragma once

#include <functional>
#include <optional>
#include <string_view>

namespace nx {
class Widget;
}

namespace corvanth {

nx::Widget* findChild(const nx::Widget& parent, std::string_view name);  // directly below it

struct EffectOptions {
    std::optional<float> offsetX, offsetY;  // from the widget's centre; the effect table knows the usual ones
    bool playOnce = false, removeAtEnd = false;
    float scale = 1;
    std::function<void()> ended;  // comes once if it plays once, also when the picture is missing or the widget hidden
};

// A widget has each effect at most once: adding it again shows it again and plays it anew.
class WidgetEffects {
public:
    // Drawn as in scenes, with the effect's own size and light.
    nx::Widget* addEffectRo(nx::Widget* widget, int effectId, EffectOptions options = {}) const;
    // Drawn plainly, above all else on the widget. With different suffixes one effect can stand there several times.
    nx::Widget* addEffect(nx::Widget* widget, int effectId, EffectOptions options = {}, int order = 9999999,
                          std::string_view suffix = {}) const;
    void removeEffect(nx::Widget* widget, int effectId) const;
};

}  // namespace corvanth
