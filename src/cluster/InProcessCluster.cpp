#include "cluster/InProcessCluster.h"

#include <future>

#include "cluster/protocol/Calls.h"

namespace Cluster {

class InProcessCluster::Place final : public ICluster {
public:
    Place(std::shared_ptr<InProcessCluster> cluster, std::string id) : cluster(std::move(cluster)), id(std::move(id)) {}

    ~Place() override {
        std::shared_ptr<Remotes> remotes;
        {
            const std::lock_guard lock(cluster->mutex);
            const Newcomer leaving = std::move(cluster->members.extract(id).mapped());
            remotes = leaving.remotes;
            for (const auto& [otherId, other] : cluster->members) {
                if (other.listener.type == leaving.self.type) other.listener.removed(leaving.self);
            }
        }
        remotes->Close();
    }

    std::string CallRaw(const std::string& memberId, const std::string& route, std::string argument) override {
        std::shared_ptr<Remotes> remotes;
        {
            const std::lock_guard lock(cluster->mutex);
            const auto target = cluster->members.find(memberId);
            if (target == cluster->members.end()) throw ClusterError("there is no member " + memberId);
            remotes = target->second.remotes;
        }
        // Share the promise with the callback, because the answer may arrive after this call has timed out.
        const auto promise = std::make_shared<std::promise<protos::Response>>();
        std::future<protos::Response> reply = promise->get_future();
        remotes->Invoke(route, argument, [promise](const protos::Response& response) { promise->set_value(response); });
        if (reply.wait_for(cluster->timeout) != std::future_status::ready) throw ClusterError("no reply in time");
        return ReadReply(reply.get());
    }

private:
    const std::shared_ptr<InProcessCluster> cluster;
    const std::string id;
};

std::unique_ptr<ICluster> InProcessCluster::Join(const std::shared_ptr<InProcessCluster>& cluster, Newcomer newcomer) {
    const std::lock_guard lock(cluster->mutex);
    const std::string id = newcomer.self.id;
    if (cluster->members.contains(id)) throw ClusterError("there is already a member " + id);
    for (const auto& [otherId, other] : cluster->members) {
        if (other.listener.type == newcomer.self.type) other.listener.added(newcomer.self);
        if (newcomer.listener.type == other.self.type) newcomer.listener.added(other.self);
    }
    cluster->members.emplace(id, std::move(newcomer));
    return std::make_unique<Place>(cluster, id);
}

}  // namespace Cluster
