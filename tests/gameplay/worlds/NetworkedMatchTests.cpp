/*
 * Plays whole matches over simulated connections, and checks that the clients agree with the
 * server and that no match gets stuck. The first tests use scripted players on good, slow and
 * broken connections. One test hands a client a forged state, to make it correct its past. The
 * last two disconnect player 2 and pass inputs directly to the server in their place. All
 * randomness comes from fixed seeds, so a failure can be repeated.
 */
#include "tests/gameplay/worlds/NetworkedMatch.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ecs/generated/components/input.h"
#include "gameplay/sync/InputKinds.h"
#include "gameplay/sync/state/EntityNetworkSerializer.h"
#include "net/messages/InputMessage.h"
#include "net/messages/StateMessages.h"
#include "platform/wire/NetworkWriter.h"
#include "tests/core/logging/LogListener.h"

using namespace Gameplay;
using testing::IsEmpty;

namespace {

constexpr int PointsToWin = 4;
// The limit in steps turns a match that is stuck into a failed test instead of an endless loop.
constexpr int Patience = 20000;

TEST(NetworkedMatch, PredictionsAreRightWithoutLatency) {
    for (const int32_t seed : {1, 12, 32}) {
        SCOPED_TRACE(seed);
        NetworkedMatch match(PointsToWin, {}, seed);
        ASSERT_TRUE(match.Play(Patience)) << match.commentary.back();
        EXPECT_LE(match.longestHalt, 1);
        for (const int32_t id : {1, 2}) {
            const NetworkedMatch::Client& client = match.ClientOf(id);
            EXPECT_EQ(client.Score(), match.Score());
            // Without a minimum, the checks below would also pass if no state had ever been
            // compared.
            EXPECT_GT(client.confirmed, 50);
            EXPECT_EQ(client.unpredicted, 0);
            EXPECT_THAT(client.diverged, IsEmpty());
            EXPECT_TRUE(client.jumps.empty());
        }
    }
}

// The simulated connection has a round-trip time of at least 300 ms, and loses one in twenty datagrams.
TEST(NetworkedMatch, PlayersRarelyJumpOnSlowConnections) {
    size_t jumps = 0;
    double minutes = 0.0;
    std::vector<float> opponents;
    for (const int32_t seed : {1, 2, 3}) {
        NetworkedMatch match(PointsToWin, {.delay = 0.15, .jitter = 0.05, .loss = 0.05}, seed);
        ASSERT_TRUE(match.Play(Patience)) << match.commentary.back();
        EXPECT_LE(match.longestHalt, 1);
        for (const int32_t id : {1, 2}) {
            const NetworkedMatch::Client& client = match.ClientOf(id);
            EXPECT_EQ(client.Score(), match.Score());
            jumps += client.jumps.size();
            // Adds up the playing time of both clients, since the jumps of both are counted as
            // well.
            minutes += client.me.eCSClock().Tick * FixedStep::Seconds() / 60.0;
            for (const NetworkedMatch::Client::Jump& jump : client.opponentsJumps) opponents.push_back(jump.way);
        }
    }
    // The printed median and maximum need sorted distances. With five jumps, the median is the one
    // at index 2. The opponents' jumps are only reported, because this test sets no limit for
    // them.
    std::ranges::sort(opponents);
    std::printf("%zu jumps in %.1f minutes; %zu of the opponents, half of them below %.2f m, the longest %.2f m\n",
                jumps, minutes, opponents.size(), opponents.empty() ? 0.0f : opponents[opponents.size() / 2],
                opponents.empty() ? 0.0f : opponents.back());
    // Allows one jump, plus one for every ten minutes of play. For example, 20 minutes allow
    // three.
    EXPECT_LE(static_cast<double>(jumps), 1.0 + minutes / 10.0);
}

TEST(NetworkedMatch, BothClientsSeeSameScoreOnBadConnections) {
    NetworkedMatch match(PointsToWin, {.delay = 0.15, .jitter = 0.05, .loss = 0.05, .reordering = 0.1});
    ASSERT_TRUE(match.Play(Patience)) << match.commentary.back();
    for (const int32_t id : {1, 2}) EXPECT_EQ(match.ClientOf(id).Score(), match.Score());
}

// The player is away for 300 steps while the server continues. Equal scores alone wouldn't show
// that the client predicts correctly again, so it also needs more than 50 newly confirmed states
// after the reconnection.
TEST(NetworkedMatch, ReconnectedPlayerContinuesTheMatch) {
    NetworkedMatch match(PointsToWin, {.delay = 0.075});
    for (int i = 0; i < 200; ++i) match.Step();
    match.Disconnect(2);
    for (int i = 0; i < 300; ++i) match.Step();
    match.Reconnect(2);
    const int before = match.ClientOf(2).confirmed;
    ASSERT_TRUE(match.Play(Patience)) << match.commentary.back();
    EXPECT_GT(match.ClientOf(2).confirmed, before + 50);
    for (const int32_t id : {1, 2}) EXPECT_EQ(match.ClientOf(id).Score(), match.Score());
}

// When the server corrects a past tick, the client resimulates the ticks since then with the player's earlier inputs.
// An input for receiving a ball must have no effect if this ball is no longer in flight.
TEST(NetworkedMatch, OldReceiveInputForAStoppedBallIsIgnored) {
    NetworkedMatch match(PointsToWin, {});
    NetworkedMatch::Client& client = match.ClientOf(2);
    while (client.me.eCSClock().Tick < 50) match.Step();
    // Without a flight state, the ball counts as stopped, although the history still gets an input
    // to receive it at tick 49.
    if (client.world.ball->hasECSFlightState()) client.world.ball->RemoveECSFlightState();
    HistoryEntity* receive = client.world.contexts.history().CreateEntity();
    receive->AddECSClock(49);
    receive->AddECSReceiveBallInput({.SimulationTick = 49, .OwnerId = 2, .BallId = client.world.ball->eCSBall().Id});

    // The clock shows 46 only while the state is serialized, so that the client takes the message
    // for the server's state of tick 46. The input at tick 49 then lies among the ticks to
    // resimulate.
    const int32_t now = std::exchange(client.me.eCSClock().Tick, 46);
    client.me.setECSServiceReceiver(true);
    Platform::NetworkWriter state;
    state.WriteBool(false);
    EntityNetworkSerializer::Serialize(client.me, state);
    client.me.eCSClock().Tick = now;
    client.Receive(Server::StateChangePlayerMessage{{state.Bytes().begin(), state.Bytes().end()}});
    EXPECT_NO_THROW(client.Step());
    // After the correction, the client must have caught up and advanced by one tick, as in any
    // other step.
    EXPECT_EQ(client.me.eCSClock().Tick, now + 1);
}

// Creates random inputs, as a malicious client could send them.
class Saboteur {
public:
    // About half of the input kinds are never sent, and the others get a chance of up to 0.2. This
    // way, each seed tests a different mixture, and some kinds also occur without others that
    // could hide their effect.
    Saboteur(int32_t playerId, int32_t seed) : playerId(playerId), random(seed) {
        for (double& chance : chances) chance = random.NextDouble() < 0.5 ? 0.0 : 0.2 * random.NextDouble();
    }

    // Goes through all kinds three times, so a message can contain the same kind more than once.
    // Describe calls the operators below for the fields of an input, which fills them with random
    // values. The owner and the tick are set afterwards, because Describe may have overwritten
    // them.
    InputMessage MakeInputs(int32_t clock, int32_t rally) {
        InputMessage message;
        for (int i = 0; i < 3; ++i) {
            AllInputKinds::ForEach([&]<class Kind>() {
                // Skip forfeits, because they would end the match immediately.
                if (Kind::message == InputMessageType::ForfeitInput) return;
                if (random.NextDouble() >= chances[static_cast<int>(Kind::message)]) return;
                typename Kind::Input input;
                Kind::Input::Describe(input, *this);
                input.OwnerId = playerId;
                // Usually choose the next tick, so that as many inputs as possible take effect.
                input.SimulationTick = clock + 1;
                // One input in ten is shifted by -20 to 39 ticks, so it can be late as well as
                // early.
                if (random.NextDouble() < 0.1)
                    input.SimulationTick += static_cast<int32_t>(random.NextDouble() * 60) - 20;
                if (random.NextDouble() < 0.002) input.SimulationTick += 550;
                message.Inputs.push_back(InputMessage::Serialize(Kind::message, rally, input));
                // Cuts off the second half of some inputs, so that the server also has to cope
                // with incomplete data.
                if (random.NextDouble() < 0.1) message.Inputs.back().resize(message.Inputs.back().size() / 2);
            });
        }
        return message;
    }

    // Yields -1, 0, 1 or 2, which includes the ids of both players and numbers that belong to
    // nobody.
    void operator()(const char*, int32_t& field) { field = static_cast<int32_t>(random.NextDouble() * 4) - 1; }
    void operator()(const char*, std::string& field) {
        field.assign(static_cast<size_t>(random.NextDouble() * 200), 'x');
    }
    // The values include huge, tiny, infinite and undefined numbers, because these can spread
    // through calculations.
    void operator()(const char*, float& field) {
        constexpr float values[] = {0, 1, -1, 5, -20, 1e-30f, 1e10f, -3e38f, INFINITY, NAN};
        field = values[static_cast<int>(random.NextDouble() * std::size(values))];
    }
    void operator()(const char* name, Platform::Vector3& field) {
        for (float* axis : {&field.x, &field.y, &field.z}) (*this)(name, *axis);
    }

private:
    int32_t playerId;
    Platform::SeededRandom random;
    double chances[8];  // of each input kind, per step
};

TEST(NetworkedMatch, MaliciousInputsCannotStopTheMatch) {
    for (int32_t seed = 1; seed <= 5; ++seed) {
        SCOPED_TRACE(seed);
        // Hide the server's warnings about the harmful inputs.
        const LogListener silence;
        NetworkedMatch match(PointsToWin, {.delay = 0.05}, seed);
        // The real client of player 2 must be silent, so that the server gets this player's inputs
        // only from the saboteur.
        match.Disconnect(2);
        Saboteur saboteur(2, seed);
        const MatchWorld& server = match.ServerSide();
        for (int i = 0; i < Patience && !server.gameState->hasECSEndGame(); ++i) {
            match.Receive(
                2, saboteur.MakeInputs(server.players[1]->eCSClock().Tick, server.gameState->eCSRallyCounter().Rally));
            match.Step();
            // Checking after each step shows the first moment at which a bad number reaches a
            // position.
            for (const GameEntity* player : server.players) ASSERT_TRUE(player->eCSPosition().Position.IsFinite());
        }
        // The loop ends as soon as the server is finished. The remaining steps give the news time
        // to reach client 1.
        EXPECT_TRUE(match.Play(100)) << match.commentary.back();
        EXPECT_EQ(match.ClientOf(1).Score(), match.Score());
        EXPECT_LE(match.longestHalt, 1);
    }
}

// Player 2 cheats: their client sends an input only to toss, receive or strike the ball. The server simulates a player
// only when inputs arrive, so player 2 never runs to the ball. The match must continue nevertheless.
TEST(NetworkedMatch, PlayerWhoNeverMovesCannotStopTheMatch) {
    NetworkedMatch match(PointsToWin, {.delay = 0.05});
    match.Disconnect(2);
    MatchWorld& server = match.ServerSide();
    const GameEntity& cheat = *server.players[1];
    cheat.eCSGameplayAttributes().CharacterAttributes->DeckDependent().ResponseTime = 0.5f;
    // Stamps each input with the player's next tick and the current rally, so that only the
    // missing movement sets it apart from ordinary inputs.
    const auto send = [&](InputMessageType type, auto input) {
        input.OwnerId = 2;
        input.SimulationTick = cheat.eCSClock().Tick + 1;
        InputMessage message;
        message.Inputs.push_back(InputMessage::Serialize(type, server.gameState->eCSRallyCounter().Rally, input));
        match.Receive(2, message);
    };
    for (int i = 0; i < Patience && !server.gameState->hasECSEndGame(); ++i) {
        // Player 2 is in team B, so this timer runs while the server waits for them to receive the
        // ball.
        const bool isAwaited = !server.contexts.timeout().GetEntitiesWithECSReceivePositionTimeout(Team::B).Empty();
        // Sends at most one input per step. The second half of each condition prevents repetition
        // once the server has accepted the input.
        if (cheat.hasECSStrokeContact() && !cheat.hasECSStroking()) {
            send(InputMessageType::StrokeInput, ECSStrokeInputComponent{.InitialVelocity = {0, 6, -16}});
        } else if (isAwaited && !cheat.hasECSReceiver()) {
            send(InputMessageType::ECSReceiveBallInput, ECSReceiveBallInputComponent{});
        } else if (cheat.hasECSServer() && !cheat.hasECSServing()) {
            send(InputMessageType::ThrowInput, ECSThrowInputComponent{});
        }
        match.Step();
    }
    EXPECT_TRUE(match.Play(100)) << match.commentary.back();
    EXPECT_LE(match.longestHalt, 1);
}

}  // namespace
