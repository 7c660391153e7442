// A small frame that is really drawn, and read back.
#pragma once

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <glm/gtc/matrix_transform.hpp>
#include <ostream>

#include "platform/gfx/Renderer.h"
#include "platform/gfx/Window.h"

namespace nx {

// The casts make the channels print as numbers; as bytes they would come out as characters.
inline std::ostream& operator<<(std::ostream& out, Color c) {
    return out << '(' << int(c.r) << ", " << int(c.g) << ", " << int(c.b) << ", " << int(c.a) << ')';
}

// Compares red, green and blue alone, so two colours that differ just in alpha count as near.
inline bool near(Color a, Color b, int tolerance = 3) {
    return std::abs(a.r - b.r) <= tolerance && std::abs(a.g - b.g) <= tolerance && std::abs(a.b - b.b) <= tolerance;
}

// One colour all over.
inline Image plain(int width, int height, Color color) {
    Image image(width, height);
    // Copies four bytes starting at r, so r, g, b and a must lie in this order without gaps.
    for (std::size_t i = 0; i < image.rgba.size(); i += 4) std::copy_n(&color.r, 4, &image.rgba[i]);
    return image;
}

class Canvas : public testing::Test {
protected:
    explicit Canvas(Size size = {64, 64})
        : size(size), renderer(openRenderer({.frame = size, .display = Engine::Display::OFFSCREEN})) {}

    void SetUp() override { ASSERT_TRUE(renderer->draws()) << "Mesa's software driver is missing"; }

    template <class Draw>
    Image frame(Draw&& draw, Color clear = {0, 0, 0, 255}) {
        renderer->beginFrame(size, clear);
        // Puts the origin in the lower left corner with y upwards, while the image read back has
        // row 0 on top: what is drawn between y = 0 and 1 is found in row 63 of 64.
        renderer->setCamera(glm::ortho(0.f, size.width, 0.f, size.height));
        draw();
        renderer->endFrame();
        Image image = renderer->readFrame();
        if (const char* folder = std::getenv("CORVANTH_SAVE_FRAMES"))  // to look at what a test draws
            writePng(image, folder + std::string("/") + testing::UnitTest::GetInstance()->current_test_info()->name() +
                                std::to_string(++_saved) + ".png");
        return image;
    }

    Size size;
    std::unique_ptr<Renderer> renderer;

private:
    // Numbers the saved files, so that several frames of one test don't overwrite each other.
    int _saved = 0;
};

}  // namespace nx
