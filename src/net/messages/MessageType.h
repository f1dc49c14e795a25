#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

namespace Platform {
class NetworkReader;
class NetworkWriter;
}  // namespace Platform

namespace Net {

// What a connection must know of a type of message.
struct MessageType {
    std::string_view name;  // "Server.JoinMatchMessage"
    uint16_t id;            // goes before the message's bytes
    std::shared_ptr<void> (*make)();
    std::shared_ptr<void> (*copy)(const void* message);
    void (*write)(Platform::NetworkWriter& writer, const void* message);
    // Into a message that may hold something already. Throws a WireError.
    void (*read)(Platform::NetworkReader& reader, void* message);

    bool operator==(const MessageType& other) const { return id == other.id; }
};

// A hash of the name.
constexpr uint16_t MessageId(std::string_view name) {
    uint32_t hash = 2166136261u;
    for (const char letter : name) hash = (hash ^ static_cast<uint8_t>(letter)) * 16777619u;
    return static_cast<uint16_t>(hash ^ (hash >> 16));
}

// Defined for every message; MessageTypes.cpp lists them.
template <class T>
const MessageType& TypeOf();

std::span<const MessageType* const> AllMessageTypes();

// Any message, by reference: what takes one takes them all.
class AnyMessage {
public:
    template <class T>
    AnyMessage(const T& message) : type(TypeOf<T>()), value(&message) {}
    AnyMessage(const MessageType& type, const void* value) : type(type), value(value) {}

    // Nothing when it is another.
    template <class T>
    const T* As() const {
        return type == TypeOf<T>() ? static_cast<const T*>(value) : nullptr;
    }

    const MessageType& type;
    const void* const value;
};

}  // namespace Net
