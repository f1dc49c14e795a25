#pragma once

#include <boost/asio/io_context.hpp>
#include <map>
#include <set>
#include <vector>

#include "backend/connector/Session.h"
#include "backend/players/Person.h"
#include "model/people/PlayerOnlineStatus.h"

namespace Backend {

// Who is here, and what he is doing.
class Sessions {
public:
    using Status = Metagame::PlayerOnlineStatus;

    explicit Sessions(boost::asio::io_context& io) : io(io) {}

    // A player who comes again is reached where he came last, and is sent away where he was.
    void Enter(const std::shared_ptr<Session>& session, int32_t trophies);
    // False for a connection that he no longer uses.
    bool Leave(const Session& session);

    std::shared_ptr<Session> Find(const std::string& publicId) const;
    // So many others who are here, from the nearest in the ranking on, as it was when they came.
    std::vector<std::string> FindNearest(const std::string& publicId, size_t most) const;
    // After what is being answered. Lost when he is not here.
    void Push(const std::string& publicId, std::string route, boost::json::object body);

    Status StatusOf(const std::string& publicId) const;
    void SetStatus(const std::string& publicId, Status status);

    // Somebody sees what these players are doing. Until he leaves or sees others, he hears when it changes.
    void Watch(const std::string& onlooker, const std::vector<Person>& players);
    // What players are doing now, to those who see them. Whoever changes that without end is told of as rarely as this
    // is called.
    void TellChanges();

private:
    struct Visitor {
        std::weak_ptr<Session> session;
        int32_t trophies = 0;
        Status status = Status::Online;
        std::vector<std::string> watched;
    };
    void StopWatching(const std::string& onlooker, Visitor& visitor);

    boost::asio::io_context& io;
    std::map<std::string, Visitor> visitors;
    std::set<std::pair<int32_t, std::string>> ranking;       // of the visitors, by their trophies
    std::map<std::string, std::set<std::string>> onlookers;  // by whom they see
    std::set<std::string> changed;                           // who does something else than was told last
};

}  // namespace Backend
