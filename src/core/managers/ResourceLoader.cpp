/*
 * Free functions that pass picture orders straight to the engine's one PictureCache. Only
 * clearScene also turns to the game's TextureCache, because the callbacks of those who wait are
 * listed there.
 */
#include "core/managers/ResourceLoader.h"

#include <utility>

#include "core/GameMode.h"
#include "core/managers/TextureCache.h"
#include "platform/Engine.h"
#include "platform/gfx/PictureQueues.h"

namespace corvanth::ResourceLoader {

void initParams() {
    constexpr int LEAST_IN_FRAME = 1, MOST_IN_FRAME = 5;
    nx::Engine::get().pictures().setPerFrameCount(LEAST_IN_FRAME, MOST_IN_FRAME);
}

nx::PictureRef loadImageSync(std::string_view path) { return nx::Engine::get().pictures().getNow(path); }

void loadImageAsync(std::string_view path, int priority, std::function<void()> done) {
    nx::PictureCache& pictures = nx::Engine::get().pictures();
    const nx::PictureRef picture = pictures.get(path, priority);
    if (done) pictures.whenLoaded(picture, std::move(done));
}

void clearWorkingQueue(int priority) { nx::dropWaiting(nx::Engine::get().pictures(), priority); }

// PRIORITY_EFFECT has the same number as PRIORITY_ROLE, 3, so effects that still wait are dropped
// with the figures. With keepMap no queue is touched, only waiters.
void clearScene(bool keepMap) {
    if (keepMap) return Game->TextureCache.clearAsyncRequestListButKeepPriority(PRIORITY_MAP_FRONT);
    for (const int priority : {PRIORITY_ROLE, PRIORITY_SCENE_OBJ, PRIORITY_MAP}) clearWorkingQueue(priority);
    Game->TextureCache.clearAsyncRequestList();
}

}  // namespace corvanth::ResourceLoader
