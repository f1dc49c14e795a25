#pragma once

#include <string>
#include <vector>

#include "net/server/IMatchRouter.h"

namespace Server {

// A fake router that records the messages of a match session instead of sending them.
class RecordingRouter final : public IMatchRouter {
public:
    using IMatchRouter::SendMessage;
    void SendMessage(const Net::AnyMessage& message, std::span<const ConnectionId> connections) override {
        for (const ConnectionId connection : connections) {
            sent.push_back(std::to_string(connection) + " " + std::string(message.type.name));
        }
        if (!connections.empty()) last = {&message.type, message.type.copy(message.value)};
    }

    std::vector<std::string> Take() { return std::exchange(sent, {}); }
    // Returns the last message if it has this type, otherwise null.
    template <class T>
    const T* Last() const {
        return last.type == &Net::TypeOf<T>() ? static_cast<const T*>(last.value.get()) : nullptr;
    }

private:
    struct Message {
        const Net::MessageType* type = nullptr;
        std::shared_ptr<void> value;
    };
    std::vector<std::string> sent;
    Message last;
};

}  // namespace Server
