#pragma once

#include <functional>
#include <stdexcept>
#include <string>

#include "cluster/Member.h"
#include "cluster/Remotes.h"

namespace Cluster {

// Thrown when a remote call fails, or when joining the cluster fails.
class ClusterError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// This process's membership in a cluster. The process leaves the cluster when this object is destroyed.
class ICluster {
public:
    virtual ~ICluster() = default;

    // Calls a remote method of another member and waits for the reply. Throws a ClusterError if the member is unknown,
    // if it refuses the call, or if no reply arrives in time.
    template <class Reply>
    Reply Call(const std::string& memberId, const std::string& route, const google::protobuf::MessageLite& argument) {
        Reply reply;
        if (!reply.ParseFromString(CallRaw(memberId, route, argument.SerializeAsString()))) {
            throw ClusterError("the reply cannot be read");
        }
        return reply;
    }

    // Like Call, but with the argument and the reply as serialized bytes.
    virtual std::string CallRaw(const std::string& memberId, const std::string& route, std::string argument) = 0;
};

// Everything that a process needs to join a cluster.
struct Newcomer {
    Member self;
    std::shared_ptr<Remotes> remotes;
    MemberListener listener;
};

// Joins a cluster. Throws a ClusterError if that fails.
using JoinCluster = std::function<std::unique_ptr<ICluster>(Newcomer)>;

}  // namespace Cluster
