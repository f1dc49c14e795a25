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

// The services that exist as long as the program runs. They survive a restart of the game.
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
    IRuntimeConfigurationUtil& configuration;  // updated by every login
    TourArenas& arenas;
    const LocalizationManager& texts;
    Utils::ExternalRequestHandler& externalRequests;
    App::HomeServers* servers;                    // null if the servers run elsewhere
    bool lacksServers;                            // whether this window has to run the servers, but couldn't start them
    std::function<bool()> findServers;            // replaces the servers if the window that ran them was closed
    Gameplay::PresentationParts addedMatchParts;  // added to what players see and hear in every match
    bool knowsHowToPlay;                          // whether new players skip the lessons
};

}  // namespace Marrowvale
