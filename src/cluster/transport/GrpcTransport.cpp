#include "cluster/transport/GrpcTransport.h"

#include "cluster/ICluster.h"
#include "cluster/protocol/Calls.h"

namespace Cluster {

namespace {

constexpr const char* HostKey = "grpcHost";
constexpr const char* PortKey = "grpcPort";

}  // namespace

GrpcTransport::GrpcTransport(const GrpcSettings& settings, const Member& self, std::shared_ptr<Remotes> remotes)
    : settings(settings), self(self), remotes(std::move(remotes)), service(*this->remotes) {
    const std::string address = settings.host + ":" + std::to_string(settings.port);
    grpc::ServerBuilder builder;
    builder.AddListeningPort(address, grpc::InsecureServerCredentials(), &port);
    builder.AddChannelArgument(GRPC_ARG_ALLOW_REUSEPORT, 0);  // fail if the port is taken
    builder.RegisterService(&service);
    server = builder.BuildAndStart();
    if (!server || port == 0) throw ClusterError("gRPC cannot listen on " + address);
}

GrpcTransport::~GrpcTransport() {
    remotes->Close();
    server->Shutdown(std::chrono::system_clock::now() + settings.shutdownDeadline);
}

void GrpcTransport::AddAddress(Member& member) const {
    member.metadata[HostKey] = settings.host;
    member.metadata[PortKey] = std::to_string(port);
}

grpc::ServerUnaryReactor* GrpcTransport::Service::Call(grpc::CallbackServerContext* context,
                                                       const protos::Request* request, protos::Response* response) {
    grpc::ServerUnaryReactor* reactor = context->DefaultReactor();
    TakeCall(remotes, *request, [reactor, response](const protos::Response& answer) {
        *response = answer;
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
    const auto host = target.metadata.find(HostKey), port = target.metadata.find(PortKey);
    if (host == target.metadata.end() || port == target.metadata.end()) {
        throw ClusterError("the member " + target.id + " accepts no gRPC calls");
    }
    const protos::Request request = WriteCall(self, route, std::move(argument), settings.callTimeout);
    protos::Response response;
    grpc::ClientContext context;
    context.set_deadline(std::chrono::system_clock::now() + settings.callTimeout);
    const auto stub = protos::Pitaya::NewStub(ChannelTo(host->second + ":" + port->second));
    const grpc::Status status = stub->Call(&context, request, &response);
    if (!status.ok()) throw ClusterError("gRPC: " + status.error_message());
    return ReadReply(std::move(response));
}

}  // namespace Cluster
