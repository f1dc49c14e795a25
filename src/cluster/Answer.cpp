#include "cluster/Answer.h"

#include "cluster/protocol/Calls.h"

namespace Cluster {

struct Answer::State {
    explicit State(Send send) : send(std::move(send)) {}
    ~State() { send(Refusal(Pitaya::ErrorCodes::Internal, "the call was dropped without an answer")); }
    const Send send;
};

Answer::Answer(Send send) : state(std::make_shared<State>(std::move(send))) {}

void Answer::Give(const google::protobuf::MessageLite& reply) const {
    protos::Response response;
    response.set_data(reply.SerializeAsString());
    state->send(response);
}

void Answer::Fail(const std::string& reason, const char* code) const { state->send(Refusal(code, reason)); }

}  // namespace Cluster
