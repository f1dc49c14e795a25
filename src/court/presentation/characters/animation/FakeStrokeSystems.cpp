#include "court/presentation/characters/animation/FakeStrokeSystems.h"

#include "court/presentation/characters/CharacterVisual.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/players/CharacterUtil.h"
#include "gameplay/simulation/strokes/StrokeMetadataUtil.h"
#include "gameplay/simulation/strokes/StrokeTypeExtensionUtil.h"

namespace Gameplay {

FakeStrokes::Ticks FakeStrokes::GetTicks(const GameEntity& player, StrokeType type, GameContext& game,
                                         const GameConfig& config) {
    const float step = game.eCSTimeScale().unscaledFixedDeltaTime();
    const float pace = CharacterUtil::GetCharacterSpeedMultiplier(player.eCSSpeed().Value);
    const auto atPace = [&](int32_t ticks) {
        return Platform::Mathf::CeilToInt(static_cast<float>(ticks) / game.eCSTimeScale().Factor / pace);
    };
    return {atPace(StrokeMetadataUtil::GetStrokeContactTimeTickDuration(type, step, config.AnimationMetadata)),
            atPace(StrokeMetadataUtil::GetStrokeTickDuration(type, step, config.AnimationMetadata))};
}

ECSFakeStrokeAnimationSystem::ECSFakeStrokeAnimationSystem(const GameConfig& config, GameContext& game)
    : config(config),
      game(game),
      fakeStrokes(game.GetGroup(GameMatcher::ECSFakeStrokeAnimation)),
      realStrokes(game.GetGroup(GameMatcher::ECSStroking)) {}

void ECSFakeStrokeAnimationSystem::Execute() {
    if (fakeStrokes.Empty()) return;
    if (!realStrokes.Empty()) return CancelAll();
    for (GameEntity* stroke : fakeStrokes) Play(*stroke);
}

void ECSFakeStrokeAnimationSystem::CancelAll() {
    for (GameEntity* stroke : fakeStrokes) {
        for (const GameEntity* player : game.GetEntitiesWithECSPlayer(stroke->eCSFakeStrokeAnimation().Id)) {
            if (player->hasECSCharacterVisual()) player->eCSCharacterVisual().Visual->ResetStrokeParameters();
        }
        stroke->Destroy();
    }
}

void ECSFakeStrokeAnimationSystem::Play(GameEntity& stroke) {
    using namespace StrokeTypeExtensionUtil;
    const auto [id, type, start] = stroke.eCSFakeStrokeAnimation();
    bool isOver = false;
    for (const GameEntity* player : game.GetEntitiesWithECSPlayer(id)) {
        if (!player->hasECSCharacterVisual()) continue;
        CharacterVisual& visual = *player->eCSCharacterVisual().Visual;
        visual.SetForehandGroundStroke(IsForehandGroundStroke(type) || IsForwardForehand(type));
        visual.SetBackhandGroundStroke(IsBackhandGroundStroke(type) || IsForwardBackhand(type));
        visual.SetWeak(IsWeak(type));
        visual.SetMedium(IsMedium(type));
        visual.SetStrong(IsStrong(type));
        visual.SetSuperStrong(IsSuperStrong(type));
        visual.SetOptimal(true);
        visual.SetSwing(true);
        if (start + FakeStrokes::GetTicks(*player, type, game, config).duration >= player->eCSClock().Tick) continue;
        visual.ResetStrokeParameters();
        isOver = true;
    }
    if (isOver) stroke.Destroy();
}

}  // namespace Gameplay
