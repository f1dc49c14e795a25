#include "court/presentation/characters/animation/StrokeAnimationSystems.h"

#include "court/presentation/characters/CharacterVisual.h"
#include "court/presentation/characters/animation/AnimatedStroke.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/simulation/strokes/StrokeTypeExtensionUtil.h"

namespace Gameplay {

namespace {

void SetStrokeParameters(CharacterVisual& visual, StrokeType type) {
    using namespace StrokeTypeExtensionUtil;
    visual.SetOptimal(IsOptimal(type));
    visual.SetFar(IsFar(type));
    visual.SetSuperFar(IsSuperFar(type));
    visual.SetClose(IsClose(type));
    visual.SetBody(IsBody(type));
    visual.SetLow(IsLow(type));
    visual.SetForward(IsForward(type));
    visual.SetServe(IsService(type));
    visual.SetSmashForehand(IsSmashForehand(type));
    visual.SetSmashBackhand(IsSmashBackhand(type));
    visual.SetSmashStepBack(IsSmashStepBack(type));
    visual.SetForehandGroundStroke(IsForehandGroundStroke(type) || IsForwardForehand(type));
    visual.SetBackhandGroundStroke(IsBackhandGroundStroke(type) || IsForwardBackhand(type));
    visual.SetForehandVolley(IsForehandVolley(type));
    visual.SetBackhandVolley(IsBackhandVolley(type));
    visual.SetWeak(IsWeak(type));
    visual.SetMedium(IsMedium(type));
    visual.SetStrong(IsStrong(type));
    visual.SetSuperStrong(IsSuperStrong(type));
}

}  // namespace

ECSPrepareAnimationSystem::ECSPrepareAnimationSystem(GameContext& game, const GameConfig& config)
    : game(game),
      config(config),
      preparing(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSCharacterVisual, GameMatcher::ECSClock,
                                                 GameMatcher::ECSGameplayAttributes, GameMatcher::ECSPlayer,
                                                 GameMatcher::ECSStrokeContact)
                                  .AnyOf(GameMatcher::ECSReceiver, GameMatcher::ECSServing))),
      idle(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSCharacterVisual)
                             .NoneOf(GameMatcher::ECSStrokeContact, GameMatcher::ECSStroking))) {}

void ECSPrepareAnimationSystem::Execute() {
    for (const GameEntity* player : idle) player->eCSCharacterVisual().Visual->ResetStrokeParameters();
    for (const GameEntity* player : preparing) {
        CharacterVisual& visual = *player->eCSCharacterVisual().Visual;
        if (player->hasECSStroking()) {
            visual.SetPrepare(false);
            continue;
        }
        const StrokeType type = AnimatedStroke::GetStrokeType(*player, game, config);
        const auto window = AnimatedStroke::GetPrepareWindow(*player, type, game, config);
        if (!window.Contains(player->eCSClock().Tick)) {
            visual.ResetStrokeParameters();
            continue;
        }
        visual.SetRandomSeed(window.stroke);
        visual.SetPrepare(true);
        SetStrokeParameters(visual, type);
    }
}

ECSStrokeAnimationSystem::ECSStrokeAnimationSystem(GameContext& game)
    : striking(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSCharacterVisual, GameMatcher::ECSStroking, GameMatcher::ECSClock))),
      others(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSCharacterVisual).NoneOf(GameMatcher::ECSStroking))) {}

void ECSStrokeAnimationSystem::Execute() {
    // Hide the racket trails of all players who aren't swinging. The loop below hides a trail only at the planned end
    // of a stroke, but the match server might have ended the stroke early.
    for (const GameEntity* player : others) player->eCSCharacterVisual().Visual->ToggleStringTrail(false);
    for (const GameEntity* player : striking) {
        CharacterVisual& visual = *player->eCSCharacterVisual().Visual;
        const ECSStrokingComponent& stroke = player->eCSStroking();
        const int32_t tick = player->eCSClock().Tick;
        if (tick >= stroke.StartTick + stroke.TicksDuration) {
            visual.ResetStrokeParameters();
            visual.ToggleStringTrail(false);
        } else if (tick >= stroke.StartTick && !visual.GetSwing()) {
            visual.ToggleStringTrail(true);
            visual.SetSwing(true);
            visual.SetPrepare(false);
            SetStrokeParameters(visual, stroke.StrokeType);
        }
    }
}

}  // namespace Gameplay
