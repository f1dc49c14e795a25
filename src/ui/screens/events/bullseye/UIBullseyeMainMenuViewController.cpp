#include "ui/screens/events/bullseye/UIBullseyeMainMenuViewController.h"

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/scene/WhileAlive.h"
#include "ui/framework/wireframe/UITennisSceneWireframe.h"
#include "ui/screens/events/EventScreens.h"
#include "ui/screens/events/bullseye/BullseyeTime.h"
#include "ui/screens/events/bullseye/UIBullseyeMatchViewController.h"

namespace Marrowvale {

using Platform::WhileAlive;

UIBullseyeMainMenuViewController::UIBullseyeMainMenuViewController(UIBullseyeMainMenuView& view,
                                                                   UIViewControllerFactory& screens)
    : ViewControllerImplementation(view), screens(screens), events(screens.services.clients.CreateEventsClient()) {
    view.playLabel->SetText(screens.Say("button_play"));
    Subscribe(view.playButton->onClick, [this] { OnPlay(); });
    Subscribe(view.help->onClick, [this] { PresentViewController(this->screens.Create(BullseyeFaqRequest())); });
    Subscribe(view.close->onClick, [this] { Back(); });
    Subscribe(view.Updated, [this] { UpdateTime(); });
}

void UIBullseyeMainMenuViewController::Present() {
    auto& cache = screens.services.caches.BullseyeCache;
    if (cache.ShouldSeeNewEvent()) cache.SetSeenNewEvent(true);
    TView().prizes->SetUp(cache);
    SetUp();
    if (cache.CanStart()) Activate();
    TView().transition->Play();
}

void UIBullseyeMainMenuViewController::Activate() {
    const auto refused = [this](const std::string& code, const auto&) {
        Logger::LogWarning("The target event does not let the player in: {Code}", code);
        screens.services.wireframe.ShowMessage(screens.Say("bullseye_activation_failed"));
        isBlocked = true;
        SetUp();
    };
    events->BullseyeActivate(WhileAlive(this, [this] { SetUp(); }), WhileAlive(this, refused));
}

void UIBullseyeMainMenuViewController::SetUp() {
    const auto& cache = screens.services.caches.BullseyeCache;
    const auto event = cache.CurrentBullseye();
    const int32_t tickets = event ? event->TicketsFree + event->Tickets : 0;
    TView().playButton->Object().SetActive(cache.IsActive());
    TView().myticketNumber->Object().SetActive(cache.IsActive() && tickets > 0);
    TView().myticketNumber->SetText(screens.Say("bullseye_gameplay_tickets", {std::to_string(tickets)}));
    UpdateTime();
}

void UIBullseyeMainMenuViewController::UpdateTime() {
    const ScreenServices& services = screens.services;
    TView().time->SetText(isBlocked ? screens.Say("bullseye_locked")
                                    : BullseyeTime(services.caches.BullseyeCache, services.texts));
}

// Whoever has no tickets gets them on the court.
void UIBullseyeMainMenuViewController::OnPlay() {
    if (screens.services.caches.PlayerCache.CanEnterMatchMaking()) return OpenBullseyeMatch(screens);
    screens.services.wireframe.ShowMessage(screens.Say("popup_negative_gems_title"));
}

}  // namespace Marrowvale
