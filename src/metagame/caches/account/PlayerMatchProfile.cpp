/*
 * Copies data from the player and inventory caches into a new matchmaking profile, which callers
 * can only read.
 */
#include "metagame/caches/account/PlayerMatchProfile.h"

#include "model/cards/attributes/PhysicsAggregator.h"
#include "platform/math/Mathf.h"

namespace Metagame {

std::shared_ptr<const Gameplay::PlayerMatchmakingProfile> CreateProfile(
    const IPlayerCacheReadonly& player, const IPlayerInventoryCacheReadonly& inventory) {
    auto profile = std::make_shared<Gameplay::PlayerMatchmakingProfile>();
    profile->PlayerId = player.PublicId();
    // For a PlayerCache, this gives a localized text instead of a name that contains "guest".
    profile->Name = player.TutorialName();
    // The field holds an avatar name instead of a URL if the player has no provider picture.
    profile->ProviderUserPicUrl =
        player.ProviderUserPicUrl().empty() ? player.AvatarName() : player.ProviderUserPicUrl();
    profile->Trophies = player.Trophies();
    profile->MaxTrophies = player.MaxTrophies();
    profile->Team = Gameplay::Team::A;
    profile->EquippedItems = inventory.GetEquippedItemIds();
    profile->EquippedSkin = inventory.GetEquippedSkinId();
    // Reads the equipped items from the profile, so they must be set before this line.
    profile->AttributesWrapper = PhysicsAggregator(inventory.ItemsConfig()).GetAttributes(profile->EquippedItems);
    profile->NumberOfMatches = player.TotalMatches();
    profile->Mu = Platform::Mathf::TruncateToInt(player.EloMu());
    profile->Sigma = Platform::Mathf::TruncateToInt(player.EloSigma());
    return profile;
}

}  // namespace Metagame
