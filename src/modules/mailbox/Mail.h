#pragma once

#include <cstdint>
#include <string>

#include "core/util/OrderedMap.h"
#include "platform/data/Fields.h"

namespace Marrowvale {

// A message to the player from the company that runs the game. It can contain a reward.
struct Mail {
    std::string id;
    std::string type;
    int64_t releaseEpoch = 0;  // in Unix seconds
    bool isNew = false;        // set on the device, not by the mailbox service
    bool claimed = false;
    std::string createdAt;
    std::string message;
    std::string playerId;
    std::string releaseDate;
    std::string updatedAt;
    // The rewards by kind, such as "soft": {"amount": 100}. The kind "items" contains the number of copies of each
    // card.
    Utils::OrderedMap<std::string, Utils::OrderedMap<std::string, int32_t>> resources;

    bool IsValid() const { return !id.empty() && !type.empty() && releaseEpoch != 0; }
    friend bool operator==(const Mail& a, const Mail& b) {
        return a.id == b.id && a.type == b.type && a.releaseEpoch == b.releaseEpoch;
    }

    FIELDS(id, type, releaseEpoch, isNew, claimed, createdAt, message, playerId, releaseDate, updatedAt, resources)
};

}  // namespace Marrowvale
