/*
 * Turns what players do into sound request entities, which are made through RequestSound(). Three
 * systems poll components whenever they execute: two compare a start tick with the character's
 * clock, and one goes through the stroke collisions. The fake stroke system reacts to changes in a
 * group instead, while the footsteps system leaves Execute() empty and works from events of the
 * character visuals. Racket and voice sounds pass through RequestStroke() and RequestVoice(),
 * which give the visual's scene object as the owner of the sound.
 */
#include "court/sound/requests/PlayerSoundRequestSystems.h"

#include "court/presentation/characters/CharacterVisual.h"
#include "court/sound/requests/CourtSurface.h"
#include "court/sound/requests/SoundRequestSystems.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/strokes/StrokeTypeExtensionUtil.h"

namespace Gameplay {

using Audio::AudioEventType;
using Audio::PlayerEffortLevel;
using Audio::PlayerVOType;

namespace {

// `isReal` is true for a stroke that hit the ball and false for a fake one. It travels in the same
// parameter as the stroke type.
void RequestStroke(GameContext& game, const GameEntity& character, StrokeType stroke, bool isReal) {
    RequestSound(game, AudioEventType::Stroke, &character.eCSCharacterVisual().Visual->Object())
        .AddECSIntBoolParameter(static_cast<int32_t>(stroke), isReal);
}

void RequestVoice(GameContext& game, const GameEntity& character, PlayerEffortLevel effort, PlayerVOType type) {
    RequestSound(game, AudioEventType::PlayerVO, &character.eCSCharacterVisual().Visual->Object())
        .AddECSIntIntParameter(static_cast<int32_t>(effort), static_cast<int32_t>(type));
}

// Whatever is neither strong nor medium counts as Light, so there is an effort level for any
// stroke type.
PlayerEffortLevel EffortOf(StrokeType stroke) {
    if (StrokeTypeExtensionUtil::IsStrongOrStronger(stroke)) return PlayerEffortLevel::Strong;
    return StrokeTypeExtensionUtil::IsMedium(stroke) ? PlayerEffortLevel::Medium : PlayerEffortLevel::Light;
}

}  // namespace

ECSStrokeSoundRequestSystem::ECSStrokeSoundRequestSystem(GameContext& game)
    : game(game),
      strokingCharacters(Needs(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSCharacterVisual, GameMatcher::ECSStroking, GameMatcher::ECSClock)))) {}

void ECSStrokeSoundRequestSystem::Execute() {
    for (const GameEntity* character : strokingCharacters) {
        const ECSStrokingComponent& stroking = character->eCSStroking();
        // The ticks match only in the step in which the swing starts, so later steps of the same
        // swing don't request the voice again. With a StartTick of 120, the request is made at
        // tick 120 and skipped at 121.
        if (stroking.StartTick != character->eCSClock().Tick) continue;
        // When a player strikes a serve, their ECSServing component might already be gone. So check the stroke's type,
        // too.
        const bool isServe = character->hasECSServing() || StrokeTypeExtensionUtil::IsService(stroking.StrokeType);
        RequestVoice(game, *character, EffortOf(stroking.StrokeType),
                     isServe ? PlayerVOType::Serve : PlayerVOType::Effort);
    }
}

ECSFakeStrokeSoundRequestSystem::ECSFakeStrokeSoundRequestSystem(GameContext& game)
    : ReactiveSystem(game.GetGroup(GameMatcher::ECSFakeStrokeAnimation)), game(game) {}

// Execute() reads this component without checking for it, so an entity that has lost it must not
// pass.
bool ECSFakeStrokeSoundRequestSystem::Filter(GameEntity* entity) { return entity->hasECSFakeStrokeAnimation(); }

void ECSFakeStrokeSoundRequestSystem::Execute(const Entities& entities) {
    for (const GameEntity* stroke : entities) {
        for (const GameEntity* player : game.GetEntitiesWithECSPlayer(stroke->eCSFakeStrokeAnimation().Id)) {
            // Both requests below read the visual, so a player without one has to be skipped.
            if (!player->hasECSCharacterVisual()) continue;
            RequestStroke(game, *player, StrokeType::Medium, false);
            RequestVoice(game, *player, PlayerEffortLevel::Medium, PlayerVOType::Effort);
        }
    }
}

ECSStrokeSoundRequestSystems::ECSStrokeSoundRequestSystems(Contexts& contexts)
    : Feature("Stroke Sound Request Systems") {
    Add<ECSStrokeSoundRequestSystem>(contexts.game());
    Add<ECSFakeStrokeSoundRequestSystem>(contexts.game());
}

ECSStrokeCollisionSoundRequestSystem::ECSStrokeCollisionSoundRequestSystem(GameContext& game, Strikers strikers)
    : game(game), strikers(strikers), collisions(Needs(game.GetGroup(GameMatcher::ECSStrokeCollision))) {}

void ECSStrokeCollisionSoundRequestSystem::Execute() {
    for (const GameEntity* struck : collisions) {
        for (const GameEntity* striker : game.GetEntitiesWithECSStroking(struck->eCSStrokeCollision().PlayerId)) {
            // Splits the strikers between the two instances, so that they don't both request the
            // same stroke. For a remote striker, FarAway compares true with true and goes on,
            // while Here compares true with false and skips. For a local striker it is the other
            // way round.
            if (striker->isECSRemote() != (strikers == Strikers::FarAway)) continue;
            RequestStroke(game, *striker, striker->eCSStroking().StrokeType, true);
        }
    }
}

ECSPlayerCelebrateSoundRequestSystem::ECSPlayerCelebrateSoundRequestSystem(GameContext& game)
    : game(game),
      celebrating(Needs(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSCelebration, GameMatcher::ECSCharacterVisual, GameMatcher::ECSClock)))) {}

void ECSPlayerCelebrateSoundRequestSystem::Execute() {
    for (const GameEntity* player : celebrating) {
        if (player->eCSClock().Tick != player->eCSCelebration().StartTick) continue;
        RequestVoice(game, *player, PlayerEffortLevel::None, PlayerVOType::CongratulateSelf);
    }
}

ECSFootstepsSoundRequestSystem::ECSFootstepsSoundRequestSystem(GameContext& game, GameStateContext& gameState)
    : game(game), terrains(gameState.GetGroup(GameStateMatcher::ECSCourtTerrain)) {
    // Only characters that exist now are covered; one that is created later gets no subscription.
    // The callbacks capture `this`, so the system must stay at the same address while they can
    // still be called.
    for (const GameEntity* character : game.GetGroup(GameMatcher::ECSCharacterVisual)) {
        steps.push_back(character->eCSCharacterVisual().Visual->StepEvent.Add(
            [this](Platform::SceneObject& object, int32_t playerId) { OnStep(object, playerId); }));
    }
}

// Runs when a visual raises its StepEvent. The sound belongs to the object that the event passes,
// but the speed comes from the visual of the player with this ID. The surface is looked up anew
// for each step.
void ECSFootstepsSoundRequestSystem::OnStep(Platform::SceneObject& character, int32_t playerId) {
    for (const GameEntity* player : game.GetEntitiesWithECSPlayer(playerId)) {
        if (!player->hasECSMovement() || !player->hasECSCharacterVisual()) continue;
        RequestSound(game, AudioEventType::Footstep, &character)
            .AddECSFloatIntParameter(player->eCSCharacterVisual().Visual->MovementSpeed(),
                                     static_cast<int32_t>(SurfaceOf(terrains)));
    }
}

}  // namespace Gameplay
