#include "screens/matches/DefeatRefund.h"

#include "core/net/PitayaCodes.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "metagame/connection/IPitayaClient.h"
#include "screens/UIViewControllerFactory.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

namespace {

constexpr const char* TourToRefund = "defeatRefund";

}  // namespace

DefeatRefund::DefeatRefund(UIViewControllerFactory& screens)
    : screens(screens), events(Preferences::Of(screens.services.engine), *screens.services.caches.Account) {}

void DefeatRefund::Earn(const std::string& tourId) {
    events.SetStringData(TourToRefund, tourId);
    Claim();
}

void DefeatRefund::Claim() {
    const std::string tourId = events.GetStringData(TourToRefund);
    if (tourId.empty()) return;
    const auto claimed = [&screens = screens, events = events, tourId](const Metagame::PurchaseReward& reward) mutable {
        events.ClearEvent(TourToRefund);
        screens.services.analytics.ClaimedLoseMatchAds(tourId, reward.PackReward);
        screens.services.wireframe.ShowMessage(
            screens.Say("popup_missing_gold_description", {std::to_string(reward.PackReward.SoftCurrency)}));
    };
    // If the back-end refuses the refund, delete the stored refund, because an earlier claim might have succeeded
    // although its response was lost. After a connection error or a failure of the back-end, keep the refund and claim
    // it again later.
    const auto failed = [events = events](const std::string& code, const auto&) mutable {
        const bool isRefused = !Metagame::PitayaError::IsCode(code) && code != Server::PitayaCodes::Internal;
        if (isRefused) events.ClearEvent(TourToRefund);
    };
    screens.services.clients.CreateMetagameShopClient()->ClaimLoseMatchAdsReward(tourId, claimed, failed);
}

}  // namespace Marrowvale
