#pragma once

#include <atomic>
#include <boost/asio/io_context.hpp>
#include <boost/asio/thread_pool.hpp>
#include <functional>

#include "backend/matches/MatchBook.h"
#include "cluster/ICluster.h"

namespace Backend {

// A player or a bot who will take part in a match.
struct Contestant {
    Player player;
    std::string accessToken;  // lets the player join the match
    std::string botSkill;     // empty for a human player
    Stake stake = {};

    // Creates a bot. A bot's access token is its public id.
    static Contestant Bot(std::string publicId, std::string name, std::string skill);
};

// Describes a match that should be created.
struct MatchOrder {
    MatchKind kind = MatchKind::Tour;
    Contestant teamA, teamB;  // a Bullseye match has no team B
    std::string tourId = Metagame::TourConfig::kFirstNonPracticeTour;
    std::string event = {};
    int32_t rematchCount = 0;
    double slowdownFactor = 1.0;
    int32_t capLevel = 0;               // maximum level of all cards; 0 for no limit
    std::vector<std::string> met = {};  // opponents whom team A shouldn't get again
    int32_t extraTrophies = 0;          // bots are chosen as if team A had this many more trophies
};

// Creates matches on the match servers.
class MatchCreator {
public:
    // The references must outlive this object. `threads` is the number of matches that can be requested at the same
    // time, because each request blocks a thread until the match server replies.
    MatchCreator(boost::asio::io_context& io, const ConfigFiles& configs, Rooms& rooms, MatchBook& book, size_t threads)
        : io(io), configs(configs), rooms(rooms), book(book), callers(threads) {}

    // Must be set before the first match is created.
    Cluster::ICluster* cluster = nullptr;

    // Receives the invitation that the players get. If the match couldn't be created, receives an error instead, whose
    // "code" isn't "TEN-200". Runs on the back-end's thread, and never before Create has returned.
    using OnCreated = std::function<void(const boost::json::object& match)>;
    void Create(const MatchOrder& order, OnCreated onCreated);
    // Returns true while a match server is being asked for a match. Can be called on any thread.
    bool IsBusy() const { return underWay > 0; }
    // Waits until the match servers have replied to all requests for new matches.
    void Finish() { callers.join(); }

private:
    boost::asio::io_context& io;
    const ConfigFiles& configs;
    Rooms& rooms;
    MatchBook& book;
    std::atomic<int> underWay = 0;
    boost::asio::thread_pool callers;
};

}  // namespace Backend
