#pragma once

#include <string>
#include <vector>

namespace Platform {
class Engine;
}

namespace Metagame {
class ItemConfig;
}

namespace Marrowvale {

struct ScreenServices;

// Returns a text in the player's language. Used by widgets that are created from view templates, because they can't
// access ScreenServices. Returns the key if no language is loaded, for example in a preview.
std::string SayOnCard(Platform::Engine& engine, const std::string& key, const std::vector<std::string>& arguments = {});

// Returns the number of the arena that the player must unlock before the shop sells this card. Returns 0 if the shop
// already sells it.
int32_t ArenaToWaitFor(const ScreenServices& services, const Metagame::ItemConfig& item);
// Returns a text that says how to get a card that the player doesn't own: by winning trophies, or in the shop.
std::string SayHowToGet(const ScreenServices& services, const Metagame::ItemConfig& item);
// Returns the short text on the lock of a card that the player doesn't own. It names the arena that unlocks the card,
// or the shop if the card is already for sale.
std::string SayWhereToGet(Platform::Engine& engine, int32_t arenaToWaitFor);

// Returns the name of the player's active deck, or a default name with the deck's number.
std::string ActiveDeckName(const ScreenServices& services);

}  // namespace Marrowvale
