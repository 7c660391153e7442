// Long work written as one function that lets frames pass between its steps:
//
//     Task loadAll(Loader& loader) {
//         for (auto& file : loader.files) {
//             loader.load(file);
//             co_await Async::pause();                                  // go on next frame
//         }
//         co_await Async::waitTime(0.5f);                               // seconds of game time
//         co_await Async::waitCondition([&] { return loader.done(); }); // looked at once a frame
//         co_await finishUp(loader);                                    // another Task, in turn
//     }
//     Game->Async.run(loadAll(loader));
//
// All of it happens on the game thread. A task that fails is reported and ends; the others go on.
#pragma once

#include <concepts>
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace corvanth {

class Async;

namespace detail {

// What a running task waits for; shared by the task and those it awaits in turn.
struct TaskRecord {
    std::coroutine_handle<> current;
    double waitTime = 0;
    std::function<bool()> condition;
    bool stopped = false;
};

}  // namespace detail

class [[nodiscard]] Task {
public:
    struct promise_type {
        detail::TaskRecord* record = nullptr;
        std::coroutine_handle<> awaiting;
        std::exception_ptr error;

        Task get_return_object() { return Task(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        auto final_suspend() noexcept {
            struct BackToAwaiting {
                bool await_ready() noexcept { return false; }
                std::coroutine_handle<> await_suspend(Handle done) noexcept {
                    auto& promise = done.promise();
                    if (!promise.awaiting) return std::noop_coroutine();
                    return promise.record->current = promise.awaiting;
                }
                void await_resume() noexcept {}
            };
            return BackToAwaiting{};
        }
        void return_void() {}
        void unhandled_exception() { error = std::current_exception(); }
    };
    using Handle = std::coroutine_handle<promise_type>;

    Task(Task&& other) noexcept : _handle(std::exchange(other._handle, {})) {}
    Task& operator=(Task&& other) noexcept {
        std::swap(_handle, other._handle);
        return *this;
    }
    ~Task() {
        if (_handle) _handle.destroy();
    }

    // Awaited by another task: runs to its end within it; what it throws arrives there.
    bool await_ready() const { return false; }
    std::coroutine_handle<> await_suspend(Handle outer) {
        _handle.promise().record = outer.promise().record;
        _handle.promise().awaiting = outer;
        return _handle.promise().record->current = _handle;
    }
    void await_resume() {
        if (_handle.promise().error) std::rethrow_exception(_handle.promise().error);
    }

private:
    friend class Async;
    explicit Task(Handle handle) : _handle(handle) {}
    Handle _handle;
};

namespace detail {

struct Wait {
    double seconds = 0;
    std::function<bool()> condition;
    bool ready = false;

    bool await_ready() const { return ready; }
    void await_suspend(Task::Handle task) {
        TaskRecord& record = *task.promise().record;
        record.waitTime = seconds;
        record.condition = std::move(condition);
    }
    void await_resume() {}
};

}  // namespace detail

// Runs the tasks: each until it first waits, and from then on once a frame.
class Async {
public:
    // Names a task that was started. Dropping it does not stop the task.
    class Running {
    public:
        Running() = default;
        bool finished() const;

    private:
        friend class Async;
        struct Work;
        explicit Running(std::weak_ptr<Work> work) : _work(std::move(work)) {}
        std::weak_ptr<Work> _work;
    };

    // What a task awaits.
    static detail::Wait pause() { return {}; }
    static detail::Wait waitTime(double seconds) { return {seconds}; }
    static detail::Wait waitCondition(std::function<bool()> condition) { return {0, std::move(condition)}; }
    // Looks at once, and then only every so many seconds.
    static Task waitConditionWithTime(std::function<bool()> condition, double interval);

    Async();
    ~Async();  // drops what still runs
    Async(const Async&) = delete;
    Async& operator=(const Async&) = delete;

    Running run(Task task);
    // For lambdas: what they captured is kept as long as the task.
    template <class Function>
    requires std::same_as<std::invoke_result_t<Function&>, Task> Running run(Function function) {
        auto kept = std::make_shared<Function>(std::move(function));
        return start((*kept)(), kept);
    }
    void stop(const Running& task);  // never continued; from inside itself: ends at its next wait

    void step(float seconds);  // one frame

private:
    using Work = Running::Work;
    Running start(Task task, std::shared_ptr<void> closure);
    void resume(Work& work);

    std::vector<std::shared_ptr<Work>> _works;  // in the order they were started
};

}  // namespace corvanth
