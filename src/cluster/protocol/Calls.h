#pragma once

#include <chrono>

#include "cluster/Member.h"
#include "cluster/Remotes.h"
#include "cluster/protocol/pitaya.pb.h"

// What is called and answered, whatever carries it.
namespace Cluster {

protos::Request WriteCall(const Member& caller, const std::string& route, std::string argument,
                          std::chrono::milliseconds timeout);
// Clients' requests, which connectors hand on in the same way, reach no remote.
void TakeCall(Remotes& remotes, const protos::Request& request, Answer::Send send);

protos::Response Refusal(const std::string& code, const std::string& reason);
// The reply in it. Throws a ClusterError for a refusal.
std::string ReadReply(protos::Response response);

}  // namespace Cluster
