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

UIMainHubPresentRequestPool::PopupHold UIMainHubPresentRequestPool::HoldBackPopups() {
    PopupHold hold = popupHold.lock();
    if (!hold) popupHold = hold = std::make_shared<char>();
    return hold;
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
    if (ArePopupsHeldBack()) return false;
    const bool isAnyDue = std::ranges::any_of(triggers, [this](UIMainHubTrigger trigger) { return Present(trigger); });
    rankUp.reset();
    return isAnyDue;
}

void UIMainHubPresentRequestPool::PresentAll(std::span<const UIMainHubTrigger> triggers) {
    if (!hub || ArePopupsHeldBack()) return;
    for (const UIMainHubTrigger trigger : triggers) Present(trigger);
    rankUp.reset();
}

}  // namespace Marrowvale
