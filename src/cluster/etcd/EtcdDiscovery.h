#pragma once

#include <map>
#include <mutex>
#include <optional>
#include <thread>

#include "cluster/ClusterLog.h"
#include "cluster/ClusterSettings.h"
#include "cluster/Member.h"
#include "cluster/etcd/EtcdClient.h"

namespace Cluster {

// Keeps a member known to the others while this lives, and knows those of the type that it listens for. Whoever falls
// silent is forgotten after a while; when etcd itself fails, everybody stays known until it is back.
class EtcdDiscovery {
public:
    // Throws a ClusterError when etcd cannot be reached.
    EtcdDiscovery(const DiscoverySettings& settings, const Member& self, MemberListener listener,
                  const ClusterLog& log);
    ~EtcdDiscovery();

    std::optional<Member> Find(const std::string& id);

private:
    void Register(EtcdClient& etcd);
    void KeepAlive(std::stop_token stop);
    void Watch(std::stop_token stop);
    int64_t ReadAll(EtcdClient& etcd);  // the revision that it shows
    void ReadEvents(const boost::json::object& message);
    void Take(const boost::json::object& keyValue);
    void Remove(const std::string& id);

    const DiscoverySettings settings;
    const std::string key, value;
    const std::string watchedKeys;
    const MemberListener listener;
    const ClusterLog log;
    int64_t lease = 0;

    std::mutex mutex;
    std::map<std::string, Member> members;
    std::jthread heart, watcher;
};

}  // namespace Cluster
