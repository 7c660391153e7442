// A renderer that writes down what it is told to draw, and nodes that say their names there.
#pragma once

#include <string>
#include <vector>

#include "platform/scene/Node.h"

// Nothing here resets the records, not even beginFrame, so a test that visits twice clears what it
// compares or takes a new Recorder.
class Recorder : public nx::Renderer {
public:
    struct Quad {
        nx::Affine at;
        nx::Rect local, uv;
        nx::Brush brush;
    };
    std::string log;
    std::vector<int> opacities;
    std::vector<Quad> quads;

    void beginFrame(nx::Size, nx::Color) override {}
    void setCamera(const glm::mat4&) override {}
    // Keeps placement, uv and brush by value and leaves the texture out.
    void quad(const nx::Texture&, const nx::Affine& at, nx::Rect local, nx::Rect uv, const nx::Brush& b) override {
        quads.push_back({at, local, uv, b});
    }
    void triangles(const nx::Vec2*, std::size_t, const nx::Affine&, nx::Color) override {}
    void polygon(const nx::Vec2*, std::size_t, const nx::Affine&, nx::Color) override {}
    // Clips leave signs between the names in the log: "(" for a plain one, ")" for an inverted one
    // and "| " where one ends.
    void pushClip(const nx::Affine&, nx::Rect, bool inverted) override { log += inverted ? ")" : "("; }
    void popClip() override { log += "| "; }
    void endFrame() override {}
    nx::Image readFrame() override { return {}; }
    Stats stats() const override { return {}; }
    int maxTextureSize() const override { return 1024; }
    using Renderer::createTexture;
    // This override hides the base class's other createTexture overloads, which the using line
    // brings back.
    std::shared_ptr<nx::Texture> createTexture(int width, int height, bool repeat) override {
        return std::make_shared<nx::Texture>(width, height, repeat);
    }
    void updateTexture(nx::Texture&, int, int, const nx::Image&) override {}
    void copyPixels(const nx::Texture&, int, int, int, int, nx::Texture&, int, int) override {}
    std::size_t textureBytes() const override { return 0; }
    const nx::Texture& white() const override { return _white; }
    const nx::Affine* pixelMap() const override { return nullptr; }
    float pixelsPerUnit() const override { return 1; }

private:
    nx::Texture _white{1, 1, false};
};

class Named : public nx::Node {
public:
    explicit Named(std::string name, nx::Size size = {10, 10}) : _name(std::move(name)) { setContentSize(size); }

protected:
    void draw(const nx::DrawContext& context) override {
        // Valid only when the context was made with a Recorder; with another renderer the cast is
        // undefined behaviour.
        auto& recorder = static_cast<Recorder&>(context.renderer);
        recorder.log += _name + ' ';
        // brush() gives the opacity as drawn, including the parent's share where that is passed
        // on.
        recorder.opacities.push_back(brush(context).color.a);
    }
    std::string _name;
};
