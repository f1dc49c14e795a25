#pragma once

#include "match/data/PlayerProfile.h"

namespace Metagame {

class ItemConfigCollection;
class PlayerCache;
class PlayerInventoryCache;

// The player of this device as a match knows him, with his active deck. He plays for team A.
Gameplay::PlayerMatchmakingProfile CreateProfile(const PlayerCache& player, const PlayerInventoryCache& inventory,
                                                 const ItemConfigCollection& items);

}  // namespace Metagame
