#include "gameplay/simulation/aim/PowerDumpSystems.h"

#include <algorithm>
#include <cstdio>

#include "ecs/generated/components/bot.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

namespace {

// Returns how many seconds longer a stroke flies because the incoming ball was hard to play. The result is negative
// after a very easy ball, which makes the stroke faster. A racket string that raises the ball's score can prevent the
// delay, but can't make the stroke faster.
float Increase(const GameplayParamsAsset& parameters, const ECSBallScoreComponent& ball) {
    const auto by = [&](int32_t score) { return parameters.TimeToLandIncreaseByScore(static_cast<float>(score)); };
    return std::max(by(ball.Score), std::min(by(ball.ScoreOriginal), 0.0f));
}

// The four variants of the power dump, which slows down a stroke after a ball that was hard to play. Each function
// returns how many seconds the ball flies from this stroke until it lands.
struct PowerDump {
    PowerDump(const GameConfig& config, const GameEntity& ball)
        : longest(config.Remote.MaxTTL),
          increase(Increase(config.Parameters, ball.eCSBallScore())),
          penalty(config.Parameters.RelativeNssPenaltyByScore(static_cast<float>(ball.eCSBallScore().Score))) {}

    // After a very easy ball, `increase` is negative, so the stroke lands sooner than the swipe alone would achieve. It
    // never takes less than `min`, the flight time of the player's hardest shot.
    float DoAbsoluteWhole(float timeToLand, float min) const {
        return std::min(std::max(timeToLand + increase, min), longest);
    }
    float DoAbsoluteCap(float timeToLand, float min) const {
        return min + increase > timeToLand ? min + increase : timeToLand;
    }
    float DoRelativeCap(float timeToLand, float min) const {
        const float floor = min + penalty * (longest - min);
        return floor > timeToLand ? floor : timeToLand;
    }
    float DoAbsoluteLinear(float min, float normalizedSpeed) const {
        const float floor = longest < min + increase ? longest : min + increase;
        return longest + Platform::Mathf::Clamp01(normalizedSpeed) * (floor - longest);
    }

    float longest;
    float increase;
    float penalty;
};

}  // namespace

ECSStrokePowerDumpSystem::ECSStrokePowerDumpSystem(const GameConfig& config, GameContext& game)
    : config(config),
      balls(Needs(game.GetGroup(GameMatcher::ECSBallScore))),
      players(Needs(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSStrokeInfo, GameMatcher::ECSPowerDump, GameMatcher::ECSStrokeContact)
              .NoneOf(GameMatcher::ECSServer)))) {}

void ECSStrokePowerDumpSystem::Execute() {
    for (const GameEntity* ball : balls) {
        for (const GameEntity* player : players) {
            const ECSPowerDumpComponent& kind = player->eCSPowerDump();
            ECSStrokeInfoComponent& info = player->eCSStrokeInfo();
            const PowerDump dump(config, *ball);
            const float asked = info.TimeToLandWithoutPowerDump;
            if (kind.AbsoluteWhole) {
                info.TimeToLand = dump.DoAbsoluteWhole(asked, info.MinTimeToLand);
            } else if (kind.AbsoluteCap) {
                info.TimeToLand = dump.DoAbsoluteCap(asked, info.MinTimeToLand);
            } else if (kind.RelativeCap) {
                info.TimeToLand = dump.DoRelativeCap(asked, info.MinTimeToLand);
            } else if (kind.AbsoluteLinear) {
                info.TimeToLand = dump.DoAbsoluteLinear(info.MinTimeToLand, info.NormalizedSpeed);
            }
        }
    }
}

ECSStrokePowerDumpDebugVisualSystem::ECSStrokePowerDumpDebugVisualSystem(const GameConfig& config, GameContext& game)
    : config(config),
      visuals(Needs(game.GetGroup(GameMatcher::ECSPowerDumpDebugVisual))),
      balls(Needs(game.GetGroup(GameMatcher::ECSBallScore))),
      players(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSAim, GameMatcher::ECSPowerDump,
                                                     GameMatcher::ECSStrokeContact, GameMatcher::ECSReceiver)))) {}

void ECSStrokePowerDumpDebugVisualSystem::Execute() {
    for (const GameEntity* visual : visuals) {
        for (const GameEntity* ball : balls) {
            for (const GameEntity* player : players) {
                const ECSAimComponent& aim = player->eCSAim();
                const PowerDump dump(config, *ball);
                const float asked = aim.TimeToLandWithoutPowerDump;
                char text[256];
                std::snprintf(text, sizeof text, "MinTtl %.4f - NoDumpTtl %.4f\n%.4f -- %.4f -- %.4f -- %.4f",
                              aim.MinTimeToLand, asked, dump.DoAbsoluteWhole(asked, aim.MinTimeToLand),
                              dump.DoAbsoluteCap(asked, aim.MinTimeToLand),
                              dump.DoRelativeCap(asked, aim.MinTimeToLand),
                              dump.DoAbsoluteLinear(aim.MinTimeToLand, aim.NormalizedSpeed));
                visual->eCSPowerDumpDebugVisual().Visual->Show(text);
            }
        }
    }
}

}  // namespace Gameplay
