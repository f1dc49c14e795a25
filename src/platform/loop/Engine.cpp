#include "platform/loop/Engine.h"

#include <algorithm>
#include <cstdio>

#include "platform/loop/Cancellation.h"

namespace Platform {

namespace {

// Marks the place of a behaviour that was removed from a list. The list can't shrink at once, because it might be
// iterated at that moment.
constexpr Behaviour* Left = nullptr;

}  // namespace

Engine::Engine(std::unique_ptr<Clock> engineClock)
    : scenes(*this), clock(std::move(engineClock)), lastFrame(clock->Now()) {}

// Destroys the scene objects first, because their last callbacks might still use the engine's other members.
Engine::~Engine() {
    quitting = true;
    scenes.Clear();
}

constinit Engine::ExceptionHandler Engine::onUnheardException = [](const std::string& text) {
    std::fprintf(stderr, "Exception: %s\n", text.c_str());
};

void Engine::Phase::Add(Behaviour* behaviour) {
    behaviour->places[index] = entries.size();
    entries.push_back({behaviour->Order(), behaviour});
}

void Engine::Phase::Remove(Behaviour* behaviour) {
    const size_t place = behaviour->places[index];
    if (place >= entries.size() || entries[place].behaviour != behaviour) return;
    entries[place].behaviour = Left;
    hasGaps = true;
}

void Engine::Phase::Settle() {
    if (!hasGaps && settled == entries.size()) return;
    const auto byOrder = [](const Entry& a, const Entry& b) { return a.order < b.order; };
    const auto newcomers = entries.begin() + settled;
    std::stable_sort(newcomers, entries.end(), byOrder);
    std::inplace_merge(entries.begin(), newcomers, entries.end(), byOrder);
    std::erase_if(entries, [](const Entry& entry) { return entry.behaviour == Left; });
    for (size_t i = 0; i < entries.size(); ++i) entries[i].behaviour->places[index] = i;
    settled = entries.size();
    hasGaps = false;
}

void Engine::Schedule(Behaviour* behaviour) {
    // Don't add the behaviour to the lists in `phases` yet, because they must not grow while they are iterated.
    // StartNewcomers adds it later.
    behaviour->newcomer = newcomers.size();
    newcomers.push_back(behaviour);
}

void Engine::Unschedule(Behaviour* behaviour) {
    const size_t at = behaviour->newcomer;
    if (at < newcomers.size() && newcomers[at] == behaviour) newcomers[at] = Left;
    for (Phase& phase : phases) {
        if (behaviour->phases[phase.index]) phase.Remove(behaviour);
    }
}

void Engine::StartNewcomers() {
    for (size_t i = 0; i < newcomers.size(); ++i) {
        Behaviour* behaviour = newcomers[i];
        if (behaviour == Left) continue;
        if (!behaviour->started) {
            behaviour->started = true;
            Guard([&] { behaviour->OnStart(); });
            if (newcomers[i] == Left) continue;
        }
        for (Phase& phase : phases) {
            if (behaviour->phases[phase.index]) phase.Add(behaviour);
        }
    }
    newcomers.clear();
    for (Phase& phase : phases) phase.Settle();
}

void Engine::Guard(const std::function<void()>& callback) {
    try {
        callback();
    } catch (const OperationCancelled&) {
    } catch (const std::exception& error) {
        Report(error.what());
    } catch (...) {
        Report("an exception of an unknown type");
    }
}

void Engine::Report(const std::string& exception) {
    if (onException.Empty()) return onUnheardException(exception);
    onException.Each([&](const auto& callback) {
        try {
            callback(exception);
        } catch (const std::exception& error) {
            onUnheardException(exception + ", and then " + error.what());
        }
    });
}

void Engine::Raise(Event<>& event) {
    event.Each([this](const auto& callback) { Guard(callback); });
}

template <class Callback>
void Engine::Call(const Phase& phase, Callback callback) {
    for (size_t i = 0; i < phase.entries.size(); ++i) {
        Behaviour* behaviour = phase.entries[i].behaviour;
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

    Raise(onBegin);
    StartNewcomers();
    untilFixedStep += frameDelta;
    time.deltaTime = time.fixedDeltaTime;
    // The small tolerance absorbs rounding errors, so that ten frames of a tenth of a step each make exactly one step.
    while (time.fixedDeltaTime > 0.0f && untilFixedStep >= time.fixedDeltaTime - 1e-6) {
        untilFixedStep -= time.fixedDeltaTime;
        time.fixedTime += time.fixedDeltaTime;
        ++fixedStepCount;
        Call(phases[Behaviour::FixedStep], &Behaviour::OnFixedStep);
        fixedSteps.Run(static_cast<double>(fixedStepCount));
        StartNewcomers();
    }
    time.deltaTime = frameDelta;
    time.time += frameDelta;
    constexpr float NewestShare = 0.1f;
    time.smoothDeltaTime += (frameDelta - time.smoothDeltaTime) * (time.smoothDeltaTime > 0.0f ? NewestShare : 1.0f);

    Call(phases[Behaviour::Frame], &Behaviour::OnFrame);
    frames.Run(static_cast<double>(time.frameCount));
    scaled.Run(time.time);
    unscaled.Run(time.unscaledTime);
    tweens.Update();
    Raise(onFrame);
    StartNewcomers();  // start new behaviours before they are drawn
    Call(phases[Behaviour::LateFrame], &Behaviour::OnLateFrame);
    Raise(onRender);
    endings.Run(0.0);
    scenes.DestroyPending();
}

void Engine::Run(int maxFrameRate) {
    frameRate = maxFrameRate;
    // Schedule each frame a fixed time after the previous one was due, so that the small delays after each sleep don't
    // add up.
    for (double next = clock->Now(); !quitting;) {
        RunFrame();
        next = std::max(next + 1.0 / std::max(frameRate, 1), clock->Now());
        clock->SleepUntil(next);
    }
    ForEachBehaviour([&](Behaviour& behaviour) { behaviour.OnQuit(); });
}

void Engine::ForEachBehaviour(const std::function<void(Behaviour&)>& callback) {
    for (const auto& scene : scenes.Loaded()) {
        for (size_t i = 0; i < scene->Roots().size(); ++i) {
            scene->Roots()[i]->ForEachBehaviour([&](Behaviour& behaviour) {
                if (behaviour.created && !behaviour.destroyed) Guard([&] { callback(behaviour); });
            });
        }
    }
}

void Engine::Pause(bool paused) {
    ForEachBehaviour([&](Behaviour& behaviour) { behaviour.OnPause(paused); });
}

}  // namespace Platform
