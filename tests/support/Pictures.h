// Pictures that tests leave to be looked at, in the folder that CORVANTH_SAVE_FRAMES names. Without one they keep
// nothing.
#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#include <string>

#include "platform/Engine.h"

inline const char* pictureFolder() { return std::getenv("CORVANTH_SAVE_FRAMES"); }

// What the screen shows, as NAME-WIDTH.png.
inline void savePicture(nx::Engine& engine, const std::string& name) {
    if (!pictureFolder()) return;
    const std::string width = std::to_string(static_cast<int>(engine.frameSize().width));
    EXPECT_TRUE(engine.savePicture(pictureFolder() + ("/" + name) + "-" + width + ".png")) << name;
}
