#pragma once

#include "cluster/ClusterSettings.h"
#include "cluster/ICluster.h"

// Functions that join a cluster of processes on any number of machines. The members find each other through etcd.
namespace Cluster {

std::unique_ptr<ICluster> JoinOverNats(const DiscoverySettings& discovery, const NatsSettings& nats, Newcomer newcomer,
                                       LogLevel logLevel);
std::unique_ptr<ICluster> JoinOverGrpc(const DiscoverySettings& discovery, const GrpcSettings& grpc, Newcomer newcomer,
                                       LogLevel logLevel);

}  // namespace Cluster
