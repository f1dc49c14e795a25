#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/net/pitaya/ErrorCodes.h"

namespace google::protobuf {
class MessageLite;
}
namespace protos {
class Response;
}

namespace Cluster {

// Answers one remote call. The answer may be given later and from any thread, and only the first one counts. If the
// last copy of this object is destroyed without an answer, the caller gets an error.
class Answer {
public:
    using Send = std::function<void(const protos::Response& response)>;

    explicit Answer(Send send);

    void Give(const google::protobuf::MessageLite& reply) const;
    void Fail(const std::string& reason, const char* code = Pitaya::ErrorCodes::Internal) const;

private:
    struct State;
    std::shared_ptr<const State> state;
};

}  // namespace Cluster
