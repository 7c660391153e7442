// Frees an effect's pictures a while after its last figure is gone, so that one that soon comes back is still there.
#pragma once

#include <map>

namespace corvanth {

class TimerManager;

class AnimationRoReleaseUtil {
public:
    explicit AnimationRoReleaseUtil(TimerManager& timers);

    void addRef(int effectId);
    void releaseRef(int effectId);
    int getRefCount(int effectId) const;

private:
    void update(float seconds);

    struct Use {
        int count = 0;
        float remain = 0;  // seconds until the pictures go, while nobody shows them
    };
    std::map<int, Use> _uses;
};

}  // namespace corvanth
