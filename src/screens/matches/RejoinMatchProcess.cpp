#include "screens/matches/RejoinMatchProcess.h"

#include "core/device/Preferences.h"
#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "net/messages/SessionMessages.h"
#include "screens/IAppManager.h"
#include "screens/events/bullseye/UIBullseyeMatchViewController.h"
#include "screens/matches/CourtWays.h"
#include "screens/matches/PlayedDeck.h"
#include "screens/matches/UIMatchViewController.h"
#include "screens/matches/matchmaking/OnlineMatchmakingHandlers.h"
#include "screens/services/MenuMusic.h"
#include "screens/services/TourArenas.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

namespace {

constexpr const char* BullseyeMatch = "bullseyeMatch";
constexpr const char* Unreachable = "520";

}  // namespace

RejoinMatchProcess::OwnWay RejoinMatchProcess::TakeOwnWay() {
    OwnWay way = ownWay.lock();
    if (!way) ownWay = way = std::make_shared<char>();
    return way;
}

void RejoinMatchProcess::RejoinProcess(UIViewControllerFactory& screens, const Metagame::RejoinMatchInfo& match,
                                       std::function<void()> completion, ConnectionError connectionError) {
    attempt.emplace(Attempt{.screens = screens,
                            .info = match,
                            .tour = screens.services.configs.TourConfig.GetTourById(match.TourId),
                            .completion = std::move(completion),
                            .connectionError = std::move(connectionError),
                            .loading = screens.services.wireframe.ShowLoading(),
                            .popupHold = screens.services.hubRequests.HoldBackPopups()});
    match.MatchType == BullseyeMatch ? RejoinBullseye() : RejoinMatch();
}

void RejoinMatchProcess::RejoinMatch() {
    const ScreenServices& services = attempt->Services();
    const MatchKind* kind = FindMatchKind(attempt->info.MatchType);
    if (!kind || (kind->belongsToTournament && !services.caches.TournamentCache.HasSignedTournament()))
        return GiveUp(Unreachable, "Invalid match type to rejoin: " + attempt->info.MatchType + ".");
    try {
        const Metagame::RejoinMatchInfo& info = attempt->info;
        attempt->found =
            services.clients.CreateFoundMatch(info.WithKnownCards(services.configs.ItemsConfig), info.TourId, false);
    } catch (const std::exception& error) {
        return GiveUp(Unreachable, error.what());
    }
    services.arenas.Open(attempt->info.TourId, WhileTrying([this](Platform::Scene* arena) {
                             if (arena) return Connect(*arena);
                             GiveUp(Unreachable, "Load arena error in tour" + std::to_string(attempt->tour.TourNumber),
                                    "Arena Bundle Load Error");
                         }));
}

void RejoinMatchProcess::Connect(Platform::Scene& arena) {
    EnterCourt(attempt->Services(), arena, attempt->found.match.P1->PlayerId != attempt->PublicId());
    const std::function<void()> completion = attempt->completion;
    attempt->found.client->Connect(
        attempt->found.client->accessToken, {},
        WhileTrying([this](const Server::PrepareMatchMessage& message) { OnPrepared(message); }),
        WhileTrying([this](const Server::GameplayErrorMessage& error) {
            GiveUp(std::to_string(static_cast<int>(error.Code)), error.Message);
        }));
    completion();
}

void RejoinMatchProcess::OnPrepared(const Server::PrepareMatchMessage& message) {
    const ScreenServices& services = attempt->Services();
    auto& [matchmaking, client, remoteConfig] = attempt->found;
    const MatchKind& kind = *FindMatchKind(attempt->info.MatchType);
    Metagame::MatchData match = CreateOnlineMatchData(matchmaking, message, kind);
    std::map<int16_t, std::string> strings(message.ConsumableIds.begin(), message.ConsumableIds.end());
    for (auto& [player, id] : strings) {
        if (!services.configs.ItemsConfig.HasItem(id)) id.clear();  // the game no longer has this racket string
    }
    match.UpdateMatchdata(strings, {message.PackIds.begin(), message.PackIds.end()}, services.configs.ItemsConfig);
    match.RejoinMatch = true;
    client->OnLeftMatch([](const Server::LeftMatchMessage&) {});
    const std::string& publicId = attempt->PublicId();
    services.analytics.SetMatchMemory(attempt->tour.TourNumber, match.MatchId, match.Region, publicId,
                                      match.GetOpponentGameplayProfile(publicId)->PlayerId);
    const std::string& string = strings[match.GameIds().at(publicId)];
    const auto former = services.caches.PlayerInventoryCache.ActiveString();
    if (!string.empty()) services.analytics.EquippedNewCard(string, former ? former->ItemId : "", "Match init", true);
    EquipPlayedString(services, &string);
    auto& screen = UI::Framework::Of(services.engine)
                       .Create<UIMatchViewController>("MatchView", attempt->screens, kind, remoteConfig, match, *client,
                                                      [&app = services.app](bool restart) {
                                                          if (restart) app.RestartGame(true);
                                                      });
    services.wireframe.PresentViewController(screen);
    screen.Begin(std::move(client));
    attempt.reset();
}

void RejoinMatchProcess::RejoinBullseye() {
    const ScreenServices& services = attempt->Services();
    services.arenas.Open("Bullseye", WhileTrying([this, &services](Platform::Scene* arena) {
                             if (!arena) return GiveUp(Unreachable, "Load arena error in the target game");
                             EnterCourt(services, *arena, false);
                             JoinBullseye();
                         }));
}

void RejoinMatchProcess::JoinBullseye() {
    const ScreenServices& services = attempt->Services();
    const Metagame::RejoinMatchInfo& info = attempt->info;
    const auto remoteConfig = info.GameplayConfig.is_object()
                                  ? Gameplay::GameRemoteConfig::FromJson(info.GameplayConfig.as_object())
                                  : Gameplay::GameRemoteConfig::Stored(Preferences::Of(services.engine));
    auto& screen = UI::Framework::Of(services.engine)
                       .Create<UIBullseyeMatchViewController>("MatchView", attempt->screens, remoteConfig, true);
    services.wireframe.PresentViewController(screen);
    const auto joined = [this] {
        attempt->loading.End();
        attempt->popupHold.reset();
        attempt->completion();
    };
    screen.Rejoin({info.MatchId, info.Ip, static_cast<uint16_t>(info.Port), info.ProxyAddress,
                   Utils::GetWithDefault(info.MatchmakingData, "takesMatchTokens", false)},
                  WhileTrying(joined),
                  WhileTrying([this](const std::string& message) { GiveUp(Unreachable, message); }));
}

void RejoinMatchProcess::GiveUp(const std::string& code, const std::string& message, const std::string& reason) {
    const ScreenServices& services = attempt->Services();
    if (attempt->found.client) attempt->found.client->Dispose();  // don't delete it, as its callback might be running
    attempt->loading.End();
    attempt->popupHold.reset();  // let the hub open popups, because the player returns to it
    if (attempt->info.MatchType != BullseyeMatch)
        services.analytics.MatchmakingError(reason.empty() ? code : reason, message, attempt->tour.TourNumber);
    attempt->connectionError(code, message);
}

const std::string& RejoinMatchProcess::Attempt::PublicId() const { return Services().caches.PlayerCache.PublicId(); }

}  // namespace Marrowvale
