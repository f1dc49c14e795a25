/*
 * Chooses the server, either once by a seeded draw or by turns that advance with the score. The
 * alternating rules fix their order at construction and afterwards change only the point count and
 * the last score seen.
 */
#include "gameplay/simulation/court/ServeRules.h"

#include <algorithm>
#include <set>
#include <stdexcept>

#include "platform/random/SeededRandom.h"

namespace Gameplay {

namespace {

// Draws the team first and then takes its last member in the list, so earlier members of that team
// are never chosen.
TeamMember DrawServer(int32_t seed, const std::vector<TeamMember>& members) {
    const Team team = Platform::SeededRandom(seed).NextDouble() > 0.5 ? Team::A : Team::B;
    const auto server = std::find_if(members.rbegin(), members.rend(),
                                     [team](const TeamMember& member) { return member.Team == team; });
    if (server == members.rend()) throw std::invalid_argument("the serving team has no players");
    return *server;
}

// Draws one number per member in list order, so the result depends on the order of `members` as
// well as on the seed. Equal numbers keep the list order.
std::vector<TeamMember> Shuffle(int32_t seed, const std::vector<TeamMember>& members) {
    Platform::SeededRandom random(seed);
    std::vector<std::pair<double, TeamMember>> drawn;
    for (const TeamMember& member : members) drawn.emplace_back(random.NextDouble(), member);
    std::stable_sort(drawn.begin(), drawn.end(), [](const auto& a, const auto& b) { return a.first < b.first; });

    std::vector<TeamMember> order;
    for (const auto& [key, member] : drawn) order.push_back(member);
    return order;
}

}  // namespace

RandomFixedServer::RandomFixedServer(int32_t seed, const std::vector<TeamMember>& members)
    : FixedServer(DrawServer(seed, members)) {}

AlternatedServer::AlternatedServer(int32_t currentCount, int32_t lastScoreA, int32_t lastScoreB,
                                   std::vector<TeamMember> players)
    : order(std::move(players)), count(currentCount), lastScoreA(lastScoreA), lastScoreB(lastScoreB) {
    // Next divides by the number of players and would fail on an empty order.
    if (order.empty()) throw std::invalid_argument("the serve order has no players");
    std::set<int16_t> ids;
    for (const TeamMember& member : order) {
        if (!ids.insert(member.Id).second) throw std::invalid_argument("two players have the same id");
    }
}

// Compares with the last score only, so repeated calls for one score count once, and a jump of
// several points also counts once.
void AlternatedServer::IncrementCounter(int32_t scoreTeamA, int32_t scoreTeamB) {
    if (scoreTeamA == lastScoreA && scoreTeamB == lastScoreB) return;
    ++count;
    lastScoreA = scoreTeamA;
    lastScoreB = scoreTeamB;
}

const TeamMember& AlternatedServer::Next(int32_t scoreTeamA, int32_t scoreTeamB) {
    IncrementCounter(scoreTeamA, scoreTeamB);
    const int32_t players = static_cast<int32_t>(order.size());
    // With two players, counts 0 to 4 give the indexes 1, 0, 0, 1, 1. Adding 1 before halving is
    // what shortens the first turn to one point.
    return order[players - 1 - (count + 1) / 2 % players];
}

RandomAlternatedServer::RandomAlternatedServer(int32_t seed, int32_t currentCount, int32_t lastScoreA,
                                               int32_t lastScoreB, const std::vector<TeamMember>& members)
    : AlternatedServer(currentCount, lastScoreA, lastScoreB, Shuffle(seed, members)) {}

}  // namespace Gameplay
