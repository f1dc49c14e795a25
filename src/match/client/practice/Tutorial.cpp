/*
 * Runs the tutorial as two worlds in turn: first the lessons, then a short local match against the
 * same points goal. Begin creates the lessons and gives them a callback, which schedules
 * BeginMatch; that tears the lessons down before it builds the match. Begin may be called again,
 * as it first drops whatever is left of either world.
 */
#include "match/client/practice/Tutorial.h"

#include "gameplay/hud/MatchHud.h"
#include "gameplay/hud/UIGameplayViewController.h"
#include "gameplay/hud/practice/UIGameplayTutorialProgressView.h"
#include "gameplay/modes/onboarding/ECSTutorialProgressUpdateSystem.h"

namespace Gameplay {

Tutorial::~Tutorial() { LeaveLessons(); }

void Tutorial::Begin(OnboardingStart start) {
    match.reset();
    LeaveLessons();
    // The weak pointer expires with the tutorial, so a match that is still scheduled when the
    // tutorial is destroyed does not begin.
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
    // The screen exists as soon as CreateOnboarding returns, and is presented before the lessons
    // start to run.
    services.wireframe.PresentViewController(PracticeScreenOf(lessons.Contexts()));
    lessons.Start();
}

void Tutorial::BeginMatch() {
    LeaveLessons();
    match = services.matches.CreateOnboardShortLocalMatch(LocalMatchManager::GetShortMatchConfig());
    PresentationParts parts = services.matchParts;
    // Goes behind the other parts because ShowGoalOfMatch looks up the match's screen in the
    // contexts. It also reads match->Config(), so match has to be assigned before Play.
    parts.push_back([this](MatchPresentation& presentation) { ShowGoalOfMatch(presentation); });
    match->Play(std::move(parts), [this] { services.onMatchBuilt(*match); });
}

void Tutorial::ShowGoalOfMatch(MatchPresentation& presentation) const {
    UIGameplayViewController& screen = ScreenOf(presentation.contexts);
    constexpr Platform::Vector2 BelowScores{0.0f, -250.0f};
    const Marrowvale::Localization& texts = services.practice.Texts();
    // Passes the placeholder as its own argument, so that a text such as "Win {0} points" keeps
    // its {0} for a number to be put in later.
    const auto text = [&texts](const char* key) { return texts.GetLocalizedString(key, {"{0}"}); };
    UIGameplayTutorialProgressView& panel = AddGoalPanel(presentation, screen);
    // Moves the panel relative to where it was: from (0, -40) it would go to (0, -290).
    panel.GetRect().SetAnchoredPosition(panel.GetRect().AnchoredPosition() + BelowScores);
    panel.GoalSetup(match->Config().PointsToWinGame, text("tutorial_progress_short_match_label_single"),
                    text("tutorial_goal_points"));
    presentation.rows.Add<ECSTutorialProgressUpdateSystem>(services.practice.Analytics(), texts, presentation.contexts);
}

// Does nothing when there is no game loop, as before the first Begin, so it can be called at any
// time.
void Tutorial::LeaveLessons() {
    if (lessons.GameLoop()) lessons.GameLoop()->Object().DestroyNow();
}

}  // namespace Gameplay
