#pragma once

#include "core/time/ClockUtil.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/connection/ClientQueue.h"

class IRuntimeConfigurationUtil;
namespace Marrowvale {
class Localization;
}
namespace Platform {
class Engine;
}

namespace Metagame {

class CacheCollection;
class Player;

// The objects that all clients of the back-end share. Each request shares ownership of this structure until its reply
// arrives, so that the reply can update the caches even if the client that sent the request has been destroyed. Objects
// that are stored here as references must outlive the connection.
struct ClientServices {
    Platform::Engine& engine;
    Gameplay::IMetagameClient& connection;
    ClientQueue& queue;
    IRuntimeConfigurationUtil& configuration;
    const Marrowvale::Localization& texts;
    std::shared_ptr<Player> account;
    // The back-end's address, as seen from this device.
    std::string backendHost = "127.0.0.1";
    // Returns a match server's address, as seen from this device. The back-end reports a match server on its own
    // machine as 127.0.0.1, which is replaced with the back-end's address.
    std::string HostFromHere(const std::string& host) const { return host == "127.0.0.1" ? backendHost : host; }
    // Returns the player's id in the social service, or an empty string if the player isn't logged in there.
    std::function<std::string()> socialUserId = [] { return std::string(); };

    // A clock that shows the back-end's time. It is set at each login.
    Utils::SafeClockUtil clock{Utils::SafeClockUtil::MillisecondsSinceEpoch()};
    // The player's data. Null until the account is loaded for the first time.
    std::shared_ptr<CacheCollection> caches = {};
    Platform::Event<> accountLoaded = {};  // raised after each login
    // Downloads the game's configuration files, which change at midnight, and then calls `renewed`. Also starts to
    // reload the player's account, because the new files can remove some of the player's cards, but doesn't wait for
    // the reply. Calls `failed` if the download fails.
    std::function<void(std::function<void()> renewed, std::function<void()> failed)> renewConfigs =
        [](const auto&, const std::function<void()>& failed) { failed(); };
    std::shared_ptr<Analytics::IAppAnalytics> analytics = std::make_shared<Analytics::NullAppAnalytics>();
};

}  // namespace Metagame
