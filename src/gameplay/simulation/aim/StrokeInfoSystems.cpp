/*
 * Carries a swipe into the stroke info and the calculated stroke back out. The stroke info is
 * first removed, then created from either the player's aim or their stroke input, with nothing but
 * the swipe in it. The target, times and velocity have to be filled in before the last two systems
 * copy them to the aim and to the stroke input.
 */
#include "gameplay/simulation/aim/StrokeInfoSystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"

namespace Gameplay {

namespace {

// Replaces the whole component, so fields other than these three fall back to their defaults. It
// must therefore run before the target and velocity are calculated, or it would wipe them out.
void SetSwipe(GameEntity& player, Platform::Vector3 direction, float length, float time) {
    player.ReplaceECSStrokeInfo({.AimDirection = direction, .SwipeLength = length, .SwipeSpeed = time});
}

}  // namespace

ECSStrokeInfoCleanUpSystem::ECSStrokeInfoCleanUpSystem(GameContext& game)
    : players(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSStrokeInfo)))) {}

// A player who gets no new stroke info afterwards drops out of the groups that require it, so no
// stroke is calculated from an old swipe.
void ECSStrokeInfoCleanUpSystem::Execute() {
    for (GameEntity* player : players) player->RemoveECSStrokeInfo();
}

ECSCreateStrokeInfoFromAimSystem::ECSCreateStrokeInfoFromAimSystem(GameContext& game)
    : players(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSAim)))) {}

void ECSCreateStrokeInfoFromAimSystem::Execute() {
    for (GameEntity* player : players) {
        // Normalize the direction, because the server receives a normalized one. Client and server must calculate with
        // exactly the same bits to get the same stroke.
        const ECSAimComponent& aim = player->eCSAim();
        SetSwipe(*player, aim.AimDirection.Normalized(), aim.SwipeLength, aim.SwipeSpeed);
    }
}

// The liveGame group is empty while the game state has ECSReplay, which is how Execute recognizes
// a replay.
ECSCreateStrokeInfoFromStrokeSystem::ECSCreateStrokeInfoFromStrokeSystem(GameContext& game, InputContext& input,
                                                                         GameStateContext& gameState)
    : input(input),
      players(Needs(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSClock, GameMatcher::ECSClockable)
                            .NoneOf(GameMatcher::ECSBot)))),
      liveGame(Needs(gameState.GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSGameState).NoneOf(GameStateMatcher::ECSReplay)))) {}

void ECSCreateStrokeInfoFromStrokeSystem::Execute() {
    if (liveGame.Empty()) return;
    for (GameEntity* player : players) {
        // If there are several stroke inputs for the same player, the last one determines the
        // stroke info.
        for (const InputEntity* entity : input.GetEntitiesWithECSStrokeInput(player->eCSPlayer().Id)) {
            const ECSStrokeInputComponent& stroke = entity->eCSStrokeInput();
            SetSwipe(*player, stroke.SwipeDirection, stroke.SwipeLength, stroke.SwipeSpeed);
        }
    }
}

ECSFillAimWithStrokeInfoSystem::ECSFillAimWithStrokeInfoSystem(GameContext& game)
    : players(Needs(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSStrokeInfo, GameMatcher::ECSAim)))) {
}

// Only updates an existing aim and never adds one. The arguments are matched by position and many
// neighbours have the same type, so swapping two of them would still compile.
void ECSFillAimWithStrokeInfoSystem::Execute() {
    for (GameEntity* player : players) {
        const ECSStrokeInfoComponent& info = player->eCSStrokeInfo();
        player->ReplaceECSAim(info.AimDirection, info.SwipeLength, info.SwipeSpeed, info.NormalizedSpeed,
                              info.StrokeVelocity, info.TimeToLand, info.TimeToLandWithoutPowerDump, info.MaxTimeToLand,
                              info.MinTimeToLand, info.TargetPosition, info.RandomPosition);
    }
}

ECSStrokeOverrideSystem::ECSStrokeOverrideSystem(GameContext& game, InputContext& input)
    : input(input),
      players(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSClock,
                                                     GameMatcher::ECSClockable, GameMatcher::ECSStrokeInfo)))) {}

// Players without stroke info aren't in the group, so their input keeps its own velocity and
// target.
void ECSStrokeOverrideSystem::Execute() {
    for (const GameEntity* player : players) {
        const ECSStrokeInfoComponent& info = player->eCSStrokeInfo();
        for (const InputEntity* entity : input.GetEntitiesWithECSStrokeInput(player->eCSPlayer().Id)) {
            ECSStrokeInputComponent& stroke = entity->eCSStrokeInput();
            stroke.InitialVelocity = info.StrokeVelocity;
            // This is the target without the random error, whereas StrokeVelocity may already
            // include the error and lead to RandomPosition instead.
            stroke.TargetPosition = info.TargetPosition;
        }
    }
}

}  // namespace Gameplay
