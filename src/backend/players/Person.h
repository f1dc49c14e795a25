#pragma once

#include <string>

#include "core/time/DateTime.h"
#include "platform/data/Fields.h"

namespace Backend {

// The part of an account that rankings and lists of players show. Reading it is a hundred times faster than reading the
// whole account, because the database indexes "people" and "standings" contain all of these fields and stay in memory.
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
