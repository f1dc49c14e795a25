#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

namespace Marrowvale {

// How much the cluster's library says.
enum class NativeLogLevel : int32_t { Debug, Info, Warn, Error, Critical };

// The settings of a dedicated match server. Times are in seconds where nothing else is said.
struct ServerDefines {
    uint16_t listenPort = 3000;  // UDP
    int32_t maxConns = 32;       // without those of players in running matches; grows with the number of matches
    // Also of the game's window, unless its display gives the beat.
    int32_t targetFrameRate = 60;
    std::string serverId;   // in the cluster, where each has its own
    std::string localhost;  // the name under which others find this machine
    int32_t logEventLevel = 2;
    int32_t exitCodeOnException = 1;
    bool endsOnException = true;  // once it takes matches; whoever cannot start it again has it go on

    // The cluster. Only members of the same stack work together.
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
    int32_t rpcReqTimeout = 5000;  // milliseconds
    bool useGRPC = false;          // in place of NATS
    std::string grpcHost;
    std::string grpcPort = "3434";
    int32_t grpcServerShutdownDeadlineMs = 10000;
    int32_t grpcServerMaxNumberOfRpcs = 2147483647;
    int32_t grpcClientRpcTimeoutMs = 5000;
    NativeLogLevel nativeLogLevel = NativeLogLevel::Info;

    std::string statsdAddr = "127.0.0.1:8125";
    std::string statsdPrefix = "tennis.";
    bool statsdEnabled = false;

    // Who finds a place for new matches.
    std::string maestroUrl = "http://room-scheduler";
    std::string matchmakerUrl = "http://127.0.0.1:9002";  // has no effect
    int32_t maestroUpdateInterval = 3;
    int32_t maxNumberOfMatches = 8;  // from which on the server is occupied
    int32_t percentageUsage = 70;    // of them, at which it is ready again

    // The course of a match.
    float matchAbortTimeout = 10.0f;        // until both players must have joined
    float matchStartTimeout = 10.0f;        // that the second player gets to load the match
    float matchAutoForfeitTimeout = 20.0f;  // that a player may stay away
    int32_t consumableOfferDelay = 4;
    int32_t consumableOfferTolerance = 2;
    float bullseyeMatchDisconnectedTimeout = 300.0f;
    float stuckTimeThreshold = 15.0f;    // without a stroke, above which an ended match is called stuck
    int32_t timeoutHealthThreshold = 5;  // ticks without any countdown, above which it is called unhealthy

    std::string bundlesUrl = "http://127.0.0.1:8080/bundles";  // where newer assets than those that ship would be

    bool developerFeatures = false;    // players may cancel their matches
    std::optional<int32_t> matchSeed;  // of all matches; without it each has its own

    // Where replays go. Without a password the uploads carry no credentials.
    std::string ReplayUrl = "https://localhost:2087/replay";
    std::string ReplayAuthUser = "user";
    std::string ReplayAuthPassword;

    // What clients tune their transport with; the server only hands it on.
    uint32_t pingTimeout = 500;
    uint32_t resendTimeout = 1200;
    uint32_t ackDelay = 33;
    uint32_t allCostTimeout = 20;
    uint8_t maxConnectionAttempt = 10;
    uint16_t maxCombinedReliableMessageSize = 100;
    uint16_t maxSentMessageQueueSize = 128;
    uint32_t minUpdateTimeout = 10;
    uint32_t disconnectTimeout = 4000;

    // Nothing for a variable that is not there.
    using GetVariable = std::function<const char*(const char* name)>;
    // A variable that is absent or empty leaves the default. Throws a DataError for a value that is none.
    static ServerDefines FromEnvironment(const GetVariable& getVariable);
    static ServerDefines FromEnvironment();

    // Everything that is asked for over HTTP comes from this back-end beside the server, which has whatever port is
    // free.
    void UseBackend(uint16_t httpPort, const std::string& password);
};

}  // namespace Marrowvale
