#pragma once

#include <boost/asio/io_context.hpp>
#include <boost/asio/thread_pool.hpp>
#include <functional>

#include "backend/matches/MatchBook.h"
#include "cluster/ICluster.h"

namespace Backend {

// Somebody who is to play.
struct Contestant {
    Player player;
    std::string accessToken;  // with which he joins the match
    std::string botSkill;     // empty for a person
    Stake stake = {};

    // Bots join with their public id.
    static Contestant Bot(std::string publicId, std::string name, std::string skill);
};

// A match that somebody wants.
struct MatchOrder {
    MatchKind kind = MatchKind::Tour;
    Contestant teamA, teamB;  // for target practice there is only the first
    std::string tourId = Metagame::TourConfig::kFirstNonPracticeTour;
    std::string event = {};
    int32_t rematchCount = 0;
    double slowdownFactor = 1.0;
    int32_t capLevel = 0;               // that cards show at most; 0 for no limit
    std::vector<std::string> met = {};  // by team A, which shall meet somebody else
};

// Asks match servers for matches.
class MatchCreator {
public:
    // The references must outlive this object. Each match takes one of the threads until its server replies.
    MatchCreator(boost::asio::io_context& io, const ConfigFiles& configs, Rooms& rooms, MatchBook& book, size_t threads)
        : io(io), configs(configs), rooms(rooms), book(book), callers(threads) {}

    // Must be set before the first match.
    Cluster::ICluster* cluster = nullptr;

    // What the players are told of it: a code other than "TEN-200" when there is no match. The answer comes
    // on the thread of the back-end, and never inside the call.
    using OnCreated = std::function<void(const boost::json::object& match)>;
    void Create(const MatchOrder& order, OnCreated onCreated);
    // Waits for the calls that are under way.
    void Finish() { callers.join(); }

private:
    boost::asio::io_context& io;
    const ConfigFiles& configs;
    Rooms& rooms;
    MatchBook& book;
    boost::asio::thread_pool callers;
};

}  // namespace Backend
