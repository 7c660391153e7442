/*
 * Starts the game and starts it again for as long as it asks for that. Settings, local server,
 * update trial and script position live in runGame and outlast each round, while playOnce builds
 * the engine and the game anew. A round that fails with updated files is repeated without them,
 * and other failures go to the caller.
 */
#include "core/GameInit.h"

#include <malloc.h>

#include <stdexcept>

#include "core/FeatureRegistry.h"
#include "core/GameMode.h"
#include "core/managers/Timer.h"
#include "core/play/LocalServer.h"
#include "core/play/ScreenScript.h"
#include "core/sdk/Sdk.h"
#include "core/update/UpdateTrial.h"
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
    // The preset goes in first, so that the size read below can follow it.
    settings.curGLViewSizeIndex = play.preset;
    settings.width = settings.getCurGLViewData().width;
    settings.height = settings.getCurGLViewData().height;
    return settings;
}

// Whether the game asks for a restart.
bool playOnce(const PlayOptions& play, const Config& settings, LocalServer& server, bool hidesUpdates,
              int& scriptLine) {
    constexpr float SERVER_CHECKS = 1;  // seconds between them
    const bool isScripted = !play.script.empty();
    nx::Engine::Options view = initGLView(settings);
    view.hidesUpdates = hidesUpdates;
    if (isScripted) view.display = nx::Engine::Display::OFFSCREEN;
    // The engine is made before the game and so is destroyed after it.
    nx::Engine engine(view);
    if (!engine.renderer().draws())
        throw std::runtime_error(isScripted ? "Nothing can be drawn here: run tools/install-packages."
                                            : "There is no display. To play by a script: ./play --script FILE");
    GameMode game(builtFeatures(), settings);
    game.Sdk.isScripted = isScripted;
    server.enterInto(game);  // it has had the time that the window took
    game.Timer.setTimer(SERVER_CHECKS, [&] { server.tend(game); });
    engine.setHitBorder(HIT_BORDER * engine.widgets().getUIScale());
    game.showLogo();
    // A result above 0 is both the line to go on from and the wish for a restart. If the script
    // throws, scriptLine keeps its value, and a repeated round begins at the same line.
    if (isScripted) return (scriptLine = playScript(engine, play.script, scriptLine)) > 0;
    engine.run();
    return game.isRestart();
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

// Pictures come and go, and the holes that they leave in a heap are not given back.
void keepPicturesOffTheHeap() {
    constexpr int SMALLEST = 1 << 20;  // bytes; with less, the start takes longer
    // Blocks of 1 MiB or more get a mapping of their own, which goes back to the system when they
    // are freed. Setting the threshold also stops glibc from raising it by itself.
    mallopt(M_MMAP_THRESHOLD, SMALLEST);
    mallopt(M_TRIM_THRESHOLD, 2 * SMALLEST);  // or what a frame needs would be given back and taken again each time
}

int runGame(const PlayOptions& play) {
    // Comes before the settings and the server, so that their large blocks fall under the
    // thresholds too.
    keepPicturesOffTheHeap();
    const Config settings = readSettings(play);
    LocalServer server(settings, !play.script.empty());
    const std::string folder = nx::Files::defaultWritableFolder();
    VersionData::dropOutdatedUpdates(folder, nx::Files::defaultShippedFolder());
    UpdateTrial updates(folder);
    int scriptLine = 1;
    bool hasFallenBack = false;
    for (bool restart = true; restart;) {
        const bool usesUpdates = updates.begin();
        if (!usesUpdates && !updates.mayUseUpdates())
            logWarn("the update is incomplete or has failed, and is not used");
        try {
            restart = playOnce(play, settings, server, !usesUpdates, scriptLine);
            // Updates pass only when a round ends without asking for a restart.
            if (usesUpdates && !restart) updates.pass();
        } catch (const std::exception& error) {
            // Reached when the round without updates fails as well. usesUpdates is then false, and
            // the next line passes the error on.
            if (hasFallenBack) updates.pass();  // it was not their fault
            if (!usesUpdates || !updates.isRunning()) throw;
            logError(std::string("the game does not start with the updated files: ") + error.what());
            updates.refuse();
            // The assignment to restart was skipped by the throw, so it is still true and the loop
            // goes round again.
            hasFallenBack = true;
        }
    }
    return 0;
}

}  // namespace corvanth
