// Hands work from other threads to the game thread, which runs it between frames.
#pragma once

#include <chrono>
#include <condition_variable>
#include <functional>
#include <mutex>
#include <vector>

namespace nx {

// Services that start threads take a reference and must end before this object does.
class GameThread {
public:
    using Work = std::function<void()>;

    // From any thread, the game thread included. Work runs in the order of posting.
    void post(Work work);

    // On the game thread, once a frame. Work posted while it runs waits for the next call, so no frame can hang here.
    // Returns how much was run.
    std::size_t pump();

    // Sleeps until work is waiting or the time is over; true when there is work.
    bool wait(std::chrono::milliseconds limit);

private:
    std::mutex _lock;
    std::condition_variable _posted;
    std::vector<Work> _waiting;
};

}  // namespace nx
