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

// The text of a key in the player's language, for widgets that templates make and that know no services. Without
// languages, as in a preview, the key.
std::string SayOnCard(Platform::Engine& engine, const std::string& key, const std::vector<std::string>& arguments = {});

// From which arena on a card is in the shop. 0 once the player has come as far.
int32_t ArenaToWaitFor(const ScreenServices& services, const Metagame::ItemConfig& item);
// How he comes by a card that he lacks: with so many trophies, or in the shop.
std::string SayHowToGet(const ScreenServices& services, const Metagame::ItemConfig& item);
// What its lock says to whoever lacks it.
std::string SayWhereToGet(Platform::Engine& engine, int32_t arenaToWaitFor);

// What the player calls the team that he plays with; it has a number until he has named it.
std::string ActiveDeckName(const ScreenServices& services);

}  // namespace Marrowvale
