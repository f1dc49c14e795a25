/*
 * Builds the presentation that the kinds of practice share: an empty screen, the ball machine, the
 * visuals of targets and hits, and the systems that run them. Practice returns a part that does
 * this once it is given a match, and lets a setUp function add what is special to one kind.
 * Objects are handed to the match's belongings, and the systems find them through entities in the
 * contexts. PracticeScreenOf later finds the screen in the same way.
 */
#include "match/client/practice/PracticeParts.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/practice.h"
#include "gameplay/court/MatchObjects.h"
#include "gameplay/court/surroundings/BallMachineController.h"
#include "gameplay/court/targets/GroundTargetVisualController.h"
#include "gameplay/court/targets/TargetHitVisualController.h"
#include "gameplay/modes/onboarding/ECSSequenceSystems.h"
#include "gameplay/modes/practice/ECSPracticeSystems.h"
#include "gameplay/modes/practice/machine/ECSBallMachineSystems.h"
#include "gameplay/modes/practice/rounds/PracticeStrokes.h"
#include "ui/framework/views/CanvasView.h"
#include "ui/framework/views/Framework.h"

namespace Gameplay {

namespace {

// Empty, until a kind of practice puts something there.
class PracticeScreen final : public Marrowvale::UI::ViewControllerImplementation<Marrowvale::UI::CanvasView> {
public:
    using ViewControllerImplementation::ViewControllerImplementation;
};

// Makes the screen known in two ways: through an entity, where PracticeScreenOf looks for it, and
// through SetScreen, for the tutorial screens.
void AddScreen(MatchPresentation& match, ITutorialScreens& screens) {
    auto& screen =
        Marrowvale::UI::Framework::Of(match.belongings.services.engine).Create<PracticeScreen>("MatchView");
    // Ties the life of the view's object to the match, as the screen is created by the framework
    // and not by CreateMatchObject.
    match.belongings.Own(screen.GetView().Object());
    match.contexts.game().CreateEntity()->AddECSViewController(&screen);
    screens.SetScreen(screen);
}

// Gives a body to a machine that exists already as an entity. The entity must have its position by
// now, because it is read without a check.
void ShowMachine(MatchPresentation& match) {
    auto& machine = CreateMatchObject<BallMachineController>(match.belongings, "BallMachine");
    GameEntity* entity = match.contexts.game().GetGroup(GameMatcher::ECSBallMachine).SingleEntity();
    machine.Object().transform.SetPosition(entity->eCSPosition().Position);
    // The direction is fixed and does not come from the entity; only the position does.
    machine.Object().transform.SetRotation(Platform::Quaternion::LookRotation(Platform::Vector3::Back));
    // Links the entity back to the object and its controller, so that systems which hold the
    // entity can reach both.
    entity->AddECSRootTransform(&machine.Object());
    entity->AddECSBallMachineVisual(&machine);
}

// Comes last in the part, when the screen, the machine and the practice's own set-up are in place.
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

// The services and setUp are stored in the returned function, since it runs after this call has
// ended.
PresentationPart Practice(const PracticeServices& services, SetUpPractice setUp) {
    return [services, setUp = std::move(setUp)](MatchPresentation& match) {
        MatchBelongings& belongings = match.belongings;
        AddScreen(match, services.screens);
        ShowMachine(match);
        match.contexts.game().CreateEntity()->AddECSTargetHitVisual(
            &CreateMatchObject<TargetHitVisualController>(belongings, "TargetHitVisual"));

        // Holds references to the belongings and the texts, so it must not outlive them. It is
        // stored in the world, which the belongings themselves keep. Each call makes a new target
        // object.
        const auto createTarget = [&belongings, &texts = services.texts](const GroundTargetParams& target) {
            auto& visual = CreateMatchObject<GroundTargetVisualController>(belongings, "GroundTarget");
            visual.SetupWithParameters(target, texts);
            return Platform::Ref<IGroundTarget>(&visual);
        };
        // Kept by the belongings and not as a local variable, because setUp and the systems are
        // given this world and go on working after the part has returned.
        const auto& world = belongings.Keep<PracticeWorld>(
            PracticeWorld{match.contexts, belongings.assets->Config, services.analytics, services.texts, services.screens,
                          Marrowvale::Preferences::Of(belongings.services.engine), createTarget});
        // Runs before the shared systems are added, so rows that setUp adds come ahead of them,
        // and entities it creates are there when they are constructed.
        setUp(match, world);
        AddPracticeSystems(match, world);
    };
}

// Works only after AddScreen has run for these contexts, and relies on a single entity with a view
// controller in them. The result is a reference to a screen that goes with the match.
Marrowvale::UI::ViewController& PracticeScreenOf(Contexts& practice) {
    return *practice.game().GetGroup(GameMatcher::ECSViewController).SingleEntity()->eCSViewController().Value;
}

}  // namespace Gameplay
