// How urgent a picture is, and the orders of a scene that somebody leaves. The engine's PictureCache does the loading.
#pragma once

#include <functional>
#include <string_view>

#include "platform/gfx/Picture.h"

namespace corvanth {

// The _FRONT of a queue goes ahead of all that wait in it.
enum LoadPriority {
    PRIORITY_MAP = 0,
    PRIORITY_UI_HIGH = 1,
    PRIORITY_UI = 2,
    PRIORITY_ROLE = 3,
    PRIORITY_EFFECT = 3,
    PRIORITY_SCENE_OBJ = 4,
    PRIORITY_MAP_FRONT = -5,
    PRIORITY_UI_HIGH_FRONT = -4,
    PRIORITY_UI_FRONT = -3,
    PRIORITY_ROLE_FRONT = -2,
    PRIORITY_SCENE_OBJ_FRONT = -1
};

namespace ResourceLoader {

void initParams();  // holds the loading of pictures back for the sake of an even frame rate

nx::PictureRef loadImageSync(std::string_view path);
void loadImageAsync(std::string_view path, int priority, std::function<void()> done = {});

void clearWorkingQueue(int priority);  // drops all that waits in that queue
// Drops the figures, objects and the ground of the scene, and whoever waits for other pictures is not called. With
// `keepMap` all go on loading, and only those who wait for the ground are called.
void clearScene(bool keepMap = false);

}  // namespace ResourceLoader

}  // namespace corvanth
