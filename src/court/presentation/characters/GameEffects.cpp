#include "court/presentation/characters/GameEffects.h"

#include "court/presentation/MatchObjects.h"
#include "court/presentation/characters/CharacterVisual.h"
#include "court/presentation/characters/LowStaminaVisualController.h"
#include "court/presentation/characters/animation/RunSmokeSystems.h"
#include "court/presentation/surroundings/Followers.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"

namespace Gameplay {

using Platform::SceneObject;

namespace {

// Creates the dust that one foot raises on this court's surface.
std::shared_ptr<CourtTerrainSmokes> CreateSmokes(const MatchPresentation& match, SceneObject& toe) {
    const CourtTerrainSmokeTemplates& names =
        match.belongings.assets->TourCourtProperties.GetCourtTerrainSmokes(match.match.TourId);
    const auto create = [&](const std::string& name) -> Platform::Ref<SmokeRunVisualController> {
        if (name.empty()) return nullptr;
        return &CourtTemplates(toe.GetEngine()).Get(name).Create<SmokeRunVisualController>(toe);
    };
    return std::make_shared<CourtTerrainSmokes>(create(names.insideCourt), create(names.outsideCourt));
}

void AddEffects(MatchPresentation& match, const GameEntity& player, bool isLocalPlayer) {
    const CharacterVisual& visual = *player.eCSCharacterVisual().Visual;
    auto& lowStamina = CreateMatchObject<Metagame::LowStaminaVisualController>(match.belongings, "LowStamina");
    lowStamina.Object().Get<FollowTransformPosition>()->Target = &visual.Object();
    const auto [rightToe, leftToe] = visual.Toes();
    // Some racket strings have their own particle effect for hard strokes.
    const std::string strongHit = visual.GetStrongHitName(isLocalPlayer);
    const auto flash = [&](const std::string& name) {
        return &CreateMatchObject<Platform::ParticleSystem>(match.belongings, name);
    };
    match.contexts.game().CreateEntity()->AddECSGameEffectsVisual(
        player.eCSPlayer().Id, &lowStamina, flash("HitSuperStrong"), flash(strongHit.empty() ? "HitStrong" : strongHit),
        flash("HitMedium"), flash("HitWeak"), CreateSmokes(match, *leftToe), CreateSmokes(match, *rightToe));
}

}  // namespace

void AddGameEffects(MatchPresentation& match) {
    AddEffects(match, match.local.entity, true);
    if (match.opponent) AddEffects(match, match.opponent->entity, false);
    match.rows.Add<ECSLowStaminaVisualSystem>(match.contexts.game());
}

}  // namespace Gameplay
