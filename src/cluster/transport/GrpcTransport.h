#pragma once

#include <grpcpp/grpcpp.h>

#include <map>
#include <memory>
#include <mutex>

#include "cluster/ClusterSettings.h"
#include "cluster/Remotes.h"
#include "cluster/protocol/cluster_call.grpc.pb.h"
#include "cluster/transport/ITransport.h"

namespace Cluster {

// Directly from member to member, by gRPC.
class GrpcTransport final : public ITransport {
public:
    GrpcTransport(const GrpcSettings& settings, std::shared_ptr<Remotes> remotes);
    ~GrpcTransport() override;

    std::string Address() const override { return settings.host + ":" + std::to_string(port); }
    std::string Call(const Member& target, const std::string& route, std::string argument) override;

private:
    class Service final : public cluster::Remotes::CallbackService {
    public:
        explicit Service(Remotes& remotes) : remotes(remotes) {}
        grpc::ServerUnaryReactor* Invoke(grpc::CallbackServerContext* context, const cluster::Call* call,
                                         cluster::Result* result) override;

    private:
        Remotes& remotes;
    };

    std::shared_ptr<grpc::Channel> ChannelTo(const std::string& address);

    const GrpcSettings settings;
    const std::shared_ptr<Remotes> remotes;
    int port = 0;
    Service service;
    std::unique_ptr<grpc::Server> server;

    std::mutex mutex;
    std::map<std::string, std::shared_ptr<grpc::Channel>> channels;  // by address
};

}  // namespace Cluster
