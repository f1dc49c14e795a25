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

// Returns the text in the player's language. For widgets that are created from view templates, and so have no access to
// the services. Returns the key if no language is loaded, as in a preview.
std::string SayOnCard(Platform::Engine& engine, const std::string& key, const std::vector<std::string>& arguments = {});

// Returns the number of the arena that the player must unlock before the shop sells this card. Returns 0 if they
// already have.
int32_t ArenaToWaitFor(const ScreenServices& services, const Metagame::ItemConfig& item);
// Returns a text that says how to get a card that the player doesn't own: by winning trophies, or in the shop.
std::string SayHowToGet(const ScreenServices& services, const Metagame::ItemConfig& item);
// Returns the text on the lock of a card that the player doesn't own.
std::string SayWhereToGet(Platform::Engine& engine, int32_t arenaToWaitFor);

// Returns the name of the player's active deck, or a default name with the deck's number.
std::string ActiveDeckName(const ScreenServices& services);

}  // namespace Marrowvale
