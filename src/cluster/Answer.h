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

// The answer that a caller waits for. It may be given later, from any thread, and only the first one counts. When the
// last copy of this goes without one, the caller learns that there is none.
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
