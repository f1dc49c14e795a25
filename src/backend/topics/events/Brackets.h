#pragma once

#include <optional>

#include "backend/topics/Services.h"
#include "backend/topics/events/Rivals.h"
#include "platform/data/Fields.h"

namespace Backend {

// A player's part in a round of a tournament.
struct TournamentEntry {
    static constexpr const char* Table = "tournamentEntries";

    std::string tournament;
    int32_t round = 0;
    std::string player;
    std::string bracket;
    std::string league;
    std::vector<std::vector<int32_t>> scores = {};  // his points and the opponent's, by match
    int32_t points = 0;
    int32_t balance = 0;
    int32_t burnedMatches = 0;
    Marrowvale::DateTime reachedAt = {};
    bool isSettled = false;
    bool isClaimed = false;

    FIELDS(tournament, round, player, bracket, league, scores, points, balance, burnedMatches, reachedAt, isSettled,
           isClaimed)
};

// The players and bots who are ranked together in a round.
class Brackets {
public:
    // What it is given must outlive it.
    explicit Brackets(const Services& services) : services(services), clock(services.configs.ClockUtil()) {}

    using Tournament = TournamentConfig;
    // Whoever signs up to it plays it as it is now.
    void Remember(const boost::json::object& tournament);
    // Nothing for one to which nobody has signed up.
    const Tournament* Find(const std::string& id);

    // The entries of the tournament that he has signed up to, round by round. None once it is taken away, unless a
    // prize still waits for him.
    std::vector<TournamentEntry> EntriesOf(const std::string& publicId);
    bool HasEntered(const std::string& publicId, const std::string& tournament);
    // Finds a place for him.
    void Enter(const std::string& publicId, const std::string& tournament, int32_t round, const std::string& league);

    struct Standing {
        std::string publicId, name, regionFlag, picture;
        int32_t points = 0;
        int32_t balance = 0;
        int64_t matches = 0;
        int64_t reachedAt = 0;  // of equal points and balance the earlier are better
    };
    // The best first.
    std::vector<Standing> Ranking(const Tournament& tournament, int32_t round, const std::string& bracket);

    struct RivalEntry {
        const Tournament& tournament;
        int32_t round;
        std::string league;
        Rival rival;
    };
    // Nothing for the id of anybody else.
    std::optional<RivalEntry> FindRival(const std::string& publicId);
    // What others see of him.
    Player AccountOf(const RivalEntry& bot) const;

    // Settles some of the brackets whose results are final, and tells whether there may be more. To be called now and
    // then.
    bool SettleSome();
    // Those of one player, before he is told of them.
    void SettleFor(const std::string& publicId);

    const Utils::IClockUtil& Clock() const { return clock; }

private:
    // Brackets fill up one after the other.
    struct Filling {
        std::string bracket;
        size_t players = 0;
        std::vector<int64_t> beginnings;  // of its bots
    };

    bool HasRoom(const Filling& filling) const;
    Filling FindFilling(const Tournament& tournament, int32_t round, const std::string& league);
    void Settle(const Tournament& tournament, int32_t round, const std::string& bracket);

    const Services& services;
    const Utils::IClockUtil& clock;
    std::map<std::string, Tournament> known;                                    // of those in the database
    std::map<std::tuple<std::string, int32_t, std::string>, Filling> fillings;  // by tournament, round and league
};

}  // namespace Backend
