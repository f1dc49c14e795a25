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

// Messages for joining, preparing and starting a match, and others that aren't inputs or states. Unless a field says
// otherwise, players are identified by their in-match ids. Never log access tokens.

namespace Server {

// The first message of a player's client on a new connection. The server sends an empty one to report that a player has
// joined or returned.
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

// The server's response when a player joins. It contains what the client needs to build its match world.
struct PrepareMatchMessage {
    Utils::OrderedMap<std::string, int16_t> GameIds;  // by public id
    Utils::OrderedMap<int16_t, std::string> ConsumableIds;
    Utils::OrderedMap<int16_t, std::string> PackIds;
    int32_t Seed = 0;
    int32_t StartDelay = 0;  // in seconds, while players choose their consumables

    FIELDS(GameIds, ConsumableIds, PackIds, Seed, StartDelay)
};

// Sent when the client starts to build its match world. If the match has already ended, the server sends the result
// again.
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

// The consumables of all players, sent when the time to choose has ended.
struct EquippedMessage {
    Utils::OrderedMap<int32_t, std::string> PlayerItemIds;
    Utils::OrderedMap<int32_t, std::string> PlayerPackIds;  // empty if the server made the choice

    FIELDS(PlayerItemIds, PlayerPackIds)
};

struct ReadyForMatchMessage {};

// Starts play. Contains developers' overrides of players' attributes as JSON, if there are any.
struct StartMatchMessage {
    Utils::OrderedMap<int16_t, std::string> StatsOverrides;

    // Serialized as the ids of all players, followed by all texts.
    void Serialize(Platform::NetworkWriter& writer) const;
    void Deserialize(Platform::NetworkReader& reader);
};

struct LeftMatchMessage {
    std::string PublicId;

    FIELDS(PublicId)
};

struct CancelMatchMessage {};

// The response to a request that failed. Its codes are like those of HTTP.
struct GameplayErrorMessage {
    int32_t Code = 0;
    std::string Message;

    FIELDS(Code, Message)
};

// Sent by a client to check the connection. The server sends it back.
struct HealthCheckMessage {};

// Developers' cheats for a running match.
struct GameplayFeaturesCheatMessage {
    std::string MatchId;
    std::string AccessToken;
    std::string SenderId;  // the player's public id at the back-end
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

// Has an id, but is never sent.
struct NullMessage {};

}  // namespace Server
