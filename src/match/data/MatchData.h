#pragma once

#include <map>
#include <string>

#include "match/data/MatchmakingData.h"

namespace Metagame {

class ItemConfigCollection;

// The settings of one match, from which the client and the match server build their match worlds.
template <class Profile>
struct BaseMatchData {
    int32_t Seed = 0;  // gives the client and the match server the same random numbers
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

    // The next two functions map public ids to in-match ids, and in-match ids to public ids.
    std::map<std::string, int16_t> GameIds() const { return {{P1->PlayerId, P1.Id}, {P2->PlayerId, P2.Id}}; }
    std::map<int16_t, std::string> MetagameIds() const { return {{P1.Id, P1->PlayerId}, {P2.Id, P2->PlayerId}}; }
    std::map<Gameplay::Team, int16_t> GameIdsByTeam() const { return {{P1->Team, P1.Id}, {P2->Team, P2.Id}}; }

    Profile& GetPlayerGameplayProfile(const std::string& publicId) { return P1->PlayerId == publicId ? P1 : P2; }
    Profile& GetOpponentGameplayProfile(const std::string& publicId) { return P1->PlayerId == publicId ? P2 : P1; }
    // Returns null if neither player has this in-match id.
    Profile* FindProfile(int16_t id) { return P1.Id == id ? &P1 : P2.Id == id ? &P2 : nullptr; }
};

struct MatchData : BaseMatchData<Gameplay::PlayerProfile> {
    // Applies the racket strings and packs of strings that the players chose before the match. The keys are in-match
    // ids. A chosen string replaces the one in the player's deck. Bots keep the string in their deck.
    void UpdateMatchdata(const std::map<int16_t, std::string>& itemIds, const std::map<int16_t, std::string>& packIds,
                         const ItemConfigCollection& itemConfigs);
};

struct ServerMatchData : BaseMatchData<Gameplay::PlayerServerProfile> {
    std::map<std::string, std::string> MetagameIdsByAccessToken() const;
    std::map<std::string, std::string> AccessTokensByMetagameId() const;
    // Returns the same match without the private data that only the match server is allowed to know.
    Metagame::MatchData MatchData() const;
};

// Maps public ids to in-match ids. The player in team A has the in-match id 1, and the player in team B has 2.
using GameIdsByPlayer = std::map<std::string, int16_t>;
GameIdsByPlayer NumberPlayers(const ServerMatchmakingData& matchmaking);
// Returns a seed from the current time, so that every match is different.
int32_t SeedFromClock();

// Whether players who stay disconnected forfeit the match. In tournaments, they don't.
enum class Forfeit { Allowed, NotAllowed };

ServerMatchData CreateServerMatchData(const ServerMatchmakingData& matchmaking, const GameIdsByPlayer& gameIds,
                                      int32_t seed, int32_t delay, std::string region,
                                      Forfeit forfeit = Forfeit::Allowed);
// Creates a client's match data. The ids, the seed and the delay come from the match server.
MatchData CreateMatchData(const MatchmakingData& matchmaking, const GameIdsByPlayer& gameIds, int32_t seed,
                          int32_t delay, Forfeit forfeit = Forfeit::Allowed);

}  // namespace Metagame
