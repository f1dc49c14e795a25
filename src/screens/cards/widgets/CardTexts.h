#pragma once

#include <string>
#include <vector>

namespace Platform {
class Engine;
}

namespace Marrowvale {

struct ScreenServices;

// The text of a key in the player's language, for widgets that templates make and that know no services. Without
// languages, as in a preview, the key.
std::string SayOnCard(Platform::Engine& engine, const std::string& key, const std::vector<std::string>& arguments = {});

// What the player calls the team that he plays with; it has a number until he has named it.
std::string ActiveDeckName(const ScreenServices& services);

}  // namespace Marrowvale
