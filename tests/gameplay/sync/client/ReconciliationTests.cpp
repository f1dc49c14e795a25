#include "gameplay/sync/client/ReconciliationSystems.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/rules/clocks/EntityClockSystems.h"
#include "gameplay/simulation/inputs/ECSEmojiSystem.h"
#include "gameplay/simulation/receive/NullReceivePositionWaitTimerUtil.h"
#include "gameplay/sync/client/ClientHistorySystems.h"
#include "gameplay/sync/client/ECSInputSerializerSystem.h"
#include "gameplay/sync/client/FastForwardSystems.h"
#include "gameplay/sync/server/StatePushSystems.h"
#include "gameplay/sync/state/EntityNetworkSerializer.h"
#include "net/messages/StateMessages.h"
#include "platform/wire/NetworkWriter.h"
#include "tests/gameplay/FakeClient.h"
#include "tests/gameplay/simulation/FlightFixture.h"

using namespace Gameplay;

namespace {

// A minimal simulation, in which a move input changes the player's position at once, without running. Each simulated
// tick also adds 1 to the player's speed, so that tests notice if the client simulates a tick too often.
class JumpSystem final : public Ecs::IExecuteSystem {
public:
    JumpSystem(GameContext& game, InputContext& input)
        : players(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSClockable))), input(input) {}
    void Execute() override {
        for (GameEntity* player : players) {
            player->eCSSpeed().Value += 1;
            for (InputEntity* move : input.GetEntitiesWithECSMoveInput(player->eCSPlayer().Id)) {
                player->eCSPosition().Position += move->eCSMoveInput().Position;
            }
        }
    }

private:
    const Ecs::Group<GameEntity>& players;
    InputContext& input;
};

class InputEndSystem final : public Ecs::IExecuteSystem {
public:
    explicit InputEndSystem(InputContext& input) : input(input) {}
    void Execute() override {
        for (InputEntity* entity : input.GetEntities()) entity->Destroy();
    }

private:
    InputContext& input;
};

struct Reconciliation : testing::Test {
    ECSTennisContexts contexts{1.0f};
    FakeClient client;
    Utils::NullReceivePositionWaitTimerUtil timer;
    GameEntity* me = MakePlayer(1);
    GameEntity* opponent = MakePlayer(2);
    GameEntity* ball = contexts.game().CreateEntity();
    Feature step;

    Reconciliation() {
        me->setECSLocal(true);
        ball->AddECSBall({});
        ball->AddECSClock(100);

        step.Add<ECSClientRemoteStateParserSystems>(client, contexts, timer);
        step.Add<ECSClientHistoryCleanupSystem>(contexts.game(), contexts.history(), contexts.remoteState());
        auto again = std::make_unique<Feature>();
        again->Add<ECSClockSystem>(contexts.game(), contexts.gameState());
        again->Add<ECSFastForwardInputCreatorSystem>(contexts.game(), contexts.history(), contexts.input());
        again->Add<ECSEmojiSystem>(contexts.game(), contexts.input());
        again->Add<JumpSystem>(contexts.game(), contexts.input());
        again->Add<ECSPlayerHistoryWriterSystem>(contexts.game(), contexts.history(), contexts.input());
        again->Add<InputEndSystem>(contexts.input());
        step.Add<ECSFastForwardPlayerSystem>(std::move(again), contexts.game());
        step.Add<ECSEnableClockableSystem>(contexts.game(), contexts.gameState());
        step.Add<ECSClockSystem>(contexts.game(), contexts.gameState());
        step.Add<JumpSystem>(contexts.game(), contexts.input());
        step.Add<ECSLocalBallSystem>(contexts.game());
        step.Add<ECSClientHistoryWriterSystems>(contexts);
        step.Add<ECSInputSerializerSystem>(client, contexts.game(), contexts.input());
        step.Add<InputEndSystem>(contexts.input());
        step.Add<ECSStateCleanupSystem>(contexts.remoteState());
        step.Add<ECSDisableClockableSystem>(contexts.game(), contexts.gameState());
    }

    GameEntity* MakePlayer(int32_t id) {
        GameEntity* player = contexts.game().CreateEntity();
        player->AddECSPlayer({.Id = id});
        player->AddECSClock(100);
        player->AddECSPosition({});
        player->AddECSSpeed(0);
        return player;
    }
    // Runs a step in which the local player moves by x metres.
    void StepWithJump(float x) {
        contexts.input().CreateEntity()->AddECSMoveInput(
            {.SimulationTick = me->eCSClock().Tick + 1, .OwnerId = 1, .Position = {x, 0, 0}});
        step.Execute();
    }
    std::vector<uint8_t> StateOf(const GameEntity& entity, bool wipeout = false) {
        Platform::NetworkWriter writer;
        if (entity.hasECSPlayer()) writer.WriteBool(wipeout);
        EntityNetworkSerializer::Serialize(entity, writer);
        return {writer.Bytes().begin(), writer.Bytes().end()};
    }
    // Returns a player's state as the server would send it, with the given tick and position.
    std::vector<uint8_t> ServerState(int32_t playerId, int32_t tick, float x, bool wipeout = false) {
        Contexts server;
        GameEntity* player = server.game().CreateEntity();
        player->AddECSPlayer({.Id = playerId});
        player->AddECSClock(tick);
        player->AddECSPosition({x, 0, 0});
        player->AddECSSpeed(static_cast<float>(tick - 100));
        return StateOf(*player, wipeout);
    }
    void ReceivePlayer(const std::vector<uint8_t>& data) { client.Receive(Server::StateChangePlayerMessage{data}); }
    void ReceiveBall(const std::vector<uint8_t>& data) { client.Receive(Server::StateChangeBallMessage{data}); }
};

TEST_F(Reconciliation, CorrectPredictionChangesNothing) {
    StepWithJump(1);
    StepWithJump(2);
    step.Execute();
    ReceivePlayer(ServerState(1, 101, 1));
    step.Execute();
    EXPECT_EQ(me->eCSClock().Tick, 104);
    EXPECT_EQ(me->eCSPosition().Position.x, 3);
    EXPECT_EQ(me->eCSSpeed().Value, 4) << "every tick must be simulated only once";
    EXPECT_EQ(contexts.history().Count(), 2u) << "the history up to the confirmed tick is deleted";
}

TEST_F(Reconciliation, LaterInputsAreAppliedAgainAfterACorrection) {
    StepWithJump(1);
    StepWithJump(2);
    step.Execute();
    StepWithJump(4);
    ReceivePlayer(ServerState(1, 101, 10));
    step.Execute();
    EXPECT_EQ(me->eCSClock().Tick, 105);
    EXPECT_EQ(me->eCSPosition().Position.x, 16);
    EXPECT_EQ(me->eCSSpeed().Value, 5);
    EXPECT_EQ(opponent->eCSSpeed().Value, 5) << "only the corrected player is simulated again";

    // After the correction, the client's predictions match the server's next state. Receiving this state must therefore
    // change nothing.
    ReceivePlayer(ServerState(1, 102, 12));
    step.Execute();
    EXPECT_EQ(me->eCSPosition().Position.x, 16);
    EXPECT_EQ(me->eCSSpeed().Value, 6);
}

TEST_F(Reconciliation, OldestStateIsAppliedFirst) {
    ReceivePlayer(ServerState(2, 98, 2));
    ReceivePlayer(ServerState(2, 97, 1));
    step.Execute();
    EXPECT_EQ(opponent->eCSPosition().Position.x, 1);
    EXPECT_EQ(opponent->eCSClock().Tick, 98) << "the opponent continues from the server's tick";
    step.Execute();
    EXPECT_EQ(opponent->eCSPosition().Position.x, 2);
    EXPECT_EQ(contexts.remoteState().Count(), 0u);
}

TEST_F(Reconciliation, StateFromTheFutureAdvancesTheClock) {
    ReceivePlayer(ServerState(1, 150, 5, true));
    step.Execute();
    EXPECT_EQ(me->eCSClock().Tick, 151);
    EXPECT_EQ(me->eCSResetPlayerVisual().Position.x, 5);
}

// If a state from the server has a very old tick, the client must not simulate all ticks since then. Otherwise, a
// malicious server could freeze the client.
TEST_F(Reconciliation, VeryOldStateIsNotSimulatedUpToThePresent) {
    me->eCSClock().Tick = 1'000'000;
    ReceivePlayer(ServerState(1, 100, 5));
    step.Execute();
    EXPECT_EQ(me->eCSClock().Tick, 101);
    EXPECT_EQ(me->eCSPosition().Position.x, 5);
}

TEST_F(Reconciliation, OpponentsEmojiIsShownEvenIfARallyStartsAtOnce) {
    for (GameEntity* speaker : {me, opponent}) {
        Contexts server;
        GameEntity& player = *server.game().CreateEntity();
        player.AddECSPlayer({.Id = speaker->eCSPlayer().Id});
        player.AddECSClock(95);
        player.AddECSEmoji({.ShowEmoji = true, .EmojiId = "smile"});
        ReceivePlayer(StateOf(player));
        ReceivePlayer(ServerState(player.eCSPlayer().Id, 96, 2, true));
    }
    step.Execute();
    EXPECT_TRUE(opponent->hasECSEmoji());
    EXPECT_FALSE(me->hasECSEmoji()) << "the sender has already seen their own emoji";
}

// After a reconnection, the client may still have states of the previous rally, with later ticks than the new serve.
// The serve's state must replace them nevertheless.
TEST_F(Reconciliation, ServeReplacesLaterStatesOfThePreviousRally) {
    const auto ballAt = [this](int32_t tick, bool flies) {
        Contexts server;
        GameEntity& served = *server.game().CreateEntity();
        served.AddECSBall({});
        served.AddECSClock(tick);
        if (flies) {
            const ECSFlightStateComponent flight = Drive({0, 1, -10}, {0, 0, 8}, 1.0f);
            served.AddECSFlightState(flight.InitialPosition, flight.InitialVelocity, flight.Restitution,
                                     flight.Constants, flight.RadiusInFlight, flight.NetHeight, flight.NetMeshBounds,
                                     flight.StrokeType, flight.BallParameters, flight.CollisionParameters);
        }
        return StateOf(served);
    };
    for (const int32_t tick : {108, 109}) {
        ReceivePlayer(ServerState(1, tick, 9));
        ReceiveBall(ballAt(tick, true));
    }
    ReceivePlayer(ServerState(1, 105, 2, true));
    ReceiveBall(ballAt(105, false));
    for (int i = 0; i < 4; ++i) step.Execute();
    EXPECT_EQ(me->eCSPosition().Position.x, 2);
    EXPECT_FALSE(ball->hasECSFlightState());
}

TEST_F(Reconciliation, WipeoutDiscardsPredictions) {
    StepWithJump(1);
    StepWithJump(2);
    ReceivePlayer(ServerState(1, 100, 10, true));
    step.Execute();
    EXPECT_EQ(me->eCSPosition().Position.x, 10);
    EXPECT_EQ(contexts.history().Count(), 0u);
}

// The client simulates the ball up to the local player's current tick only if the local player struck it. Otherwise,
// the ball continues from the tick of the server's state.
TEST_F(Reconciliation, OnlyTheLocalPlayersBallIsSimulatedAgain) {
    const auto ballOf = [&](int32_t ownerId, int32_t tick) {
        Contexts server;
        GameEntity* serverBall = server.game().CreateEntity();
        serverBall->AddECSBall({});
        serverBall->AddECSClock(tick);
        serverBall->AddECSOwner(ownerId);
        return StateOf(*serverBall);
    };
    ReceiveBall(ballOf(2, 95));
    step.Execute();
    EXPECT_EQ(ball->eCSClock().Tick, 96);
    EXPECT_FALSE(ball->isECSLocal());
    EXPECT_FALSE(ball->hasECSFastForward());
    EXPECT_TRUE(contexts.history().GetEntitiesWithECSBall(0).Empty());

    ReceiveBall(ballOf(1, 90));
    step.Execute();
    EXPECT_TRUE(ball->isECSLocal());
    EXPECT_EQ(ball->eCSFastForward().Ticks, 6) << "the ball is simulated again up to the present";
    EXPECT_EQ(contexts.history().GetEntitiesWithECSBall(0).Size(), 1u);
}

TEST_F(Reconciliation, MalformedStateDropsTheConnection) {
    std::vector<uint8_t> cut = ServerState(1, 101, 1);
    cut.resize(cut.size() - 3);
    ReceivePlayer(cut);
    // A state must contain a player and a tick. This one contains neither.
    ReceivePlayer({0, 0, 0});
    EXPECT_EQ(client.drops, 2) << "a new connection brings the whole state";
    EXPECT_EQ(contexts.remoteState().Count(), 0u);
    step.Execute();
}

TEST_F(Reconciliation, SendsInputsOfTheLocalPlayerOnly) {
    contexts.input().CreateEntity()->AddECSMoveInput({.SimulationTick = 101, .OwnerId = 2});
    step.Execute();
    EXPECT_TRUE(client.sent.empty());

    InputEntity* move = contexts.input().CreateEntity();
    move->AddECSMoveInput({.SimulationTick = 102, .OwnerId = 1});
    move->AddECSRallyIdentifier(7);
    contexts.input().CreateEntity()->AddECSEmojiInput({.SimulationTick = 102, .OwnerId = 1, .EmojiId = "smile"});
    step.Execute();
    ASSERT_EQ(client.sent.size(), 1u);
    ASSERT_EQ(client.sent[0].Inputs.size(), 2u);
    const InputMessage::Record first = InputMessage::Deserialize(client.sent[0].Inputs[0]);
    const InputMessage::Record second = InputMessage::Deserialize(client.sent[0].Inputs[1]);
    EXPECT_EQ(first.type, InputMessageType::EmojiInput);
    EXPECT_EQ(first.rally, 0);
    EXPECT_EQ(second.type, InputMessageType::MoveInput);
    EXPECT_EQ(second.rally, 7);
}

}  // namespace
