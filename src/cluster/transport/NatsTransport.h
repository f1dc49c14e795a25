#pragma once

#include <nats/nats.h>

#include <condition_variable>
#include <memory>
#include <mutex>

#include "cluster/ClusterLog.h"
#include "cluster/ClusterSettings.h"
#include "cluster/Remotes.h"
#include "cluster/transport/ITransport.h"

namespace Cluster {

// Carries calls through a NATS server, where every member listens on its own subject. Reconnects automatically.
class NatsTransport final : public ITransport {
public:
    NatsTransport(const NatsSettings& settings, const Member& self, std::shared_ptr<Remotes> remotes,
                  const ClusterLog& log);
    ~NatsTransport() override;

    std::string Call(const Member& target, const std::string& route, std::string argument) override;

private:
    void Connect();
    void Subscribe(const std::string& subject);
    void Take(natsMsg& message);
    void Close();
    void End(bool& what);

    const NatsSettings settings;
    const Member self;
    const std::shared_ptr<Remotes> remotes;
    const ClusterLog log;
    std::shared_ptr<natsConnection> connection;  // shared with callbacks that send answers
    std::unique_ptr<natsSubscription, decltype(&natsSubscription_Destroy)> subscription{nullptr,
                                                                                        natsSubscription_Destroy};

    // The NATS library's threads may use this object until both `...HasEnded` flags are set.
    std::mutex mutex;
    std::condition_variable changed;
    bool connectionHasEnded = false;
    bool subscriptionHasEnded = false;
};

}  // namespace Cluster
