#include "app/client/AppManager.h"

#include "app/Texts.h"
#include "core/config/BuildSettings.h"
#include "core/device/Preferences.h"
#include "core/logging/Logger.h"
#include "core/reports/GameQualityAnalytics.h"
#include "core/time/AppDateTime.h"
#include "court/match/scripted/WindowFinger.h"
#include "court/sound/menu/ButtonAudioPlayer.h"
#include "model/cards/SkinAsset.h"
#include "modules/ads/SimulatedAdNetwork.h"
#include "modules/links/ReplayLink.h"
#include "modules/notifications/Notifications.h"
#include "net/transport/KcpTransport.h"
#include "scene/arenas/ArenaScene.h"
#include "scene/art/OutfitDownloads.h"
#include "stage/Stage.h"
#include "stage/ui/Ui.h"

namespace Marrowvale {

void AppManager::OnCreated() {
    Platform::Engine& engine = GetEngine();
    GameQualityAnalytics::Instance(engine);  // creating this object starts measuring the loading time
    Net::KcpTransport::Instance(engine)->settings.conditions = options.network;
    Utils::LoadArenasAsScenes(engine);
    Platform::Device& device = Platform::Stage::Of(engine)->device;
    Platform::Stage::Of(engine)->input.multiTouch = false;
    texts = &Object().Add<LocalizationManager>();
    texts->Initialize(LocalizationManager::EnglishLangId);
    texts->LoadEnglishStrings();  // needed by the loading screen
    App::UseTexts(engine, *texts);
    Audio::ButtonAudioPlayer::Init(engine);
    sound.emplace(engine);
    preferences.emplace(*sound, Preferences::Of(engine), *texts);
    basicFactory.emplace(engine);
    keys.emplace(Platform::Ui::Of(engine).events);
    focus = device.onFocus.Add([this](bool focused) {
        if (initializer) initializer->OnApplicationFocus(focused);
    });
    initialLoader = &basicFactory->CreateLoadingViewController();
    initialLoader->PresentImplementation();

    LaunchReplayFromUrl(device.OpenedWith());
    links = device.onOpened.Add([this](const std::string& link) { LaunchReplayFromUrl(link); });
    startupBarrier = barriers.CreateTaskBarrier();
    startupBarrier->DestroyCompletionAfterExecution();
    startupBarrier->AddTask("startup_localization");
    startupBarrier->AddTask("asset_bundles");
    startupBarrier->AddCompletion([this] { StartGame(); });
    const auto loadTexts = [](AppManager& self) -> Platform::Task<> {
        co_await self.texts->LoadLanguageStrings();
        co_await self.LoadLanguage();
        self.startupBarrier->TaskDone("startup_localization");
    };
    StartRoutine(loadTexts(*this));
    StartServers();  // first, because these servers provide some of the bundles
    bundles.emplace(engine, environment);
    bundleErrors.emplace(*basicFactory, initialLoader->GetView());
    bundleFailures = bundles->EssentialFailed.Add([this](const std::string& name) {
        Logger::LogError("Cannot start without {Bundle}", name);
        const bool isTriedAnyway = name == Gameplay::AssetBundleCollection::DefaultFilename;
        bundleErrors->PresentDamagedError("asset_bundles", [this, isTriedAnyway] {
            if (!isTriedAnyway) LoadBundles();
        });
    });
    LoadBundles();
}

void AppManager::LoadBundles() {
    bundles->LoadEssentials([this] {
        bundleErrors->DismissConnectionErrorPopUp();
        OnBundlesLoaded();
        startupBarrier->TaskDone("asset_bundles");
    });
}

Platform::Task<> AppManager::LoadLanguage() {
    co_await texts->SetPreferredLanguage(preferences->GetLanguage());
    App::UseTexts(GetEngine(), *texts);
}

void AppManager::OnBundlesLoaded() {
    parameters.emplace(
        Gameplay::GameplayAssetsManager(*bundles->BundleTennisCourtPrefabs(), *bundles->BundleGameplayPrefabs()),
        *bundles->BundleGameplayParameters());
    scenePool.emplace(GetEngine());
    arenas.emplace(GetEngine(), *bundles, *scenePool,
                   bundles->BundleSharedAssets()->ReadAsset<Metagame::ArenaAssetsCollection>("ArenaAssets"));
    const auto skins = bundles->BundleSharedAssets()->ReadAsset<Metagame::SkinAssetsCollection>("SkinAssets");
    bundles->LoadCachedBundles(skins.GetSkinsBundleName());
    bundles->LoadCachedBundles({skins.SpritesBundleName});
    ServiceOf<OutfitDownloads>(GetEngine()).UseBundles(*bundles);
}

AppServices AppManager::Services() {
    Gameplay::PresentationParts parts;
    if (options.isScripted) {
        parts.push_back([seed = options.seed.value_or(1)](Gameplay::MatchPresentation& match) {
            Gameplay::AddScriptedFinger(match, seed);
        });
    }
    return {.engine = GetEngine(),
            .app = *this,
            .preferences = *preferences,
            .quality = *quality,
            .basicFactory = *basicFactory,
            .barriers = barriers,
            .keys = *keys,
            .bundles = *bundles,
            .scenePool = *scenePool,
            .parameters = *parameters,
            .environment = environment,
            .configuration = configuration,
            .arenas = *arenas,
            .texts = *texts,
            .externalRequests = externalRequests,
            .servers = servers ? &*servers : nullptr,
            .lacksServers = lacksServers,
            .findServers = firstWindow ? [this] { return FindServers(); } : std::function<bool()>(),
            .addedMatchParts = std::move(parts),
            .knowsHowToPlay = options.knowsHowToPlay};
}

// Starts a back-end and a match server in this process. If several windows of the game are open on a machine, only the
// first window starts these servers, and the others use them.
void AppManager::StartServers() {
    environment = EnvironmentData::ProductionEnv(BuildSettings::Current(), GetEngine().application.version);
    if (options.servers) return options.servers->SetAddressesIn(environment);
    if (!BuildSettings::Current().IsBackendOnThisMachine()) return;
    App::HomeServers::Settings settings{.matchSeed = options.seed, .ports = firstWindow};
    if (options.date) {
        settings.clock = [lead = *options.date - DeviceUtcNow()] { return DeviceUtcNow() + lead; };
    }
    if (options.isScripted) settings.privateFolder = GetEngine().application.dataPath / "backend";
    const EnvironmentData usual = environment;
    try {
        servers.emplace(settings);
        servers->SetAddressesIn(environment);
        firstWindow.reset();
    } catch (const App::HomeServers::ServedByOther& other) {
        if (!settings.privateFolder.empty()) throw;
        Logger::LogInfo("Another program already runs the servers: {Reason}", other.what());
        firstWindow = other.window;
        if (firstWindow) App::HomeServers::SetAddressesIn(environment, *firstWindow);
    }
    // Use the back-end's date on this device, too. Otherwise, offers in the shop might seem to have expired.
    if ((servers && options.date) || !(environment == usual))
        AppDateTime::Instance(GetEngine())->UseServer(environment.MailboxUrl);
}

bool AppManager::FindServers() {
    const EnvironmentData former = environment;
    try {
        if (!servers) StartServers();
        lacksServers = false;
    } catch (const std::exception& error) {
        Logger::LogError(error, "Cannot start the servers in this window");
        lacksServers = true;
        environment = former;
    }
    bundles->UseServer(environment);
    return servers || !(environment == former);
}

// Starts the services for graphics quality, A/B tests, ads and notifications. Ads and notifications are only simulated
// on this device: the ads are empty, and notifications never appear.
void AppManager::StartModules() {
    Platform::Engine& engine = GetEngine();
    quality.emplace(engine, QualitySettings::Device::Of(engine, Platform::Stage::Of(engine)->GraphicsDevice()),
                    [&engine](int32_t level) { UI::Framework::Of(engine).SetQualityLevel(level); });
    tests.emplace(engine);
    GoogleAdMobManager::Instance(engine)->Init(std::make_shared<SimulatedAdNetwork>(engine));
    Notifications::Instance(engine)->Initialize(
        std::make_shared<ScheduledNotifications>(),
        {{.Id = Notifications::CHANNEL_ID, .Name = "Default Game Channel", .Description = "Generic notifications"}});
}

void AppManager::StartGame() {
    StartModules();
    preferences->UpdateStatus();
    if (!preferences->SfxEnabled() && !preferences->MusicEnabled()) Platform::Stage::Of(GetEngine())->audio.Pause(true);
    initializer.emplace(Services());
    initializer->Init(initialLoader.Get());
}

void AppManager::LaunchReplayFromUrl(const std::string& url) {
    if (const auto link = ReplayLink::Parse(url)) {
        externalRequests.ReceiveReplayRequest(link->matchId, link->playerPublicId, [this] { RestartGame(false); });
    }
}

// Restarts the game in the next frame, because a restart destroys objects that might have called this function. Several
// requests in the same frame lead to a single restart.
void AppManager::RestartGame(bool clearScenePool) {
    hasToClearScenePool |= clearScenePool;
    if (!initializer || std::exchange(isRestarting, true)) return;
    externalRequests.ReplayRequestHandler->HoldRequests();  // keep links to replays until the new game can show them
    const auto restart = [](AppManager& self) -> Platform::Task<> {
        co_await self.GetEngine().NextFrame();
        self.initializer->Destroy(std::exchange(self.hasToClearScenePool, false));
        if (self.lacksServers || (self.servers && self.servers->HaveFailed())) {
            self.servers.reset();
            self.FindServers();
        }
        co_await self.LoadLanguage();
        co_await self.GetEngine().NextFrame();
        self.isRestarting = false;
        // Create the new game in the screens' root scene. In the scene of an arena, it would be destroyed together with
        // the arena.
        self.GetEngine().scenes.SetActive(UI::Framework::Of(self.GetEngine()).RootScene());
        self.initializer.emplace(self.Services());
        self.initializer->Init();
    };
    StartRoutine(restart(*this));
}

void AppManager::OnFrame() {
    if (servers) servers->Pass(GetEngine().time.unscaledDeltaTime);
    if (initializer) initializer->Update();
    keys->Update();
    const bool isPlaying = initializer && initializer->IsPlaying();
    Platform::Stage::Of(GetEngine())->device.mayRest = !isPlaying && !(servers && servers->HostMatches());
}

void AppManager::OnPause(bool paused) {
    if (initializer) initializer->OnApplicationPause(paused);
}

void AppManager::OnDestroyed() {
    if (initializer) initializer->Destroy(false);
    initializer.reset();
    servers.reset();
}

}  // namespace Marrowvale
