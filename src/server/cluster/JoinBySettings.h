#pragma once

#include "cluster/ICluster.h"
#include "server/settings/ServerDefines.h"

namespace Server {

// The cluster that the settings name: over NATS or gRPC, with etcd. Throws a DataError for a port that is no number.
Cluster::JoinCluster JoinBySettings(const Marrowvale::ServerDefines& settings);

}  // namespace Server
