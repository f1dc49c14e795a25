#pragma once

#include "analytics/IAppAnalytics.h"
#include "app/home/HomeServers.h"
#include "app/modules/config/QualitySettings.h"
#include "app/modules/languages/LocalizationManager.h"
#include "app/modules/settings/AppPreferences.h"
#include "core/bundles/AssetBundleLibrary.h"
#include "core/bundles/ScenePool.h"
#include "core/config/EnvironmentData.h"
#include "match/building/MatchPresentation.h"
#include "match/client/replays/ReplayRequests.h"
#include "ui/framework/wireframe/SceneWireframe.h"
#include "ui/screens/IAppManager.h"
#include "ui/screens/services/TourArenas.h"

namespace Marrowvale {

// What lives as long as the program, whatever is started anew meanwhile.
struct AppServices {
    Platform::Engine& engine;
    IAppManager& app;
    AppPreferences& preferences;
    QualitySettings& quality;
    UIBasicViewControllerFactory& basicFactory;
    ITaskBarrierFactory& barriers;
    UI::IAndroidKeyInput& keys;
    Gameplay::AssetBundleLibrary& bundles;
    Gameplay::ScenePool& scenePool;
    const Gameplay::GameplayParametersManager& parameters;
    const EnvironmentData& environment;
    IRuntimeConfigurationUtil& configuration;  // which every login brings up to date
    TourArenas& arenas;
    const LocalizationManager& texts;
    Utils::ExternalRequestHandler& externalRequests;
    App::HomeServers* servers;                    // none: somebody else on this machine serves
    Gameplay::PresentationParts addedMatchParts;  // to what players see and hear
    bool knowsHowToPlay;                          // whoever is new here
};

}  // namespace Marrowvale
