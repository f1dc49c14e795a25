#pragma once

#include <functional>
#include <memory>
#include <random>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "platform/loop/Event.h"
#include "platform/loop/Time.h"
#include "platform/loop/Waiting.h"
#include "platform/scene/Behaviour.h"
#include "platform/scene/Scene.h"

namespace Platform {

// One running program: its clocks, scenes, routines and main loop. An instance, so that two clients and a
// server can run side by side in one process.
//
// The order of a frame: onBegin; fixed steps that are due; frame callbacks; waiting routines; late callbacks;
// onRender; the end of whatever was destroyed meanwhile.
class Engine {
public:
    explicit Engine(std::unique_ptr<Clock> clock = std::make_unique<MonotonicClock>());
    ~Engine();
    Engine(const Engine&) = delete;

    Time time;
    Scenes scenes;
    // For choices that no other machine has to make alike.
    std::mt19937 random{std::random_device{}()};

    Event<> onBegin;   // before anything else of a frame: input
    Event<> onFrame;   // after the frame callbacks: tweens and other time-driven services
    Event<> onRender;  // once everything has moved
    // An exception that left a callback or a routine; the text says what was thrown.
    Event<const std::string&> onException;

    void RunFrame();
    // Frames until Quit, at most the given number a second.
    void Run(int frameRate);
    void Quit() { quitting = true; }
    void Pause(bool paused);

    // What a lower room adds to this program, such as its stage, found again by its type; none when there is none.
    template <class T>
    T* Service() const {
        const auto found = services.find(typeid(T));
        return found == services.end() ? nullptr : static_cast<T*>(found->second);
    }
    template <class T>
    void SetService(T* service) {
        services[typeid(T)] = service;
    }

    // Calls back and keeps the loop safe from what is thrown.
    void Guard(const std::function<void()>& callback);

    // To be awaited: the next frame, the next fixed step, or a time that follows the time scale (or not).
    auto NextFrame() { return WaitingQueue::Awaiter(frames, 0.0); }
    auto NextFixedStep() { return WaitingQueue::Awaiter(fixedSteps, 0.0); }
    auto Seconds(double seconds) { return WaitingQueue::Awaiter(scaled, time.time + seconds); }
    auto UnscaledSeconds(double seconds) { return WaitingQueue::Awaiter(unscaled, time.unscaledTime + seconds); }

private:
    friend class Behaviour;
    friend class SceneObject;

    struct Phase {
        std::vector<Behaviour*> behaviours;
        void Add(Behaviour* behaviour);
        void Remove(Behaviour* behaviour);
    };

    void Schedule(Behaviour* behaviour);
    void Unschedule(Behaviour* behaviour);
    void StartNewcomers();
    void ForEachBehaviour(const std::function<void(Behaviour&)>& callback);
    template <class Callback>
    void Call(Phase& phase, Callback callback);

    std::unique_ptr<Clock> clock;
    double lastFrame;
    double untilFixedStep = 0.0;
    bool quitting = false;
    std::unordered_map<std::type_index, void*> services;

    std::vector<Behaviour*> newcomers;
    Phase fixedPhase, framePhase, latePhase;
    WaitingQueue frames, fixedSteps, scaled, unscaled;
};

}  // namespace Platform
