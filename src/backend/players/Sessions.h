#pragma once

#include <boost/asio/io_context.hpp>
#include <functional>
#include <map>

#include "backend/connector/Session.h"
#include "model/people/PlayerOnlineStatus.h"

namespace Backend {

// Who is here, and what he is doing.
class Sessions {
public:
    using Status = Metagame::PlayerOnlineStatus;

    explicit Sessions(boost::asio::io_context& io) : io(io) {}

    // A player who comes again is reached where he came last, and is sent away where he was.
    void Enter(const std::shared_ptr<Session>& session);
    // False for a connection that he no longer uses.
    bool Leave(const Session& session);

    std::shared_ptr<Session> Find(const std::string& publicId) const;
    // After what is being answered. Lost when he is not here.
    void Push(const std::string& publicId, std::string route, boost::json::object body);

    Status StatusOf(const std::string& publicId) const;
    void SetStatus(const std::string& publicId, Status status);
    // Who has come, gone, or begun something else.
    std::function<void(const std::string& publicId, Status status)> onStatusChanged = [](const std::string&, Status) {};

private:
    struct Visitor {
        std::weak_ptr<Session> session;
        Status status = Status::Online;
    };
    boost::asio::io_context& io;
    std::map<std::string, Visitor> visitors;
};

}  // namespace Backend
