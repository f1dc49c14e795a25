#include "app/client/ShowGame.h"

#include "app/LocalSettings.h"
#include "app/Signals.h"
#include "core/bundles/ShippedAssets.h"
#include "core/device/Preferences.h"
#include "core/logging/Logger.h"
#include "core/reports/AnalyticsManager.h"
#include "platform/data/DataError.h"

namespace App {

Marrowvale::AppManager& OpenGame(Platform::Engine& engine, Platform::StageSettings stage, const SceneOptions& options) {
    stage.files = Gameplay::OpenShippedAssets(engine.application);
    Platform::Stage::Create(engine, stage);
    // Screens come into a scene of their own, which ends before what they work with.
    engine.scenes.SetActive(engine.scenes.Add("ClientScene"));
    return engine.scenes.Persistent().Create("AppManager").Add<Marrowvale::AppManager>(options);
}

int ShowGame(const SceneSettings& settings) {
    if (!settings.IsLive()) throw Platform::DataError("Pictures of the game itself are taken by its test");
    Signals::Watch();
    if (IsSet("LOG_LEVEL")) SetLogLevel(Marrowvale::ServerDefines::FromEnvironment());
    Platform::Engine engine;
    const auto failures = engine.onException.Add([](const std::string& error) { Logger::LogError("{Error}", error); });
    engine.application.TakeDevice();
    Marrowvale::Preferences::Of(engine);  // throws now when its file is damaged
    StartReports(engine, "Client");
    Marrowvale::AnalyticsManager::Instance(engine)->FollowPlayer();
    OpenGame(engine, settings.stage, settings.options);
    const auto ends = engine.onFrame.Add([&engine] {
        if (Signals::HasToEnd()) engine.Quit();
    });
    engine.Run(60);
    return 0;
}

}  // namespace App
