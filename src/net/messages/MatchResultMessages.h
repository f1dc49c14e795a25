#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/util/OrderedMap.h"
#include "ecs/components/Team.h"
#include "model/matches/TourInfo.h"
#include "platform/data/Fields.h"

namespace Platform {
class NetworkReader;
class NetworkWriter;
}  // namespace Platform

// The messages that contain the result of a match and the players' rewards.

namespace Server {

struct EndMatchConsumedItem {
    std::string ItemId;
    int32_t ItemAmount = 0;

    FIELDS(ItemId, ItemAmount)
};

// The chest that a player has won. If the player hasn't won a chest, BagType and TourId are empty.
struct EndMatchPrize {
    int16_t BagSlot = 0;
    std::optional<std::string> BagType;
    std::optional<std::string> TourId;

    FIELDS(BagSlot, BagType, TourId)
};

// An offer that the shop makes to a player after a lost match.
struct MatchEndOfferMessage {
    std::string Id;
    std::string Name;
    std::string Sku;
    std::string ChestRewardType;
    std::string PurchaseType;
    int32_t SoftCurrencyReward = 0;
    int32_t HardCurrencyReward = 0;
    int32_t SoftCurrencyCost = 0;
    int32_t HardCurrencyCost = 0;

    bool HasOffer() const { return !Id.empty(); }

    FIELDS(Id, Name, Sku, ChestRewardType, PurchaseType, SoftCurrencyReward, HardCurrencyReward, SoftCurrencyCost,
           HardCurrencyCost)
};

// An offer that the shop makes to a player who has unlocked a new tour.
struct MatchEndArenaOfferMessage : MatchEndOfferMessage {
    std::string TourID;
    int32_t OfferValue = 0;
    std::string DateString;  // when the offer ends

    FIELDS_AFTER(MatchEndOfferMessage, TourID, OfferValue, DateString)
};

struct EndMatchPlayerResult {
    std::string PublicId;
    std::string PlayerName;
    int32_t TrophiesDelta = 0;
    int32_t SoftCurrencyDelta = 0;
    int32_t HardCurrencyDelta = 0;
    int32_t Trophies = 0;  // this field and the next two are the player's totals after the match
    int64_t SoftCurrency = 0;
    int32_t HardCurrency = 0;
    std::vector<EndMatchConsumedItem> ConsumedItems;
    int16_t Score = 0;
    int16_t PlayerId = 0;
    std::string TourId;
    EndMatchPrize Prize;
    MatchEndOfferMessage Offer;
    MatchEndArenaOfferMessage ArenaOffer;
    bool Forfeited = false;
    Utils::OrderedMap<std::string, Metagame::TourInfo> TourInfo;  // by tour id; the field ClaimReward isn't sent
    int32_t Mu = 0;
    int32_t Sigma = 0;

    bool WonAgainst(const EndMatchPlayerResult& opponent) const {
        return opponent.Forfeited || (!Forfeited && Score > opponent.Score);
    }
    bool IsBot() const { return PublicId == "00000000-0000-0000-0000-000000000000"; }
    // Whether this player is the tutorial's coach. Compares the names, because the coach has no special id. coachName
    // is the coach's name in the player's language.
    bool IsCoach(std::string_view coachName) const { return PlayerName == coachName; }

    void Serialize(Platform::NetworkWriter& writer) const;
    void Deserialize(Platform::NetworkReader& reader);
};

struct MatchEndedMessage {
    Utils::OrderedMap<std::string, EndMatchPlayerResult> Result;  // by the players' public ids

    void Serialize(Platform::NetworkWriter& writer) const;
    void Deserialize(Platform::NetworkReader& reader);
};

// Sent when a replay of a match has reached its end.
struct ReplayMatchEndedMessage {
    Utils::OrderedMap<Gameplay::Team, int32_t> scores;
    Utils::OrderedMap<Gameplay::Team, bool> forfeited;

    void Serialize(Platform::NetworkWriter& writer) const;
    void Deserialize(Platform::NetworkReader& reader);
};

// The reward for a step of the tutorial. It comes from the back-end, not from a match server.
struct TutorialPrize {
    int32_t Trophies = 0;
    int32_t HardCurrency = 0;
    int32_t SoftCurrency = 0;
};

}  // namespace Server
