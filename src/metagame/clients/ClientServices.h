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

// What the clients of the back-end work with. Each request keeps it until it is answered, so that a reply
// finds the caches also when whoever asked has gone. What is given by reference must outlive the connection.
struct ClientServices {
    Platform::Engine& engine;
    Gameplay::IMetagameClient& connection;
    ClientQueue& queue;
    IRuntimeConfigurationUtil& configuration;
    const Marrowvale::Localization& texts;
    std::shared_ptr<Player> account;
    // By which this device reaches the back-end's machine.
    std::string backendHost = "127.0.0.1";
    // A match server beside the back-end is at the address by which that knows it: its own machine's.
    std::string HostFromHere(const std::string& host) const { return host == "127.0.0.1" ? backendHost : host; }
    // By which the social service knows the player; empty while he is not there.
    std::function<std::string()> socialUserId = [] { return std::string(); };

    // The back-end's time, as the last login told it.
    Utils::SafeClockUtil clock{Utils::SafeClockUtil::MillisecondsSinceEpoch()};
    // There are none before the first load. When there are others, all clients change those, also by replies to what
    // was asked before.
    std::shared_ptr<CacheCollection> caches = {};
    Platform::Event<> accountLoaded = {};  // after each new connection
    // Reads anew how the game is tuned, which changes at midnight, and then the account, which may have lost cards by
    // that. One of the callbacks is called; what they put into the queue comes after the account.
    std::function<void(std::function<void()> renewed, std::function<void()> failed)> renewConfigs =
        [](const auto&, const std::function<void()>& failed) { failed(); };
    std::shared_ptr<Analytics::IAppAnalytics> analytics = std::make_shared<Analytics::NullAppAnalytics>();
};

}  // namespace Metagame
