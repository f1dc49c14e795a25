#pragma once

#include <optional>

#include "app/client/AppInitializer.h"
#include "app/client/SoundSwitches.h"
#include "app/scenes/DevelopmentScene.h"
#include "modules/config/ABTest.h"
#include "modules/config/QualitySettings.h"
#include "modules/settings/AppPreferences.h"

namespace Marrowvale {

// The root of the game that players play: loads the language and the essential bundles side by side, and then begins
// the game itself, which can be begun anew.
class AppManager final : public Platform::Behaviour, public IAppManager {
public:
    explicit AppManager(const App::SceneOptions& options) : options(options) {}

    void RestartGame(bool clearScenePool) override;
    // None before everything is loaded.
    AppInitializer* Initializer() { return initializer ? &*initializer : nullptr; }

    void OnCreated() override;
    void OnFrame() override;
    void OnPause(bool paused) override;
    void OnDestroyed() override;

private:
    // That which the player has chosen.
    Platform::Task<> LoadLanguage();
    // Without them nothing works. The player may try again when one is missing or damaged.
    void LoadBundles();
    void OnBundlesLoaded();
    void StartGame();
    // From outside of the game. Everything but a replay is ignored.
    void LaunchReplayFromUrl(const std::string& url);
    void StartModules();
    void StartServers();
    // Once the first window may be gone. True when this one or another serves in its place.
    bool FindServers();
    AppServices Services();

    const App::SceneOptions options;
    Utils::ReleaseRuntimeConfigurationUtil configuration;
    TaskBarrierFactory barriers;
    LocalizationManager* texts = nullptr;  // beside this, and as long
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
    std::optional<Backend::Ports> firstWindow;  // that serves this one
    EnvironmentData environment;
    std::optional<AppInitializer> initializer;
    bool isRestarting = false, hasToClearScenePool = false;
};

}  // namespace Marrowvale
