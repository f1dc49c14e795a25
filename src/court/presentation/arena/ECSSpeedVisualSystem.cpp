#include "court/presentation/arena/ECSSpeedVisualSystem.h"

#include <cmath>

#include "court/presentation/arena/DisplayedSpeed.h"
#include "court/presentation/arena/ScoreVisualController.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/strokes/StrokeUtil.h"

namespace Gameplay {

ECSSpeedVisualSystem::ECSSpeedVisualSystem(GameContext& game)
    : scoreboards(game.GetGroup(GameMatcher::ECSScoreVisual)),
      serves(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSStroking, GameMatcher::ECSStrokeContact,
                                                    GameMatcher::ECSGameplayAttributes)
                                     .AnyOf(GameMatcher::ECSServing, GameMatcher::ECSServer)))) {}

void ECSSpeedVisualSystem::Execute() {
    constexpr float Delay = 0.3f, ForGood = 0.0f;
    for (const GameEntity* scoreboard : scoreboards) {
        const auto& visual = scoreboard->eCSScoreVisual().Visual;
        if (!visual) continue;
        for (const GameEntity* server : serves) {
            // Calculate the speed in the same way as ECSStrokeSpeedSystem, so that the scoreboard and the text next to
            // the player show the same number.
            const ECSStrokingComponent& serve = server->eCSStroking();
            const float power =
                StrokeUtil::GetRallyPower(serve.StrokeType, *server->eCSGameplayAttributes().CharacterAttributes);
            const auto speed = DisplayedSpeed(serve.InitialVelocity.Magnitude() * power);
            if (speed) visual->SetBallSpeed(std::round(*speed), Delay, ForGood);
        }
    }
}

}  // namespace Gameplay
