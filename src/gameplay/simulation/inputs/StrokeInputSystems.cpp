/*
 * Creates ball inputs from the state of players, balls and touches, and stamps them with the
 * rally. A saved stroke is held until the clock reaches the player's stroke contact;
 * StrokeWindowTicks then sets how long it can be used, and the same limit decides when a miss is
 * reported. Tosses and receptions depend on group membership instead of a window.
 * ECSRallyIdentifierInputSystem has to run after the systems that create inputs, since it reaches
 * only those that exist at that moment.
 */
#include "gameplay/simulation/inputs/StrokeInputSystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/stroking/StrokeWindow.h"

namespace Gameplay {

ECSStrokeInputCreatorSystem::ECSStrokeInputCreatorSystem(const GameplayParamsAsset& parameters, GameContext& game,
                                                         InputContext& input)
    : parameters(parameters),
      game(game),
      input(input),
      savedStrokes(Needs(game.GetGroup(GameMatcher::ECSSavedStrokeInput))) {}

void ECSStrokeInputCreatorSystem::Execute() {
    for (GameEntity* saved : savedStrokes) {
        const ECSSavedStrokeInputComponent& stroke = saved->eCSSavedStrokeInput();
        const GameEntity& player = *game.GetEntitiesWithECSPlayer(stroke.PlayerId).SingleEntity();
        // Without a contact there is no strike tick to compare with, so the stroke stays saved for
        // a later run.
        if (!player.hasECSStrokeContact()) continue;

        const int32_t tick = player.eCSClock().Tick;
        const int32_t first = player.eCSStrokeContact().StrokeTick;
        // The window includes both ends. With StrokeTick 100 and a window of 5 ticks, the stroke
        // waits up to tick 99, is struck from 100 to 105 and is late from 106.
        if (tick > first + StrokeWindowTicks(player, parameters)) {
            input.CreateEntity()->AddECSLateStrokeInput(stroke.PlayerId);
            saved->Destroy();
        } else if (tick >= first) {
            input.CreateEntity()->AddECSStrokeInput(tick, stroke.PlayerId, stroke.BallId, stroke.InitialVelocity,
                                                    stroke.TargetPosition, stroke.SwipeNormalizedSpeed,
                                                    stroke.SwipeDirection, stroke.SwipeLength, stroke.SwipeSpeed);
            // The entity is only marked here and not destroyed. As long as it exists within the
            // window, each run creates another ECSStrokeInput from it.
            saved->setECSFixedLateDestroy(true);
        }
    }
}

ECSNoStrokeInputCreatorSystem::ECSNoStrokeInputCreatorSystem(const GameplayParamsAsset& parameters, GameContext& game,
                                                             InputContext& input)
    : parameters(parameters),
      input(input),
      receivers(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSStrokeContact,
                                                       GameMatcher::ECSLocalPlayer, GameMatcher::ECSReceiver)))) {}

void ECSNoStrokeInputCreatorSystem::Execute() {
    for (const GameEntity* player : receivers) {
        const int32_t tick = player->eCSClock().Tick;
        const int32_t last = player->eCSStrokeContact().StrokeTick + StrokeWindowTicks(*player, parameters);
        // Tests for equality so that the miss is reported in a single tick. With StrokeTick 100
        // and a window of 5, this is tick 106, the first in which a saved stroke counts as late.
        // If the clock skipped that tick, there would be no report.
        if (tick == last + 1) input.CreateEntity()->AddECSNoStrokeInput(tick, player->eCSPlayer().Id);
    }
}

ECSPlayerThrowInputCreatorSystem::ECSPlayerThrowInputCreatorSystem(GameContext& game, InputContext& input,
                                                                   GameStateContext& gameState)
    : input(input),
      newTouches(input.GetGroup(InputMatcher::ECSTouchBegan)),
      restingBalls(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBall).NoneOf(GameMatcher::ECSInGame, GameMatcher::ECSServing))),
      servers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSClock,
                                               GameMatcher::ECSLocalPlayer, GameMatcher::ECSServer)
                                .NoneOf(GameMatcher::ECSServing, GameMatcher::ECSStroker))),
      pauses(gameState.GetGroup(
          GameStateMatcher::AnyOf(GameStateMatcher::ECSStartRally, GameStateMatcher::ECSRetryServe))) {}

void ECSPlayerThrowInputCreatorSystem::Execute() {
    // Touches are only tested for presence, so several in one step still give one toss per server.
    // A touch during a pause is ignored and not kept for later.
    if (newTouches.Empty() || restingBalls.Empty() || !pauses.Empty()) return;
    for (const GameEntity* server : servers) {
        input.CreateEntity()->AddECSThrowInput(server->eCSClock().Tick, server->eCSPlayer().Id);
    }
}

// The exclusions end the repetition: once the ball has ECSExpectedReceiver or the player has
// ECSReceiver, the pair no longer matches.
ECSReceiveBallInputCreateSystem::ECSReceiveBallInputCreateSystem(GameContext& game, InputContext& input)
    : input(input),
      balls(Needs(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState, GameMatcher::ECSInGame,
                             GameMatcher::ECSOwner)
              .NoneOf(GameMatcher::ECSExpectedReceiver, GameMatcher::ECSServing, GameMatcher::ECSStrokeContact)))),
      players(
          Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSLocal, GameMatcher::ECSClock)
                                  .NoneOf(GameMatcher::ECSLockedMovement, GameMatcher::ECSReceiver,
                                          GameMatcher::ECSServing, GameMatcher::ECSStrokeContact)))) {}

void ECSReceiveBallInputCreateSystem::Execute() {
    for (const GameEntity* ball : balls) {
        for (const GameEntity* player : players) {
            const int32_t id = player->eCSPlayer().Id;
            if (id == ball->eCSOwner().Id) continue;
            input.CreateEntity()->AddECSReceiveBallInput(player->eCSClock().Tick, id, ball->eCSBall().Id);
        }
    }
}

// A new kind of input that is valid for one rally only has to be added to this list, or it gets no
// number here.
ECSRallyIdentifierInputSystem::ECSRallyIdentifierInputSystem(GameStateContext& gameState, InputContext& input)
    : counters(gameState.GetGroup(GameStateMatcher::ECSRallyCounter)),
      inputs(Needs(input.GetGroup(InputMatcher::AnyOf(InputMatcher::ECSStrokeInput, InputMatcher::ECSNoStrokeInput,
                                                      InputMatcher::ECSMoveInput, InputMatcher::ECSReceiveBallInput,
                                                      InputMatcher::ECSThrowInput,
                                                      InputMatcher::ECSTimeToOpponentStrikeInput)))) {}

void ECSRallyIdentifierInputSystem::Execute() {
    for (const GameStateEntity* counter : counters) {
        // Replaces instead of adding, so an input that already has a number can pass through
        // again. Without a counter, inputs stay unnumbered.
        for (InputEntity* made : inputs) made->ReplaceECSRallyIdentifier(counter->eCSRallyCounter().Rally);
    }
}

}  // namespace Gameplay
