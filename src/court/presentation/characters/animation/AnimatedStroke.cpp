#include "court/presentation/characters/animation/AnimatedStroke.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/players/CharacterUtil.h"
#include "gameplay/simulation/strokes/StrokeMetadataUtil.h"
#include "gameplay/simulation/strokes/StrokeStrength.h"

namespace Gameplay::AnimatedStroke {

using Platform::Mathf::RoundToInt;

StrokeType GetStrokeType(const GameEntity& player, GameContext& game, const GameConfig& config) {
    constexpr float SpeedOfUnknownStrokes = 0.4f;
    const StrokeType expected = player.eCSStrokeContact().StrokeType;
    StrokeType type = StrokeUtil::AddStrokeTypeStrenght(expected, SpeedOfUnknownStrokes);
    for (const GameEntity* saved : game.GetEntitiesWithECSSavedStrokeInput(player.eCSPlayer().Id)) {
        type = StrokeTypeOf(expected, saved->eCSSavedStrokeInput().InitialVelocity,
                            *player.eCSGameplayAttributes().CharacterAttributes, config.Parameters);
    }
    return type;
}

PrepareWindow GetPrepareWindow(const GameEntity& player, StrokeType type, GameContext& game, const GameConfig& config) {
    const float step = game.eCSTimeScale().unscaledFixedDeltaTime();
    const int32_t duration = StrokeMetadataUtil::GetPrepareAnimationTickDuration(type, step, config.AnimationMetadata);
    const float pace = CharacterUtil::GetCharacterSpeedMultiplier(player.eCSSpeed().Value);
    // This client is notified late of a remote player's strokes, so keep this player's racket ready for longer.
    const float latency = player.isECSLocal() ? 0.0f : config.Parameters.LatencyTolerance();
    const float tolerance = GameplayParamsAsset::StrokeToleranceForEntity(player, config.Parameters) + latency;
    const int32_t stroke = player.eCSStrokeContact().StrokeTick;
    return {stroke - RoundToInt(static_cast<float>(duration) / pace), stroke, stroke + RoundToInt(tolerance / step)};
}

}  // namespace Gameplay::AnimatedStroke
