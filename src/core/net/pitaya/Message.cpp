/*
 * Converts between a Message and the bytes inside a data packet. These are a flag byte, an id for
 * requests and responses, a route for everything but responses, and the body, which takes up the
 * rest. Both directions need the same RouteNumbers, because a route that has a number is sent as
 * two bytes instead of text. Reading accepts compressed bodies, but writing doesn't produce them.
 * Malformed input ends in a DataError, which Fields throws whenever a field reaches beyond the
 * available bytes.
 */
#include "core/net/pitaya/Message.h"

#include <boost/json.hpp>
#include <utility>

#include "core/util/ZipUtil.h"
#include "platform/data/DataError.h"
#include "platform/data/JsonText.h"

namespace Pitaya {

using Platform::DataError;

namespace {

constexpr uint8_t RouteIsNumber = 0x01;
constexpr uint8_t KindMask = 0x0E;
constexpr uint8_t BodyIsCompressed = 0x10;
constexpr uint8_t BodyIsError = 0x20;
constexpr size_t LongestRoute = 255;

bool HasId(MessageKind kind) { return kind == MessageKind::Request || kind == MessageKind::Response; }
bool HasRoute(MessageKind kind) { return kind != MessageKind::Response; }

// Reads a message's binary fields one after another.
class Fields {
public:
    explicit Fields(std::string_view bytes) : rest(bytes) {}

    // The result is a view of the original bytes, so it is valid only as long as they are.
    std::string_view Take(size_t size) {
        if (size > rest.size()) throw DataError("incomplete message");
        const std::string_view field = rest.substr(0, size);
        rest.remove_prefix(size);
        return field;
    }
    uint8_t TakeByte() { return static_cast<uint8_t>(Take(1)[0]); }
    uint64_t TakeId() {
        uint64_t id = 0;
        for (int shift = 0; shift < 64; shift += 7) {
            const uint64_t byte = TakeByte();
            const uint64_t bits = byte & 0x7F;
            // Shifting back shows whether bits were lost at the top. In the tenth byte the shift
            // is 63, so only 0 or 1 still fits.
            if (bits << shift >> shift != bits) break;
            id |= bits << shift;
            if (bits == byte) return id;
        }
        throw DataError("the id of a message is too long");
    }
    std::string_view Rest() const { return rest; }

private:
    std::string_view rest;
};

}  // namespace

void RouteNumbers::Add(const std::string& route, uint16_t number) {
    if (!numbers.emplace(route, number).second || !routes.emplace(number, route).second) {
        throw DataError("the route " + route + " or its number " + std::to_string(number) + " is already in use");
    }
}

// The map compares with std::less<>, so no temporary string is needed. The pointer refers to the
// map's own entry and stays valid when more routes are added.
const uint16_t* RouteNumbers::Find(std::string_view route) const {
    const auto entry = numbers.find(route);
    return entry == numbers.end() ? nullptr : &entry->second;
}

const std::string* RouteNumbers::Find(uint16_t number) const {
    const auto entry = routes.find(number);
    return entry == routes.end() ? nullptr : &entry->second;
}

std::string WriteMessage(const Message& message, const RouteNumbers& numbers) {
    // Null for responses and for routes without a number, which are sent as text.
    const uint16_t* number = HasRoute(message.kind) ? numbers.Find(message.route) : nullptr;
    std::string bytes;
    bytes += static_cast<char>(static_cast<uint8_t>(message.kind) << 1 | (number ? RouteIsNumber : 0) |
                               (message.isError ? BodyIsError : 0));
    if (HasId(message.kind)) {
        uint64_t id = message.id;
        // Seven bits go into each byte, lowest first, and the top bit says that more follow. An id
        // of 300 becomes AC 02, which TakeId reads as 44 + (2 << 7).
        for (; id > 0x7F; id >>= 7) bytes += static_cast<char>(0x80 | id);
        bytes += static_cast<char>(id);
    }
    if (number) {
        bytes += static_cast<char>(*number >> 8);
        bytes += static_cast<char>(*number);
    } else if (HasRoute(message.kind)) {
        // The length is sent in a single byte.
        if (message.route.size() > LongestRoute) throw DataError("a route is too long: " + message.route);
        bytes += static_cast<char>(message.route.size());
        bytes += message.route;
    }
    return WritePacket(PacketKind::Data, bytes, message.body);
}

Message ReadMessage(std::string_view bytes, const RouteNumbers& numbers, size_t longestBody) {
    Fields fields(bytes);
    const uint8_t flags = fields.TakeByte();
    // The mask leaves three bits for the kind, so values from 4 to 7 are possible and must be
    // rejected before the cast to MessageKind.
    if (flags & ~(RouteIsNumber | KindMask | BodyIsCompressed | BodyIsError) || (flags & KindMask) >> 1 > 3) {
        throw DataError("a message has invalid flags");
    }
    Message message{.kind = static_cast<MessageKind>((flags & KindMask) >> 1), .isError = (flags & BodyIsError) != 0};
    if (HasId(message.kind)) message.id = fields.TakeId();
    if (HasRoute(message.kind) && flags & RouteIsNumber) {
        // The high byte is read in its own statement, because the operands of | have no fixed
        // order of evaluation.
        const uint16_t number = static_cast<uint16_t>(fields.TakeByte() << 8);
        const std::string* route = numbers.Find(static_cast<uint16_t>(number | fields.TakeByte()));
        if (!route) throw DataError("unknown route number");
        message.route = *route;
    } else if (HasRoute(message.kind)) {
        message.route = fields.Take(fields.TakeByte());
    }
    message.body = flags & BodyIsCompressed ? Utils::ZipUtil::UncompressZlib(fields.Rest(), longestBody)
                                            : std::string(fields.Rest());
    return message;
}

boost::json::object ReadObject(std::string_view json) {
    boost::json::value value = Platform::Json::Parse(json);
    if (auto* object = value.if_object()) return std::move(*object);
    throw DataError("expected a JSON object");
}

}  // namespace Pitaya
