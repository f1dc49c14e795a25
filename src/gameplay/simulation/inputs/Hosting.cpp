#include "gameplay/simulation/inputs/Hosting.h"

#include "core/config/Defines.h"

namespace Gameplay {

void Hosting::MarkActiveState(bool isActive) {
    if (HideAutoInput) return;
    if (isActive) LastInputActiveTime = now();
    const bool isDue = !isActive && now() - LastInputActiveTime >= Marrowvale::Defines::HostingCountdown;
    const bool mustSwitch = isActive ? AutoInputEnabled : !AutoInputEnabled && isDue;
    if (mustSwitch && ChangeHostingViewCallback) ChangeHostingViewCallback(!isActive);
}

}  // namespace Gameplay
