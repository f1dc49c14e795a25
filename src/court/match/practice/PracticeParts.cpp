#include "court/match/practice/PracticeParts.h"

#include "core/tasks/Singleton.h"
#include "court/hud/MatchScreenFactory.h"
#include "court/hud/basic/UIGameplayEmptyViewController.h"
#include "court/hud/emoji/BubblePositionCalculators.h"
#include "court/hud/hints/ServeHints.h"
#include "court/hud/messages/ShortLivedMessageSystems.h"
#include "court/modes/onboarding/ECSSequenceSystems.h"
#include "court/modes/practice/ECSPracticeSystems.h"
#include "court/modes/practice/machine/ECSBallMachineSystems.h"
#include "court/modes/practice/rounds/PracticeStrokeSystems.h"
#include "court/presentation/MatchObjects.h"
#include "court/presentation/cameras/ICamera.h"
#include "court/presentation/controls/CourtView.h"
#include "court/presentation/surroundings/BallMachineController.h"
#include "court/presentation/targets/GroundTargetVisualController.h"
#include "court/presentation/targets/TargetHitVisualController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/practice.h"
#include "ui/views/Framework.h"

namespace Gameplay {

namespace {

// Tells the analytics when the player interrupts a time trial by leaving the app. Destroy() does nothing, because the
// code that created the practice world also destroys it.
class PracticeHandler final : public IGameplayHandler {
public:
    PracticeHandler(GameContext& game, Analytics::IAppAnalytics& analytics)
        : trials(game.GetGroup(GameMatcher::ECSPracticeTimeTrialView)), analytics(analytics) {}

    void OnApplicationPause(bool paused) override {
        if (paused && !trials.Empty()) analytics.TrainingCampInterruptedOnApplicationPause();
    }
    void Destroy() override {}

private:
    const Ecs::Group<GameEntity>& trials;
    Analytics::IAppAnalytics& analytics;
};

// Lets the coach speak next to the ball machine, in emoji and speech bubbles. The bubbles appear even if the coach
// isn't visible.
void LetCoachSpeak(MatchPresentation& match, UIGameplayEmptyViewController& screen, MatchScreenFactory& factory) {
    constexpr float HeightOfCoach = 1.7f;
    Platform::Engine& engine = match.belongings.services.engine;
    const GameEntity* machine = match.contexts.game().GetGroup(GameMatcher::ECSBallMachineVisual).SingleEntity();
    auto calculator = std::make_unique<UIGameplayOpponentBubblePositionCalculator>();
    calculator->Setup(Marrowvale::ServiceOf<CourtView>(engine).camera,
                      *machine->eCSBallMachineVisual().Visual->CoachHeadTransform(), HeightOfCoach);
    UIEmojiBubble& emoji = factory.CreateEmojiBubble();
    UISpeechBubble& speech = factory.CreateCoachSpeechBubble();
    emoji.SetOpponent();
    speech.SetOpponent();
    auto coach =
        std::make_unique<UIExpressionHandler>(Marrowvale::ServiceOf<UIEmojiAssetsFactory>(engine), emoji, speech);
    coach->SetPositionCalculator(std::move(calculator));
    screen.SetExpressionHandler(std::move(coach));
    match.contexts.game().CreateEntity()->AddECSGameplayBasicViewController(&screen);
}

// Creates the practice screen, which is empty except for hints. Each kind of practice adds its own views.
void AddScreen(MatchPresentation& match, const PracticeServices& services) {
    MatchBelongings& belongings = match.belongings;
    GameContext& game = match.contexts.game();
    auto& screen = Marrowvale::UI::Framework::Of(belongings.services.engine)
                       .Create<UIGameplayEmptyViewController>(
                           "GameplayBasicView", std::make_unique<PracticeHandler>(game, services.analytics));
    belongings.Own(screen.GetView().Object());
    game.CreateEntity()->AddECSViewController(&screen);
    services.screens.SetScreen(screen);

    auto& factory =
        belongings.Create<MatchScreenFactory>(belongings.services.engine, services.analytics, match.hosting);
    game.CreateEntity()->AddECSViewControllerFactory(&factory);
    LetCoachSpeak(match, screen, factory);
    match.rows.Add<ECSGameplayShortLivedMessageShowSystem>(game);
    match.rows.Add<ECSGameplayShortLivedMessageRequestCleanupSystem>(game);
}

void AddPracticeSystems(MatchPresentation& match, const PracticeWorld& world) {
    GameContext& game = match.contexts.game();
    match.rows.Add<ECSPracticeStrokeCleanupSystem>(game);
    match.rows.Add<ECSPracticeStrokeCreateSystem>(game);
    match.rows.Add<ECSPracticeHitBallWatcherSystem>(game, match.contexts.input());
    match.rows.Add<ECSSequenceSystems>(match.contexts.gameState());
    match.rows.Add<ECSPracticeSystems>(world);
    match.rows.Add<ECSBallMachineSystems>(world.config, match.contexts);
}

}  // namespace

void ShowBallMachine(MatchPresentation& match) {
    auto& machine = CreateMatchObject<BallMachineController>(match.belongings, "BallMachine");
    GameEntity* entity = match.contexts.game().GetGroup(GameMatcher::ECSBallMachine).SingleEntity();
    machine.Object().transform.SetPosition(entity->eCSPosition().Position);
    machine.Object().transform.SetRotation(Platform::Quaternion::LookRotation(Platform::Vector3::Back));
    entity->AddECSRootTransform(&machine.Object());
    entity->AddECSBallMachineVisual(&machine);
    for (const GameEntity* camera : match.contexts.game().GetGroup(GameMatcher::ECSGameplayCamera)) {
        camera->eCSGameplayCamera().Interface->SetOpponentTransform(*machine.TopTransform());
    }
}

PresentationPart Practice(const PracticeServices& services, SetUpPractice setUp) {
    return [services, setUp = std::move(setUp)](MatchPresentation& match) {
        MatchBelongings& belongings = match.belongings;
        ShowBallMachine(match);
        AddScreen(match, services);
        AddSwipeHint(match);
        match.contexts.game().CreateEntity()->AddECSTargetHitVisual(
            &CreateMatchObject<TargetHitVisualController>(belongings, "TargetHitVisual"));

        const auto createTarget = [&belongings, &texts = services.texts](const GroundTargetParams& target) {
            auto& visual = CreateMatchObject<GroundTargetVisualController>(belongings, "GroundTarget");
            visual.SetupWithParameters(target, texts);
            return Platform::Ref<IGroundTarget>(&visual);
        };
        const auto& world = belongings.Create<PracticeWorld>(
            PracticeWorld{match.contexts, belongings.assets->Config, services.analytics, services.texts,
                          services.screens, Marrowvale::Preferences::Of(belongings.services.engine), createTarget});
        setUp(match, world);
        AddPracticeSystems(match, world);
    };
}

Marrowvale::UI::ViewController& PracticeScreenOf(Contexts& practice) {
    return *practice.game().GetGroup(GameMatcher::ECSViewController).SingleEntity()->eCSViewController().Value;
}

}  // namespace Gameplay
