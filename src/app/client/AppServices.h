#pragma once

#include "app/home/HomeServers.h"
#include "core/bundles/AssetBundleLibrary.h"
#include "core/bundles/ScenePool.h"
#include "core/config/EnvironmentData.h"
#include "court/match/replays/ReplayRequests.h"
#include "match/building/MatchPresentation.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "modules/config/QualitySettings.h"
#include "modules/languages/LocalizationManager.h"
#include "modules/settings/AppPreferences.h"
#include "screens/IAppManager.h"
#include "screens/services/TourArenas.h"
#include "ui/wireframe/SceneWireframe.h"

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
    App::HomeServers* servers;          // none: somebody else serves
    std::function<bool()> findServers;  // others than the first window, if that serves; true when they are new
    Gameplay::PresentationParts addedMatchParts;  // to what players see and hear
    bool knowsHowToPlay;                          // whoever is new here
};

}  // namespace Marrowvale
