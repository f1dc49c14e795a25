#include "court/modes/practice/machine/BallMachineRequestSystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/practice.h"
#include "flight/FixedStep.h"
#include "match/building/PracticeEntities.h"

namespace Gameplay {

using Platform::Mathf::TruncateToInt;

namespace {

const Ecs::Group<GameEntity>& CommandDelays(GameContext& game) {
    return game.GetGroup(GameMatcher::ECSBallMachineCommandDelay);
}
int32_t DelayOf(const Ecs::Group<GameEntity>& delays) {
    const GameEntity* delay = delays.GetSingleEntity();
    return delay ? delay->eCSBallMachineCommandDelay().DelayInTicks : 0;
}

}  // namespace

TimeoutEntity& CreateBallMachineRequest(TimeoutContext& timeout, int32_t ballId, int32_t ticks) {
    TimeoutEntity& request = *timeout.CreateEntity();
    request.AddECSBallMachineRequest(ballId);
    request.AddECSFixedTimer(ticks);
    request.setECSDestroyWhenExpired(true);
    return request;
}

TimeoutEntity& CreateFirstBallMachineRequest(TimeoutContext& timeout, int32_t ballId) {
    constexpr float Seconds = 2.0f;
    return CreateBallMachineRequest(timeout, ballId, TruncateToInt(Seconds / FixedStep::Seconds()));
}

const Ecs::Group<TimeoutEntity>& DueBallMachineRequests(TimeoutContext& timeout) {
    return timeout.GetGroup(TimeoutMatcher::AllOf(TimeoutMatcher::ECSBallMachineRequest, TimeoutMatcher::ECSExpired)
                                .NoneOf(TimeoutMatcher::ECSPaused));
}

ECSBallMachineStrokeFailCancelSystem::ECSBallMachineStrokeFailCancelSystem(InputContext& input, TimeoutContext& timeout)
    : requests(timeout.GetGroup(TimeoutMatcher::ECSBallMachineRequest)),
      strokes(Needs(input.GetGroup(InputMatcher::ECSStrokeInput))) {}

void ECSBallMachineStrokeFailCancelSystem::Execute() {
    for (TimeoutEntity* request : requests) request->Destroy();
}

ECSBallMachineRequestCreateSystem::ECSBallMachineRequestCreateSystem(GameContext& game, TimeoutContext& timeout)
    : game(game),
      timeout(timeout),
      balls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState))),
      collisions(Needs(game.GetGroup(GameMatcher::ECSStrokeCollision))),
      delays(CommandDelays(game)) {}

void ECSBallMachineRequestCreateSystem::Execute() {
    constexpr int32_t PauseAfterBounce = 3;
    for (size_t i = 0; i < collisions.Count(); ++i) {
        for (const GameEntity* ball : balls) {
            const ECSFlightStateComponent& flight = ball->eCSFlightState();
            const float advance = game.eCSTimeScale().scaledFixedDeltaTime() * flight.Constants.Power;
            const int32_t ticks = TruncateToInt(flight.Trajectory().TimeTillNthBounce(1) / advance);
            CreateBallMachineRequest(timeout, ball->eCSBall().Id, ticks + PauseAfterBounce + DelayOf(delays));
        }
    }
}

ECSBallMachineStrokeFailRequestCreateSystem::ECSBallMachineStrokeFailRequestCreateSystem(const GameConfig& config,
                                                                                         GameContext& game,
                                                                                         InputContext& input,
                                                                                         TimeoutContext& timeout)
    : config(config),
      timeout(timeout),
      strokableBalls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState,
                                                      GameMatcher::ECSBallScore, GameMatcher::ECSStrokeContact))),
      unstrokableBalls(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState, GameMatcher::ECSBallScore)
                            .NoneOf(GameMatcher::ECSStrokeContact))),
      receives(Needs(input.GetGroup(InputMatcher::ECSReceiveBallInput))),
      delays(CommandDelays(game)),
      lessons(game.GetGroup(GameMatcher::ECSPracticeScoreTarget)),
      learners(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSLocalPlayer, GameMatcher::ECSBallReception))) {}

void ECSBallMachineStrokeFailRequestCreateSystem::Execute() {
    constexpr float SecondsAfterMiss = 0.5f;
    const float step = FixedStep::Seconds();
    const int32_t delay = DelayOf(delays);
    for (size_t i = 0; i < receives.Count(); ++i) {
        for (const GameEntity* ball : strokableBalls) {
            const float tolerance = GameplayParamsAsset::StrokeToleranceForEntity(*ball, config.Parameters);
            const int32_t ticks = delay + ball->eCSStrokeContact().TicksFromInitialPosition +
                                  TruncateToInt((tolerance + SecondsAfterMiss) / step);
            CreateBallMachineRequest(timeout, ball->eCSBall().Id, ticks).setECSBallMachineStrokeFail(true);
        }
        for (const GameEntity* ball : unstrokableBalls) {
            const float secondBounce = ball->eCSFlightState().Trajectory().TimeTillNthBounce(2);
            CreateBallMachineRequest(timeout, ball->eCSBall().Id, delay + TruncateToInt(secondBounce / step));
            // Send the player back to the start position, because the next ball might take the same path, and would
            // otherwise be out of reach again.
            if (lessons.Empty()) continue;
            for (GameEntity* learner : learners) learner->ReplaceECSBallReception(PracticeStart);
        }
    }
}

ECSBallMachinePlayerStrokeFailSystem::ECSBallMachinePlayerStrokeFailSystem(GameContext& game, TimeoutContext& timeout)
    : dueRequests(Needs(DueBallMachineRequests(timeout))),
      players(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSStrokeContact))) {}

void ECSBallMachinePlayerStrokeFailSystem::Execute() {
    for (GameEntity* player : players) {
        player->RemoveECSStrokeContact();
        if (player->hasECSRecoverMovement()) player->RemoveECSRecoverMovement();
    }
}

}  // namespace Gameplay
