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
    uint16_t httpPort = 8080;  // 0: a free one
    uint16_t connectorPort = 3232;
    uint16_t socialPort = 0;
    std::chrono::milliseconds heartbeat{30000};               // clients who fall silent for two of them are gone
    std::filesystem::path certificate = {}, privateKey = {};  // of players' connections; without them it speaks no TLS
    std::string serverId = "backend";
    std::string stack = "default";  // match servers of the same one work with this back-end
    std::string matchServerPassword;
    std::string linkedAccountsKey;
    std::string translatorUrl;    // of the service that translates chats; without one nobody does
    std::string socialServerKey;  // without one the social service lets nobody in
    std::filesystem::path assetsFolder;
    std::filesystem::path dataFolder;    // the database
    std::filesystem::path replayFolder;  // without one they lie beside the database
    std::filesystem::path bundleFolder = Platform::PackedFolder() / "published";
    // 0: everybody gets a bot at once. Without it so does who is alone here, and others wait for five seconds.
    std::optional<std::chrono::milliseconds> matchmakingPatience;
    // It runs where its only player does. A power cut must not take the account from it that his game remembers.
    bool isOnPlayersDevice = false;
    // Has a store in which nobody pays, and takes "test:<user id>" for the token of a platform's user.
    bool isForDevelopment = false;
    ConfigFiles::Clock clock = Marrowvale::DeviceUtcNow;
    size_t matchCreationThreads = 4;  // each waits for a match server's reply to one request
    // Match servers in the same process stand still with it, and are not lost by that.
    Rooms::Clock clockOfMatchServers = std::chrono::steady_clock::now;
    uint32_t seed = std::random_device{}();  // of what bots look like
};

// A small back-end for one machine: accounts, matchmaking, configurations, results and replays. It runs on a
// thread of its own while this lives.
class BackendServer {
public:
    // Throws a std::exception that tells why it cannot begin.
    BackendServer(const BackendSettings& settings, const Cluster::JoinCluster& join);
    BackendServer(const BackendServer&) = delete;
    ~BackendServer();

    uint16_t ConnectorPort() const { return connector.Port(); }
    uint16_t HttpPort() const { return http.Port(); }
    uint16_t SocialPort() const { return social.Port(); }

    // For whoever lives in the same process.
    Players::NewPlayer CreatePlayer();
    // The answer tells what clients are told of a match, once it waits for its players.
    std::future<boost::json::object> CreateMatch(const Contestant& teamA, const Contestant& teamB);
    std::optional<MatchRecord> FindMatch(const std::string& matchId);
    // Returns once it has done what has reached it, and what is due by its clock: for whoever turns the clocks of its
    // players by hand, and would outrun it.
    void Settle();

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
