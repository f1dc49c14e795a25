/*
 * Adds what is special about a Bullseye match: views for the targets, a camera, a screen with its
 * HUD, and the systems that run the rounds. Bullseye() returns a function that does all of this
 * when it is called with a match. Views are attached to entities as components, through which
 * callbacks such as the one from ShowResult() find them later. The steps build on each other,
 * because the HUD goes into the screen and the views for targets need target entities that exist
 * already.
 */
#include "court/match/bullseye/BullseyeParts.h"

#include "court/hud/basic/UIGameplayEmptyViewController.h"
#include "court/hud/bullseye/BullseyePanels.h"
#include "court/hud/bullseye/UIBullseyeHUDView.h"
#include "court/match/practice/PracticeParts.h"
#include "court/modes/bullseye/BullseyeClientFlowSystems.h"
#include "court/modes/bullseye/BullseyeFeedbackSystems.h"
#include "court/modes/bullseye/ECSBullseyeClientStateSystem.h"
#include "court/presentation/MatchObjects.h"
#include "court/presentation/arena/ArenaScoreboard.h"
#include "court/presentation/cameras/BullseyeCamera.h"
#include "court/presentation/targets/bullseye/BullseyeTargetController.h"
#include "court/presentation/targets/bullseye/BullseyeTargetFeedbackController.h"
#include "court/presentation/targets/bullseye/BullseyeTargetMsgController.h"
#include "ecs/generated/components/bullseye.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/hud.h"
#include "gameplay/simulation/bullseye/BullseyeGameFlowSystems.h"
#include "ui/views/Framework.h"

namespace Gameplay {

namespace {

// Gives each target entity a view, a feedback object and a message object. Only targets that exist
// at this moment get them, so the simulation must create its targets first.
void ShowTargets(MatchPresentation& match) {
    MatchBelongings& belongings = match.belongings;
    const Platform::Rect court = belongings.assets->SinglesCourtProperties.SinglesCourtRect();
    for (GameEntity* target : match.contexts.game().GetGroup(GameMatcher::ECSBullseyeTarget)) {
        auto& view = CreateMatchObject<BullseyeTargetController>(belongings, "BullseyeTarget");
        auto& feedback = CreateMatchObject<BullseyeTargetFeedbackController>(belongings, "BullseyeTargetFeedback");
        // As a child of the target's view, the feedback moves along with it.
        feedback.Object().SetParent(view.Object());
        // The mask takes the edges of the singles court as minimum x and y, then maximum x and y.
        view.CourtMaskSet(court.XMin(), court.YMin(), court.XMax(), court.YMax());
        target->AddECSBullseyeTargetView(&view);
        target->AddECSBullseyeTargetFeedback(&feedback);
        target->AddECSBullseyeTargetMsg(
            &CreateMatchObject<BullseyeTargetMsgController>(belongings, "BullseyeTargetMsg"));
    }
}

// Needs the screen from AddScreen(), because the HUD becomes a subview of that screen. The number
// of balls comes from the normal Bullseye setup.
void AddHud(MatchPresentation& match) {
    auto& view = Marrowvale::UI::Framework::Of(match.belongings.services.engine)
                     .CreateView<UIBullseyeHUDView>("BullseyeHUDView");
    view.AddAsSubview(&PracticeScreenOf(match.contexts).GetView());
    view.Setup(match.belongings.assets->BullseyeSetupNormal.TotalBallsGet(), {});
    match.contexts.game().CreateEntity()->AddECSBullseyeHUDView(&view);
}

// A handler that doesn't destroy the match world, because the code that created the world does that.
class BullseyeHandler final : public IGameplayHandler {
public:
    void OnApplicationPause(bool) override {}
    void Destroy() override {}
};

// Creates an otherwise basic screen and publishes it as ECSViewController. The match's belongings
// take ownership of its view.
void AddScreen(MatchPresentation& match) {
    auto& screen = Marrowvale::UI::Framework::Of(match.belongings.services.engine)
                       .Create<UIGameplayEmptyViewController>("GameplayBasicView", std::make_unique<BullseyeHandler>());
    match.belongings.Own(screen.GetView().Object());
    match.contexts.game().CreateEntity()->AddECSViewController(&screen);
}

// Returns a callback that shows the result of a game. If the player then chooses to play again, the camera repeats its
// opening movement.
ECSBullseyeGameEndingSystem::ShowEnd ShowResult(MatchPresentation& match) {
    GameContext& game = match.contexts.game();
    const auto& results = game.GetGroup(GameMatcher::ECSBullseyeResultView);
    const auto& cameras = game.GetGroup(GameMatcher::ECSBullseyeCamera);
    const auto& matches = match.contexts.gameState().GetGroup(GameStateMatcher::ECSBullseyeMatchSetup);
    // The callback keeps references to groups that belong to the contexts, so it must not be
    // called after the contexts are gone. It reads the groups only when a game ends, and so also
    // finds entities that were added after this function returned.
    return [&](const ECSBullseyeEndMatchMessageComponent& end) {
        const GameEntity* entity = results.GetSingleEntity();
        // Without a view for results nothing is shown, and the player gets no chance to play again
        // from here.
        if (!entity) return;
        IBullseyeResult& popup = *entity->eCSBullseyeResultView().View;
        // The callback is set before the popup opens, so it is in place when the player can first
        // respond. It restarts the camera's movement and sends the match state back to preparing a
        // round.
        popup.ResetCallback([&] {
            for (const GameEntity* camera : cameras) camera->eCSBullseyeCamera().Camera->PlayStarting();
            for (GameStateEntity* state : matches) state->setECSBullseyeStateRoundPrepare(true);
        });
        popup.ShowView(end.Score, end.Reward, end.MatchID);
    };
}

// Adds the systems for the whole course of a game, from the intro through the rounds to the
// result, along with those for input, slow motion, the HUD and hits on targets.
void AddFlow(MatchPresentation& match, const Marrowvale::Localization& texts) {
    Contexts& contexts = match.contexts;
    GameContext& game = contexts.game();
    GameStateContext& gameState = contexts.gameState();
    const Platform::Time& time = match.belongings.services.engine.time;
    RowSystems& rows = match.rows;
    rows.Add<ECSBullseyeClientGameIntroSystem>(contexts);
    rows.Add<ECSBullseyeClientGameStartingSystem>(contexts);
    rows.Add<ECSBullseyeClientRoundStartingSystem>(contexts);
    rows.Add<ECSBullseyeClientRoundRunningSystem>(contexts);
    // The system receives two functions: one that sends the end of the game, and one that tells
    // whether the first target is moving. The second keeps its own BullseyeTargets and asks it
    // again on each call.
    rows.Add<ECSBullseyeRoundEndingSystem>(game, gameState, ECSBullseyeRoundEndingSystem::SendGameEnd(),
                                           [targets = BullseyeTargets(game)] { return targets.IsFirstMoving(); });
    rows.Add<ECSBullseyeGameEndingSystem>(game, gameState, ShowResult(match));
    rows.Add<ECSBullseyeClientDisconnectedSystem>(contexts);
    rows.Add<ECSBullseyeClientInputSystem>(contexts);
    rows.Add<ECSBullseyeMachineAnim>(time, game);
    rows.Add<ECSBullseyeSlowdownEndSystem>(game);
    rows.Add<ECSBullseyeHUDUpdateSystem>(contexts);
    rows.Add<ECSBullseyeSlowdownUpdateSystem>(time, game);
    rows.Add<ECSBullseyeTargetHitFeedbackSystem>(texts, contexts);
}

}  // namespace

// The returned function keeps only a reference to `texts`, so the texts must outlive it. It owns
// its copy of `takeConnection`.
PresentationPart Bullseye(const Marrowvale::Localization& texts,
                          std::function<void(ECSBullseyeClientStateSystem&)> takeConnection) {
    return [&texts, takeConnection = std::move(takeConnection)](MatchPresentation& match) {
        ShowBallMachine(match);
        ShowTargets(match);
        auto& camera = CreateMatchObject<BullseyeCamera>(match.belongings, "BullseyeGameplayCamera");
        match.contexts.game().CreateEntity()->AddECSBullseyeCamera(&camera);
        // The screen must come before the HUD, which looks it up.
        AddScreen(match);
        AddHud(match);
        HideNumbersBehindScores(match);
        AddFlow(match, texts);
        // The caller receives a reference to a system that lives in match.rows, and must not use
        // it after the rows are destroyed.
        takeConnection(match.rows.Add<ECSBullseyeClientStateSystem>(match.contexts));
    };
}

}  // namespace Gameplay
