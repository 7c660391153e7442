// A few threads that read and draw pictures in the background, the most urgent first.
#pragma once

#include <array>
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace nx {

class LoadQueue {
public:
    using Work = std::function<void()>;

    explicit LoadQueue(int threads) : _limit(threads) {}
    ~LoadQueue();  // waits for the work that runs, forgets the rest

    // 0, the most urgent queue, to 4; -5 to -1 the head of these.
    void add(int priority, Work work);

private:
    void run();

    const int _limit;
    std::mutex _lock;
    std::condition_variable _changed;
    std::array<std::deque<Work>, 5> _queues;
    std::vector<std::thread> _threads;
    int _idle = 0;
    bool _ending = false;
};

}  // namespace nx
