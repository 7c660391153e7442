// The trees on show: steps those of their nodes that have something to do, so that a still node costs nothing.
#pragma once

#include <cstddef>
#include <memory>
#include <vector>

#include "platform/Types.h"

namespace nx {

class Node;
enum class CameraMask : std::uint8_t;

class Stage {
public:
    Stage() = default;
    ~Stage() { clear(); }
    Stage(const Stage&) = delete;
    Stage& operator=(const Stage&) = delete;

    void attach(const std::shared_ptr<Node>& root);
    void detach(Node& root);
    void clear();

    // What is asked for during a frame begins with the next one, so a short delay never ends in the frame that asked.
    void beginFrame() { ++_frame; }
    unsigned frame() const { return _frame; }
    void step(float seconds);
    static double timeOf(const Node& onStage);  // seconds that have been played

    std::size_t nodeCount() const { return _nodes; }
    std::size_t actionCount() const;
    bool asksFor(CameraMask mask) const;  // whether some node names this camera itself

private:
    friend class Node;
    struct Active {
        Node* node;  // none once it has left
        unsigned since;
    };
    void fetchAfter(std::size_t index) const;
    void activate(Node& node);
    void deactivate(Node& node);
    void entered(Node& node);
    void left(Node& node);
    void countMask(CameraMask mask, int change);

    std::vector<std::shared_ptr<Node>> _roots;
    std::vector<Active> _active;
    std::vector<std::shared_ptr<Node>> _leaving;  // a node may leave for good inside its own callback
    std::size_t _nodes = 0;
    int _masks[4] = {};
    unsigned _frame = 1;
    double _seconds = 0;
    bool _stepping = false, _gaps = false;
};

}  // namespace nx
