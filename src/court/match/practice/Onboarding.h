#pragma once

#include "court/match/practice/PracticeParts.h"
#include "court/modes/onboarding/OnboardHandler.h"

class UIGameplayTutorialProgressView;

namespace Gameplay {

// The step of the first tutorial at which a player begins. Players who left the tutorial early continue with their
// first unfinished step. The later steps follow in the same practice world.
enum class OnboardingStart : int32_t { Strokes, Points, ShortMatch };

struct OnboardingMatch {
    int32_t pointsToWin;
    // Called when the exercises are finished. Their world still exists at that time.
    std::function<void()> begin;
    bool isFull = false;  // a full match follows, not a short one
};

PresentationPart Onboarding(const PracticeServices& services, OnboardingStart start,
                            OnboardHandler::FinishTutorialStep finishStep, OnboardingMatch match);

// Adds a panel with the current goal to the screen of a practice session or match.
UIGameplayTutorialProgressView& AddGoalPanel(MatchPresentation& match, Marrowvale::UI::ViewController& screen);

}  // namespace Gameplay
