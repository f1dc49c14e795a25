#pragma once

#include <string>

namespace Marrowvale {
class Localization;
}
namespace Metagame {
class PlayerTournamentInfo;
class TournamentInfo;
}  // namespace Metagame

namespace Marrowvale {

// Returns the countdown for players who haven't signed up: how long registration is open, or when it opens.
std::string TournamentTime(const Metagame::TournamentInfo& tournament, const Localization& texts);
// Returns the countdown for players who have signed up: how long their round lasts, or when it starts.
std::string TournamentTime(const Metagame::PlayerTournamentInfo& tournament, const Localization& texts);

}  // namespace Marrowvale
