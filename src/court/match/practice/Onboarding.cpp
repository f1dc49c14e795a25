#include "court/match/practice/Onboarding.h"

#include "court/hud/practice/UIGameplayTutorialProgressView.h"
#include "court/modes/practice/drills/BallMachineScripts.h"
#include "court/modes/practice/drills/GroundTargetDrills.h"
#include "court/modes/practice/drills/GroundTargetFactorySequencedTargetHitPracticeManager.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/practice.h"
#include "flight/FixedStep.h"
#include "ui/views/Framework.h"

namespace Gameplay {

namespace {

// Adds the tutorial steps to a match world. The world owns the objects that the steps refer to.
class Lessons {
public:
    Lessons(MatchPresentation& match, OnboardHandler& handler)
        : match(match),
          handler(handler),
          inSequence(match.belongings.services.configuration.RemoteConfiguration().EnableSequencedTargetHitPractice) {
        match.contexts.gameState().CreateEntity()->AddECSOnboardHandler(&handler);
    }

    // Adds a step that is already finished, so that the next step starts in the first tick.
    void AddIntro() {
        GameStateEntity& step = CreateStep();
        step.setECSFinished(true);
        step.setECSCurrent(true);
    }

    void AddStrongStrokes() {
        constexpr int32_t Goal = 3;
        auto& commands = Create<BallMachineCommandsManager, StrongStrokesBallMachineCommandsManager>(Game());
        auto& targets = inSequence
                            ? Create<GroundTargetManager, GroundTargetFactoryAlternativeStrongStrokePracticeManager>()
                            : Create<GroundTargetManager, GroundTargetFactoryStrongStrokePracticeManager>();
        CreateStep().AddECSPracticeStrongShotSetup(Goal, &commands, &targets);
    }

    void AddPoints() {
        constexpr int32_t Goal = 6;
        GameStateEntity& step = CreateStep();
        step.AddECSPracticePointsRoundStats({});
        step.AddECSPracticePointsStepStats({});
        if (!inSequence) {
            auto& commands = Create<BallMachineCommandsManager, PointsBallMachineCommandsManager>(Game());
            auto& targets = Create<GroundTargetManager, GroundTargetFactoryTargetHitPracticeManager>();
            step.AddECSPracticePointsSetup(Goal, &commands, &targets);
            return;
        }
        constexpr float PauseSeconds = 0.765f;
        auto& commands = Create<BallMachineCommandsManager, PointsSequencedBallMachineCommandsManager>(Game());
        auto& targets = Create<GroundTargetManager, GroundTargetFactorySequencedTargetHitPracticeManager>();
        step.AddECSPracticePointsSetup(Goal, &commands, &targets);
        step.AddECSPracticePointsTargetStep({.TargetSequenceSteps = {0.0f, 0.3f, 0.6f}});
        Game().CreateEntity()->AddECSBallMachineCommandDelay(
            Platform::Mathf::TruncateToInt(PauseSeconds / FixedStep::Seconds()));
    }

    void AddMatch(const OnboardingMatch& announced) {
        CreateStep().AddECSPracticeFakeMatchSetup(announced.isFull, announced.pointsToWin, announced.begin);
    }

private:
    GameContext& Game() { return match.contexts.game(); }
    template <class Base, class T, class... Args>
    Base& Create(Args&&... args) {
        return match.belongings.Create<T>(std::forward<Args>(args)...);
    }
    GameStateEntity& CreateStep() {
        GameStateEntity& step = *match.contexts.gameState().CreateEntity();
        handler.AddStep(step);
        return step;
    }

    MatchPresentation& match;
    OnboardHandler& handler;
    const bool inSequence;  // use several target layouts in turn, and balls from all sides
};

}  // namespace

UIGameplayTutorialProgressView& AddGoalPanel(MatchPresentation& match, Marrowvale::UI::ViewController& screen) {
    auto& panel = Marrowvale::UI::Framework::Of(match.belongings.services.engine)
                      .CreateView<UIGameplayTutorialProgressView>("GameplayTutorialProgressView");
    panel.AddAsSubview(&screen.GetView());
    match.contexts.game().CreateEntity()->AddUIGameplayTutorialProgressVisual(&panel);
    return panel;
}

PresentationPart Onboarding(const PracticeServices& services, OnboardingStart start,
                            OnboardHandler::FinishTutorialStep finishStep, OnboardingMatch match) {
    return Practice(services, [=](MatchPresentation& presentation, const PracticeWorld&) {
        GameContext& game = presentation.contexts.game();
        // Each hit scores the value of its target, no matter how hard the stroke was.
        presentation.ball.setECSPracticeNoPointsPerInputMultiplier(true);
        game.GetGroup(GameMatcher::ECSTargetHitVisual).SingleEntity()->setECSPracticeNoPointsPerInputMultiplier(true);
        game.CreateEntity()->setECSScoreErrorTutorial(true);
        AddGoalPanel(presentation, PracticeScreenOf(presentation.contexts));

        Lessons lessons(presentation, presentation.belongings.Create<OnboardHandler>(finishStep));
        lessons.AddIntro();
        if (start <= OnboardingStart::Strokes) lessons.AddStrongStrokes();
        if (start <= OnboardingStart::Points) lessons.AddPoints();
        lessons.AddMatch(match);
    });
}

}  // namespace Gameplay
