#include "screens/hub/UIMainHubPresentRequestPool.h"

#include <algorithm>

#include "screens/hub/UIMainHubViewController.h"

namespace Marrowvale {

void UIMainHubPresentRequestPool::AddStep(UIMainHubTrigger trigger, std::function<bool()> isDue,
                                          std::function<void(const UIMainHubPresenter&)> present,
                                          std::function<void()> markSeen) {
    AddStep(trigger, {std::move(isDue), [present, markSeen](UIMainHubViewController& hub) {
                          present(hub.Presenter());
                          if (markSeen) markSeen();
                      }});
}

UIMainHubPresentRequestPool::Lead UIMainHubPresentRequestPool::TakeLead() {
    Lead lead = leader.lock();
    if (!lead) leader = lead = std::make_shared<char>();
    return lead;
}

bool UIMainHubPresentRequestPool::Present(UIMainHubTrigger trigger) {
    const auto step = steps.find(trigger);
    if (step == steps.end() || !step->second.isDue()) return false;
    step->second.present(*hub);
    session.erase(trigger);
    return true;
}

bool UIMainHubPresentRequestPool::PresentAny(std::span<const UIMainHubTrigger> triggers) {
    if (!hub) return true;
    if (DoesAnotherLead()) return false;
    const bool isAnyDue = std::ranges::any_of(triggers, [this](UIMainHubTrigger trigger) { return Present(trigger); });
    rankUp.reset();
    return isAnyDue;
}

void UIMainHubPresentRequestPool::PresentAll(std::span<const UIMainHubTrigger> triggers) {
    if (!hub || DoesAnotherLead()) return;
    for (const UIMainHubTrigger trigger : triggers) Present(trigger);
    rankUp.reset();
}

}  // namespace Marrowvale
