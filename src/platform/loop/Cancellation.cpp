#include "platform/loop/Cancellation.h"

#include "platform/loop/Engine.h"

namespace Platform {

Subscription CancellationToken::OnCancelled(std::function<void()> callback) const {
    if (!state) return {};
    if (state->cancelled) {
        callback();
        return {};
    }
    return state->onCancelled.Add(std::move(callback));
}

CancellationSource::CancellationSource(std::initializer_list<CancellationToken> linked) {
    for (const CancellationToken& token : linked) {
        state->links.push_back(token.OnCancelled([weak = std::weak_ptr(state)] {
            if (auto alive = weak.lock()) Cancel(std::move(alive));
        }));
    }
}

void CancellationSource::Cancel(std::shared_ptr<State> state) {
    if (!std::exchange(state->cancelled, true)) state->onCancelled();
}

void CancellationSource::CancelAfter(Engine& engine, float seconds) {
    engine.tweens.Wait(seconds, [weak = std::weak_ptr(state)] {
        if (auto alive = weak.lock()) Cancel(std::move(alive));
    });
}

Task<bool> IsCancelled(Task<> work) {
    try {
        co_await work;
    } catch (const OperationCancelled&) {
        co_return true;
    }
    co_return false;
}

namespace {

Task<> Seconds(Engine& engine, double seconds) { co_await engine.Seconds(seconds); }

Task<> Until(Engine& engine, std::function<bool()> condition) {
    while (!condition()) co_await engine.NextFrame();
}

}  // namespace

Task<> Delay(Engine& engine, double seconds, CancellationToken token) {
    return Cancellable(Seconds(engine, seconds), std::move(token));
}

Task<> WaitUntil(Engine& engine, std::function<bool()> condition, CancellationToken token) {
    return Cancellable(Until(engine, std::move(condition)), std::move(token));
}

}  // namespace Platform
