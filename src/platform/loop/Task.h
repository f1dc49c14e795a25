#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

namespace Platform {

// Work that waits: a coroutine that starts when it is awaited or started, and that is dropped, wherever it
// waits, together with its Task. Everything runs on the main thread.
//
//   Task<int> Load() {
//       co_await engine.NextFrame();
//       co_return 7;
//   }
//
// GCC 12 copies a lambda or a record in braces that stands inside a co_await expression bit by bit, which breaks the
// texts that it holds. Take it out:
//
//   auto reading = BackgroundWork::Run(engine, [path] { return ReadFile(path); });
//   const std::string text = co_await reading;
template <class T = void>
class Task;

// Resumes a coroutine from outside of any: the only way in for whoever completes something that is awaited.
void Resume(std::coroutine_handle<> waiting);

namespace Detail {

struct PromiseBase {
    std::coroutine_handle<> continuation;
    std::exception_ptr error;
    bool started = false;

    std::suspend_always initial_suspend() noexcept { return {}; }
    auto final_suspend() noexcept {
        struct Resume {
            bool await_ready() noexcept { return false; }
            std::coroutine_handle<> await_suspend(std::coroutine_handle<> done) noexcept {
                return continuation ? continuation : std::noop_coroutine();
            }
            void await_resume() noexcept {}
            std::coroutine_handle<> continuation;
        };
        return Resume{continuation};
    }
    void unhandled_exception() { error = std::current_exception(); }
};

template <class T>
struct Promise : PromiseBase {
    std::optional<T> value;

    Task<T> get_return_object();
    template <class U>
    void return_value(U&& result) {
        value.emplace(std::forward<U>(result));
    }
    T Result() {
        if (error) std::rethrow_exception(error);
        return std::move(*value);
    }
};

template <>
struct Promise<void> : PromiseBase {
    Task<void> get_return_object();
    void return_void() {}
    void Result() {
        if (error) std::rethrow_exception(error);
    }
};

}  // namespace Detail

template <class T>
class [[nodiscard]] Task {
public:
    using promise_type = Detail::Promise<T>;

    Task() = default;
    explicit Task(std::coroutine_handle<promise_type> handle) : handle(handle) {}
    Task(Task&& other) noexcept : handle(std::exchange(other.handle, nullptr)) {}
    Task& operator=(Task other) noexcept {
        std::swap(handle, other.handle);
        return *this;
    }
    ~Task() {
        if (handle) handle.destroy();
    }

    bool IsDone() const { return !handle || handle.done(); }
    // Runs the task up to its first wait. It must be kept until it is done; it can still be awaited.
    void Start() {
        handle.promise().started = true;
        Resume(handle);
    }
    // The result of a task that is done; throws what the task threw.
    T Result() { return handle.promise().Result(); }

    auto operator co_await() & { return Awaiter{handle}; }
    auto operator co_await() && { return Awaiter{handle}; }

private:
    struct Awaiter {
        std::coroutine_handle<promise_type> handle;
        bool await_ready() const { return handle.done(); }
        std::coroutine_handle<> await_suspend(std::coroutine_handle<> waiting) {
            handle.promise().continuation = waiting;
            if (std::exchange(handle.promise().started, true)) return std::noop_coroutine();
            return handle;
        }
        T await_resume() { return handle.promise().Result(); }
    };

    std::coroutine_handle<promise_type> handle = nullptr;
};

template <class T>
Task<T> Detail::Promise<T>::get_return_object() {
    return Task<T>{std::coroutine_handle<Promise>::from_promise(*this)};
}
inline Task<void> Detail::Promise<void>::get_return_object() {
    return Task<void>{std::coroutine_handle<Promise>::from_promise(*this)};
}

// Drops a task; one that is running right now first runs to its next wait.
void Drop(std::shared_ptr<Task<>> task);

// A routine that runs by itself; see Behaviour::StartRoutine. Dropping the handle lets it go on.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(const std::shared_ptr<Task<>>& task) : task(task) {}
    bool IsDone() const {
        const auto running = task.lock();
        return !running || running->IsDone();
    }
    std::shared_ptr<Task<>> Get() const { return task.lock(); }

private:
    std::weak_ptr<Task<>> task;
};

}  // namespace Platform
