#include "core/GameInit.h"

#include "core/GameMode.h"
#include "core/utils/LogUtil.h"
#include "platform/io/Files.h"
#include "platform/widget/WidgetManager.h"

namespace corvanth {
namespace {

constexpr float HIT_BORDER = 50;  // design pixels

}  // namespace

nx::Engine::Options initGLView(const Config& settings) {
    const GLViewData& view = settings.getCurGLViewData();
    return {.frame = {static_cast<float>(view.width), static_cast<float>(view.height)},
            .display = nx::Engine::Display::WINDOW,
            .windowZoom = view.zoomFactorScale,
            .title = "Corvanth"};
}

int runGame() {
    bool restart = true;
    while (restart) {
        GameOptions options;
        options.settings = loadConfig(configFile(nx::Files::defaultWritableFolder()));
        nx::Engine engine(initGLView(options.settings));
        GameMode game(std::move(options));
        engine.setHitBorder(HIT_BORDER * engine.widgets().getUIScale());
        game.showLogo();
        engine.run();
        restart = game.isRestart();
    }
    return 0;
}

}  // namespace corvanth
