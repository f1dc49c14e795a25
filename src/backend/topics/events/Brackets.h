#pragma once

#include <optional>

#include "backend/topics/Services.h"
#include "backend/topics/events/Rivals.h"
#include "platform/data/Fields.h"

namespace Backend {

// A player's entry for one round of a tournament.
struct TournamentEntry {
    static constexpr const char* Table = "tournamentEntries";

    std::string tournament;
    int32_t round = 0;
    std::string player;
    std::string bracket;
    std::string league;
    std::vector<std::vector<int32_t>> scores = {};  // the points of the player and the opponent in each match
    int32_t points = 0;
    int32_t balance = 0;
    int32_t burnedMatches = 0;
    Marrowvale::DateTime reachedAt = {};
    bool isSettled = false;
    bool isClaimed = false;

    FIELDS(tournament, round, player, bracket, league, scores, points, balance, burnedMatches, reachedAt, isSettled,
           isClaimed)
};

// The brackets of tournaments. A bracket contains the players and bots who are ranked together in a round.
class Brackets {
public:
    // The services must outlive this object.
    explicit Brackets(const Services& services) : services(services), clock(services.configs.ClockUtil()) {}

    using Tournament = TournamentConfig;
    // Stores the tournament's configuration when the first player signs up. Later calls change nothing, so all players
    // play by the same configuration, even if the assets change.
    void Remember(const boost::json::object& tournament);
    // Returns a tournament that somebody has signed up for, or null if there is none with this id.
    const Tournament* Find(const std::string& id);

    // Returns the player's entries for their latest tournament, sorted by round. Returns none once the tournament is no
    // longer shown, unless the player has reached the final and hasn't seen its result yet.
    std::vector<TournamentEntry> EntriesOf(const std::string& publicId);
    bool HasEntered(const std::string& publicId, const std::string& tournament);
    // Adds the player to a bracket that has room.
    void Enter(const std::string& publicId, const std::string& tournament, int32_t round, const std::string& league);

    struct Standing {
        std::string publicId, name, regionFlag, picture;
        int32_t points = 0;
        int32_t balance = 0;
        int64_t matches = 0;
        int64_t reachedAt = 0;  // if points and balance are equal, the earlier player ranks higher
    };
    // Returns the players and bots of a bracket, the best first.
    std::vector<Standing> Ranking(const Tournament& tournament, int32_t round, const std::string& bracket);

    struct RivalEntry {
        const Tournament& tournament;
        int32_t round;
        std::string league;
        Rival rival;
    };
    // Returns nullopt if the id doesn't belong to a bot.
    std::optional<RivalEntry> FindRival(const std::string& publicId);
    // Makes up an account for the bot, so that players can open its profile.
    Player AccountOf(const RivalEntry& bot) const;

    // Settles brackets whose results are final: the best players advance to the next round. Stops after a time limit,
    // and returns true if there might be more brackets to settle. Call this regularly.
    bool SettleSome();
    // Settles this player's brackets if their results are final. Call this before sending the brackets to the client.
    void SettleFor(const std::string& publicId);

    const Utils::IClockUtil& Clock() const { return clock; }

private:
    // A bracket that might still have room for players.
    struct Filling {
        std::string bracket;
        size_t players = 0;
        std::vector<int64_t> beginnings;  // when its bots finish their first match, sorted
    };

    bool HasRoom(const Filling& filling) const;
    Filling FindFilling(const Tournament& tournament, int32_t round, const std::string& league);
    void Settle(const Tournament& tournament, int32_t round, const std::string& bracket);

    const Services& services;
    const Utils::IClockUtil& clock;
    std::map<std::string, Tournament> known;  // cached from the database
    // For each tournament, round and league, the bracket that new players are added to.
    std::map<std::tuple<std::string, int32_t, std::string>, Filling> fillings;
};

}  // namespace Backend
