#include "screens/events/bullseye/UIBullseyeSetupViewController.h"

#include <algorithm>

#include "court/sound/menu/MetagameAudioCollection.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/scene/WhileAlive.h"
#include "screens/events/EventScreens.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Platform::WhileAlive;

void UIBullseyePrize::SetPoints(int32_t number, const std::string& unit) {
    points->SetText(std::to_string(number));
    labelPoints->SetText(unit);
}

UIBullseyeSetupViewController::UIBullseyeSetupViewController(UIBullseyeSetupView& view,
                                                             UIViewControllerFactory& screens, BullseyeGames& games,
                                                             std::function<void()> close)
    : ViewControllerImplementation(view),
      screens(screens),
      services(screens.services),
      games(games),
      close(std::move(close)),
      shop(services.clients.CreateMetagameShopClient()) {
    const auto& cache = services.caches.BullseyeCache;
    const auto event = cache.CurrentBullseye();
    const int32_t best = event ? event->Highscore : 0;
    view.labelHeadline->SetText(screens.Say("bullseye_headline"));
    view.labelDisclaimer->SetText(screens.Say("bullseye_gameplay_disclaimer"));
    view.labelHighscore->SetText(
        screens.Say("practice_end_highscore", {best < 1 ? "––" : "<size=70>" + std::to_string(best) + "</size>"}));
    if (!cache.GameModes().empty()) {
        for (const auto& reward : cache.GameModes().front().Rewards) {
            view.prize->Create<UIBullseyePrize>(*view.prizeContainer)
                .SetPoints(reward.Score, screens.Say("bullseye_pts"));
        }
    }
    Subscribe(view.btPlay->onClick, [this] { Play(); });
    Subscribe(view.btSingleTry->onClick, [this] { BuyTickets(0); });
    Subscribe(view.btManyTries->onClick, [this] { BuyTickets(1); });
    Subscribe(view.btHelp->onClick, [this] { PresentViewController(this->screens.Create(BullseyeFaqRequest())); });
    view.labelCheckPrizes->SetText(screens.Say("bullseye_gameplay_check_prizes"));
    Subscribe(view.btCheckPrizes->onClick,
              [this] { PresentViewController(this->screens.Create(BullseyePrizesRequest())); });
    Subscribe(view.btExit->onClick, [this] { Back(); });
    SetupButtons();
    view.Hide();
}

void UIBullseyeSetupViewController::ShowView() {
    const auto event = services.caches.BullseyeCache.CurrentBullseye();
    const bool hasTicket = event && event->TicketsFree + event->Tickets > 0;
    if (hasTicket && !std::exchange(wasRefused, false)) return Play();
    observations.push_back(shop->AddUpdatedIapStatusObserverCallback([this](bool) { SetupButtons(); }));
    // If the match couldn't be joined, the back-end returns the ticket some seconds later. Then offer to play again.
    observations.push_back(
        services.caches.BullseyeCache.AddCacheObserverCallback([this](const auto&) { SetupButtons(); }, true));
    observations.push_back(services.caches.BullseyeCache.AddedTickets.Add([this](int32_t count) {
        if (count >= 1) Play();
    }));
    SetupButtons();
    TView().Show();
    TView().transitionEnter->Play();
}

void UIBullseyeSetupViewController::HideView() {
    observations.clear();
    TView().Hide();
}

void UIBullseyeSetupViewController::SetupButtons() {
    UIBullseyeSetupView& view = TView();
    const auto event = services.caches.BullseyeCache.CurrentBullseye();
    const int32_t free = event ? event->TicketsFree : 0, bought = event ? event->Tickets : 0;
    const bool isWaiting = shop->WaitingForIapResponse();
    const bool mayPlay = !isWaiting && free + bought > 0;
    view.playGroup->SetActive(mayPlay);
    view.purchaseGroup->SetActive(!mayPlay);
    for (const auto& button : {view.btSingleTry, view.btManyTries}) button->SetInteractable(!isWaiting);
    view.labelPlay->SetText(screens.Say("bullseye_gameplay_start"));
    view.labelTries->SetText(free > 0 ? screens.Say("bullseye_gameplay_free_trials", {std::to_string(free)})
                                      : screens.Say("bullseye_gameplay_tickets", {std::to_string(bought)}));

    const auto& packs = services.caches.BullseyeCache.TicketPacks();
    if (packs.size() < 2) return view.purchaseGroup->SetActive(false);
    const auto priceOf = [&](size_t pack) {
        return services.caches.PlayerShopCache.GetIapPrice(packs[pack].SKU, screens.Say("get"));
    };
    const auto triesOf = [&](size_t pack) {
        int32_t tries = 0;
        for (const auto& [id, sold] : services.caches.PlayerShopCache.BullseyeTickets()) {
            if (sold.BuyInfo.Sku == packs[pack].SKU) tries = sold.Reward.BullseyeTickets;
        }
        return tries == 1 ? screens.Say("bullseye_gameplay_single_try")
                          : screens.Say("bullseye_gameplay_many_tries", {std::to_string(tries)});
    };
    view.labelSingleTry->SetText(triesOf(0));
    view.labelSingleTryPrice->SetText(priceOf(0));
    view.labelManyTries->SetText(triesOf(1));
    view.labelManyTriesPrice->SetText(priceOf(1));
}

void UIBullseyeSetupViewController::BuyTickets(size_t pack) {
    if (shop->WaitingForIapResponse())
        return services.wireframe.ShowMessage(screens.Say("popup_iap_response_error_description"));
    shop->BuyItemAtLocation(services.caches.BullseyeCache.TicketPacks().at(pack).SKU, {}, WhileAlive(this, [this] {
                                services.wireframe.ShowMessage(screens.Say("popup_iap_error_description"));
                            }));
}

void UIBullseyeSetupViewController::Play() {
    const auto event = services.caches.BullseyeCache.CurrentBullseye().value_or(Metagame::BullseyeInfo());
    services.analytics.ClickedBullseyeButtonEvent(event.Id, event.MatchCount);
    HideView();
    const auto joined = [this, event](const std::string& matchId, auto&) {
        services.analytics.StartBullseyeMatchEvent(event.Id, matchId, event.MatchCount,
                                                   services.caches.PlayerCache.Trophies());
    };
    const auto failed = [this](const std::string&) {
        services.wireframe.ShowMessage(screens.Say("bullseye_match_error"));
        wasRefused = true;
        ShowView();
    };
    games.Play(WhileAlive(this, joined), WhileAlive(this, failed));
}

}  // namespace Marrowvale
