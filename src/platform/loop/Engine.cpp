#include "platform/loop/Engine.h"

#include <algorithm>

#include "platform/loop/Cancellation.h"

namespace Platform {

namespace {

// Stands for a behaviour that left while its phase was being called.
constexpr Behaviour* Left = nullptr;

}  // namespace

Engine::Engine(std::unique_ptr<Clock> engineClock)
    : scenes(*this), clock(std::move(engineClock)), lastFrame(clock->Now()) {}

// The objects end while everything that they may still ask for is there.
Engine::~Engine() {
    quitting = true;
    scenes.Clear();
}

void Engine::Phase::Add(Behaviour* behaviour) {
    const auto later = std::ranges::find_if(behaviours, [&](const Behaviour* other) {
        return other && other->Order() > behaviour->Order();
    });
    behaviours.insert(later, behaviour);
}

void Engine::Phase::Remove(Behaviour* behaviour) { std::ranges::replace(behaviours, behaviour, Left); }

void Engine::Schedule(Behaviour* behaviour) {
    // Joins the phases once it has started, so that no list grows while it is walked.
    behaviour->newcomer = newcomers.size();
    newcomers.push_back(behaviour);
}

void Engine::Unschedule(Behaviour* behaviour) {
    const size_t at = behaviour->newcomer;
    if (at < newcomers.size() && newcomers[at] == behaviour) newcomers[at] = Left;
    if (behaviour->phases.fixedStep) fixedPhase.Remove(behaviour);
    if (behaviour->phases.frame) framePhase.Remove(behaviour);
    if (behaviour->phases.lateFrame) latePhase.Remove(behaviour);
}

void Engine::StartNewcomers() {
    for (Phase* phase : {&fixedPhase, &framePhase, &latePhase}) std::erase(phase->behaviours, Left);
    for (size_t i = 0; i < newcomers.size(); ++i) {
        Behaviour* behaviour = newcomers[i];
        if (behaviour == Left) continue;
        if (!behaviour->started) {
            behaviour->started = true;
            Guard([&] { behaviour->OnStart(); });
            if (newcomers[i] == Left) continue;
        }
        if (behaviour->phases.fixedStep) fixedPhase.Add(behaviour);
        if (behaviour->phases.frame) framePhase.Add(behaviour);
        if (behaviour->phases.lateFrame) latePhase.Add(behaviour);
    }
    newcomers.clear();
}

void Engine::Guard(const std::function<void()>& callback) {
    try {
        callback();
    } catch (const OperationCancelled&) {
    } catch (const std::exception& error) {
        onException(error.what());
    } catch (...) {
        onException("an exception of an unknown type");
    }
}

template <class Callback>
void Engine::Call(Phase& phase, Callback callback) {
    for (size_t i = 0; i < phase.behaviours.size(); ++i) {
        Behaviour* behaviour = phase.behaviours[i];
        if (behaviour == Left) continue;
        try {
            (behaviour->*callback)();
        } catch (...) {
            Guard([] { throw; });
        }
    }
}

void Engine::RunFrame() {
    const double now = clock->Now();
    const auto elapsed = static_cast<float>(now - lastFrame);
    lastFrame = now;
    ++time.frameCount;
    time.unscaledDeltaTime = elapsed;
    time.unscaledTime += elapsed;
    const float frameDelta = std::min(elapsed, time.maximumDeltaTime) * time.timeScale;

    onBegin();
    StartNewcomers();
    untilFixedStep += frameDelta;
    time.deltaTime = time.fixedDeltaTime;
    // A tolerance far below any step, so that ten frames of a tenth of a step make one step.
    while (time.fixedDeltaTime > 0.0f && untilFixedStep >= time.fixedDeltaTime - 1e-6) {
        untilFixedStep -= time.fixedDeltaTime;
        time.fixedTime += time.fixedDeltaTime;
        ++fixedStepCount;
        Call(fixedPhase, &Behaviour::OnFixedStep);
        fixedSteps.Run(static_cast<double>(fixedStepCount));
        StartNewcomers();
    }
    time.deltaTime = frameDelta;
    time.time += frameDelta;

    Call(framePhase, &Behaviour::OnFrame);
    frames.Run(static_cast<double>(time.frameCount));
    scaled.Run(time.time);
    unscaled.Run(time.unscaledTime);
    tweens.Update();
    Guard([this] { onFrame(); });
    Call(latePhase, &Behaviour::OnLateFrame);
    Guard([this] { onRender(); });
    scenes.DestroyPending();
}

void Engine::Run(int maxFrameRate) {
    frameRate = maxFrameRate;
    while (!quitting) {
        const double begin = clock->Now();
        RunFrame();
        clock->SleepUntil(begin + 1.0 / std::max(frameRate, 1));
    }
    ForEachBehaviour([&](Behaviour& behaviour) { behaviour.OnQuit(); });
}

void Engine::ForEachBehaviour(const std::function<void(Behaviour&)>& callback) {
    for (const auto& scene : scenes.Loaded()) {
        for (size_t i = 0; i < scene->Roots().size(); ++i) {
            scene->Roots()[i]->ForEachBehaviour([&](Behaviour& behaviour) { Guard([&] { callback(behaviour); }); });
        }
    }
}

void Engine::Pause(bool paused) {
    ForEachBehaviour([&](Behaviour& behaviour) { behaviour.OnPause(paused); });
}

}  // namespace Platform
