#pragma once

namespace Platform {
class BehaviourTypes;
}

namespace Marrowvale {

// Lets templates use what tournaments consist of.
void AddTournamentWidgets(Platform::BehaviourTypes& types);

}  // namespace Marrowvale
