/*
 * Appends start-up tasks to the caller's list. Nothing is loaded while the list is built; the work
 * happens when the loading controller runs the tasks. It can pause for a frame between two tasks
 * but not within one, so the size of a task decides how smoothly the bar moves.
 */
#include "package/common/loading/PreLoadUtil.h"

#include <string>

#include "config/Effects.h"
#include "config/Sounds.h"
#include "core/GameMode.h"
#include "core/managers/Audio.h"
#include "core/managers/TextureCache.h"
#include "core/renderobject/EffectAnimationRo.h"
#include "platform/Engine.h"
#include "platform/gfx/Picture.h"
#include "platform/scene/FrameAnimationDataCache.h"

namespace corvanth::PreLoadUtil {
namespace {

constexpr int LAST_RING_OPTION = 50;
constexpr const char* PAGE = "jpg/panelbg/com_fullscreen_bg.jpg";
constexpr const char* SHARED_PICTURES[] = {PAGE,         "kit/panel",       "kit/title", "kit/plaque", "kit/row",
                                           "kit/button", "kit/button-main", "kit/toast", "kit/ring"};

void keepSharedPictures() {
    for (const char* name : SHARED_PICTURES) Game->TextureCache.setGTextureMark(name);
}

// Tries maincity_opt1.png to maincity_opt50.png and skips names without a picture, so gaps in the
// numbering do no harm.
void keepRingPictures() {
    for (int option = 1; option <= LAST_RING_OPTION; ++option) {
        const std::string name = "maincity_opt" + std::to_string(option) + ".png";
        if (nx::Engine::get().pictures().exists(name)) Game->TextureCache.setGTextureMark(name);
    }
}

}  // namespace

void preLoadAudio(Tasks& tasks) {
    tasks.push_back([] { Game->Audio.preloadEffect(Sounds::LOGIN_MUSIC); });
}

void preloadForUI(Tasks& tasks) { tasks.insert(tasks.end(), {keepSharedPictures, keepRingPictures}); }

void preloadWorldEffect(Tasks& tasks) {
    // One task for each effect, so that they can spread over several frames. The number is
    // captured by value, since the loop is over when the task runs.
    for (int effect : Effects::WORLD_AT_SIGHT)
        tasks.push_back([effect] { Game->TextureCache.setGTextureMark(nx::frameName(effectPath(effect), 1)); });
}

}  // namespace corvanth::PreLoadUtil
