#pragma once

#include <boost/asio/io_context.hpp>
#include <boost/asio/thread_pool.hpp>
#include <functional>

#include "backend/ConfigFiles.h"
#include "backend/matches/Rooms.h"
#include "backend/storage/MatchBook.h"
#include "cluster/ICluster.h"

namespace Backend {

// Somebody who is to play.
struct Contestant {
    Player player;
    std::string accessToken;  // with which he joins the match
    std::string botSkill;     // empty for a person

    // Bots join with their public id.
    static Contestant Bot(std::string publicId, std::string name, std::string skill);
};

// Asks match servers for matches.
class MatchCreator {
public:
    // What it is given must outlive it.
    MatchCreator(boost::asio::io_context& io, const ConfigFiles& configs, Rooms& rooms, MatchBook& book);

    // Must be set before the first match.
    Cluster::ICluster* cluster = nullptr;

    // What the players are told of it: a code other than "TEN-200" when there is no match. The answer comes on the thread
    // of the back-end. Returns the match's id.
    using OnCreated = std::function<void(const boost::json::object& match)>;
    std::string Create(const Contestant& teamA, const Contestant& teamB, OnCreated onCreated);
    // Waits for the calls that are under way.
    void Finish() { callers.join(); }

private:
    boost::asio::io_context& io;
    const std::vector<Metagame::ServerItem> deck;
    Rooms& rooms;
    MatchBook& book;
    boost::asio::thread_pool callers{4};  // a call waits for its reply
};

}  // namespace Backend
