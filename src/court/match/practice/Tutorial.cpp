#include "court/match/practice/Tutorial.h"

#include "core/tasks/Singleton.h"
#include "court/hud/MatchHud.h"
#include "court/hud/MatchScreenFactory.h"
#include "court/hud/UIGameplayViewController.h"
#include "court/hud/practice/UIGameplayTutorialProgressView.h"
#include "court/hud/practice/UITutorialGameplayIntroductionViewController.h"
#include "court/modes/onboarding/ECSTutorialProgressUpdateSystem.h"
#include "court/presentation/characters/Characters.h"
#include "court/presentation/controls/CourtView.h"
#include "scene/art/ItemAssetsManager.h"
#include "ui/blur/UIBlurCamera.h"

namespace Gameplay {

namespace {

UIGameplayPlayerData Portrait(const MatchPresentation& match, const MatchPresentation::Player& player) {
    const auto& art = Metagame::ItemAssetsManager::Of(match.belongings.services.engine);
    const auto look = GetMatchOutfit(match, player);
    return {.name = player.profile->Name,
            .cheeringImage = art.GetCharacterSprite(look, Metagame::ItemAssetsManager::CharacterPose::Victory),
            .grievingImage = art.GetCharacterSprite(look, Metagame::ItemAssetsManager::CharacterPose::Defeat)};
}

}  // namespace

Tutorial::~Tutorial() { LeaveLessons(); }

void Tutorial::Begin(std::optional<OnboardingStart> start) {
    match.reset();
    LeaveLessons();
    const auto beginMatch = [this, life = std::weak_ptr(life)] {
        // Wait for the next frame, because a dialog of the exercises' world calls this function, and BeginMatch
        // destroys that world.
        services.coroutines.DispatchAsync(
            [this, life] {
                if (!life.expired()) BeginMatch();
            },
            0.0f);
    };
    const OnboardingMatch next{LocalMatchManager::GetShortMatchConfig().PointsToWinGame, beginMatch};
    lessons = start ? services.practice.CreateOnboarding(*start, next) : services.practice.CreatePracticeOnboard(next);
    services.present(PracticeScreenOf(lessons.Contexts()));
    lessons.Start();
}

void Tutorial::BeginMatch() {
    LeaveLessons();
    match = services.matches.CreateOnboardShortLocalMatch(LocalMatchManager::GetShortMatchConfig());
    PresentationParts parts = services.matchParts;
    parts.push_back([this](MatchPresentation& presentation) {
        ShowGoalOfMatch(presentation);
        AddIntroduction(presentation);
    });
    match->Build(std::move(parts), [this] {
        services.onMatchBuilt(*match);
        Introduce();
    });
}

void Tutorial::AddIntroduction(MatchPresentation& presentation) {
    const MatchBelongings& belongings = presentation.belongings;
    const Platform::Camera& camera = *Marrowvale::ServiceOf<CourtView>(belongings.services.engine).camera;
    introduction = &ScreenFactoryOf(presentation.contexts)
                        .CreateTutorialGameplayIntroductionViewController(
                            Portrait(presentation, presentation.local), Portrait(presentation, *presentation.opponent),
                            camera.Object().Get<UIBlurCamera>(),
                            belongings.assets->Config.IntermissionParameters.IntermissionDuration);
}

void Tutorial::Introduce() {
    ScreenOf(match->World().Contexts()).PresentViewController(*introduction);
    introduction->Ready([this] {
        introduction->Close();
        match->Start();
    });
}

void Tutorial::ShowGoalOfMatch(MatchPresentation& presentation) const {
    UIGameplayViewController& screen = ScreenOf(presentation.contexts);
    const Marrowvale::Localization& texts = services.practice.Texts();
    const auto text = [&texts](const char* key) { return texts.GetLocalizedString(key, {"{0}"}); };
    UIGameplayTutorialProgressView& panel = AddGoalPanel(presentation, screen);
    panel.GoalSetup(match->Config().PointsToWinGame, text("tutorial_progress_short_match_label_single"),
                    text("tutorial_goal_points"));
    presentation.rows.Add<ECSTutorialProgressUpdateSystem>(services.practice.Analytics(), texts, presentation.contexts);
}

void Tutorial::LeaveLessons() {
    if (lessons.GameLoop()) lessons.GameLoop()->Object().DestroyNow();
}

}  // namespace Gameplay
