#pragma once

#include <map>
#include <string>

#include "match/data/MatchmakingData.h"

namespace Metagame {

class ItemConfigCollection;

// The settings of one match. The match worlds of client and server are built from them.
template <class Profile>
struct BaseMatchData {
    int32_t Seed = 0;  // for everything random that client and server must draw alike
    int32_t Delay = 0;
    std::string MatchId;
    std::string Region;
    float TimeScale = 1.0f;
    std::string TourId;
    Profile P1;
    Profile P2;
    int32_t PointsToWinGame = kNormalMatchPointsToWin;
    bool ForfeitAllowed = true;
    MatchServeType ServeType;
    int32_t RematchCount = 0;
    bool RejoinMatch = false;  // the client has returned to a running match

    // Maps public ids to in-match ids, and back.
    std::map<std::string, int16_t> GameIds() const { return {{P1->PlayerId, P1.Id}, {P2->PlayerId, P2.Id}}; }
    std::map<int16_t, std::string> MetagameIds() const { return {{P1.Id, P1->PlayerId}, {P2.Id, P2->PlayerId}}; }
    std::map<Gameplay::Team, int16_t> GameIdsByTeam() const { return {{P1->Team, P1.Id}, {P2->Team, P2.Id}}; }

    Profile& GetPlayerGameplayProfile(const std::string& publicId) { return P1->PlayerId == publicId ? P1 : P2; }
    Profile& GetOpponentGameplayProfile(const std::string& publicId) { return P1->PlayerId == publicId ? P2 : P1; }
    // Returns null if neither player has this id.
    Profile* FindProfile(int16_t id) { return P1.Id == id ? &P1 : P2.Id == id ? &P2 : nullptr; }
};

struct MatchData : BaseMatchData<Gameplay::PlayerProfile> {
    // Applies the strings and packs that the players chose before the start, by in-match id. A chosen string replaces
    // the one in the deck. Bots keep theirs.
    void UpdateMatchdata(const std::map<int16_t, std::string>& itemIds, const std::map<int16_t, std::string>& packIds,
                         const ItemConfigCollection& itemConfigs);
};

struct ServerMatchData : BaseMatchData<Gameplay::PlayerServerProfile> {
    std::map<std::string, std::string> MetagameIdsByAccessToken() const;
    std::map<std::string, std::string> AccessTokensByMetagameId() const;
    // Returns the same match without the data that only the server may know.
    Metagame::MatchData MatchData() const;
};

// Maps public ids to in-match ids: 1 for the first player, who is in team A, and 2 for the second.
using GameIdsByPlayer = std::map<std::string, int16_t>;
GameIdsByPlayer NumberPlayers(const ServerMatchmakingData& matchmaking);
// Returns a seed from the current time, so that every match is different.
int32_t SeedFromClock();

// Whether a player who stays disconnected forfeits the match. In tournaments, they don't.
enum class Forfeit { Allowed, NotAllowed };

ServerMatchData CreateServerMatchData(const ServerMatchmakingData& matchmaking, const GameIdsByPlayer& gameIds,
                                      int32_t seed, int32_t delay, std::string region,
                                      Forfeit forfeit = Forfeit::Allowed);
// Creates a client's match data. The ids, the seed and the delay come from the match server.
MatchData CreateMatchData(const MatchmakingData& matchmaking, const GameIdsByPlayer& gameIds, int32_t seed,
                          int32_t delay, Forfeit forfeit = Forfeit::Allowed);

}  // namespace Metagame
