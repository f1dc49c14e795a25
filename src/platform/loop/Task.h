#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <stdexcept>
#include <utility>

namespace Platform {

// A coroutine that can wait for other coroutines, frames or results. It begins to run when it is awaited or when Start
// is called. Destroying the Task object stops the coroutine wherever it waits. All coroutines of an engine run on the
// thread that runs the engine's frames.
//
//   Task<int> Load() {
//       co_await engine.NextFrame();
//       co_return 7;
//   }
//
// GCC 12 copies lambdas and braced records inside a co_await expression bitwise, which corrupts the strings in them.
// Create them in a separate statement:
//
//   auto reading = BackgroundWork::Run(engine, [path] { return ReadFile(path); });
//   const std::string text = co_await reading;
template <class T = void>
class Task;

namespace Detail {

// The work that a coroutine belongs to. All coroutines of a strand are stopped together. `outer` is the larger piece of
// work of which this one is a part, or null.
struct Strand {
    explicit Strand(std::shared_ptr<Strand> outer) : outer(std::move(outer)) {}
    std::shared_ptr<Strand> outer;
    bool stopped = false;  // a running coroutine still continues to its next wait
};
// Returns the strand of the running coroutine, or null outside of coroutines.
const std::shared_ptr<Strand>& CurrentStrand();

// Runs a coroutine to its next wait, unless its work was stopped. Code that ends a coroutine's wait must always resume
// the coroutine with this function.
void Resume(std::coroutine_handle<> waiting, std::shared_ptr<Strand> strand);

struct PromiseBase;

// A coroutine that waits for a task. The coroutine and the task can be destroyed in any order.
struct Waiter {
    explicit Waiter(PromiseBase& task) : task(&task) {}
    Waiter(const Waiter&) = delete;
    ~Waiter();
    // Returns the coroutine to run when the task has ended.
    std::coroutine_handle<> Next() const noexcept;

    PromiseBase* task;
    std::coroutine_handle<> waiting;
    std::shared_ptr<Strand> strand;  // only set if the task might belong to another strand
};

struct PromiseBase {
    Waiter* waiter = nullptr;
    std::exception_ptr error;
    bool started = false;
    bool taken = false;  // the result has been moved out

    PromiseBase() = default;
    PromiseBase(const PromiseBase&) = delete;
    ~PromiseBase() {
        if (waiter) waiter->task = nullptr;
    }

    std::suspend_always initial_suspend() noexcept { return {}; }
    auto final_suspend() noexcept {
        struct Resume {
            bool await_ready() noexcept { return false; }
            std::coroutine_handle<> await_suspend(std::coroutine_handle<> done) noexcept { return next; }
            void await_resume() noexcept {}
            std::coroutine_handle<> next;
        };
        return Resume{waiter ? waiter->Next() : std::noop_coroutine()};
    }
    void unhandled_exception() { error = std::current_exception(); }
};

inline Waiter::~Waiter() {
    if (task && task->waiter == this) task->waiter = nullptr;
}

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
    // Runs the task up to its first wait. Keep the Task object until the task is done; you can still await it later. If
    // a routine starts a task that it owns, the task is stopped together with the routine.
    void Start() { Start(Detail::CurrentStrand()); }
    void Start(std::shared_ptr<Detail::Strand> strand) {
        handle.promise().started = true;
        Detail::Resume(handle, std::move(strand));
    }
    // Returns the result of a task that is done. If the task threw an exception, throws it again.
    T Result() { return handle.promise().Result(); }

    // Only one coroutine may await a task, because the result is moved out. Use a TaskSource if several coroutines have
    // to wait.
    auto operator co_await() & { return Awaiter(handle); }
    auto operator co_await() && { return Awaiter(handle); }

private:
    struct Awaiter : Detail::Waiter {
        explicit Awaiter(std::coroutine_handle<promise_type> handle) : Waiter(handle.promise()), handle(handle) {}

        bool await_ready() const {
            if (task->waiter || task->taken) throw std::logic_error("A task was awaited a second time");
            return handle.done();
        }
        std::coroutine_handle<> await_suspend(std::coroutine_handle<> coroutine) {
            waiting = coroutine;
            task->waiter = this;
            if (!std::exchange(task->started, true)) return handle;
            strand = Detail::CurrentStrand();
            return std::noop_coroutine();
        }
        T await_resume() {
            task->taken = true;
            return handle.promise().Result();
        }

        std::coroutine_handle<promise_type> handle;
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

// Runs a task that nobody awaits, until the task is done or stopped.
class Routine {
public:
    // If an outer strand is given, the routine is a part of that strand's work and is stopped together with it.
    explicit Routine(Task<> task, std::shared_ptr<Detail::Strand> outer = {})
        : task(std::move(task)), strand(std::make_shared<Detail::Strand>(std::move(outer))) {}
    Routine(const Routine&) = delete;
    ~Routine() { Stop(); }

    void Start() { task.Start(strand); }
    bool IsDone() const { return task.IsDone(); }
    // Stops and destroys the task. If the task is running right now, it still continues to its next wait.
    void Stop();

private:
    Task<> task;
    std::shared_ptr<Detail::Strand> strand;
};

// A handle to a routine that Behaviour::StartRoutine has started. Destroying the handle doesn't stop the routine.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(const std::shared_ptr<Routine>& routine) : routine(routine) {}

    bool IsDone() const {
        const auto running = routine.lock();
        return !running || running->IsDone();
    }
    void Stop() const {
        if (const auto running = routine.lock()) running->Stop();
    }

private:
    std::weak_ptr<Routine> routine;
};

}  // namespace Platform
