#include "court/presentation/characters/animation/RunSmokeSystems.h"

#include "court/presentation/characters/CharacterVisual.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"

namespace Gameplay {

void SmokeRunVisualController::ToggleParticles(bool enabled) {
    for (const auto& particles : smokeRunParticles) {
        if (particles) particles->emission = enabled;
    }
}

Platform::Vector2 CourtTerrainSmokes::GetPosition() const {
    const auto& smoke = insideCourt ? insideCourt : outsideCourt;
    if (!smoke) return {};
    const Platform::Vector3 place = smoke->Object().transform.Position();
    return {place.x, place.z};
}

void CourtTerrainSmokes::ToggleParticles(bool inside, bool outside) const {
    if (insideCourt) insideCourt->ToggleParticles(inside);
    if (outsideCourt) outsideCourt->ToggleParticles(outside);
}

ECSSmokeRunDisableSystem::ECSSmokeRunDisableSystem(GameContext& game)
    : game(game), players(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSCharacterVisual, GameMatcher::ECSPlayer))) {}

void ECSSmokeRunDisableSystem::Execute() {
    constexpr Platform::Rect Court{-5.6f, -12.0f, 11.2f, 24.0f};
    for (const GameEntity* player : players) {
        const CharacterVisual& visual = *player->eCSCharacterVisual().Visual;
        const bool stretches = visual.GetFar() || visual.GetSuperFar();
        for (const GameEntity* effects : game.GetEntitiesWithECSGameEffectsVisual(player->eCSPlayer().Id)) {
            const ECSGameEffectsVisualComponent& shown = effects->eCSGameEffectsVisual();
            for (const auto& smokes :
                 {shown.SmokeRunLeftToeParticleSystem, shown.SmokeRunRightToeHitWeakParticleSystem}) {
                if (!smokes) continue;
                const bool isInside = Court.Contains(smokes->GetPosition());
                smokes->ToggleParticles(isInside && stretches, !isInside && stretches);
            }
        }
    }
}

}  // namespace Gameplay
