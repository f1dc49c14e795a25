#include "screens/events/tournaments/TournamentMatchRequest.h"

#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/scene/WhileAlive.h"
#include "screens/cards/CardScreens.h"
#include "screens/cards/StringReplacement.h"
#include "screens/download/UITourLoader.h"
#include "screens/events/EventScreens.h"
#include "screens/events/tournaments/TournamentTime.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/matches/matchmaking/MatchmakingScreens.h"
#include "screens/services/MenuMusic.h"
#include "screens/shop/wallet/Payments.h"
#include "ui/blur/UILastPicture.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Platform::WhileAlive;

void TournamentMatchRequest::Play() {
    if (!isEntering) RequestMatch(false);
}

void TournamentMatchRequest::TryAgain() {
    if (isEntering || !tournament->LastBracket()) return;
    screens.services.analytics.ClickedTryAgain(*tournament);
    const auto pay = WhileAlive(&screen, [this] {
        const int32_t cost = GemCost(true);
        PayWithGems(screens, screen, hub.Wallet(),
                    {.cost = cost,
                     .location = "TournamentContinueMatch",
                     .pay = WhileAlive(&screen, [this] { RequestMatch(true); }),
                     .reason = "TournamentContinueMatch"});
    });
    screen.PresentViewController(screens.Create(TournamentTryAgainRequest{pay}));
}

int32_t TournamentMatchRequest::GemCost(bool burnWorstMatch) const {
    return burnWorstMatch ? tournament->CalculateNextMatchCost(*tournament->LastBracket()) : 0;
}

void TournamentMatchRequest::RequestMatch(bool burnWorstMatch) {
    const ScreenServices& services = screens.services;
    if (!services.caches.PlayerCache.CanEnterMatchMaking())
        return screen.PresentViewController(screens.Create(NegativeGemsPopupRequest{hub}));
    if (services.caches.PlayerInventoryCache.StringsCount() == 0) return OfferStrings(burnWorstMatch);
    const int32_t fee = tournament->League ? tournament->League->MatchRegistrationFee : 0;
    const auto convert = WhileAlive(&screen, [=, this](const CoinPayment::Missing& missing) {
        auto& analytics = screens.services.analytics;
        screens.services.clients.CreateMetagameShopClient()->ConvertGemsToPayCoins(fee, [=, &analytics] {
            analytics.ConvertedGemsToCoins(fee, missing.missingCoins, missing.gemsCost, "TournamentMatch");
        });
        OpenArena(burnWorstMatch);
    });
    PayWithCoins(screens, screen, hub.Wallet(),
                 {.cost = fee,
                  .location = "TournamentMatchEntryFee",
                  .pay = [=, this] { OpenArena(burnWorstMatch); },
                  .payWithGems = convert,
                  .otherGems = GemCost(burnWorstMatch),
                  .gemsReason = "TournamentMatchEntryFee"});
}

void TournamentMatchRequest::OfferStrings(bool burnWorstMatch) {
    const auto retry = WhileAlive(&screen, [=, this] { RequestMatch(burnWorstMatch); });
    screen.PresentViewController(screens.Create(OutOfStringsRequest{"Tournament", hub.Wallet(), retry, {}}));
}

void TournamentMatchRequest::OpenArena(bool burnWorstMatch) {
    if (std::exchange(isEntering, true)) return;
    const auto open = WhileAlive(&screen, [=, this](Platform::Scene* arena) {
        if (arena) return TakeString(burnWorstMatch);
        screens.services.wireframe.ShowMessage(screens.Say("match_connection_error"));
        isEntering = false;
    });
    UITourLoader::Load(screens, screen, tournament->Tournament.TourId, UITourLoader::TourDownloadReason::Match, open,
                       WhileAlive(&screen, [this] { isEntering = false; }));
}

// Equips another racket string if the current one has run out, then starts matchmaking.
void TournamentMatchRequest::TakeString(bool burnWorstMatch) {
    const auto change = StringReplacement::Make(screens.services, "TournamentMatchmaking auto-equip");
    if (change.ranOut.empty()) return PresentMatchmaking(burnWorstMatch, {});
    if (change.replacement.empty()) {
        isEntering = false;
        return OfferStrings(burnWorstMatch);
    }
    change.Tell(screens.services,
                WhileAlive(&screen, [=, this, ranOut = change.ranOut] { PresentMatchmaking(burnWorstMatch, ranOut); }));
}

void TournamentMatchRequest::PresentMatchmaking(bool burnWorstMatch, const std::string& replacedString) {
    const ScreenServices& services = screens.services;
    if (!tournament->LastBracket()->Round.Active()) {  // the round might have ended since the player's tap
        isEntering = false;
        return services.wireframe.ShowMessage(TournamentTime(*tournament, services.texts));
    }
    services.analytics.PressedEnterTournamentMatch(*tournament);
    PlayMusic(services.engine, Audio::MusicState::SearchingForOpponent);
    UI::UILastPicture::Keep(services.engine);
    hub.DisplayMainHub(false);
    const auto comeBack = WhileAlive(&screen, [this] {
        PlayMusic(screens.services.engine, Audio::MusicState::Events);
        hub.DisplayMainHub(true);
        hub.OpenArena();
        isEntering = false;
    });
    screen.PresentViewController(screens.Create(
        MatchmakingRequest{.tour = services.configs.TourConfig.GetTourById(tournament->Tournament.TourId),
                           .wallet = hub.Wallet(),
                           .onCancelled = comeBack,
                           .kind = TournamentMatch,
                           .burnWorstMatch = burnWorstMatch,
                           .replacedString = replacedString}));
}

}  // namespace Marrowvale
