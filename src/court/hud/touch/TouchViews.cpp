/*
 * Builds the scene objects and views for touch feedback, hangs pointers to them on new game
 * entities as components, and then adds the systems that work on those components to match.rows.
 * The systems find their objects only through these components, so the combination of components
 * on an entity decides which systems handle it. The swipe and move visuals need the gesture
 * recognizer and are left out without it, while the power gauges depend on a gameplay camera
 * instead.
 */
#include "court/hud/touch/TouchViews.h"

#include "core/tasks/Singleton.h"
#include "court/hud/MatchHud.h"
#include "court/hud/UIGameplayViewController.h"
#include "court/hud/touch/InputSpeedMeterSystems.h"
#include "court/hud/touch/MoveVisualSystems.h"
#include "court/hud/touch/SwipeVisualSystems.h"
#include "court/hud/touch/TouchFeedbackSystems.h"
#include "court/hud/touch/TrajectoryPreviewSystems.h"
#include "court/hud/touch/UIInputViews.h"
#include "court/hud/touch/UISwipeSpeedBar.h"
#include "court/presentation/MatchObjects.h"
#include "court/presentation/aim/TrajectoryVisualController.h"
#include "court/presentation/controls/CourtView.h"
#include "court/presentation/surroundings/FakeMovementInputVisualController.h"
#include "court/presentation/touch/InputSpeedMeterController.h"
#include "court/presentation/touch/MovementInputVisualSequenceController.h"
#include "court/presentation/touch/SwipeLineTrail.h"
#include "court/presentation/touch/SwipeTrailLineColor.h"
#include "court/presentation/touch/SwipeTrailWrapper.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/hud.h"
#include "ui/views/Framework.h"

namespace Gameplay {

namespace {

// Pairs the line with a separate object for its colour. The line gets the camera of the CourtView
// service, so that service must exist before this is called.
SwipeTrailWrapper CreateSwipeTrail(MatchBelongings& belongings) {
    SwipeTrailWrapper swipe{&CreateMatchObject<SwipeLineTrail>(belongings, "SwipeLineTrail"),
                            &CreateMatchObject<SwipeTrailLineColor>(belongings, "SwipeLineTrailColor")};
    swipe.SwipeTrail->SetCamera(*Marrowvale::ServiceOf<CourtView>(belongings.services.engine).camera);
    return swipe;
}

// Creates the area for swipes and, if the configuration asks for it, the power bar inside that
// area. The bar goes on the same entity as the swipe line, so one entity leads to all feedback for
// a swipe.
void AddInputView(MatchPresentation& match, GameEntity& feedback) {
    auto& framework = Marrowvale::UI::Framework::Of(match.belongings.services.engine);
    // The view classes are registered before the first view is created from a template.
    framework.Views().types.Add<UINullInputBasicView, UISwipeInputView, UISwipeSpeedBar>();
    auto& view = framework.CreateView<UISwipeInputView>("SwipeInputHUDView");
    match.belongings.Own(view.Object());
    // The screen is looked up only once, here. Practice and Bullseye matches have no MatchHud in
    // their lists of parts, so the view must also work without this parent.
    const GameEntity* screen = match.contexts.game().GetGroup(GameMatcher::ECSGameplayViewController).GetSingleEntity();
    if (screen) view.Object().SetParent(ScreenOf(match.contexts).GetView().Object());
    // Without the bar, the entity has no ECSSwipeBarVisual at all, so code that uses the bar must
    // check for the component first.
    if (!match.belongings.services.configuration.SwipeBar) return;
    feedback.AddECSSwipeBarVisual(&framework.Views().Get("SwipeSpeedBar").Create<UISwipeSpeedBar>(view.Object()));
}

// Gives a player a gauge and a colour object of their own, and ties both to the player's profile
// ID. The gauge starts hidden.
void AddInputSpeedMeter(MatchPresentation& match, const MatchPresentation::Player& player) {
    auto& meter = CreateMatchObject<InputSpeedMeterController>(match.belongings, "InputSpeedMeter");
    auto& color = CreateMatchObject<SwipeTrailLineColor>(match.belongings, "SwipeLineTrailColor");
    GameEntity& entity = *match.contexts.game().CreateEntity();
    entity.AddECSInputSpeedMeter(player.profile.Id, &meter, &color);
    entity.AddECSRootTransform(&meter.Object());
    meter.ForceHide(player.profile.Id);
}

}  // namespace

void AddSwipeVisuals(MatchPresentation& match) {
    if (!match.gestures) return;
    GameContext& game = match.contexts.game();
    const SwipeTrailWrapper swipe = CreateSwipeTrail(match.belongings);
    // A single entity carries the swipe line, the touch feedback flag and the preview of the
    // ball's path. ECSSwipeColorToTrajectorySystem matches only entities that have both visuals,
    // and one ECSVisible flag then covers the line and the preview together. Splitting the entity
    // would break both.
    GameEntity& feedback = *game.CreateEntity();
    feedback.AddECSSwipeVisual(swipe.SwipeTrail, swipe.SwipeTrailColor);
    // ECSTrajectoryDrawSystem uses the owner's ID to find the player whose aim it draws.
    feedback.AddECSOwner(match.local.profile.Id);
    feedback.setECSTouchFeedback(true);
    AddInputView(match, feedback);
    feedback.AddECSTrajectoryVisual(
        &CreateMatchObject<TrajectoryVisualController>(match.belongings, "TrajectoryVisual"));

    const GameConfig& config = match.belongings.assets->Config;
    match.rows.Add<ECSSwipeColorToTrajectorySystem>(game);
    match.rows.Add<ECSTrajectoryDrawSystem>(game, match.contexts.input(), match.contexts.gameState(), config);
    match.rows.Add<ECSSwipeVisualSystem>(game, *match.gestures);
    match.rows.Add<ECSSwipeColorVisualSystem>(game, *match.gestures);
    match.rows.Add<ECSSwipeVisualSystems>(config, *match.gestures, match.contexts);
    match.rows.Add<ECSSwipeHapticFeedbackSystem>(game);
    match.rows.Add<ECSTouchFeedbackVisibilitySystem>(game, match.contexts.input());
}

void AddMoveVisuals(MatchPresentation& match) {
    if (!match.gestures) return;
    MatchBelongings& belongings = match.belongings;
    GameContext& game = match.contexts.game();
    // One sequence holds both lines and the feedback for a tap, so the entity below needs only one
    // pointer to reach them all.
    auto& sequence =
        belongings.CreateObject("MovementInputVisualSequence").Add<MovementInputVisualSequenceController>();
    for (int i = 0; i < 2; ++i) {
        sequence.AddLineVisual(CreateMatchObject<MovementLineVisualController>(belongings, "MovementLineVisual"));
    }
    sequence.AddMoveInputFeedback(
        CreateMatchObject<MovementInputFeedbackVisualController>(belongings, "MoveInputFeedback"));
    game.CreateEntity()->AddECSPlayerVisualInputPosition(&sequence);
    auto& fake = CreateMatchObject<FakeMovementInputVisualController>(belongings, "FakeInputPosition");
    game.CreateEntity()->AddECSFakeVisualInputPosition(&fake);

    match.rows.Add<ECSPlayerVisualInputPositionSystem>(*belongings.services.view, game, match.contexts.input());
    match.rows.Add<ECSPlayerVisualFakePositionInputSystem>(game, match.contexts.input());
}

void AddInputSpeedMeters(MatchPresentation& match) {
    GameContext& game = match.contexts.game();
    if (game.GetGroup(GameMatcher::ECSGameplayCamera).Empty()) return;  // gauges can't be placed without a camera
    const GameConfig& config = match.belongings.assets->Config;
    AddInputSpeedMeter(match, match.local);
    // The opponent is optional, so there can be a single gauge.
    if (match.opponent) AddInputSpeedMeter(match, *match.opponent);
    match.rows.Add<ECSInputSpeedMeterSystems>(match.belongings.remoteConfig, match.contexts, config);
    match.rows.Add<InputSpeedMeterPositionAndScaleSystem>(game);
}

}  // namespace Gameplay
