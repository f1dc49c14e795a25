#pragma once

#include "metagame/clients/ClientFactory.h"
#include "metagame/clients/account/MetagameSession.h"
#include "metagame/clients/shop/LocalStore.h"
#include "platform/loop/Engine.h"

namespace Metagame {

class CacheCollection;

// Simulates a device that runs the game without a screen, so that tests can try out a back-end. It has one player's
// account, and can send all requests that the real game sends. Its clock advances only when Pass is called. It
// reconnects after every failure, and restarts whenever the real game would.
class Phone {
public:
    struct Settings {
        std::string host = "127.0.0.1";
        uint16_t port = 0;
        PitayaClient::Settings line = {};
        DownloadableConfigsAsset configs = {};
        std::filesystem::path folder = {};    // where the device stores its data and cache
        ISocialPlatform* platform = nullptr;  // used for signing in; can be null; must outlive the phone
    };
    explicit Phone(Settings settings);
    Phone(const Phone&) = delete;

    void Pass(double seconds);
    // Starts or restarts the game. Only data on disk survives a restart.
    void Start();

    // Whether the account is loaded. Call Caches() and Clients() only if this is true.
    bool IsReady() const { return clients.has_value(); }
    CacheCollection& Caches() { return *session->Services()->caches; }
    ClientFactory& Clients() { return *clients; }
    MetagameSession& Session() { return *session; }
    Platform::Engine& Engine() { return engine; }

    Platform::Event<> Ready;      // raised after each start, once the account is loaded
    Platform::Event<> Restarted;  // raised before a restart, while clients and caches still exist
    // Raised with the reason when the session has failed and must connect again.
    Platform::Event<const MetagameSession::Failure&> Failed;

private:
    void OnLoaded();
    void OnFailed(const MetagameSession::Failure& failure);

    const Settings settings;
    Platform::ManualClock& clock = *new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(&clock)};
    Utils::ReleaseRuntimeConfigurationUtil configuration;
    const Marrowvale::Localization texts;
    NullSocialPlatform nobody;
    std::optional<MetagameSession> session;
    std::optional<LocalStore> store;
    std::optional<ClientFactory> clients;
    std::vector<Platform::Subscription> subscriptions;
    bool hasToRestart = false;
};

}  // namespace Metagame
