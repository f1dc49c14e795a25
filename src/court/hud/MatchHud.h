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

// The services that a match's HUD needs. They must outlive the match.
struct MatchHudServices {
    Analytics::IAppAnalytics& analytics;
    const Metagame::UIItemAttributeFactory& attributes;
    const Marrowvale::Localization& texts;
};

// Creates the screen over the court with its scores, messages and stamina bars. It stays hidden until it's presented.
PresentationPart MatchHud(const MatchHudServices& services);

// Return the screen of a match, and the factory that creates its views. Both are destroyed with the match's world.
UIGameplayViewController& ScreenOf(Contexts& match);
MatchScreenFactory& ScreenFactoryOf(Contexts& match);

}  // namespace Gameplay
