/*
 * Creates the entities that ask for sounds and sorts the requesting systems into three features.
 * RequestSound() is the common entry point: a system calls it and then adds parameters to the
 * returned entity. The features hold no logic of their own and only fix which systems run together
 * and in which order they are added.
 */
#include "court/sound/requests/SoundRequestSystems.h"

#include "court/sound/requests/BallSoundRequestSystems.h"
#include "court/sound/requests/ECSUmpireScoresVOSoundRequestSystem.h"
#include "court/sound/requests/GameStateSoundRequestSystems.h"
#include "court/sound/requests/PlayerSoundRequestSystems.h"
#include "court/sound/requests/StrokeCounterSoundRequestSystems.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

GameEntity& RequestSound(GameContext& game, Audio::AudioEventType type, Platform::SceneObject* owner) {
    GameEntity& request = *game.CreateEntity();
    request.AddECSSoundRequest(type, owner);
    // Callers never destroy a request themselves; this flag marks it for removal. They shouldn't
    // keep the returned reference for later frames.
    request.setECSLateDestroy(true);
    return request;
}

ECSEarlyFixedSoundRequestSystems::ECSEarlyFixedSoundRequestSystems(Contexts& contexts, std::mt19937& random)
    : Feature("Early Fixed Sound Request Systems") {
    Add<ECSGameStateSoundRequestSystems>(contexts);
    Add<ECSStrokeCollisionSoundRequestSystem>(contexts.game(), ECSStrokeCollisionSoundRequestSystem::Strikers::FarAway);
    Add<ECSStrokeSoundRequestSystems>(contexts);
    Add<ECSStrokeCounterSoundSystems>(contexts, random);
}

// The Here instance is the counterpart of the FarAway instance in the early feature.
ECSFixedSoundRequestSystems::ECSFixedSoundRequestSystems(Contexts& contexts) : Feature("Fixed Sound Request Systems") {
    Add<ECSStrokeCollisionSoundRequestSystem>(contexts.game(), ECSStrokeCollisionSoundRequestSystem::Strikers::Here);
    Add<ECSBallSoundRequestSystem>(contexts.game(), contexts.gameState());
    Add<ECSBallMachineSoundRequestSystem>(contexts.game());
}

// Create this feature after the characters, because the footsteps system subscribes to them in its
// constructor.
ECSSoundRequestSystems::ECSSoundRequestSystems(Contexts& contexts) : Feature("Sound Request Systems") {
    Add<ECSFootstepsSoundRequestSystem>(contexts.game(), contexts.gameState());
    Add<ECSUmpireScoresVOSoundRequestSystem>(contexts.game(), contexts.gameState());
}

}  // namespace Gameplay
