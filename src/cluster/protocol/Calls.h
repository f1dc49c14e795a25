#pragma once

#include <chrono>

#include "cluster/Member.h"
#include "cluster/Remotes.h"
#include "cluster/protocol/pitaya.pb.h"

// Creates and reads the messages of remote calls. NATS and gRPC both carry the same messages.
namespace Cluster {

protos::Request WriteCall(const Member& caller, const std::string& route, std::string argument,
                          std::chrono::milliseconds timeout);
// Calls the remote method that the request names. Refuses requests that another server forwards from a player's client,
// because remote methods are only for members of the cluster.
void TakeCall(Remotes& remotes, const protos::Request& request, Answer::Send send);

protos::Response Refusal(const std::string& code, const std::string& reason);
// Returns the data of a response. Throws a ClusterError if the response is an error.
std::string ReadReply(protos::Response response);

}  // namespace Cluster
