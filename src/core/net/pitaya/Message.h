#pragma once

#include <boost/json/object.hpp>
#include <cstdint>
#include <map>
#include <string>
#include <string_view>

#include "core/net/pitaya/Packet.h"

namespace Pitaya {

// Both sides may write the number of a route in its place.
class RouteNumbers {
public:
    void Add(const std::string& route, uint16_t number);
    // Nothing when there is none.
    const uint16_t* Find(std::string_view route) const;
    const std::string* Find(uint16_t number) const;

private:
    std::map<std::string, uint16_t, std::less<>> numbers;
    std::map<uint16_t, std::string> routes;
};

enum class MessageKind : uint8_t { Request, Notify, Response, Push };

// What a data packet holds.
struct Message {
    MessageKind kind = MessageKind::Request;
    uint64_t id = 0;         // of a request, and of the response to it
    std::string route = {};  // of all but responses
    std::string body = {};   // JSON
    bool isError = false;    // the body tells why there is no other
};

// The whole packet. Throws a DataError for a message that is too long.
std::string WriteMessage(const Message& message, const RouteNumbers& numbers = {});
// Reads a packet's body; a compressed one may grow up to the given size. Throws a DataError.
Message ReadMessage(std::string_view bytes, const RouteNumbers& numbers = {}, size_t longestBody = LongestBody);
// What bodies have to be. Throws a DataError for another one.
boost::json::object ReadObject(std::string_view json);

}  // namespace Pitaya
