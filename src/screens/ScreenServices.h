#pragma once

#include "match/building/PresentationPart.h"

class UIBasicViewControllerFactory;
class UITennisSceneWireframe;
namespace Analytics {
class IAppAnalytics;
}
namespace Gameplay {
struct MatchServices;
class MatchSilence;
}  // namespace Gameplay
namespace Metagame {
class CacheCollection;
class ClientFactory;
struct ConfigCollection;
class UIItemAttributeFactory;
}  // namespace Metagame
namespace Platform {
class Engine;
}
namespace Utils {
class ExternalRequestHandler;
}

namespace Marrowvale {

class AdsManager;
class AppPreferences;
struct EnvironmentData;
class IAppManager;
class IMailboxManager;
class Localization;
class QualitySettings;
class RejoinMatchProcess;
class TourArenas;
class UIMainHubPresentRequestPool;

// The services that screens use. All references outlive the screens. This header only forward-declares the services, so
// include the header of each service that you use.
struct ScreenServices {
    Platform::Engine& engine;
    IAppManager& app;
    AppPreferences& preferences;
    QualitySettings& quality;
    UITennisSceneWireframe& wireframe;
    UIBasicViewControllerFactory& basicFactory;
    Metagame::CacheCollection& caches;
    const Metagame::ConfigCollection& configs;
    // Creates clients for the back-end's services. Each screen creates its own clients.
    Metagame::ClientFactory& clients;
    const Localization& texts;
    Analytics::IAppAnalytics& analytics;
    TourArenas& arenas;
    UIMainHubPresentRequestPool& hubRequests;
    const Gameplay::MatchServices& match;
    const Metagame::UIItemAttributeFactory& attributes;
    AdsManager& ads;
    IMailboxManager& mailbox;
    const EnvironmentData& environment;
    Gameplay::MatchSilence& silence;
    RejoinMatchProcess& rejoin;
    Utils::ExternalRequestHandler& externalRequests;  // handles links that open the game

    // Functions that set up what the player sees and hears, for each kind of match: ordinary matches, a new player's
    // first matches, replays, target practice and training.
    Gameplay::PresentationParts matchParts, lessonParts, replayParts, bullseyeParts, practiceParts;
};

}  // namespace Marrowvale
