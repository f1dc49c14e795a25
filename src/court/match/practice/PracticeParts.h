#pragma once

#include "court/modes/practice/PracticeWorld.h"
#include "match/building/MatchPresentation.h"
#include "metagame/analytics/IAppAnalytics.h"

namespace Marrowvale::UI {
class ViewController;
class RegularView;
}  // namespace Marrowvale::UI

namespace Gameplay {

// What practice works with besides its world. All of it outlives the world.
struct PracticeServices {
    Analytics::IAppAnalytics& analytics;
    const Marrowvale::Localization& texts;
    ITutorialScreens& screens;
};

// The machine and everything that all kinds of practice need. What is practised is set up at the end.
using SetUpPractice = std::function<void(MatchPresentation&, const PracticeWorld&)>;
PresentationPart Practice(const PracticeServices& services, SetUpPractice setUp);

// What shoots the balls. Other modes have one, too.
void ShowBallMachine(MatchPresentation& match);

// That of a practice world, which somebody has to present. It goes with the world.
Marrowvale::UI::ViewController& PracticeScreenOf(Contexts& practice);

// As many points as the player makes in a minute. The exit leads away from it.
PresentationPart TimeTrial(const PracticeServices& services, std::function<void()> exit);

}  // namespace Gameplay
