#pragma once

#include <cstdint>
#include <string>

#include "core/util/OrderedMap.h"
#include "platform/data/Fields.h"

namespace Marrowvale {

// What the game's makers have written to the player, perhaps with something to claim.
struct Mail {
    std::string id;
    std::string type;
    int64_t releaseEpoch = 0;  // Unix seconds
    bool isNew = false;        // the device finds out
    bool claimed = false;
    std::string createdAt;
    std::string message;
    std::string playerId;
    std::string releaseDate;
    std::string updatedAt;
    // By their kinds, such as "soft": {"amount": 100}, or "items" with the copies by card.
    Utils::OrderedMap<std::string, Utils::OrderedMap<std::string, int32_t>> resources;

    bool IsValid() const { return !id.empty() && !type.empty() && releaseEpoch != 0; }
    friend bool operator==(const Mail& a, const Mail& b) {
        return a.id == b.id && a.type == b.type && a.releaseEpoch == b.releaseEpoch;
    }

    FIELDS(id, type, releaseEpoch, isNew, claimed, createdAt, message, playerId, releaseDate, updatedAt, resources)
};

}  // namespace Marrowvale
