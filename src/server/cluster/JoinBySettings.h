#pragma once

#include "cluster/ICluster.h"
#include "server/settings/ServerDefines.h"

namespace Server {

// Returns a function that joins the cluster over NATS or gRPC, as the settings say. Throws a DataError if the gRPC port
// isn't a valid number.
Cluster::JoinCluster JoinBySettings(const Marrowvale::ServerDefines& settings);

}  // namespace Server
