#include "court/sound/requests/GameStateSoundRequestSystems.h"

#include "court/sound/requests/SoundRequestSystems.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/rules.h"

namespace Gameplay {

using Audio::GameState;

void GameStateSoundRequestSystem::Execute(const Entities& entities) {
    const auto value = static_cast<int32_t>(state);
    for (size_t i = 0; i < entities.size(); ++i) {
        RequestSound(game, Audio::AudioEventType::DialogEvent).AddECSSingleIntParameter(value);
        if (crowd == Crowd::Quiet) continue;
        RequestSound(game, Audio::AudioEventType::CrowdReaction).AddECSSingleIntParameter(value);
    }
}

ECSEndMatchSoundRequestSystem::ECSEndMatchSoundRequestSystem(GameContext& game, GameStateContext& gameState)
    : GameStateSoundRequestSystem(game, gameState.GetGroup(GameStateMatcher::ECSEndGame), GameState::EndMatch,
                                  Crowd::Reacts) {}

bool ECSEndMatchSoundRequestSystem::Filter(GameStateEntity* entity) {
    return entity->isECSLocalGameState() && entity->hasECSEndGame();
}

ECSFaultSoundRequestSystem::ECSFaultSoundRequestSystem(GameContext& game, GameStateContext& gameState)
    : GameStateSoundRequestSystem(game, gameState.GetGroup(GameStateMatcher::ECSFault), GameState::Fault,
                                  Crowd::Quiet) {}

bool ECSFaultSoundRequestSystem::Filter(GameStateEntity* entity) {
    return entity->isECSLocalGameState() && entity->isECSFault() && !entity->hasECSEndGame();
}

ECSLetSoundRequestSystem::ECSLetSoundRequestSystem(GameContext& game, GameStateContext& gameState)
    : GameStateSoundRequestSystem(game, gameState.GetGroup(GameStateMatcher::ECSLet), GameState::Let, Crowd::Quiet) {}

bool ECSLetSoundRequestSystem::Filter(GameStateEntity* entity) {
    return entity->isECSLocalGameState() && entity->isECSLet();
}

ECSOfficialReviewSoundRequestSystem::ECSOfficialReviewSoundRequestSystem(GameContext& game, GameStateContext& gameState)
    : GameStateSoundRequestSystem(game, gameState.GetGroup(GameStateMatcher::ECSOfficialReview),
                                  GameState::OfficialReview, Crowd::Quiet) {}

bool ECSOfficialReviewSoundRequestSystem::Filter(GameStateEntity* entity) {
    return entity->isECSLocalGameState() && entity->isECSOfficialReview();
}

ECSPointSoundRequestSystem::ECSPointSoundRequestSystem(GameContext& game, GameStateContext& gameState)
    : GameStateSoundRequestSystem(game, gameState.GetGroup(GameStateMatcher::ECSPoint), GameState::Point,
                                  Crowd::Reacts) {}

bool ECSPointSoundRequestSystem::Filter(GameStateEntity* entity) {
    return entity->isECSLocalGameState() && entity->hasECSPoint() && !entity->hasECSEndGame();
}

ECSStartRallySoundRequestSystem::ECSStartRallySoundRequestSystem(GameContext& game, GameStateContext& gameState)
    : GameStateSoundRequestSystem(game, gameState.GetGroup(GameStateMatcher::ECSStartRally), GameState::StartRally,
                                  Crowd::Reacts) {
    collector.Watch(gameState.GetGroup(GameStateMatcher::ECSRetryServe), Ecs::GroupEvent::Added);
}

bool ECSStartRallySoundRequestSystem::Filter(GameStateEntity* entity) {
    return entity->isECSLocalGameState() && (entity->hasECSStartRally() || entity->hasECSRetryServe());
}

ECSGameStateSoundRequestSystems::ECSGameStateSoundRequestSystems(Contexts& contexts) {
    Add<ECSEndMatchSoundRequestSystem>(contexts.game(), contexts.gameState());
    Add<ECSFaultSoundRequestSystem>(contexts.game(), contexts.gameState());
    Add<ECSLetSoundRequestSystem>(contexts.game(), contexts.gameState());
    Add<ECSOfficialReviewSoundRequestSystem>(contexts.game(), contexts.gameState());
    Add<ECSPointSoundRequestSystem>(contexts.game(), contexts.gameState());
    Add<ECSStartRallySoundRequestSystem>(contexts.game(), contexts.gameState());
}

}  // namespace Gameplay
