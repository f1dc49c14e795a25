#include "ecs/generated/components/rules.h"
#include "gameplay/sync/server/ECSServerInputHandlerSystem.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cmath>

#include "gameplay/sync/InputKinds.h"
#include "tests/core/logging/LogListener.h"
#include "tests/gameplay/sync/server/ServerWorld.h"

using namespace Gameplay;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct InputIntake : testing::Test {
    ServerWorld world;
    Platform::Time time;
    ECSServerInputHandlerSystem intake{
        world.session, world.contexts.input(), world.contexts.game(), world.contexts.gameState(), time, "match"};
    std::vector<std::string> warnings;
    const LogListener listener{LogLevel::Warning, warnings};

    template <class Kind>
    static std::vector<uint8_t> Record(const typename Kind::Input& input, int32_t rally = 3) {
        return InputMessage::Serialize(Kind::message, rally, input);
    }
    void Receive(int32_t sender, std::vector<std::vector<uint8_t>> records) {
        InputMessage message;
        message.Inputs = std::move(records);
        world.session.OnInputsHandler(message, sender);
    }
    // Runs a step and returns the ticks of the inputs that the intake releases in it. Destroys these inputs, as the
    // server does at the end of each step.
    std::vector<int32_t> Step() {
        intake.Execute();
        std::vector<int32_t> released;
        for (InputEntity* entity : world.contexts.input().GetEntities()) {
            if (entity->isECSWaiting()) continue;
            released.push_back(entity->eCSClock().Tick);
            entity->Destroy();
        }
        return released;
    }
    size_t Waiting() { return world.contexts.input().Count(); }
};

TEST_F(InputIntake, ReleasesOneTickPerPlayerAndStep) {
    Receive(1, {Record<MoveKind>({11, 1, {}}), Record<MoveKind>({10, 1, {}}), Record<ThrowKind>({10, 1})});
    Receive(2, {Record<MoveKind>({7, 2, {}})});
    EXPECT_THAT(Step(), ElementsAre(10, 10, 7));
    Receive(1, {Record<MoveKind>({8, 1, {}})});
    EXPECT_THAT(Step(), ElementsAre(8));
    EXPECT_THAT(Step(), ElementsAre(11));
    EXPECT_THAT(Step(), IsEmpty());
    EXPECT_THAT(warnings, IsEmpty());
}

TEST_F(InputIntake, InputKeepsAllItsFields) {
    const ECSStrokeInputComponent stroke{95, 2, 4, {1, 2, 3}, {4, 5, 6}, 0.5f, {0.6f, 0, -0.8f}, 10, 11};
    Receive(2, {Record<StrokeKind>(stroke)});
    const InputEntity* entity = world.contexts.input().GetEntitiesWithECSPreStrokeInput(2).SingleEntity();
    ECSStrokeInputComponent kept;
    CopyFields(kept, entity->eCSPreStrokeInput());
    EXPECT_EQ(Record<StrokeKind>(kept), Record<StrokeKind>(stroke));
    EXPECT_EQ(entity->eCSReceivedInputServerTimestamp().ServerTick, 100);
    EXPECT_EQ(entity->eCSRallyIdentifier().Value, 3);
    EXPECT_EQ(entity->eCSOwner().Id, 2);
}

TEST_F(InputIntake, InputsOfOthersAndOldRalliesAreIgnored) {
    Receive(1, {Record<MoveKind>({10, 2, {}})});
    Receive(7, {Record<MoveKind>({10, 7, {}})});
    EXPECT_THAT(warnings, IsEmpty()) << "inputs for other or unknown players are ignored silently";
    Receive(1, {Record<MoveKind>({10, 1, {}}, 2)});
    EXPECT_THAT(warnings, ElementsAre("Ignore wrong rally pre move input for player {playerId} at global tick "
                                      "{globalTick}, sim tick {simulationTick} and rally {inputRally}. Server rally "
                                      "{serverRally}"));
    EXPECT_EQ(Waiting(), 0u);
    Receive(1, {Record<ForfeitKind>({10, 1}, 0)});
    EXPECT_EQ(Waiting(), 1u) << "a forfeit is accepted in any rally";

    world.gameState->AddECSEndGame({.Winner = Team::A});
    Receive(1, {Record<MoveKind>({10, 1, {}}), Record<EmojiKind>({10, 1, "smile"})});
    EXPECT_EQ(Waiting(), 2u) << "only emoji are accepted after the end";
}

TEST_F(InputIntake, DuplicateInputsAreIgnored) {
    Receive(1, {Record<StrokeKind>({10, 1}), Record<StrokeKind>({11, 1}), Record<NoStrokeKind>({10, 1}),
                Record<NoStrokeKind>({11, 1})});
    EXPECT_EQ(Waiting(), 2u);
    EXPECT_THAT(warnings, ElementsAre(testing::StartsWith("Ignore duplicated pre stroke"),
                                      testing::StartsWith("Ignore duplicated pre no stroke")));
    Receive(1, {Record<ThrowKind>({10, 1}), Record<ThrowKind>({10, 1}), Record<ThrowKind>({11, 1})});
    EXPECT_EQ(Waiting(), 4u);
    Receive(1, {Record<MoveKind>({10, 1, {}}), Record<MoveKind>({10, 1, {}})});
    EXPECT_EQ(Waiting(), 6u);
}

TEST_F(InputIntake, InvalidInputsAreDroppedWithAWarning) {
    const float nan = std::nanf("");
    const std::vector<uint8_t> absent = {3, 0, 3, 0, 0, 0, 0};
    const std::vector<std::vector<uint8_t>> bad = {
        Record<MoveKind>({-1, 1, {}}),
        Record<MoveKind>({701, 1, {}}),
        Record<EmojiKind>({2'000'000'000, 1, "smile"}, 0),
        Record<MoveKind>({10, 1, {0, nan, 0}}),
        Record<TimeToOpponentStrikeKind>({10, 1, INFINITY}),
        Record<EmojiKind>({10, 1, std::string(129, 'x')}, 0),
        absent,
        {3, 0, 3, 0, 0, 0, 1, 10},
        {},
    };
    for (size_t i = 0; i < bad.size(); ++i) {
        Receive(1, {bad[i], Record<MoveKind>({10, 1, {}})});
        EXPECT_EQ(Waiting(), i + 1) << "record " << i;
        EXPECT_EQ(warnings.size(), 1u) << "record " << i;
        warnings.clear();
        for (int step = 0; step < 20; ++step) intake.Execute();  // waits a second, until warnings are allowed again
    }
    Receive(1, {{8, 0, 3, 0, 0, 0, 1}, {0xff, 0xff, 3, 0, 0, 0, 1}});
    EXPECT_THAT(warnings, IsEmpty()) << "unknown types are ignored silently";
}

TEST_F(InputIntake, ImpossibleSwipesAreClamped) {
    struct Case {
        Platform::Vector3 direction;
        float length;
        Platform::Vector3 taken;
        float takenLength;
    };
    for (const Case& swipe :
         {Case{{0, 1, 0}, 1e10f, {}, 10000}, Case{{3e38f, 5, 3e38f}, -1, {0.70710678f, 0, 0.70710678f}, 0},
          Case{{0, 0, 1e-30f}, 500, {0, 0, 1}, 500}}) {
        Receive(1, {Record<StrokeKind>({10, 1, 0, {}, {}, 0.5f, swipe.direction, swipe.length, 0.2f})});
        InputEntity* entity = world.contexts.input().GetEntitiesWithECSPreStrokeInput(1).SingleEntity();
        const ECSPreStrokeInputComponent& stroke = entity->eCSPreStrokeInput();
        EXPECT_LT(Distance(stroke.SwipeDirection, swipe.taken), 1e-6f);
        EXPECT_EQ(stroke.SwipeLength, swipe.takenLength);
        entity->Destroy();
    }
}

// A slow server skips ticks, but the players' clocks continue in real time. The server must therefore accept inputs
// that are ahead of its own clock if enough real time has passed.
TEST_F(InputIntake, AcceptsTicksUpToRealTime) {
    Step();
    Receive(1, {Record<MoveKind>({1000, 1, {}})});
    EXPECT_EQ(Waiting(), 0u);
    time.unscaledTime = 25.0;
    Receive(1, {Record<MoveKind>({1000, 1, {}}), Record<MoveKind>({1200, 1, {}})});
    EXPECT_EQ(Waiting(), 1u);
}

TEST_F(InputIntake, WarningsAreLimitedAndFloodingDisconnects) {
    const std::vector<std::vector<uint8_t>> nonsense(200, Record<MoveKind>({-1, 1, {}}));
    Receive(1, nonsense);
    Receive(2, {Record<MoveKind>({-1, 2, {}})});
    EXPECT_EQ(warnings.size(), 6u);
    for (int step = 0; step < 20; ++step) Step();
    EXPECT_EQ(warnings.size(), 7u);
    EXPECT_EQ(warnings.back(), "Left out {count} more warnings about inputs of player {playerId}");

    for (int i = 0; i < 5; ++i) Receive(1, nonsense);
    EXPECT_THROW(Receive(1, nonsense), Platform::WireError) << "flooding must close the connection";
    EXPECT_NO_THROW(Receive(2, nonsense));
}

TEST_F(InputIntake, NumberOfWaitingInputsIsLimitedPerPlayer) {
    Receive(1, std::vector(20, Record<MoveKind>({10, 1, {}})));
    EXPECT_EQ(Waiting(), 16u);
    std::vector<std::vector<uint8_t>> flood;
    for (int32_t tick = 0; tick < 400; ++tick) flood.push_back(Record<MoveKind>({tick, 1, {}}));
    Receive(1, flood);
    Receive(1, flood);
    EXPECT_EQ(Waiting(), 256u);
    Receive(2, {Record<MoveKind>({10, 2, {}})});
    EXPECT_EQ(Waiting(), 257u) << "the other player is not affected";
}

TEST_F(InputIntake, ResyncRequestNeedsNoFurtherApproval) {
    world.session.OnResyncHandler(5);
    InputEntity* request = world.contexts.input().GetEntities()[0];
    EXPECT_EQ(request->eCSPreResyncInput().OwnerId, 5);
    EXPECT_TRUE(request->isECSApproved());
    EXPECT_FALSE(request->isECSWaiting());
}

}  // namespace
