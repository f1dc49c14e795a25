#pragma once

#include <google/protobuf/message_lite.h>

#include <functional>
#include <memory>
#include <string>

namespace Cluster {

// The answer that a caller waits for. It may be given later, from any thread, and only the first one counts. When the
// last copy of this goes without one, the caller learns that there is none.
class Answer {
public:
    // The reply, or what went wrong.
    using Send = std::function<void(std::string reply, std::string error)>;

    explicit Answer(Send send) : state(std::make_shared<State>(std::move(send))) {}

    void Give(const google::protobuf::MessageLite& reply) const { state->send(reply.SerializeAsString(), {}); }
    void Fail(std::string error) const { state->send({}, error.empty() ? "unknown error" : std::move(error)); }

private:
    struct State {
        explicit State(Send send) : send(std::move(send)) {}
        ~State() { send({}, "the call was given up"); }
        const Send send;
    };
    std::shared_ptr<const State> state;
};

}  // namespace Cluster
