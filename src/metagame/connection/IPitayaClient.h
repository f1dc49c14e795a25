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

// The reason why a request has failed. `Code` comes from the back-end, or is one of the constants below if there was no
// valid reply.
struct PitayaError {
    static constexpr const char* Reset = "PC_RC_RESET";  // the connection was lost before the reply arrived
    static constexpr const char* TimeOut = "PC_RC_TIMEOUT";
    static constexpr const char* NotConnected = "PC_RC_INVALID_STATE";
    static constexpr const char* Malformed = "PC_RC_INVALID_JSON";
    // Returns true if `code` is one of the constants above, which mean that there was no valid reply. The back-end
    // might have executed the request all the same.
    static bool IsCode(const std::string& code) { return code.starts_with("PC_"); }

    std::string Code;
    std::string Msg;
    std::map<std::string, std::string> Metadata = {};
};

// A connection to the back-end for requests, replies and push messages. All callbacks run on the main thread, but never
// inside a call to one of the client's functions.
//
// When the connection is lost, all open requests fail first. Then the state changes to Inited, and
// NetWorkStateChangedEvent reports Disconnected. If the back-end has kicked the client, this is reported before the
// requests fail.
class IPitayaClient {
public:
    using OnReply = std::function<void(const boost::json::object& body)>;
    using OnError = std::function<void(const PitayaError& error)>;

    virtual ~IPitayaClient() = default;

    Platform::Event<PitayaNetWorkState, const Gameplay::NetworkError&> NetWorkStateChangedEvent;

    virtual PitayaClientState State() const = 0;
    // Starts to connect. NetWorkStateChangedEvent later reports Connected or FailToConnect. Does nothing if the client
    // is already connecting or connected.
    virtual void Connect(const std::string& host, uint16_t port) = 0;
    virtual void Disconnect() = 0;

    // Sends a request. If no timeout is given, the client's default timeout applies.
    virtual void Request(const std::string& route, const boost::json::object& body, std::optional<int> timeoutSeconds,
                         OnReply reply, OnError error) = 0;
    // Sets the listener for push messages with this route, and replaces any earlier one. The listener is kept when the
    // client reconnects.
    virtual void OnRoute(const std::string& route, OnReply push) = 0;
};

}  // namespace Metagame
