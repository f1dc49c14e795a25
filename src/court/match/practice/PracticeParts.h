#pragma once

#include "court/modes/practice/PracticeWorld.h"
#include "match/building/MatchPresentation.h"
#include "metagame/analytics/IAppAnalytics.h"

namespace Marrowvale::UI {
class ViewController;
class RegularView;
}  // namespace Marrowvale::UI

namespace Gameplay {

// The services that a practice session needs in addition to the services of its match world. They must outlive that
// world.
struct PracticeServices {
    Analytics::IAppAnalytics& analytics;
    const Marrowvale::Localization& texts;
    ITutorialScreens& screens;
};

// Practice() returns a function that adds what all exercises need, such as the ball machine, to a practice world. This
// function then calls `setUp`, which must add the exercise itself.
using SetUpPractice = std::function<void(MatchPresentation&, const PracticeWorld&)>;
PresentationPart Practice(const PracticeServices& services, SetUpPractice setUp);

// Makes the ball machine visible, in practice worlds and in Bullseye matches.
void ShowBallMachine(MatchPresentation& match);

// Returns the screen of a practice world. The caller must present it. It's destroyed with the world.
Marrowvale::UI::ViewController& PracticeScreenOf(Contexts& practice);

// Adds a practice session in which the player scores as many points as possible in a minute. `exit` must leave the
// session.
PresentationPart TimeTrial(const PracticeServices& services, std::function<void()> exit);

}  // namespace Gameplay
