#include "screens/events/bullseye/UIBullseyeNoticeViewController.h"

#include "metagame/caches/CacheCollection.h"
#include "metagame/caches/account/LifetimeEvents.h"
#include "model/text/MetagameUtil.h"
#include "platform/scene/WhileAlive.h"
#include "screens/hub/UIMainHubViewController.h"

namespace Marrowvale {

UIBullseyeNoticeViewController::UIBullseyeNoticeViewController(UIBullseyeNoticeView& view,
                                                               UIViewControllerFactory& screens,
                                                               std::function<void()> goThere)
    : PopupViewController(view), screens(screens) {
    const auto& cache = screens.services.caches.BullseyeCache;
    view.prizes->SetUp(cache);
    view.goLabel->SetText(screens.Say("tournaments_see"));
    view.go->Object().SetActive(static_cast<bool>(goThere));
    if (const auto event = cache.CurrentBullseye()) {
        view.dateTime->SetText(
            Metagame::MetagameUtil::DaysFormat(event->OpenDate(), event->CloseDate(), screens.services.texts));
        // Close the popup when its event has been replaced by the next event.
        Subscribe(view.Updated, [this, &cache, id = event->Id] {
            const auto now = cache.CurrentBullseye();
            if (now && now->Id != id) LeaveNow();
        });
    }
    Subscribe(view.close->onClick, [this] { Leave(); });
    Subscribe(view.go->onClick, [this, goThere] { Leave(goThere); });
}

UIBullseyeNoticeViewController::UIBullseyeNoticeViewController(UIBullseyeNoticeView& view,
                                                               UIViewControllerFactory& screens,
                                                               const BullseyeNoticeRequest& request)
    : UIBullseyeNoticeViewController(view, screens, request.goThere) {
    Subscribe(view.Updated, [this] { SetUpCountDown(); });
    SetUpCountDown();
}

UIBullseyeNoticeViewController::UIBullseyeNoticeViewController(UIBullseyeNoticeView& view,
                                                               UIViewControllerFactory& screens,
                                                               const BullseyeLockNoticeRequest&)
    : UIBullseyeNoticeViewController(view, screens, std::function<void()>()) {
    const auto tour = screens.services.caches.BullseyeCache.MinBullseyeTour();
    view.sentence->SetText(
        screens.Say("bullseye_notice_locked", {std::to_string(tour.MinTrophies), std::to_string(tour.TourNumber)}));
}

UIBullseyeNoticeViewController::UIBullseyeNoticeViewController(UIBullseyeNoticeView& view,
                                                               UIViewControllerFactory& screens,
                                                               const BullseyeWelcomeRequest& request)
    : UIBullseyeNoticeViewController(view, screens, Platform::WhileAlive(&request.hub, [&hub = request.hub] {
                                         hub.Presenter().GoTournament(ActivityName::BullseyeView);
                                     })) {
    const auto event = screens.services.caches.BullseyeCache.CurrentBullseye();
    const int32_t tries = event ? event->TicketsFree : 0;
    view.sentence->SetText(tries > 0 ? screens.Say("bullseye_notice_free", {std::to_string(tries)})
                                     : screens.Say("bullseye_notice_open"));
}

void UIBullseyeNoticeViewController::SetUpCountDown() {
    const ScreenServices& services = screens.services;
    const std::chrono::seconds left(services.caches.BullseyeCache.GetTeaserTimeLeft());
    const bool isOpen = left < std::chrono::seconds(1);
    TView().go->Object().SetActive(isOpen);
    if (isOpen) return TView().sentence->SetText(screens.Say("bullseye_notice_open"));
    const std::string time = Metagame::MetagameUtil::PrettyStringFromSeconds(left, services.texts);
    TView().sentence->SetText(screens.Say("bullseye_notice_opens", {screens.Say("bullseye_time_to_start", {time})}));
}

namespace {

constexpr const char* EventDisplayed = "BullseyeEventPopupDisplayed";

}  // namespace

bool ShouldShowBullseyeEvent(const ScreenServices& services) {
    const auto& cache = services.caches.BullseyeCache;
    return cache.UnlockedBullseye() && cache.CanStart() &&
           Metagame::LifetimeEvents(Preferences::Of(services.engine), *services.caches.Account)
                   .GetStringData(EventDisplayed) != cache.CurrentBullseye()->Id;
}

void SetBullseyeEventDisplayed(const ScreenServices& services) {
    Metagame::LifetimeEvents(Preferences::Of(services.engine), *services.caches.Account)
        .SetStringData(EventDisplayed, services.caches.BullseyeCache.CurrentBullseye()->Id);
}

}  // namespace Marrowvale
