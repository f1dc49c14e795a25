#pragma once

#include "metagame/clients/account/ClientHandler.h"
#include "metagame/clients/account/LoaderClient.h"
#include "metagame/connection/PitayaClient.h"

class IRuntimeConfigurationUtil;
namespace Marrowvale {
class Localization;
}

namespace Metagame {

// The game's connection to the back-end, from the start of the game to its end. Logs the player in and loads the
// account each time the connection is established. Requests made before that are sent afterwards.
class MetagameSession : public Platform::Tracked {
public:
    struct Settings {
        std::string environmentId;  // the device has a separate account for each
        std::string host;
        uint16_t port = 0;
        PitayaClient::Settings line = {};
        DownloadableConfigsAsset configs = {};
        std::filesystem::path configFolder = {};
        LoginClient::QueryParameters remoteConfigParameters = [] {
            return Utils::OrderedMap<std::string, std::string>();
        };
        std::function<std::string()> qualityName = [] { return std::string(); };  // graphics quality, for the analytics
    };

    // The engine, the configuration and the texts must outlive the session.
    MetagameSession(Platform::Engine& engine, IRuntimeConfigurationUtil& configuration,
                    const Marrowvale::Localization& texts, ClientHandler::Program program, Settings settings);
    MetagameSession(const MetagameSession&) = delete;
    ~MetagameSession() { Close(); }

    // Connects, or reconnects after a failure. The reason is only used for the analytics.
    void Connect(const std::string& reason = "");
    // Ends the session for good. Requests without a reply are dropped, and their callbacks never run.
    void Close();
    void OnApplicationPause(bool paused);
    // Whether the session is connected and has loaded the account over this connection.
    bool IsUp() const { return isLoaded && connection->IsConnected(); }

    // Raised after each new connection, once the account is loaded.
    Platform::Event<const std::optional<RejoinMatchInfo>&> Loaded;
    // Raised when the connection is lost. The session reconnects automatically.
    Platform::Event<> Disconnected;
    // The session has failed and doesn't reconnect until Connect is called. The code and the payload explain a refusal,
    // such as a maintenance. If the code is empty, there is only a technical reason.
    struct Failure {
        std::string code;
        boost::json::object payload;
        std::string reason;
    };
    Platform::Event<const Failure&> Failed;
    // Raised with the error code when a request has failed whose effect is already in the caches. The game restarts a
    // second later.
    Platform::Event<const std::string&> Refused;

    // Shared by all clients. The caches in it are null until the account is loaded.
    const std::shared_ptr<ClientServices>& Services() const { return services; }

private:
    void FollowConnection(ClientHandler& handler);
    void FollowQueue();
    // Returns analytics with empty caches, for events that happen before the account is loaded.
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
    bool isLoaded = false;  // the account was loaded over the current connection
    bool hasToRestart = false;
    bool hasBeenReset = false;  // the connection was lost during a login
    bool isElsewhere = false;   // the account is in use on another device
    std::vector<Platform::Subscription> subscriptions;
};

}  // namespace Metagame
