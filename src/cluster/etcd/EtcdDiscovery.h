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

// Registers this process in etcd for as long as the object exists, and notifies the listener of members that join or
// leave. Members that stop sending heartbeats count as gone. If etcd itself fails, the list of members stays as it is
// until etcd is back.
class EtcdDiscovery {
public:
    // Throws a ClusterError if etcd can't be reached.
    EtcdDiscovery(const DiscoverySettings& settings, const Member& self, MemberListener listener,
                  const ClusterLog& log);
    ~EtcdDiscovery();

    std::optional<Member> Find(const std::string& id);

private:
    void Register(EtcdClient& etcd);
    void KeepAlive(std::stop_token stop);
    void Watch(std::stop_token stop);
    // Reads the whole member list. Returns its revision in etcd.
    int64_t ReadAll(EtcdClient& etcd);
    void ReadEvents(const boost::json::object& message);
    void Take(const boost::json::object& keyValue);
    void Remove(const std::string& id);

    const DiscoverySettings settings;
    const std::string key, value;
    const std::string watchedKeys;
    const MemberListener listener;
    const ClusterLog log;
    int64_t lease = 0;          // the latest one
    bool isRegistered = false;  // whether etcd has stored the record with this lease

    std::mutex mutex;
    std::map<std::string, Member> members;
    std::jthread heart, watcher;
};

}  // namespace Cluster
