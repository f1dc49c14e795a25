#pragma once

#include <string>

#include "cluster/Member.h"

namespace Cluster {

// Sends calls to other members of the cluster, and passes their calls to this member's remote methods. The constructor
// throws a ClusterError if the transport can't start. The destructor waits until all calls are answered.
class ITransport {
public:
    virtual ~ITransport() = default;

    // Waits for the reply. Throws a ClusterError if none arrives in time.
    virtual std::string Call(const Member& target, const std::string& route, std::string argument) = 0;
};

}  // namespace Cluster
