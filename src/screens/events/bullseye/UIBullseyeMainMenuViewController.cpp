#include "screens/events/bullseye/UIBullseyeMainMenuViewController.h"

#include <algorithm>

#include "metagame/caches/CacheCollection.h"
#include "metagame/caches/account/LifetimeEvents.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/scene/WhileAlive.h"
#include "screens/cards/CardScreens.h"
#include "screens/events/EventScreens.h"
#include "screens/events/bullseye/BullseyeTime.h"
#include "screens/events/bullseye/UIBullseyeMatchViewController.h"
#include "screens/hub/UIMainHubViewController.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Platform::WhileAlive;

UIBullseyeMainMenuViewController::UIBullseyeMainMenuViewController(UIBullseyeMainMenuView& view,
                                                                   UIViewControllerFactory& screens,
                                                                   UIMainHubViewController& hub)
    : ViewControllerImplementation(view),
      screens(screens),
      hub(hub),
      events(screens.services.clients.CreateEventsClient()) {
    view.playLabel->SetText(screens.Say("button_play"));
    Subscribe(view.playButton->onClick, [this] { OnPlay(); });
    Subscribe(view.buyTickets->onClick, [this] { BuyTickets(); });
    Subscribe(view.help->onClick, [this] { PresentViewController(this->screens.Create(BullseyeFaqRequest())); });
    Subscribe(view.close->onClick, [this] { Back(); });
    Subscribe(view.Updated, [this] { Update(); });
    news = screens.services.caches.BullseyeCache.AddCacheObserverCallback([this](const auto&) {
        // If joining the event has failed before, try again now that the event's data has been updated, because the
        // reason might only have been a lost connection.
        if (isBlocked) isBlocked = isAsked = false;
        SetUp();
    });
}

void UIBullseyeMainMenuViewController::Present() {
    auto& cache = screens.services.caches.BullseyeCache;
    if (cache.ShouldSeeNewEvent()) cache.SetSeenNewEvent(true);
    ShowPrizes();
    SetUp();
    TView().transition->Play();
    boughtTickets = cache.AddedTickets.Add([this](int32_t count) { wantsToPlay = count >= 1; });
}

void UIBullseyeMainMenuViewController::ShowPrizes() {
    const auto& caches = screens.services.caches;
    const auto event = caches.BullseyeCache.CurrentBullseye();
    if (!event) return;
    Metagame::LifetimeEvents seen(Preferences::Of(GetEngine()), *caches.Account);
    const std::string key = "bullseye_seen_score_" + event->Id;
    TView().prizes->SetUp(caches.BullseyeCache, static_cast<int32_t>(seen.GetLongData(key)),
                          [this](const std::string& itemId) { return StringInfoOpener(screens, *this, itemId); });
    seen.SetLongData(key, event->Highscore);
}

void UIBullseyeMainMenuViewController::Activate() {
    const auto refused = [this](const std::string& code, const auto&) {
        Logger::LogWarning("Could not join the Bullseye event: {Code}", code);
        screens.services.wireframe.ShowMessage(screens.Say("bullseye_activation_failed"));
        isBlocked = true;
        SetUp();
    };
    events->BullseyeActivate(WhileAlive(this, [this] { SetUp(); }), WhileAlive(this, refused));
}

void UIBullseyeMainMenuViewController::SetUp() {
    const auto& cache = screens.services.caches.BullseyeCache;
    const auto event = cache.CurrentBullseye().value_or(Metagame::BullseyeInfo());
    TView().myticketNumber->SetText(
        screens.Say("bullseye_gameplay_tickets", {std::to_string(event.TicketsFree + event.Tickets)}));
    TView().best->SetActive(event.Highscore > 0);
    TView().highscore->SetText(std::to_string(event.Highscore));
    ShowNextPrize();
    Update();
}

void UIBullseyeMainMenuViewController::ShowNextPrize() {
    const auto& cache = screens.services.caches.BullseyeCache;
    const int32_t best = cache.CurrentBullseye().value_or(Metagame::BullseyeInfo()).Highscore;
    const auto rewards =
        cache.GameModes().empty() ? std::vector<Metagame::BullseyeRewards>() : cache.GameModes().front().Rewards;
    // Count the prizes that the high score is enough for, but that the player hasn't received yet. There can be
    // several, because a match gives at most one prize. The player can win the others in later matches.
    const auto isWaiting = [best](const auto& reward) { return reward.Score <= best && !reward.HasReceived(); };
    const auto waiting = std::ranges::count_if(rewards, isWaiting);
    const auto next = waiting > 0 ? std::ranges::find_if(rewards, isWaiting)
                                  : std::ranges::find_if(rewards, [best](const auto& r) { return r.Score > best; });
    TView().next->SetActive(next != rewards.end());
    if (next == rewards.end()) return;
    TView().missing->SetText(std::to_string(waiting > 0 ? waiting : next->Score - best));
    TView().missingLabel->SetText(screens.Say(waiting > 0 ? "bullseye_prizes_waiting" : "bullseye_points_to_go"));
    const auto prizes = PrizesOf(GetEngine(), *next);
    TView().nextPrize->SetSprite(waiting > 0 || prizes.empty() ? Platform::Ui::Of(GetEngine()).sprites.Load("gift")
                                                               : prizes.front().picture);
}

// Runs every frame, because the event might open or close while this screen is shown.
void UIBullseyeMainMenuViewController::Update() {
    const ScreenServices& services = screens.services;
    const bool isActive = services.caches.BullseyeCache.IsActive();
    TView().playButton->Object().SetActive(isActive);
    TView().tickets->SetActive(isActive);
    TView().loadingView->SetActive(services.caches.BullseyeCache.CanStart() && isAsked && !isBlocked);
    if (IsBullseyeOver(services.caches.BullseyeCache)) TView().next->SetActive(false);
    TView().time->SetText(isBlocked ? screens.Say("bullseye_locked")
                                    : BullseyeTime(services.caches.BullseyeCache, services.texts));
    // After the player has bought a ticket, start the match as soon as the popup has closed.
    if (wantsToPlay && !IsPresenting()) {
        wantsToPlay = false;
        return OnPlay();
    }
    if (services.caches.BullseyeCache.CanStart() && !std::exchange(isAsked, true)) Activate();
}

void UIBullseyeMainMenuViewController::OnPlay() {
    const auto event = screens.services.caches.BullseyeCache.CurrentBullseye().value_or(Metagame::BullseyeInfo());
    if (event.TicketsFree + event.Tickets < 1) return BuyTickets();
    if (screens.services.caches.PlayerCache.CanEnterMatchMaking()) return OpenBullseyeMatch(screens, *this);
    PresentViewController(screens.Create(NegativeGemsPopupRequest{hub}));
}

void UIBullseyeMainMenuViewController::BuyTickets() {
    if (!IsPresenting()) PresentViewController(screens.Create(BullseyeTicketsRequest{hub.Wallet()}));
}

}  // namespace Marrowvale
