#include "ui/screens/events/UIEventsViewController.h"

#include "ui/screens/ScreenPackages.h"
#include "ui/screens/events/BullseyeTime.h"
#include "ui/screens/events/UIBullseyeMainMenuViewController.h"

namespace Marrowvale {

UIEventsViewController::UIEventsViewController(UIEventsView& view, UIViewControllerFactory& screens, UIMainHubViewController& hub)
    : ViewControllerImplementation(view), screens(screens), hub(hub), events(screens.services.clients.CreateEventsClient()) {
    Subscribe(view.bullseyeCard->onClick, [this] { GotoActivity(ActivityName::BullseyeView, false); });
    Subscribe(view.Updated, [this] { ShowTime(); });
    bullseye = screens.services.caches.BullseyeCache.AddCacheObserverCallback([this](const auto&) { ShowCard(); });
}

// Who has come today for the first time has not heard of the events yet.
void UIEventsViewController::Present() {
    if (!screens.services.caches.BullseyeCache.CurrentBullseye()) events->RefreshEvents();
}

bool UIEventsViewController::IsOpen() const {
    const auto& cache = screens.services.caches.BullseyeCache;
    return cache.IsAvailable() && cache.UnlockedBullseye();
}

void UIEventsViewController::GotoActivity(ActivityName activity, bool) {
    if (activity != ActivityName::BullseyeView || !IsOpen()) {
        return screens.services.wireframe.ShowMessage(screens.Say("activity_look_forward_to"));
    }
    hub.PresentViewController(UI::Framework::Of(GetEngine())
                                  .Create<UIBullseyeMainMenuViewController>("BullseyeMainMenuView", screens));
}

void UIEventsViewController::ShowCard() {
    TView().bullseyeLock->SetActive(!IsOpen());
    ShowTime();
    const auto& cache = screens.services.caches.BullseyeCache;
    auto& tab = *hub.TView().tab.at(static_cast<size_t>(HubTab::Events));
    if (cache.ShouldSeeFreeTicket() && (cache.CanStart() || cache.IsActive())) {
        tab.ActivateBadge(std::to_string(cache.CurrentBullseye()->TicketsFree), UIMainHubTabBarItemView::BadgeType::Green);
    } else {
        tab.DeactivateBadge();
    }
}

void UIEventsViewController::ShowTime() {
    TView().bullseyeTime->SetText(BullseyeTime(screens.services.caches.BullseyeCache, screens.services.texts));
}

void AddEventScreens(UIViewControllerFactory& screens) {
    UI::Framework::Of(screens.services.engine).Views().types.Add<UIBullseyeMainMenuCell, UIBullseyeMainMenuPrize>();
    using Request = HubPageRequest<HubTab::Events>;
    screens.Add<Request>([](auto& factory, const Request& request) -> UI::TabBarItemViewController& {
        return UI::Framework::Of(factory.services.engine)
            .template Create<UIEventsViewController>("EventsView", factory, request.hub);
    });
}

}  // namespace Marrowvale
