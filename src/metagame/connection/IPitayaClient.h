#pragma once

#include <boost/json/object.hpp>
#include <functional>
#include <map>
#include <optional>
#include <string>

#include "net/metagame/IMetagameClient.h"

namespace Metagame {

enum class PitayaNetWorkState { Closed, Connecting, FailToConnect, Connected, Disconnected, Timeout, Error, Kicked };
enum class PitayaClientState { Inited, Connecting, Connected, Disconnecting, Unknown };

// The error of a failed request. Its code comes from the server, or is one of these if there was no valid reply.
struct PitayaError {
    static constexpr const char* Reset = "PC_RC_RESET";  // the connection was lost before the reply
    static constexpr const char* TimeOut = "PC_RC_TIMEOUT";
    static constexpr const char* NotConnected = "PC_RC_INVALID_STATE";
    static constexpr const char* Malformed = "PC_RC_INVALID_JSON";
    // Whether the code is one of those above. If so, the server may or may not have executed the request.
    static bool IsCode(const std::string& code) { return code.starts_with("PC_"); }

    std::string Code;
    std::string Msg;
    std::map<std::string, std::string> Metadata = {};
};

// A connection to the back-end, for requests, replies and pushes. All callbacks run on the main thread, and never
// inside a call to this class.
//
// When the connection is lost, its open requests fail first. Then the state becomes Inited, and the event reports
// Disconnected. A kick is reported before the requests fail.
class IPitayaClient {
public:
    using OnReply = std::function<void(const boost::json::object& body)>;
    using OnError = std::function<void(const PitayaError& error)>;

    virtual ~IPitayaClient() = default;

    Platform::Event<PitayaNetWorkState, const Gameplay::NetworkError&> NetWorkStateChangedEvent;

    virtual PitayaClientState State() const = 0;
    // The event later reports Connected or FailToConnect. Ignored if already connecting or connected.
    virtual void Connect(const std::string& host, uint16_t port) = 0;
    virtual void Disconnect() = 0;

    // Without a timeout, the client's default applies.
    virtual void Request(const std::string& route, const boost::json::object& body, std::optional<int> timeoutSeconds,
                         OnReply reply, OnError error) = 0;
    // Sets the only listener of a route. It stays when the client reconnects.
    virtual void OnRoute(const std::string& route, OnReply push) = 0;
};

}  // namespace Metagame
