#include "court/presentation/characters/animation/ECSCharacterAnimationTimeSystem.h"

#include "court/presentation/FrameFraction.h"
#include "court/presentation/characters/CharacterVisual.h"
#include "court/presentation/characters/animation/AnimatedStroke.h"
#include "court/presentation/characters/animation/FakeStrokeSystems.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/simulation/strokes/StrokeMetadataUtil.h"
#include "gameplay/simulation/strokes/StrokeTypeExtensionUtil.h"

namespace Gameplay {

ECSCharacterAnimationTimeSystem::ECSCharacterAnimationTimeSystem(const Platform::Time& time, GameContext& game,
                                                                 const GameConfig& config)
    : time(time),
      game(game),
      config(config),
      preparing(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSCharacterVisual, GameMatcher::ECSClock,
                                                 GameMatcher::ECSGameplayAttributes, GameMatcher::ECSPlayer,
                                                 GameMatcher::ECSStrokeContact)
                                  .AnyOf(GameMatcher::ECSReceiver, GameMatcher::ECSServing)
                                  .NoneOf(GameMatcher::ECSStroking))),
      striking(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSCharacterVisual, GameMatcher::ECSClock, GameMatcher::ECSStroking))),
      fakeStrokes(game.GetGroup(GameMatcher::ECSFakeStrokeAnimation)) {}

void ECSCharacterAnimationTimeSystem::Execute() {
    for (const GameEntity* player : preparing) {
        const StrokeType type = AnimatedStroke::GetStrokeType(*player, game, config);
        const auto window = AnimatedStroke::GetPrepareWindow(*player, type, game, config);
        const int32_t tick = player->eCSClock().Tick;
        if (!window.Contains(tick)) continue;
        const auto length = static_cast<float>(window.stroke - window.begin);
        const float passed = static_cast<float>(tick - window.begin) + FrameFraction(time);
        player->eCSCharacterVisual().Visual->SetTime(length > 0.0f ? passed / length : 1.0f);
    }
    for (const GameEntity* player : striking) {
        const ECSStrokingComponent& stroke = player->eCSStroking();
        ShowSwing(*player, stroke.StrokeType, stroke.StartTick, stroke.CollisionTick - stroke.StartTick,
                  stroke.TicksDuration);
    }
    for (const GameEntity* fake : fakeStrokes) {
        const ECSFakeStrokeAnimationComponent& stroke = fake->eCSFakeStrokeAnimation();
        for (const GameEntity* player : game.GetEntitiesWithECSPlayer(stroke.Id)) {
            const auto ticks = FakeStrokes::GetTicks(*player, stroke.Type, game, config);
            if (player->hasECSCharacterVisual()) {
                ShowSwing(*player, stroke.Type, stroke.StartTick, ticks.contact, ticks.duration);
            }
        }
    }
}

void ECSCharacterAnimationTimeSystem::ShowSwing(const GameEntity& player, StrokeType type, int32_t start,
                                                int32_t contactTicks, int32_t durationTicks) const {
    const SwingAnimationInfo& swing = StrokeMetadataUtil::GetAnimatorSwingType(type, config.AnimationMetadata);
    const float passed = static_cast<float>(player.eCSClock().Tick - start) + FrameFraction(time);
    const auto contact = static_cast<float>(contactTicks), duration = static_cast<float>(durationTicks);
    // Pause a hard stroke for a moment when the racket hits the ball, so that players feel the impact.
    constexpr float SecondsOfImpact = 0.05f;
    const bool isHard = StrokeTypeExtensionUtil::IsStrongOrStronger(type);
    const float released = contact + (isHard ? SecondsOfImpact / time.fixedDeltaTime : 0.0f);
    // Play the clip at one constant speed until the racket hits the ball, and at a different constant speed from then
    // on.
    const float seconds = passed < contact
                              ? passed / contact * swing.StrokeContactTime
                              : Platform::Mathf::Lerp(swing.StrokeContactTime, swing.StrokeAnimationDuration,
                                                      Platform::Mathf::InverseLerp(released, duration, passed));
    player.eCSCharacterVisual().Visual->SetSwingTime(seconds / swing.StrokeAnimationDuration);
}

}  // namespace Gameplay
