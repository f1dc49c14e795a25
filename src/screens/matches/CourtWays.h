#pragma once

#include <optional>

#include "screens/UIViewControllerFactory.h"
#include "screens/hub/HubTabs.h"

namespace Platform {
class Scene;
}

// Functions that take the player to a match, and from the court back to the hub.
namespace Marrowvale {

// Prepares an opened arena for a match, and flips it for a player on the far side.
void EnterCourt(const ScreenServices& services, Platform::Scene& arena, bool isFlipped);

// Replaces the current screens with the hub.
void GoToMainMenu(UIViewControllerFactory& screens);
// Opens the player's list of friends in the hub, because one of them has challenged the player.
void GoToFriends(UIViewControllerFactory& screens);
// Opens the hub's page of events, and then the given event, if any.
void GoToEvents(UIViewControllerFactory& screens, std::optional<ActivityName> activity = {});

}  // namespace Marrowvale
