#include "backend/topics/events/Rivals.h"

#include <array>
#include <cstdio>
#include <limits>
#include <random>

#include "core/net/UniqueIdUtil.h"

namespace Backend {

using Metagame::TournamentRoundInfo;
using Metagame::TournamentRoundType;

namespace {

constexpr size_t SharedIdLength = 34;  // how many characters the ids of a bracket and its bots have in common

// A random generator that is seeded with a text. For the same text, it returns the same numbers, even after a restart.
class Draws {
public:
    explicit Draws(const std::string& text) {
        std::seed_seq seed(text.begin(), text.end());
        generator.seed(seed);
    }
    double Share() { return generator() / 4294967296.0; }  // at least 0 and less than 1
    int32_t Below(int32_t end) { return static_cast<int32_t>(Share() * end); }

private:
    std::mt19937 generator;
};

int32_t DrawMatchCount(Draws& draws, int32_t most) {
    const double fate = draws.Share();
    if (fate < 0.1) return 0;  // signs up, but never plays
    return fate < 0.3 ? 1 + draws.Below(most) : most;
}

// Makes up the matches of a bot in a round. The bot plays a few matches in a row, usually during the day in its own
// time zone.
std::vector<Rival::Match> PlayRound(Draws& draws, const TournamentRoundInfo& round, double strength, int32_t matchCount,
                                    int32_t hoursAhead) {
    constexpr int64_t Hour = 3600, ShortestMatch = 150;
    std::vector<Rival::Match> matches;
    while (std::cmp_less(matches.size(), matchCount)) {
        int64_t time = 0;
        for (int attempt = 0; attempt < 10; ++attempt) {
            time = round.StartTime + static_cast<int64_t>(draws.Share() * (round.EndTime - round.StartTime));
            const int64_t hour = (time / Hour + hoursAhead) % 24;
            if (hour >= 8 && hour < 23) break;
        }
        for (int32_t more = 1 + draws.Below(4); more > 0 && std::cmp_less(matches.size(), matchCount); --more) {
            time = std::min(time + ShortestMatch + draws.Below(200), round.EndTime);
            const bool hasWon = draws.Share() < strength;
            constexpr int32_t Winner = 7;  // match servers report 7 points for every winner
            const int32_t loser = draws.Below(Winner);
            matches.push_back({time, hasWon ? Winner : loser, hasWon ? loser : Winner});
        }
    }
    std::ranges::stable_sort(matches, {}, &Rival::Match::endedAt);
    return matches;
}

}  // namespace

int64_t Rival::Beginning() const {
    return matches.empty() ? std::numeric_limits<int64_t>::max() : matches.front().endedAt;
}

std::vector<Rival> RivalsOf(const std::string& bracket, const TournamentRoundInfo& round, const BotPeople& people) {
    static constexpr std::array Pictures = {"astronaut", "bear",   "bee",    "clover", "dragon",  "eagle", "fox",
                                            "frog",      "lion",   "monkey", "ninja",  "octopus", "panda", "parrot",
                                            "penguin",   "rabbit", "robot",  "shark",  "unicorn", "wolf"};
    Draws draws(bracket);
    const bool isFinal = round.RoundType() == TournamentRoundType::Final;
    const auto first = static_cast<size_t>(draws.Share() * static_cast<double>(people.Count()));
    std::vector<Rival> rivals;
    for (size_t i = 0; i < BracketSize; ++i) {
        Rival& rival = rivals.emplace_back();
        std::array<char, 3> number{};
        std::snprintf(number.data(), number.size(), "%02x", static_cast<unsigned>(i + 1));
        rival.publicId = bracket.substr(0, SharedIdLength) + number.data();
        rival.person = people.Get(first + i);
        rival.picture = Pictures.at(static_cast<size_t>(draws.Below(std::ssize(Pictures))));
        // Bots in the final are stronger, because they have won most of their earlier matches.
        rival.strength = isFinal ? 0.3 + 0.6 * draws.Share() : 0.15 + 0.7 * draws.Share();
        rival.matches =
            PlayRound(draws, round, rival.strength, DrawMatchCount(draws, round.MaxMatches), rival.person.hoursAhead);
    }
    std::ranges::stable_sort(rivals, {}, &Rival::Beginning);
    return rivals;
}

std::string NewBracketId() { return Utils::UniqueIdUtil::Generate().ToString().substr(0, SharedIdLength) + "00"; }

std::string BracketOf(const std::string& rivalId) { return rivalId.substr(0, SharedIdLength) + "00"; }

std::vector<Rival::Match> PlayEarlierRound(const Rival& rival, const TournamentRoundInfo& round) {
    constexpr double LeastStrength = 0.5;
    Draws draws(rival.publicId + std::to_string(round.StartTime));
    for (;;) {
        auto matches =
            PlayRound(draws, round, std::max(rival.strength, LeastStrength), round.MaxMatches, rival.person.hoursAhead);
        int32_t lead = 0;
        for (const Rival::Match& match : matches) lead += match.points - match.opponentPoints;
        if (lead > 0) return matches;  // without a lead, the bot wouldn't have qualified, so play again
    }
}

}  // namespace Backend
