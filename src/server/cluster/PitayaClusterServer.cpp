/*
 * Keeps the membership in the cluster and a list of the back-end servers that can be called.
 * Initialize joins with a listener that adds and removes servers as they come and go, and Call
 * sends each request to a random one of them. The mutex guards the list, the cluster pointer and
 * the random generator, but isn't held while joining or waiting for a reply.
 */
#include "server/cluster/PitayaClusterServer.h"

#include <utility>

namespace Server {

PitayaClusterServer::PitayaClusterServer(const Marrowvale::ServerDefines& settings, Cluster::JoinCluster join,
                                         Marrowvale::MainThreadDispatcher dispatcher, std::function<void()> onBackend)
    : settings(settings),
      join(std::move(join)),
      dispatcher(std::move(dispatcher)),
      onBackend(std::move(onBackend)),
      remotes(Cluster::Remotes::Create(settings.grpcServerMaxNumberOfRpcs)) {}

bool PitayaClusterServer::Initialize() {
    const Cluster::Member self{.id = settings.serverId, .type = "game", .hostname = settings.localhost};
    Cluster::MemberListener listener{"metagame",
                                     [this](const Cluster::Member& member) {
                                         if (IsOfThisStack(member)) AddServer(member.id);
                                     },
                                     [this](const Cluster::Member& member) { RemoveServer(member.id); }};
    try {
        // Joins without the lock, because a listener that runs during the join needs the same
        // mutex in AddServer and would block.
        std::shared_ptr<Cluster::ICluster> joined = join({self, remotes, std::move(listener)});
        const std::lock_guard lock(mutex);
        cluster = std::move(joined);
        return true;
    } catch (const std::exception& error) {
        Logger::LogError(error, "Failed to initialize pitaya server!");
        return false;
    }
}

void PitayaClusterServer::Destroy() {
    std::shared_ptr<Cluster::ICluster> leaving;  // declared first, so that it's destroyed after unlocking
    const std::lock_guard lock(mutex);
    leaving.swap(cluster);
    validServers.clear();
}

bool PitayaClusterServer::HasBackend() {
    const std::lock_guard lock(mutex);
    return !validServers.empty();
}

// A member without a "stack" entry belongs to the stack "default".
bool PitayaClusterServer::IsOfThisStack(const Cluster::Member& member) const {
    const auto stack = member.metadata.find("stack");
    return (stack == member.metadata.end() ? "default" : stack->second) == settings.stack;
}

void PitayaClusterServer::AddServer(const std::string& id) {
    const std::lock_guard lock(mutex);
    validServers.push_back(id);
    dispatcher.Dispatch(onBackend);
}

// Also called for servers of other stacks, which AddServer never received; erasing an unknown id
// does nothing.
void PitayaClusterServer::RemoveServer(const std::string& id) {
    const std::lock_guard lock(mutex);
    std::erase(validServers, id);
}

std::string PitayaClusterServer::Call(const std::string& route, std::string argument) {
    std::string target;
    std::shared_ptr<Cluster::ICluster> joined;
    {
        const std::lock_guard lock(mutex);
        // This copy keeps the cluster alive until the call ends, even if Destroy runs meanwhile.
        joined = cluster;
        if (!joined || validServers.empty()) throw Cluster::ClusterError("there is no back-end server");
        // Both bounds are inclusive, hence the -1. The check for an empty list must come before
        // it, or the subtraction would wrap around.
        target = validServers[std::uniform_int_distribution<size_t>(0, validServers.size() - 1)(random)];
    }
    return joined->CallRaw(target, route, std::move(argument));
}

}  // namespace Server
