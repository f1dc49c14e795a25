#include "court/hud/practice/UIPracticeEndViewController.h"
#include "court/hud/practice/UIPracticeTimeTrialView.h"
#include "court/match/practice/PracticeParts.h"
#include "court/modes/practice/Lesson.h"
#include "court/modes/practice/drills/BallMachineScripts.h"
#include "court/modes/practice/drills/GroundTargetDrills.h"
#include "ecs/generated/components/practice.h"
#include "flight/FixedStep.h"
#include "ui/views/Framework.h"

namespace Gameplay {

using Marrowvale::UI::Framework;

namespace {

constexpr float TrialSeconds = 60.0f;

UIPracticeTimeTrialView& CreatePracticeTimeTrialView(MatchPresentation& match) {
    Framework& framework = Framework::Of(match.belongings.services.engine);
    framework.Views().types.Add<TargetLevelCounts>();
    auto& view = framework.CreateView<UIPracticeTimeTrialView>("PracticeTimeTrialView");
    view.AddAsSubview(&PracticeScreenOf(match.contexts).GetView());
    view.SetupTime(TrialSeconds);
    return view;
}

}  // namespace

PresentationPart TimeTrial(const PracticeServices& services, std::function<void()> exit) {
    return Practice(services, [exit = std::move(exit)](MatchPresentation& match, const PracticeWorld& world) {
        MatchBelongings& belongings = match.belongings;
        CreateGroundTargets(world, GroundTargetFactoryTargetHitPracticeManager().GenerateNextTarget());
        PracticeBallMachineCommandsManager(match.contexts.game()).AddCommands();

        UIPracticeTimeTrialView& view = CreatePracticeTimeTrialView(match);
        const auto showResult = [&belongings, &texts = world.texts, &screen = PracticeScreenOf(match.contexts),
                                 exit](const std::vector<int32_t>& counts) {
            auto& result = Framework::Of(belongings.services.engine)
                               .Create<UIPracticeEndViewController>("PracticeEndView", texts, exit);
            belongings.Own(result.GetView().Object());
            result.SetupCounts(counts);
            screen.PresentViewController(result);
        };
        GameEntity& trial = CreatePracticeEntity(match.contexts.game());
        trial.setECSPracticeScoreOnTargetHit(true);
        trial.AddECSTimerDuration(Platform::Mathf::RoundToInt(TrialSeconds / FixedStep::Seconds()), TrialSeconds);
        trial.AddECSPracticeEndViewPresent(showResult, exit);
        trial.AddECSPracticeTimeTrialView(&view);
    });
}

}  // namespace Gameplay
