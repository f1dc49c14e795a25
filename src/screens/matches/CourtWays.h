#pragma once

#include <optional>

#include "screens/UIViewControllerFactory.h"
#include "screens/hub/HubTabs.h"

namespace Platform {
class Scene;
}

// Where a player goes for a match, and when he leaves the court.
namespace Marrowvale {

// An arena that has been opened becomes the place of a match, turned for whoever plays on the far side.
void EnterCourt(const ScreenServices& services, Platform::Scene& arena, bool isFlipped);

// The hub comes in place of the screens that are there.
void GoToMainMenu(UIViewControllerFactory& screens);
// To his friends, of whom one wants to play against him.
void GoToFriends(UIViewControllerFactory& screens);
// To the page of the events, and on to one of them.
void GoToEvents(UIViewControllerFactory& screens, std::optional<ActivityName> activity = {});

}  // namespace Marrowvale
