#pragma once

#include <boost/json/object.hpp>
#include <memory>
#include <string>

namespace Backend {

// The connection of one client. Who he is, is known once he has shown his access token.
class Session {
public:
    virtual ~Session() = default;
    // What the client has not asked for. Lost when he is gone.
    virtual void Push(const std::string& route, const boost::json::object& body) = 0;
    // Ends the connection, and tells him that it was on purpose.
    virtual void Kick() = 0;
    // Ends it as if it had broken: he comes back, and hears why he may not.
    virtual void Drop() = 0;
    // He is no stranger any more.
    virtual void Welcome() = 0;

    std::string address;
    std::string publicId;  // empty until then
    std::string accessToken;
};

}  // namespace Backend
