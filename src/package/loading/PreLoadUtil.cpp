#include "package/loading/PreLoadUtil.h"

#include <string>

#include "core/GameMode.h"
#include "core/managers/Audio.h"
#include "core/managers/TextureCache.h"
#include "platform/Engine.h"
#include "platform/gfx/Picture.h"

namespace corvanth::PreLoadUtil {
namespace {

constexpr int LOGIN_THEME = 1001;
constexpr int LAST_RING_OPTION = 50;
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

}  // namespace corvanth::PreLoadUtil
