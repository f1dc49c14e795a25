#include "server/settings/ServerDefines.h"

#include <netdb.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <string_view>

#include "core/net/HttpClientUtil.h"
#include "core/util/Ascii.h"
#include "platform/data/DataError.h"
#include "platform/data/ParseNumber.h"

namespace Marrowvale {

namespace {

std::string MachineName() {
    std::array<char, 256> name{};
    return gethostname(name.data(), name.size() - 1) == 0 ? name.data() : "localhost";
}

// Returns the machine's full name from the DNS, or the given name if the DNS doesn't know it.
std::string DnsHostName(const std::string& machineName) {
    addrinfo hints{};
    hints.ai_flags = AI_CANONNAME;
    addrinfo* found = nullptr;
    if (getaddrinfo(machineName.c_str(), nullptr, &hints, &found) != 0) return machineName;
    const std::string name = found->ai_canonname ? found->ai_canonname : machineName;
    freeaddrinfo(found);
    return name;
}

template <class Number>
bool Read(std::string_view text, Number& value) {
    const auto number = Platform::ParseNumber<Number>(text);
    value = number.value_or(value);
    return number && std::isfinite(static_cast<double>(value));
}

bool Read(std::string_view text, std::string& value) {
    value = text;
    return true;
}

bool Read(std::string_view text, bool& value) {
    const std::string lower = Utils::ToLowerAscii(text);
    value = lower == "true";
    return value || lower == "false";
}

// Reads the name of a log level. Unknown names select the most detailed level.
bool Read(std::string_view text, NativeLogLevel& value) {
    constexpr std::string_view Names[] = {"Debug", "Info", "Warn", "Error", "Critical"};
    value = NativeLogLevel::Debug;
    for (int32_t level = 0; level < std::ssize(Names); ++level) {
        if (text == Names[level] || text == std::to_string(level)) value = static_cast<NativeLogLevel>(level);
    }
    return true;
}

void CheckUrl(const char* name, const std::string& url) {
    try {
        Utils::HttpClientUtil::GetUri(url);
    } catch (const std::invalid_argument&) {  // don't pass on the exception's text, which might contain a password
        throw Platform::DataError(std::string("The setting ") + name +
                                  " must be a valid URL, such as http://host:8080");
    }
}

template <class Visitor>
void ForEachVariable(ServerDefines& settings, Visitor&& visit) {
    visit("TENNIS_SERVER_ID", settings.serverId);
    visit("TENNIS_SERVER_PORT", settings.listenPort);
    visit("TARGET_FRAME_RATE", settings.targetFrameRate);
    visit("MAESTRO_URL", settings.maestroUrl);
    visit("TENNIS_SERVER_STACK", settings.stack);
    visit("TENNIS_SERVER_REGION", settings.region);
    visit("TENNIS_PITAYA_CLUSTER_SD_ETCD_ENDPOINTS", settings.etcdAddr);
    visit("TENNIS_PITAYA_CLUSTER_SD_ETCD_PREFIX", settings.etcdPrefix);
    visit("ETCD_SYNC_INTERVAL", settings.etcdSyncServersIntervalSec);
    visit("ETCD_RETRIES", settings.etcdMaxNumberOfRetries);
    visit("ETCD_HEARTBEAT_TTL", settings.etcdHeartbeatTTLSec);
    visit("ETCD_LOG_HEARTBEAT", settings.etcdLogHeartbeat);
    visit("ETCD_LOG_SYNC", settings.etcdLogServerSync);
    visit("ETCD_LOG_DETAILS", settings.etcdLogServerDetails);
    visit("TENNIS_PITAYA_CLUSTER_RPC_SERVER_NATS_CONNECT", settings.natsAddr);
    visit("RPC_REQ_TIMEOUT", settings.rpcReqTimeout);
    visit("TENNIS_PITAYA_METRICS_STATSD_HOST", settings.statsdAddr);
    visit("TENNIS_PITAYA_METRICS_STATSD_PREFIX", settings.statsdPrefix);
    visit("TENNIS_PITAYA_METRICS_STATSD_ENABLED", settings.statsdEnabled);
    visit("TENNIS_PITAYA_CLUSTER_RPC_SERVER_GRPC_ENABLED", settings.useGRPC);
    visit("TENNIS_PITAYA_CLUSTER_RPC_SERVER_GRPC_HOST", settings.grpcHost);
    visit("TENNIS_PITAYA_CLUSTER_RPC_SERVER_GRPC_PORT", settings.grpcPort);
    visit("GRPC_SHUTDOWN_DEADLINE", settings.grpcServerShutdownDeadlineMs);
    visit("GRPC_MAX_RPCS", settings.grpcServerMaxNumberOfRpcs);
    visit("GRPC_RPC_TIMEOUT", settings.grpcClientRpcTimeoutMs);
    visit("TENNIS_PITAYA_NATIVE_LOG_LEVEL", settings.nativeLogLevel);
    visit("MAESTRO_UPDATE_INTERVAL", settings.maestroUpdateInterval);
    visit("MAX_NUMBER_OF_MATCHES", settings.maxNumberOfMatches);
    visit("PERCENTAGE_USAGE", settings.percentageUsage);
    visit("MATCH_START_TIMEOUT", settings.matchStartTimeout);
    visit("MATCH_ABORT_TIMEOUT", settings.matchAbortTimeout);
    visit("MATCH_AUTO_FORFEIT_TIMEOUT", settings.matchAutoForfeitTimeout);
    visit("TENNIS_SERVER_DEVELOPER_FEATURES", settings.developerFeatures);
    visit("REPLAY_URL", settings.ReplayUrl);
    visit("REPLAY_AUTH_USER", settings.ReplayAuthUser);
    visit("REPLAY_AUTH_PASSWORD", settings.ReplayAuthPassword);
    visit("GAMEPLAY_PING_TIMEOUT", settings.pingTimeout);
    visit("GAMEPLAY_RESEND_TIMEOUT", settings.resendTimeout);
    visit("GAMEPLAY_ACK_DELAY", settings.ackDelay);
    visit("GAMEPLAY_ALL_COST_TIMEOUT", settings.allCostTimeout);
    visit("GAMEPLAY_MAX_ATTEMPTS", settings.maxConnectionAttempt);
    visit("GAMEPLAY_MAX_COMBINED_RELIABLE_SIZE", settings.maxCombinedReliableMessageSize);
    visit("GAMEPLAY_MAX_QUEUE_SIZE", settings.maxSentMessageQueueSize);
    visit("GAMEPLAY_MIN_UPDATE_TIMEOUT", settings.minUpdateTimeout);
    visit("GAMEPLAY_DISCONNECT_TIMEOUT", settings.disconnectTimeout);
    visit("GAMEPLAY_STUCK_MATCH_IDENTIFY_TIME_THRESHOLD", settings.stuckTimeThreshold);
    visit("GAMEPLAY_TIMEOUT_HEALTH_THRESHOLD", settings.timeoutHealthThreshold);
    visit("LOG_LEVEL", settings.logEventLevel);
}

}  // namespace

ServerDefines ServerDefines::FromEnvironment(const GetVariable& getVariable) {
    ServerDefines settings;
    settings.serverId = settings.grpcHost = MachineName();
    settings.localhost = DnsHostName(settings.grpcHost);
    ForEachVariable(settings, [&](const char* name, auto& value) {
        const char* text = getVariable(name);
        if (!text || !*text || Read(std::string_view(text), value)) return;
        throw Platform::DataError(std::string("The setting ") + name + " cannot be \"" + text + "\"");
    });
    if (settings.targetFrameRate < 1) throw Platform::DataError("The setting TARGET_FRAME_RATE must be above 0");
    if (settings.maxNumberOfMatches < 1) throw Platform::DataError("The setting MAX_NUMBER_OF_MATCHES must be above 0");
    if (settings.percentageUsage < 0 || settings.percentageUsage > 100) {
        throw Platform::DataError("The setting PERCENTAGE_USAGE must be 0 to 100");
    }
    CheckUrl("MAESTRO_URL", settings.maestroUrl);
    CheckUrl("REPLAY_URL", settings.ReplayUrl);
    // Leave room for the players of all matches to reconnect at once. Each of them then has two connections for a
    // while, the lost one and the new one.
    settings.maxConns = std::max(settings.maxConns, 4 * std::min(settings.maxNumberOfMatches, 100000));
    return settings;
}

ServerDefines ServerDefines::FromEnvironment() {
    return FromEnvironment([](const char* name) -> const char* { return std::getenv(name); });
}

void ServerDefines::UseBackend(uint16_t httpPort, const std::string& password) {
    const std::string address = "127.0.0.1:" + std::to_string(httpPort);
    listenPort = 0;
    maestroUrl = "http://server:" + password + "@" + address;
    bundlesUrl = "http://" + address + "/bundles";
    ReplayUrl = "http://" + address + "/replay";
    ReplayAuthPassword = password;
}

}  // namespace Marrowvale
