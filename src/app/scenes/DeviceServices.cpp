/*
 * Loads the asset bundles and builds the services that development scenes share. The constructor
 * creates what needs no bundles and starts the loading, then OnBundlesLoaded fills the optional
 * members, and only then does `ready` run. MatchParts, LessonMatchParts and ArenaOf read those
 * members without checking them, so they may be called only from that moment on.
 */
#include "app/scenes/DeviceServices.h"

#include "app/Texts.h"
#include "core/config/EnvironmentData.h"
#include "core/device/Preferences.h"
#include "core/logging/Logger.h"
#include "core/tasks/Singleton.h"
#include "court/match/PresentationParts.h"
#include "court/match/debugging/DebugAlternateGameplayCamera.h"
#include "court/presentation/controls/CourtView.h"
#include "court/presentation/controls/StageTouchScreen.h"
#include "court/sound/menu/ButtonAudioPlayer.h"
#include "model/download/LocalConfigClient.h"
#include "scene/arenas/ArenaScene.h"

namespace App {

using Marrowvale::ServiceOf;

// The handler for failed bundles is added in the initializer list and so before the loading
// starts, which means that no failure is missed. A failure ends the program, because the services
// can't be built without these bundles.
DeviceServices::DeviceServices(Platform::Engine& engine, std::function<void()> ready)
    : screens(engine),
      engine(engine),
      bundles(engine, Marrowvale::EnvironmentData{.ApplicationVersion = engine.application.version}),
      failures(bundles.EssentialFailed.Add([&engine](const std::string& name) {
          Logger::LogError("Cannot start without {Bundle}", name);
          engine.Quit();
      })),
      texts(ReadTexts(engine)),
      configuration(Marrowvale::Preferences::Of(engine)) {
    Audio::ButtonAudioPlayer::Init(engine);
    Wireframe.Start(std::make_shared<Marrowvale::UI::LoadProgressMap>());
    // The callback keeps `this`, so the object must stay at its address while the bundles load.
    // OnBundlesLoaded has to come first, because `ready` may use all services.
    bundles.LoadEssentials([this, ready = std::move(ready)] {
        OnBundlesLoaded();
        ready();
    });
}

Gameplay::PresentationParts DeviceServices::MatchParts() const {
    return Gameplay::OnlineMatchParts({analytics, *attributes, texts});
}

Gameplay::PresentationParts DeviceServices::LessonMatchParts() const {
    return Gameplay::LessonMatchParts({analytics, *attributes, texts});
}

void DeviceServices::ShowDebugDrawings() {
    // Nothing here switches these drawings off again, so they stay on for all matches that use
    // this configuration.
    configuration.ReachGizmos = true;
    configuration.ShowScoreHeatmapDebug = true;
    configuration.ShowAutomaticWalkDebug = true;
    configuration.ShowPowerDumpDebug = true;
    configuration.ShowAnimationTracker = true;
    Marrowvale::UI::Framework::Of(engine).CreateView<Gameplay::DebugAlternateGameplayCamera>(
        "DebugAlternateGameplayCamera");
}

const std::string& DeviceServices::ArenaOf(const std::string& tourId) const {
    const Metagame::TourArenaAssets* arena = tours->GetAssets(tourId);
    // An unknown id can come from the options of the scene. If this happens in Begin,
    // DevelopmentScene::OnStart catches the error, logs it and quits.
    if (!arena) throw Platform::DataError("There is no tour " + tourId);
    return arena->SceneName;
}

void DeviceServices::OpenArena(const std::string& name, bool isFlipped) {
    Platform::Scene& scene = engine.scenes.Add("Arena");
    Utils::CreateArena(scene, name);
    // Flipping comes last, because the arena must already be in the scene.
    if (isFlipped) Utils::FlipArena(scene, true);
}

void DeviceServices::EndLoading() {
    // The loading screen is requested under separate names, and each has to be dismissed. Scenes
    // call this when they have something to show, as BullseyeManager does at the end of Begin.
    for (const char* busy : {"starting", "metagame"}) Wireframe.DismissLoading(busy);
}

void DeviceServices::OnBundlesLoaded() {
    // The order of these steps matters, because later services are built from earlier ones:
    // `attributes` needs the configurations, and `match` needs the parameters, the configurations
    // and the audio.
    parameters.emplace(
        Gameplay::GameplayAssetsManager(*bundles.BundleTennisCourtPrefabs(), *bundles.BundleGameplayPrefabs()),
        *bundles.BundleGameplayParameters());
    const auto read = [this](const std::string& name) {
        return bundles.BundleSharedAssets()->ReadAsset<boost::json::value>(name);
    };
    // The configurations are read as JSON from the shared assets, so no back-end is needed. The
    // client also gets the current time of the device.
    configs = Metagame::LocalConfigClient(read, Marrowvale::DeviceUtcNow()).GetMetagameConfigs();
    tours.emplace(engine, *bundles.BundleGameplayPrefabs(),
                  bundles.BundleSharedAssets()->ReadAsset<Metagame::ArenaAssetsCollection>("ArenaAssets"));
    attributes.emplace(configs.ItemsConfig, configs.AttributesConfig, configs.SkinsConfig, texts);
    audio.emplace(*bundles.BundleAudioAssets());
    // Comes last, because it gathers what was built above. It gets the address of the content of
    // `audio`, which therefore must not be replaced while the match services are in use.
    match.emplace(Gameplay::MatchServices{.engine = engine,
                                          .parameters = *parameters,
                                          .configuration = configuration,
                                          .items = configs.ItemsConfig,
                                          .tours = configs.TourConfig,
                                          .touchScreen = &ServiceOf<Gameplay::StageTouchScreen>(engine),
                                          .view = &ServiceOf<Gameplay::CourtView>(engine),
                                          .audio = &*audio});
}

}  // namespace App
