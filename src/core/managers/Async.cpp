#include "core/managers/Async.h"

#include "platform/ProtectedCall.h"

namespace corvanth {

struct Async::Running::Work {
    std::shared_ptr<void> closure;  // outlives the task, which refers to it
    Task task;
    detail::TaskRecord record;
    bool resuming = false;  // or asking its condition: what runs cannot be dropped

    bool over() const { return record.stopped || task._handle.done(); }
};

bool Async::Running::finished() const {
    auto work = _work.lock();
    return !work || work->over();
}

Task Async::waitConditionWithTime(std::function<bool()> condition, double interval) {
    while (!condition()) co_await waitTime(interval);
}

Async::Async() = default;
Async::~Async() = default;

Async::Running Async::run(Task task) { return start(std::move(task), nullptr); }

Async::Running Async::start(Task task, std::shared_ptr<void> closure) {
    auto work = std::make_shared<Work>(Work{std::move(closure), std::move(task), {}});
    work->task._handle.promise().record = &work->record;
    work->record.current = work->task._handle;
    _works.push_back(work);
    resume(*work);
    return Running(work);
}

void Async::stop(const Running& task) {
    auto work = task._work.lock();
    if (!work) return;
    work->record.stopped = true;
    if (work->resuming) return;
    // What the task holds goes now, while whatever it refers to still exists; its place in the list goes with the step.
    work->record.condition = nullptr;
    [[maybe_unused]] const Task dropped = std::move(work->task);
}

void Async::resume(Work& work) {
    work.resuming = true;
    work.record.current.resume();
    work.resuming = false;
    if (work.task._handle.done()) {
        if (auto error = std::exchange(work.task._handle.promise().error, nullptr)) nx::reportError(error);
    }
}

void Async::step(float seconds) {
    // Tasks started on the way have their turn in the same walk.
    for (std::size_t i = 0; i < _works.size(); ++i) {
        const std::shared_ptr<Work> work = _works[i];
        if (work->over()) continue;
        detail::TaskRecord& record = work->record;
        if (record.waitTime > 0) {
            record.waitTime -= seconds;
            if (record.waitTime > 0) continue;
        } else if (record.condition) {
            bool met = false;
            work->resuming = true;
            if (!nx::protectedCall([&] { met = record.condition(); })) record.stopped = true;
            work->resuming = false;
            if (!met || record.stopped) continue;
            record.condition = nullptr;
        }
        resume(*work);
    }
    std::erase_if(_works, [](const auto& work) { return work->over(); });
}

}  // namespace corvanth
