#pragma once

#include <string>

#include "core/time/DateTime.h"
#include "platform/data/Fields.h"

namespace Backend {

// What rankings and lists show of a player. Whole accounts take a hundred times as long to read: the indexes "people"
// and "standings" have all of this, and stay in memory where the accounts do not.
struct Person {
    static constexpr const char* Table = "players";

    std::string publicId;
    std::string name;
    std::string providerUserPicURL;
    std::string avatarName;
    std::string regionFlag;
    int32_t trophies = 0;
    Marrowvale::DateTime updatedAt;

    const std::string& Picture() const { return providerUserPicURL.empty() ? avatarName : providerUserPicURL; }

    FIELDS(publicId, name, providerUserPicURL, avatarName, regionFlag, trophies, updatedAt)
};

}  // namespace Backend
