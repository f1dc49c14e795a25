#pragma once

#include "match/data/PlayerProfile.h"
#include "metagame/caches/account/IPlayerCacheReadonly.h"
#include "metagame/caches/cards/IPlayerInventoryCacheReadonly.h"

namespace Metagame {

// Creates the player's profile for a match that the back-end didn't arrange. The profile contains the cards of the
// active deck, and puts the player in team A.
std::shared_ptr<const Gameplay::PlayerMatchmakingProfile> CreateProfile(const IPlayerCacheReadonly& player,
                                                                        const IPlayerInventoryCacheReadonly& inventory);

}  // namespace Metagame
