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

// Returns the countdown for players who haven't signed up. It says how long registration is open, or when it opens.
// Once only the final is left, it says when the final starts or ends.
std::string TournamentTime(const Metagame::TournamentInfo& tournament, const Localization& texts);
// Returns the countdown for players who have signed up. It says when their round starts, or how long it still lasts.
std::string TournamentTime(const Metagame::PlayerTournamentInfo& tournament, const Localization& texts);

}  // namespace Marrowvale
