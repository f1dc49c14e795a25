#pragma once

#include <string>

#include "cluster/Member.h"

namespace Cluster {

// Sends calls to other members of the cluster, and passes their calls to this member's remote methods. The constructor
// makes the transport ready for calls, and throws a ClusterError if that fails. The destructor refuses all calls that
// are still unanswered.
class ITransport {
public:
    virtual ~ITransport() = default;

    // Waits for the reply. Throws a ClusterError if the target refuses the call, or if no reply arrives in time.
    virtual std::string Call(const Member& target, const std::string& route, std::string argument) = 0;
};

}  // namespace Cluster
