#pragma once

#include <cstdint>
#include <string>

#include "core/util/OrderedMap.h"
#include "platform/data/Fields.h"

namespace Marrowvale {

// A message from the game's operators to the player, optionally with a reward to claim.
struct Mail {
    std::string id;
    std::string type;
    int64_t releaseEpoch = 0;  // Unix time in seconds
    bool isNew = false;        // set by the device, not by the service
    bool claimed = false;
    std::string createdAt;
    std::string message;
    std::string playerId;
    std::string releaseDate;
    std::string updatedAt;
    // The rewards by kind, such as "soft": {"amount": 100}, or "items" with the number of copies per card.
    Utils::OrderedMap<std::string, Utils::OrderedMap<std::string, int32_t>> resources;

    bool IsValid() const { return !id.empty() && !type.empty() && releaseEpoch != 0; }
    friend bool operator==(const Mail& a, const Mail& b) {
        return a.id == b.id && a.type == b.type && a.releaseEpoch == b.releaseEpoch;
    }

    FIELDS(id, type, releaseEpoch, isNew, claimed, createdAt, message, playerId, releaseDate, updatedAt, resources)
};

}  // namespace Marrowvale
