/*
 * Holds the tops of the trees on show and, once a frame, steps the nodes that have something
 * running. Each active node knows its place in the list, so leaving it only empties a slot; while
 * a step runs the list may grow but not shrink, and the gaps are closed afterwards. Nodes that
 * leave the stage during a step are held until its end, so none is destroyed in the middle of its
 * own call.
 */
#include "platform/scene/Stage.h"

#include <algorithm>
#include <stdexcept>

#include "platform/scene/FetchAhead.h"
#include "platform/scene/Node.h"

namespace nx {

void Stage::clear() {
    while (!_roots.empty()) detach(*_roots.back());
}

void Stage::attach(const NodeRef& root) {
    if (root->_parent || root->_stage) throw std::logic_error("only the top of a tree goes on the stage");
    _roots.push_back(root);
    root->setStage(this);
}

void Stage::detach(Node& root) {
    auto at = std::find_if(_roots.begin(), _roots.end(), [&](const NodeRef& r) { return r.get() == &root; });
    if (at == _roots.end()) return;
    // The list may have held the last reference, so this one keeps the node alive while it leaves
    // the stage.
    NodeRef keep = std::move(*at);
    _roots.erase(at);
    keep->setStage(nullptr);
}

void Stage::step(float seconds) {
    if (_stepping) throw std::logic_error("a frame cannot run inside another");
    _stepping = true;
    _seconds += seconds;
    // Nodes activated during the loop are added behind this count and wait for the next frame.
    const std::size_t count = _active.size();
    for (std::size_t i = 0; i < count; ++i) {
        fetchAfter(i);
        if (Node* node = _active[i].node; node && _active[i].since != _frame) {
            node->stepAll(seconds);
            // The slot is read anew, since the step may have taken the node off the list, or made
            // the list grow and move in memory. The node itself still exists, as left() holds on
            // to it.
            if (_active[i].node && !node->busy()) deactivate(*node);
        }
    }
    _stepping = false;
    if (_gaps) {
        std::erase_if(_active, [](const Active& active) { return !active.node; });
        // Closing a gap moves what follows: of A, gap, C, the last goes from place 2 to 1 and must
        // be told.
        for (std::size_t i = 0; i < _active.size(); ++i) _active[i].node->_activeAt = static_cast<int>(i);
        _gaps = false;
    }
    // What dies now may let go of further nodes.
    std::vector<NodeRef> leaving;
    leaving.swap(_leaving);
}

// The node must be on a stage; its pointer is followed unchecked.
double Stage::timeOf(const Node& onStage) { return onStage._stage->_seconds; }

// First the node, and then what it points to.
void Stage::fetchAfter(std::size_t index) const {
    // A node is fetched three places ahead. Two turns later it is the next one, and its first
    // action can be looked up without waiting for the node.
    constexpr std::size_t FAR = 3, NEAR = 1, ACTION = 128;
    if (index + FAR < _active.size()) fetchAhead(_active[index + FAR].node, sizeof(Node));
    if (index + NEAR >= _active.size()) return;
    const Node* next = _active[index + NEAR].node;
    if (next && !next->_actions.empty()) fetchAhead(next->_actions.front().action.get(), ACTION);
}

std::size_t Stage::actionCount() const {
    std::size_t count = 0;
    for (const Active& active : _active)
        if (active.node) count += active.node->_actions.size();
    return count;
}

bool Stage::asksFor(CameraMask mask) const { return _masks[static_cast<int>(mask)] > 0; }

void Stage::countMask(CameraMask mask, int change) { _masks[static_cast<int>(mask)] += change; }

void Stage::activate(Node& node) {
    node._activeAt = static_cast<int>(_active.size());
    _active.push_back({&node, _frame});
}

void Stage::deactivate(Node& node) {
    if (node._activeAt < 0) return;
    _active[node._activeAt].node = nullptr;
    node._activeAt = -1;
    _gaps = true;
}

void Stage::entered(Node& node) {
    ++_nodes;
    countMask(node._cameraMask, 1);
}

void Stage::left(Node& node) {
    --_nodes;
    countMask(node._cameraMask, -1);
    deactivate(node);
    // Needs a shared owner that still exists, so a node has to leave the stage before its
    // destructor runs.
    if (_stepping) _leaving.push_back(node.shared_from_this());
}

}  // namespace nx
