#pragma once

#include <chrono>
#include <map>

#include "cluster/ICluster.h"

namespace Cluster {

// A cluster of members that live in one process. It ends with its last member.
class InProcessCluster {
public:
    // Calls wait so long for their reply.
    static std::shared_ptr<InProcessCluster> Create(std::chrono::milliseconds timeout = std::chrono::seconds(5)) {
        return std::shared_ptr<InProcessCluster>(new InProcessCluster(timeout));
    }
    // Throws a ClusterError when the id is taken.
    static std::unique_ptr<ICluster> Join(const std::shared_ptr<InProcessCluster>& cluster, Newcomer newcomer);

private:
    class Place;
    explicit InProcessCluster(std::chrono::milliseconds timeout) : timeout(timeout) {}

    const std::chrono::milliseconds timeout;
    std::mutex mutex;
    std::map<std::string, Newcomer> members;
};

}  // namespace Cluster
