#pragma once

#include <map>
#include <memory>
#include <optional>

#include "backend/connector/Allowance.h"
#include "backend/topics/leagues/Leagues.h"
#include "backend/topics/passes/PassCards.h"
#include "platform/data/Fields.h"

namespace Backend {

// Coins for gems, to somebody who has lost too often.
struct OfferNote {
    static constexpr const char* Topic = "offer";
    std::string id;
    int32_t coins = 0;
    int32_t gems = 0;  // the price
    Marrowvale::DateTime ValidUntil() const { return Marrowvale::FromMillis(validUntil); }
    int64_t validUntil = 0;

    FIELDS(id, coins, gems, validUntil)
};

// Also one that brings nothing: his game shows it to him at once.
void CountMatch(Player& player, bool hasWon);
// Takes the string that a player has played with out of his inventory, and tells how many are left.
void UseString(Player& player, const Side& side, const DailyConfigs& configs, protos::MatchEndedPlayer& outcome);

// The matches of the tours: how players find them, play once more, and what they win.
class Matches {
public:
    Matches(const Services& services, Leagues& leagues, PassCards& passes);

    // Somebody as he goes into a match, and what he pays for it.
    static Contestant ContestantOf(const Services& services, const Player& player, Stake stake = {});
    // The answer to somebody who has a match. He gets no other; if he looks for one of its kind, he is told of it
    // again.
    static std::optional<Reply> AnswerWithMatch(const Services& services, const Player& player, MatchKind wanted);
    // Of a match for somebody who has let others wait; a success for anybody else.
    static Reply RefuseSearch(const Services& services, const Player& player);
    // The same for who wants to play with him, and does not have to wait himself.
    static Reply RefuseMatchWith(const Services& services, const Player& player);

private:
    using Body = Routes::Body;

    Reply FindMatch(const Player& player, const Body& body);
    Reply CancelMatchmaking(const Player& player, const Body& body);
    Reply AskForRematch(const Player& player, const Body& body);
    Reply CancelRematch(const Player& player, const Body& body);
    Reply GetRooms(const Player& player, const Body& body);
    Reply GetHistory(const Player& player, const Body& body);

    void Settle(Player& player, const Side& side, protos::MatchEndedPlayer& outcome);
    void SettleTours(Player& player, const Metagame::UITourInfoHolder& tour, bool hasWon, const DailyConfigs& today,
                     protos::MatchEndedPlayer& outcome);
    void OfferCoins(const Player& player, const Metagame::UITourInfoHolder& tour, const DailyConfigs& today,
                    protos::MatchEndedPlayer& outcome);
    // Of a rematch: he may play somebody else by now.
    void TellOpponent(const MatchRecord& match, const Player& player, const char* route, boost::json::object news);
    // Or it is being made.
    bool HasFoundMatch(const Player& player) const;
    // Why there can be no other match like it; empty when there can.
    std::string WhyNoRematch(const MatchRecord& match, const Player& player) const;

    const Services& services;
    Leagues& leagues;
    PassCards& passes;
    // Who wants one, by the match before. Whoever has lost the connection since has left the screen that waits for it.
    std::map<std::string, std::map<std::string, std::weak_ptr<Session>>> rematches;
    Allowance rematchNews;  // of each player after each match
};

}  // namespace Backend
