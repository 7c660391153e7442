// Nodes that come and go all the time are kept and handed out again, each as good as new.
#pragma once

#include <array>
#include <cstddef>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace nx {

class FrameAnimationSprite;
class Node;
class SceneLabel;
class Sprite;
class Sprite9;

class NodePool {
public:
    std::shared_ptr<Node> allocNode();
    std::shared_ptr<Sprite> allocSprite();
    std::shared_ptr<Sprite9> allocSprite9();
    std::shared_ptr<FrameAnimationSprite> allocAnimation();
    std::shared_ptr<SceneLabel> allocLabel();

    // Takes it off the tree, ends what runs on it and lets go of its children. Whoever gives it back forgets it.
    void free(const std::shared_ptr<Node>& node);
    void clear();  // lets go of all that are free

    std::size_t getItemNum() const { return _made; }
    std::size_t getFreeNum() const;

    // For developers who wonder where so many nodes come from: counts them by the calls that last took them out. The
    // report is written only while that goes on.
    void setTrace(bool trace) { _traces = trace; }
    void outputPoolNode(const std::string& file = "NodePoolStatstics.csv") const;

private:
    enum Kind { NODE, SPRITE, SPRITE9, ANIMATION, LABEL, KINDS };
    template <class T>
    std::shared_ptr<T> alloc(Kind kind);
    void noteTaker(Kind kind, const std::shared_ptr<Node>& node);

    std::array<std::vector<std::shared_ptr<Node>>, KINDS> _free;
    std::size_t _made = 0;
    struct Taken {
        std::weak_ptr<Node> node;
        std::string by;
    };
    std::array<std::map<const Node*, Taken>, KINDS> _taken;
    bool _traces = false;
};

}  // namespace nx
