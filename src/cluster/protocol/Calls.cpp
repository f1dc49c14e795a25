#include "cluster/protocol/Calls.h"

#include <boost/json.hpp>
#include <sstream>

#include "cluster/ICluster.h"
#include "platform/data/JsonText.h"

namespace Cluster {

protos::Request WriteCall(const Member& caller, const std::string& route, std::string argument,
                          std::chrono::milliseconds timeout) {
    std::ostringstream patience;
    patience << std::chrono::duration<double>(timeout).count() << 's';
    const boost::json::object metadata = {
        {"peer.id", caller.id}, {"peer.service", caller.type}, {"reqTimeout", patience.str()}};
    protos::Request request;
    request.set_type(protos::User);
    request.mutable_msg()->set_type(protos::MsgRequest);
    request.mutable_msg()->set_route(route);
    request.mutable_msg()->set_data(std::move(argument));
    request.set_metadata(Platform::Json::Write(metadata));
    return request;
}

void TakeCall(Remotes& remotes, const protos::Request& request, Answer::Send send) {
    if (request.type() != protos::User) {
        return send(Refusal(Pitaya::ErrorCodes::NotFound, "requests from clients are not accepted here"));
    }
    remotes.Invoke(request.msg().route(), request.msg().data(), std::move(send));
}

protos::Response Refusal(const std::string& code, const std::string& reason) {
    protos::Response response;
    response.mutable_error()->set_code(code);
    response.mutable_error()->set_msg(reason);
    return response;
}

std::string ReadReply(protos::Response response) {
    if (response.has_error()) throw ClusterError(response.error().code() + ": " + response.error().msg());
    return std::move(*response.mutable_data());
}

}  // namespace Cluster
