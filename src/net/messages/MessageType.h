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

// Describes a type of message: its name, its id, and functions that create, copy, write and read such messages.
struct MessageType {
    std::string_view name;  // such as "Server.JoinMatchMessage"
    uint16_t id;            // sent before the fields of the message
    std::shared_ptr<void> (*make)();
    std::shared_ptr<void> (*copy)(const void* message);
    void (*write)(Platform::NetworkWriter& writer, const void* message);
    // Reads the fields of a message and replaces all old values in it. Throws a WireError if the data is invalid.
    void (*read)(Platform::NetworkReader& reader, void* message);

    bool operator==(const MessageType& other) const { return id == other.id; }
};

// Returns the id of a message type, which is a hash of its name.
constexpr uint16_t MessageId(std::string_view name) {
    uint32_t hash = 2166136261u;
    for (const char letter : name) hash = (hash ^ static_cast<uint8_t>(letter)) * 16777619u;
    return static_cast<uint16_t>(hash ^ (hash >> 16));
}

// Returns the description of a message type. Works only for types in the list in MessageTypes.cpp.
template <class T>
const MessageType& TypeOf();

std::span<const MessageType* const> AllMessageTypes();

// A reference to a message of any type, used as a function parameter.
class AnyMessage {
public:
    template <class T>
    AnyMessage(const T& message) : type(TypeOf<T>()), value(&message) {}
    AnyMessage(const MessageType& type, const void* value) : type(type), value(value) {}

    // Returns the message, or null if it has another type.
    template <class T>
    const T* As() const {
        return type == TypeOf<T>() ? static_cast<const T*>(value) : nullptr;
    }

    const MessageType& type;
    const void* const value;
};

}  // namespace Net
