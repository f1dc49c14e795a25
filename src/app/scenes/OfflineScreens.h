#pragma once

#include "app/client/SoundSwitches.h"
#include "app/scenes/DevelopmentPlayer.h"
#include "core/bundles/ScenePool.h"
#include "core/config/EnvironmentData.h"
#include "court/match/MatchSilence.h"
#include "court/match/replays/ReplayRequests.h"
#include "metagame/clients/ClientFactory.h"
#include "metagame/clients/shop/LocalStore.h"
#include "modules/ads/AdsManager.h"
#include "modules/config/QualitySettings.h"
#include "modules/mailbox/MailboxManager.h"
#include "net/metagame/NullMetagameClient.h"
#include "screens/IAppManager.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"
#include "screens/matches/RejoinMatchProcess.h"
#include "screens/services/TourArenas.h"

namespace App {

// Lets development scenes show the game's screens without a back-end. The screens never get a response to their
// requests.
class OfflineScreens {
public:
    // `device` must outlive this object. The player uses `accessToken` to log in to match servers.
    OfflineScreens(Platform::Engine& engine, DeviceServices& device, const std::string& accessToken);
    OfflineScreens(const OfflineScreens&) = delete;

    Marrowvale::UIViewControllerFactory& Factory() { return *factory; }

private:
    // Ignores requests to restart the game, because development scenes can't be restarted.
    class NullAppManager final : public Marrowvale::IAppManager {
        void RestartGame(bool) override {}
    };

    DevelopmentPlayer player;
    NullAppManager app;
    Marrowvale::SoundSwitches sound;
    Marrowvale::AppPreferences preferences;
    Marrowvale::QualitySettings quality;
    Gameplay::NullMetagameClient connection;
    Metagame::ClientQueue queue{connection, [](auto, auto) {}};
    const std::shared_ptr<Metagame::ClientServices> account;
    Metagame::LocalStore store{account};
    Metagame::NullSocialPlatform platform;
    Metagame::ClientFactory clients;
    Gameplay::ScenePool scenePool;
    Marrowvale::TourArenas arenas;
    Marrowvale::UIMainHubPresentRequestPool hubRequests;
    Marrowvale::AdsManager ads;
    Marrowvale::NullMailboxManager mailbox;
    const Marrowvale::EnvironmentData environment;
    Gameplay::MatchSilence silence;
    Marrowvale::RejoinMatchProcess rejoin;
    Utils::ExternalRequestHandler externalRequests;
    std::optional<Marrowvale::UIViewControllerFactory> factory;
};

}  // namespace App
