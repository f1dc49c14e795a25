#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "ecs/components/Team.h"

namespace Gameplay {

struct TeamMember {
    int16_t Id = 0;
    Gameplay::Team Team = Gameplay::Team::None;
};

// Decides who serves the next point. Call GetServer or GetServerTeam at least once for every new score, because some
// rules use these calls to count the points.
class IServeRule {
public:
    virtual ~IServeRule() = default;
    virtual int16_t GetServer(int32_t scoreTeamA, int32_t scoreTeamB) = 0;
    virtual Team GetServerTeam(int32_t scoreTeamA, int32_t scoreTeamB) = 0;
    // Returns an independent copy, which continues with the current point.
    virtual std::unique_ptr<IServeRule> Copy() const = 0;
};

// A rule for matches in which only one player serves.
class FixedServer : public IServeRule {
public:
    FixedServer(int16_t serverId, Team serverTeam) : server{serverId, serverTeam} {}
    int16_t GetServer(int32_t, int32_t) override { return server.Id; }
    Team GetServerTeam(int32_t, int32_t) override { return server.Team; }
    std::unique_ptr<IServeRule> Copy() const override { return std::make_unique<FixedServer>(*this); }

protected:
    explicit FixedServer(TeamMember member) : server(member) {}

private:
    TeamMember server;
};

// One player serves during the whole match. The seed selects this player at random.
class RandomFixedServer : public FixedServer {
public:
    // `members` must include at least one player from each team.
    RandomFixedServer(int32_t seed, const std::vector<TeamMember>& members);
};

// Players take turns to serve, from the last one in `order` to the first. The first turn of the match lasts one point,
// and every later turn lasts two points.
class AlternatedServer : public IServeRule {
public:
    int16_t GetServer(int32_t scoreTeamA, int32_t scoreTeamB) override { return Next(scoreTeamA, scoreTeamB).Id; }
    Team GetServerTeam(int32_t scoreTeamA, int32_t scoreTeamB) override { return Next(scoreTeamA, scoreTeamB).Team; }
    std::unique_ptr<IServeRule> Copy() const override { return std::make_unique<AlternatedServer>(*this); }
    // Counts a point if the score has changed. GetServer and GetServerTeam do this automatically.
    void IncrementCounter(int32_t scoreTeamA, int32_t scoreTeamB);

protected:
    AlternatedServer(int32_t currentCount, int32_t lastScoreA, int32_t lastScoreB, std::vector<TeamMember> order);

private:
    const TeamMember& Next(int32_t scoreTeamA, int32_t scoreTeamB);

    std::vector<TeamMember> order;
    int32_t count;
    int32_t lastScoreA;
    int32_t lastScoreB;
};

// Players take turns to serve, from the last one in `order` to the first.
class FixedAlternatedServer : public AlternatedServer {
public:
    FixedAlternatedServer(int32_t currentCount, int32_t lastScoreA, int32_t lastScoreB, std::vector<TeamMember> order)
        : AlternatedServer(currentCount, lastScoreA, lastScoreB, std::move(order)) {}
};

// Players take turns to serve, in a random order that depends on the seed.
class RandomAlternatedServer : public AlternatedServer {
public:
    RandomAlternatedServer(int32_t seed, int32_t currentCount, int32_t lastScoreA, int32_t lastScoreB,
                           const std::vector<TeamMember>& members);
};

}  // namespace Gameplay
