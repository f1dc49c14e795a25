#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/loop/Cancellation.h"
#include "platform/loop/CoroutineUtil.h"
#include "platform/loop/Engine.h"

using namespace Platform;
using testing::ElementsAre;

namespace {

class TaskTest : public testing::Test {
protected:
    void Frame(double seconds) {
        clock->Advance(seconds);
        engine.RunFrame();
    }
    void Pass(double seconds) {
        for (; seconds > 0.0; seconds -= 0.25) Frame(0.25);
    }
    std::vector<std::string> Take() { return std::exchange(log, {}); }

    std::vector<std::string> log;
    ManualClock* clock = new ManualClock;
    Engine engine{std::unique_ptr<Clock>(clock)};
    CoroutineUtil routines{engine, "routines"};
};

Task<> LogResult(Task<int> work, std::vector<std::string>& log) {
    try {
        log.push_back(std::to_string(co_await work));
    } catch (const std::exception& error) {
        log.push_back(error.what());
    }
}

TEST_F(TaskTest, TaskSourceGivesItsResultToAllWaitingTasks) {
    TaskSource<int> source;
    routines.StartCoroutine(LogResult(source.Wait(), log));
    const RoutineHandle stopped = routines.StartCoroutine(LogResult(source.Wait(), log));
    routines.StartCoroutine(LogResult(source.Wait(), log));
    routines.StopCoroutine(stopped);
    EXPECT_TRUE(source.SetResult(7));
    EXPECT_FALSE(source.SetResult(8));
    routines.StartCoroutine(LogResult(source.Wait(), log));
    EXPECT_THAT(Take(), ElementsAre("7", "7", "7"));

    TaskSource<int> failing;
    routines.StartCoroutine(LogResult(failing.Wait(), log));
    failing.SetException(std::make_exception_ptr(std::runtime_error("failed")));
    EXPECT_THAT(Take(), ElementsAre("failed"));
}

struct Noting {
    std::vector<std::string>& log;
    ~Noting() { log.push_back("dropped"); }
};

Task<int> Slow(Engine& engine, std::vector<std::string>& log, std::function<void()> first = {}) {
    const Noting noting{log};
    if (first) first();
    co_await engine.Seconds(1.0);
    co_return 1;
}

TEST_F(TaskTest, CancellingDestroysTheWaitingTask) {
    CancellationSource screen;
    CancellationSource request{screen.Token()};
    routines.StartCoroutine(LogResult(Cancellable(Slow(engine, log), request.Token()), log));
    routines.StartCoroutine(LogResult(Cancellable(Slow(engine, log), {}), log));
    Pass(0.5);
    EXPECT_THAT(Take(), ElementsAre());
    screen.Cancel();
    EXPECT_THAT(Take(), ElementsAre("dropped", "the operation was cancelled"));
    Pass(0.5);
    EXPECT_THAT(Take(), ElementsAre("dropped", "1"));
    routines.StartCoroutine(LogResult(Cancellable(Slow(engine, log), request.Token()), log));
    EXPECT_THAT(Take(), ElementsAre("the operation was cancelled"));
}

TEST_F(TaskTest, TaskCanCancelItself) {
    CancellationSource source;
    routines.StartCoroutine(LogResult(Cancellable(Slow(engine, log, [&] { source.Cancel(); }), source.Token()), log));
    Pass(2.0);
    EXPECT_THAT(Take(), testing::UnorderedElementsAre("dropped", "the operation was cancelled"));
}

Task<> LogCancellation(Task<> work, std::vector<std::string>& log) {
    log.push_back(co_await IsCancelled(std::move(work)) ? "cancelled" : "done");
}

TEST_F(TaskTest, WaitsEndOnTimeOrWhenCancelled) {
    const auto heard = engine.onException.Add([&](const std::string& text) { log.push_back(text); });
    bool ready = false;
    CancellationSource source;
    source.CancelAfter(engine, 0.5f);
    routines.StartCoroutine(LogCancellation(Delay(engine, 0.25, source.Token()), log));
    routines.StartCoroutine(LogCancellation(WaitUntil(engine, [&] { return ready; }), log));
    routines.StartCoroutine(LogCancellation(WaitUntil(engine, [] { return false; }, source.Token()), log));
    routines.StartCoroutine(Delay(engine, 9.0, source.Token()));  // cancelling it must not report an error
    Frame(0.25);
    EXPECT_THAT(Take(), ElementsAre("done"));
    ready = true;
    Frame(0.0);
    EXPECT_THAT(Take(), ElementsAre("done"));
    Frame(0.25);
    EXPECT_THAT(Take(), ElementsAre("cancelled"));
}

Task<> Both(Engine& engine, std::vector<std::string>& log) {
    Task<int> first = Slow(engine, log), second = Slow(engine, log);
    first.Start();
    second.Start();
    const int sum = co_await first + co_await second;
    log.push_back(std::to_string(sum));
}

TEST_F(TaskTest, StartedTasksRunConcurrently) {
    routines.StartCoroutine(Both(engine, log));
    Pass(0.75);
    EXPECT_THAT(Take(), ElementsAre());
    Pass(0.25);
    EXPECT_THAT(Take(), ElementsAre("dropped", "dropped", "2"));
}

Task<> WaitFor(TaskSource<> reply, std::vector<std::string>& log, std::string name) {
    const Noting noting{log};
    co_await reply.Wait();
    log.push_back(name);
}

Task<> Answer(Behaviour& screen, std::function<void()> stop, TaskSource<> reply, std::vector<std::string>& log) {
    co_await screen.GetEngine().NextFrame();
    stop();
    reply.SetResult();
    log.push_back("answered");
}

// A task is stopped while it waits for a reply. When the reply arrives later, it must not resume the task.
TEST_F(TaskTest, StoppedTaskNeverResumes) {
    struct Case {
        const char* name;
        std::function<void(Behaviour& screen, const RoutineHandle& waiting, CancellationSource& request)> stop;
    };
    const Case cases[] = {
        {"by its handle", [](Behaviour& screen, const RoutineHandle& waiting, auto&) { screen.StopRoutine(waiting); }},
        {"by another behaviour",
         [this](Behaviour&, const RoutineHandle& waiting, auto&) { routines.StopCoroutine(waiting); }},
        {"with its host", [](Behaviour& screen, auto&, auto&) { screen.Object().DestroyNow(); }},
        {"by its token", [](Behaviour&, auto&, CancellationSource& request) { request.Cancel(); }},
    };
    Behaviour& other = engine.scenes.Create("other").Add<Behaviour>();
    for (const Case& way : cases) {
        SCOPED_TRACE(way.name);
        Behaviour& screen = engine.scenes.Create("screen").Add<Behaviour>();
        CancellationSource request;
        TaskSource<> reply;
        const auto waiting = screen.StartRoutine(Cancellable(WaitFor(reply, log, "never"), request.Token()));
        other.StartRoutine(Answer(other, [&] { way.stop(screen, waiting, request); }, reply, log));
        Frame(0.1);
        EXPECT_THAT(Take(), ElementsAre("dropped", "answered"));
        EXPECT_TRUE(waiting.IsDone());
    }
}

Task<> CloseAndAnswer(Engine& engine, Behaviour& screen, TaskSource<> reply, std::vector<std::string>& log) {
    co_await engine.NextFrame();
    screen.StopAllRoutines();
    reply.SetResult();
    log.push_back("closed");
    co_await engine.NextFrame();
    log.push_back("never");
}

Task<> TwoParts(Engine& engine, Behaviour& screen, std::vector<std::string>& log) {
    TaskSource<> reply;
    Task<> waiting = WaitFor(reply, log, "never"), closing = CloseAndAnswer(engine, screen, reply, log);
    waiting.Start();
    closing.Start();
    co_await waiting;
    co_await closing;
}

TEST_F(TaskTest, SubtaskThatStopsItsRoutineStopsTheOtherSubtasks) {
    Behaviour& screen = engine.scenes.Create("screen").Add<Behaviour>();
    screen.StartRoutine(TwoParts(engine, screen, log));
    for (int i = 0; i < 3; ++i) Frame(0.1);
    EXPECT_THAT(Take(), ElementsAre("closed", "dropped"));
}

Task<> LogShared(Task<int>& shared, std::vector<std::string>& log) {
    try {
        log.push_back(std::to_string(co_await shared));
    } catch (const std::exception& error) {
        log.push_back(error.what());
    }
}

TEST_F(TaskTest, TaskGivesItsResultToOnlyOneWaitingTask) {
    Task<int> shared = Slow(engine, log);
    shared.Start();
    const RoutineHandle stopped = routines.StartCoroutine(LogShared(shared, log));
    routines.StartCoroutine(LogShared(shared, log));
    EXPECT_THAT(Take(), ElementsAre("A task was awaited a second time"));
    routines.StopCoroutine(stopped);
    routines.StartCoroutine(LogShared(shared, log));
    Pass(1.0);
    EXPECT_THAT(Take(), ElementsAre("dropped", "1"));
    routines.StartCoroutine(LogShared(shared, log));
    EXPECT_THAT(Take(), ElementsAre("A task was awaited a second time"));
}

TEST_F(TaskTest, DelayedActionsNeverRunImmediately) {
    routines.DispatchAsync([this] { log.push_back("next frame"); }, 0.0f);
    const RoutineHandle stopped = routines.DispatchAsync([this] { log.push_back("never"); }, 0.5f);
    routines.DispatchAsync([this] { log.push_back("later"); }, 0.5f);
    routines.DispatchAsync({}, 0.0f);
    EXPECT_THAT(Take(), ElementsAre());
    Frame(0.25);
    EXPECT_THAT(Take(), ElementsAre("next frame"));
    routines.StopCoroutine(stopped);
    Frame(0.25);
    EXPECT_THAT(Take(), ElementsAre("later"));
    routines.DispatchAsync([this] { log.push_back("never"); }, 0.0f);
    routines.Destroy();
    Frame(0.0);
    routines.StopCoroutine(routines.DispatchAsync([this] { log.push_back("never"); }, 0.0f));
    Frame(0.25);
}

}  // namespace
