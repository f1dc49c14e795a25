#include "ui/screens/hub/UIMainHubPresentRequestPool.h"

#include <algorithm>

namespace Marrowvale {

bool UIMainHubPresentRequestPool::PresentAny(std::span<const UIMainHubTrigger> triggers) {
    if (!hub) return true;
    const auto due = std::ranges::find_if(triggers, [this](UIMainHubTrigger trigger) {
        const auto step = steps.find(trigger);
        return step != steps.end() && step->second.isDue();
    });
    const bool isAnyDue = due != triggers.end();
    if (isAnyDue) {
        steps.at(*due).present(*hub);
        session.erase(*due);
    }
    rankUp.reset();
    return isAnyDue;
}

}  // namespace Marrowvale
