#pragma once

#include <functional>
#include <map>
#include <memory>
#include <random>
#include <string>
#include <typeindex>
#include <vector>

#include "platform/loop/Application.h"
#include "platform/loop/Event.h"
#include "platform/loop/Time.h"
#include "platform/loop/Waiting.h"
#include "platform/scene/Behaviour.h"
#include "platform/scene/Scene.h"
#include "platform/tween/Tweens.h"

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

    Application application;
    Time time;
    // The services of which there is one an engine, by their types: filled by Singleton.
    std::map<std::type_index, Ref<Behaviour>> singletons;
    Scenes scenes;
    // For choices that no other machine has to make alike.
    std::mt19937 random{std::random_device{}()};

    Tweens tweens{*this};

    Event<> onBegin;   // before anything else of a frame: input
    Event<> onFrame;   // after the frame callbacks and tweens
    Event<> onRender;  // once everything has moved
    // An exception that left a callback or a routine; the text says what was thrown.
    Event<const std::string&> onException;
    // Hears of those for which an engine has no listener. Writes to standard error until a program sets its own, which
    // it may do while globals are made.
    using ExceptionHandler = void (*)(const std::string& text);
    static ExceptionHandler onUnheardException;

    void RunFrame();
    // Frames until Quit, at most the given number a second, which may change meanwhile.
    void Run(int maxFrameRate);
    int frameRate = 60;
    void Quit() { quitting = true; }
    bool IsQuitting() const { return quitting; }
    void Pause(bool paused);

    // Calls back and keeps the loop safe from what is thrown.
    void Guard(const std::function<void()>& callback);

    // To be awaited: the next frame, the next fixed step, or a time that follows the time scale (or not).
    auto NextFrame() { return WaitingQueue::Awaiter(frames, static_cast<double>(time.frameCount + 1)); }
    // When everything has moved and is drawn, before what was destroyed ends.
    auto EndOfFrame() { return WaitingQueue::Awaiter(endings, 0.0); }
    auto NextFixedStep() { return WaitingQueue::Awaiter(fixedSteps, static_cast<double>(fixedStepCount + 1)); }
    auto Seconds(double seconds) { return WaitingQueue::Awaiter(scaled, time.time + seconds); }
    auto UnscaledSeconds(double seconds) { return WaitingQueue::Awaiter(unscaled, time.unscaledTime + seconds); }

private:
    friend class Behaviour;
    friend class SceneObject;

    // The behaviours that have one of the repeated callbacks, by their order, then by the time of their start.
    class Phase {
    public:
        explicit Phase(size_t index) : index(index) {}
        // Called from the next Settle on.
        void Add(Behaviour* behaviour);
        void Remove(Behaviour* behaviour);
        // Nobody may walk the list meanwhile.
        void Settle();

        const size_t index;
        struct Entry {
            int order;
            Behaviour* behaviour;
        };
        std::vector<Entry> entries;

    private:
        size_t settled = 0;
        bool hasGaps = false;
    };

    void Schedule(Behaviour* behaviour);
    void Unschedule(Behaviour* behaviour);
    void StartNewcomers();
    void ForEachBehaviour(const std::function<void(Behaviour&)>& callback);
    template <class Callback>
    void Call(const Phase& phase, Callback callback);
    void Raise(Event<>& event);
    void Report(const std::string& exception);

    std::unique_ptr<Clock> clock;
    double lastFrame;
    double untilFixedStep = 0.0;
    int64_t fixedStepCount = 0;
    bool quitting = false;

    std::vector<Behaviour*> newcomers;
    Phase phases[3] = {Phase(Behaviour::FixedStep), Phase(Behaviour::Frame), Phase(Behaviour::LateFrame)};
    WaitingQueue frames, fixedSteps, scaled, unscaled, endings;
};

}  // namespace Platform
