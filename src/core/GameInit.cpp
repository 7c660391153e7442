#include "core/GameInit.h"

#include <stdexcept>

#include "core/GameMode.h"
#include "core/play/LocalServer.h"
#include "core/play/ScreenScript.h"
#include "core/update/VersionData.h"
#include "core/utils/LogUtil.h"
#include "platform/gfx/Renderer.h"
#include "platform/io/Files.h"
#include "platform/widget/WidgetManager.h"

namespace corvanth {
namespace {

Config readSettings(const PlayOptions& play) {
    Config settings = loadConfig(configFile(nx::Files::defaultWritableFolder()));
    if (play.preset.empty()) return settings;
    settings.curGLViewSizeIndex = play.preset;
    settings.width = settings.getCurGLViewData().width;
    settings.height = settings.getCurGLViewData().height;
    return settings;
}

}  // namespace

nx::Engine::Options initGLView(const Config& settings) {
    const GLViewData& view = settings.getCurGLViewData();
    return {.frame = {static_cast<float>(view.width), static_cast<float>(view.height)},
            .display = nx::Engine::Display::WINDOW,
            .windowZoom = view.zoomFactorScale,
            .title = "Corvanth",
            .fps = settings.FPS};
}

int runGame(const PlayOptions& play) {
    const bool isScripted = !play.script.empty();
    Config settings = readSettings(play);
    LocalServer server(settings, isScripted);
    VersionData::dropOutdatedUpdates(nx::Files::defaultWritableFolder(), nx::Files::defaultShippedFolder());
    bool restart = true;
    while (restart) {
        nx::Engine::Options view = initGLView(settings);
        if (isScripted) view.display = nx::Engine::Display::OFFSCREEN;
        nx::Engine engine(view);
        if (!engine.renderer().draws())
            throw std::runtime_error(isScripted ? "Nothing can be drawn here: run tools/install-packages."
                                                : "There is no display. To play by a script: ./play --script FILE");
        server.enterInto(settings);  // it has had the time that the window took
        GameOptions options;
        options.settings = settings;
        GameMode game(std::move(options));
        engine.setHitBorder(HIT_BORDER * engine.widgets().getUIScale());
        game.showLogo();
        if (isScripted) {
            playScript(engine, play.script);
            return 0;
        }
        engine.run();
        restart = game.isRestart();
    }
    return 0;
}

}  // namespace corvanth
