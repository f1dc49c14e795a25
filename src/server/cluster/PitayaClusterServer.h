#pragma once

#include <mutex>
#include <random>
#include <vector>

#include "core/tasks/MainThreadDispatcher.h"
#include "server/cluster/IClusterServerInterface.h"
#include "server/settings/ServerDefines.h"

namespace Server {

// This match server as a member of the back-end's cluster, where it works with the back-end servers of its own stack.
class PitayaClusterServer final : public IClusterServerInterface {
public:
    // Hears of each back-end server that comes, on the main thread. The settings must outlive this.
    PitayaClusterServer(const Marrowvale::ServerDefines& settings, Cluster::JoinCluster join,
                        Marrowvale::MainThreadDispatcher dispatcher, std::function<void()> onBackend);
    ~PitayaClusterServer() override { Destroy(); }

    // Joins. False, with a log line, when that fails.
    bool Initialize();
    void Destroy();

    Cluster::Remotes& Remotes() override { return *remotes; }

private:
    std::string Call(const std::string& route, std::string argument) override;
    bool IsOfThisStack(const Cluster::Member& member) const;
    void AddServer(const std::string& serverId);
    void RemoveServer(const std::string& serverId);

    const Marrowvale::ServerDefines& settings;
    const Cluster::JoinCluster join;
    const Marrowvale::MainThreadDispatcher dispatcher;
    const std::function<void()> onBackend;
    const std::shared_ptr<Cluster::Remotes> remotes;

    std::mutex mutex;  // of what follows: the cluster's threads come here, and those that call
    std::shared_ptr<Cluster::ICluster> cluster;
    std::mt19937 random{std::random_device{}()};
    std::vector<std::string> validServers;
};

}  // namespace Server
