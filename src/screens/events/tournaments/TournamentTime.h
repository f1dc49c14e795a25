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

// What the clock over a tournament says to somebody who may sign up: how long he still can, or when.
std::string TournamentTime(const Metagame::TournamentInfo& tournament, const Localization& texts);
// And to somebody who takes part: how long his round goes on, or when it begins.
std::string TournamentTime(const Metagame::PlayerTournamentInfo& tournament, const Localization& texts);

}  // namespace Marrowvale
