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

// Returns the countdown for players who haven't signed up: the time until registration opens, or until it closes. Once
// only the final is left, returns the time until the final starts or ends.
std::string TournamentTime(const Metagame::TournamentInfo& tournament, const Localization& texts);
// Returns the countdown for players who have signed up: the time until their round starts, or until it ends.
std::string TournamentTime(const Metagame::PlayerTournamentInfo& tournament, const Localization& texts);

}  // namespace Marrowvale
