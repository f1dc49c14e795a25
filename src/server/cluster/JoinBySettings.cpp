/*
 * Translates the server's settings into a function that joins the cluster. The etcd settings,
 * which locate the other servers, apply to both transports, and one flag then chooses gRPC or
 * NATS. Nothing connects here: the returned function does that when it's called with the newcomer.
 */
#include "server/cluster/JoinBySettings.h"

#include "cluster/NetworkCluster.h"
#include "platform/data/DataError.h"
#include "platform/data/ParseNumber.h"

namespace Server {

using std::chrono::milliseconds;
using std::chrono::seconds;

namespace {

int32_t PortOf(const std::string& text) {
    // The type uint16_t sets the range: "65535" is the highest port, and "65536" doesn't fit.
    const auto port = Platform::ParseNumber<uint16_t>(text);
    if (!port) throw Platform::DataError("\"" + text + "\" is not a valid gRPC port");
    return *port;
}

}  // namespace

Cluster::JoinCluster JoinBySettings(const Marrowvale::ServerDefines& settings) {
    const Cluster::DiscoverySettings discovery{.endpoints = settings.etcdAddr,
                                               .prefix = settings.etcdPrefix,
                                               .heartbeatTtl = seconds(settings.etcdHeartbeatTTLSec),
                                               .syncInterval = seconds(settings.etcdSyncServersIntervalSec),
                                               .retries = settings.etcdMaxNumberOfRetries,
                                               .retryDelay = milliseconds(settings.etcdRetryDelayMilliseconds),
                                               .logHeartbeat = settings.etcdLogHeartbeat,
                                               .logServerSync = settings.etcdLogServerSync,
                                               .logServerDetails = settings.etcdLogServerDetails};
    // NativeLogLevel has no equivalent of LogLevel::Verbose, so its values are one lower.
    const auto logLevel = static_cast<LogLevel>(static_cast<int>(settings.nativeLogLevel) + 1);
    // The port is parsed in this branch alone, so an invalid gRPC port doesn't disturb a server
    // that uses NATS.
    if (settings.useGRPC) {
        const Cluster::GrpcSettings grpc{.host = settings.grpcHost,
                                         .port = PortOf(settings.grpcPort),
                                         .shutdownDeadline = milliseconds(settings.grpcServerShutdownDeadlineMs),
                                         .callTimeout = milliseconds(settings.grpcClientRpcTimeoutMs)};
        // The function may run long after this one has returned, so it captures copies of the
        // settings structs, not references to these locals.
        return [=](Cluster::Newcomer newcomer) { return JoinOverGrpc(discovery, grpc, std::move(newcomer), logLevel); };
    }
    Cluster::NatsSettings nats;
    nats.endpoint = settings.natsAddr;
    nats.requestTimeout = milliseconds(settings.rpcReqTimeout);
    return [=](Cluster::Newcomer newcomer) { return JoinOverNats(discovery, nats, std::move(newcomer), logLevel); };
}

}  // namespace Server
