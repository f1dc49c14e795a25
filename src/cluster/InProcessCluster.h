#pragma once

#include <chrono>
#include <map>

#include "cluster/ICluster.h"

namespace Cluster {

// A cluster whose members are all in the same process. It's destroyed with its last member.
class InProcessCluster {
public:
    // The timeout limits how long a call waits for its reply.
    static std::shared_ptr<InProcessCluster> Create(std::chrono::milliseconds timeout = std::chrono::seconds(5)) {
        return std::shared_ptr<InProcessCluster>(new InProcessCluster(timeout));
    }
    // Throws a ClusterError if another member has the same id.
    static std::unique_ptr<ICluster> Join(const std::shared_ptr<InProcessCluster>& cluster, Newcomer newcomer);

private:
    class Place;
    explicit InProcessCluster(std::chrono::milliseconds timeout) : timeout(timeout) {}

    const std::chrono::milliseconds timeout;
    std::mutex mutex;
    std::map<std::string, Newcomer> members;
};

}  // namespace Cluster
