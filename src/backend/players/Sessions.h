#pragma once

#include <boost/asio/io_context.hpp>
#include <map>
#include <set>
#include <vector>

#include "backend/connector/Session.h"
#include "backend/players/Person.h"
#include "model/people/PlayerOnlineStatus.h"

namespace Backend {

// The players who are online, and what they are doing.
class Sessions {
public:
    using Status = Metagame::PlayerOnlineStatus;

    explicit Sessions(boost::asio::io_context& io) : io(io) {}

    // Makes this the player's current session. If the player still has an older session, the older one is kicked.
    void Enter(const std::shared_ptr<Session>& session, int32_t trophies);
    // Marks the player as offline. Does nothing and returns false if the player has already connected with another
    // session.
    bool Leave(const Session& session);

    std::shared_ptr<Session> Find(const std::string& publicId) const;
    // Returns other players who are online. Those whose trophies at login were most similar come first.
    std::vector<std::string> FindNearest(const std::string& publicId, size_t most) const;
    // Sends a message to the player, but not before the current request is finished. The message is lost if the player
    // is offline.
    void Push(const std::string& publicId, std::string route, boost::json::object body);

    Status StatusOf(const std::string& publicId) const;
    void SetStatus(const std::string& publicId, Status status);

    // Notifies the onlooker whenever the status of one of these players changes, until the onlooker disconnects or
    // watches other players.
    void Watch(const std::string& onlooker, const std::vector<Person>& players);
    // If a player's status has changed since the last call, notifies everybody who watches this player (see Watch).
    // Call this at intervals, so that players who keep changing their status don't cause a flood of messages.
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
    std::set<std::pair<int32_t, std::string>> ranking;       // everybody online, sorted by trophies
    std::map<std::string, std::set<std::string>> onlookers;  // keyed by the player whom they watch
    std::set<std::string> changed;                           // players whose status must be sent to onlookers
};

}  // namespace Backend
