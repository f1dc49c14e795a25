/*
 * Creates the screen of a match and its parts from named templates. The simple methods ask the
 * framework for one view and return it. The two methods for screens go through CreateScreen(),
 * which makes the stamina bars first because the screen is given them on creation, and then
 * through AddScoresView(). The only state that changes after construction is scoresView:
 * CreateGameplayViewController() sets it and CreateLagIconView() reads it, so the screen has to be
 * created before the lag icons.
 */
#include "court/hud/MatchScreenFactory.h"

#include "core/tasks/Singleton.h"
#include "court/hud/UIDebugHUDView.h"
#include "court/hud/basic/UIGameplayBasicView.h"
#include "court/hud/connection/UIBadConnectionPopupView.h"
#include "court/hud/emoji/UIGameplayEmojiPanelViewController.h"
#include "court/hud/messages/StrokeIndicatorViews.h"
#include "court/hud/messages/UICountdownTimerView.h"
#include "court/hud/messages/UIGameplayShortLivedMessageViewController.h"
#include "court/hud/messages/UIRefereeMessageView.h"
#include "court/hud/opening/MatchOpeningView.h"
#include "court/hud/practice/UITutorialGameplayIntroductionViewController.h"
#include "court/hud/review/UIOfficialReviewCameraView.h"
#include "court/presentation/CourtTemplates.h"
#include "court/presentation/surroundings/BillboardController.h"
#include "court/presentation/surroundings/LagIconView.h"
#include "ui/views/Framework.h"

using Marrowvale::UI::Framework;

// Registers the view classes with the court's templates here, before a method can ask for a view
// by name.
MatchScreenFactory::MatchScreenFactory(Platform::Engine& engine, Analytics::IAppAnalytics& analytics,
                                       Gameplay::Hosting* hosting)
    : engine(engine), analytics(analytics), hosting(hosting) {
    Gameplay::CourtTemplates(engine)
        .types.Add<Gameplay::MatchOpeningView, UICountdownTimerView, UIDebugHUDView, UIEmojiBubble, UIEmojiButtonView,
                   UIGameplayScoreChangeView, UIGameplayScoresSide, UIGameplayScoresStaminaEffect, UIGameplayScoresView,
                   UIGameplayStaminaBarView, UIGameplayStringGain, UIGameplayStringView, UIOfficialReviewCameraView,
                   UIRefereeMessageView, UISpeechBubble, UISpeechBubbleButtonView, UIStringSkillIndicatorView,
                   UIStrokeTypeIndicatorView>();
}

UIGameplayViewController& MatchScreenFactory::CreateGameplayViewController(Platform::Camera& gameCamera) {
    UIGameplayViewController& screen = CreateScreen(&gameCamera);
    // Remembered for the lag icons, which are placed on this scoreboard.
    scoresView = &AddScoresView(screen, true);
    return screen;
}

// Passes no camera, so the stamina bars are given no target to turn to. The scores view is still
// created, but disabled. scoresView stays null, so lag icons aren't put on the hidden scoreboard.
UIGameplayViewController& MatchScreenFactory::CreateShortMatchGameplayViewController() {
    UIGameplayViewController& screen = CreateScreen(nullptr);
    AddScoresView(screen, false);
    return screen;
}

// gameCamera may be null. The stamina bars go straight into the active scene, so the caller has to
// take ownership of them as well as of the screen.
UIGameplayViewController& MatchScreenFactory::CreateScreen(Platform::Camera* gameCamera) {
    const auto createBar = [&](bool isPlayer) -> UIGameplayStaminaBarView& {
        auto& bar = Gameplay::CourtTemplates(engine)
                        .Get("GameplayStaminaBar3D")
                        .Create<UIGameplayStaminaBarView>(engine.scenes.Active());
        // The bar turns towards this transform. Without a camera, LookTransform is left as the
        // template made it.
        if (gameCamera) bar.Object().Get<Gameplay::BillboardController>()->LookTransform = &gameCamera->Object();
        bar.SetUpPlayer(isPlayer);
        return bar;
    };
    UIGameplayStaminaBarView& own = createBar(true);
    UIGameplayStaminaBarView& opponent = createBar(false);
    return Framework::Of(engine).Create<UIGameplayViewController>("GameplayView", analytics, own, opponent);
}

// isEnabled concerns only the scoreboard. The view that announces a point is created and attached
// in either case, so a first match has it too.
UIGameplayScoresView& MatchScreenFactory::AddScoresView(UIGameplayViewController& screen, bool isEnabled) {
    auto& view = Framework::Of(engine).CreateView<UIGameplayScoresView>("GameplayScoresView");
    // Passed on even if it is null, for example in a replay.
    view.SetHosting(hosting);
    screen.TView().SetScoresView(&view);
    screen.TView().SetScoreChangeAnimationView(&CreateGameplayScoreChangeView());
    view.SetEnableView(isEnabled);
    return view;
}

UIGameplayScoreChangeView& MatchScreenFactory::CreateGameplayScoreChangeView() {
    return Framework::Of(engine).CreateView<UIGameplayScoreChangeView>("GameplayScoreChangeView");
}

UIGameplayShortLivedMessageViewController& MatchScreenFactory::CreateGameplayShortLivedMessageViewController() {
    // Controllers are made with Create() and plain views with CreateView(). Both take the
    // template's name first.
    return Framework::Of(engine).Create<UIGameplayShortLivedMessageViewController>("GameplayShortLivedMessageView");
}

UIRefereeMessageView& MatchScreenFactory::CreateRefereeMessageView() {
    return Framework::Of(engine).CreateView<UIRefereeMessageView>("RefereeMessageView");
}

UIEmojiBubble& MatchScreenFactory::CreateEmojiBubble() {
    return Framework::Of(engine).CreateView<UIEmojiBubble>("EmojiBubble");
}

UISpeechBubble& MatchScreenFactory::CreateSpeechBubble() {
    return Framework::Of(engine).CreateView<UISpeechBubble>("SpeechBubble");
}

UISpeechBubble& MatchScreenFactory::CreateCoachSpeechBubble() {
    // Same class as in CreateSpeechBubble() but a different template, so a change to
    // UISpeechBubble affects both.
    return Framework::Of(engine).CreateView<UISpeechBubble>("CoachSpeechBubble");
}

UIGameplayEmojiPanelViewController& MatchScreenFactory::CreateGameplayEmojiPanelViewController() {
    // The emoji assets come from the engine's services, so UIEmojiAssetsFactory must be available
    // there before this is called.
    return Framework::Of(engine).Create<UIGameplayEmojiPanelViewController>(
        "GameplayEmojiPanelView", Marrowvale::ServiceOf<UIEmojiAssetsFactory>(engine));
}

UIOfficialReviewCameraView& MatchScreenFactory::CreateReviewCameraView() {
    return Framework::Of(engine).CreateView<UIOfficialReviewCameraView>("OfficialReviewCameraView");
}

UIStrokeTypeIndicatorView& MatchScreenFactory::CreateStrokeTypeIndicatorView() {
    return Framework::Of(engine).CreateView<UIStrokeTypeIndicatorView>("StrokeTypeIndicatorView");
}

UIStringSkillIndicatorView& MatchScreenFactory::CreateStringSkillIndicatorView() {
    return Framework::Of(engine).CreateView<UIStringSkillIndicatorView>("StringSkillIndicatorView");
}

UICountdownTimerView& MatchScreenFactory::CreateCountdownTimerView() {
    return Framework::Of(engine).CreateView<UICountdownTimerView>("CountdownTimerView");
}

Gameplay::LagIconView& MatchScreenFactory::CreateLagIconView(bool isLocalPlayer) {
    auto& icon = Framework::Of(engine).CreateView<Gameplay::LagIconView>("LagIconItem");
    // Without a scoreboard, as in a first match, the icon is still created and returned, but it
    // isn't placed.
    if (scoresView) scoresView->AddWifi(icon.Object(), isLocalPlayer);
    return icon;
}

UIBadConnectionPopupView& MatchScreenFactory::CreateBadConnectionPopupView() {
    return Framework::Of(engine).CreateView<UIBadConnectionPopupView>("BadConnectionPopupView");
}

UIGameplayBasicView& MatchScreenFactory::CreateGameplayBasicView() {
    return Framework::Of(engine).CreateView<UIGameplayBasicView>("GameplayBasicView");
}

// home and visitor have the same type, so a call that swaps them would still compile and would
// exchange the two players.
UITutorialGameplayIntroductionViewController& MatchScreenFactory::CreateTutorialGameplayIntroductionViewController(
    const UIGameplayPlayerData& home, const UIGameplayPlayerData& visitor, UIBlurCamera* courtBlur,
    float intermissionDuration) {
    return Framework::Of(engine).Create<UITutorialGameplayIntroductionViewController>(
        "TutorialGameplayIntroductionView", home, visitor, courtBlur, intermissionDuration);
}

UIDebugHUDView& MatchScreenFactory::CreateDebugHUDView() {
    return Framework::Of(engine).CreateView<UIDebugHUDView>("DebugHUDView");
}
