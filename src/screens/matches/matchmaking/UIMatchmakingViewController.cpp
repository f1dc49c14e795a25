#include "screens/matches/matchmaking/UIMatchmakingViewController.h"

#include <algorithm>

#include "core/device/Preferences.h"
#include "core/logging/Logger.h"
#include "core/net/PitayaCodes.h"
#include "core/reports/GameQualityAnalytics.h"
#include "match/data/LocalSlowdownFactorAttribute.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "model/text/MetagameUtil.h"
#include "net/client/CheatsApplier.h"
#include "net/messages/SessionMessages.h"
#include "platform/scene/WhileAlive.h"
#include "scene/art/OpponentLook.h"
#include "scene/art/OutfitDownloads.h"
#include "screens/IAppManager.h"
#include "screens/matches/CourtWays.h"
#include "screens/matches/PlayedDeck.h"
#include "screens/matches/RejoinMatchProcess.h"
#include "screens/matches/UIMatchResultView.h"
#include "screens/matches/UIMatchViewController.h"
#include "screens/matches/matchmaking/MatchmakingScreens.h"
#include "screens/services/MatchCooldown.h"
#include "screens/services/MenuMusic.h"
#include "screens/services/TourArenas.h"
#include "stage/Stage.h"
#include "ui/widgets/LocalizedText.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Platform::WhileAlive;

namespace {

// Returns the level cap for cards in the league of the player's tournament. Returns -1 if there is no cap.
int32_t CapLevelOf(const ScreenServices& services, const MatchKind& kind) {
    constexpr int32_t NoCap = -1;
    const auto tournament = services.caches.TournamentCache.SignedTournament();
    if (!kind.belongsToTournament || !tournament || !tournament->League) return NoCap;
    return services.configs.EventsConfig.GetCapLevel(tournament->League->Type);
}

}  // namespace

UIMatchmakingViewController::UIMatchmakingViewController(UIMatchmakingView& view, UIViewControllerFactory& screens,
                                                         std::unique_ptr<IUIMatchmakingHandler> newHandler,
                                                         const MatchmakingRequest& request)
    : ViewControllerImplementation(view),
      screens(screens),
      services(screens.services),
      handler(std::move(newHandler)),
      kind(request.kind),
      tour(request.tour),
      wallet(request.wallet),
      cancelCallback(request.onCancelled),
      found(request.found),
      strings(services,
              {view.consumableEquipped, view.consumableRecommended, view.consumableSecondRecommended,
               view.consumableEquipView},
              {.location = "Matchmaking view controller",
               .onMissingCoins =
                   [this](const std::string&, const auto&) {
                       services.wireframe.ShowMessage(this->screens.Say("popup_missing_gold_title"));
                   },
               .areStringsUsedUp = !request.kind.isForNothing}) {
    view.say = [&screens](const std::string& key, const std::vector<std::string>& arguments) {
        return screens.Say(key, arguments);
    };
    view.sayTime = [&texts = services.texts](std::chrono::seconds time) {
        return Metagame::MetagameUtil::SimplePrettyStringFromSeconds(time, texts);
    };
    ShowCancelling(false);
    Subscribe(view.cancelButton->onClick, [this] { Cancel(); });
    SetupPlayer();
    SetupStrings(request.replacedString);
}

UIMatchmakingViewController::~UIMatchmakingViewController() {
    isClosed = true;  // ignore the error that the client reports if it's disconnected now
    DropClient();
}

void UIMatchmakingViewController::SetupPlayer() {
    const auto& player = services.caches.PlayerCache;
    const auto& inventory = services.caches.PlayerInventoryCache;
    const int32_t cap = CapLevelOf(services, kind);
    TView().SetupPlayer({player.Name(), player.Trophies(), player.RegionId(),
                         Metagame::ItemAssetsManager::Of(GetEngine()).GetVisualItemAssets(inventory.ActiveDeck()),
                         CharacterLevel(screens, inventory.ActiveDeck().Cap(cap))});
    const auto tournament = services.caches.TournamentCache.SignedTournament();
    if (!kind.belongsToTournament || !tournament || !tournament->LastBracket()) return;
    const auto [number, last] = tournament->LastBracket()->Match();
    TView().ShowTournamentMatch(number, last,
                                cap > 0 ? screens.Say("matchmaking_level_cap", {std::to_string(cap)}) : "");
}

void UIMatchmakingViewController::SetupStrings(const std::string& replacedString) {
    // Hide the racket strings from new players, who can't choose one yet.
    if (!handler->ConsumableSuggestionEnabled()) return TView().HideStrings();
    if (kind.isForNothing) {
        // Say that this match doesn't use up the string. Otherwise, players would save their best ones.
        auto& title = *TView().consumableText->Get<LocalizedText>();
        title.key = "consumable_keep_grip";
        title.UpdateTextContent();
    }
    strings.SetupConsumableMenu(replacedString);
    Subscribe(TView().consumableButton->onClick, [this] { strings.ConsumableButtonClick(); });
}

void UIMatchmakingViewController::Present() {
    wallet.AddStaticOnView(GetView());
    if (found) return MatchFound(found->match, std::move(found->client), found->remoteConfig);
    search.push_back(handler->MatchFound.Add([this](const auto& newMatch, auto& newClient, const auto& config) {
        MatchFound(newMatch, std::move(newClient), config);
    }));
    search.push_back(handler->MatchFailed.Add([this](const std::string& code) {
        if (const auto pause = RemainingMatchCooldown(services)) return ConnectionError("matchmaking_pause", {*pause});
        // If the player's previous match is still running, the back-end refuses to search for a new one. The game then
        // restarts and takes the player back into the previous match.
        const bool hasMatch = code == Server::PitayaCodes::TemporaryRedirect;
        ConnectionError(hasMatch ? "match_still_running" : "overlay_find_match");
    }));
    search.push_back(handler->MatchCancelled.Add([this] { CloseMatchmakingView(); }));
    search.push_back(handler->CancelFailed.Add([this] {
        ShowCancelling(false);
        services.wireframe.ShowMessage(screens.Say("matchmaking_cancel_failed"));
    }));
    GameQualityAnalytics::Instance(services.engine)->StartMatchmaking();
    requestMatchStartTime = GetEngine().time.unscaledTime;
    TView().HideCancel(
        static_cast<float>(services.match.configuration.RemoteConfiguration().TimeToAllowCancelMatchmaking));
    handler->RequestMatch(WhileAlive(this, [this](float seconds) { TView().SetEstimatedTime(seconds); }));
}

void UIMatchmakingViewController::Dismiss() {
    search.clear();
    picks.End();
    wallet.RemoveFromView(GetView());
}

void UIMatchmakingViewController::Back() {
    if (strings.ConsumablesShown()) return strings.ConsumableViewClose();
    if (TView().CancelButtonVisible()) Cancel();
}

// Cancels the search. Shows that this is in progress, because the back-end may need some time to respond.
void UIMatchmakingViewController::Cancel() {
    ShowCancelling(true);
    handler->CancelMatch();
}

void UIMatchmakingViewController::ShowCancelling(bool isCancelling) {
    TView().cancelButton->SetInteractable(!isCancelling);
    TView().cancelLabel->SetText(screens.Say(isCancelling ? "matchmaking_cancelling" : "matchmaking_cancel_button"));
}

// Minimizing the game ends the search or the match. Merely losing the focus doesn't, because that often happens to
// desktop windows.
void UIMatchmakingViewController::OnApplicationPause(bool paused) {
    if (!paused) return CheckRestartGame();
    if (!client) handler->ForceCancelMatch();  // once an opponent is found, there is no search to cancel
}

void UIMatchmakingViewController::CheckRestartGame() {
    if (!std::exchange(canRestart, false)) return;
    DropClient();
    services.app.RestartGame(false);
}

void UIMatchmakingViewController::DropClient() {
    disconnection.End();
    if (!client) return;
    client->Disconnect(true);
    client->Dispose();
}

void UIMatchmakingViewController::MatchFound(const Metagame::MatchmakingData& newMatch,
                                             std::unique_ptr<Gameplay::IGameplayClient> newClient,
                                             const Gameplay::GameRemoteConfig& config) {
    matchmaking = newMatch;
    client = std::move(newClient);
    remoteConfig = config;
    CallPlayer();
    if (!kind.belongsToTournament) {
        Metagame::LocalSlowdownFactorAttribute(Preferences::Of(services.engine)).SetValue(matchmaking.SlowdownFactor());
    }
    ownWay = services.rejoin.TakeOwnWay();
    TView().HideCancelForever();
    const std::string& publicId = services.caches.PlayerCache.PublicId();
    services.analytics.SetMatchMemory(tour.TourNumber, matchmaking.MatchId, matchmaking.Region, publicId,
                                      matchmaking.GetOpponentProfile(publicId).PlayerId);
    handler->FoundMatch(matchmaking, remoteConfig);
    GameQualityAnalytics::Instance(services.engine)->EndMatchmaking();
    Connect();
}

// Alerts the player, who might have looked away while waiting for an opponent.
void UIMatchmakingViewController::CallPlayer() const {
    Platform::Device& device = Platform::Stage::Of(GetEngine())->device;
    device.CallPlayer();
    const int32_t seconds = services.match.configuration.RemoteConfiguration().VibrateOnMatchFoundAfterElapsedTime;
    if (requestMatchStartTime && GetEngine().time.unscaledTime >= *requestMatchStartTime + seconds) device.Vibrate();
}

void UIMatchmakingViewController::Connect() {
    client->OnMatchCancelled(WhileAlive(this, [this](const Server::CancelMatchMessage&) {
        handler->CanceledMatch();
        ConnectionError("match_timeout_error");
    }));
    const auto joined = [this](const Server::PrepareMatchMessage& message) {
        Joined(handler->CreateMatchData(matchmaking, message));
    };
    const auto failed = [this](const Server::GameplayErrorMessage& error) {
        JoinFailed(std::to_string(static_cast<int>(error.Code)), error.Message);
    };
    client->Connect(client->accessToken, [] {}, WhileAlive(this, joined), WhileAlive(this, failed));
}

// Shows an error if the player couldn't join the match. The client can report the same failure twice, and the second
// report is ignored.
void UIMatchmakingViewController::JoinFailed(const std::string& code, const std::string& message) {
    if (isClosed) return;
    Logger::LogError("Error on connecting to GameServer! Code: {errorCode} Msg: {errorMessage}", code, message);
    handler->FailedToEnterMatch(code, message);
    ConnectionError("match_connection_error");
}

void UIMatchmakingViewController::Joined(const Metagame::MatchData& joined) {
    match = joined;
    canRestart = true;
    handler->EnteredMatch(matchmaking);
    client->OnLeftMatch([](const Server::LeftMatchMessage&) {});
    client->OnEquipped(WhileAlive(this, [this](const Server::EquippedMessage& message) { Equipped(message); }));
    disconnection = client->OnDisconnectedHandler.Add([this] { CheckRestartGame(); });
    ShowOpponent();
}

void UIMatchmakingViewController::ShowOpponent() {
    wallet.RemoveFromView(GetView());  // the wallet would cover the opponent's head
    const Profile& opponent = matchmaking.GetOpponentProfile(services.caches.PlayerCache.PublicId());
    const int32_t capLevel = CapLevelOf(services, kind);
    const Metagame::Deck deck = PlayedDeck(opponent, services.configs.ItemsConfig).Cap(capLevel);
    const Metagame::Deck own = services.caches.PlayerInventoryCache.ActiveDeck().Cap(capLevel);
    const auto& art = Metagame::ItemAssetsManager::Of(GetEngine());
    const auto look = OpponentLook(art.GetVisualItemAssets(own), art.GetVisualItemAssets(deck), art.skins);
    // Start to download the opponent's outfit now, because the match begins within seconds.
    if (look.SkinAsset) ServiceOf<OutfitDownloads>(GetEngine()).Load(look.SkinAsset->AssetBundleName);
    const Metagame::AttributeList theirs = deck.GetDeckAttributes(services.attributes);
    // Compare the players again when the player chooses another racket string, because the string changes the player's
    // attributes.
    const auto compareAgain = [this, capLevel, theirs](const auto& inventory) {
        const Metagame::Deck now = inventory.ActiveDeck().Cap(capLevel);
        TView().statsView->SetupAttributes(now.GetDeckAttributes(services.attributes), theirs);
    };
    picks = services.caches.PlayerInventoryCache.AddCacheObserverCallback(compareAgain, true);
    TView().MatchFoundOnFindMatch(
        {opponent.Name, opponent.Trophies, opponent.Locale, look, CharacterLevel(screens, deck)}, theirs,
        own.GetDeckAttributes(services.attributes), WhileAlive(this, [this] {
            NoteLeagueRank();
            TView().MatchFoundAndStarting(match.Delay, handler->ConsumableSuggestionEnabled(),
                                          [this] { MatchStart(); });
        }));
}

void UIMatchmakingViewController::NoteLeagueRank() {
    const auto note = [&clients = services.clients](const Metagame::LeagueRankingInfo& ranking) {
        const auto own = std::ranges::find_if(ranking.Entries, &Metagame::LeaguePlayerEntry::IsPlayer);
        clients.CreateMetagameLeaguesClient()->SetOldLeagueRank(own == ranking.Entries.end() ? 0 : own->Rank);
    };
    const auto fail = [this] { services.wireframe.ShowMessage(screens.Say("popup_ranking_error_description")); };
    services.clients.CreateMetagameLeaguesClient()->GetTopnLeague(note, WhileAlive(this, fail));
}

void UIMatchmakingViewController::MatchStart() {
    strings.SetStarting();
    const auto& caches = services.caches;
    const auto string = caches.PlayerInventoryCache.ActiveString();
    client->Equipped({.MatchId = match.MatchId,
                      .AccessToken = client->accessToken,
                      .PlayerId = match.GetPlayerGameplayProfile(caches.PlayerCache.PublicId()).Id,
                      .ItemId = string ? string->ItemId : "",
                      .PackId = ""});
}

void UIMatchmakingViewController::Equipped(const Server::EquippedMessage& message) {
    if (!std::exchange(canRestart, false)) return;
    disconnection.End();
    const auto byPlayer = [](const auto& ids) {
        std::map<int16_t, std::string> result;
        for (const auto& [player, id] : ids) result[static_cast<int16_t>(player)] = id;
        return result;
    };
    match.UpdateMatchdata(byPlayer(message.PlayerItemIds), byPlayer(message.PlayerPackIds),
                          services.configs.ItemsConfig);
    EquipPlayedString(services, message.PlayerItemIds.Find(
                                    match.GetPlayerGameplayProfile(services.caches.PlayerCache.PublicId()).Id));
    const Metagame::CheatsApplier cheats(services.match.configuration);
    cheats.ApplyCheats(client->accessToken, match.MatchId, services.caches.PlayerCache.PublicId(), *client);
    LoadGameplay();
}

void UIMatchmakingViewController::LoadGameplay() {
    GameQualityAnalytics::Instance(services.engine)->StartGameLoading();
    loading = services.wireframe.ShowLoading();
    PlayMusic(services.engine, Audio::MusicState::None);
    services.arenas.Open(match.TourId, WhileAlive(this, [this](Platform::Scene* arena) {
                             if (isClosed) return;
                             if (arena) return StartMatch(*arena);
                             loading.End();
                             ConnectionError("match_connection_error");
                         }));
}

void UIMatchmakingViewController::StartMatch(Platform::Scene& arena) {
    const std::string publicId = services.caches.PlayerCache.PublicId();
    EnterCourt(services, arena, match.P1->PlayerId != publicId);
    search.clear();
    isClosed = true;
    handler->StartedMatch(match, *match.GetPlayerGameplayProfile(publicId),
                          *match.GetOpponentGameplayProfile(publicId));
    const auto built = handler->CreateMatch(remoteConfig, match, *client, [&app = services.app](bool restart) {
        if (restart) app.RestartGame(true);
    });
    services.wireframe.PresentViewController(*built.screen);
    // Hand over the connection to the match's screen, because this screen is destroyed together with the hub.
    dynamic_cast<IMatchOwner&>(*built.screen).Begin(std::move(client));
    GameQualityAnalytics::Instance(services.engine)->EndGameLoading();
}

void UIMatchmakingViewController::CloseMatchmakingView() {
    if (std::exchange(isClosed, true)) return;
    ownWay.reset();
    GameQualityAnalytics::Instance(services.engine)->CancelMatchmaking();
    search.clear();
    DropClient();
    const auto callback = std::exchange(cancelCallback, {});
    Close();
    if (callback) callback();
}

void UIMatchmakingViewController::ConnectionError(const std::string& messageKey,
                                                  const std::vector<std::string>& arguments) {
    if (isClosed) return;
    CloseMatchmakingView();
    services.wireframe.ShowMessage(screens.Say(messageKey, arguments));
}

}  // namespace Marrowvale
