#pragma once

#include "core/util/Localization.h"
#include "match/building/MatchPresentation.h"
#include "model/cards/attributes/UIItemAttributeFactory.h"

namespace Analytics {
class IAppAnalytics;
}
class UIGameplayViewController;
class MatchScreenFactory;

namespace Gameplay {

// The services that a match's HUD uses. They must outlive the match.
struct MatchHudServices {
    Analytics::IAppAnalytics& analytics;
    const Metagame::UIItemAttributeFactory& attributes;
    const Marrowvale::Localization& texts;
};

// Returns a function that adds the HUD to a match. The HUD shows scores, messages and stamina bars over the court. It
// stays hidden until its screen is presented.
PresentationPart MatchHud(const MatchHudServices& services);

// The next two functions return the screen of a match, and the factory that creates its views. Both are destroyed
// together with the match world.
UIGameplayViewController& ScreenOf(Contexts& match);
MatchScreenFactory& ScreenFactoryOf(Contexts& match);

}  // namespace Gameplay
