#include "cluster/transport/GrpcTransport.h"

#include "cluster/ICluster.h"

namespace Cluster {

GrpcTransport::GrpcTransport(const GrpcSettings& settings, std::shared_ptr<Remotes> remotes)
    : settings(settings), remotes(std::move(remotes)), service(*this->remotes) {
    const std::string address = settings.host + ":" + std::to_string(settings.port);
    grpc::ServerBuilder builder;
    builder.AddListeningPort(address, grpc::InsecureServerCredentials(), &port);
    builder.AddChannelArgument(GRPC_ARG_ALLOW_REUSEPORT, 0);  // a port that is taken is an error
    builder.RegisterService(&service);
    server = builder.BuildAndStart();
    if (!server || port == 0) throw ClusterError("gRPC cannot listen on " + address);
}

GrpcTransport::~GrpcTransport() {
    remotes->Close();
    server->Shutdown(std::chrono::system_clock::now() + settings.shutdownDeadline);
}

grpc::ServerUnaryReactor* GrpcTransport::Service::Invoke(grpc::CallbackServerContext* context,
                                                         const cluster::Call* call, cluster::Result* result) {
    grpc::ServerUnaryReactor* reactor = context->DefaultReactor();
    remotes.Invoke(call->route(), call->argument(), [reactor, result](std::string reply, std::string error) {
        result->set_reply(std::move(reply));
        result->set_error(std::move(error));
        reactor->Finish(grpc::Status::OK);
    });
    return reactor;
}

std::shared_ptr<grpc::Channel> GrpcTransport::ChannelTo(const std::string& address) {
    const std::lock_guard lock(mutex);
    std::shared_ptr<grpc::Channel>& channel = channels[address];
    if (!channel) channel = grpc::CreateChannel(address, grpc::InsecureChannelCredentials());
    return channel;
}

std::string GrpcTransport::Call(const Member& target, const std::string& route, std::string argument) {
    cluster::Call call;
    call.set_route(route);
    call.set_argument(std::move(argument));
    cluster::Result result;
    grpc::ClientContext context;
    context.set_deadline(std::chrono::system_clock::now() + settings.callTimeout);
    const auto stub = cluster::Remotes::NewStub(ChannelTo(target.address));
    const grpc::Status status = stub->Invoke(&context, call, &result);
    if (!status.ok()) throw ClusterError("gRPC: " + status.error_message());
    if (!result.error().empty()) throw ClusterError(result.error());
    return std::move(*result.mutable_reply());
}

}  // namespace Cluster
