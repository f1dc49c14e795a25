#pragma once

namespace Platform {
class BehaviourTypes;
}

namespace Marrowvale {

// Registers the widgets for cards, so that view templates can use them.
void AddCardWidgets(Platform::BehaviourTypes& types);

}  // namespace Marrowvale
