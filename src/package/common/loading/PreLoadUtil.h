// What is loaded behind the start-up's progress bar, so that nobody waits for it later. Each adds its tasks to the
// list.
#pragma once

#include <functional>
#include <vector>

namespace corvanth::PreLoadUtil {

using Tasks = std::vector<std::function<void()>>;

void preLoadAudio(Tasks& tasks);
void preloadForUI(Tasks& tasks);        // the pictures that most screens share, and those of a building's ring
void preloadWorldEffect(Tasks& tasks);  // the figures that every view of the world has

}  // namespace corvanth::PreLoadUtil
