#pragma once

#include "match/data/PlayerProfile.h"
#include "metagame/model/cards/Deck.h"

namespace Marrowvale {

// What somebody plays a match with. Of several cards of a kind the first one counts.
Metagame::Deck PlayedDeck(const Gameplay::PlayerMatchmakingProfile& player,
                          const Metagame::ItemConfigCollection& items);

}  // namespace Marrowvale
