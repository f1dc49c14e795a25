/*
 * Turns on debug drawings for one match, each behind its own switch. Some give the local player's
 * entity a component that points to a line drawer or label, so other code can reach the drawing
 * through the entity. The reach gizmos and the animation tracker use the character's visual
 * directly, so the players must be fully set up before AddDebugDrawings runs.
 */
#include "court/match/debugging/DebugDrawings.h"

#include "core/config/Defines.h"
#include "court/hud/MatchHud.h"
#include "court/hud/MatchScreenFactory.h"
#include "court/hud/UIDebugHUDView.h"
#include "court/match/debugging/AnimationTrackerView.h"
#include "court/match/debugging/ECSDebugHUDSystem.h"
#include "court/match/debugging/PowerDumpLabel.h"
#include "court/match/debugging/ReachDebugDraw.h"
#include "court/match/debugging/SimulationDrawers.h"
#include "court/presentation/characters/CharacterVisual.h"
#include "ecs/generated/components/bot.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/movement.h"
#include "ui/views/Framework.h"

namespace Gameplay {

namespace {

// The player must already have a visual and attributes, because both pointers are dereferenced at
// once.
void ShowReach(const GameEntity& player) {
    player.eCSCharacterVisual().Visual->Object().Add<ReachDebugDraw>().SetGameplayAttributes(
        *player.eCSGameplayAttributes().CharacterAttributes);
}

// Creates a view that is destroyed with the match.
template <class View>
View& CreateView(MatchPresentation& match, const char* name) {
    auto& view = Marrowvale::UI::Framework::Of(match.belongings.services.engine).CreateView<View>(name);
    // Without this, the view would stay on the screen after the match.
    match.belongings.Own(view.Object());
    return view;
}

}  // namespace

void AddDebugDrawings(MatchPresentation& match) {
    const IRuntimeConfigurationUtil& switches = match.belongings.services.configuration;
    GameEntity& player = match.local.entity;
    if (switches.ReachGizmos) {
        ShowReach(player);
        // A match can lack an opponent, and then only the local player's reach is drawn.
        if (match.opponent) ShowReach(match.opponent->entity);
    }
    if (switches.ShowScoreHeatmapDebug) {
        player.AddECSScoreHeatmapDebug(&match.belongings.CreateObject("ScoreHeatmap").Add<ReceiveHeatmapLines>());
    }
    if (switches.ShowAutomaticWalkDebug) {
        player.AddECSAutomaticWalkDebug(&match.belongings.CreateObject("AutomaticWalk").Add<AutomaticWalkLines>());
    }
    if (switches.ShowPowerDumpDebug) {
        player.AddECSPowerDumpDebugVisual(&CreateView<PowerDumpLabel>(match, "PowerDumpDebugVisual"));
    }
    if (switches.ShowAnimationTracker) {
        CreateView<AnimationTrackerView>(match, "AnimationTrackerView")
            .SetAnimator(player.eCSCharacterVisual().Visual->Animator());
    }
    if (Marrowvale::Defines::ShowDebugInfo) {
        UIDebugHUDView& numbers = ScreenFactoryOf(match.contexts).CreateDebugHUDView();
        match.belongings.Own(numbers.Object());
        // The view gets an entity of its own. ECSDebugHUDSystem finds it through its group of
        // ECSDebugHud entities, so neither needs a pointer to the other.
        match.contexts.game().CreateEntity()->AddECSDebugHud(&numbers);
        match.rows.Add<ECSDebugHUDSystem>(match.belongings.services.engine.time, match.contexts.game(),
                                          match.contexts.input());
    }
}

}  // namespace Gameplay
