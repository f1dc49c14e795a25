#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <type_traits>

#include "platform/loop/Engine.h"

namespace Marrowvale::UI {

namespace Detail {

// A queue of event handlers, which run one after another. Each handler starts when the previous one has finished.
class Turns {
public:
    using Handling = std::function<Platform::Task<>()>;

    bool IsBusy() const { return isStarting || !running.IsDone(); }
    static void Add(const std::shared_ptr<Turns>& turns, Platform::Behaviour& host, Handling handling) {
        turns->waiting.push_back(std::move(handling));
        if (turns->IsBusy()) return;
        // StartRoutine() immediately runs the first handler, which might add another handler. Set the flag so that
        // Add() doesn't start a second routine.
        turns->isStarting = true;
        turns->running = host.StartRoutine(Run(turns, host.GetEngine()));
        turns->isStarting = false;
    }

private:
    static Platform::Task<> Run(std::shared_ptr<Turns> turns, Platform::Engine& engine) {
        while (!turns->waiting.empty()) {
            const Handling next = std::move(turns->waiting.front());
            turns->waiting.pop_front();
            std::exception_ptr thrown;
            try {
                co_await next();
            } catch (...) {
                thrown = std::current_exception();
            }
            // Report the handler's exception, then continue with the next handler.
            if (thrown) engine.Guard([&] { std::rethrow_exception(thrown); });
        }
    }

    std::deque<Handling> waiting;
    Platform::RoutineHandle running;
    bool isStarting = false;
};

}  // namespace Detail

// Handles events one after another, in the order in which they were raised. Each handler starts when the previous one
// has finished. Use this if no event may be lost, as with messages in a chat. To ignore repeated clicks instead, use
// UI::Ask. The handlers are coroutines of the host, so they stop when the host is destroyed.
//
//   sending = HandleInOrder(*this, send->onClick, [this] { return Send(); });
template <class... Args>
[[nodiscard]] Platform::Subscription HandleInOrder(
    Platform::Behaviour& host, Platform::Event<Args...>& event,
    std::type_identity_t<std::function<Platform::Task<>(Args...)>> handle) {
    return event.Add([turns = std::make_shared<Detail::Turns>(), handle = std::move(handle), &host](Args... args) {
        Detail::Turns::Add(turns, host, [handle, args...] { return handle(args...); });
    });
}

// A value with an event that is raised whenever the value changes.
template <class T>
class Observed {
public:
    explicit Observed(T value = {}) : value(std::move(value)) {}

    Platform::Event<const T&> onChanged;

    const T& Get() const { return value; }
    void Set(T changed) {
        if (changed == value) return;
        value = std::move(changed);
        // Pass a copy, because a listener might change the value while others are still being notified.
        const T told = value;
        onChanged(told);
    }

private:
    T value;
};

}  // namespace Marrowvale::UI
