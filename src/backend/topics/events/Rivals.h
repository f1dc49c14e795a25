#pragma once

#include <vector>

#include "backend/players/BotPeople.h"
#include "model/events/TournamentInfo.h"

namespace Backend {

// A bot in a tournament's bracket, with everything that he plays in its round.
struct Rival {
    struct Match {
        int64_t endedAt = 0;  // Unix seconds
        int32_t points = 0, opponentPoints = 0;
    };

    std::string publicId;
    BotPeople::Person person;
    std::string picture;
    double strength = 0.0;       // how many of his matches he wins
    std::vector<Match> matches;  // by their end; none for somebody who never comes

    int64_t Beginning() const;  // far away for him who never comes
};

// So many play in a bracket. Those whom it lacks are bots: each player who comes takes the place of the one who would
// begin last.
inline constexpr size_t BracketSize = 50;

// The bots of a bracket, the earliest first. All that they ever do follows from the bracket's id, and is kept nowhere.
std::vector<Rival> RivalsOf(const std::string& bracket, const Metagame::TournamentRoundInfo& round,
                            const BotPeople& people);

// The ids of a bracket and of its bots begin alike, which leads back from a bot to his bracket.
std::string NewBracketId();
std::string BracketOf(const std::string& rivalId);

// What a rival has played before he came into this bracket, in an earlier round.
std::vector<Rival::Match> PlayEarlierRound(const Rival& rival, const Metagame::TournamentRoundInfo& round);

}  // namespace Backend
