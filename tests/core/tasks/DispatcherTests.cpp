#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <thread>

#include "core/logging/ExceptionReports.h"
#include "core/tasks/AsyncTaskBehaviour.h"
#include "core/tasks/MainThreadDispatcher.h"
#include "core/tasks/Singleton.h"
#include "platform/loop/CoroutineUtil.h"
#include "tests/core/logging/LogListener.h"

using namespace Marrowvale;
using testing::ElementsAre;

namespace {

class DispatcherTest : public testing::Test {
protected:
    void Frame(double seconds = 0.0) {
        clock->Advance(seconds);
        engine.RunFrame();
    }
    std::vector<std::string> Take() { return std::exchange(log, {}); }

    std::vector<std::string> log;
    Platform::ManualClock* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
};

TEST_F(DispatcherTest, RunsTheWorkOfOtherThreadsInOrder) {
    const auto dispatcher = MainThreadDispatcher::Of(engine);
    constexpr int Count = 1000;
    std::vector<int> seen[2];
    std::thread threads[2];
    for (int t = 0; t < 2; ++t) {
        threads[t] = std::thread([&, t] {
            for (int i = 0; i < Count; ++i) dispatcher.Dispatch([&seen, t, i] { seen[t].push_back(i); });
        });
    }
    for (int i = 0; i < 10; ++i) Frame();
    for (std::thread& thread : threads) thread.join();
    Frame();
    for (const auto& numbers : seen) {
        ASSERT_EQ(numbers.size(), static_cast<size_t>(Count));
        EXPECT_TRUE(std::ranges::is_sorted(numbers));
    }
}

TEST_F(DispatcherTest, ReportsExceptionsAndContinues) {
    const LogListener silence;
    const auto heard = OnExceptionReported().Add(
        [&](const ExceptionReport& report) { log.push_back(report.message + ": " + report.text); });
    const auto dispatcher = MainThreadDispatcher::Of(engine);
    dispatcher.Dispatch([&] {
        log.push_back("first");
        MainThreadDispatcher::Of(engine).Dispatch([&] { log.push_back("a frame later"); });
    });
    dispatcher.Dispatch([] { throw std::runtime_error("broken"); });
    dispatcher.Dispatch({});
    dispatcher.Dispatch([&] { log.push_back("third"); });
    Frame();
    EXPECT_THAT(Take(), ElementsAre("first", "Exception occurred on InvokeAction: broken", "third"));
    Frame();
    EXPECT_THAT(Take(), ElementsAre("a frame later"));
}

TEST_F(DispatcherTest, RunsDelayedActionsInALaterFrame) {
    MainThreadDispatcher::DispatchAfter(engine, 0.0f, [&] { log.push_back("next frame"); });
    MainThreadDispatcher::DispatchAfter(engine, 0.25f, [&] { log.push_back("later"); });
    EXPECT_THAT(Take(), ElementsAre());
    Frame(0.1);
    EXPECT_THAT(Take(), ElementsAre("next frame"));
    Frame(0.2);
    EXPECT_THAT(Take(), ElementsAre("later"));

    Platform::CoroutineUtil caller(engine, "caller");
    caller.StopCoroutine(MainThreadDispatcher::DispatchAfter(engine, 0.25f, [&] { log.push_back("never"); }));
    Frame(0.5);
    EXPECT_THAT(Take(), ElementsAre());
}

class Unmakable : public AutoCreateManager<Unmakable> {
    void OnManagerCreated() override { throw std::runtime_error("cannot be made"); }
};

TEST_F(DispatcherTest, ManagerThatFailsToStartDoesNotExist) {
    const auto heard = engine.onException.Add([&](const std::string& text) { log.push_back(text); });
    EXPECT_THROW(Unmakable::Instance(engine), std::runtime_error);
    EXPECT_FALSE(Unmakable::IsValid(engine));
    Frame();
    EXPECT_THAT(Take(), ElementsAre("cannot be made"));
}

class Service : public AutoCreateManager<Service> {
public:
    int number = 0;

protected:
    void OnManagerCreated() override { number = 7; }
};

TEST_F(DispatcherTest, ManagerIsCreatedOnceAndSurvivesItsScene) {
    const auto heard = engine.onException.Add([&](const std::string& text) { log.push_back(text); });
    Platform::Scene& scene = engine.scenes.Add("first");
    engine.scenes.SetActive(scene);
    EXPECT_FALSE(Service::IsValid(engine));
    Service* service = Service::Instance(engine);
    EXPECT_EQ(service->number, 7);
    service->number = 8;
    engine.scenes.Unload(scene);
    Frame();
    EXPECT_EQ(Service::Instance(engine), service);
    EXPECT_EQ(service->number, 8);

    engine.scenes.Create("second").Add<Service>();
    EXPECT_THAT(Take(), ElementsAre("Duplicated manager"));

    Service::Reset(engine);
    EXPECT_FALSE(Service::IsValid(engine));
    engine.Quit();
    Platform::Engine other;
    EXPECT_EQ(Service::Instance(other)->number, 7) << "each engine has its own manager";
}

TEST_F(DispatcherTest, DisablingOrDestroyingABehaviourCancelsItsTasks) {
    auto& behaviour = engine.scenes.Create("worker").Add<AsyncTaskBehaviour>();
    const auto shown = behaviour.DisableCancellation.Token(), former = behaviour.DestroyCancellation.Token();
    behaviour.SetEnabled(false);
    behaviour.SetEnabled(true);
    EXPECT_TRUE(shown.IsCancelled());
    EXPECT_FALSE(behaviour.DisableCancellation.IsCancelled() || former.IsCancelled());

    behaviour.ReuseDestroyCancellation();
    const auto latest = behaviour.DestroyCancellation.Token();
    EXPECT_TRUE(former.IsCancelled());
    EXPECT_FALSE(latest.IsCancelled());
    behaviour.Object().DestroyNow();
    EXPECT_TRUE(latest.IsCancelled());
}

}  // namespace
