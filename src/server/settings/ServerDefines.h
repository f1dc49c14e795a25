#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

namespace Marrowvale {

// The minimum level for log lines of the cluster code.
enum class NativeLogLevel : int32_t { Debug, Info, Warn, Error, Critical };

// The settings of a dedicated match server. Times are in seconds unless stated otherwise.
struct ServerDefines {
    uint16_t listenPort = 3000;  // UDP
    int32_t maxConns = 32;       // in addition to the players in running matches; raised if maxNumberOfMatches is high
    // In frames per second. The game's window uses this rate, too, unless the display sets another one.
    int32_t targetFrameRate = 60;
    std::string serverId;   // must be unique in the cluster
    std::string localhost;  // this machine's name in the network
    int32_t logEventLevel = 2;
    int32_t exitCodeOnException = 1;
    // Whether an uncaught exception ends a server that already accepts matches. Turn this off where nothing would
    // restart the server.
    bool endsOnException = true;

    // Settings for the cluster. Servers work together only if they have the same `stack`.
    std::string stack = "default";
    std::string region = "eu";
    std::string etcdAddr = "http://127.0.0.1:2379";
    std::string etcdPrefix = "tennis/";
    int32_t etcdSyncServersIntervalSec = 60;
    int32_t etcdMaxNumberOfRetries = 2;
    int32_t etcdRetryDelayMilliseconds = 300;
    int32_t etcdHeartbeatTTLSec = 30;
    bool etcdLogHeartbeat = false;
    bool etcdLogServerSync = false;
    bool etcdLogServerDetails = false;
    std::string natsAddr = "http://127.0.0.1:4222";
    int32_t rpcReqTimeout = 5000;  // in milliseconds
    bool useGRPC = false;          // instead of NATS
    std::string grpcHost;
    std::string grpcPort = "3434";
    int32_t grpcServerShutdownDeadlineMs = 10000;
    int32_t grpcServerMaxNumberOfRpcs = 2147483647;
    int32_t grpcClientRpcTimeoutMs = 5000;
    NativeLogLevel nativeLogLevel = NativeLogLevel::Info;

    std::string statsdAddr = "127.0.0.1:8125";
    std::string statsdPrefix = "tennis.";
    bool statsdEnabled = false;

    // Settings for the room scheduler, which assigns new matches to match servers.
    std::string maestroUrl = "http://room-scheduler";
    std::string matchmakerUrl = "http://127.0.0.1:9002";  // has no effect
    int32_t maestroUpdateInterval = 3;
    int32_t maxNumberOfMatches = 8;  // the server counts as full from this number on
    int32_t percentageUsage = 70;    // at this percentage or below, a full server accepts matches again

    // Limits for the course of a match.
    float matchAbortTimeout = 10.0f;        // for both players to join
    float matchStartTimeout = 10.0f;        // for the second player to load the match
    float matchAutoForfeitTimeout = 20.0f;  // for a disconnected player to come back
    int32_t consumableOfferDelay = 4;
    int32_t consumableOfferTolerance = 2;
    float bullseyeMatchDisconnectedTimeout = 300.0f;
    float stuckTimeThreshold = 15.0f;    // seconds without a stroke after which a forfeit is logged as "stuck"
    int32_t timeoutHealthThreshold = 5;  // ticks without a running timer after which a match is logged as "unhealthy"

    std::string bundlesUrl = "http://127.0.0.1:8080/bundles";  // for assets that are newer than the installed ones

    bool developerFeatures = false;    // lets players cancel their matches
    std::optional<int32_t> matchSeed;  // for all matches; if empty, each match gets a random seed

    // Where replays are uploaded. If there is no password, uploads contain no credentials.
    std::string ReplayUrl = "https://localhost:2087/replay";
    std::string ReplayAuthUser = "user";
    std::string ReplayAuthPassword;

    // The match server only passes the following settings on to clients, which use them for their connections.
    uint32_t pingTimeout = 500;
    uint32_t resendTimeout = 1200;
    uint32_t ackDelay = 33;
    uint32_t allCostTimeout = 20;
    uint8_t maxConnectionAttempt = 10;
    uint16_t maxCombinedReliableMessageSize = 100;
    uint16_t maxSentMessageQueueSize = 128;
    uint32_t minUpdateTimeout = 10;
    uint32_t disconnectTimeout = 4000;

    // Returns null if the variable isn't set.
    using GetVariable = std::function<const char*(const char* name)>;
    // Reads the settings from environment variables. Those that are missing or empty keep their defaults. Throws a
    // DataError if a value is invalid.
    static ServerDefines FromEnvironment(const GetVariable& getVariable);
    static ServerDefines FromEnvironment();

    // Uses a back-end on the same machine for everything that the match server requests over HTTP. The match server
    // itself uses any free port.
    void UseBackend(uint16_t httpPort, const std::string& password);
};

}  // namespace Marrowvale
