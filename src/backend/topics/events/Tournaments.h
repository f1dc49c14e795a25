#pragma once

#include "backend/topics/Services.h"
#include "metagame/model/events/TournamentInfo.h"
#include "platform/data/Fields.h"

namespace Backend {

// The tournament of each week: players sign up in a league, play against others of it, and go on from round
// to round as their brackets are settled.
class Tournaments {
public:
    explicit Tournaments(const Services& services);

    // Settles the rounds whose results are final. To be called now and then.
    void SettleRounds();

private:
    using Body = Routes::Body;
    using Scores = std::vector<std::vector<int32_t>>;

    // A player's part in a round.
    struct Entry {
        static constexpr const char* Table = "tournamentEntries";
        std::string tournament;
        int32_t round = 0;
        std::string player;
        std::string bracket;
        std::string league;
        Scores scores;  // his points and the opponent's, by match
        int32_t points = 0;
        int32_t balance = 0;
        int32_t burnedMatches = 0;
        Marrowvale::DateTime reachedAt = {};
        bool isSettled = false;
        bool isClaimed = false;

        FIELDS(tournament, round, player, bracket, league, scores, points, balance, burnedMatches, reachedAt, isSettled,
               isClaimed)
    };
    class Clock : public Utils::IClockUtil {
    public:
        explicit Clock(const ConfigFiles& configs) : configs(configs) {}
        int64_t Now() const override { return Marrowvale::ToEpoch(configs.Now()); }

    private:
        const ConfigFiles& configs;
    };
    // A tournament that somebody has signed up to, as it was then.
    struct Tournament {
        boost::json::object json;
        Metagame::TournamentInfo info;
    };

    Reply Get(const Player& player, const Body& body);
    Reply SignUp(Player& player, const Body& body);
    Reply GetBracket(const Player& player, const Body& body);
    Reply Claim(Player& player, const Body& body);
    Reply GetScoreCard(const Player& player, const Body& body);
    Reply FindMatch(const Player& player, const Body& body);
    void SettleMatch(Player& player, const Side& side, protos::MatchEndedPlayer& outcome);

    // Nothing for one to which nobody has signed up.
    const Tournament* Find(const std::string& id);
    // The entries of the tournament that he has signed up to, round by round; none once it is taken away.
    std::vector<Entry> EntriesOf(const std::string& publicId);
    void Enter(Entry entry);
    void SettleBracket(const Tournament& tournament, int32_t round, std::vector<Entry> entries);
    boost::json::object Describe(const Tournament& tournament, const Entry& entry);

    const Services& services;
    const Clock clock;
    std::map<std::string, Tournament> known;  // of those in the database
    int64_t nextEnd = 0;                      // no round has to be settled before
    struct Filling {
        std::string bracket;
        int64_t players = 0;
    };
    std::map<std::tuple<std::string, int32_t, std::string>, Filling> filling;  // by tournament, round and league
};

}  // namespace Backend
