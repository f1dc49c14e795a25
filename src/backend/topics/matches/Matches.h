#pragma once

#include <map>
#include <memory>
#include <optional>

#include "backend/connector/Allowance.h"
#include "backend/topics/leagues/Leagues.h"
#include "backend/topics/passes/PassCards.h"
#include "platform/data/Fields.h"

namespace Backend {

// An offer to a player who has lost several matches in a row: coins for gems, at a discount.
struct OfferNote {
    static constexpr const char* Topic = "offer";
    std::string id;
    int32_t coins = 0;
    int32_t gems = 0;  // the price
    Marrowvale::DateTime ValidUntil() const { return Marrowvale::FromMillis(validUntil); }
    int64_t validUntil = 0;

    FIELDS(id, coins, gems, validUntil)
};

// Adds a match to the player's statistics. Call this even for matches without rewards, because the client counts them,
// too.
void CountMatch(Player& player, bool hasWon);
// Removes the racket string that the player used in the match from their inventory, and reports in `outcome` how many
// are left.
void UseString(Player& player, const Side& side, const DailyConfigs& configs, protos::MatchEndedPlayer& outcome);

// Lets players find opponents for matches on a tour, play rematches and win rewards.
class Matches {
public:
    Matches(const Services& services, Leagues& leagues, PassCards& passes);

    // Returns the player as one side of a match, with the stake that the player pays.
    static Contestant ContestantOf(const Services& services, const Player& player, Stake stake = {});
    // Returns the reply to a search by a player who already has a match, or nullopt if the player has none. If the
    // search was for the same kind of match, also sends the invitation again. If the player's last match was lost,
    // returns the stake, and updates the balance of `player`.
    static std::optional<Reply> AnswerWithMatch(const Services& services, Player& player, MatchKind wanted);
    // Returns a refusal if the player has missed matches and must wait before searching again, otherwise a success.
    static Reply RefuseSearch(const Services& services, const Player& player);
    // Returns a refusal if `player` has missed matches and must wait, otherwise a success. Unlike RefuseSearch, this is
    // the reply to another player, who wants to play against `player`.
    static Reply RefuseMatchWith(const Services& services, const Player& player);

private:
    using Body = Routes::Body;

    Reply FindMatch(const Player& caller, const Body& body);
    Reply CancelMatchmaking(const Player& player, const Body& body);
    Reply AskForRematch(const Player& caller, const Body& body);
    Reply CancelRematch(const Player& player, const Body& body);
    Reply GetRooms(const Player& player, const Body& body);
    Reply GetHistory(const Player& player, const Body& body);

    void Settle(Player& player, const Side& side, protos::MatchEndedPlayer& outcome);
    void SettleTours(Player& player, const Metagame::UITourInfoHolder& tour, bool hasWon, const DailyConfigs& today,
                     protos::MatchEndedPlayer& outcome);
    void OfferCoins(const Player& player, const Metagame::UITourInfoHolder& tour, const DailyConfigs& today,
                    protos::MatchEndedPlayer& outcome);
    // Sends the opponent a message about a rematch. Limits the number of messages, because the opponent might be in
    // another match by now.
    void TellOpponent(const MatchRecord& match, const Player& player, const char* route, boost::json::object news);
    // Whether the player has a match with an opponent, or one is being created.
    bool HasFoundMatch(const Player& player) const;
    // Returns the reason why there can't be a rematch, or an empty string if there can.
    std::string WhyNoRematch(const MatchRecord& match, const Player& player) const;

    const Services& services;
    Leagues& leagues;
    PassCards& passes;
    // The sessions of players who want a rematch, keyed by the last match and by player. If a session has expired, its
    // player no longer wants a rematch, because clients withdraw the offer when they lose the connection.
    std::map<std::string, std::map<std::string, std::weak_ptr<Session>>> rematches;
    Allowance rematchNews;  // per player and match
};

}  // namespace Backend
