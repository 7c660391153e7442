// Nodes that come and go all the time are kept and handed out again, each as good as new.
#pragma once

#include <array>
#include <cstddef>
#include <memory>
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
    void clear();                       // lets go of all that are free

    std::size_t getItemNum() const { return _made; }
    std::size_t getFreeNum() const;

private:
    enum Kind { NODE, SPRITE, SPRITE9, ANIMATION, LABEL, KINDS };
    template <class T>
    std::shared_ptr<T> alloc(Kind kind);

    std::array<std::vector<std::shared_ptr<Node>>, KINDS> _free;
    std::size_t _made = 0;
};

}  // namespace nx
