#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "net/messages/MessageType.h"
#include "platform/wire/NetworkReader.h"
#include "platform/wire/NetworkWriter.h"

namespace Net {

// Serializes a message: first its id, then its fields. Throws a WireError if the message can't be sent, for example
// because it is too long.
void WriteMessage(Platform::NetworkWriter& writer, const AnyMessage& message);

// The handlers for received messages. Each type of message can have one. A handler is allowed to remove itself or to
// destroy this object.
template <class... Sender>
class MessageHandlers {
public:
    // Sets the handler for a type of message, and replaces the previous one.
    template <class T>
    void Set(std::function<void(Sender..., const T&)> callback) {
        Set(TypeOf<T>(), [callback = std::move(callback)](Sender... sender, const void* message) {
            if (callback) callback(sender..., *static_cast<const T*>(message));
        });
    }
    void Set(const MessageType& type, std::function<void(Sender..., const void*)> callback) {
        Remove(type);
        handlers.push_back(std::make_shared<Handler>(type, std::move(callback)));
    }
    void Remove(const MessageType& type) {
        std::erase_if(handlers, [&](const auto& handler) { return handler->type == type; });
    }
    template <class T>
    bool Has() const {
        return Find(TypeOf<T>().id) != nullptr;
    }
    void Clear() { handlers.clear(); }

    // The next two functions call the handler for a message. They return false if there is none.
    bool Call(Sender... sender, const AnyMessage& message) const {
        const std::shared_ptr<Handler> handler = Find(message.type.id);
        if (handler) handler->call(sender..., message.value);
        return handler != nullptr;
    }
    // Reads the message from these bytes, which start with its id. Throws a WireError if the data is invalid.
    bool Read(Sender... sender, std::span<const uint8_t> bytes) const {
        Platform::NetworkReader reader(bytes);
        const std::shared_ptr<Handler> handler = Find(reader.ReadUInt16());
        if (!handler) return false;
        // Reuse the memory of the previous message. If the handler is still running, that message is in use, so create
        // a new one.
        std::shared_ptr<void> message = std::exchange(handler->spare, nullptr);
        if (!message) message = handler->type.make();
        handler->type.read(reader, message.get());
        handler->call(sender..., message.get());
        handler->spare = std::move(message);
        return true;
    }

private:
    struct Handler {
        Handler(const MessageType& type, std::function<void(Sender..., const void*)> call)
            : type(type), call(std::move(call)) {}
        const MessageType& type;
        const std::function<void(Sender..., const void*)> call;
        std::shared_ptr<void> spare;
    };

    std::shared_ptr<Handler> Find(uint16_t id) const {
        // With so few handlers, a linear search is as fast as a map.
        const auto found = std::ranges::find(handlers, id, [](const auto& handler) { return handler->type.id; });
        return found == handlers.end() ? nullptr : *found;
    }

    std::vector<std::shared_ptr<Handler>> handlers;
};

}  // namespace Net
