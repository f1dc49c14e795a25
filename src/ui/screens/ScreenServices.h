#pragma once

#include "analytics/IAppAnalytics.h"
#include "app/modules/ads/AdsManager.h"
#include "app/modules/mailbox/MailboxManager.h"
#include "match/building/MatchPresentation.h"
#include "match/building/MatchServices.h"
#include "metagame/clients/ClientFactory.h"
#include "metagame/model/cards/attributes/UIItemAttributeFactory.h"
#include "ui/framework/wireframe/UITennisSceneWireframe.h"
#include "ui/screens/IAppManager.h"

namespace Gameplay {
class MatchSilence;
}
namespace Utils {
class ExternalRequestHandler;
}

namespace Marrowvale {

class AppPreferences;
class QualitySettings;
struct EnvironmentData;
class RejoinMatchProcess;
class TourArenas;
class UIMainHubPresentRequestPool;

// What screens work with. All that is given by reference outlives them.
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

    // What is seen and heard of matches, of those that are watched again, of target games, and of practice.
    Gameplay::PresentationParts matchParts, replayParts, bullseyeParts, practiceParts;
};

}  // namespace Marrowvale
