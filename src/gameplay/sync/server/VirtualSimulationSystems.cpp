#include "gameplay/sync/server/VirtualSimulationSystems.h"

#include <algorithm>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/ECSSimulationSystems.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/receive/ReceiveStrategyWrapper.h"
#include "gameplay/sync/server/ServerSimulationGroups.h"
#include "gameplay/sync/server/StatePushSystems.h"
#include "gameplay/sync/state/EntityNetworkSerializer.h"

namespace Gameplay {

namespace {

// Simulates the copied entity for at most 400 ticks. In the remaining ticks, only its clock advances, because without
// inputs, nothing moves any more by then. Returns the number of remaining ticks.
int32_t RunSimulation(GameEntity& copy, int32_t ticks, Feature& simulation) {
    constexpr int32_t limit = 400;
    copy.setECSClockable(true);
    for (int32_t i = 0; i < std::min(ticks, limit); ++i) {
        simulation.Cleanup();
        simulation.Execute();
    }
    const int32_t rest = std::max(ticks - limit, 0);
    copy.eCSClock().Tick += rest;
    return rest;
}

}  // namespace

ECSBallVirtualSimulationSystem::ECSBallVirtualSimulationSystem(GameContext& game, GameStateContext& gameState,
                                                               InputContext& input, RemoteStateContext& remoteState,
                                                               const GameConfig& config)
    : game(game),
      remoteState(remoteState),
      config(config),
      rejections(input.GetGroup(InputMatcher::AllOf(InputMatcher::ECSOwner)
                                    .AnyOf(InputMatcher::ECSPreStrokeInput, InputMatcher::ECSPreThrowInput)
                                    .NoneOf(InputMatcher::ECSWaiting, InputMatcher::ECSApproved))),
      resyncs(input.GetGroup(InputMatcher::AllOf(InputMatcher::ECSApproved, InputMatcher::ECSPreResyncInput))),
      globalClock(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSGlobalClock))),
      balls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSClock))),
      rules(gameState.GetGroup(GameStateMatcher::ECSRules)) {
    NeedsOneOf(rejections, resyncs);
}

void ECSBallVirtualSimulationSystem::Execute() {
    for (InputEntity* rejected : rejections) {
        for (GameEntity* player : game.GetEntitiesWithECSPlayer(rejected->eCSOwner().Id)) {
            AnswerRejection(*rejected, *player);
        }
    }
    for (InputEntity* request : resyncs) {
        for (GameEntity* player : game.GetEntitiesWithECSPlayer(request->eCSPreResyncInput().OwnerId)) {
            const int32_t now = globalClock.SingleEntity()->eCSClock().Tick;
            Send(now - player->eCSReceivedInputServerTimestamp().ServerTick, player->eCSPlayer().Id);
        }
    }
}

void ECSBallVirtualSimulationSystem::AnswerRejection(const InputEntity& rejected, const GameEntity& player) {
    const int32_t playerId = player.eCSPlayer().Id;
    const int32_t inputTick = rejected.eCSClock().Tick;
    if (!rejected.hasECSPreStrokeInput()) {
        Send(inputTick - player.eCSClock().Tick, playerId);
    } else if (!player.hasECSServing()) {
        Send(inputTick - player.eCSLastBallSynchronization().Tick, playerId);
    } else {
        // A tossed ball has the same clock as the player, so send its current state without simulating it ahead.
        RemoteStateEntity* request = remoteState.CreateEntity();
        request->AddECSResyncBall(balls.SingleEntity()->eCSBall().Id);
        request->AddECSResyncRecipient(playerId);
    }
}

void ECSBallVirtualSimulationSystem::Send(int32_t ticksAhead, int32_t recipientId) {
    ECSTennisContexts world(game.eCSTimeScale().Factor);
    ECSServerBallSimulationSystems simulation(world, config);
    const std::unique_ptr<ECSRules> copiedRules = rules.SingleEntity()->eCSRules().Rules->Copy();
    world.gameState().CreateEntity()->AddECSRules(copiedRules.get());
    GameEntity* ball = world.game().CreateEntity();
    balls.SingleEntity()->CopyTo(*ball);

    const int32_t rest = RunSimulation(*ball, ticksAhead, simulation);
    if (ball->hasECSFlightState()) {
        const float step = ball->eCSFlightState().Constants.Power * world.game().eCSTimeScale().scaledFixedDeltaTime();
        ball->eCSBall().ParametricTime += static_cast<float>(rest) * step;
    }

    RemoteStateEntity* request = remoteState.CreateEntity();
    EntityNetworkSerializer::Serialize(*ball, AddNetworkWriter(*request));
    request->AddECSResyncBall(ball->eCSBall().Id);
    request->AddECSResyncRecipient(recipientId);
}

ECSPlayerVirtualSimulationSystem::ECSPlayerVirtualSimulationSystem(const GameConfig& config, GameContext& game,
                                                                   InputContext& input, RemoteStateContext& remoteState)
    : config(config),
      game(game),
      remoteState(remoteState),
      resyncs(Needs(input.GetGroup(InputMatcher::AllOf(InputMatcher::ECSApproved, InputMatcher::ECSPreResyncInput)))),
      globalClock(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSGlobalClock))),
      players(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSClock,
                                                     GameMatcher::ECSReceivedInputServerTimestamp)))) {}

void ECSPlayerVirtualSimulationSystem::Execute() {
    for (InputEntity* request : resyncs) {
        for (GameEntity* player : players) {
            const int32_t now = globalClock.SingleEntity()->eCSClock().Tick;
            Send(*player, now - player->eCSReceivedInputServerTimestamp().ServerTick,
                 request->eCSPreResyncInput().OwnerId);
        }
    }
}

void ECSPlayerVirtualSimulationSystem::Send(const GameEntity& player, int32_t ticksAhead, int32_t recipientId) {
    // The systems require a look-ahead world, in which players plan how to receive a ball. It stays empty, because
    // nobody receives a ball here.
    ReceiveStrategyWrapper lookAhead;
    ECSTennisContexts world(game.eCSTimeScale().Factor);
    ECSServerPlayerSimulationSystems simulation(config, world, lookAhead);
    GameEntity* copy = world.game().CreateEntity();
    player.CopyTo(*copy);
    RunSimulation(*copy, ticksAhead, simulation);

    RemoteStateEntity* request = remoteState.CreateEntity();
    Platform::NetworkWriter& writer = AddNetworkWriter(*request);
    writer.WriteBool(false);
    EntityNetworkSerializer::Serialize(*copy, writer);
    request->AddECSResyncPlayer(copy->eCSPlayer().Id);
    request->AddECSResyncRecipient(recipientId);
}

}  // namespace Gameplay
