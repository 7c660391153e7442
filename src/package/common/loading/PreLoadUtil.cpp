#include "package/common/loading/PreLoadUtil.h"

#include <string>

#include "core/GameMode.h"
#include "core/managers/Audio.h"
#include "core/managers/TextureCache.h"
#include "core/renderobject/EffectAnimationRo.h"
#include "platform/Engine.h"
#include "platform/gfx/Picture.h"
#include "platform/scene/FrameAnimationDataCache.h"

namespace corvanth::PreLoadUtil {
namespace {

constexpr int LOGIN_THEME = 1001;
constexpr int LAST_RING_OPTION = 50;
// Cities, bands, fields, the cities' banner, a stronghold, the clash of a fight
constexpr int WORLD_EFFECTS[] = {3001,  3010,  3016, 3019, 3022, 3024, 3026, 3028, 3030, 60401, 60301,
                                 60201, 60101, 2001, 2002, 2003, 2004, 2005, 2421, 2006, 1216};
constexpr const char* SHARED_PICTURES[] = {"kit/page",   "kit/panel",       "kit/title", "kit/plaque", "kit/row",
                                           "kit/button", "kit/button-main", "kit/toast", "kit/ring"};

void keepSharedPictures() {
    for (const char* name : SHARED_PICTURES) Game->TextureCache.setGTextureMark(name);
}

void keepRingPictures() {
    for (int option = 1; option <= LAST_RING_OPTION; ++option) {
        const std::string name = "maincity_opt" + std::to_string(option) + ".png";
        if (nx::Engine::get().pictures().exists(name)) Game->TextureCache.setGTextureMark(name);
    }
}

}  // namespace

void preLoadAudio(Tasks& tasks) {
    tasks.push_back([] { Game->Audio.preloadEffect(LOGIN_THEME); });
}

void preloadForUI(Tasks& tasks) { tasks.insert(tasks.end(), {keepSharedPictures, keepRingPictures}); }

void preloadWorldEffect(Tasks& tasks) {
    for (int effect : WORLD_EFFECTS)
        tasks.push_back([effect] { Game->TextureCache.setGTextureMark(nx::frameName(effectPath(effect), 1)); });
}

}  // namespace corvanth::PreLoadUtil
