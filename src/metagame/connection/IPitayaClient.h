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

// Why a request got no reply.
struct PitayaError {
    static constexpr const char* Reset = "PC_RC_RESET";  // the connection was lost meanwhile
    static constexpr const char* TimeOut = "PC_RC_TIMEOUT";
    static constexpr const char* NotConnected = "PC_RC_INVALID_STATE";
    static constexpr const char* Malformed = "PC_RC_INVALID_JSON";
    // Whether a code is one of these: nobody knows then what has become of the request.
    static bool IsCode(const std::string& code) { return code.starts_with("PC_"); }

    std::string Code;
    std::string Msg;
    std::map<std::string, std::string> Metadata = {};
};

// A line to the back-end's connector, with requests, replies and pushes. All callbacks come on the main
// thread, and never from within a call.
//
// When the line is lost, its open requests end with an error first; then the state is Inited again, and then
// Disconnected is told.
class IPitayaClient {
public:
    using OnReply = std::function<void(const boost::json::object& body)>;
    using OnError = std::function<void(const PitayaError& error)>;

    virtual ~IPitayaClient() = default;

    Platform::Event<PitayaNetWorkState, const Gameplay::NetworkError&> NetWorkStateChangedEvent;

    virtual PitayaClientState State() const = 0;
    // Ends in Connected or FailToConnect. Ignored unless the state is Inited.
    virtual void Connect(const std::string& host, uint16_t port) = 0;
    virtual void Disconnect() = 0;

    // Without a time-out the client's own counts.
    virtual void Request(const std::string& route, const boost::json::object& body, std::optional<int> timeoutSeconds,
                         OnReply reply, OnError error) = 0;
    // One listener a route, also over several connections.
    virtual void OnRoute(const std::string& route, OnReply push) = 0;
};

}  // namespace Metagame
