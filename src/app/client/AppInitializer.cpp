#include "app/client/AppInitializer.h"

#include "app/Address.h"
#include "app/client/PlayerPictures.h"
#include "core/config/BuildSettings.h"
#include "core/config/Defines.h"
#include "core/debug/DebugOptions.h"
#include "core/logging/Logger.h"
#include "core/net/PitayaCodes.h"
#include "core/reports/AnalyticsManager.h"
#include "core/reports/GameQualityAnalytics.h"
#include "court/hud/hints/ServeHints.h"
#include "court/match/PresentationParts.h"
#include "court/presentation/controls/CourtView.h"
#include "court/presentation/controls/StageTouchScreen.h"
#include "modules/config/RemoteConfig.h"
#include "scene/art/ItemAssetsManager.h"
#include "scene/quality/QualityUtil.h"
#include "scene/quality/ShaderVariantsWarmerUtil.h"
#include "screens/ScreenPackages.h"
#include "screens/hub/HubScreens.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/matches/CourtWays.h"
#include "screens/matches/DefeatRefund.h"
#include "screens/services/BadConnection.h"
#include "screens/services/MenuMusic.h"
#include "screens/tutorial/TutorialScreens.h"
#include "social/NakamaSessionApi.h"
#include "social/chat/ChatController.h"
#include "social/guild/GuildController.h"
#include "stage/Stage.h"

namespace Marrowvale {

using Metagame::MetagameSession;

namespace {

// Prepares the shaders while the loading screen is visible. Otherwise, the first matches would stutter.
void WarmShaders(Platform::Engine& engine, const Metagame::PlayerTutorialCache& tutorials) {
    Platform::Stage& stage = *Platform::Stage::Of(engine);
    const auto shaders = Utils::ShaderVariantsWarmerUtil::Load(stage);
    const bool hasPlayed =
        !tutorials.ShouldPlayOnboard() || tutorials.IsTutorialDone(Metagame::Tutorials::GAMEPLAY_STARTUP_TUTORIAL);
    (hasPlayed ? shaders.usual : shaders.onboardingGameplay).WarmUp(stage);
}

// Returns a function that collects query parameters about the player. The back-end uses them to choose the player's
// configuration. Several values with the same name are joined with commas.
Metagame::LoginClient::QueryParameters LoginParameters(Platform::Engine& engine) {
    return [&engine] {
        Utils::OrderedMap<std::string, std::string> parameters;
        for (const auto& [name, value] : RemoteConfig::Instance(engine)->GetQueryParameters()) {
            std::string& known = parameters[name];
            known += known.empty() ? value : "," + value;
        }
        return parameters;
    };
}

}  // namespace

AppInitializer::AppInitializer(AppServices given) : services(std::move(given)), routines(services.engine, "Routines") {}

void AppInitializer::Init(UILoadingViewController* loadingScreen) {
    wireframe.emplace(services.basicFactory, services.barriers);
    wireframe->SetAndroidInputHandler(&services.keys);
    popups.emplace(*wireframe, services.basicFactory, services.texts);
    OpenSession();
    // Report the first loading steps as completed, because the texts have already been loaded.
    for (const char* step : {"1", "1_1", "1_1_1"}) session->Services()->analytics->TutorialStepCompleted(step);
    progress = std::make_shared<UI::LoadProgressMap>();
    wireframe->Start(progress, loadingScreen);
    wireframe->ShowId(session->Services()->account->PublicId());
    wireframe->PresentLoadingView("main_menu_or_rejoin_match", BuildSettings::Current().HasSupport());
    for (const char* part : {"connect_progress", "config_progress", "main_menu_progress"}) {
        wireframe->AddLoadProgress(std::make_shared<UI::ZeroLoadProgress>(part));
    }
}

void AppInitializer::OpenSession() {
    const Platform::Application& application = services.engine.application;
    const App::Address address(services.environment.MetagameUrl);
    const Metagame::PitayaClient::Settings line{.useSsl = services.environment.UseSsl,
                                                .certificate = application.shippedPath / Defines::certificateFullPath};
    session.emplace(
        services.engine, services.configuration, services.texts,
        Metagame::ClientHandler::Program{
            .presentLoading = [this](const std::string& requester) { wireframe->PresentLoadingView(requester); },
            .dismissLoading = [this](const std::string& requester) { wireframe->DismissLoading(requester); },
            .restartGame = [this](bool clearScenePool) { services.app.RestartGame(clearScenePool); }},
        MetagameSession::Settings{
            .environmentId = services.environment.Id,
            .host = address.Host(),
            .port = address.Port(),
            .line = line,
            .configs = services.bundles.BundleSharedAssets()->ReadAsset<Metagame::DownloadableConfigsAsset>(
                "DownloadableConfigs"),
            .configFolder = application.temporaryCachePath / "configs",
            .remoteConfigParameters = LoginParameters(services.engine),
            .qualityName = [&engine = services.engine] {
                return Utils::QualityUtil::QualityName(Utils::QualityUtil::Level(engine));
            }});
    const auto& account = *session->Services();
    DebugOptions::Current().SetupMetagameClient(account.connection, account.queue);
    FollowSession();
}

void AppInitializer::FollowSession() {
    subscriptions.push_back(session->Loaded.Add([this](const auto& match) {
        runningMatch = match;
        isLineLost = false;
        looksForServers = 0;
        services.engine.application.isOutdated = false;
        session->Services()->analytics->TutorialStepCompleted("1_2");
        wireframe->AddLoadProgress(std::make_shared<UI::CompletedLoadProgress>("connect_progress"));
        wireframe->AddLoadProgress(std::make_shared<UI::CompletedLoadProgress>("config_progress"));
        wireframe->DismissLoading("metagame");
        if (!screens) return InitGame();
        mailbox->RequestMetadata();  // because the player might have taken gifts on another device
        Guild::GuildController::Instance(services.engine)->AccountLoaded();
        if (runningMatch && rejoin.LeadsTo(*runningMatch)) RejoinMatch();  // otherwise the game continues where it was
    }));
    subscriptions.push_back(session->Disconnected.Add([this] { isLineLost = true; }));
    subscriptions.push_back(session->Failed.Add([this](const auto& failure) { OnFailed(failure); }));
    subscriptions.push_back(session->Refused.Add([this](const std::string& code) {
        if (code != Server::PitayaCodes::PriceChanged) return;
        MatchWarning(Preferences::Of(services.engine), *session->Services()->account)
            .Remember(services.texts.GetLocalizedString("prices_changed"));
    }));
}

void AppInitializer::Update() {
    // If the connection has been lost, show the loading screen, but not before the player has left the current match.
    if (isLineLost && rejoin.IsEnabled()) {
        isLineLost = false;
        wireframe->PresentLoadingView("metagame");
    }
    if (!hasToConnect) return;
    if (services.lacksServers || (services.servers && services.servers->HaveFailed())) {
        hasToConnect = false;
        wireframe->connectionHandler.PresentConnectionError("servers", [this] { services.app.RestartGame(false); });
    } else if (!services.servers || services.servers->TakesMatches()) {
        hasToConnect = false;
        Connect();
    }
}

bool AppInitializer::IsPlaying() const {
    return !rejoin.IsEnabled() || ServiceOf<Gameplay::CourtView>(services.engine).camera;
}

void AppInitializer::Connect(const std::string& reason) {
    constexpr float Patience = 8.0f;
    if (!screens) {
        EndWaiting();
        waiting =
            routines.DispatchAsync([this] { badConnection = &BadConnectionPopup(wireframe->Window())(); }, Patience);
    }
    session->Connect(reason);
}

void AppInitializer::EndWaiting() {
    waiting.Stop();
    if (badConnection) badConnection->Destroy();
    badConnection = nullptr;
}

// Called when a match begins. If the connection to the back-end is down at that moment, stops reconnecting, so that no
// popup interrupts the match. The game restarts after the match and then connects again.
void AppInitializer::StopReconnecting() {
    if (session->IsUp()) return;
    EndWaiting();
    isLineLost = false;
    session->Close();
    wireframe->DismissLoading("metagame");
    wireframe->connectionHandler.DismissConnectionErrorPopUp();
}

void AppInitializer::OnFailed(const MetagameSession::Failure& failure) {
    EndWaiting();  // closes the popup about the bad connection, because another popup will say what is wrong
    if (failure.code == Server::PitayaCodes::UpgradeRequired) services.engine.application.isOutdated = true;
    const auto retry = [this](const std::string& reason) { Connect(reason); };
    if (popups->Explain(failure.code, failure.payload, *session->Services()->analytics, retry)) return;
    if (failure.reason == "kicked") return popups->TellOfOtherDevice(retry);
    // The player's own servers have ended, and only a restart of the game starts new ones.
    if (services.servers && services.servers->HaveFailed() && rejoin.IsEnabled()) {
        return wireframe->connectionHandler.PresentConnectionError("servers",
                                                                   [this] { services.app.RestartGame(false); });
    }
    if (failure.code == Server::PitayaCodes::URInvalidToken && rejoin.IsEnabled()) return OnUnknownAccount();
    constexpr int MostLooks = 20;
    if (services.findServers && looksForServers++ < MostLooks) return LookForServers(failure.reason);
    if (!rejoin.IsEnabled()) {  // keep trying silently while the player is in a match
        constexpr float Pause = 1.0f;
        waiting = routines.DispatchAsync([retry, reason = failure.reason] { retry(reason); }, Pause);
        return;
    }
    Logger::LogError("No connection to the back-end: {Code} {Reason}", failure.code, failure.reason);
    const std::string reason = failure.code.empty() ? failure.reason : failure.code;
    wireframe->connectionHandler.PresentConnectionError("metagame", [this, retry, reason] {
        looksForServers = 0;
        retry(reason);
    });
}

void AppInitializer::OnUnknownAccount() {
    Logger::LogError("The back-end doesn't know this player's account: {Code}", Server::PitayaCodes::URInvalidToken);
    // If the game is already running, somebody must have replaced the back-end's database. Restart the game, because
    // the new database might contain an account that the player used earlier.
    if (screens) return services.app.RestartGame(false);
    popups->OfferNewAccount([this](const std::string& reason) { Connect(reason); },
                            [this] {
                                session->Services()->account->StartOver();
                                services.app.RestartGame(false);
                            });
}

void AppInitializer::LookForServers(const std::string& reason) {
    constexpr float Pause = 0.25f;
    const auto look = [this, reason] {
        services.findServers() ? services.app.RestartGame(false) : session->Connect(reason);
    };
    routines.DispatchAsync(look, Pause);
}

void AppInitializer::InitGame() {
    EndWaiting();
    Platform::Engine& engine = services.engine;
    const auto& account = session->Services();
    const auto& configs = *account->caches->Configs;
    account->analytics->TutorialStepCompleted("2");
    AnalyticsManager::Instance(engine)->SetKeyValue("Trophies",
                                                    std::to_string(account->caches->PlayerCache.Trophies()));
    subscriptions.push_back(services.bundles.AssetBundleDownloaded.Add(
        [account](const auto& download) { account->analytics->AssetBundleDownloaded(download); }));
    subscriptions.push_back(services.bundles.AssetBundleDownloadError.Add(
        [account](const auto& download) { account->analytics->AssetBundleDownloadError(download); }));
    store.emplace(account);
    clients.emplace(account, Metagame::ClientFactory::Platforms{*store, platform, platform, PlayerPictures(engine)});
    regions.emplace(account, routines);
    regions->StartPinging();
    ads.emplace(account);
    mailbox.emplace(engine, services.configuration, services.environment.MailboxUrl,
                    services.texts.SelectedLanguageId());
    mailbox->Initialize();
    notifications.emplace(engine, *account->caches, services.texts);
    auto& itemAssets = Metagame::ItemAssetsManager::Of(engine);
    itemAssets.CompleteFor({account->caches->Configs, &configs.ItemsConfig});
    itemAssets.DisableTaunt = services.configuration.RemoteConfiguration().DisableTaunt;
    attributes.emplace(configs.ItemsConfig, configs.AttributesConfig, configs.SkinsConfig, services.texts);
    audio.emplace(*services.bundles.BundleAudioAssets());
    matchServices.emplace(Gameplay::MatchServices{.engine = engine,
                                                  .parameters = services.parameters,
                                                  .configuration = services.configuration,
                                                  .items = configs.ItemsConfig,
                                                  .tours = configs.TourConfig,
                                                  .touchScreen = &ServiceOf<Gameplay::StageTouchScreen>(engine),
                                                  .view = &ServiceOf<Gameplay::CourtView>(engine),
                                                  .audio = &*audio});
    Gameplay::PresentationParts matchParts =
        Gameplay::OnlineMatchParts({*account->analytics, *attributes, services.texts});
    Gameplay::PresentationParts lessonParts =
        Gameplay::LessonMatchParts({*account->analytics, *attributes, services.texts});
    for (Gameplay::PresentationParts* parts : {&matchParts, &lessonParts}) {
        parts->push_back(Gameplay::ServeHints(*account->caches));
    }
    Gameplay::PresentationParts bullseyeParts = Gameplay::BullseyeMatchParts();
    Gameplay::PresentationParts practiceParts = Gameplay::PracticeMatchParts();
    for (Gameplay::PresentationParts* parts : {&matchParts, &lessonParts, &bullseyeParts, &practiceParts}) {
        parts->insert(parts->end(), services.addedMatchParts.begin(), services.addedMatchParts.end());
    }
    silence.emplace(services.bundles, account->connection, services.configuration.RemoteConfiguration(),
                    [this](bool clearScenePool) { services.app.RestartGame(clearScenePool); });
    subscriptions.push_back(silence->Begun.Add([this] { StopReconnecting(); }));
    screens.emplace(ScreenServices{
        .engine = engine,
        .app = services.app,
        .preferences = services.preferences,
        .quality = services.quality,
        .wireframe = *wireframe,
        .basicFactory = services.basicFactory,
        .caches = *account->caches,
        .configs = configs,
        .clients = *clients,
        .texts = services.texts,
        .analytics = *account->analytics,
        .arenas = services.arenas,
        .hubRequests = hubRequests,
        .match = *matchServices,
        .attributes = *attributes,
        .ads = *ads,
        .mailbox = *mailbox,
        .environment = services.environment,
        .silence = *silence,
        .rejoin = rejoin,
        .externalRequests = services.externalRequests,
        .matchParts = std::move(matchParts),
        .lessonParts = std::move(lessonParts),
        .replayParts = Gameplay::OnlineMatchParts({silentAnalytics, *attributes, services.texts}),
        .bullseyeParts = std::move(bullseyeParts),
        .practiceParts = std::move(practiceParts),
    });
    AddScreenPackages(*screens);
    InitSocial();
    WarmShaders(engine, account->caches->TutorialCache);
    wireframe->DismissLoading("starting");
    if (account->caches->TutorialCache.HasFinishedTutorial()) {
        replays.emplace(*screens);
        services.externalRequests.ReplayRequestHandler->SetReplayHandler(*replays);
    }
    SetupDebug();
    GameQualityAnalytics::Instance(engine)->EndStartupLoading();
    ContinueInitialization();
}

void AppInitializer::SetupDebug() {
    auto& options = DebugOptions::Current();
    auto& caches = *session->Services()->caches;
    options.SetupNotifications(*notifications);
    options.SetupCaches(caches);
    options.SetupConfigs(*caches.Configs);
    options.SetupClients(clients->CreateMetagameCheatsClient(), clients->CreateMetagameShopClient(),
                         clients->CreatePlayerPassCardClient(), clients->CreateTourRankClient());
    options.SetupCallbacks([&app = services.app](bool clearScenePool) { app.RestartGame(clearScenePool); });
    options.SetupViewControllerDependencies(*screens, *wireframe);
}

void AppInitializer::InitSocial() {
    const auto& account = session->Services();
    NakamaSessionApi& social = *NakamaSessionApi::Instance(services.engine);
    social.SetEnvironment(services.environment);
    account->socialUserId = [&social] { return social.Uid(); };
    Guild::GuildController::Instance(services.engine)
        ->Init(account->caches, clients->CreateMetagameGuildClient(),
               [this](const std::string& key) { wireframe->ShowMessage(services.texts.GetLocalizedString(key)); });
    const auto authenticate = [](NakamaSessionApi& api, std::string authId) -> Platform::Task<> {
        co_await api.Authenticate(std::move(authId));
    };
    social.StartRoutine(authenticate(social, account->account->NakamaAuthId()));
    Chat::ChatController::Instance(services.engine)->Init();
}

// Sends new players to the lessons first, even if they could rejoin a match. Skips the lessons if `knowsHowToPlay` is
// set.
void AppInitializer::ContinueInitialization() {
    const auto tutorials = clients->CreateTutorialClient();
    if (!tutorials->FinishedOnboarding()) {
        if (!services.knowsHowToPlay) {
            return wireframe->PresentViewController(
                screens->Create(NewPlayerRequest{[this] { GoToMainMenu(*screens); }}));
        }
        constexpr int32_t LastStep = 2;
        tutorials->FinishTutorialStep(Metagame::TutorialUtils::GameplayStartupTutorial, LastStep);
    }
    DefeatRefund(*screens).Claim();
    if (runningMatch && rejoin.IsEnabled()) return RejoinMatch();
    if (replays && services.externalRequests.ReplayRequestHandler->HasPendingReplay()) return PlayPendingReplay();
    GotoMenu();
}

void AppInitializer::RejoinMatch() {
    const auto failed = [this](const std::string& reason, const std::string& message) {
        Logger::LogError("RejoinMatch failed for {Reason}:{Message}", reason, message);
        wireframe->ShowMessage(services.texts.GetLocalizedString("match_connection_error"));
        GotoMenu();
    };
    const auto done = [this] { wireframe->DismissLoading("main_menu_or_rejoin_match"); };
    rejoin.RejoinProcess(*screens, *std::exchange(runningMatch, {}), done, failed);
}

void AppInitializer::PlayPendingReplay() {
    const UI::Loading loading = wireframe->ShowLoading();
    wireframe->DismissLoading("main_menu_or_rejoin_match");
    services.externalRequests.ReplayRequestHandler->PlayPendingReplay([this, loading] {
        wireframe->PresentLoadingView("main_menu_or_rejoin_match");
        loading.End();
        GotoMenu();
    });
}

void AppInitializer::GotoMenu() {
    PlayMusic(services.engine, Audio::MusicState::MainMenu);
    wireframe->PresentViewController(screens->Create(MainHubRequest()));
}

void AppInitializer::OnApplicationPause(bool paused) {
    wireframe->OnApplicationPause(paused);
    session->OnApplicationPause(paused);
    if (notifications) notifications->OnApplicationPause(paused);
}

// Ends this run of the game. Keeps all objects that the screens still need, because the engine doesn't destroy the
// screens until the end of the frame.
void AppInitializer::Destroy(bool clearScenePool) {
    DebugOptions::Current() = {};
    EndWaiting();
    wireframe->Destroy();
    rejoin.Cancel();
    if (clearScenePool) services.scenePool.Dispose();
    subscriptions.clear();
    hasToConnect = isLineLost = false;
    if (auto* guild = Guild::GuildController::Instance(services.engine)) guild->End();  // null at the program's end
    session->Close();
    if (regions) regions->Dispose();
    routines.Destroy();
    mailbox.reset();
    PlayMusic(services.engine, Audio::MusicState::None);
}

}  // namespace Marrowvale
