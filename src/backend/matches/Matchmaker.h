#pragma once

#include <boost/asio/steady_timer.hpp>
#include <list>
#include <optional>
#include <random>

#include "backend/matches/Absences.h"
#include "backend/matches/MatchCreator.h"
#include "backend/players/Sessions.h"

namespace Backend {

// Brings players together who want the same match. Who finds nobody in a while plays against a bot.
class Matchmaker {
public:
    // What it is given must outlive it.
    Matchmaker(boost::asio::io_context& io, const ConfigFiles& configs, MatchCreator& creator, Absences& absences,
               Sessions& sessions, std::mt19937& random, std::optional<std::chrono::milliseconds> patience)
        : io(io),
          configs(configs),
          creator(creator),
          absences(absences),
          sessions(sessions),
          random(random),
          patience(patience) {}

    // The team A of the order looks for a team B. Whoever searched already begins anew.
    void Find(MatchOrder search);
    // False when the player does not wait.
    bool Cancel(const std::string& publicId);
    // Ends the search that was begun there.
    void OnDisconnected(const Session& session);

    // Makes a match and tells its players of it, then the caller. Whatever else they searched for is over.
    void Start(const MatchOrder& order, std::function<void(bool isMade)> onTold = {});
    // Tells a player of his match, or that there is none. Only who looks for one of its kind hears that.
    void Tell(const std::string& publicId, MatchKind kind, const boost::json::object& match);

    static bool AreToldAlike(MatchKind a, MatchKind b);

    // Who is the person of the order's team B, or anybody.
    MatchOrder AgainstBot(MatchOrder search) const;
    // For how long this player waits for somebody.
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
