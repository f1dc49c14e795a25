#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/sync/server/ECSInputServerSystem.h"
#include "tests/core/logging/LogListener.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "tests/gameplay/sync/Tuning.h"
#include "tests/gameplay/sync/server/ServerWorld.h"

using namespace Gameplay;

namespace {

struct InputApproval : testing::Test {
    ServerWorld world;
    GameConfig config = MakeTestConfig();
    ECSInputServerSystem approval{config,
                                  world.contexts.input(),
                                  world.contexts.game(),
                                  world.contexts.timeout(),
                                  world.contexts.gameState(),
                                  "local",
                                  "Tour1"};
    std::vector<std::string> warnings;
    const LogListener listener{LogLevel::Warning, [this](const LogEvent& event) {
                                   warnings.push_back(event.Find("tourId")->Render("") + ": " + event.messageTemplate);
                               }};

    InputApproval() { SetParameter(config.Parameters, "strokeTimeTolerance", 0.3f); }

    // Returns whether the server approves the given input of player 1. Also checks that the server replaces a rejected
    // input with an identity input, which only advances the player's clock.
    template <class Kind>
    bool Approves(const typename Kind::Input& made) {
        warnings.clear();
        InputEntity* entity = world.contexts.input().CreateEntity();
        AddCopy<typename Kind::PreInput>(*entity, Kind::preInput, made);
        approval.Execute();
        const bool approved = entity->isECSApproved();
        entity->Destroy();
        const auto& identities = world.contexts.input().GetEntitiesWithECSPreIdentityInput(1);
        EXPECT_EQ(identities.Size(), approved ? 0u : 1u);
        EXPECT_EQ(warnings.size(), approved ? 0u : 1u);
        for (InputEntity* identity : identities) {
            EXPECT_TRUE(identity->isECSApproved());
            EXPECT_EQ(identity->eCSPreIdentityInput().SimulationTick, made.SimulationTick);
            identity->Destroy();
        }
        return approved;
    }
    TimeoutEntity* AddFlight(bool strokable) {
        TimeoutEntity* flight = world.contexts.timeout().CreateEntity();
        flight->AddECSFlightTimeout({.TicksDuration = 10});
        flight->AddECSFixedTimer(5);
        flight->setECSStrokable(strokable);
        return flight;
    }
};

TEST_F(InputApproval, StrokeNeedsAReachableBall) {
    const ECSStrokeInputComponent stroke{100, 1};
    world.player1->AddECSReceiver(0);
    world.player1->AddECSStrokeContact({.StrokeTick = 98});
    EXPECT_FALSE(Approves<StrokeKind>(stroke));
    EXPECT_THAT(
        warnings,
        testing::ElementsAre(
            "Tour1: Reject input of type stroke for player {OwnerId} at global tick {globalTick}, received at global "
            "tick {receivedAtGlobalTick}, sim tick {SimulationTick}"));

    TimeoutEntity* flight = AddFlight(true);
    EXPECT_TRUE(Approves<StrokeKind>(stroke));
    EXPECT_FALSE(Approves<NoStrokeKind>({100, 1}));
    flight->setECSExpired(true);
    EXPECT_FALSE(Approves<StrokeKind>(stroke));
    AddFlight(false);
    EXPECT_TRUE(Approves<NoStrokeKind>({100, 1}));
    flight->setECSExpired(false);
    world.player1->RemoveECSReceiver();
    EXPECT_FALSE(Approves<StrokeKind>(stroke));
}

// An approved stroke cancels the timeouts of the ball's flight. If no swing followed, nothing would ever end the rally.
// So the server must only approve strokes that really start a swing.
TEST_F(InputApproval, StrokeOutsideItsWindowIsRejected) {
    AddFlight(true);
    world.player1->AddECSServing(80);
    EXPECT_FALSE(Approves<StrokeKind>({100, 1})) << "there is no planned contact";
    world.player1->AddECSStrokeContact({.TicksFromInitialPosition = 16, .StrokeTick = 96});
    EXPECT_FALSE(Approves<StrokeKind>({95, 1})) << "the ball hasn't arrived yet";
    EXPECT_TRUE(Approves<StrokeKind>({96, 1}));
    EXPECT_TRUE(Approves<StrokeKind>({102, 1}));
    EXPECT_FALSE(Approves<StrokeKind>({103, 1})) << "the toss has already come down";
    world.player1->AddECSDelayStrokeTolerance(1.0f);
    EXPECT_TRUE(Approves<StrokeKind>({121, 1}));
}

// Clients choose the ticks of their inputs, so a client could claim that the ball has already arrived. The server must
// check this with its own clock.
TEST_F(InputApproval, StrokeBeforeBallArrivesIsRejected) {
    SetParameter(config.Parameters, "latencyTolerance", 0.5f);
    TimeoutEntity* flight = AddFlight(true);
    world.player1->AddECSReceiver(0);
    world.player1->AddECSStrokeContact({.TicksFromInitialPosition = 40, .StrokeTick = 130});
    flight->ReplaceECSFixedTimer(40 + 16);
    EXPECT_FALSE(Approves<StrokeKind>({91, 1}));
    EXPECT_FALSE(Approves<StrokeKind>({130, 1})) << "the ball hasn't arrived by the server's clock";
    flight->ReplaceECSFixedTimer(18);
    EXPECT_TRUE(Approves<StrokeKind>({130, 1}));
    EXPECT_TRUE(Approves<StrokeKind>({136, 1}));
    EXPECT_FALSE(Approves<StrokeKind>({137, 1})) << "the ball has passed the player";
    world.player1->ReplaceECSClock(131);
    EXPECT_FALSE(Approves<StrokeKind>({131, 1})) << "the player's clock has already passed this tick";
}

TEST_F(InputApproval, InputsThatDoNotFitTheSituationAreRejected) {
    EXPECT_TRUE(Approves<EmojiKind>({100, 1, "smile"}));
    EXPECT_TRUE(Approves<ForfeitKind>({100, 1}));

    EXPECT_TRUE(Approves<MoveKind>({100, 1, {}}));
    world.player1->setECSLockedMovement(true);
    EXPECT_FALSE(Approves<MoveKind>({100, 1, {}}));
    InputEntity* stroke = world.contexts.input().CreateEntity();
    stroke->AddECSPreStrokeInput({.SimulationTick = 105, .OwnerId = 1});
    stroke->setECSWaiting(true);
    EXPECT_TRUE(Approves<MoveKind>({100, 1, {}})) << "the player may move once their stroke is waiting";
    stroke->Destroy();
    world.player1->setECSLockedMovement(false);

    EXPECT_FALSE(Approves<ThrowKind>({100, 1}));
    world.player1->AddECSServer(0);
    world.gameState->AddECSServe({.ServerId = 1, .TicksDuration = 200});
    EXPECT_FALSE(Approves<ThrowKind>({100, 1})) << "the serve's countdown hasn't started";
    world.gameState->AddECSFixedTimer(10);
    EXPECT_TRUE(Approves<ThrowKind>({100, 1}));
    world.player1->AddECSServing(90);
    EXPECT_FALSE(Approves<ThrowKind>({100, 1}));

    EXPECT_TRUE(Approves<TimeToOpponentStrikeKind>({100, 1, 1.0f})) << "the server may report this, too";
    world.player1->AddECSTimeToOpponentStrike(1.0f);
    EXPECT_FALSE(Approves<TimeToOpponentStrikeKind>({100, 1, 1.0f}));
}

TEST_F(InputApproval, BallIsReceivedOnlyOnceAndByTheOpponent) {
    const ECSReceiveBallInputComponent receive{100, 1, 0};
    world.ball->setECSInGame(true);
    world.ball->AddECSOwner(2);
    EXPECT_FALSE(Approves<ReceiveBallKind>(receive));
    world.contexts.timeout().CreateEntity()->AddECSReceivePositionTimeout({.Team = Team::A});
    EXPECT_TRUE(Approves<ReceiveBallKind>(receive));
    world.gameState->setECSLet(true);
    EXPECT_FALSE(Approves<ReceiveBallKind>(receive));
    world.gameState->setECSLet(false);
    world.ball->ReplaceECSOwner(1);
    EXPECT_FALSE(Approves<ReceiveBallKind>(receive)) << "players can't receive their own ball";
}

}  // namespace
