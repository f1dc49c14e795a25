#include "ui/screens/hub/UIMainHubPresentRequestPool.h"

#include <algorithm>

namespace Marrowvale {

UIMainHubPresentRequestPool::Lead UIMainHubPresentRequestPool::TakeLead() {
    Lead lead = leader.lock();
    if (!lead) leader = lead = std::make_shared<char>();
    return lead;
}

bool UIMainHubPresentRequestPool::PresentAny(std::span<const UIMainHubTrigger> triggers) {
    if (!hub) return true;
    if (DoesAnotherLead()) return false;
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
