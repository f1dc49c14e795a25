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

// The messages for joining, preparing and starting a match, and all others that don't contain inputs, states or
// results. Player ids are in-match ids, unless a comment says otherwise. Never log the access tokens in these messages.

namespace Server {

// The first message that a player's client sends on a new connection. The match server also sends it, without any data,
// to report that a player has joined or returned.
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

// The match server's reply when a player joins. It contains everything that the client needs to create its match world.
struct PrepareMatchMessage {
    Utils::OrderedMap<std::string, int16_t> GameIds;  // in-match ids by public id
    Utils::OrderedMap<int16_t, std::string> ConsumableIds;
    Utils::OrderedMap<int16_t, std::string> PackIds;
    int32_t Seed = 0;
    int32_t StartDelay = 0;  // seconds in which players can choose their consumables

    FIELDS(GameIds, ConsumableIds, PackIds, Seed, StartDelay)
};

// Sent when the client starts to create its match world. If the match has already ended, the match server then sends
// the result again.
struct PreparingMatchMessage {};

// Sent when a player has chosen their consumable for the match.
struct EquippingMessage {
    std::string MatchId;
    std::string AccessToken;
    int32_t PlayerId = 0;
    std::string ItemId;
    std::string PackId;

    FIELDS(MatchId, AccessToken, PlayerId, ItemId, PackId)
};

// The consumables that the players have chosen. Sent when players can no longer change their choice.
struct EquippedMessage {
    Utils::OrderedMap<int32_t, std::string> PlayerItemIds;
    Utils::OrderedMap<int32_t, std::string> PlayerPackIds;  // an empty id if the consumable isn't from a pack

    FIELDS(PlayerItemIds, PlayerPackIds)
};

struct ReadyForMatchMessage {};

// Tells a client to start its match world. Sent to everyone when the match starts, and again to players who reconnect
// later. Developers can override a player's attributes. In this case, StatsOverrides contains them as JSON.
struct StartMatchMessage {
    Utils::OrderedMap<int16_t, std::string> StatsOverrides;

    // The ids of all players are sent first, and then all JSON texts.
    void Serialize(Platform::NetworkWriter& writer) const;
    void Deserialize(Platform::NetworkReader& reader);
};

struct LeftMatchMessage {
    std::string PublicId;

    FIELDS(PublicId)
};

struct CancelMatchMessage {};

// The reply to a request that has failed. The codes have the same meaning as in HTTP.
struct GameplayErrorMessage {
    int32_t Code = 0;
    std::string Message;

    FIELDS(Code, Message)
};

// Sent by a client to check the connection. The match server sends the message back.
struct HealthCheckMessage {};

// Activates developer cheats in a running match.
struct GameplayFeaturesCheatMessage {
    std::string MatchId;
    std::string AccessToken;
    std::string SenderId;  // the player's public id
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

// This message has an id, but is never sent.
struct NullMessage {};

}  // namespace Server
