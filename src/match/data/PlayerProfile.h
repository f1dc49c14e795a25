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

// A player as matchmaking knows him: who he is, where he stands in the game around the matches and what he brings.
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
    std::string BotSkill;  // empty for a person
    int32_t NumberOfMatches = 0;
    int32_t Mu = 0;
    int32_t Sigma = 0;
    std::string Locale;

    bool IsBot() const { return PlayerId == BOT_ID; }
};

// What only the match server learns. The access token lets its holder play as this player: it is never logged.
struct PlayerServerMatchmakingProfile : PlayerMatchmakingProfile {
    std::string PlayerPrivateId;
    std::string AccessToken;
    std::string TourId;
    std::vector<std::string> AbGroups;
};

// A player in a match: his profile with the id and the place that he has there.
template <class Matchmaking>
class InMatchProfile {
public:
    InMatchProfile() = default;
    InMatchProfile(int16_t id, std::shared_ptr<const Matchmaking> profile) : Id(id), profile(std::move(profile)) {}
    // The client's view of a server's player.
    template <class Other>
        requires std::derived_from<Other, Matchmaking>
    InMatchProfile(const InMatchProfile<Other>& other) : Id(other.Id), P0_w(other.P0_w), profile(other.Shared()) {}

    int16_t Id = 0;
    Platform::Vector3 P0_w;  // where he starts

    const Matchmaking* operator->() const { return profile.get(); }
    const Matchmaking& operator*() const { return *profile; }
    const std::shared_ptr<const Matchmaking>& Shared() const { return profile; }

private:
    std::shared_ptr<const Matchmaking> profile;
};

using PlayerProfile = InMatchProfile<PlayerMatchmakingProfile>;
using PlayerServerProfile = InMatchProfile<PlayerServerMatchmakingProfile>;

}  // namespace Gameplay
