#pragma once

#include <string>

#include "cluster/Member.h"

namespace Cluster {

// Sends calls to other members of the cluster, and passes their calls to this member's remote methods. A transport is
// ready once constructed; its constructor throws a ClusterError if that fails. Its destructor refuses all calls that
// are still unanswered.
class ITransport {
public:
    virtual ~ITransport() = default;

    // Waits for the reply. Throws a ClusterError if the target refuses the call, or if no reply arrives in time.
    virtual std::string Call(const Member& target, const std::string& route, std::string argument) = 0;
};

}  // namespace Cluster
