#pragma once

#include <grpcpp/grpcpp.h>

#include <map>
#include <memory>
#include <mutex>

#include "cluster/ClusterSettings.h"
#include "cluster/Remotes.h"
#include "cluster/protocol/pitaya.grpc.pb.h"
#include "cluster/transport/ITransport.h"

namespace Cluster {

// Carries calls directly from member to member, by gRPC.
class GrpcTransport final : public ITransport {
public:
    GrpcTransport(const GrpcSettings& settings, const Member& self, std::shared_ptr<Remotes> remotes);
    ~GrpcTransport() override;

    // Adds this transport's host and port to the member's metadata, so that others can call it.
    void AddAddress(Member& self) const;
    std::string Call(const Member& target, const std::string& route, std::string argument) override;

private:
    class Service final : public protos::Pitaya::CallbackService {
    public:
        explicit Service(Cluster::Remotes& remotes) : remotes(remotes) {}
        grpc::ServerUnaryReactor* Call(grpc::CallbackServerContext* context, const protos::Request* request,
                                       protos::Response* response) override;

    private:
        Cluster::Remotes& remotes;
    };

    std::shared_ptr<grpc::Channel> ChannelTo(const std::string& address);

    const GrpcSettings settings;
    const Member self;
    const std::shared_ptr<Remotes> remotes;
    int port = 0;
    Service service;
    std::unique_ptr<grpc::Server> server;

    std::mutex mutex;
    std::map<std::string, std::shared_ptr<grpc::Channel>> channels;  // by address
};

}  // namespace Cluster
