#include "gameplay/simulation/aim/ECSSwipeTimeToLandSystem.h"

#include <cmath>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "flight/TrajectoryPlanner.h"
#include "gameplay/simulation/ball/FlightConstants.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

namespace {

// A stroke's minimum flight time is never longer than this, in seconds. Otherwise, even the hardest shots of weak
// players would be too slow.
constexpr float LongestMinTimeToLand = 1.0f;

// Returns how long the ball flies if the striker has this buff. After a swipe above the buff's speed threshold, the
// flight is shorter than usual: it takes between `min` and `inflection` seconds. After a slower swipe, it takes between
// `inflection` and `max` seconds.
float GetBufferedTimeToLand(const ECSTimeToLandBuffComponent& buff, float min, float max, float normalizedSpeed,
                            float slowness) {
    const float inflection = min + buff.MinTimeToLandAbsoluteOffset;
    return normalizedSpeed < buff.MinNormalizedSwipeSpeedBuffered ? inflection + slowness * (max - inflection)
                                                                  : min + slowness * (inflection - min);
}

bool ValidInflectionPoint(const ECSTimeToLandBuffComponent& buff, float min, float max) {
    return buff.MinTimeToLandAbsoluteOffset < (max - min) * (1.0f - buff.MinNormalizedSwipeSpeedBuffered);
}

}  // namespace

float GetContextMinTimeToLand(const TrajectoryMath::WorldConstants& constants, Vector3 strokePoint, Vector3 target,
                              float maxShotSpeed, float netHeight) {
    const float overNet = TrajectoryPlanner(constants).CalculateMinTimeToLandToReachTarget(
        constants, {strokePoint, target, maxShotSpeed}, netHeight);
    const float straight = Distance(target, strokePoint) / maxShotSpeed;
    return std::fmin(LongestMinTimeToLand, straight > overNet ? straight : overNet);
}

ECSSwipeTimeToLandSystem::ECSSwipeTimeToLandSystem(const GameConfig& config, GameContext& game,
                                                   GameStateContext& gameState)
    : config(config),
      balls(game.GetGroup(GameMatcher::ECSBall)),
      players(
          Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSTeam, GameMatcher::ECSStrokeInfo,
                                                 GameMatcher::ECSGameplayAttributes, GameMatcher::ECSStrokeContact)))),
      rules(gameState.GetGroup(GameStateMatcher::ECSRules)) {}

void ECSSwipeTimeToLandSystem::Execute() {
    for (const GameStateEntity* court : rules) {
        const auto constants = FlightConstants(1.0f, court->eCSCourtTerrain().TerminalVelocity());
        for (const GameEntity* ball : balls) {
            for (const GameEntity* player : players) {
                ECSStrokeInfoComponent& info = player->eCSStrokeInfo();
                const Vector3 strokePoint = player->eCSStrokeContact().StrokePoint;
                const float netHeight = court->eCSRules().Rules->GetNetHeight(info.AimDirection, strokePoint);
                const float clearance = (ball->eCSBall().RadiusInFlight + 1.0f) * netHeight;
                const float speed = config.SwipeTimeParameters.GetSpeedNormalizedWithTimeSwiping(info.SwipeSpeed);
                const float slowness = Platform::Mathf::Clamp01(1.0f - speed);
                const float max = config.Remote.MaxTTL;
                const float min = GetContextMinTimeToLand(constants, strokePoint, info.TargetPosition,
                                                          player->eCSGameplayAttributes().MaxShotSpeed(), clearance);

                info.TimeToLand = min + (max - min) * slowness;
                if (player->hasECSTimeToLandBuff()) {
                    const ECSTimeToLandBuffComponent& buff = player->eCSTimeToLandBuff();
                    if (ValidInflectionPoint(buff, min, max)) {
                        info.TimeToLand = GetBufferedTimeToLand(buff, min, max, speed, slowness);
                    }
                }
                info.NormalizedSpeed = speed;
                info.TimeToLandWithoutPowerDump = info.TimeToLand;
                info.MaxTimeToLand = max;
                info.MinTimeToLand = min;
            }
        }
    }
}

}  // namespace Gameplay
