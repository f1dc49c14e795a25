#include "court/match/practice/PracticeManager.h"

namespace Gameplay {

Server::GameMatch PracticeManager::CreatePracticeOnboard(OnboardingMatch match) const {
    const int32_t step = services.tutorials.GetTutorialStep(Metagame::TutorialUtils::GameplayStartupTutorial);
    if (step < 0 || step > static_cast<int32_t>(OnboardingStart::ShortMatch)) return {};
    return CreateOnboarding(static_cast<OnboardingStart>(step), std::move(match));
}

Server::GameMatch PracticeManager::CreateOnboarding(OnboardingStart start, OnboardingMatch match) const {
    const auto finishStep = [&tutorials = services.tutorials](const std::string& tutorial, int32_t step,
                                                              std::function<void()> success) {
        tutorials.FinishTutorialStep(tutorial, step, std::move(success));
    };
    return Create(Onboarding(services.practice, start, finishStep, std::move(match)));
}

Server::GameMatch PracticeManager::CreatePracticeTimeTrial(std::function<void()> exit) const {
    return Create(TimeTrial(services.practice, std::move(exit)));
}

Server::GameMatch PracticeManager::Create(PresentationPart practice) const {
    // Add the practice itself as the last part, because it uses the camera, the ball and the player, which the other
    // parts create.
    PresentationParts parts = services.parts;
    parts.push_back(std::move(practice));
    return MatchManager(services.match)
        .CreatePracticeMatch(GameRemoteConfig::Stored(Marrowvale::Preferences::Of(services.match.engine)),
                             Metagame::CreateProfile(services.player, services.inventory), parts);
}

}  // namespace Gameplay
