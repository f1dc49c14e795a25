#pragma once

#include <optional>

#include "screens/UIViewControllerFactory.h"
#include "screens/hub/HubTabs.h"

namespace Platform {
class Scene;
}

// Functions that lead the player onto a match's court, and from there back to the hub.
namespace Marrowvale {

// Prepares an opened arena for a match. If isFlipped is true, the arena is turned around for a player on the far side.
void EnterCourt(const ScreenServices& services, Platform::Scene& arena, bool isFlipped);

// Replaces the current screens with the hub.
void GoToMainMenu(UIViewControllerFactory& screens);
// Opens the hub with the player's list of friends, where the player can answer a friend's challenge.
void GoToFriends(UIViewControllerFactory& screens);
// Opens the hub's page of events. If an event is given, also opens that event's own screen.
void GoToEvents(UIViewControllerFactory& screens, std::optional<ActivityName> activity = {});

}  // namespace Marrowvale
