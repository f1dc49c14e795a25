/*
 * Runs the client and server loops inside an engine whose clock is moved by hand. A test builds a
 * world, hands it to a loop with ConstructLoop, calls Start and then lets Frame advance the time,
 * which the loop divides into fixed steps. Small closures serve as systems and record when they
 * were called. Several tests let a step throw: the client goes on with the next step, whereas the
 * server stops that match. The last test builds a replay from recorded inputs without a loop.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <stdexcept>

#include "core/logging/Enrichers.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/input.h"
#include "gameplay/rules/clocks/EntityClockSystems.h"
#include "gameplay/rules/loop/GameLoopController.h"
#include "gameplay/rules/loop/ServerGameLoopController.h"
#include "gameplay/rules/matchend/CreateReplay.h"
#include "platform/loop/Engine.h"
#include "platform/wire/NetworkReader.h"
#include "tests/core/logging/LogListener.h"

using namespace Gameplay;
using testing::ElementsAre;

namespace {

// Turns a closure into a system, so that a test can state in place what a step does.
class Calls final : public Ecs::IExecuteSystem {
public:
    explicit Calls(std::function<void()> call) : call(std::move(call)) {}
    void Execute() override { call(); }

private:
    std::function<void()> call;
};

class Cleans final : public Ecs::ICleanupSystem {
public:
    explicit Cleans(std::function<void()> call) : call(std::move(call)) {}
    void Cleanup() override { call(); }

private:
    std::function<void()> call;
};

class LoopTest : public testing::Test {
protected:
    // With steps of 0.05 seconds, a frame of 0.25 seconds holds five of them.
    LoopTest() { engine.time.fixedDeltaTime = 0.05f; }

    void Frame(double seconds) {
        // The clock must move before the frame runs, because the frame works off the time that has
        // passed until then.
        clock->Advance(seconds);
        engine.RunFrame();
    }
    template <class Loop>
    Loop& MakeLoop() {
        return engine.scenes.Create("loop").Add<Loop>();
    }
    static std::unique_ptr<Feature> Systems(std::function<void()> execute, std::function<void()> cleanup = {}) {
        auto systems = std::make_unique<Feature>();
        // An empty function counts as false, so without a cleanup closure no cleanup system is
        // added.
        if (cleanup) systems->Add<Cleans>(cleanup);
        systems->Add<Calls>(execute);
        return systems;
    }

    // The engine owns the clock and deletes it. This pointer is kept just to advance it, and is
    // declared first because the engine is built from it.
    Platform::ManualClock* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
    std::string calls;
};

TEST_F(LoopTest, ServerWorldTicksOncePerStepWhileRunning) {
    auto world = std::make_unique<ECSTennisContexts>(1.0f);
    // References and entities are fetched before the world is moved into the loop. They stay
    // valid, since moving the pointer leaves the world itself in place.
    GameContext& game = world->game();
    GameEntity* globalClock = game.CreateEntity();
    globalClock->AddECSClock(0);
    globalClock->setECSGlobalClock(true);
    GameEntity* player = game.CreateEntity();
    player->AddECSClock(0);
    GameStateEntity* gameState = world->gameState().CreateEntity();
    gameState->AddECSClock(0);

    auto systems = std::make_unique<Feature>();
    systems->Add<ECSServerClockSystem>(game, world->gameState());
    auto& loop = MakeLoop<ServerGameLoopController>();
    loop.ConstructLoop(std::move(world), std::move(systems));

    Frame(0.2);
    EXPECT_EQ(globalClock->eCSClock().Tick, 0) << "the loop hasn't started yet";
    loop.Start();
    // Gives exactly five ticks: neither the 0.2 seconds before Start nor the 0.25 after Stop may
    // be made up for.
    Frame(0.25);
    loop.Stop();
    Frame(0.25);
    EXPECT_EQ(globalClock->eCSClock().Tick, 5);
    EXPECT_EQ(gameState->eCSClock().Tick, 5);
    EXPECT_EQ(player->eCSClock().Tick, 0) << "players advance only with their inputs";
    EXPECT_FALSE(globalClock->isECSClockable());
}

TEST_F(LoopTest, ClientRunsStepsAndFramesInOrder) {
    const auto say = [this](const char* word) { return [this, word] { calls += word; }; };
    auto& loop = MakeLoop<GameLoopController>();
    loop.GameLoopPostCamera = &engine.scenes.Create("post camera").Add<GameLoopPostCameraController>();
    loop.ConstructLoop(std::make_unique<Contexts>(), Systems(say("fixed "), say("clean ")),
                       Systems(say("frame "), say("clean ")), Systems(say("late "), say("clean ")));
    loop.GameLoopPostCamera->ConstructLoop(Systems(say("camera "), say("clean ")));
    loop.onStart = say("started ");
    loop.onStop = say("stopped ");

    loop.Start();
    Frame(0.1);
    loop.Stop();
    Frame(0.1);
    // 0.1 seconds give two steps, each "clean fixed". Then come "frame clean", "clean late" and
    // "clean camera", so the frame systems clean up after their work and the others before it. The
    // second frame adds nothing, as the loop has stopped.
    EXPECT_EQ(calls, "started clean fixed clean fixed frame clean clean late clean camera stopped ");

    // The reference turns false once its target is gone. The post camera controller sits on an
    // object of its own, yet has to go together with the loop.
    const Platform::Ref<GameLoopPostCameraController> postCamera = loop.GameLoopPostCamera;
    loop.Object().Destroy();
    Frame(0.0);
    EXPECT_FALSE(postCamera);
}

TEST_F(LoopTest, LogsOfAStepContainMatchProperties) {
    std::vector<size_t> properties;
    const LogListener listener([&](const LogEvent& event) { properties.push_back(event.properties.size()); });
    auto& loop = MakeLoop<GameLoopController>();
    loop.ConstructLoop(std::make_unique<Contexts>(), Systems([] {
                           Logger::LogError("inside");
                           throw std::runtime_error("lost");
                       }));
    loop.logEnrichers = {
        std::make_shared<Marrowvale::MatchInfoEnricher>("match", std::vector<std::string>{"a", "b"}, "Client")};
    const auto heard = engine.onException.Add([](const std::string&) {});
    loop.Start();
    Frame(0.1);  // the client continues after an exception
    Logger::LogError("outside");
    // One entry for each of the two steps, with the three properties of the match, then the line
    // logged outside a step, which has none. The exceptions add no entries.
    EXPECT_THAT(properties, ElementsAre(3, 3, 0));
}

TEST_F(LoopTest, FailedClientStepLeavesNoStateForNextStep) {
    const LogListener silence;
    auto world = std::make_unique<ECSTennisContexts>(1.0f);
    GameEntity* player = world->game().CreateEntity();
    player->AddECSClock(0);
    RemoteStateContext& states = world->remoteState();
    InputContext& inputs = world->input();
    auto& loop = MakeLoop<GameLoopController>();
    loop.ConstructLoop(std::move(world), Systems([&] {
                           // Leaves something of several kinds behind before it fails: a processed
                           // state, an input and two marks on the player.
                           states.CreateEntity()->setECSProcessed(true);
                           inputs.CreateEntity()->AddECSMoveInput({.SimulationTick = 1, .OwnerId = 1});
                           player->AddECSFastForward(3);
                           player->setECSClockable(true);
                           throw std::runtime_error("broken");
                       }));
    const auto heard = engine.onException.Add([](const std::string&) {});
    loop.Start();
    // One step per frame. The second round shows that the loop still runs after a failure and
    // clears up again.
    for (int i = 0; i < 2; ++i) {
        Frame(0.05);
        EXPECT_EQ(states.Count(), 0u);
        EXPECT_EQ(inputs.Count(), 0u);
        EXPECT_FALSE(player->hasECSFastForward());
        EXPECT_FALSE(player->isECSClockable());
    }
}

// Hands the reported error and inputs to the test. The loop owns the handler, so the results are
// kept in variables of the test and held here by reference.
struct Crash final : IMatchExceptionHandler {
    explicit Crash(std::string& text, std::vector<ReplayInput>& inputs) : text(text), inputs(inputs) {}
    void HandleException(std::exception_ptr error, std::vector<ReplayInput> recorded) override {
        inputs = std::move(recorded);
        try {
            // An exception_ptr doesn't give access to its exception, so it is thrown again to read
            // the message. The text is appended, and a second report would therefore show as
            // "brokenbroken".
            std::rethrow_exception(error);
        } catch (const std::exception& exception) {
            text += exception.what();
        }
    }
    std::string& text;
    std::vector<ReplayInput>& inputs;
};

TEST_F(LoopTest, ExceptionStopsOnlyItsMatchAndReportsInputs) {
    std::string text;
    std::vector<ReplayInput> inputs;
    auto world = std::make_unique<Contexts>();
    HistoryContext& history = world->history();
    auto& broken = MakeLoop<ServerGameLoopController>();
    broken.exceptionHandler = std::make_unique<Crash>(text, inputs);
    // The counter lives in the closure and keeps its value from step to step, which needs the
    // mutable.
    broken.ConstructLoop(std::move(world), Systems([&, tick = 0]() mutable {
                             HistoryEntity* entity = history.CreateEntity();
                             entity->AddECSClock(++tick);
                             entity->AddECSMoveInput({.SimulationTick = tick, .OwnerId = 1, .Position = {0.5f, 0, 2}});
                             if (tick == 2) throw std::runtime_error("broken");
                         }));
    auto& sound = MakeLoop<ServerGameLoopController>();
    sound.ConstructLoop(std::make_unique<Contexts>(), Systems([this] { calls += '.'; }));
    broken.Start();
    sound.Start();
    // Four steps. The first loop fails in its second step, while the other must still run all
    // four.
    Frame(0.2);

    EXPECT_EQ(text, "broken") << "once";
    EXPECT_FALSE(broken.Object().IsActive());
    EXPECT_EQ(calls, "....");
    // The input of the failing step is included, as it was recorded before the throw.
    ASSERT_EQ(inputs.size(), 2u);
    EXPECT_EQ(inputs[1].tick, 2);
    EXPECT_EQ(inputs[1].DeserializeMessage<ECSMoveInputComponent>()->Position, Vector3(0.5f, 0, 2));
}

TEST_F(LoopTest, UnhandledExceptionStopsWorldAndReachesEngine) {
    const LogListener silence;
    std::string text;
    const auto heard = engine.onException.Add([&](const std::string& what) { text += what; });
    // No exception handler is set here, so the error goes to the engine instead.
    auto& loop = MakeLoop<ServerGameLoopController>();
    loop.ConstructLoop(std::make_unique<Contexts>(),
                       Systems([this] { calls += "execute"; }, [] { throw std::runtime_error("cleanup"); }));
    loop.Start();
    Frame(0.2);
    EXPECT_EQ(text, "cleanup");
    // Cleanup comes first in a server step, so its exception keeps the systems from executing. The
    // text holds one "cleanup" although the frame has time for four steps.
    EXPECT_EQ(calls, "");
}

TEST(Replay, ReplayContainsInputsOrderedByTick) {
    Contexts world;
    const auto record = [&](int tick) {
        HistoryEntity* entity = world.history().CreateEntity();
        entity->AddECSClock(tick);
        return entity;
    };
    // The records are made for the ticks 7, 2, 7 and 9 and come out as 2, 7, 7 and 9, the two of
    // tick 7 in the order in which they were made.
    record(7)->AddECSNoStrokeInput({.SimulationTick = 3, .OwnerId = 1});
    record(2)->AddECSThrowInput({.SimulationTick = 2, .OwnerId = 1});
    record(7)->AddECSEmojiInput({.SimulationTick = 5, .OwnerId = 2, .EmojiId = "wave"});
    std::string logged;
    const LogListener listener([&](const LogEvent& event) { logged += event.messageTemplate; });
    record(9);
    const std::vector<ReplayInput> inputs = CreateReplay(world.history());

    ASSERT_EQ(inputs.size(), 4u);
    EXPECT_EQ(inputs[0].type, InputMessageType::ThrowInput);
    EXPECT_EQ(inputs[1].type, InputMessageType::NoStrokeInput);
    EXPECT_EQ(inputs[2].DeserializeMessage<ECSEmojiInputComponent>()->EmojiId, "wave");
    EXPECT_EQ(inputs[3], ReplayInput{}) << "an entity without an input becomes an empty record";
    // The listener receives the template, so the placeholder isn't filled in.
    EXPECT_EQ(logged, "[CreateReplay] InvalidInput in tick {tick}");
    // Reading a record as another type of input than it holds has to fail rather than return wrong
    // values.
    EXPECT_THROW(inputs[1].DeserializeMessage<ECSStrokeInputComponent>(), Platform::WireError);
}

}  // namespace
