#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "ecs/components/Team.h"
#include "model/cards/ItemTypes.h"
#include "model/cards/attributes/GameplayAttributes.h"
#include "platform/math/Vector3.h"

namespace Gameplay {

// A player's data from matchmaking: identity, progress in the game, and the items that they bring to the match.
struct PlayerMatchmakingProfile {
    static constexpr const char* BOT_ID = "00000000-0000-0000-0000-000000000000";

    std::string PlayerId;  // the public id
    std::string Name;
    std::string ProviderUserPicUrl;
    int32_t Trophies = 0;
    int32_t MaxTrophies = 0;
    Gameplay::Team Team = Gameplay::Team::None;
    Metagame::AttributesUtil AttributesWrapper;
    std::vector<Metagame::ServerItem> EquippedItems;
    std::string EquippedSkin;
    int32_t HardCurrency = 0;
    std::string ConsumablePackId;
    std::string BotSkill;  // empty if the player isn't a bot
    int32_t NumberOfMatches = 0;
    int32_t Mu = 0;
    int32_t Sigma = 0;
    std::string Locale;

    bool IsBot() const { return PlayerId == BOT_ID; }
};

// Adds the data that only the match server is allowed to know. Never log the access token, because anyone who has it
// can play as this player.
struct PlayerServerMatchmakingProfile : PlayerMatchmakingProfile {
    std::string PlayerPrivateId;
    std::string AccessToken;
    std::string TourId;
    std::vector<std::string> AbGroups;
};

// A player in a match: the matchmaking profile, an in-match id and a starting position.
template <class Matchmaking>
class InMatchProfile {
public:
    InMatchProfile() = default;
    InMatchProfile(int16_t id, std::shared_ptr<const Matchmaking> profile) : Id(id), profile(std::move(profile)) {}
    // Converts a match server's profile to a client's profile, which gives no access to the private data.
    template <class Other>
        requires std::derived_from<Other, Matchmaking>
    InMatchProfile(const InMatchProfile<Other>& other) : Id(other.Id), P0_w(other.P0_w), profile(other.Shared()) {}

    int16_t Id = 0;
    Platform::Vector3 P0_w;  // the starting position

    const Matchmaking* operator->() const { return profile.get(); }
    const Matchmaking& operator*() const { return *profile; }
    const std::shared_ptr<const Matchmaking>& Shared() const { return profile; }

private:
    std::shared_ptr<const Matchmaking> profile;
};

using PlayerProfile = InMatchProfile<PlayerMatchmakingProfile>;
using PlayerServerProfile = InMatchProfile<PlayerServerMatchmakingProfile>;

}  // namespace Gameplay
