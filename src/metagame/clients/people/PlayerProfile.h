#pragma once

#include "core/time/DateTime.h"
#include "model/cards/Deck.h"
#include "model/leagues/LeaguesConfig.h"

namespace Metagame {

// The data that a player's profile screen shows. Strings are empty if their value is unknown.
struct PlayerProfile {
    std::string Name;
    std::string ProviderUserPicURL;
    LeagueInfoHolder League;
    int32_t Trophies = 0;
    int32_t MaxTrophies = 0;
    int64_t SoftCurrency = 0;
    uint64_t TotalEarned = 0;
    int32_t Wins = 0;
    int32_t TotalMatches = 0;
    int32_t WinStreak = 0;
    int32_t MaxWinStreak = 0;
    float WinRatio = 0.0f;  // a fraction from 0 to 1
    Marrowvale::DateTime CreatedAt;
    Deck ActiveDeck;
    std::string RegionFlag;
    std::string GuildId, GuildName, GuildAvatar;
};

namespace PlayerProfileUtils {

// Returns the profile with another name. Used when a player has just changed their name.
inline PlayerProfile CloneWithNameOverride(PlayerProfile profile, const std::string& name) {
    profile.Name = name;
    return profile;
}

}  // namespace PlayerProfileUtils

}  // namespace Metagame
