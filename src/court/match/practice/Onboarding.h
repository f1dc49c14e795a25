#pragma once

#include "court/match/practice/PracticeParts.h"
#include "court/modes/onboarding/OnboardHandler.h"

class UIGameplayTutorialProgressView;

namespace Gameplay {

// The first lessons, one after the other in one world. Who comes back goes on where he left off.
enum class OnboardingStart : int32_t { Strokes, Points, ShortMatch };

struct OnboardingMatch {
    int32_t pointsToWin;
    // The lessons are over; their world is still there.
    std::function<void()> begin;
    bool isFull = false;  // not only to a few points
};

PresentationPart Onboarding(const PracticeServices& services, OnboardingStart start,
                            OnboardHandler::FinishTutorialStep finishStep, OnboardingMatch match);

// On the screen of a practice or a match.
UIGameplayTutorialProgressView& AddGoalPanel(MatchPresentation& match, Marrowvale::UI::ViewController& screen);

}  // namespace Gameplay
