#include "court/modes/practice/rounds/PracticeStrokeSystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/practice.h"

namespace Gameplay {

ECSPracticeStrokeCleanupSystem::ECSPracticeStrokeCleanupSystem(GameContext& game)
    : landed(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPracticeStroke, GameMatcher::ECSExpired)))) {}

void ECSPracticeStrokeCleanupSystem::Execute() {
    for (GameEntity* stroke : landed) stroke->Destroy();
}

ECSPracticeStrokeCreateSystem::ECSPracticeStrokeCreateSystem(GameContext& game)
    : game(game),
      aims(Needs(game.GetGroup(GameMatcher::ECSAim))),
      strokes(game.GetGroup(GameMatcher::ECSPracticeStroke)) {}

void ECSPracticeStrokeCreateSystem::Execute() {
    for (const GameEntity* aim : aims) {
        GameEntity* stroke = strokes.Empty() ? game.CreateEntity() : strokes.SingleEntity();
        stroke->ReplaceECSPracticeStroke(aim->eCSAim().NormalizedSpeed);
    }
}

ECSPracticeHitBallWatcherSystem::ECSPracticeHitBallWatcherSystem(GameContext& game, InputContext& input)
    : game(game),
      scores(Needs(game.GetGroup(GameMatcher::ECSPracticeScore))),
      players(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSLocalPlayer, GameMatcher::ECSPosition))),
      balls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSStrokeContact))),
      strokes(Needs(input.GetGroup(InputMatcher::ECSStrokeInput))) {}

void ECSPracticeHitBallWatcherSystem::Execute() {
    for (size_t i = 0; i < scores.Count(); ++i) {
        for (const GameEntity* player : players) {
            for (const GameEntity* ball : balls) {
                for (const InputEntity* stroke : strokes) {
                    const auto& contact = ball->eCSStrokeContact().ScoreVariables;
                    game.CreateEntity()->AddECSPracticeHitBallEvent(
                        {.BallSpeed = contact.BallSpeedAtStrokePosition,
                         .BallSpeedOut = stroke->eCSStrokeInput().InitialVelocity.Magnitude(),
                         .Distance = contact.StrokeDistance,
                         .BallHeight = contact.BallHeight,
                         .BallRelativeHeight = contact.BallRelativeHeight,
                         .PlayerPosition = player->eCSPosition().Position});
                }
            }
        }
    }
}

}  // namespace Gameplay
