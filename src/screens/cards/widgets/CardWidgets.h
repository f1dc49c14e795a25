#pragma once

namespace Platform {
class BehaviourTypes;
}

namespace Marrowvale {

// Registers the classes of cards and their parts, so that view templates can use them.
void AddCardWidgets(Platform::BehaviourTypes& types);

}  // namespace Marrowvale
