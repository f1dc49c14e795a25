#pragma once

#include "match/data/PlayerProfile.h"
#include "metagame/caches/account/IPlayerCacheReadonly.h"
#include "metagame/caches/cards/IPlayerInventoryCacheReadonly.h"

namespace Metagame {

// The player with his active deck, as matches without the back-end's matchmaking know him. He plays for team
// A.
std::shared_ptr<const Gameplay::PlayerMatchmakingProfile> CreateProfile(const IPlayerCacheReadonly& player,
                                                                        const IPlayerInventoryCacheReadonly& inventory);

}  // namespace Metagame
