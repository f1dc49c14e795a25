#pragma once

#include <optional>

#include "app/client/AppInitializer.h"
#include "app/client/SoundSwitches.h"
#include "app/scenes/DevelopmentScene.h"
#include "modules/config/ABTest.h"
#include "modules/config/QualitySettings.h"
#include "modules/settings/AppPreferences.h"

namespace Marrowvale {

// The root object of the game. Loads the texts and the essential asset bundles in parallel, then starts the game. Also
// restarts the game on request.
class AppManager final : public Platform::Behaviour, public IAppManager {
public:
    explicit AppManager(const App::SceneOptions& options) : options(options) {}

    void RestartGame(bool clearScenePool) override;
    // Returns the running game, or null until the texts and the bundles have been loaded.
    AppInitializer* Initializer() { return initializer ? &*initializer : nullptr; }

    void OnCreated() override;
    void OnFrame() override;
    void OnPause(bool paused) override;
    void OnDestroyed() override;

private:
    // Loads the texts of the language that the player has chosen.
    Platform::Task<> LoadLanguage();
    // Loads the bundles that the game can't run without. If one is missing or damaged, the player can try again.
    void LoadBundles();
    void OnBundlesLoaded();
    void StartGame();
    // If a link from outside the game leads to a replay, shows that replay. Ignores all other links.
    void LaunchReplayFromUrl(const std::string& url);
    void StartModules();
    void StartServers();
    // Starts the servers in this window, or finds another window that runs them. Called when the servers of another
    // window can't be reached, because that window might have been closed, or when this window's own servers have
    // failed. Returns true if the game can use other servers now.
    bool FindServers();
    AppServices Services();

    const App::SceneOptions options;
    Utils::ReleaseRuntimeConfigurationUtil configuration;
    TaskBarrierFactory barriers;
    LocalizationManager* texts = nullptr;  // destroyed together with this object
    std::optional<SoundSwitches> sound;
    std::optional<AppPreferences> preferences;
    std::optional<QualitySettings> quality;
    std::optional<ABTest> tests;
    std::unique_ptr<ITaskBarrier> startupBarrier;
    std::optional<UIBasicViewControllerFactory> basicFactory;
    std::optional<Utils::KeyInputHandler> keys;
    Utils::ExternalRequestHandler externalRequests;
    Platform::Subscription focus, links;
    Platform::Ref<UILoadingViewController> initialLoader;

    std::optional<Gameplay::AssetBundleLibrary> bundles;
    std::optional<UIConnectionUIHandler> bundleErrors;
    Platform::Subscription bundleFailures;
    std::optional<Gameplay::ScenePool> scenePool;
    std::optional<Gameplay::GameplayParametersManager> parameters;
    std::optional<TourArenas> arenas;
    std::optional<App::HomeServers> servers;
    std::optional<Backend::Ports> firstWindow;  // ports of the servers that another window runs, if this game uses them
    bool lacksServers = false;                  // whether this window has to run the servers, but couldn't start them
    EnvironmentData environment;
    std::optional<AppInitializer> initializer;
    bool isRestarting = false, hasToClearScenePool = false;
};

}  // namespace Marrowvale
