#pragma once

#include <string>

#include "cluster/Member.h"

namespace Cluster {

// Carries calls to the members of a cluster, and theirs to the remotes that it was made for. A class that does it
// begins with its construction, which throws a ClusterError when it cannot, and ends once all calls have their answer.
class ITransport {
public:
    virtual ~ITransport() = default;

    // Waits for the reply. Throws a ClusterError when there is none in time.
    virtual std::string Call(const Member& target, const std::string& route, std::string argument) = 0;
};

}  // namespace Cluster
