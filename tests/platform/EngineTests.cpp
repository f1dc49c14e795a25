#include "platform/loop/Engine.h"

#include <gmock/gmock.h>
#include <gtest/gtest-spi.h>
#include <gtest/gtest.h>

#include <stdexcept>

using namespace Platform;
using testing::ElementsAre;

namespace {

using Log = std::vector<std::string>;

struct Recorder : Behaviour {
    Recorder(Log& log, std::string name, int order = 0) : log(log), name(std::move(name)), order(order) {}
    void OnCreated() override { log.push_back(name + " created"); }
    void OnEnabled() override { log.push_back(name + " enabled"); }
    void OnStart() override { log.push_back(name + " start"); }
    void OnFixedStep() override { log.push_back(name + " fixed"); }
    void OnFrame() override { log.push_back(name + " frame"); }
    void OnLateFrame() override { log.push_back(name + " late"); }
    void OnDisabled() override { log.push_back(name + " disabled"); }
    void OnDestroyed() override { log.push_back(name + " destroyed"); }
    int Order() const override { return order; }

    Log& log;
    std::string name;
    int order;
};

class EngineTest : public testing::Test {
protected:
    EngineTest() { engine.time.fixedDeltaTime = 0.05f; }
    void Frame(double seconds) {
        clock->Advance(seconds);
        engine.RunFrame();
    }
    Log Take() { return std::exchange(log, {}); }

    Log log;
    ManualClock* clock = new ManualClock;
    Engine engine{std::unique_ptr<Clock>(clock)};
};

TEST_F(EngineTest, CallsLifecycleCallbacksInOrder) {
    SceneObject& object = engine.scenes.Create("object");
    object.Add<Recorder>(log, "a");
    EXPECT_THAT(Take(), ElementsAre("a created", "a enabled"));

    Frame(0.1);
    EXPECT_THAT(Take(), ElementsAre("a start", "a fixed", "a fixed", "a frame", "a late"));

    Frame(0.01);
    EXPECT_THAT(Take(), ElementsAre("a frame", "a late"));

    object.Destroy();
    EXPECT_THAT(Take(), ElementsAre());
    Frame(0.0);
    EXPECT_THAT(Take(), ElementsAre("a frame", "a late", "a disabled", "a destroyed"));
}

// A behaviour that is added during a frame must start before that frame is drawn. Otherwise, the frame would show the
// object in its initial state.
TEST_F(EngineTest, StartsNewBehavioursBeforeTheFrameIsDrawn) {
    SceneObject& object = engine.scenes.Create("object");
    const auto making = engine.onFrame.Add([&] {
        if (!object.Get<Recorder>()) object.Add<Recorder>(log, "a");
    });
    const auto drawing = engine.onRender.Add([&] { log.push_back("drawn"); });
    Frame(0.0);
    EXPECT_THAT(Take(), ElementsAre("a created", "a enabled", "a start", "a late", "drawn"));
}

TEST_F(EngineTest, CallsBehavioursWithLowerOrderFirst) {
    SceneObject& object = engine.scenes.Create("object");
    object.Add<Recorder>(log, "camera", 10);
    object.Add<Recorder>(log, "player");
    Take();
    Frame(0.0);
    EXPECT_THAT(Take(), ElementsAre("camera start", "player start", "player frame", "camera frame", "player late",
                                    "camera late"));
}

TEST_F(EngineTest, BehavioursAreCreatedWhenTheirObjectIsFirstActivated) {
    SceneObject& parent = engine.scenes.Create("parent");
    parent.SetActive(false);
    parent.CreateChild("child").Add<Recorder>(log, "a");
    Frame(0.05);
    EXPECT_THAT(Take(), ElementsAre());
    parent.SetActive(true);
    parent.SetActive(false);
    EXPECT_THAT(Take(), ElementsAre("a created", "a enabled", "a disabled"));
    Frame(0.05);
    EXPECT_THAT(Take(), ElementsAre());
}

TEST_F(EngineTest, RefsBecomeNullWhenTheObjectIsDestroyed) {
    SceneObject& object = engine.scenes.Create("object");
    Ref<Recorder> recorder = &object.Add<Recorder>(log, "a");
    Ref<Behaviour> same = recorder;
    object.Destroy();
    EXPECT_TRUE(recorder);
    Frame(0.0);
    EXPECT_FALSE(recorder);
    EXPECT_FALSE(same);
}

struct Thrower : Behaviour {
    void OnFrame() override { throw std::runtime_error("broken"); }
};

TEST_F(EngineTest, ExceptionInOneCallbackDoesNotStopOthers) {
    const auto heard = engine.onException.Add([&](const std::string& text) { log.push_back(text); });
    engine.scenes.Create("object").Add<Thrower>();
    engine.scenes.Create("object").Add<Recorder>(log, "a");
    Take();
    Frame(0.0);
    EXPECT_THAT(Take(), ElementsAre("a start", "broken", "a frame", "a late"));
}

TEST_F(EngineTest, UnhandledExceptionFailsTheTest) {
    engine.scenes.Create("object").Add<Thrower>();
    EXPECT_NONFATAL_FAILURE(Frame(0.0), "Exception: broken");
}

TEST_F(EngineTest, ThrowingListenerDoesNotStopOtherListeners) {
    const auto heard = engine.onException.Add([&](const std::string& text) { log.push_back(text); });
    std::vector<Subscription> listeners;
    for (Event<>* event : {&engine.onBegin, &engine.onFrame, &engine.onRender}) {
        listeners.push_back(event->Add([] { throw std::runtime_error("broken"); }));
        listeners.push_back(event->Add([&] { log.push_back("heard"); }));
    }
    Frame(0.0);
    EXPECT_THAT(Take(), ElementsAre("broken", "heard", "broken", "heard", "broken", "heard"));
}

struct Unmakable : Recorder {
    using Recorder::Recorder;
    void OnCreated() override { throw std::runtime_error("cannot be made"); }
    void OnPause(bool) override { log.push_back(name + " pause"); }
};

TEST_F(EngineTest, BehaviourThatThrowsInOnCreatedGetsNoMoreCallbacks) {
    const auto heard = engine.onException.Add([&](const std::string& text) { log.push_back(text); });
    SceneObject& object = engine.scenes.Create("object");
    Behaviour& failed = object.Add<Unmakable>(log, "a");
    failed.SetEnabled(false);
    failed.SetEnabled(true);
    Frame(0.05);
    engine.Pause(true);
    EXPECT_EQ(object.Get<Unmakable>(), nullptr);
    object.DestroyNow();
    EXPECT_THAT(Take(), ElementsAre("cannot be made"));
}

struct PauseRecorder : Behaviour {
    explicit PauseRecorder(Log& log) : log(log) {}
    void OnPause(bool) override { log.push_back("pause"); }
    void OnQuit() override { log.push_back("quit"); }
    Log& log;
};

TEST_F(EngineTest, OnlyCreatedBehavioursAreNotifiedOfPauseAndQuit) {
    SceneObject& hidden = engine.scenes.Create("hidden");
    hidden.SetActive(false);
    hidden.Add<PauseRecorder>(log);
    engine.Pause(true);
    EXPECT_THAT(Take(), ElementsAre());
    hidden.SetActive(true);
    hidden.SetActive(false);
    engine.Pause(true);
    engine.Quit();
    engine.Run(60);
    EXPECT_THAT(Take(), ElementsAre("pause", "quit"));
}

TEST(EngineBeat, FrameRateStaysExactIfSleepsEndLate) {
    struct LateClock final : Clock {
        double Now() override { return now; }
        void SleepUntil(double moment) override { now = std::max(now, moment) + 0.001; }
        double now = 0.0;
    };
    Engine engine{std::make_unique<LateClock>()};
    const Subscription second = engine.onFrame.Add([&] {
        if (engine.time.frameCount == 600) engine.Quit();
    });
    engine.Run(60);
    EXPECT_NEAR(engine.time.unscaledTime, 10.0, 0.05);
}

TEST_F(EngineTest, BehavioursOfEqualOrderRunInStartOrder) {
    SceneObject& object = engine.scenes.Create("object");
    for (const auto& [name, order] : {std::pair{"a", 1}, {"b", 0}, {"c", 1}}) object.Add<Recorder>(log, name, order);
    Frame(0.0);
    Behaviour& last = object.Add<Recorder>(log, "d", 0);
    object.Add<Recorder>(log, "e", 2);
    Frame(0.0);
    Take();
    // Re-enabling a behaviour moves it behind all others with the same execution order.
    object.Get<Recorder>()->SetEnabled(false);
    object.Get<Recorder>()->SetEnabled(true);
    SceneObject::Destroy(last);
    Frame(0.0);
    Take();
    Frame(0.0);
    EXPECT_THAT(Take(),
                ElementsAre("b frame", "c frame", "a frame", "e frame", "b late", "c late", "a late", "e late"));
}

struct CallsWhenDestroyed : Behaviour {
    explicit CallsWhenDestroyed(std::function<void()> callback) : callback(std::move(callback)) {}
    void OnDestroyed() override { callback(); }
    std::function<void()> callback;
};

TEST_F(EngineTest, ChildrenAddedDuringDestructionAreDestroyedToo) {
    SceneObject& parent = engine.scenes.Create("parent");
    SceneObject& other = engine.scenes.Create("other");
    other.Add<Recorder>(log, "moved");
    Take();
    parent.CreateChild("child").Add<CallsWhenDestroyed>([&] {
        parent.Add<Recorder>(log, "behaviour");
        parent.CreateChild("late").Add<Recorder>(log, "child");
        other.SetParent(parent);
        parent.DestroyNow();
    });
    parent.Destroy();
    Frame(0.0);
    Take();
    Frame(0.0);
    EXPECT_THAT(Take(), ElementsAre());
}

TEST_F(EngineTest, ARemovedBehaviourMayDestroyItsObject) {
    SceneObject& object = engine.scenes.Create("object");
    object.Add<Recorder>(log, "a");
    SceneObject::Destroy(object.Add<CallsWhenDestroyed>([&] { object.DestroyNow(); }));
    Frame(0.0);
    EXPECT_EQ(Take().back(), "a destroyed");
}

TEST_F(EngineTest, ObjectCannotBecomeItsOwnDescendant) {
    SceneObject& parent = engine.scenes.Create("parent");
    SceneObject& child = parent.CreateChild("child");
    EXPECT_THROW(parent.SetParent(child), std::logic_error);
    EXPECT_THROW(parent.SetParent(parent), std::logic_error);
    EXPECT_EQ(child.Parent(), &parent);
}

Task<int> Delayed(Engine& engine, int value) {
    co_await engine.Seconds(0.5);
    co_return value;
}

Task<> Steps(Engine& engine, Log& log) {
    log.push_back("first");
    co_await engine.NextFrame();
    log.push_back("next frame");
    log.push_back(std::to_string(co_await Delayed(engine, 7)));
    throw std::runtime_error("thrown");
}

TEST_F(EngineTest, RoutinesWaitAndStopWithTheirHost) {
    const auto heard = engine.onException.Add([&](const std::string& text) { log.push_back(text); });
    Behaviour& host = engine.scenes.Create("host").Add<Behaviour>();
    const RoutineHandle routine = host.StartRoutine(Steps(engine, log));
    EXPECT_THAT(Take(), ElementsAre("first"));
    Frame(0.1);
    EXPECT_THAT(Take(), ElementsAre("next frame"));
    Frame(0.3);
    EXPECT_THAT(Take(), ElementsAre());
    Frame(0.3);
    EXPECT_THAT(Take(), ElementsAre("7", "thrown"));
    EXPECT_TRUE(routine.IsDone());

    host.StartRoutine(Steps(engine, log));
    host.Object().DestroyNow();
    Frame(1.0);
    EXPECT_THAT(Take(), ElementsAre("first"));
}

Task<> LogTwice(Engine& engine, Log& log) {
    co_await engine.NextFrame();
    log.push_back("next frame");
    co_await engine.NextFixedStep();
    log.push_back("next step");
}

struct StartsInStep : Behaviour {
    explicit StartsInStep(Log& log) : log(log) {}
    void OnFixedStep() override {
        if (!std::exchange(started, true)) StartRoutine(LogTwice(GetEngine(), log));
        log.push_back("step");
    }
    void OnFrame() override { log.push_back("frame"); }
    Log& log;
    bool started = false;
};

TEST_F(EngineTest, WaitingForTheNextFrameNeverResumesInTheSameFrame) {
    engine.scenes.Create("object").Add<StartsInStep>(log);
    Frame(0.05);
    EXPECT_THAT(Take(), ElementsAre("step", "frame"));
    Frame(0.01);
    EXPECT_THAT(Take(), ElementsAre("frame", "next frame"));
    Frame(0.05);
    EXPECT_THAT(Take(), ElementsAre("step", "next step", "frame"));
}

Task<> StopsItself(Engine& engine, Behaviour& host, Log& log) {
    co_await engine.NextFrame();
    host.StopAllRoutines();
    log.push_back("up to the next wait");
    co_await engine.NextFrame();
    log.push_back("never");
}

TEST_F(EngineTest, ARoutineCanStopItself) {
    Behaviour& host = engine.scenes.Create("host").Add<Behaviour>();
    host.StartRoutine(StopsItself(engine, host, log));
    for (int i = 0; i < 3; ++i) Frame(0.1);
    EXPECT_THAT(Take(), ElementsAre("up to the next wait"));
}

TEST_F(EngineTest, ObjectsMoveBetweenParentsAndScenes) {
    Scene& arena = engine.scenes.Add("arena");
    SceneObject& root = arena.Create("root");
    root.transform.localPosition = {1, 2, 3};
    SceneObject& child = root.CreateChild("child");
    child.transform.SetPosition({0, 0, 0});
    EXPECT_EQ(child.transform.localPosition, Vector3(-1, -2, -3));
    Ref<SceneObject> kept = &child;
    child.MoveTo(engine.scenes.Persistent());
    engine.scenes.Unload(arena);
    Frame(0.0);
    ASSERT_TRUE(kept);
    EXPECT_EQ(kept->GetScene().Name(), "Persistent");
    EXPECT_EQ(engine.scenes.Find("arena"), nullptr);
}

}  // namespace
