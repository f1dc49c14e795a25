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

// One running program: its clocks, scenes, routines and main loop. Engine is not a singleton, so that two clients and a
// server can run side by side in one process.
//
// The order of a frame: onBegin; fixed steps that are due; frame callbacks; waiting routines; tweens; onFrame; late
// callbacks; onRender; EndOfFrame waits; the end of all objects that were destroyed during the frame.
class Engine {
public:
    explicit Engine(std::unique_ptr<Clock> clock = std::make_unique<MonotonicClock>());
    ~Engine();
    Engine(const Engine&) = delete;

    Application application;
    Time time;
    // The services that exist once per engine, by type. See Singleton.
    std::map<std::type_index, Ref<Behaviour>> singletons;
    Scenes scenes;
    // Use this only for random choices that other machines don't have to reproduce.
    std::mt19937 random{std::random_device{}()};

    Tweens tweens{*this};

    Event<> onBegin;   // first in every frame, for input
    Event<> onFrame;   // after the frame callbacks and tweens
    Event<> onRender;  // once everything has moved
    // Raised when an exception escapes a callback or a routine, with the exception's message.
    Event<const std::string&> onException;
    // Called for exceptions if onException has no listeners or a listener throws. Writes to standard error by default.
    // Programs may replace the handler, even during static initialisation.
    using ExceptionHandler = void (*)(const std::string& text);
    static ExceptionHandler onUnheardException;

    void RunFrame();
    // Runs frames until Quit, at most maxFrameRate a second. Set frameRate to change the limit meanwhile.
    void Run(int maxFrameRate);
    int frameRate = 60;
    void Quit() { quitting = true; }
    bool IsQuitting() const { return quitting; }
    void Pause(bool paused);

    // Runs the callback and reports its exceptions to onException, so that they never reach the main loop.
    void Guard(const std::function<void()>& callback);

    // Routines wait with these functions, as in co_await engine.NextFrame(). Seconds follows the time scale,
    // UnscaledSeconds does not.
    auto NextFrame() { return WaitingQueue::Awaiter(frames, static_cast<double>(time.frameCount + 1)); }
    // Waits until the frame has been drawn. Objects that were destroyed in this frame still exist then.
    auto EndOfFrame() { return WaitingQueue::Awaiter(endings, 0.0); }
    auto NextFixedStep() { return WaitingQueue::Awaiter(fixedSteps, static_cast<double>(fixedStepCount + 1)); }
    auto Seconds(double seconds) { return WaitingQueue::Awaiter(scaled, time.time + seconds); }
    auto UnscaledSeconds(double seconds) { return WaitingQueue::Awaiter(unscaled, time.unscaledTime + seconds); }

private:
    friend class Behaviour;
    friend class SceneObject;

    // The behaviours that have one of the repeated callbacks, sorted by Order() and then by the time of their start.
    class Phase {
    public:
        explicit Phase(size_t index) : index(index) {}
        // Takes effect at the next Settle.
        void Add(Behaviour* behaviour);
        void Remove(Behaviour* behaviour);
        // Sorts new entries in and erases removed ones. Must not be called while the entries are iterated.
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
