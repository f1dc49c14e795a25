#include "app/scenes/OnlineManager.h"

#include "app/scenes/ConnectionControls.h"
#include "core/device/Preferences.h"
#include "core/net/UniqueIdUtil.h"
#include "court/hud/MatchHud.h"
#include "court/hud/UIGameplayViewController.h"
#include "court/hud/connection/LagIconSystems.h"
#include "court/match/debugging/BotSkillConfigurationDebug.h"
#include "court/match/debugging/PhysicsAttributesDebugMenu.h"
#include "court/match/debugging/PhysicsStatsOverrideUtil.h"
#include "ecs/generated/components/rules.h"
#include "match/building/MatchManager.h"
#include "net/client/CheatsApplier.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/DataAsset.h"
#include "screens/matches/UIMatchViewController.h"
#include "screens/matches/matchmaking/MatchmakingScreens.h"
#include "screens/matches/matchmaking/UIMatchmakingViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

using Gameplay::GameRemoteConfig;
using Metagame::MatchmakingData;
using Metagame::MatchmakingResponse;

namespace {

std::vector<Metagame::ServerItem> DeckOfLevel(const std::vector<std::string>& ids, int32_t level,
                                              const Metagame::ItemConfigCollection& items) {
    std::vector<Metagame::ServerItem> deck;
    for (const std::string& id : ids) {
        deck.push_back({id, items.GetItemConfig(id).Type() == Metagame::ItemType::String ? 0 : level});
    }
    return deck;
}

// Receives the match that the matchmaking screen has found, and starts it.
class FoundMatchController final : public UI::ViewControllerImplementation<UI::CanvasView>, public IMatchOwner {
public:
    using Start = std::function<void(std::unique_ptr<Gameplay::IGameplayClient>)>;

    FoundMatchController(UI::CanvasView& view, UIGameplayViewController& gameplay, Start start)
        : ViewControllerImplementation(view), gameplay(gameplay), start(std::move(start)) {}

    void Present() override { PresentViewController(gameplay); }
    void Begin(std::unique_ptr<Gameplay::IGameplayClient> client) override { start(std::move(client)); }

private:
    UIGameplayViewController& gameplay;
    const Start start;
};

}  // namespace

void OnlineManager::Begin() {
    settings = Platform::LoadDataAsset<OnlineSceneSettings>(Platform::AssetsFolder() / "scenes/OnlineScene.json");
    if (!options.tourId.empty()) settings.tourId = options.tourId;
    if (options.isPlayerB) settings.playAsPlayerB = true;
    if (options.pointsToWin) settings.pointsToWinMatch = *options.pointsToWin;
    if (options.secondsOfSearch) {
        settings.emulateMatchmaking = true;
        settings.matchmakingTime = *options.secondsOfSearch;
    }
    // If the developer has chosen the skill of the opponent, don't show a search for one.
    if (GetEngine().scenes.FindFirst<Gameplay::BotSkillConfigurationDebug>()) settings.emulateMatchmaking = false;
    const Metagame::ConfigCollection& configs = Device().Configs();
    // Create a new access token each time. Otherwise, other users of this computer could join the match as this player.
    player = {App::DevelopmentPlayer::PublicId, Utils::UniqueIdUtil::Generate().ToString()};
    matches.emplace(configs.ItemsConfig, configs.BotsConfig);
    server.emplace(Device().Match(), configs, GameRemoteConfig::Stored(Preferences::Of(GetEngine())), options.seed);

    if (settings.emulateMatchmaking) {
        screens.emplace(GetEngine(), Device(), player.accessToken);
    } else {
        Device().OpenArena(settings.arena.empty() ? Device().ArenaOf(settings.tourId) : settings.arena,
                           settings.playAsPlayerB);
    }
    if (options.showsDrawings) ShowConnectionControls();
    if (options.choosesStrengths) return ChooseStrengths();
    StartMatch();
}

void OnlineManager::ShowConnectionControls() {
    const auto& view = UI::Framework::Of(GetEngine()).CreateView<App::ConnectionControls>("ConnectionControls");
    controls.push_back(view.loseClient->onClick.Add([this] { ForceClientDisconnection(); }));
    controls.push_back(view.loseServer->onClick.Add([this] { ForceServerDisconnection(); }));
    controls.push_back(view.disconnect->onClick.Add([this] { DisconnectClient(); }));
    controls.push_back(view.reconnect->onClick.Add([this] { ReconnectClient(); }));
}

void OnlineManager::ChooseStrengths() {
    using Menu = Gameplay::PhysicsAttributesDebugMenuViewController;
    UI::Framework& framework = UI::Framework::Of(GetEngine());
    framework.Views().types.Add<Gameplay::PhysicStatDebugMenuController>();
    auto& menu = framework.Create<Menu>("PhysicsAttributesDebugMenuView", Preferences::Of(GetEngine()));
    const auto play = [this, &menu](bool isChanged) {
        Device().Configuration().Set(Device().Configuration().StatsOverride, isChanged);
        menu.Close();
        StartMatch();
    };
    menu.SetSaveStatsCallback([this, play](const std::string& stats) {
        Device().Configuration().Set(Device().Configuration().StatsOverrideInfo, stats);
        play(true);
    });
    menu.SetExitCallback([play] { play(false); });
    Device().Wireframe.PresentViewController(menu);
    Device().EndLoading();
}

// Gives the player the strengths that the developer has chosen. Changes them in the match worlds of both the server and
// the client, because a match server doesn't accept strengths from a client.
void OnlineManager::ApplyStrengths(const Metagame::MatchData& match, const Server::GameMatch& built) const {
    const auto wanted = Metagame::CheatsApplier(Device().Match().configuration).MakeMessage("", "", "");
    if (!wanted.StatsOverride) return;
    const int16_t id = match.GameIds().at(player.publicId);
    for (const Server::GameMatch& world : {server->WorldOf(match.MatchId), built}) {
        if (world.GameLoop()) Gameplay::PhysicsStatsOverrideUtil::OverrideStats(world, id, wanted.StatsOverrideInfo);
    }
}

MatchmakingResponse OnlineManager::BuildMatchmakingResponse() const {
    const Metagame::ItemConfigCollection& items = Device().Configs().ItemsConfig;
    MatchmakingResponse response = MatchmakingResponse::Sample(items, player.publicId);
    MatchmakingResponse::Player &me = response.teamA[0], &bot = response.teamB[0];
    response.matchId = Utils::UniqueIdUtil::Generate().ToString();
    response.port = server->Port();
    response.slowdownFactor = settings.slowdownFactor;
    bot.botSkill = settings.botSkillLevel;
    bot.items = DeckOfLevel(settings.botDeck, settings.botDeckLevel, items);
    const auto* developer = GetEngine().scenes.FindFirst<Gameplay::BotSkillConfigurationDebug>();
    if (developer) bot.botSkill = Gameplay::BotSkillText(developer->BotSkill);
    bot.skinId = "skin-alma-night";  // so that the two players wear different outfits
    me.items = developer ? bot.items : DeckOfLevel(settings.deck, settings.deckLevel, items);
    if (settings.playAsPlayerB) std::swap(me, bot);
    // The match server uses the tour of its first player. That can be either player, so set the tour for both.
    response.tourId = me.tourId = bot.tourId = settings.tourId;
    return response;
}

void OnlineManager::StartMatch() {
    matchmakingClient = std::make_unique<Metagame::LocalMatchmakingClient>(
        GetEngine(), server->Remote(), *matches, Platform::CoroutineUtil(*this), settings.matchmakingTime, player,
        BuildMatchmakingResponse());
    matchmakingClient->pointsToWin = settings.pointsToWinMatch;
    matchmaking = std::make_unique<OnlineManagerMatchmakingHandler>(
        *matchmakingClient, settings.tourId,
        [this](const GameRemoteConfig& remoteConfig, const Metagame::MatchData& match,
               Gameplay::IGameplayClient& gameplay) { return BuildMatch(remoteConfig, match, gameplay); });
    settings.emulateMatchmaking ? PresentMatchmaking() : JoinMatch();
}

void OnlineManager::PresentMatchmaking() {
    const MatchmakingRequest request{.tour = Device().Configs().TourConfig.GetTourById(settings.tourId),
                                     .wallet = wallet,
                                     .onCancelled = [this] { StartRoutine(LeaveMatch()); }};
    matchmakingScreen = &UI::Framework::Of(GetEngine())
                             .Create<UIMatchmakingViewController>("MatchmakingView", screens->Factory(),
                                                                  std::move(matchmaking), request);
    Device().Wireframe.PresentViewController(*matchmakingScreen);
    Device().EndLoading();
}

void OnlineManager::JoinMatch() {
    matchFound = matchmaking->MatchFound.Add(
        [this](const MatchmakingData& match, auto& found, const GameRemoteConfig& remoteConfig) {
            client = std::move(found);
            OnMatchFound(match, remoteConfig);
        });
    matchmaking->RequestMatch({});
}

void OnlineManager::OnMatchFound(const MatchmakingData& match, const GameRemoteConfig& remoteConfig) {
    isClientConnected = true;
    client->OnMatchCancelled([this](const Server::CancelMatchMessage&) { StartRoutine(LeaveMatch()); });
    client->Connect(
        player.accessToken,
        [this, matchId = match.MatchId] {
            const Metagame::CheatsApplier cheats(Device().Match().configuration);
            cheats.ApplyCheats(player.accessToken, matchId, player.publicId, *client);
        },
        [this, match, remoteConfig](const Server::PrepareMatchMessage& message) {
            Device().EndLoading();
            const auto built =
                matchmaking->CreateMatch(remoteConfig, matchmaking->CreateMatchData(match, message), *client, {});
            Device().Wireframe.PresentViewController(*built.screen);
            client->SendReadyForMatch();
        },
        [](const Server::GameplayErrorMessage& error) {
            Logger::LogError("The match cannot be joined: {Error}", error.Message);
        });
}

IUIMatchmakingHandler::BuiltMatch OnlineManager::BuildMatch(const GameRemoteConfig& remoteConfig,
                                                            const Metagame::MatchData& match,
                                                            Gameplay::IGameplayClient& gameplay) {
    world = Gameplay::MatchManager(Device().Match())
                .CreateClientMatch(remoteConfig, match, gameplay, player.publicId, waitTimer,
                                   WithOptions(Device().MatchParts()));
    ApplyStrengths(match, world);
    handler = std::make_unique<Gameplay::MatchHandler>(Gameplay::MatchHandlerServices{
        .world = world,
        .publicId = player.publicId,
        .client = gameplay,
        .wireframe = Device().Wireframe,
        .connections = Device().Wireframe.connectionHandler,
        .screen = *this,
        .aftermath = aftermath,
        .monitor = monitor,
        .analytics = analytics,
        .waitTimer = waitTimer,
        .coroutines = Platform::CoroutineUtil(*this),
        .cleanup = [this] { CleanUp(); },
        .exit = [this](bool) { StartRoutine(LeaveMatch()); },
        .cancel = [this] { StartRoutine(LeaveMatch()); },
    });
    UIGameplayViewController& screen = Gameplay::ScreenOf(world.Contexts());
    screen.SetMatchHandler(handler.get());
    Gameplay::FollowLatency(world, gameplay);
    if (!settings.emulateMatchmaking) return {&screen, world};
    const auto start = [this](std::unique_ptr<Gameplay::IGameplayClient> found) {
        client = std::move(found);
        isClientConnected = true;
        client->SendReadyForMatch();
    };
    return {&UI::Framework::Of(GetEngine()).Create<FoundMatchController>("MatchView", screen, start), world};
}

void OnlineManager::ShowResults(const Gameplay::MatchResults&) {
    const auto& score =
        world.Contexts()
            .gameState()
            .GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSGameState, GameStateMatcher::ECSScore))
            .SingleEntity()
            ->eCSScore();
    Gameplay::ScreenOf(world.Contexts()).OnMatchEnded();
    int32_t own = score.ScoreTeamA, opponent = score.ScoreTeamB;
    if (settings.playAsPlayerB) std::swap(own, opponent);
    results.emplace(GetEngine(), [this] { StartRoutine(LeaveMatch()); });
    results->Show(own > opponent ? "You won" : "You lost", own, opponent);
}

Platform::Task<> OnlineManager::LeaveMatch() {
    // Wait for the next frame before destroying the client and the screen, because one of their callbacks might have
    // called this function.
    co_await GetEngine().NextFrame();
    CleanUp();
    StartMatch();
}

void OnlineManager::CleanUp() {
    results.reset();
    handler.reset();
    if (world.GameLoop()) world.GameLoop()->Object().DestroyNow();
    if (client) client->Disconnect(true);
    client.reset();
}

void OnlineManager::ForceClientDisconnection() {
    if (client) client->ForceDisconnect(true);
}

void OnlineManager::DisconnectClient() {
    if (!client) return;
    isClientConnected = false;
    client->Disconnect(true);
}

void OnlineManager::ReconnectClient() {
    if (!client) return;
    isClientConnected = true;
    client->Reconnect();
}

void OnlineManager::OnDestroyed() {
    CleanUp();
    if (matchmakingScreen) matchmakingScreen->GetView().Object().DestroyNow();
    matchmaking.reset();
    matchmakingClient.reset();
    server.reset();
}

}  // namespace Marrowvale
