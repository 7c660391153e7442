/*
 * Posting appends under the lock and wakes a waiter; pumping swaps the whole list out under that
 * lock and runs it after release, so work may itself post without a deadlock.
 */
#include "platform/GameThread.h"

#include <utility>

#include "platform/ProtectedCall.h"

namespace nx {

void GameThread::post(Work work) {
    {
        std::lock_guard lock(_lock);
        _waiting.push_back(std::move(work));
    }
    _posted.notify_one();
}

std::size_t GameThread::pump() {
    std::vector<Work> ready;
    {
        std::lock_guard lock(_lock);
        ready.swap(_waiting);
    }
    for (Work& work : ready) protectedCall(work);
    return ready.size();
}

bool GameThread::wait(std::chrono::milliseconds limit) {
    std::unique_lock lock(_lock);
    return _posted.wait_for(lock, limit, [this] { return !_waiting.empty(); });
}

}  // namespace nx
