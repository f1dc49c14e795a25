#pragma once

#include "backend/topics/events/Brackets.h"

namespace Backend {

// The tournament of each week: players sign up in a league, play against others of it, and go on from round
// to round as their brackets are settled.
class Tournaments {
public:
    explicit Tournaments(const Services& services);

    // Settles some of the brackets whose results are final, and tells whether there may be more. To be called now and
    // then.
    bool SettleSome() { return brackets.SettleSome(); }

private:
    using Body = Routes::Body;
    using Entry = TournamentEntry;
    using Tournament = Brackets::Tournament;

    Reply Get(const Player& player, const Body& body);
    Reply SignUp(Player& player, const Body& body);
    Reply GetBracket(const Player& player, const Body& body);
    Reply Claim(Player& player, const Body& body);
    Reply GetScoreCard(const Player& player, const Body& body);
    Reply FindMatch(const Player& player, const Body& body);
    void SettleMatch(Player& player, const Side& side, protos::MatchEndedPlayer& outcome);

    boost::json::object Describe(const Tournament& tournament, const Entry& entry);

    const Services& services;
    Brackets brackets;
};

}  // namespace Backend
