#pragma once

#include "match/data/PlayerProfile.h"
#include "metagame/caches/account/IPlayerCacheReadonly.h"
#include "metagame/caches/cards/IPlayerInventoryCacheReadonly.h"

namespace Metagame {

// Describes the player and their active deck for a match that wasn't arranged by the back-end. The player is in team A.
std::shared_ptr<const Gameplay::PlayerMatchmakingProfile> CreateProfile(const IPlayerCacheReadonly& player,
                                                                        const IPlayerInventoryCacheReadonly& inventory);

}  // namespace Metagame
