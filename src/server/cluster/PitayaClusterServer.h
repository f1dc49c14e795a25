#pragma once

#include <mutex>
#include <random>
#include <vector>

#include "core/tasks/MainThreadDispatcher.h"
#include "server/cluster/IClusterServerInterface.h"
#include "server/settings/ServerDefines.h"

namespace Server {

// Makes this match server a member of the cluster. A cluster can contain several groups of servers, called stacks. This
// server uses only the back-end servers of its own stack.
class PitayaClusterServer final : public IClusterServerInterface {
public:
    // `onBackend` is called on the main thread for each back-end server that joins. The settings must outlive this
    // object.
    PitayaClusterServer(const Marrowvale::ServerDefines& settings, Cluster::JoinCluster join,
                        Marrowvale::MainThreadDispatcher dispatcher, std::function<void()> onBackend);
    ~PitayaClusterServer() override { Destroy(); }

    // Joins the cluster. Logs an error and returns false if that fails.
    bool Initialize();
    void Destroy();
    bool HasBackend();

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

    // Protects the members below, because several threads use them.
    std::mutex mutex;
    std::shared_ptr<Cluster::ICluster> cluster;
    std::mt19937 random{std::random_device{}()};
    std::vector<std::string> validServers;
};

}  // namespace Server
