#pragma once

#include <boost/asio/steady_timer.hpp>
#include <optional>

#include "backend/matches/MatchCreator.h"

namespace Backend {

// Brings players together. Who finds nobody in a while plays against a bot.
class Matchmaker {
public:
    // What it is given must outlive it.
    Matchmaker(boost::asio::io_context& io, MatchCreator& creator, std::chrono::milliseconds patience)
        : creator(creator), patience(patience), timer(io) {}

    void Find(Contestant player, MatchCreator::OnCreated onFound);
    // False when the player does not wait.
    bool Cancel(const std::string& publicId);

    std::chrono::milliseconds Patience() const { return patience; }

private:
    struct Waiting {
        Contestant player;
        MatchCreator::OnCreated onFound;
    };

    MatchCreator& creator;
    const std::chrono::milliseconds patience;
    boost::asio::steady_timer timer;
    std::optional<Waiting> waiting;  // with two there is a match
};

}  // namespace Backend
