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

// Everything that the clients of the back-end share. Each request holds a reference until its reply arrives, so a reply
// can update the caches even if the client that sent the request is gone. The objects held by reference must outlive
// the connection.
struct ClientServices {
    Platform::Engine& engine;
    Gameplay::IMetagameClient& connection;
    ClientQueue& queue;
    IRuntimeConfigurationUtil& configuration;
    const Marrowvale::Localization& texts;
    std::shared_ptr<Player> account;
    // The address at which this device reaches the back-end.
    std::string backendHost = "127.0.0.1";
    // Returns the address at which this device reaches a match server. If the server runs on the back-end's machine,
    // the back-end knows it as 127.0.0.1, which must be replaced.
    std::string HostFromHere(const std::string& host) const { return host == "127.0.0.1" ? backendHost : host; }
    // Returns the player's id at the social service, or an empty string if the player isn't logged in there.
    std::function<std::string()> socialUserId = [] { return std::string(); };

    // The back-end's time, set at each login.
    Utils::SafeClockUtil clock{Utils::SafeClockUtil::MillisecondsSinceEpoch()};
    // Null until the account is loaded for the first time. If the caches are replaced, replies to older requests update
    // the new ones, too.
    std::shared_ptr<CacheCollection> caches = {};
    Platform::Event<> accountLoaded = {};  // raised after each login
    // Downloads the game's configuration files, which change at midnight, and then the account, because the new files
    // may remove cards from it. Calls one of the callbacks. Requests that renewed() adds to the queue are sent after
    // the one for the account.
    std::function<void(std::function<void()> renewed, std::function<void()> failed)> renewConfigs =
        [](const auto&, const std::function<void()>& failed) { failed(); };
    std::shared_ptr<Analytics::IAppAnalytics> analytics = std::make_shared<Analytics::NullAppAnalytics>();
};

}  // namespace Metagame
