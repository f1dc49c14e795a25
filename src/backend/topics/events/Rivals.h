#pragma once

#include <vector>

#include "backend/players/BotPeople.h"
#include "model/events/TournamentInfo.h"

namespace Backend {

// A bot in a tournament's bracket, with all matches that it plays in the round.
struct Rival {
    struct Match {
        int64_t endedAt = 0;  // Unix seconds
        int32_t points = 0, opponentPoints = 0;
    };

    std::string publicId;
    BotPeople::Person person;
    std::string picture;
    double strength = 0.0;       // the share of its matches that it wins
    std::vector<Match> matches;  // sorted by end; empty if the bot never plays

    int64_t Beginning() const;  // when its first match ends; far in the future if it never plays
};

// The number of players in a bracket. Bots take all free places. Each new player replaces the bot that would start
// last.
inline constexpr size_t BracketSize = 50;

// Returns the bots of a bracket, sorted by the end of their first match. All their data and results are calculated from
// the bracket's id, so nothing is stored.
std::vector<Rival> RivalsOf(const std::string& bracket, const Metagame::TournamentRoundInfo& round,
                            const BotPeople& people);

// The ids of a bracket and its bots begin with the same characters, so that BracketOf can return the bracket of a bot.
std::string NewBracketId();
std::string BracketOf(const std::string& rivalId);

// Makes up the bot's matches in an earlier round. Their results are good enough for the bot to have qualified for its
// current bracket.
std::vector<Rival::Match> PlayEarlierRound(const Rival& rival, const Metagame::TournamentRoundInfo& round);

}  // namespace Backend
