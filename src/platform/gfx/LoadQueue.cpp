/*
 * Runs queued work on threads that are started only when work arrives and none is idle, up to the
 * limit. Each thread takes the front of the first queue that isn't empty, and sleeps when there is
 * none. One lock guards all the shared state, but is released while work runs.
 */
#include "platform/gfx/LoadQueue.h"

#include <algorithm>
#include <utility>

#include "platform/ProtectedCall.h"

namespace nx {

LoadQueue::~LoadQueue() {
    {
        std::lock_guard lock(_lock);
        _ending = true;
    }
    _changed.notify_all();
    for (std::thread& thread : _threads) thread.join();
}

void LoadQueue::add(int priority, Work work) {
    const int count = static_cast<int>(_queues.size());
    priority = std::clamp(priority, -count, count - 1);
    {
        std::lock_guard lock(_lock);
        if (priority < 0) {
            // Negative priorities count from the end: with five queues, -5 goes to the front of
            // queue 0 and -1 to the front of queue 4.
            _queues[priority + count].push_front(std::move(work));
        } else {
            _queues[priority].push_back(std::move(work));
        }
        if (_idle == 0 && static_cast<int>(_threads.size()) < _limit) _threads.emplace_back([this] { run(); });
    }
    _changed.notify_one();
}

void LoadQueue::run() {
    std::unique_lock lock(_lock);
    while (!_ending) {
        auto queue = std::find_if(_queues.begin(), _queues.end(), [](const auto& jobs) { return !jobs.empty(); });
        if (queue == _queues.end()) {
            ++_idle;
            _changed.wait(lock);
            --_idle;
            continue;
        }
        {
            // The block ends before the lock is taken again, so whatever the work holds is also
            // destroyed without it.
            const Work work = std::move(queue->front());
            queue->pop_front();
            lock.unlock();
            protectedCall(work);
        }
        lock.lock();
    }
}

}  // namespace nx
