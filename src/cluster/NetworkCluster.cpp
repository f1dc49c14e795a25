#include "cluster/NetworkCluster.h"

#include "cluster/etcd/EtcdDiscovery.h"
#include "cluster/transport/GrpcTransport.h"
#include "cluster/transport/NatsTransport.h"

namespace Cluster {

namespace {

class NetworkCluster final : public ICluster {
public:
    NetworkCluster(const DiscoverySettings& discovery, std::unique_ptr<ITransport> transport, const Newcomer& newcomer,
                   const ClusterLog& log)
        : transport(std::move(transport)), discovery(discovery, newcomer.self, newcomer.listener, log) {}

    std::string CallRaw(const std::string& memberId, const std::string& route, std::string argument) override {
        const auto target = discovery.Find(memberId);
        if (!target) throw ClusterError("there is no member " + memberId);
        return transport->Call(*target, route, std::move(argument));
    }

private:
    // Keep this order, because members are destroyed in reverse. A process that leaves must disappear from etcd before
    // its transport closes.
    const std::unique_ptr<ITransport> transport;
    EtcdDiscovery discovery;
};

// Rejects ids with special characters, because the id becomes part of etcd keys and NATS subjects.
void CheckId(const std::string& id) {
    constexpr const char* Allowed = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789._-";
    if (id.empty() || id.find_first_not_of(Allowed) != id.npos)
        throw ClusterError("\"" + id + "\" is not a valid member id");
}

}  // namespace

std::unique_ptr<ICluster> JoinOverNats(const DiscoverySettings& discovery, const NatsSettings& nats, Newcomer newcomer,
                                       LogLevel logLevel) {
    CheckId(newcomer.self.id);
    const ClusterLog log(logLevel);
    auto transport = std::make_unique<NatsTransport>(nats, newcomer.self, newcomer.remotes, log);
    return std::make_unique<NetworkCluster>(discovery, std::move(transport), newcomer, log);
}

std::unique_ptr<ICluster> JoinOverGrpc(const DiscoverySettings& discovery, const GrpcSettings& grpc, Newcomer newcomer,
                                       LogLevel logLevel) {
    CheckId(newcomer.self.id);
    auto transport = std::make_unique<GrpcTransport>(grpc, newcomer.self, newcomer.remotes);
    transport->AddAddress(newcomer.self);
    return std::make_unique<NetworkCluster>(discovery, std::move(transport), newcomer, ClusterLog(logLevel));
}

}  // namespace Cluster
