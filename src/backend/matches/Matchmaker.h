#pragma once

#include <boost/asio/steady_timer.hpp>
#include <list>
#include <optional>
#include <random>

#include "backend/matches/Absences.h"
#include "backend/matches/MatchCreator.h"
#include "backend/players/Sessions.h"

namespace Backend {

// Matches players who want to play the same kind of match. A player who finds no opponent in time plays against a bot.
class Matchmaker {
public:
    // All objects passed here must outlive this one.
    Matchmaker(boost::asio::io_context& io, const ConfigFiles& configs, MatchCreator& creator, Absences& absences,
               Sessions& sessions, std::mt19937& random, std::optional<std::chrono::milliseconds> patience)
        : io(io),
          configs(configs),
          creator(creator),
          absences(absences),
          sessions(sessions),
          random(random),
          patience(patience) {}

    // Searches for an opponent for the player in team A, and starts the match once there is one. If the player is
    // already searching, restarts the search.
    void Find(MatchOrder search);
    // Cancels the player's search. Returns false if the player wasn't searching.
    bool Cancel(const std::string& publicId);
    // Cancels the player's search if it was started on this connection.
    void OnDisconnected(const Session& session);

    // Creates a match and notifies its players, then calls `onTold`. Cancels all other searches of these players.
    void Start(const MatchOrder& order, std::function<void(bool isMade)> onTold = {});
    // Sends a player the invitation to a match, or the error if the match couldn't be created. The player's client
    // ignores this unless it's waiting for a match of this kind.
    void Tell(const std::string& publicId, MatchKind kind, const boost::json::object& match);

    static bool AreToldAlike(MatchKind a, MatchKind b);

    // Replaces the order's team B with a bot. If team B already has a name, the bot keeps its name, flag, picture
    // and trophies, so that a rematch is against the same bot. Otherwise, all of these are random.
    MatchOrder AgainstBot(MatchOrder search) const;
    // Returns how long this player waits for an opponent before a bot takes over.
    std::chrono::milliseconds PatienceOf(const std::string& publicId) const;

private:
    struct Waiting {
        MatchOrder search;
        std::weak_ptr<Session> session;
        boost::asio::steady_timer timer;
    };
    std::list<Waiting>::iterator FindWaiting(const std::string& publicId);

    boost::asio::io_context& io;
    const ConfigFiles& configs;
    MatchCreator& creator;
    Absences& absences;
    Sessions& sessions;
    std::mt19937& random;
    const std::optional<std::chrono::milliseconds> patience;
    std::list<Waiting> waiting;
};

}  // namespace Backend
