#pragma once

#include "metagame/clients/account/ClientHandler.h"
#include "metagame/clients/account/LoaderClient.h"
#include "metagame/connection/PitayaClient.h"

class IRuntimeConfigurationUtil;
namespace Marrowvale {
class Localization;
}

namespace Metagame {

// The game's session with the back-end, from the start of the game to its end. Whenever the connection is established,
// logs the player in and loads the account. Requests that are made before the login has finished are sent afterwards.
class MetagameSession : public Platform::Tracked {
public:
    struct Settings {
        std::string environmentId;  // the player has a separate account in each environment
        std::string host;
        uint16_t port = 0;
        PitayaClient::Settings line = {};
        DownloadableConfigsAsset configs = {};
        std::filesystem::path configFolder = {};
        LoginClient::QueryParameters remoteConfigParameters = [] {
            return Utils::OrderedMap<std::string, std::string>();
        };
        std::function<std::string()> qualityName = [] { return std::string(); };  // the graphics quality, for analytics
    };

    // `engine`, `configuration` and `texts` must outlive the session.
    MetagameSession(Platform::Engine& engine, IRuntimeConfigurationUtil& configuration,
                    const Marrowvale::Localization& texts, ClientHandler::Program program, Settings settings);
    MetagameSession(const MetagameSession&) = delete;
    ~MetagameSession() { Close(); }

    // Connects to the back-end, or reconnects after a failure. `reason` is only used for analytics.
    void Connect(const std::string& reason = "");
    // Ends the session for good. Drops all requests that have no reply yet, and never calls their callbacks.
    void Close();
    void OnApplicationPause(bool paused);
    // Whether the session is connected, and the account has been loaded since the connection was established.
    bool IsUp() const { return isLoaded && connection->IsConnected(); }

    // Raised after each new connection, once the account is loaded. If the player can rejoin a running match, the
    // argument describes it.
    Platform::Event<const std::optional<RejoinMatchInfo>&> Loaded;
    // Raised when the connection is lost. The session then reconnects automatically.
    Platform::Event<> Disconnected;
    // Why the session has failed. If the back-end refused the login, `code` and `payload` say why, for example because
    // of maintenance. Otherwise `code` is empty, and `reason` contains the technical error. The session stays
    // disconnected until Connect is called.
    struct Failure {
        std::string code;
        boost::json::object payload;
        std::string reason;
    };
    Platform::Event<const Failure&> Failed;
    // Raised with the error code when a request has failed after all retries. The game restarts one second later,
    // because the caches might contain changes that the back-end hasn't made.
    Platform::Event<const std::string&> Refused;

    // Returns the structure with the objects that all clients share. Its member `caches` is null until the account is
    // loaded.
    const std::shared_ptr<ClientServices>& Services() const { return services; }

private:
    void FollowConnection(ClientHandler& handler);
    void FollowQueue();
    // Returns the object that reports analytics events until the account is loaded. Its caches are empty, so its events
    // contain the player's id, but no other data about the player.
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
    bool isLoaded = false;  // whether the account was loaded over the current connection
    bool hasToRestart = false;
    bool hasBeenReset = false;  // whether the connection was lost during a login
    bool isElsewhere = false;   // whether the account is in use on another device
    std::vector<Platform::Subscription> subscriptions;
};

}  // namespace Metagame
