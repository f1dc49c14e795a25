#pragma once

#include "cluster/ClusterSettings.h"
#include "cluster/ICluster.h"

// Clusters of processes on any number of machines, who find each other through etcd.
namespace Cluster {

std::unique_ptr<ICluster> JoinOverNats(const DiscoverySettings& discovery, const NatsSettings& nats, Newcomer newcomer,
                                       LogLevel logLevel);
std::unique_ptr<ICluster> JoinOverGrpc(const DiscoverySettings& discovery, const GrpcSettings& grpc, Newcomer newcomer,
                                       LogLevel logLevel);

}  // namespace Cluster
