#pragma once

#include "metagame/clients/account/ClientHandler.h"
#include "metagame/clients/account/LoaderClient.h"
#include "metagame/connection/PitayaClient.h"

class IRuntimeConfigurationUtil;
namespace Marrowvale {
class Localization;
}

namespace Metagame {

// The player's line to the back-end, from the start of a game to its end. It logs him in and loads his
// account whenever the connection comes up; what was asked for meanwhile is sent after that.
class MetagameSession : public Platform::Tracked {
public:
    struct Settings {
        std::string environmentId;  // the device keeps an account for each
        std::string host;
        uint16_t port = 0;
        PitayaClient::Settings line = {};
        DownloadableConfigsAsset configs = {};
        std::filesystem::path configFolder = {};
        LoginClient::QueryParameters remoteConfigParameters = [] {
            return Utils::OrderedMap<std::string, std::string>();
        };
        std::function<std::string()> qualityName = [] { return std::string(); };  // of the graphics, for the analytics
    };

    // What is given by reference must outlive it.
    MetagameSession(Platform::Engine& engine, IRuntimeConfigurationUtil& configuration,
                    const Marrowvale::Localization& texts, ClientHandler::Program program, Settings settings);
    MetagameSession(const MetagameSession&) = delete;
    ~MetagameSession() { Close(); }

    // Also after a failure, which is then the reason.
    void Connect(const std::string& reason = "");
    // For good: whatever is still asked for is never answered.
    void Close();
    void OnApplicationPause(bool paused);
    // The line is up, and has brought the account.
    bool IsUp() const { return isLoaded && connection->IsConnected(); }

    // Once the account is loaded, and again after each new connection.
    Platform::Event<const std::optional<RejoinMatchInfo>&> Loaded;
    // It comes back by itself.
    Platform::Event<> Disconnected;
    // It does not come back by itself. The payload explains refusals such as a maintenance; without a code
    // there is only the reason that the system gave.
    struct Failure {
        std::string code;
        boost::json::object payload;
        std::string reason;
    };
    Platform::Event<const Failure&> Failed;
    // With the code, when the game begins anew as it has relied on a request that was refused.
    Platform::Event<const std::string&> Refused;

    // For the clients. There are caches once the account is loaded.
    const std::shared_ptr<ClientServices>& Services() const { return services; }

private:
    void FollowConnection(ClientHandler& handler);
    void FollowQueue();
    // Tells events of somebody of whom nothing is known yet.
    std::shared_ptr<Analytics::IAppAnalytics> FirstAnalytics() const;
    void Load();
    void OnLoaded(const std::optional<RejoinMatchInfo>& match);
    void OnLoadFailed(const std::string& code, const boost::json::object& payload);

    const ClientHandler::Program program;
    const std::function<std::string()> qualityName;
    const Utils::SystemClockUtil deviceClock;
    const std::unique_ptr<Gameplay::IMetagameClient> connection;
    ClientQueue queue;
    const std::shared_ptr<ClientServices> services;
    LoaderClient loader;
    bool hasConnected = false;
    bool hasLoaded = false;
    bool isLoaded = false;  // over the present line
    bool hasToRestart = false;
    bool hasBeenReset = false;  // since it was last loaded, or the player was away
    bool isElsewhere = false;   // on another device, until somebody wants the account back here
    std::vector<Platform::Subscription> subscriptions;
};

}  // namespace Metagame
