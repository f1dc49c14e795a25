/*
 * Gathers from the player's caches what a match needs to know of him and returns it as a profile
 * by value.
 */
#include "match/client/local/LocalProfile.h"

#include "metagame/caches/player/PlayerCache.h"
#include "metagame/caches/player/PlayerInventoryCache.h"
#include "metagame/model/PhysicsAggregator.h"

namespace Metagame {

Gameplay::PlayerMatchmakingProfile CreateProfile(const PlayerCache& player, const PlayerInventoryCache& inventory,
                                                 const ItemConfigCollection& items) {
    Gameplay::PlayerMatchmakingProfile profile;
    profile.PlayerId = player.PublicId();
    profile.Name = player.TutorialName();
    profile.ProviderUserPicUrl = player.ProviderUserPicUrl();
    profile.Trophies = player.Trophies();
    profile.MaxTrophies = player.MaxTrophies();
    profile.Team = Gameplay::Team::A;
    profile.EquippedItems = inventory.GetEquippedItemIds();
    // Works from the item ids stored in the profile one line above, so EquippedItems must be
    // filled first. This keeps the attributes and the listed items in agreement.
    profile.AttributesWrapper = PhysicsAggregator(items).GetAttributes(profile.EquippedItems);
    profile.EquippedSkin = inventory.GetEquippedSkinId();
    profile.NumberOfMatches = player.TotalMatches();
    // The fraction is cut off, not rounded: 24.9 becomes 24. The same goes for Sigma.
    profile.Mu = Platform::Mathf::TruncateToInt(player.EloMu());
    profile.Sigma = Platform::Mathf::TruncateToInt(player.EloSigma());
    return profile;
}

}  // namespace Metagame
