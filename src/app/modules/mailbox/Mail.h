#pragma once

#include <cstdint>
#include <string>

#include "core/util/OrderedMap.h"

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
    // By their kinds, such as "soft": {"amount": 100}.
    Utils::OrderedMap<std::string, Utils::OrderedMap<std::string, int32_t>> resources;

    bool IsValid() const { return !id.empty() && !type.empty() && releaseEpoch != 0; }
    friend bool operator==(const Mail& a, const Mail& b) {
        return a.id == b.id && a.type == b.type && a.releaseEpoch == b.releaseEpoch;
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("id", self.id);
        visit("type", self.type);
        visit("releaseEpoch", self.releaseEpoch);
        visit("isNew", self.isNew);
        visit("claimed", self.claimed);
        visit("createdAt", self.createdAt);
        visit("message", self.message);
        visit("playerId", self.playerId);
        visit("releaseDate", self.releaseDate);
        visit("updatedAt", self.updatedAt);
        visit("resources", self.resources);
    }
};

}  // namespace Marrowvale
