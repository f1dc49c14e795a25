#pragma once

#include <boost/json/object.hpp>
#include <cstdint>
#include <map>
#include <string>
#include <string_view>

#include "core/net/pitaya/Packet.h"

namespace Pitaya {

// Assigns short numbers to routes. A route is the name of the request or event that a message contains. To keep
// messages short, the client and the server can send the route's number instead.
class RouteNumbers {
public:
    void Add(const std::string& route, uint16_t number);
    // The next two functions return null if the route is unknown.
    const uint16_t* Find(std::string_view route) const;
    const std::string* Find(uint16_t number) const;

private:
    std::map<std::string, uint16_t, std::less<>> numbers;
    std::map<uint16_t, std::string> routes;
};

enum class MessageKind : uint8_t { Request, Notify, Response, Push };

// The content of a data packet.
struct Message {
    MessageKind kind = MessageKind::Request;
    uint64_t id = 0;         // set only in requests and their responses
    std::string route = {};  // empty in responses
    std::string body = {};   // JSON
    bool isError = false;    // true if the body describes an error
};

// Returns a complete data packet that contains the message. Throws a DataError if the message is too long.
std::string WriteMessage(const Message& message, const RouteNumbers& numbers = {});
// Parses the body of a data packet. Throws a DataError if the message is invalid, or if its body is compressed and
// would have more than longestBody bytes when decompressed.
Message ReadMessage(std::string_view bytes, const RouteNumbers& numbers = {}, size_t longestBody = LongestBody);
// Parses the JSON object in a message's body. Throws a DataError if the body is anything else.
boost::json::object ReadObject(std::string_view json);

}  // namespace Pitaya
