#include "platform/loop/CoroutineUtil.h"

#include "platform/loop/Engine.h"

namespace Platform {

namespace {

Task<> Dispatch(Engine& engine, std::function<void()> action, float delay) {
    if (delay > 0.0f) {
        co_await engine.Seconds(delay);
    } else {
        co_await engine.NextFrame();
    }
    if (action) action();
}

}  // namespace

CoroutineUtil::CoroutineUtil(Engine& engine, std::string name)
    : host(&engine.scenes.Create(std::move(name)).Add<Behaviour>()) {}

CoroutineUtil::CoroutineUtil(Behaviour& host) : host(&host) {}

RoutineHandle CoroutineUtil::DispatchAsync(std::function<void()> action, float delay) {
    return host ? StartCoroutine(Dispatch(host->GetEngine(), std::move(action), delay)) : RoutineHandle();
}

RoutineHandle CoroutineUtil::StartCoroutine(Task<> routine) {
    return host ? host->StartRoutine(std::move(routine)) : RoutineHandle();
}

void CoroutineUtil::StopCoroutine(const RoutineHandle& routine) {
    if (host) host->StopRoutine(routine);
}

void CoroutineUtil::Destroy() {
    if (!host) return;
    host->StopAllRoutines();
    host->Object().Destroy();
}

}  // namespace Platform
