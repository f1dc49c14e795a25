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

// One running program: its clocks, scenes, routines and main loop. Engine isn't a singleton, so that two clients and a
// server can run side by side in one process.
//
// The order of a frame: onBegin; the fixed steps that are due; OnFrame callbacks; waiting routines; tweens; onFrame;
// OnLateFrame callbacks; onRender; routines that wait for EndOfFrame. Finally, objects on which Destroy was called are
// destroyed.
class Engine {
public:
    explicit Engine(std::unique_ptr<Clock> clock = std::make_unique<MonotonicClock>());
    ~Engine();
    Engine(const Engine&) = delete;

    Application application;
    Time time;
    // The behaviours that exist once per engine, by their type. Use the Singleton class to access them.
    std::map<std::type_index, Ref<Behaviour>> singletons;
    Scenes scenes;
    // Use this only for random choices that other machines don't have to reproduce.
    std::mt19937 random{std::random_device{}()};

    Tweens tweens{*this};

    Event<> onBegin;   // at the beginning of each frame, for input
    Event<> onFrame;   // after the OnFrame callbacks and tweens
    Event<> onRender;  // after the OnLateFrame callbacks, for output
    // Raised when a callback or routine throws an exception that nobody catches. The argument is the exception's
    // message.
    Event<const std::string&> onException;
    // Called for exceptions if onException has no listeners, or if a listener throws. Writes to standard error by
    // default. Programs can replace this handler, even during static initialisation.
    using ExceptionHandler = void (*)(const std::string& text);
    static ExceptionHandler onUnheardException;

    void RunFrame();
    // Runs frames until Quit is called, at most maxFrameRate per second. To change this limit later, set frameRate.
    void Run(int maxFrameRate);
    int frameRate = 60;
    void Quit() { quitting = true; }
    bool IsQuitting() const { return quitting; }
    void Pause(bool paused);

    // Calls the callback. Reports its exceptions to onException, so that they never reach the main loop.
    void Guard(const std::function<void()>& callback);

    // Routines wait with the next five functions, for example with co_await engine.NextFrame(). Seconds follows the
    // time scale, UnscaledSeconds doesn't.
    auto NextFrame() { return WaitingQueue::Awaiter(frames, static_cast<double>(time.frameCount + 1)); }
    // Waits until the frame has been drawn. Objects that are destroyed in this frame still exist at that time.
    auto EndOfFrame() { return WaitingQueue::Awaiter(endings, 0.0); }
    auto NextFixedStep() { return WaitingQueue::Awaiter(fixedSteps, static_cast<double>(fixedStepCount + 1)); }
    auto Seconds(double seconds) { return WaitingQueue::Awaiter(scaled, time.time + seconds); }
    auto UnscaledSeconds(double seconds) { return WaitingQueue::Awaiter(unscaled, time.unscaledTime + seconds); }

private:
    friend class Behaviour;
    friend class SceneObject;

    // The running behaviours that override a certain repeated callback, such as OnFrame. They are sorted by Order().
    // Behaviours with the same order are sorted by the time when they started.
    class Phase {
    public:
        explicit Phase(size_t index) : index(index) {}
        // Adds a behaviour. The engine calls it only after the next Settle.
        void Add(Behaviour* behaviour);
        void Remove(Behaviour* behaviour);
        // Sorts new entries into the list and erases removed ones. Must not be called while the list is iterated.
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
