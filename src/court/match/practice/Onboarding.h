#pragma once

#include "court/match/practice/PracticeParts.h"
#include "court/modes/onboarding/OnboardHandler.h"

class UIGameplayTutorialProgressView;

namespace Gameplay {

// The steps at which the onboarding can start, in order. Players who quit the onboarding resume it at their first
// unfinished step. The later steps follow in the same practice world.
enum class OnboardingStart : int32_t { Strokes, Points, ShortMatch };

struct OnboardingMatch {
    int32_t pointsToWin;
    // Starts the match. Called when the exercises are finished, while their world still exists.
    std::function<void()> begin;
    bool isFull = false;  // a full match follows, not a short one
};

PresentationPart Onboarding(const PracticeServices& services, OnboardingStart start,
                            OnboardHandler::FinishTutorialStep finishStep, OnboardingMatch match);

// Adds a panel with the current goal to the screen of a practice session or match.
UIGameplayTutorialProgressView& AddGoalPanel(MatchPresentation& match, Marrowvale::UI::ViewController& screen);

}  // namespace Gameplay
