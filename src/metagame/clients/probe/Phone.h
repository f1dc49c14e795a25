#pragma once

#include "metagame/clients/ClientFactory.h"
#include "metagame/clients/account/MetagameSession.h"
#include "metagame/clients/shop/LocalStore.h"
#include "platform/loop/Engine.h"

namespace Metagame {

class CacheCollection;

// A device without a screen: somebody's account, with all clients of the back-end. Its time passes when it is
// told to. Whoever holds it always tries again, and begins anew when the game has to.
class Phone {
public:
    struct Settings {
        std::string host = "127.0.0.1";
        uint16_t port = 0;
        PitayaClient::Settings line = {};
        DownloadableConfigsAsset configs = {};
        std::filesystem::path folder = {};    // for its files
        ISocialPlatform* platform = nullptr;  // on which somebody can sign in; it must outlive the phone
    };
    explicit Phone(Settings settings);
    Phone(const Phone&) = delete;

    void Pass(double seconds);
    // Begins the game, or begins it anew: then nothing is left but what the device keeps.
    void Start();

    // The account is loaded: there are caches and clients.
    bool IsReady() const { return clients.has_value(); }
    CacheCollection& Caches() { return *session->Services()->caches; }
    ClientFactory& Clients() { return *clients; }
    MetagameSession& Session() { return *session; }
    Platform::Engine& Engine() { return engine; }

    Platform::Event<> Ready;      // at every start
    Platform::Event<> Restarted;  // clients and caches are no more
    // Why the game could not go on by itself.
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
