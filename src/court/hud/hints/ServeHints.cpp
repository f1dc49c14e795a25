#include "court/hud/hints/ServeHints.h"

#include "court/hud/hints/ECSGameHintsVisualSystem.h"
#include "court/presentation/CourtTemplates.h"
#include "court/presentation/touch/SwipeController.h"
#include "ecs/generated/components/hud.h"

namespace Gameplay {

void AddSwipeHint(MatchPresentation& match) {
    Platform::Engine& engine = match.belongings.services.engine;
    auto& hint = CourtTemplates(engine).Get("SwipeToServeTutorial").Create<SwipeController>(engine.scenes.Active());
    match.belongings.Own(hint.Object());
    hint.SetAnimationSpeed(0.5f);  // serves need slower swipes than other strokes; the lessons set their own speed
    match.contexts.game().CreateEntity()->AddECSSwipeToServeVisual({.Visual = &hint});
}

PresentationPart ServeHints(const Metagame::CacheCollection& caches) {
    return [&caches](MatchPresentation& match) {
        if (match.match.TourId != "Tour1") return;
        GameContext& game = match.contexts.game();
        AddSwipeHint(match);
        game.CreateEntity()->AddECSMetagameCache(&caches.PlayerCache, &caches.TutorialCache);
        match.rows.Add<ECSGameHintsVisualSystem>(game, match.contexts.gameState());
    };
}

}  // namespace Gameplay
