#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "ecs/components/Team.h"

namespace Gameplay {

// A player of a match as the rules know him.
struct TeamMember {
    int16_t Id = 0;
    Gameplay::Team Team = Gameplay::Team::None;
};

// Who serves the next point. To be asked at least once for every score, since some orders count the points.
class IServeRule {
public:
    virtual ~IServeRule() = default;
    virtual int16_t GetServer(int32_t scoreTeamA, int32_t scoreTeamB) = 0;
    virtual Team GetServerTeam(int32_t scoreTeamA, int32_t scoreTeamB) = 0;
    // A rule that goes on from here by itself.
    virtual std::unique_ptr<IServeRule> Copy() const = 0;
};

// One player serves the whole match.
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

// One player, drawn by a seed, serves the whole match.
class RandomFixedServer : public FixedServer {
public:
    // The members must hold one of each team.
    RandomFixedServer(int32_t seed, const std::vector<TeamMember>& members);
};

// The last player of the order serves the first point; from then on the serve changes hands every two points.
class AlternatedServer : public IServeRule {
public:
    int16_t GetServer(int32_t scoreTeamA, int32_t scoreTeamB) override { return Next(scoreTeamA, scoreTeamB).Id; }
    Team GetServerTeam(int32_t scoreTeamA, int32_t scoreTeamB) override { return Next(scoreTeamA, scoreTeamB).Team; }
    std::unique_ptr<IServeRule> Copy() const override { return std::make_unique<AlternatedServer>(*this); }
    // Counts a point of which nobody asks who serves it.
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

// In the given order.
class FixedAlternatedServer : public AlternatedServer {
public:
    FixedAlternatedServer(int32_t currentCount, int32_t lastScoreA, int32_t lastScoreB, std::vector<TeamMember> order)
        : AlternatedServer(currentCount, lastScoreA, lastScoreB, std::move(order)) {}
};

// In an order that a seed draws.
class RandomAlternatedServer : public AlternatedServer {
public:
    RandomAlternatedServer(int32_t seed, int32_t currentCount, int32_t lastScoreA, int32_t lastScoreB,
                           const std::vector<TeamMember>& members);
};

}  // namespace Gameplay
