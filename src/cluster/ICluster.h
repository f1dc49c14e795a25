#pragma once

#include <functional>
#include <stdexcept>
#include <string>

#include "cluster/Member.h"
#include "cluster/Remotes.h"

namespace Cluster {

// A call without a reply, or a cluster that cannot be joined.
class ClusterError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// This process's place in a cluster; it leaves when this goes.
class ICluster {
public:
    virtual ~ICluster() = default;

    // Waits for the reply. Throws a ClusterError when there is none in time.
    template <class Reply>
    Reply Call(const std::string& memberId, const std::string& route, const google::protobuf::MessageLite& argument) {
        Reply reply;
        if (!reply.ParseFromString(CallRaw(memberId, route, argument.SerializeAsString()))) {
            throw ClusterError("the reply cannot be read");
        }
        return reply;
    }

    // The same in bytes.
    virtual std::string CallRaw(const std::string& memberId, const std::string& route, std::string argument) = 0;
};

// Who joins: how others see him, what they may call, and who hears of them.
struct Newcomer {
    Member self;
    std::shared_ptr<Remotes> remotes;
    MemberListener listener;
};

// The way into one cluster. Throws a ClusterError when it is closed.
using JoinCluster = std::function<std::unique_ptr<ICluster>(Newcomer)>;

}  // namespace Cluster
