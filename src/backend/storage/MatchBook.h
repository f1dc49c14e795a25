#pragma once

#include <optional>

#include "backend/storage/Players.h"
#include "metagame/model/TourConfig.h"

namespace protos {
class MatchEndedArg;
class MatchEndedResponse;
}  // namespace protos

namespace Backend {

struct MatchRecord {
    enum class State { Running, Ended, Cancelled };

    std::string matchId;
    std::string serverId;
    State state = State::Running;
    std::string winnerId, loserId;  // public ids
    int32_t winnerPoints = 0;
    int32_t loserPoints = 0;
    std::string replayUrl;
};

// What became of every match that this back-end has asked for, and what its players won.
class MatchBook {
public:
    // What it is given must outlive it.
    MatchBook(Database& database, Players& players, const Metagame::TourConfig& tours);

    void Begin(const std::string& matchId, const std::string& serverId);
    // The outcome for everybody in the report. Accounts only change by the first report of a running match, and a friend
    // match is played for nothing.
    protos::MatchEndedResponse End(const protos::MatchEndedArg& report, bool isFriendMatch);
    void Cancel(const std::string& matchId);
    std::optional<MatchRecord> Find(const std::string& matchId);

private:
    Database& database;
    Players& players;
    const Metagame::TourConfig& tours;
};

}  // namespace Backend
