#pragma once

#include "backend/topics/events/Brackets.h"

namespace Backend {

// The weekly tournament. Players sign up for a league and play against others of this league. When their brackets are
// settled, the best players advance to the next round.
class Tournaments {
public:
    explicit Tournaments(const Services& services);

    // Settles brackets whose results are final: the best players advance to the next round. Stops after a time limit,
    // and returns true if there might be more brackets to settle. Call this regularly.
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
    Reply FindMatch(const Player& caller, const Body& body);
    void SettleMatch(Player& player, const Side& side, protos::MatchEndedPlayer& outcome);

    boost::json::object Describe(const Tournament& tournament, const Entry& entry);

    const Services& services;
    Brackets brackets;
    std::string hiddenId;  // the tournament that was last reported as hidden
};

}  // namespace Backend
