#pragma once

namespace Platform {
class BehaviourTypes;
}

namespace Marrowvale {

// Lets templates use the cards and all that stands on and beside them.
void AddCardWidgets(Platform::BehaviourTypes& types);

}  // namespace Marrowvale
