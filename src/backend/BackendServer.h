#pragma once

#include <filesystem>
#include <future>
#include <optional>
#include <random>
#include <thread>

#include "backend/DataFolder.h"
#include "backend/connector/Connector.h"
#include "backend/http/HttpRoutes.h"
#include "backend/social/SocialService.h"
#include "backend/topics/Topics.h"
#include "platform/data/LocalFolder.h"

namespace Backend {

struct BackendSettings {
    std::string address = "127.0.0.1";
    uint16_t httpPort = 8080;  // 0 picks a free port
    uint16_t connectorPort = 3232;
    uint16_t socialPort = 0;
    std::chrono::milliseconds heartbeat{30000};  // clients that are silent for two heartbeats are disconnected
    // The TLS certificate and its key for players' connections. If empty, players connect without TLS.
    std::filesystem::path certificate = {}, privateKey = {};
    std::string serverId = "backend";
    std::string stack = "default";  // this back-end's group; match servers of other groups don't use it
    std::string matchServerPassword;
    std::string linkedAccountsKey;
    std::string translatorUrl;    // a service that translates chats; if empty, chats aren't translated
    std::string socialServerKey;  // clients log in to the social service with this key; if empty, nobody can
    std::filesystem::path assetsFolder;
    std::filesystem::path dataFolder;    // for the database, reports, and files such as operation.json
    std::filesystem::path replayFolder;  // defaults to "replays" in the data folder
    std::filesystem::path bundleFolder = Platform::PackedFolder() / "published";
    // How long players wait for an opponent before they get a bot; 0 gives them a bot at once. By default, players wait
    // five seconds, or not at all if nobody else is online.
    std::optional<std::chrono::milliseconds> matchmakingPatience;
    // Whether the back-end runs on the device of its only player. If so, every change is written to disk at once,
    // because a power cut must not delete an account that the game on this device still remembers.
    bool isOnPlayersDevice = false;
    // Turns on features for development: everything that costs real money is free, and players of any platform can sign
    // in with the token "test:<user id>".
    bool isForDevelopment = false;
    ConfigFiles::Clock clock = Marrowvale::DeviceUtcNow;
    size_t matchCreationThreads = 4;  // each waits for a match server's reply to one request
    // The clock that measures how long match servers have been silent. If the match servers run in this process and can
    // be paused, pass the clock that is paused with them, so that they don't count as lost afterwards.
    Rooms::Clock clockOfMatchServers = std::chrono::steady_clock::now;
    uint32_t seed = std::random_device{}();  // for the names and skills of bots
};

// A small back-end for a single machine: accounts, matchmaking, configuration files, match results and replays. It runs
// on its own thread until this object is destroyed.
class BackendServer {
public:
    // Throws a std::exception whose text says why the back-end can't start.
    BackendServer(const BackendSettings& settings, const Cluster::JoinCluster& join);
    BackendServer(const BackendServer&) = delete;
    ~BackendServer();

    uint16_t ConnectorPort() const { return connector.Port(); }
    uint16_t HttpPort() const { return http.Port(); }
    uint16_t SocialPort() const { return social.Port(); }
    // Whether the database is damaged and will be replaced with its backup copy at the next start.
    bool NeedsRestart() const { return database.NeedsRestart(); }

    // Call the following functions only from other threads, because most of them wait for the back-end's own thread.
    Players::NewPlayer CreatePlayer();
    // Asks a match server to create a match. The future returns the message that the players get: an invitation to the
    // match, or an error code.
    std::future<boost::json::object> CreateMatch(const Contestant& teamA, const Contestant& teamB);
    std::optional<MatchRecord> FindMatch(const std::string& matchId);
    // Waits until the back-end has handled all requests that it has received and all tasks that are due. Call this
    // whenever you have advanced a simulated clock. Otherwise, the clock could run ahead of the back-end.
    void Settle();
    // Returns true while a match server is being asked for a match.
    bool IsCreatingMatches() const { return creator.IsBusy(); }

private:
    void Serve();
    void WatchClock();
    void DoWhatIsDue();
    void SettleEvents();
    template <class Work>
    auto Run(Work work);

    const DataFolder folder;
    boost::asio::io_context io;
    const ConfigFiles configs;
    OperationFile operation;
    std::mt19937 random;
    Database database;
    Players players{database, configs};
    Sessions sessions{io};
    Feeds feeds{io, database, [this] { return configs.Now(); }};
    Rooms rooms;
    MatchBook book{database, players, rooms, configs};
    Absences absences;
    MatchCreator creator;
    Matchmaker matchmaker;
    Translator translator;
    Routes routes{database, players, configs};
    PlayerPayload payload;
    const Services services;
    Topics topics{services};
    HttpRoutes httpRoutes;
    HttpServer http;
    Connector connector;
    SocialService social;
    const std::shared_ptr<Cluster::Remotes> remotes = Cluster::Remotes::Create();
    std::unique_ptr<Cluster::ICluster> cluster;
    boost::asio::steady_timer events{io}, second{io};
    Marrowvale::DateTime eventsSettledAt{};
    std::thread thread;
};

}  // namespace Backend
