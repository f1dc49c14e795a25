#pragma once

#include <map>
#include <string>

#include "match/data/MatchmakingData.h"

namespace Metagame {

class ItemConfigCollection;

// One match's settings, from which its worlds are built.
template <class Profile>
struct BaseMatchData {
    int32_t Seed = 0;  // for everything that client and server draw alike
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
    bool RejoinMatch = false;  // the client came back to a match that runs

    // From public ids to in-match ids and back.
    std::map<std::string, int16_t> GameIds() const { return {{P1->PlayerId, P1.Id}, {P2->PlayerId, P2.Id}}; }
    std::map<int16_t, std::string> MetagameIds() const { return {{P1.Id, P1->PlayerId}, {P2.Id, P2->PlayerId}}; }
    std::map<Gameplay::Team, int16_t> GameIdsByTeam() const { return {{P1->Team, P1.Id}, {P2->Team, P2.Id}}; }

    Profile& GetPlayerGameplayProfile(const std::string& publicId) { return P1->PlayerId == publicId ? P1 : P2; }
    Profile& GetOpponentGameplayProfile(const std::string& publicId) { return P1->PlayerId == publicId ? P2 : P1; }
    // Nothing for an id that plays in no team.
    Profile* FindProfile(int16_t id) { return P1.Id == id ? &P1 : P2.Id == id ? &P2 : nullptr; }
};

struct MatchData : BaseMatchData<Gameplay::PlayerProfile> {
    // The strings and packs that people chose before the start, by in-match id: a chosen string takes the place of
    // the one in the deck.
    void UpdateMatchdata(const std::map<int16_t, std::string>& itemIds, const std::map<int16_t, std::string>& packIds,
                         const ItemConfigCollection& itemConfigs);
};

struct ServerMatchData : BaseMatchData<Gameplay::PlayerServerProfile> {
    std::map<std::string, std::string> MetagameIdsByAccessToken() const;
    std::map<std::string, std::string> AccessTokensByMetagameId() const;
    // The same match as a client sees it.
    Metagame::MatchData MatchData() const;
};

// In-match ids are 1 for the first player, who plays for team A, and 2 for the second.
using GameIdsByPlayer = std::map<std::string, int16_t>;
GameIdsByPlayer NumberPlayers(const ServerMatchmakingData& matchmaking);
// The clock makes every match another one.
int32_t SeedFromClock();

// Whether a player who stays away forfeits; tournaments wait for him.
enum class Forfeit { Allowed, NotAllowed };

ServerMatchData CreateServerMatchData(const ServerMatchmakingData& matchmaking, const GameIdsByPlayer& gameIds,
                                      int32_t seed, int32_t delay, std::string region,
                                      Forfeit forfeit = Forfeit::Allowed);
// From what the match server told: the ids, the seed and the delay.
MatchData CreateMatchData(const MatchmakingData& matchmaking, const GameIdsByPlayer& gameIds, int32_t seed,
                          int32_t delay, Forfeit forfeit = Forfeit::Allowed);

}  // namespace Metagame
