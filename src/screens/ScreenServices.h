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

// What screens work with. All that is given by reference outlives them. Whoever uses one of them includes its header.
struct ScreenServices {
    Platform::Engine& engine;
    IAppManager& app;
    AppPreferences& preferences;
    QualitySettings& quality;
    UITennisSceneWireframe& wireframe;
    UIBasicViewControllerFactory& basicFactory;
    Metagame::CacheCollection& caches;
    const Metagame::ConfigCollection& configs;
    Metagame::ClientFactory& clients;  // of the back-end; a screen makes its own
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
    Utils::ExternalRequestHandler& externalRequests;  // links

    // What is seen and heard of matches, of a new player's first ones, of those that are watched again, of target
    // games, and of practice.
    Gameplay::PresentationParts matchParts, lessonParts, replayParts, bullseyeParts, practiceParts;
};

}  // namespace Marrowvale
