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

// A message's bytes, its number first. Throws a WireError when it cannot be sent.
void WriteMessage(Platform::NetworkWriter& writer, const AnyMessage& message);

// Who takes which message: one handler for each type. A handler may remove itself, or all of this, while it runs.
template <class... Sender>
class MessageHandlers {
public:
    // Takes the place of the one before.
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

    // Both are false when nobody takes it.
    bool Call(Sender... sender, const AnyMessage& message) const {
        const std::shared_ptr<Handler> handler = Find(message.type.id);
        if (handler) handler->call(sender..., message.value);
        return handler != nullptr;
    }
    // From the bytes of a message, its number first. Throws a WireError when they are none.
    bool Read(Sender... sender, std::span<const uint8_t> bytes) const {
        Platform::NetworkReader reader(bytes);
        const std::shared_ptr<Handler> handler = Find(reader.ReadUInt16());
        if (!handler) return false;
        // The memory of the last message serves the next one, unless that comes while the last is still in use.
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
        // There are few, so that a search is as quick as any table.
        const auto found = std::ranges::find(handlers, id, [](const auto& handler) { return handler->type.id; });
        return found == handlers.end() ? nullptr : *found;
    }

    std::vector<std::shared_ptr<Handler>> handlers;
};

}  // namespace Net
