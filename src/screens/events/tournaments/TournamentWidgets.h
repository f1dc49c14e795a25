#pragma once

namespace Platform {
class BehaviourTypes;
}

namespace Marrowvale {

// Registers the widgets that the view templates of tournaments use.
void AddTournamentWidgets(Platform::BehaviourTypes& types);

}  // namespace Marrowvale
