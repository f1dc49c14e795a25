#pragma once

#include <boost/json/object.hpp>
#include <memory>
#include <string>

namespace Backend {

// The connection of one client. The player is known once the client has logged in with an access token.
class Session {
public:
    virtual ~Session() = default;
    // Sends a message that isn't a reply to a request. The message is lost if the client is disconnected.
    virtual void Push(const std::string& route, const boost::json::object& body) = 0;
    // Closes the connection, and tells the client that the account is now in use on another device.
    virtual void Kick() = 0;
    // Closes the connection as if it had failed. The client then tries to log in again, and learns why it's refused,
    // for example because the player was banned.
    virtual void Drop() = 0;
    // Called when the client has logged in. The connection then no longer counts towards the limit for clients without
    // a login (see Door).
    virtual void Welcome() = 0;

    std::string address;
    std::string publicId;  // empty until the player has logged in
    std::string accessToken;
};

}  // namespace Backend
