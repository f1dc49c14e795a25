#include "court/presentation/arena/ArenaLife.h"

#include "court/presentation/MatchObjects.h"
#include "court/presentation/crowd/AudienceManager.h"
#include "court/presentation/crowd/AudienceReactionSystems.h"
#include "court/presentation/referees/ECSLineRefereeAnimationSystem.h"
#include "court/presentation/referees/LineRefereeVisualController.h"
#include "court/presentation/serve/ECSServeAreaVisualSystems.h"
#include "court/presentation/serve/ECSServiceIndicatorVisualSystem.h"
#include "court/presentation/surroundings/ECSCourtLinesVisualSystem.h"
#include "court/presentation/surroundings/ShadedCourtLines.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/hud.h"
#include "scene/arenas/TourUnlockManager.h"
#include "stage/Stage.h"
#include "stage/animation/Animator.h"

namespace Gameplay {

using Platform::SceneObject;

namespace {

// Returns the object's behaviour of this type. If there is none, adds it and sets it up. An arena outlives its matches,
// so only the first match has to add the behaviour.
template <class Behaviour>
Behaviour& GetOrAdd(SceneObject& object, void (*setup)(Behaviour&)) {
    if (auto* there = object.Get<Behaviour>()) return *there;
    auto& made = object.Add<Behaviour>();
    setup(made);
    return made;
}

Platform::Animator* RefereeBelow(const SceneObject& arena, const char* place) {
    const SceneObject* found = arena.Find(place);
    return found ? found->GetInChildren<Platform::Animator>() : nullptr;
}

void FindReferees(LineRefereeVisualController& referees) {
    referees.lineRefereeLeft = RefereeBelow(referees.Object(), "LineRefereeLeft");
    referees.lineRefereeRight = RefereeBelow(referees.Object(), "LineRefereeRight");
}

void SeatPeople(Arenas::AudienceManager& audience) {
    SceneObject& root = audience.Object();
    const auto& assets = Platform::Stage::Of(root.GetEngine())->assets;
    const auto sheet =
        std::make_shared<const Arenas::AnimationSheet>(assets.ReadData<Arenas::AnimationSheet>("AudienceSheet.json"));
    std::vector<Platform::Renderer*> blocks;
    root.CollectInChildren(blocks, true);
    for (const Platform::Renderer* block : blocks) {
        if (block->Object().name.find("Crowd") != std::string::npos) block->Object().Add<Arenas::AudiencePerson>(sheet);
    }
    audience.GatherPeople(root);
}

void AddServeMarks(MatchPresentation& match) {
    Platform::Engine& engine = match.belongings.services.engine;
    const auto create = [&](const char* name) -> SceneObject& {
        return match.belongings.Own(CourtTemplates(engine).Get(name).Create(engine.scenes.Active()));
    };
    GameContext& game = match.contexts.game();
    game.CreateEntity()->AddECSServiceIndicatorVisual(&create("PlayerServingMain"));
    SceneObject& glow = create("GlowCourtTutorial");
    GameEntity& area = *game.CreateEntity();
    area.setECSServeAreaVisual(true);
    area.AddECSRootTransform(&glow);
    area.AddECSVisibility(&glow, false);
}

}  // namespace

void AddAudience(MatchPresentation& match) {
    GameContext& game = match.contexts.game();
    if (SceneObject* stands = match.belongings.services.engine.scenes.FindWithTag("GameplayArenaAudience")) {
        game.CreateEntity()->AddECSAudience(&GetOrAdd<Arenas::AudienceManager>(*stands, SeatPeople));
    }
    match.rows.Add<ECSAudienceRequestSystems>(match.contexts);
    match.rows.Add<ECSAudienceAnimationSystem>(game);
}

void AddArenaLife(MatchPresentation& match) {
    GameContext& game = match.contexts.game();
    GameStateContext& gameState = match.contexts.gameState();
    const Platform::Scenes& scenes = match.belongings.services.engine.scenes;
    AddAudience(match);
    if (SceneObject* arena = scenes.FindWithTag("GameplayArena")) {
        game.CreateEntity()->AddECSLineRefereeVisual(&GetOrAdd<LineRefereeVisualController>(*arena, FindReferees));
        SceneObject& ground = *arena->Find("Ground");
        game.CreateEntity()->AddECSCourtLinesVisual(&GetOrAdd<ShadedCourtLines>(ground, [](ShadedCourtLines&) {}));
    }
    AddServeMarks(match);
    CreateMatchObject<Arenas::TourUnlockManager>(match.belongings, "TourUnlock");

    match.rows.Add<ECSLineRefereeAnimationSystem>(game, gameState);
    match.rows.Add<ECSCourtLinesVisualSystem>(game);
    match.rows.Add<ECSServiceIndicatorVisualSystem>(game);
    match.rows.Add<ECSServeAreaVisualSystems>(match.contexts);
}

}  // namespace Gameplay
