#include "ecs/generated/components/movement.h"
#include "gameplay/sync/server/VirtualSimulationSystems.h"

#include <gtest/gtest.h>

#include <ctime>

#include "gameplay/sync/state/EntityNetworkSerializer.h"
#include "platform/wire/NetworkReader.h"
#include "platform/wire/NetworkWriter.h"
#include "tests/gameplay/simulation/FlightFixture.h"
#include "tests/gameplay/worlds/MatchWorld.h"

using namespace Gameplay;

namespace {

struct VirtualSimulation : testing::Test {
    MatchWorld world{4};
    GameContext& game = world.contexts.game();
    GameEntity& runner = *world.players[0];
    ECSBallVirtualSimulationSystem balls{game, world.contexts.gameState(), world.contexts.input(),
                                         world.contexts.remoteState(), world.assets->Config};
    ECSPlayerVirtualSimulationSystem players{world.assets->Config, game, world.contexts.input(),
                                             world.contexts.remoteState()};

    VirtualSimulation() {
        GameEntity* clock = game.CreateEntity();
        clock->AddECSClock(0);
        clock->setECSGlobalClock(true);
        for (GameEntity* player : world.players) player->AddECSReceivedInputServerTimestamp(0);
        runner.AddECSMovement({.TargetPosition = {6, 0, 8}, .Speed = 5.0f});
        InputEntity* request = world.contexts.input().CreateEntity();
        request->AddECSPreResyncInput(1);
        request->setECSApproved(true);
    }

    // Returns the state that the given system sends to player 1 when the server has received no input from them for
    // this many ticks. Depending on the system, it's the state of the ball or of the player.
    template <class System>
    RemoteStateEntity* StateAfter(int32_t ticks, System& system, RemoteStateContext& client) {
        game.eCSGlobalClockEntity()->eCSClock().Tick = ticks;
        system.Execute();
        RemoteStateEntity* state = client.CreateEntity();
        for (RemoteStateEntity* request : world.contexts.remoteState().GetEntities()) {
            const bool isMine = request->hasECSResyncBall() || request->eCSResyncPlayer().Id == 1;
            if (isMine) {
                const std::span<const uint8_t> bytes = request->eCSNetworkWriter().writer->Bytes();
                Platform::NetworkReader reader(request->hasECSResyncBall() ? bytes : bytes.subspan(1));
                EntityNetworkSerializer::Deserialize(*state, reader);
            }
            request->Destroy();
        }
        return state;
    }
};

TEST_F(VirtualSimulation, SimulatingTheFutureForAClientDoesNotChangeTheMatch) {
    Contexts client;
    const RemoteStateEntity* running = StateAfter(20, players, client.remoteState());
    EXPECT_EQ(running->eCSClock().Tick, 20);
    EXPECT_NEAR(running->eCSPosition().Position.Magnitude(), 5.0f, 1e-4f) << "5 m after one second";
    EXPECT_EQ(runner.eCSClock().Tick, 0);
    EXPECT_EQ(runner.eCSPosition().Position, Platform::Vector3());
    EXPECT_FALSE(runner.isECSClockable());

    auto* flight =
        static_cast<ECSFlightStateComponent*>(world.ball->MakeComponent(GameComponentsLookup::ECSFlightState));
    *flight = Drive({0, 1, -11}, {0, 0, 9}, 1.0f);
    world.ball->AddComponent(GameComponentsLookup::ECSFlightState, flight);
    const RemoteStateEntity* flying = StateAfter(20, balls, client.remoteState());
    EXPECT_NEAR(flying->eCSBall().ParametricTime, 1.0f, 1e-4f);
    EXPECT_EQ(world.ball->eCSBall().ParametricTime, 0.0f);
}

// After a long silence, the server must not simulate all missing ticks of the player in one step, because that would
// block the server.
TEST_F(VirtualSimulation, LongSilenceIsNotSimulatedTickByTick) {
    Contexts client;
    const std::clock_t begin = std::clock();
    const RemoteStateEntity* resting = StateAfter(2'000'000'000, players, client.remoteState());
    EXPECT_LT(std::clock() - begin, 5 * CLOCKS_PER_SEC);
    EXPECT_EQ(resting->eCSClock().Tick, 2'000'000'000);
    EXPECT_NEAR(resting->eCSPosition().Position.z, 8.0f, 1e-4f);
}

}  // namespace
