#include "ui/screens/events/UIEventsViewController.h"

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "ui/framework/wireframe/UITennisSceneWireframe.h"
#include "ui/screens/events/bullseye/BullseyeTime.h"
#include "ui/screens/events/bullseye/UIBullseyeMainMenuViewController.h"
#include "ui/screens/hub/UIMainHubViewController.h"

namespace Marrowvale {

namespace {

constexpr const char* ShownToday = "HasTodayShowActivity";

}  // namespace

UIEventsViewController::UIEventsViewController(UIEventsView& view, UIViewControllerFactory& screens,
                                               const HubPageRequest<HubTab::Events>& request)
    : ViewControllerImplementation(view),
      screens(screens),
      hub(request.hub),
      events(screens.services.clients.CreateEventsClient()),
      lifetimeEvents(Preferences::Of(GetEngine()), *screens.services.caches.Account),
      hasNews(!lifetimeEvents.IsTodayHasSeen(ShownToday, Utils::SystemClockUtil())) {
    Subscribe(view.bullseyeCard->onClick, [this] { GotoActivity(ActivityName::BullseyeView, false); });
    Subscribe(view.Updated, [this] { ShowTime(); });
    bullseye = screens.services.caches.BullseyeCache.AddCacheObserverCallback([this](const auto&) { ShowCard(); });
}

// Who has come today for the first time has not heard of the events yet.
void UIEventsViewController::Present() {
    hub.Camera().ShowEventsCamera();  // who comes from an event begins here
    if (!screens.services.caches.BullseyeCache.CurrentBullseye()) events->RefreshEvents();
    hasNews = false;
    UpdateTabBarItem();
}

bool UIEventsViewController::IsOpen() const {
    const auto& cache = screens.services.caches.BullseyeCache;
    return cache.IsAvailable() && cache.UnlockedBullseye();
}

void UIEventsViewController::GotoActivity(ActivityName activity, bool) {
    if (activity != ActivityName::BullseyeView || !IsOpen()) {
        return screens.services.wireframe.ShowMessage(screens.Say("activity_look_forward_to"));
    }
    hub.PresentViewController(
        UI::Framework::Of(GetEngine()).Create<UIBullseyeMainMenuViewController>("BullseyeMainMenuView", screens));
}

void UIEventsViewController::ShowCard() {
    TView().bullseyeLock->SetActive(!IsOpen());
    ShowTime();
    UpdateTabBarItem();
}

void UIEventsViewController::UpdateTabBarItem() {
    const auto& cache = screens.services.caches.BullseyeCache;
    auto& tab = *hub.TView().tab.at(static_cast<size_t>(HubTab::Events));
    const bool isOpen = cache.UnlockedBullseye() && (cache.CanStart() || cache.IsActive());
    const bool isFree = isOpen && cache.ShouldSeeFreeTicket();
    const bool isNews = isOpen && hasNews;
    if (!isFree && !isNews) return tab.DeactivateMessage();
    const char* news = cache.ShouldSeeLastDays() ? "bullseye_last_days" : "new_label";
    tab.ActivateMessage(screens.Say(isFree ? "bullseye_free_ticket" : news));
    if (isNews) lifetimeEvents.MarkToday(ShownToday, Utils::SystemClockUtil());
}

void UIEventsViewController::ShowTime() {
    TView().bullseyeTime->SetText(BullseyeTime(screens.services.caches.BullseyeCache, screens.services.texts));
}

}  // namespace Marrowvale
