#include "match/client/practice/Tutorial.h"

namespace Gameplay {

Tutorial::~Tutorial() { LeaveLessons(); }

void Tutorial::Begin(OnboardingStart start) {
    match.reset();
    LeaveLessons();
    const auto beginMatch = [this, life = std::weak_ptr(life)] {
        // Not from within the dialog that leads to it, whose world ends.
        services.coroutines.DispatchAsync(
            [this, life] {
                if (!life.expired()) BeginMatch();
            },
            0.0f);
    };
    lessons = services.practice.CreateOnboarding(
        start, {LocalMatchManager::GetShortMatchConfig().PointsToWinGame, beginMatch});
    services.wireframe.PresentViewController(PracticeScreenOf(lessons.Contexts()));
    lessons.Start();
}

void Tutorial::BeginMatch() {
    LeaveLessons();
    match = services.matches.CreateOnboardShortLocalMatch(LocalMatchManager::GetShortMatchConfig());
    match->Play(services.matchParts, [this] { services.onMatchBuilt(*match); });
}

void Tutorial::LeaveLessons() {
    if (lessons.GameLoop()) lessons.GameLoop()->Object().DestroyNow();
}

}  // namespace Gameplay
