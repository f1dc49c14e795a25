#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <type_traits>

#include "platform/loop/Engine.h"

namespace Marrowvale::UI {

namespace Detail {

// Events that wait for the handling of those before them.
class Turns {
public:
    using Handling = std::function<Platform::Task<>()>;

    bool IsBusy() const { return isStarting || !running.IsDone(); }
    static void Add(const std::shared_ptr<Turns>& turns, Platform::Behaviour& host, Handling handling) {
        turns->waiting.push_back(std::move(handling));
        if (turns->IsBusy()) return;
        turns->isStarting = true;  // its first step runs within the call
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
            // The next one has its turn all the same.
            if (thrown) engine.Guard([&] { std::rethrow_exception(thrown); });
        }
    }

    std::deque<Handling> waiting;
    Platform::RoutineHandle running;
    bool isStarting = false;
};

}  // namespace Detail

// Handles an event with routines, one after another: lines of a chat, of which none may be lost. The host runs them,
// and they end with it. What is to be asked for once is for UI::Ask.
//
//   sending = InTurn(*this, send->onClick, [this] { return Send(); });
template <class... Args>
[[nodiscard]] Platform::Subscription InTurn(Platform::Behaviour& host, Platform::Event<Args...>& event,
                                            std::type_identity_t<std::function<Platform::Task<>(Args...)>> handle) {
    return event.Add([turns = std::make_shared<Detail::Turns>(), handle = std::move(handle), &host](Args... args) {
        Detail::Turns::Add(turns, host, [handle, args...] { return handle(args...); });
    });
}

// A value that tells of its changes.
template <class T>
class Observed {
public:
    explicit Observed(T value = {}) : value(std::move(value)) {}

    Platform::Event<const T&> onChanged;

    const T& Get() const { return value; }
    void Set(T changed) {
        if (changed == value) return;
        value = std::move(changed);
        // A copy, since who hears of it may change it again.
        const T told = value;
        onChanged(told);
    }

private:
    T value;
};

}  // namespace Marrowvale::UI
