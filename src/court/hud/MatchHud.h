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

// What the screen of a match works with besides the match. All of it outlives the match.
struct MatchHudServices {
    Analytics::IAppAnalytics& analytics;
    const Metagame::UIItemAttributeFactory& attributes;
    const Marrowvale::Localization& texts;
};

// The screen over the court, with all that fills it. It stays hidden until somebody presents it.
PresentationPart MatchHud(const MatchHudServices& services);

// That of a match, and what makes all that stands on it. Both go with the match's world.
UIGameplayViewController& ScreenOf(Contexts& match);
MatchScreenFactory& ScreenFactoryOf(Contexts& match);

}  // namespace Gameplay
