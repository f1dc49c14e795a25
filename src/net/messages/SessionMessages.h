#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "core/util/OrderedMap.h"
#include "platform/data/Fields.h"

namespace Platform {
class NetworkReader;
class NetworkWriter;
}  // namespace Platform

// How a client joins a match, prepares and starts, and what both sides tell each other besides play. Players are
// named by their in-match ids unless a field says otherwise. Access tokens are never logged.

namespace Server {

// Begins a player's connection. From the server, and then empty: a player has joined (again).
struct JoinMatchMessage {
    std::optional<std::string> MatchId;
    std::optional<std::string> AccessToken;
    bool WillSeeConsumableOffer = false;

    FIELDS(MatchId, AccessToken, WillSeeConsumableOffer)
};

struct JoinSpectatorMessage {
    std::string MatchId;

    FIELDS(MatchId)
};

// The answer to a join: what a client needs to build its match world.
struct PrepareMatchMessage {
    Utils::OrderedMap<std::string, int16_t> GameIds;  // by public id
    Utils::OrderedMap<int16_t, std::string> ConsumableIds;
    Utils::OrderedMap<int16_t, std::string> PackIds;
    int32_t Seed = 0;
    int32_t StartDelay = 0;  // seconds, while others choose their consumable

    FIELDS(GameIds, ConsumableIds, PackIds, Seed, StartDelay)
};

// The client builds its match. After the end of the match it gets the result again.
struct PreparingMatchMessage {};

// The consumable that a player chose for the match.
struct EquippingMessage {
    std::string MatchId;
    std::string AccessToken;
    int32_t PlayerId = 0;
    std::string ItemId;
    std::string PackId;

    FIELDS(MatchId, AccessToken, PlayerId, ItemId, PackId)
};

// What everybody plays with, once the choice is closed.
struct EquippedMessage {
    Utils::OrderedMap<int32_t, std::string> PlayerItemIds;
    Utils::OrderedMap<int32_t, std::string> PlayerPackIds;  // empty where the server chose

    FIELDS(PlayerItemIds, PlayerPackIds)
};

struct ReadyForMatchMessage {};

// Play starts, with the developers' overrides of players' attributes (JSON) that there are.
struct StartMatchMessage {
    Utils::OrderedMap<int16_t, std::string> StatsOverrides;

    // As the ids of all players, then all texts.
    void Serialize(Platform::NetworkWriter& writer) const;
    void Deserialize(Platform::NetworkReader& reader);
};

struct LeftMatchMessage {
    std::string PublicId;

    FIELDS(PublicId)
};

struct CancelMatchMessage {};

// A request that failed, with a code after the manner of HTTP.
struct GameplayErrorMessage {
    int32_t Code = 0;
    std::string Message;

    FIELDS(Code, Message)
};

// The server answers each with one.
struct HealthCheckMessage {};

// Developers' switches for a match that runs.
struct GameplayFeaturesCheatMessage {
    std::string MatchId;
    std::string AccessToken;
    std::string SenderId;  // the player's id outside the match
    bool HandicappedReach = false;
    bool StatsOverride = false;
    std::string StatsOverrideInfo;
    bool WinMatch = false;
    bool LoseMatch = false;
    bool CancelMatch = false;
    float SlowdownFactor = 0.0f;

    FIELDS(MatchId, AccessToken, SenderId, HandicappedReach, StatsOverride, StatsOverrideInfo, WinMatch, LoseMatch,
           CancelMatch, SlowdownFactor)
};

// Has its number, and nobody sends it.
struct NullMessage {};

}  // namespace Server
